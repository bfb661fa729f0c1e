/*
 * Starts the social network, logs the player in and out, and keeps the profile and friends that it
 * answers with. Init tries the start once; LogIn makes up for a start that has not succeeded, asks
 * for the log-in and then tells the caller. The profile is fetched by a coroutine of its own.
 * IsSocialInit is set only after Initialise has succeeded, and it guards the later calls to the
 * network.
 */
#include "services/social/SocialManager.h"

#include "core/util/KXUtil.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/outside/Social.h"
#include "state/Service.h"
#include "state/config/Configure.h"

using engine::Json;
using engine::Reply;

namespace {

Current<SocialManager> running;

engine::Social* Network() { return engine::services().social; }

}  // namespace

Ref<SocialManager> SocialManager::current() {
  return running ? Ref<SocialManager>(running) : MakeService<SocialManager>(Configure::LoadSocialManager());
}

void SocialManager::Created() { running = this; }

void SocialManager::Init() {
  // Without a network the exchange is not reached, so IsInitCalled stays false and a later call
  // can still start it.
  if (Network() && !std::exchange(IsInitCalled, true)) Start(InitializeSocial());
}

Steps SocialManager::InitializeSocial() {
  if (co_await Network()->Initialise()) OnInitComplete();
}

void SocialManager::OnInitComplete() {
  IsSocialInit = true;
  Network()->ReportActivation();
}

bool SocialManager::IsLoggedIn() const { return IsSocialInit && Network()->IsLoggedIn(); }
std::string SocialManager::GetAccessToken() const { return IsLoggedIn() ? Network()->Token() : ""; }

void SocialManager::Login(ConnectionHandler callback) { Start(LogIn(std::move(callback))); }

Steps SocialManager::LogIn(ConnectionHandler callback) {
  // With no network IsSocialInit stays false, the next two steps are skipped and the callback gets
  // false.
  if (Network() && !IsSocialInit && co_await Network()->Initialise()) IsSocialInit = true;
  if (IsSocialInit && !IsLoggedIn()) co_await Network()->LogIn({"public_profile"});
  // Not awaited: the callback may run while MyName and friends still hold their old values.
  if (IsLoggedIn()) Start(OnLoggedIn(), "profile");
  callback(IsLoggedIn());
}

Steps SocialManager::OnLoggedIn() {
  const Reply reply = co_await Network()->Query(
      "/me?fields=id,name,first_name,gender,locale,friends.limit(20).fields(first_name,id,installed)");
  if (!reply || reply.text.empty()) co_return;
  const Json profile = Json::Parse(reply.text);
  MyName = profile["name"].Text(MyName);
  MyGender = profile["gender"].Text(MyGender);
  MyLocale = profile["locale"].Text(MyLocale);
  friends.clear();
  for (const Json& entry : KXUtil::DeserializeJSONFriends(reply.text)) {
    if (entry.IsObject())
      friends.push_back({.userid = entry["id"].Text(), .name = entry["first_name"].Text()});
  }
}

void SocialManager::Logout() {
  if (!IsLoggedIn()) return;
  // Must come before the clearing, or a late profile answer could fill in the name and friends
  // again.
  Stop("profile");
  Network()->LogOut();
  MyName.clear();
  friends.clear();
}

// --- Neither the game nor a tool calls these ---

bool SocialManager::IsLoginRewarded() { return engine::store().GetInt("SocialReward") == 1; }

std::string SocialManager::GetSocialUserId() const { return IsLoggedIn() ? Network()->UserId() : ""; }
