#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

namespace engine {
class Image;
class ScrollView;
class Text;
namespace ui {
struct Parent;
}
}  // namespace engine

class LocalizationText;
class PayShowFailGiftItem;
class PayShowGiftItem;

// Offers below the board that asks whether to go on: up to three cards, turned like pages.
class PayShowControl : public Subscriber<> {
 public:
  PayShowControl();

  bool IsBombLevel = false;

  Ref<PayShowFailGiftItem> FailGift;
  Look<SceneObject> SeasonBuyObj;
  Look<LocalizationText> NameSeasonText;
  std::array<Ref<PayShowGiftItem>, 2> ShopGift;
  Ref<engine::ScrollView> scrollRect;
  std::array<Look<engine::Image>, 3> dots;
  float speedThreshold = 800;  // a flick this fast turns the page

  void SeasonClick();
  void HideItem();  // shows what is still to be had
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Created() override;

 private:
  int CountCards() const;
  void ShowFailPack();
  void ShowSeason();
  void ShowGifts();
  void ShowDots(int page);
  int Page() const;
  void TurnPage();
  void TurnByWheel(float notches);
  void ShowPage(int page);

  std::vector<int> _gifts;  // not bought yet, in the order of this board
  int _dragStart = 0;
};

PayShowControl& AddPayShow(const engine::ui::Parent& window);
