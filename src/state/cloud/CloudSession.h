#pragma once

#include <functional>

#include "core/Singleton.h"
#include "engine/base/DateTime.h"
#include "engine/base/Json.h"
#include "engine/outside/Answer.h"

// While the player is logged in, the copy in the cloud follows the save. What has changed goes up as soon as
// the disk has it, so the copy never knows more than its device. Each write brings all that is not known to
// have arrived, so the next one makes good for one that was lost. A game that was left open looks first
// whether another device has played since: then its session is over, and the next log-in weighs the two.
class CloudSession : private Singleton<CloudSession> {
 public:
  using Singleton::Instance;

  static bool IsOpen();
  void Begin(const engine::Json& copy, std::function<void()> logOut);  // as the cloud has it now
  void Note(std::string_view key, const engine::Json& value);          // for the next write
  void Follow();                                                       // sends what has changed
  engine::Answer<engine::Reply> Send();
  bool MayWrite();  // false: not now, but all is sent as soon as it may be
  void TryLater();

 private:
  void FollowAll();

  engine::Json _here;   // what the copy shall hold
  engine::Json _there;  // what it surely holds
  int _writes = 0;
  int _failures = 0;
  int _sentChanges = 0;
  engine::DateTime _heard;  // from the cloud, that the copy is ours
  std::function<void()> _logOut;
};
