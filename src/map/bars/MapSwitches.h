#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

class Configure;
namespace engine {
class Image;
class Text;
}  // namespace engine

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
  explicit VideoOfferSwitch(int Configure::* value);
  void Show() override;

 private:
  void ShowSecond();
  int Configure::* _value;
};

class ab_s5_ab_freegift_justgold : public VideoOfferSwitch {
 public:
  ab_s5_ab_freegift_justgold();
};

class ab_s5_ab_luckyspin2 : public VideoOfferSwitch {
 public:
  ab_s5_ab_luckyspin2();
};

// The end of adverts, where there are any, until the player has bought anything.
class ab_s5_ab_insert_buyremove : public MapSwitch {
 public:
  ab_s5_ab_insert_buyremove();
  Look<SceneObject> A_Version;

 protected:
  void Started() override;
  void Show() override;
};

// The piggy bank, plain or with what it holds.
class ab_s5_ab_gpshow : public MapSwitch {
 public:
  ab_s5_ab_gpshow() : MapSwitch({}) {}
  Look<SceneObject> BaseVersion, A_Version;
  Look<engine::Text> coins;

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

// How Play and its video share the foot of the window before a level. The marks are those of A and B.
class ab_s5_level_playad : public MapSwitch {
 public:
  ab_s5_level_playad() : MapSwitch({}) {}
  Look<SceneObject> BaseVersion, A_Version, B_Version;
  std::vector<Look<SceneObject>> InfiniteLifeObj;
  std::vector<Look<engine::Image>> WinBuffPic;
  std::array<std::string, 3> WinBuffRes;

 protected:
  void Show() override;
};

// The picture of one, two, or more wins in a row; none while no streak counts.
void ShowWinStreak(engine::Image& picture, const std::array<std::string, 3>& steps);
