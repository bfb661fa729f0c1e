#include <gmock/gmock.h>

#include "core/ByteReader.h"
#include "core/Languages.h"
#include "core/Localization.h"
#include "core/LocalizationManager.h"
#include "engine/Assets.h"
#include "engine/Device.h"
#include "engine/Store.h"
#include "engine/World.h"
#include "support/Assets.h"
#include "support/Log.h"

using testing::Pair;
using testing::UnorderedElementsAre;

TEST(Localization, ReadsEveryOddityOfAFile) {
  const std::string file =
      "// a comment = not read\r\n"
      "IDS_A = one\\ntwo \r\n"
      "\t IDS_B == twice = as much\r"
      "no text\n"
      "= no key\n"
      "IDS_NOTHING=\n"
      "IDS_BLANK= \n"
      "IDS_C = first\nIDS_C = last";
  EXPECT_THAT(ByteReader(file).ReadDictionary(),
              UnorderedElementsAre(Pair("IDS_A", "one\ntwo"), Pair("IDS_B", "twice = as much"),
                                   Pair("IDS_BLANK", ""), Pair("IDS_C", "last")));
}

TEST(Localization, SpeaksThePlayersLanguage) {
  engine::World world;
  engine::device().language = "de";
  engine::store().SetText("Language", "../DB/taskdb");
  EXPECT_EQ(Localization::Get("IDS_PLAY"), "Spielen");
  EXPECT_EQ(Localization::Get("IDS_NOBODY_WROTE_IT"), "IDS_NOBODY_WROTE_IT");
  EXPECT_EQ(Localization::Get("12"), "12");

  std::string heard;
  LocalizationManager::OnLocalize.get().Add([&heard] { heard = Localization::Get("IDS_PLAY"); });
  Localization::SwitchLanguage("France");
  EXPECT_EQ(heard, "Jouer");
  Localization::SwitchLanguage("../DB/taskdb");
  EXPECT_EQ(support::TakeErrors().size(), 1u);
  EXPECT_EQ(engine::store().GetText("Language"), "France");
}

// A key that one language lacks would be shown to its players.
TEST(Localization, AllLanguagesHaveTheSameTexts) {
  const engine::Assets assets(AssetsFolder());
  const auto read = [&](std::string_view code) {
    return ByteReader(assets.Text("LanguageConf/" + std::string(code)).value_or("")).ReadDictionary();
  };
  const ByteReader::Dictionary english = read("en");
  for (const Language& language : Languages::All()) {
    const ByteReader::Dictionary texts = read(language.code);
    EXPECT_EQ(texts.size(), english.size()) << language.code;
    for (const auto& [key, text] : english) {
      const auto found = texts.find(key);
      ASSERT_NE(found, texts.end()) << language.code << " lacks " << key;
      EXPECT_EQ(found->second.find("{0}") == std::string::npos, text.find("{0}") == std::string::npos)
          << language.code << ": " << key;
    }
  }
}
