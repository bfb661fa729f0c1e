#pragma once

#include <array>

#include "shop/endless/EndlessWindow.h"

// An offer as one of six cards.
class Shop4ItemControl : public EndlessCard {
 public:
  void RefreshItemUI(int index, int current);  // it hides beyond the end of the chain
};

// The endless treasure from Friday to Sunday: six offers along a winding way. The claimed one closes, the
// others move up, and it comes back as the sixth.
class Shop6Control : public EndlessWindow {
 public:
  static constexpr std::size_t kShown = 6;

  float moveDuration = 0.5f;
  std::array<Ref<Shop4ItemControl>, kShown + 1> itemObjs;  // in the order of their slots; the last is spare
  std::array<Look<engine::Image>, kShown - 1> arrowObjs;

 protected:
  void InitItem() override;
  Steps Advance() override;
  bool GivesVideoOfferWithoutAdverts() const override { return true; }

 private:
  void LightNextArrow();

  std::size_t arrowIndex = 0;
};

void BuildShop6(SceneObject& window);
