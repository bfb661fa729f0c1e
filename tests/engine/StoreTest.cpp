#include <gmock/gmock.h>
#include <signal.h>
#include <sys/wait.h>

#include "engine/files/DataFolder.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "support/Log.h"

namespace engine {

TEST(Store, KeepsItsValuesFromRunToRun) {
  const PrivateFolder folder;
  {
    Store store(folder / "save");
    store.SetInt("coins", -2147483647 - 1);
    store.SetFloat("volume", 0.1f);
    store.SetText("a key\twith\\odd letters", "two\nlines\tand \\n");
    store.SetInt("gone", 1);
    store.Delete("gone");
    store.WriteIfAsked();
    EXPECT_FALSE(std::filesystem::exists(folder / "save"));
    store.Flush();
    store.WriteIfAsked();
  }
  const Store store(folder / "save");
  EXPECT_EQ(store.GetInt("coins"), -2147483647 - 1);
  EXPECT_EQ(store.GetFloat("volume"), 0.1f);
  EXPECT_EQ(store.GetText("a key\twith\\odd letters"), "two\nlines\tand \\n");
  EXPECT_FALSE(store.Has("gone"));
  EXPECT_EQ(store.GetInt("volume", 7), 7);
}

TEST(Store, ADamagedFileIsSetAsideAndTheLastGoodOneUsed) {
  const PrivateFolder folder;
  for (int coins : {1, 2}) {
    Store store(folder / "save");
    store.SetInt("coins", coins);
    store.Write();
  }
  std::string text = *ReadFile(folder / "save");
  text[text.find('2')] = '9';
  ASSERT_TRUE(WriteFile(folder / "save", text));

  Store store(folder / "save");
  EXPECT_EQ(store.GetInt("coins"), 1);
  EXPECT_THAT(support::TakeErrors(),
              testing::ElementsAre("save is damaged and was set aside as save.damaged1"));
  EXPECT_EQ(ReadFile(folder / "save.damaged1"), text);
}

TEST(Store, AFileThatCannotBeReadIsLeftAlone) {
  const PrivateFolder folder;
  WriteFile(folder / "save.last", "older");
  std::filesystem::create_directory(folder / "save");  // this stops root, too
  EXPECT_THROW(Store(folder / "save"), std::runtime_error);
  EXPECT_TRUE(std::filesystem::is_directory(folder / "save"));
  EXPECT_EQ(ReadFile(folder / "save.last"), "older");
}

TEST(Store, ALinkThatCameWithASaveLeadsToNoOtherFile) {
  const PrivateFolder folder;
  WriteFile(folder / "letter", "mine");
  std::filesystem::create_symlink("letter", folder / "save.new");
  Store store(folder / "save");
  store.SetInt("coins", 1);
  EXPECT_TRUE(store.Write());
  EXPECT_EQ(ReadFile(folder / "letter"), "mine");
  EXPECT_EQ(Store(folder / "save").GetInt("coins"), 1);
}

// A child writes again and again, reports each finished write, and is killed in the middle of it.
TEST(Store, SurvivesAKillAtAnyMoment) {
  const PrivateFolder folder;
  int written = 0;
  for (int round = 0; round < 25; ++round) {
    int reports[2];
    ASSERT_EQ(pipe(reports), 0);
    const pid_t child = fork();
    if (child == 0) {
      Store store(folder / "save");
      for (int n = written + 1;; ++n) {
        store.SetInt("first", n);
        store.SetText("middle", std::string(20000, static_cast<char>('a' + n % 26)));
        store.SetInt("zlast", n);
        store.Write();
        if (write(reports[1], &n, sizeof n) != sizeof n) _exit(1);
      }
    }
    close(reports[1]);
    ASSERT_EQ(read(reports[0], &written, sizeof written), static_cast<ssize_t>(sizeof written));
    usleep(static_cast<useconds_t>(round * 90));  // a little later in the write each time
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    for (int n; read(reports[0], &n, sizeof n) == sizeof n;) written = n;
    close(reports[0]);

    const Store store(folder / "save");
    const int found = store.GetInt("first");
    ASSERT_GE(found, written);
    ASSERT_LE(found, written + 1);
    ASSERT_EQ(store.GetInt("zlast"), found);
    written = found;
  }
  for (const auto& entry : std::filesystem::directory_iterator(folder.Path()))
    EXPECT_EQ(entry.path().string().find("damaged"), std::string::npos);
}

TEST(DataFolder, NeverLeavesItself) {
  const PrivateFolder root;
  DataFolder folder(root / "data");
  EXPECT_TRUE(folder.Write("levels/7.txt", "one\n"));
  EXPECT_TRUE(folder.AppendLine("levels/7.txt", "two"));
  EXPECT_EQ(folder.Read("levels/7.txt"), "one\ntwo\n");
  EXPECT_FALSE(folder.Exists("levels/8.txt"));
  EXPECT_EQ(folder.Read("levels"), std::nullopt);

  for (const char* name : {"../x", "a/../../x", "/etc/hostname", ""}) {
    EXPECT_FALSE(folder.Write(name, "x"));
    EXPECT_FALSE(folder.Exists(name));
  }
  EXPECT_EQ(support::TakeErrors().size(), 8u);
  EXPECT_FALSE(std::filesystem::exists(root / "x"));
}

}  // namespace engine
