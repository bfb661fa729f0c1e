#include "shop/rewards/StarAwardItemControl.h"

#include <algorithm>

#include "core/text/Label.h"
#include "core/text/Localization.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/base/Text.h"
#include "engine/motion/Tween.h"
#include "events/album/PuzzleType.h"
#include "map/settings/IconSideType.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Color;
using engine::Tween;
using engine::Vec2;

namespace {

constexpr int kMoreLives = 1000;  // the season's pass holds eight instead of five

// The sign of what is without end. Other pictures may carry letters of their own.
constexpr ui::Place kOnHeart{.at = {0, 8}, .size = {112, 112}},
    kBesidePicture{.at = {56, 84}, .size = {84, 84}};

bool IsTimed(const Good& good) { return good.IsHours() || good.IsMinutes(); }

std::string PlainCountOf(const Good& good) {
  if (good.IsMinutes() && good.count >= 60) return std::to_string(good.count / 60) + " h";
  return engine::Grouped(good.count);
}

std::string PileOf(int coins) {
  return coins < 50     ? "ui/coin"
         : coins < 500  ? "shop/coins_1"
         : coins < 5000 ? "shop/coins_2"
                        : "shop/coins_3";
}

SceneObject& AddTag(const ui::Parent& cell, std::string_view name, std::string_view key, std::string sprite) {
  engine::Image& tag = AddPicture(cell, name, {.at = {-24, 92}, .size = {140, 50}}, std::move(sprite));
  tag.keepsShape = false;
  tag.Object().SetLocalRotation(12);
  AddLabel(tag, "Text", {.size = {118, 40}}, key, {.size = 28, .outlineWidth = 3});
  return Hidden(tag);
}

}  // namespace

std::string PictureOf(const Good& good) {
  if (good.IsCoins()) return PileOf(good.count);
  if (good.IsCard()) return "ui/card";
  if (good.Id() == kMoreLives) return "ui/heart";
  const Configure& settings = *Configure::instance();
  if (!good.IsPicture()) {
    const std::string sprite = settings.GetItemRes(good.Id());
    return sprite.empty() ? "ui/gift_closed" : sprite;
  }
  if (std::ranges::count(IconSideType::kIds, good.Id()) > 0)
    return (good.count == 1 ? "profile/face_" : "profile/frame_") + std::to_string(good.Id());
  const std::string sprite = settings.GetIconRes(good.Id(), good.count);
  return !sprite.empty() ? sprite : good.count == 1 ? "shop/portrait" : "shop/frame";
}

std::string CountTextOf(const Good& good) {
  if (good.IsCoins()) return engine::Grouped(good.count);
  if (good.IsHours()) return std::to_string(good.count) + "H";
  if (good.Id() == kMoreLives) return "8";
  return Configure::GetItemNumString(good.Id(), std::to_string(good.IsPicture() ? 1 : good.count));
}

// --- A cell ---

void StarAwardItemControl::SetInfo(const Good& good, CellLook look) {
  itemId = good.Id();
  itemNum = good.count;
  icon->sprite = PictureOf(good);
  num->text = look.plainCount ? PlainCountOf(good) : CountTextOf(good);
  num->style.size = look.plainCount ? 68 : 58;
  endless->SetActive(IsTimed(good));
  engine::UiRect::Of(*endless)->place = icon->sprite == "ui/heart" ? kOnHeart : kBesidePicture;
  bg->SetActive(look.showBg);
  effect->SetActive(look.showEffect);
  ShowCard(good);
}

void StarAwardItemControl::SetInfoX(const Good& good, CellLook look) {
  SetInfo(good, look);
  if (good.IsCoins()) num->text = "x" + num->text;
}

void StarAwardItemControl::ShowCard(const Good& good) {
  const GameData::PuzzleSet* set =
      good.IsCard() ? GameData::instance()->GetPuzzleCollectDictById(good.CardSet()) : nullptr;
  IsNewObj->SetActive(set && good.isNew);
  IsRepeatObj->SetActive(set && !good.isNew);
  PuzzleName->Object().SetActive(set != nullptr);
  if (const Ref<SceneObject> old = Object().Child("AlbumCard")) old->Destroy();
  if (!set) return;
  const float across = set->cardType == 4 ? 360 : 470;  // so that one card fills the cell
  engine::UiRect& card = ui::AddRect(*this, "AlbumCard", {.at = {0, 22}});
  card.Object().SetSiblingIndex(icon->Object().SiblingIndex() + 1);
  AddPuzzleFrag(card, *set, good.CardPosition(), {across, across * 2 / 3});
  icon->sprite = "shop/glow";
  PuzzleName->Say(Localization::Get(NameKeyOf(*set)) + "-" + std::to_string(good.CardPosition()));
}

void StarAwardItemControl::UpdateNumText() {
  num->text = CountTextOf(GetGood());
  Tween::Scale(num, 2, 0.5).Then(Tween::Scale(num, 1, 0.5));
}

