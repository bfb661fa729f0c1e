#include "state/cloud/CloudSession.h"

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/files/OnceSaved.h"
#include "engine/outside/Cloud.h"
#include "state/cloud/CloudMarks.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::Json;
using engine::Reply;

namespace {

constexpr float kPause = 5;  // seconds after a write that failed

// A number is the same whether it travels as one or as a text.
bool IsSame(const Json& one, const Json& other) {
  return !one.IsNull() && one.Text(one.Write()) == other.Text(other.Write());
}

}  // namespace

void CloudSession::Begin(const Json& copy) {
  _there = copy;
  _here = GameData::current->PrepareGameData();
  _sentChanges = CloudMarks::Changes();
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
  if (IsOpen() && _sentChanges != CloudMarks::Changes()) Send();
}

engine::Answer<Reply> CloudSession::Send() {
  const GameData& player = *GameData::current;
  player.SetBasicParameters(_here, true);
  Json news = Json::Object();
  for (const auto& [key, value] : _here.Members()) {
    if (!IsSame(_there[key], value)) news.Set(key, value);
  }
  for (const auto& [key, value] : news.Members()) _there.Remove(key);
  const std::string mark = CloudMarks::MarkFor(_here);
  _sentChanges = CloudMarks::Changes();

  const engine::Answer<Reply> answer =
      engine::services().cloud->Update("messages/" + player.UserId, Json(news).Set(CloudMarks::kKey, mark));
  answer.Then([this, news, mark, write = ++_writes](const Reply& reply) {
    if (write != _writes) return;
    if (!reply) {
      engine::Log::Info("\n 22 task.IsFaulted {}", reply.error);
      _sentChanges = -1;
      return engine::answers().Add([this] { Follow(); }, kPause);
    }
    for (const auto& [key, value] : news.Members()) _there.Set(key, value);
    CloudMarks::HasArrived(mark);
  });
  return answer;
}
