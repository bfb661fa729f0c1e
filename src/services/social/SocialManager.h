#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/Engine.h"

// The player's social account and the cloud services: remote values, analytics, the copy of the save.
class SocialManager : public Component {
 public:
  static Ref<SocialManager> current();

  // Of the boosters in a level: hammer, line, bomb, shuffle and more moves.
  static constexpr std::array<int, 5> BoosterUnlockLevels = {8, 14, 17, 19, 22};

  std::string cloudToken;         // speaks for this installation: never show or log it
  bool cloudInitialized = false;  // remote values have been applied; events can be sent

  void Init();
  void InitializeCloudAndStart();  // returns at once; nothing waits for it
  void FetchDataAsync();           // fresh remote values, which Configure then applies
  // The published value, else the built-in default, else an empty text.
  std::string GetCloudRemoteConfigString(std::string_view key) const;
  float GetCloudRemoteConfigDouble(std::string_view key) const;  // 0 for what is no number

  bool IsLoggedIn() const { return false; }
  std::string GetAccessToken() const { return {}; }

 protected:
  void Created() override;

 private:
  Steps StartCloud();
};
