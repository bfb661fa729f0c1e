#include <algorithm>

#include "core/tables/ActivityRow.h"
#include "core/text/Label.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "events/Scenery.h"
#include "events/season/SeasonBuyControl.h"
#include "events/season/SeasonItem.h"
#include "events/season/SeasonPopupControl.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::ClipTable;
using engine::Image;
using engine::Motion;

namespace {

constexpr float kRow = SeasonPopupControl::kRowHeight, kTrack = 258;
constexpr int kSailingSeason = 1004;
constexpr const char* kPoint = "ui/crown";

// Whoever opens a window: only one season runs at a time.
Row CurrentSeason() {
  const GameData& player = *GameData::instance();
  const Row* row = player.GetActivityInfo(std::max(player.CurOpenSeasonId, GameData::FirstSeason));
  return row ? *row : Row();
}

int SeasonId() { return std::max(ActivityRow(CurrentSeason()).id, GameData::FirstSeason); }

// Each season has its own landscape, in which its patron stands.
Scenery BuildSeasonScene(SceneObject& window, float height) {
  const std::string id = std::to_string(SeasonId());
  const Scenery scenery =
      BuildSceneWindow(window, {"IDS_COMMON_SEASON_WIN_" + id, "season/top_" + id, height});
  AddRays(scenery.picture, {-290, -80}, 320);
  Image& face =
      AddPicture(scenery.picture, "Face", {.at = {-290, -80}, .size = {170, 170}}, "profile/face_" + id);
  AddPicture(face, "Frame", ui::Filling(-32), "profile/frame_" + id);
  if (SeasonId() == kSailingSeason)
    AddPicture(scenery.picture, "Flag", {.at = {-160, -140}, .size = {120, 120}}, "ui/pirate_flag");
  AddCountdown(scenery.picture, [] { return ActivityRow(CurrentSeason()).SecondsLeft(); });
  return scenery;
}

// --- The tiers ---

SeasonItem& AddCell(engine::UiRect& row, const Tier& tier, int type) {
  static const ClipTable rattles = {{.name = "SeasonLock", .length = 0.5, .motion = {Motion::Rock(25)}}};
  static const ClipTable beckons = {
      {.name = "Beckon", .length = 1, .loop = true, .motion = {Motion::Breathe(0.05f)}}};
  const bool vip = type == SeasonItem::kVip;
  engine::Button& card = ui::AddButton(row, (vip ? "Vip" : "Common") + std::to_string(tier.number),
                                       {.at = {vip ? kTrack : -kTrack, 0}, .size = {380, kRow - 16}},
                                       {.sprite = vip ? kRoseCard : kTealCard});
  SeasonItem& cell = card.Object().Add<SeasonItem>();
  cell.Type = type;
  cell.tier = tier;
  card.onClick.Add(&cell, [&cell] { cell.ItemClick(false); });
  AddRewardRow(card, "Items", {.at = {0, 0}, .size = {340, 160}}, 134).Show(Rewards::Read(cell.Award()));

  Image& take = AddPlate(card, "CanGet", {.at = {-104, 76}, .size = {200, 66}}, "ui/button_gold");
  AddLabel(take, "Text", {.at = {0, 3}, .size = {150, 44}}, "IDS_REWARD_TAKE",
           {.size = 34, .outlineWidth = 4});
  take.Object().Add<Animator>().Use(beckons, "Beckon");
  cell.CanGetPic = Hidden(take);
  Image& veil = AddPlate(card, "IsGet", ui::Filling(), kVioletCard);
  veil.color = engine::Color::Rgb(0x605080, 0.7f);
  AddPicture(veil, "Check", {.at = {130, -46}, .size = {80, 80}}, "ui/check");
  cell.IsGetPic = Hidden(veil);
  Image& lock = AddPicture(card, "Lock", {.at = {160, 66}, .size = {70, 70}}, "ui/lock");
  lock.Object().Add<Animator>().Use(rattles);
  cell.LockPic = Hidden(lock);
  return cell;
}

void AddTierRow(SeasonPopupControl& season, const Tier& tier) {
  const float down = (static_cast<float>(season.ItemList.size()) + 0.5f) * kRow;
  engine::UiRect& row = ui::AddRect(*season.view->content, "Tier", FromTop(0, down, {900, kRow}));
  AddPlate(row, "Rail", {.size = {20, kRow}}, "").color = engine::Color::Rgb(0x4a3690);
  AddPicture(row, "Node", {.size = {104, 104}}, "ui/button_round").grey = true;
  Image& lit = AddPlate(row, "Reached", {.size = {20, kRow}}, "");
  lit.color = engine::Color::Rgb(0xffc94a);
  AddPicture(lit, "Node", {.size = {104, 104}}, "ui/button_round");
  AddFigure(row, "CurLevelText", {.at = {0, 3}, .size = {76, 64}}, 48).text = std::to_string(tier.number);
  season.ItemList.push_back({tier, row.Object(), AddCell(row, tier, SeasonItem::kCommon),
                             AddCell(row, tier, SeasonItem::kVip), Hidden(lit)});
}

void AddTiers(Image& panel, SeasonPopupControl& season) {
  static const ClipTable opens = {
      {.name = "Season_lockopen_eff", .length = 0.7, .motion = {Motion::Pop(1.8f), Motion::FadeOut()}},
      {.name = "Season_lock_eff", .length = 0.25, .motion = {Motion::ScaleIn()}}};
  const std::vector<Tier> tiers = Tier::ListOf(CurrentSeason());
  Image& well = AddWell(panel, "Tiers", FromTop(0, 1150, {940, 890}));
  season.view =
      ui::AddScrollView(well, "Scroll View", ui::Filling(8), static_cast<float>(tiers.size()) * kRow + 20);
  for (const Tier& tier : tiers) AddTierRow(season, tier);
  Image& lock = AddPicture(*season.view->content, "LockEffect", FromTop(0, 0, {76, 76}), "ui/lock");
  lock.Object().Add<Animator>().Use(opens);
  season.LockEffect = Hidden(lock);
}

void AddProgress(Image& panel, SeasonPopupControl& season) {
  engine::Slider& bar = ui::AddSlider(panel, "Bar", FromTop(0, 538, {760, 66}));
  season.Bar = bar;
  season.BarText = AddFigure(bar, "BarText", ui::Filling(8), 42);
  AddPicture(bar, "Point", {.anchor = ui::kLeft, .at = {-10, 6}, .size = {104, 104}}, kPoint);
  Image& node =
      AddPicture(bar, "Level", {.anchor = ui::kRight, .at = {10, 0}, .size = {96, 96}}, "ui/button_round");
  season.LevelText = AddFigure(node, "LevelText", {.at = {0, 3}, .size = {70, 60}}, 46);
}

void AddTrackHeads(Image& panel, SeasonPopupControl& season) {
  AddLabel(panel, "Free", FromTop(-kTrack, 644, {340, 70}), "IDS_CONTINUE_FREE",
           {.size = 50, .outlineWidth = 5});
  AnimatedButton& buy = AddGoldButton(panel, "BuyBtn", FromTop(kTrack, 644, {440, 112}), "IDS_SEASON_PASS");
  AnimatedButton& held =
      AddVioletButton(panel, "BuyGrayBtn", FromTop(kTrack, 644, {440, 112}), "IDS_SEASON_PASS");
  AddPicture(held, "Check", {.anchor = ui::kLeft, .at = {-10, 4}, .size = {70, 70}}, "ui/check");
  for (AnimatedButton* button : {&buy, &held}) button->onClick.Add(&season, &SeasonPopupControl::BuyClick);
  season.BuyBtn = buy.Object();
  season.BuyGrayBtn = Hidden(held);
}

void BuildSeasonPopup(SceneObject& window) {
  SeasonPopupControl& season = window.Add<SeasonPopupControl>();
  const Scenery scenery = BuildSeasonScene(window, 1640);
  AddHelpButton(scenery.picture).onClick.Add(&season, &SeasonPopupControl::HelpClick);
  AddProgress(scenery.panel, season);
  AddTrackHeads(scenery.panel, season);
  AddTiers(scenery.panel, season);
  season.TrailsEffect = Hidden(AddPicture(scenery.panel, "Trail", {.size = {90, 90}}, kPoint));
  season.LockWin = Hidden(ui::AddImage(window, "LockWin", ui::Filling(), "", engine::Color::Rgb(0, 0)));
}

// What was taken rises from its cell and fades.
void BuildSeasonItemTips(SceneObject& tips) {
  engine::UiRect::Ensure(tips);
  AddRewardCell(tips, {}, 170).Object().Add<engine::CanvasGroup>();
  tips.Add<Animator>().Use({{.name = "SeasonItemTips",
                             .length = 1,
                             .tracks = {engine::Track::Place("RewardCell", {{0, {0, 0}}, {1, {0, 130}}}),
                                        engine::Track::Alpha("RewardCell", {{0, 1.f}, {0.7, 1.f}, {1, 0.f}})},
                             .end = engine::AtEnd::Destroy}},
                           "SeasonItemTips");
}

// --- The pass ---

// After its end the pass still opens what was reached.
std::vector<HelpStep> Perks(int season) {
  const HelpStep face{"profile/face_" + std::to_string(season), "IDS_SEASON_PERK_FACE"};
  if (IsSeasonOver()) return {{"shop/chest_3", "IDS_SEASON_PERK_REACHED"}, face};
  return {{"shop/chest_3", "IDS_SEASON_PERK_REWARDS"},
          {"shop/hearts", "IDS_SEASON_PERK_LIVES", SeasonPassLives(), Configure::instance()->maxLife},
          face};
}

void BuildSeasonBuy(SceneObject& window) {
  constexpr float kPerk = 306;
  SeasonBuyControl& pass = window.Add<SeasonBuyControl>();
  pass.ActId = SeasonId();
  Image& panel = BuildSeasonScene(window, 1340).panel;
  MakeHeadline(AddLabel(panel, "Name", FromTop(0, 555, {800, 90}),
                        IsSeasonOver() ? "IDS_SEASON_OVER" : "IDS_SEASON_PASS", {.size = 68}));
  const std::vector<HelpStep> perks = Perks(pass.ActId);
  float x = -kPerk * static_cast<float>(perks.size() - 1) / 2;
  for (const HelpStep& perk : perks) {
    Image& card = ui::AddImage(panel, "Perk", FromTop(x, 850, {kPerk - 10, 450}), kRoseCard);
    AddPicture(card, "Picture", FromTop(0, 130, {190, 190}), perk.picture);
    AddWords(card, "Words", FromTop(0, 330, {246, 170}), "", 38)
        .Get<LocalizationText>()
        ->Say(perk.key, perk.first, perk.second);
    x += kPerk;
  }
  constexpr ui::Place kBelow{.anchor = ui::kBottom, .at = {0, 145}, .size = {520, 160}};
  AnimatedButton& buy =
      AddMoneyButton(panel, "PassBtn", kBelow, Purchaser::PriceOf(Purchaser::product_13)).button;
  buy.onClick.Add(&pass, &SeasonBuyControl::BuyClick);
  pass.VipObj = buy.Object();
  AnimatedButton& open = AddGoldButton(panel, "OpenBtn", kBelow, "IDS_COMMON_CONFIRM");
  open.onClick.Add(&pass, &SeasonBuyControl::OpenSeason);
  pass.OpenObj = Hidden(open);
  pass.AddMoveObj = Hidden(AddPicture(
      panel, "AddMove", {.anchor = ui::kBottom, .at = {360, 150}, .size = {160, 160}}, "ui/five_moves"));
}

void BuildSeasonHelp(SceneObject& window) {
  BuildHelp(window, {"IDS_SEASON_PASS", "season/top_" + std::to_string(SeasonId())},
            {{kPoint, "IDS_SEASON_HELP_POINTS"},
             {"shop/chest_2", "IDS_SEASON_HELP_TIERS"},
             {"shop/hearts", SeasonPassWords(), SeasonPassLives()}});
}

}  // namespace

void AddSeasonTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::SeasonPopup()), BuildSeasonPopup);
  templates.Add(std::string(Configure::SeasonBuy()), BuildSeasonBuy);
  templates.Add(std::string(kSeasonHelp), BuildSeasonHelp);
  templates.Add(std::string(Configure::SeasonItemTips()), BuildSeasonItemTips);
}
