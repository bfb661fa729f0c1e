#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Json.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "services/Adverts.h"
#include "services/social/Account.h"
#include "shop/Customer.h"

// Devices that share one cloud.
class Devices : public testing::Test {
 protected:
  std::string Device(const std::string& name) const {
    using engine::Json;
    const Json settings =
        Json::Object({{"local", Json::Object({{"cloud_folder", (folder / "cloud").string()}})}});
    engine::WriteFile(folder / name / "settings.json", settings.Write(), engine::Power::StaysOn);
    return folder / name;
  }
  std::filesystem::path CopyFile(const std::string& user = "player") const {
    return folder / "cloud/messages" / (user + ".json");
  }
  std::string Copy(const std::string& user = "player") const {
    return engine::ReadFile(CopyFile(user)).value_or("");
  }
  void SetCopy(std::string_view text) const { engine::WriteFile(CopyFile(), text, engine::Power::StaysOn); }

  engine::PrivateFolder folder;
};

// Coins and scores tell whose game it is.
inline void PlayTo(int level, int coins) {
  GameData& player = *GameData::instance();
  for (int passed = player.openedLevel; passed < level; ++passed)
    player.SaveLevelStatistics(passed, coins + passed, 1 + passed % 3, true);
  player.SaveOpendedLevel(level);
  player.SavePlayerCoin(coins);
}

inline std::string CopyOfAGame(int level, int coins) {
  Customer other;
  PlayTo(level, coins);
  return other.player.PrepareGameData().Write();
}

inline std::string Progress() {
  const GameData& player = *GameData::instance();
  return fmt::format("level {}, coins {}, score {}", player.openedLevel, player.playerCoin,
                     player.GetLevelScore(1));
}

inline void LogIn() {
  Account::Instance()->SocialLoginButtonClick();
  engine::world().Run(1.5);
}

inline void LogInAs(const std::string& name) {
  if (Account::IsLoggedIn()) Account::Instance()->CallSocialLogout();
  Outside().social.account = engine::Json::Object({{"id", name}, {"name", name}});
  LogIn();
  ASSERT_TRUE(Account::IsLoggedIn());
}
