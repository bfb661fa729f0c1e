#include "shop/awards/EvilTipsControl.h"

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/motion/Collider.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/ChosenLevel.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Track;

namespace {

// The card hangs from the boss. It stands up where he looks over the lower edge of the screen, and as a
// warning, between the screen's edge and the title of the window that asks.
constexpr engine::Vec2 kHanging{1, 0.8f}, kStanding{1, 0.06f};

}  // namespace

EvilTipsControl::EvilTipsControl()
    : Subscriber({EventNameConfig::EVENT_OPEN_EVILTIPS}, Hears::SinceCreated) {}

void EvilTipsControl::Started() {
  const bool isHis = KindOfLevel() == LevelKind::Boss;
  TipsWindow->SetActive(isHis);
  if (!isHis) return;
  InitItem(GameData::instance()->WinBossAward);
  anim->Play("EvilTips2");
  if (IsInLevelWin) animEvil->Play("daiji2");
}

void EvilTipsControl::LateUpdate() {
  const bool isBelow = engine::SceneToPixels().Apply(Object().Position()).y < engine::screen().height / 2;
  card->place.pivot = isBelow || IsWarning() ? kStanding : kHanging;
}

bool EvilTipsControl::IsWarning() const {
  return _warned && (ShowTipsFlag || anim->IsPlaying("EvilTips2Hide"));
}

void EvilTipsControl::InitItem(std::string_view awardStr) { AwardContainer->Show(Rewards::Read(awardStr)); }

void EvilTipsControl::ShowTips() {
  if (_held) return;
  ShowTipsFlag = !ShowTipsFlag;
  _warned = false;
  anim->Play(ShowTipsFlag ? "EvilTips2Show" : "EvilTips2Hide");
  BossAwardButton->SetActive(ShowTipsFlag);
  TipsText->Say("IDS_ACTIVITY_EVIL_WIN_1");
}

void EvilTipsControl::IsLevelFail(int isShow) {
  BossAwardButton->SetActive(false);
  if (isShow == 0 || isShow == 1) Warn(isShow == 1);
  if (isShow == 2) {
    _held = false;
    anim->Play("EvilTips2Remove");
  }
  if (isShow == 3) ChangeLayer();
}

// The warning stands in front of the window that asks.
void EvilTipsControl::Warn(bool warns) {
  if (std::exchange(_held, warns) == warns) return;
  ShowTipsFlag = canvas->overrides = warns;
  canvas->layer = engine::SortingLayer::UILayer;
  canvas->order = 17;
  anim->Play(warns ? "EvilTips2Show" : "EvilTips2Hide");
  if (warns) {
    _warned = true;
    TipsText->Say("IDS_ACTIVITY_EVIL_WIN_2");
  }
  for (const Ref<StarAwardItemControl>& cell : AwardContainer->cells) cell->SetGray(warns);
}

void EvilTipsControl::ChangeLayer() {
  _held = canvas->overrides = true;
  canvas->layer = engine::SortingLayer::Cage;
  canvas->order = 100;
}

EvilTipsControl& AddEvilTips(const ui::Parent& parent, const ui::Place& place) {
  static const engine::ClipTable panelClips = {
      {.name = "EvilTips2", .motion = {Motion::ScaleIn()}},
      {.name = "EvilTips2Show", .length = 0.2, .tracks = {Track::Scale("Award", {{0, 0}, {0.2, 1}})}},
      {.name = "EvilTips2Hide", .length = 0.2, .tracks = {Track::Scale("Award", {{0, 1}, {0.2, 0}})}},
      {.name = "EvilTips2Remove", .motion = {Motion::ScaleOut()}, .end = engine::AtEnd::Hide},
  };
  static const engine::ClipTable bossClips = {
      {.name = "daiji", .length = 2, .loop = true, .motion = {Motion::Float(6)}},
      {.name = "daiji2", .length = 1.2, .loop = true, .motion = {Motion::Rock()}},
  };
  SceneObject& object = ui::AddRect(parent, "EvilTips", place).Object();
  EvilTipsControl& tips = object.Add<EvilTipsControl>();
  tips.canvas = object.Add<engine::Canvas>();
  SceneObject& panel = Hidden(ui::AddRect(object, "TipsWindow", ui::Filling()));
  tips.TipsWindow = panel;
  tips.anim = panel.Add<Animator>().Use(panelClips);

  engine::Image& award =
      ui::AddImage(panel, "Award", {.anchor = ui::kLeft, .size = {620, 300}, .pivot = kHanging}, kRoseCard);
  award.Object().SetLocalScale(0);
  tips.card = award.Get<engine::UiRect>();
  tips.TipsText =
      AddWords(award, "Words", {.at = {0, 90}, .size = {560, 70}}, "", 40).Get<LocalizationText>();
  tips.AwardContainer = AddRewardRow(award, "Items", {.at = {0, -36}, .size = {560, 170}});
  // While the card is open, a tap anywhere closes it, and reaches neither the board nor a booster.
  engine::UiRect& sheet = ui::AddRect(panel, "PopupBackground", {.size = {8000, 8000}});
  engine::Button& anywhere = sheet.Object().Add<engine::Button>();
  anywhere.onClick.Add(&tips, &EvilTipsControl::ShowTips);
  sheet.Object().Add<engine::BoxCollider>();
  tips.BossAwardButton = Hidden(sheet);
  engine::Button& boss = ui::AddButton(panel, "Boss", ui::Filling(), {.sprite = "streak/boss"});
  boss.onClick.Add(&tips, &EvilTipsControl::ShowTips);
  anywhere.flips = boss.flips = true;
  tips.animEvil = boss.Object().Add<Animator>().Use(bossClips, "daiji");
  return tips;
}
