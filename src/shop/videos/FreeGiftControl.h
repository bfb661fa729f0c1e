#pragma once

#include <string>

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"

class LocalizationText;
class StarAwardItemControl;
class VideoOfferButton;

// What both windows of the free gift do: count the wait down, start the video, and show what it has paid.
class FreeGiftWindow : public Subscriber<> {
 public:
  Ref<VideoOfferButton> LookVideoBtn;
  Look<LocalizationText> GiftItemText;

  void PlayVideoAd();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  FreeGiftWindow();
  void Started() override;
  void Update() override { ShowTurnButtons(); }

  virtual std::string NextGift() const = 0;  // empty: there is none
  virtual void ShowAwrad() = 0;

 private:
  void ShowTurnButtons();
};

// A wrapped surprise.
class FreeGiftControl : public FreeGiftWindow {
 public:
  Look<SceneObject> GiftBg;
  Look<StarAwardItemControl> GiftItem;

 protected:
  std::string NextGift() const override;
  void ShowAwrad() override;
};

// A few coins. It stays open until the day's videos are used up.
class FreeGiftGoldControl : public FreeGiftWindow {
 public:
  Look<engine::Text> proText;

 protected:
  void Update() override;
  std::string NextGift() const override;
  void ShowAwrad() override {}  // a popup does
};

void BuildFreeGift(SceneObject& window);
void BuildFreeGiftGold(SceneObject& window);
