#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "core/util/ZipHelper.h"
#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "map/hard/HardLevel.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"
#include "state/save/SavedFields.h"
#include "state/save/ScoreManager.h"
#include "support/Log.h"

namespace {

using engine::Json;
using testing::ElementsAre;
using testing::HasSubstr;

// The game started again and again with the same save.
struct Player {
  engine::PrivateFolder folder;

  void HasFile(std::string_view name, std::string_view content) const {
    std::ofstream(folder / std::string(name), std::ios::binary) << content;
  }
  void HasStored(const std::function<void(engine::Store&)>& write) const {
    engine::World world({.dataFolder = folder.Path().string()});
    write(engine::store());
    engine::store().Write();
  }

  // Then the process is killed: what the world would still write at its end is lost.
  void Plays(const std::function<void(GameData&)>& play) const {
    constexpr auto kAll =
        std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing;
    const engine::PrivateFolder killed;
    {
      engine::World world({.dataFolder = folder.Path().string(), .templates = AddStateTemplates});
      play(*GameData::instance());
      world.Run(0.1);
      std::filesystem::copy(folder.Path(), killed.Path(), kAll);
    }
    std::filesystem::copy(killed.Path(), folder.Path(), kAll);
  }
};

std::string Cookie(const std::string& text) {
  std::string file(17, '\0');
  file += '\6';
  file += std::string("\1\0\0\0", 4);
  for (std::size_t rest = text.size(); true; rest >>= 7) {
    file += static_cast<char>((rest & 127) | (rest > 127 ? 128 : 0));
    if (rest <= 127) break;
  }
  return file + text + '\x0b';
}

std::string Packed(const std::string& text) { return engine::Base64(ZipHelper::GZipCompressString(text)); }

std::array<int, 3> Result(int level) {
  return {level, ScoreManager::instance()->GetBestScore(level),
          ScoreManager::instance()->GetLevelStars(level)};
}

}  // namespace

TEST(Save, KeepsWhatWasGivenThroughACrash) {
  const Player player;
  player.Plays([](GameData& data) {
    EXPECT_EQ(data.openedLevel, 1);
    for (const RewardString::Entry& entry : RewardString::Read("9#100:0#1:13#30"))
      data.ItemsUpdate(entry.item, EnumAll::OutputType::dailySign, entry.count);
    data.SaveLevelStatistics(4, 900, 3, true);
    data.SaveLevelStatistics(4, 1500, 1, false);
    data.SaveOpendedLevel(5);
  });
  player.Plays([](GameData& data) {
    EXPECT_EQ(data.playerCoin, 100);
    EXPECT_EQ(data.singleBreaker, 1);
    EXPECT_EQ(engine::store().GetFloat("string_timerInfinite"), 1800);
    EXPECT_EQ(data.openedLevel, 5);
    EXPECT_THAT(Result(4), ElementsAre(4, 1500, 3));
    EXPECT_EQ(data.levelStatistics.size(), 5u);
    EXPECT_EQ(data.CurOpenSeasonId, 1001);
  });
}

