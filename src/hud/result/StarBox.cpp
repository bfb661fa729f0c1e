#include "hud/result/StarBox.h"

#include "core/text/OutOf.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Build.h"
#include "hud/result/LevelEndWindow.h"
#include "map/rewards/StarChest.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr int kTaughtAt = 5;  // the opened level at which a hand points at it

// The hand that points at a full box, and then at the way on. It goes when it has been seen for a while.
class StarGuideControl : public Component {
 public:
  void CloseWin() { Object().SetActive(false); }

 protected:
  void Activated() override { Start(Point(), "Point"); }
  void Deactivated() override { Stop("Point"); }

 private:
  Steps Point() {
    co_await Seconds(8);
    CloseWin();
  }
};

class StarBox : public Component {
 public:
  Ref<LevelEndWindow> result;
  Look<engine::Text> count;

  void Open() {
    const int before = GameData::instance()->startAwardId;
    result->StartBoxBtnClick();
    if (GameData::instance()->startAwardId != before) Show(false);
  }

 protected:
  // The window has taken the win by now.
  void Started() override { Show(true); }

 private:
  void Show(bool fills) {
    GameData& player = *GameData::instance();
    const std::optional<StarChest> chest = StarChest::Next();
    result->StarItemInfo = chest ? chest->Contents() : "";
    if (result->StarItemInfo.empty() || !result->SucceedPic->ActiveSelf()) return Object().SetActive(false);
    player.UpdateStarAllNumber();
    const int stars = player.StarAllNumber;
    count->text = OutOf(stars, chest->stars);
    result->StarPer->filled = chest->Share(stars - (fills ? player.PassLevelAddStarNum : 0));
    engine::Tween::Fill(result->StarPer, chest->Share(stars), 0.6).Delay(0.3).OnDone(this, [this] {
      const bool full = result->StarPer->filled >= 1;
      result->StartEffectObj->SetActive(full);
      if (full && GameData::instance()->openedLevel <= kTaughtAt) PointAtChest();
    });
  }

  void PointAtChest() {
    result->GuideHand->SetPosition(result->StartEffectObj->Position());
    result->GuideHand->SetActive(true);
  }
};

}  // namespace

void AddStarBox(SceneObject& window, LevelEndWindow& result) {
  constexpr engine::Vec2 kChest{-122, 6};
  engine::Image& well =
      AddWell(window, "StarBox", {.anchor = ui::kTopLeft, .at = {220, -90}, .size = {320, 92}});
  StarBox& box = well.Object().Add<StarBox>();
  box.result = result;
  auto& button = well.Object().Add<engine::Button>();
  button.quiet = true;
  button.onClick.Add(&box, &StarBox::Open);
  result.StarPer = AddPlate(well, "Bar", {.at = {24, 0}, .size = {246, 68}}, "ui/progress_fill");
  result.StarPer->filled = 0;
  box.count = AddFigure(well, "Count", {.at = {40, 0}, .size = {200, 70}}, 52);
  result.StartEffectObj = Hidden(AddRays(well, kChest, 280));
  AddPicture(well, "Chest", {.at = kChest, .size = {124, 124}}, StarChest::kPicture);
  result.GuideHand = AddPointingHand(window, "GuideHand", {});
  result.GuideHand->Add<StarGuideControl>();
}