void StarAwardItemControl::SetGray(bool gray) {
  icon->color = num->color = gray ? Color::Rgb(0x77748a) : Color{};
}

StarAwardItemControl& AddRewardCell(const ui::Parent& parent, Vec2 at, float width) {
  constexpr Vec2 kMiddle{0, 22};
  SceneObject& object =
      ui::AddRect(parent, "RewardCell", {.at = at, .size = StarAwardItemControl::kSize}).Object();
  object.SetLocalScale(width / StarAwardItemControl::kSize.x);
  StarAwardItemControl& cell = object.Add<StarAwardItemControl>();
  cell.bg = Hidden(AddPicture(object, "Glow", {.at = kMiddle, .size = {280, 280}}, "shop/glow"));
  cell.TuoWei =
      Hidden(AddSparkles(object, "Trail", kMiddle, {.emitter = engine::Emitter::Trail, .count = 14}));
  cell.icon = AddPicture(object, "Icon", {.at = kMiddle, .size = {170, 170}}, "");
  cell.endless = Hidden(AddPicture(object, "Endless", kOnHeart, "shop/endless"));
  cell.effect = Hidden(AddSparkles(object, "Sparkles", kMiddle, {.count = 4, .life = 1.2f, .spread = 90}));
  cell.num = AddFigure(object, "Count", {.at = {0, -82}, .size = {168, 90}}, 58);
  cell.PuzzleName =
      AddLabel(object, "Name", {.at = {0, -32}, .size = {190, 42}}, "", {.size = 30, .outlineWidth = 4});
  Hidden(*cell.PuzzleName);
  cell.IsNewObj = AddTag(object, "New", "IDS_REWARD_CARD_NEW", "shop/tag_red");
  cell.IsRepeatObj = AddTag(object, "Repeat", "IDS_REWARD_CARD_REPEAT", "shop/tag_blue");
  engine::Image& twice =
      AddPicture(object, "Twice", {.at = {-56, 78}, .size = {88, 88}}, "shop/rosette_green");
  AddFigure(twice, "Times", ui::Filling(12), 44).text = "x2";
  cell.TwiceObj = Hidden(twice);
  return cell;
}

// --- A row of them ---

namespace {

// In narrower cells the numbers grow, or nobody could read them in a small window. They take the room beside
// their pictures, too.
constexpr float kRoomy = 150;

float StepOf(float width, float room) {
  return width < kRoomy ? std::clamp(room, width, width * 1.3f) : width;
}

void EnlargeCount(StarAwardItemControl& cell, float width, float step) {
  cell.num->style.size *= std::min(kRoomy / width, 1.4f);
  cell.num->style.outlineWidth = cell.num->style.size / 8;
  const float between = 2 * cell.num->style.outlineWidth + 8;  // or "30min" and "10min" would grow together
  engine::UiRect::Of(cell.num->Object())->place.size = {
      step / width * StarAwardItemControl::kSize.x - between, 110};
}

}  // namespace

void RewardRow::OfferTwice(bool offered) {
  for (const Ref<StarAwardItemControl>& cell : cells)
    cell->TwiceObj->SetActive(offered && Rewards::CanDouble(cell->GetGood()));
}

void RewardRow::Show(const Goods& goods) {
  for (const Ref<StarAwardItemControl>& cell : std::exchange(cells, {})) {
    if (cell) cell->Object().DestroyNow();
  }
  constexpr float kShape = StarAwardItemControl::kSize.y / StarAwardItemControl::kSize.x;
  const Vec2 room = Get<engine::UiRect>()->Size();
  const int count = static_cast<int>(goods.size());
  int lines = 1;
  float width = 0;
  for (int tried = 1; tried <= count; ++tried) {
    const int across = (count + tried - 1) / tried;
    const float fits =
        std::min({widest, room.x / static_cast<float>(across), room.y / kShape / static_cast<float>(tried)});
    if (fits > width) std::tie(lines, width) = std::pair(tried, fits);
  }

  const int columns = (count + lines - 1) / lines;
  const float step = StepOf(width, room.x / static_cast<float>(std::max(1, columns)));
  for (int i = 0; i < count; ++i) {
    const int line = i / columns, inLine = std::min(columns, count - line * columns);
    const Vec2 at{static_cast<float>(2 * (i % columns) - inLine + 1) * step / 2,
                  static_cast<float>(lines - 1 - 2 * line) * width * kShape / 2};
    StarAwardItemControl& cell = AddRewardCell(Object(), at, width);
    cell.SetInfo(goods[i], look);
    if (width < kRoomy) EnlargeCount(cell, width, step);
    cells.emplace_back(cell);
  }
}

RewardRow& AddRewardRow(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                        float widest) {
  RewardRow& row = ui::AddRect(parent, name, place).Object().Add<RewardRow>();
  row.widest = widest;
  return row;
}
