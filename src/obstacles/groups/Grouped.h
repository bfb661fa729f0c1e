#pragma once

#include <string>
#include <string_view>

#include "core/bus/Subscriber.h"
#include "obstacles/Outline.h"
#include "obstacles/Staged.h"

// One of a group that is known by its colour and its sign. Hits turn it to the front, where it waits: when
// the last one has turned, all go together. `HitLives` are the hits that it still needs.
class Grouped : public Subscriber<Staged> {
 public:
  static constexpr int kGroups = 9;

  int ColorType = 0;  // its group, from 1
  Look<Outline> ground;

  bool CanCollect() const { return HitLives == 0; }
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  Grouped() : Subscriber({}, Hears::SinceCreated) {}

  void Join(std::string_view event, int colorType, int hitlevel);  // the group's number follows the event
  bool Takes(const Hit& hit) override;
  Steps CheckGroup();  // the level's word comes some frames later, and the turn waits for it

  virtual bool AskLevel() = 0;  // true: the group is complete
  virtual void Collect(bool IsCollect) = 0;

 private:
  std::string _event;
  bool _beCollected = false;
};

// The plot on which neighbours of one kind and group stand together.
void AddGroupGround(Grouped& member);
