#pragma once

#include <string>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

// The festival's market, where lanterns buy each of the goods once.
class CollectActivityControl : public Subscriber<> {
 public:
  CollectActivityControl();

  Look<engine::Text> festivalCollectText;
  Look<engine::Slider> GiftBar;
  Look<SceneObject> AdsBtn;

  void HelpBtn();
  void AdsPlay();
  void GoToSystemHead();           // to put on a portrait or frame that the market has sold
  void SellLater(double seconds);  // to who still taps where a gift lay until now
  bool Sells() const { return !_waits; }
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;

 private:
  void ShowNotEnough();
  void UpdateGiftBar(double seconds);

  Ref<SceneObject> NotEnoughObj;
  Running _waits;
};

// One of the market's goods.
class CollectActivityItem : public Component {
 public:
  int id = 0;
  int needNum = 0;
  std::string award;
  Look<SceneObject> IsGetObj, PriceObj;

  void ExchangeBtn();

 protected:
  void Started() override { ShowState(); }

 private:
  bool IsExchange() const;
  void ShowState();
};

// A gift that opens once enough goods are bought.
class CollectActivityGift : public Subscriber<> {
 public:
  enum State { Locked, Waits, Taken };  // stored as these numbers

  CollectActivityGift();

  int id = 0;
  Look<SceneObject> IsGetPic;
  Look<Animator> Ani;

  void ShowTips();  // or takes it
  void EventProcess(std::string_view, const Value&) override { UpdateGiftType(); }

 protected:
  void Started() override { UpdateGiftType(); }

 private:
  int CurGetType() const;
  void UpdateGiftType();
};
