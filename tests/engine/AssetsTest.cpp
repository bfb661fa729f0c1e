#include <gmock/gmock.h>

#include "engine/files/Assets.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Settings.h"
#include "support/Log.h"

namespace engine {

TEST(Assets, AreFoundByPathWithoutEnding) {
  const PrivateFolder folder;
  WriteFile(folder / "game/DB/tasks.json", "\xEF\xBB\xBF{}");
  WriteFile(folder / "game/broken.txt", "a\xFFz");
  WriteFile(folder / "secret.txt", "x");
  Assets assets(folder / "game");
  EXPECT_EQ(assets.Text("DB/tasks"), "{}");
  EXPECT_EQ(assets.Text("DB/none"), std::nullopt);
  EXPECT_EQ(assets.Text("DB"), std::nullopt);
  EXPECT_EQ(assets.Text("../secret"), std::nullopt);
  EXPECT_EQ(assets.Text("broken"), "a\uFFFDz");
  EXPECT_THAT(support::TakeErrors(), testing::ElementsAre("broken holds bytes that are not UTF-8"));
}

TEST(Assets, TheCacheRemembersMissesForAScene) {
  const PrivateFolder folder;
  Assets assets(folder.Path());
  EXPECT_EQ(assets.CachedText("late"), nullptr);
  WriteFile(folder / "late.txt", "here");
  EXPECT_EQ(assets.CachedText("late"), nullptr);
  assets.ForgetCached();
  EXPECT_EQ(*assets.CachedText("late"), "here");
}

TEST(Settings, TheDataFolderHasTheLastWord) {
  const PrivateFolder folder;
  WriteFile(folder / "game/settings.json", R"({"log":"a","links":{"privacy":"b","terms":"c"}})");
  WriteFile(folder / "data/settings.json", R"({"links":{"terms":"d"}})");
  const Json settings = LoadSettings(Assets(folder / "game"), DataFolder(folder / "data"));
  EXPECT_EQ(settings.Write(), R"({"log":"a","links":{"privacy":"b","terms":"d"}})");

  WriteFile(folder / "data/settings.json", R"({"links.terms":"d"})");
  LoadSettings(Assets(folder / "game"), DataFolder(folder / "data"));
  EXPECT_THAT(support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("\"links.terms\"")));
}

}  // namespace engine
