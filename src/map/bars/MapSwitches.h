#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

class Configure;

// Shows the variant of a button that a switch of Configure asks for: when it starts, and again at its events.
// Each kind is named after its switch.
class MapSwitch : public Subscriber<> {
 public:
  void EventProcess(std::string_view cmd, const Value& p) override { Show(); }

 protected:
  explicit MapSwitch(EventList events) : Subscriber(std::move(events)) {}
  void Started() override { Show(); }
  virtual void Show() = 0;
};

// The endless treasure; its chest stirs now and then.
class ab_s5_ab_endless : public MapSwitch {
 public:
  ab_s5_ab_endless();
  Look<SceneObject> A_Version;
  Look<Animator> WaitAnimation;
  float WaitAnimationInterval = 10;

 protected:
  void Created() override;
  void Show() override;
};

// An offer for a video in two forms. The second ends with the day's videos for coins.
class VideoOfferSwitch : public MapSwitch {
 public:
  Look<SceneObject> BaseVersion, A_Version;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  explicit VideoOfferSwitch(int Configure::*value);
  void Show() override;

 private:
  void ShowSecond();
  int Configure::*_value;
};

class ab_s5_ab_freegift_justgold : public VideoOfferSwitch {
 public:
  ab_s5_ab_freegift_justgold();
};

class ab_s5_ab_luckyspin2 : public VideoOfferSwitch {
 public:
  ab_s5_ab_luckyspin2();
};

// The end of adverts, until the player has bought anything.
class ab_s5_ab_insert_buyremove : public MapSwitch {
 public:
  ab_s5_ab_insert_buyremove();
  Look<SceneObject> A_Version;
  void EventProcess(std::string_view cmd, const Value& p) override { A_Version->SetActive(false); }

 protected:
  void Show() override;
};

// The fishing contest and the volcano race.
class ab_s5_ab_open_fishing : public MapSwitch {
 public:
  ab_s5_ab_open_fishing();
  Look<SceneObject> A_Version, VolcanoBtn;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Show() override;

 private:
  void ShowFishing();
  void ShowVolcano();
};

// The light of ten wins in a row.
class ab_s5_ab_winbuff_ten : public MapSwitch {
 public:
  ab_s5_ab_winbuff_ten();
  Look<SceneObject> TenEffect;

 protected:
  void Show() override;
};
