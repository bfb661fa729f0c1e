#include "events/fishing/GeoCachingItemData.h"

#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Build.h"
#include "events/fishing/GeocachingData.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Tween;

namespace {

constexpr float kLine = -250;  // where it hangs
constexpr engine::Vec2 kHookRests{kLine + 10, -78};
constexpr int kKindsOfFish = 4;

const engine::ClipTable& FishClips() {
  static const engine::ClipTable clips = {
      {.name = "Swim", .length = 2.4, .loop = true, .motion = {Motion::Float(7)}},
      {.name = "Bite", .length = 0.35, .motion = {Motion::Pop(1.2f), Motion::Rock(14)}, .next = "Swim"},
  };
  return clips;
}

}  // namespace

SceneObject& GeoCachingItemData::Make(SceneObject& list) {
  SceneObject& object = ui::AddRect(list, "Stage", {.size = kSize}).Object();
  GeoCachingItemData& item = object.Add<GeoCachingItemData>();
  item.StartItem = AddPicture(item, "Boat", ui::Filling(), "fishing/boat").Object();
  engine::UiRect& stage = ui::AddRect(item, "Depth", ui::Filling());
  item.MiddleItem = stage.Object();

  item.FishingLine = AddPicture(stage, "FishingLine", {.at = {kLine, kSize.y / 2}, .size = {6, kSize.y - 96}},
                                "fishing/line");
  item.FishingLine->fillFrom = engine::FillFrom::Top;
  item.FishHook =
      AddPicture(item, "FishHookItem", {.at = kHookRests, .size = {76, 76}}, "fishing/hook").Object();
  item.LevelItem = AddPicture(stage, "Float", {.at = {kLine, 0}, .size = {104, 104}}, {});
  item.LevelCount = AddFigure(*item.LevelItem, "Number", ui::Filling(14), 50);

  engine::UiRect& catcher = ui::AddRect(stage, "Catch", {.at = {110, 0}, .size = {520, 200}});
  item._swims = catcher.Object().Add<Animator>().Use(FishClips(), "Swim");
  item.Fish = AddPicture(catcher, "Fish", {.at = {120, 0}, .size = {270, 180}}, {});
  engine::Image& bubble =
      AddPicture(catcher, "Bubble", {.at = {-110, 0}, .size = {196, 196}}, "fishing/bubble");
  item.Award = AddRewardCell(bubble, {}, 132);
  item.AwardClaimIcon =
      AddPicture(bubble, "Claimed", {.at = {66, 56}, .size = {84, 84}}, "ui/check").Object();
  return object;
}

void GeoCachingItemData::SetIconShow(int index, int reached) {
  const GeocachingData& contest = *Configure::instance()->geocachingData;
  Tween::KillBelow(this);
  Object().SetName(std::to_string(index));
  StartItem->SetActive(index == 0);
  MiddleItem->SetActive(index > 0);
  FishHook->SetActive(index == reached);
  FishHook->Get<engine::UiRect>()->place.at = kHookRests;
  if (index == 0) return;

  const bool isLast = index == contest.GetCount() - 1;
  Fish->sprite = isLast ? "fishing/fish_gold" : "fishing/fish_" + std::to_string(1 + index % kKindsOfFish);
  LevelCount->text = std::to_string(index);
  FishingLine->filled = index <= reached ? 1 : 0;
  const Goods goods = Rewards::Read(contest.AwardOf(index));
  Award->Object().SetActive(!goods.empty());
  if (!goods.empty()) Award->SetInfoX(goods.front());
  ShowReached(index <= reached);
}

void GeoCachingItemData::ShowReached(bool reached) {
  LevelItem->sprite = reached ? "fishing/float_lit" : "fishing/float";
  AwardClaimIcon->SetActive(reached);
  Fish->color.a = reached ? 0.35f : 1;
}

void GeoCachingItemData::OnFishMove(float time) {
  FishHook->SetActive(true);
  FishHook->Get<engine::UiRect>()->place.at = kHookRests + engine::Vec2{0, kSize.y};
  Tween::MoveAnchored(FishHook, kHookRests, time);
  Tween::Fill(FishingLine, 1, time);
}

void GeoCachingItemData::ShowAward() {
  ShowReached(true);
  _swims->Play("Bite");
  SoundManager::current()->PlayOnAudioSource("FishBiteSound");
}
