/*
 * Sends changed values to the cloud and decides when that is allowed. Begin comes first and fills
 * _here and _there. Note then updates _here and has Follow run once the store is saved; Follow
 * sends if changes were counted since the last write and MayWrite agrees. Send uploads the
 * difference between the two records, and _writes tells whether an answer still belongs to the
 * latest write.
 */
#include "state/cloud/CloudSession.h"

#include <fmt/format.h>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/WallClock.h"
#include "engine/files/OnceSaved.h"
#include "engine/outside/Cloud.h"
#include "state/cloud/CloudMarks.h"
#include "state/cloud/MergedCopy.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::Json;
using engine::Reply;

namespace {

constexpr float kPause = 5;   // seconds after a failure
constexpr double kSure = 60;  // seconds in which nobody goes to another device, plays there and returns

// A number is the same whether it travels as one or as a text.
bool IsSame(const Json& one, const Json& other) {
  // A null never counts as the same, so a key taken out of _there is sent again.
  return !one.IsNull() && one.Text(one.Write()) == other.Text(other.Write());
}

}  // namespace

void CloudSession::Begin(const Json& copy, std::function<void()> logOut) {
  _logOut = std::move(logOut);
  _there = copy;
  _here = GameData::current->PrepareGameData();
  _sentChanges = CloudMarks::Changes();
  _heard = engine::wallClock().Utc();
  // Answers to writes of an earlier session are now out of date and cannot touch the new _there.
  ++_writes;
}

bool CloudSession::IsOpen() {
  const Ref<GameData> player = GameData::current;
  return player && player->IsReconciled && !player->UserId.empty() && MayWriteSave() &&
         engine::services().cloud;
}

void CloudSession::Note(std::string_view key, const Json& value) {
  _here.Set(key, value);
  engine::OnceSaved([this] { Follow(); });
}

void CloudSession::Follow() {
  // The count is compared first, so the cloud is not asked when there is nothing to send.
  if (_sentChanges != CloudMarks::Changes() && MayWrite()) Send();
}

bool CloudSession::MayWrite() {
  if (!IsOpen()) return false;
  // The absolute value matters when the clock is set back: two hours back gives -7200, which must
  // not pass for recent.
  if (std::abs((engine::wallClock().Utc() - _heard).TotalSeconds()) < kSure) return true;
  engine::services()
      .cloud->Read(fmt::format("messages/{}/{}", GameData::current->UserId, CloudMarks::kKey))
      .Then([this, writes = _writes](const Reply& reply) {
        if (!IsOpen()) return;
        if (writes != _writes) return FollowAll();  // it has changed since
        if (!reply) return TryLater();
        // Another device has written since, so this session ends instead of overwriting its work.
        if (!CloudMarks::IsLast(Json::Parse(reply.text).Text())) return _logOut();
        _heard = engine::wallClock().Utc();
        FollowAll();
      });
  // Nothing is lost by this false: the answer above goes on to FollowAll.
  return false;
}

void CloudSession::FollowAll() {
  Follow();
  MergedCopy::Follow();
}

// However much fails, there is one more try.
void CloudSession::TryLater() {
  // Each failure takes a new number, and a retry runs only if its number is still the latest. Two
  // failures within five seconds, 1 and 2, lead to one retry, that of 2.
  engine::answers().Add(
      [this, failure = ++_failures] {
        if (failure == _failures) FollowAll();
      },
      kPause);
}

engine::Answer<Reply> CloudSession::Send() {
  const GameData& player = *GameData::current;
  player.SetBasicParameters(_here, true);
  Json news = Json::Object();
  for (const auto& [key, value] : _here.Members()) {
    if (!IsSame(_there[key], value)) news.Set(key, value);
  }
  // Until the answer comes, nobody knows what the cloud holds for these keys. If 80 coins replace
  // 50 and the answer is lost, the next write brings the coins again, even if they are back at 50.
  for (const auto& [key, value] : news.Members()) _there.Remove(key);
  const std::string mark = CloudMarks::MarkFor(_here);
  _sentChanges = CloudMarks::Changes();

  const engine::Answer<Reply> answer =
      engine::services().cloud->Update("messages/" + player.UserId, Json(news).Set(CloudMarks::kKey, mark));
  answer.Then([this, news, mark, write = ++_writes](const Reply& reply) {
    // A newer write has carried these keys too, so its own answer settles them.
    if (write != _writes) return;
    if (!reply) {
      engine::Log::Info("\n 22 task.IsFaulted {}", reply.error);
      // No count of changes equals -1, so the next Follow sends again.
      _sentChanges = -1;
      return TryLater();
    }
    for (const auto& [key, value] : news.Members()) _there.Set(key, value);
    _heard = engine::wallClock().Utc();
    CloudMarks::HasArrived(mark);
  });
  return answer;
}
