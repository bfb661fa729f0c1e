#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"

namespace engine {
struct Bitmap;
class Json;
}  // namespace engine

// Somebody whom the player knows at the social network.
struct SocialFriend {
  std::string userid, name;
  int level = 0, score = 0, stars = 0, achievements = 0;
};

// The game's door to the social network and to the cloud: the log-in, remote values, analytics. Either
// service may be missing, and nothing waits for them.
class SocialManager : public Component {
 public:
  static Ref<SocialManager> current();

  // Of the boosters in a level: hammer, line, bomb, shuffle and more moves.
  static constexpr std::array<int, 5> BoosterUnlockLevels = {8, 14, 17, 19, 22};

  // --- The social network: SocialManager.cpp ---
  using ConnectionHandler = std::function<void(bool isConnected)>;

  bool IsInitCalled = false;
  bool IsSocialInit = false;
  std::string MyName, MyGender, MyLocale;
  std::vector<SocialFriend> friends;

  void Init();
  void Login(ConnectionHandler callback);  // calls back once, however it ends
  void Logout();
  bool IsLoggedIn() const;
  std::string GetAccessToken() const;  // never show, log or store it

  // --- Telling friends: SocialManagerFriends.cpp ---
  double LastStoryPublishTime = 0;

  // --- The cloud: SocialManagerCloud.cpp ---
  std::string cloudToken;         // speaks for this installation: never show or log it
  bool cloudInitialized = false;  // remote values have been applied; events can be sent

  void InitializeCloudAndStart();  // returns at once
  bool IsCloudAvailable() const { return _cloudAvailable; }
  Running FetchDataAsync();
  // The published value, else the built-in default, else an empty text.
  std::string GetCloudRemoteConfigString(std::string_view key) const;
  float GetCloudRemoteConfigDouble(std::string_view key) const;  // 0 for what is no number
  static void SendEvent(std::string_view name, const engine::Json& parameters);
  static void SetCloudAnalyticsConsent(bool adConsent, bool analyticsConsent);
  static void ProcessCMP();  // tells analytics what the player has consented to
  static std::string GetCountryCode();

 protected:
  void Created() override;

 private:
  Steps InitializeSocial();
  void OnInitComplete();
  Steps LogIn(ConnectionHandler callback);
  Steps OnLoggedIn();

  Steps StartCloud();
  Steps InitializeCloudAndInit();
  static bool ShouldFetchRemoteConfigFromNetwork();
  Steps FetchAgain();
  bool ApplyRemoteValues();
  void FinishRemoteConfigPipeline();
  Steps GetTextID();
  void ASTCReporter();

  bool _cloudAvailable = false;
  bool _remoteConfigPipelineFinished = false;
  std::vector<std::function<void()>> _pendingRemoteConfigReady;

 public:
  // --- Neither the game nor a tool calls these ---
  static bool IsLoginRewarded();
  Steps GetTextIDTrue();  // the token that the installation has, not a new one
  void Invite();
  static engine::Bitmap LoadSocialSprite(const engine::Bitmap& texture, bool isFriend);  // one's own is round
  void PublishLevelCompleteAction(int levelNumber);
  std::string GetSocialUserId() const;
  void ParseUserData(std::string_view friendsData);
  Steps TakeScreenshot(std::function<void(const engine::Bitmap& image, std::string_view message)> share);
  bool IsRemoteConfigPipelineFinished() const { return _remoteConfigPipelineFinished; }  // in any way
  void WhenRemoteConfigReady(std::function<void()> callback);
};