// What the old file says comes once; what the player does next stays, although the file is still there.
TEST(Save, TakesOverOldSaves) {
  const std::string packed = Packed(R"({"opened_level": "12", "player_coin": 70, "golden_pig_coin": 5,
      "begin_rainbow": 2, "begin_bomb_breaker": "1", "hardlevel_data": "1#2:1:0#0",
      "puzzle_collect": "{\"2\": {\"cardType\": 1, \"puz_2_0\": 0, \"puz_2_1\": 1}}",
      "level_statistics": [{"level_number": 3, "level_score": 4444, "level_star": 2}]})");
  const std::string plain =
      R"("opened_level": 12, "player_coin": "70", "golden_pig_coin": "5", "begin_rainbow": 2,
      "begin_bomb_breaker": 1, "hardlevel_data": "1#2:1:0#0",
      "puzzle_collect": {"2": {"cardType": 1, "puz_2_0": 0, "puz_2_1": 1}}})";
  const struct {
    const char* name;
    const char* file;
    std::string content;
    int score3, stars3;
  } cases[] = {
      {"version 1", "cookie.dat", Cookie("{" + plain), 1000, 3},
      {"version 2", "cookie.dat", Cookie(R"({"file_version": 2, )" + plain), 1000, 3},
      {"version 2 as text", "gameinfo.dat", R"({"file_version": "2", )" + plain, 1000, 3},
      {"version 3", "gameinfo.dat", R"({"file_version": 3, "game_info": ")" + packed + "\"}", 4444, 2},
      {"version 3, not packed", "gameinfo.dat", R"({"file_version": 3, )" + plain, 1000, 3},
      {"version 4", "gameinfo.dat", R"({"file_version": 4, )" + plain, 1000, 3},
      {"version 0", "gameinfo.dat", R"({"file_version": 0, )" + plain, 1000, 3},
  };
  for (const auto& it : cases) {
    SCOPED_TRACE(it.name);
    const Player player;
    player.HasFile(it.file, it.content);
    player.HasStored([](engine::Store& store) { store.SetInt("golden_pig_coin", 40); });
    player.Plays([&](GameData& data) {
      EXPECT_EQ(data.openedLevel, 12);
      EXPECT_EQ(data.playerCoin, 70);
      EXPECT_EQ(data.goldenPigCoin, 40);
      EXPECT_EQ(data.beginEffectThree, 2);
      EXPECT_EQ(data.beginEffectTwo, 1);
      EXPECT_EQ(data.CurOpenSeasonId, 1001);
      EXPECT_EQ(data.HardLevelDict.at(1)->star, (std::array{2, 1, 0}));
      EXPECT_EQ(engine::store().GetInt("puz_2_1"), 1);
      EXPECT_THAT(Result(3), ElementsAre(3, it.score3, it.stars3));
      EXPECT_THAT(Result(11), ElementsAre(11, 1000, 3));
      EXPECT_THAT(Result(12), ElementsAre(12, 0, 0));
      EXPECT_EQ(data.levelStatistics.size(), 12u);
      data.SpendPlayerCoin(60);
      data.SaveLevelStatistics(12, 777, 1, true);
      data.SaveOpendedLevel(13);
    });
    player.Plays([&](GameData& data) {
      EXPECT_EQ(data.openedLevel, 13);
      EXPECT_EQ(data.playerCoin, 10);
      EXPECT_THAT(Result(3), ElementsAre(3, it.score3, it.stars3));
      EXPECT_THAT(Result(12), ElementsAre(12, 777, 1));
    });
  }
}

// A damaged save costs a line. All that could be read counts, and the player can play on.
TEST(Save, StartsWithADamagedSave) {
  const std::string cookie = Cookie(R"({"file_version": 2, "opened_level": 12})");
  const std::string bomb = Packed(R"({"a": ")" + std::string(17 << 20, ' ') + "\"}");
  const struct {
    const char* name;
    std::string content;
  } cases[] = {
      {"cookie.dat", cookie.substr(0, cookie.size() / 2)},
      {"cookie.dat", cookie.substr(0, 19)},
      {"cookie.dat", ""},
      {"cookie.dat", std::string(17, '\0') + "\x05"},
      {"cookie.dat", std::string(17, '\0') + "\6" + std::string("\1\0\0\0", 4) + "\xff\xff\xff\xff\xff\xff"},
      {"cookie.dat", Cookie("no record")},
      {"gameinfo.dat", "[1, 2]"},
      {"gameinfo.dat", R"({"file_version": 3, "game_info": "###"})"},
      {"gameinfo.dat", R"({"file_version": 3, "game_info": ")" + bomb + "\"}"},
  };
  for (const auto& it : cases) {
    SCOPED_TRACE(it.content.substr(0, 60));
    const Player player;
    player.HasFile(it.name, it.content);
    player.Plays([](GameData& data) {
      EXPECT_THAT(support::TakeErrors(), ElementsAre(HasSubstr("启动时存储读取出错")));
      EXPECT_EQ(data.openedLevel, 1);
      EXPECT_FALSE(engine::store().Has("file_version"));
      data.SaveLevelStatistics(1, 5000, 2, true);
      data.SaveOpendedLevel(2);
    });
    // The file can be read after all, or is gone: better results stay.
    std::filesystem::remove(player.folder / it.name);
    player.Plays([](GameData& data) {
      EXPECT_EQ(data.openedLevel, 2);
      EXPECT_EQ(engine::store().GetInt("file_version"), 4);
      EXPECT_THAT(Result(1), ElementsAre(1, 5000, 2));
    });
  }
}

TEST(Save, MendsValuesThatCannotBe) {
  const Player player;
  player.HasStored([](engine::Store& store) {
    store.SetInt("file_version", 4);
    store.SetInt("opened_level", 2'000'000'000);
    store.SetInt("level3-stars", 77);
    store.SetText("hardlevel_data", "99999999#9:9:9:9#x&2#3:1:0#0&1#9:9:9#0&7");
  });
  player.Plays([](GameData& data) {
    EXPECT_EQ(support::TakeErrors().size(), 5u);
    EXPECT_EQ(data.openedLevel, 7999);
    EXPECT_EQ(data.HardLevelDict.at(2)->star, (std::array{3, 1, 0}));
  });

  const Player other;
  other.HasFile("gameinfo.dat",
                R"({"file_version": 3, "opened_level": "abc", "player_coin": 5, "level_statistics":
      [{"level_number": 99999999}, {}, {"level_number": 1, "level_score": 7, "level_star": 9}]})");
  other.Plays([](GameData& data) {
    EXPECT_EQ(support::TakeErrors().size(), 2u);
    EXPECT_EQ(data.openedLevel, 1);
    EXPECT_EQ(data.playerCoin, 5);
  });
}

TEST(Save, ARecordThatNamesNoPurchaseLeavesTheStoredOne) {
  Player().Plays([](GameData& data) {
    engine::store().SetInt("first_pay", 1);
    data.RestData(engine::Json::Object({{"player_coin", 7}}));
    EXPECT_EQ(data.firstPay, 1);
  });
}

TEST(Save, EncodesTextsForAnAddress) {
  EXPECT_EQ(GameData::UrlEncode("Aя😀"), "%41%0%4f%4%3d%d8%0%de");
  EXPECT_EQ(GameData::UrlEncode("\xff"), "%fd%ff");
}

TEST(Save, LeavesTheSaveOfANewerGameAlone) {
  const auto play = [](GameData& data) {
    EXPECT_EQ(data.FileVersionType, "update_version");
    data.SaveOpendedLevel(2);
    data.SavePlayerCoin(0);
    data.SaveLevelStatistics(3, 99999, 3, true);
    data.SaveHardLevelData(true);
  };
  Player player;
  player.HasFile("cookie.dat", Cookie(R"({"file_version": 2, "opened_level": 12})"));
  player.HasStored([](engine::Store& store) {
    store.SetInt("file_version", 5);
    store.SetInt("opened_level", 30);
    store.SetInt("player_coin", 300);
    store.SetInt("level3-score", 3000);
    store.SetText("hardlevel_data", "1#3:3:3#0");
  });
  player.Plays(play);
  player.HasStored([](engine::Store& store) {
    EXPECT_EQ(store.GetInt("file_version"), 5);
    EXPECT_EQ(store.GetInt("opened_level"), 30);
    EXPECT_EQ(store.GetInt("player_coin"), 300);
    EXPECT_EQ(store.GetInt("level3-score"), 3000);
    EXPECT_EQ(store.GetText("hardlevel_data"), "1#3:3:3#0");
  });

  const Player other;
  other.HasFile("gameinfo.dat", R"({"file_version": 5, "opened_level": 12})");
  other.Plays(play);
  other.HasStored([](engine::Store& store) {
    EXPECT_FALSE(store.Has("file_version"));
    EXPECT_FALSE(store.Has("level3-score"));
  });
}

TEST(Save, RemembersTheLanguage) {
  const struct {
    const char* device;
    const char* stored;
    const char* chosen;
  } cases[] = {{"de", "en", "en"},          {"uk", "", "Ukrainian"}, {"hi", "", "hi"},
               {"zh-Hant", "", "Tzh-Hans"}, {"eo", "", "en"},        {"ru", "../DB/taskdb", "Russia"}};
  for (const auto& it : cases) {
    engine::World world({.templates = AddStateTemplates});
    engine::device().languages = {it.device};
    engine::store().SetText("Language", it.stored);
    EXPECT_EQ(GameData::instance()->GetSystemLanguage(), it.chosen);
    EXPECT_EQ(GameData::instance()->IsRussianLanguage(), it.device == std::string("ru"));
  }
}
