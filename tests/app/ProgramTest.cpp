#include <fcntl.h>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <set>
#include <string>
#include <thread>

#include "engine/files/PrivateFolder.h"

namespace {

struct Outcome {
  int status = 0;
  std::string said;
};

// The real program, which lies beside this one.
std::filesystem::path BuiltGame() {
  return std::filesystem::read_symlink("/proc/self/exe").replace_filename("tessmere");
}

Outcome RunCommand(const std::string& command) {
  Outcome outcome;
  std::FILE* output = popen((command + " 2>&1").c_str(), "r");
  for (int letter = 0; (letter = std::fgetc(output)) != EOF;) outcome.said += static_cast<char>(letter);
  const int ending = pclose(output);
  outcome.status = WIFEXITED(ending) ? WEXITSTATUS(ending) : -1;
  return outcome;
}

// On a machine without a desktop. At home lies what is known of the fonts.
Outcome RunGame(const std::string& arguments, const engine::PrivateFolder& data = {}) {
  return RunCommand(
      fmt::format("env -i HOME=\"$HOME\" SDL_KMSDRM_DEVICE_INDEX=99 '{}' --data-dir '{}' --frames 60 {}",
                  BuiltGame().string(), data.Path().string(), arguments));
}

TEST(Program, StartsInSilence) {
  for (const char* arguments : {"--headless", "--headless --level 4100"}) {
    const Outcome outcome = RunGame(arguments);
    EXPECT_EQ(outcome.status, 0) << arguments;
    EXPECT_EQ(outcome.said, "") << arguments;
  }
}

TEST(Program, FailsWithOneSentence) {
  const struct {
    const char *arguments, *sentence;
  } kCases[] = {
      {"", "there is no display"},
      {"--headless --scene Cellar", "there is no scene \"Cellar\""},
      {"--headless --level 0", "there is no level 0"},
      {"--headless --level 4101", "there is no level 4101"},
      {"--headless --screenshot /dev/null/now.png", "can't be written"},
      {"--headless --screenshot /dev/full", "can't be written"},
  };
  for (const auto& [arguments, sentence] : kCases) {
    const Outcome outcome = RunGame(arguments);
    EXPECT_EQ(outcome.status, 1) << arguments;
    EXPECT_THAT(outcome.said, testing::HasSubstr(sentence));
    EXPECT_EQ(std::ranges::count(outcome.said, '\n'), 1) << outcome.said;
  }
}

// A folder stands for a lock of another user: it can be read, but not written.
TEST(Program, TwoNeverPlayOneSave) {
  for (const bool isOthers : {false, true}) {
    const engine::PrivateFolder data;
    if (isOthers) std::filesystem::create_directory(data / "lock");
    const int lock = open((data / "lock").c_str(), isOthers ? O_RDONLY : O_CREAT | O_RDWR, 0644);
    ASSERT_EQ(flock(lock, LOCK_EX), 0);
    EXPECT_THAT(RunGame("--headless", data).said, testing::HasSubstr("is being played already"));
    close(lock);
    EXPECT_EQ(RunGame("--headless", data).status, 0);
  }
}

Outcome Install(const std::string& prefix) {
  return RunCommand(
      fmt::format("cmake --install '{}' --prefix '{}'", BuiltGame().parent_path().string(), prefix));
}

// What is installed for one user lies beside his save, and neither may take the other's place. Older
// installations lie in the save's own folder, where their settings would go before the new ones.
TEST(Program, IsInstalledWithItsAssetsApartFromTheSave) {
  namespace fs = std::filesystem;
  const engine::PrivateFolder home;
  const std::string prefix = (home / ".local").string(),
                    settings = prefix + "/share/games/tessmere/settings.json";
  const fs::path save = prefix + "/share/tessmere";
  fs::create_directories(save / "LanguageConf");
  for (const char* file : {"store", "settings.json", "remote.json", "LanguageConf/en.txt"})
    std::ofstream(save / file) << "{}";
  const Outcome installation = Install(prefix);
  ASSERT_EQ(installation.status, 0) << installation.said;
  std::set<std::string> kept;
  for (const fs::directory_entry& entry : fs::directory_iterator(save)) kept.insert(entry.path().filename());
  EXPECT_THAT(kept, testing::ElementsAre("settings.json.old", "store"));
  ASSERT_TRUE(fs::exists(settings));
  std::ofstream(settings) << "not these";  // so the game tells that it reads them
  EXPECT_THAT(RunCommand(fmt::format("'{}/bin/tessmere' --headless --frames 1", prefix)).said,
              testing::HasSubstr("settings of the game"));
}

TEST(Program, IsInstalledWithoutHarmToACheckoutWhoseAssetsAreLinked) {
  namespace fs = std::filesystem;
  const engine::PrivateFolder home;
  fs::create_directories(home / "checkout/assets/LanguageConf");
  fs::create_directories(home / ".local/share");
  fs::create_directory_symlink(home / "checkout/assets", home / ".local/share/tessmere");
  EXPECT_EQ(Install((home / ".local").string()).status, 0);
  EXPECT_TRUE(fs::exists(home / "checkout/assets/LanguageConf"));
}

// Other systems have other fonts than Debian, and nobody has to install ours to read the game, nor those of a
// language that is not his.
TEST(Program, WritesWithTheFontsThatAreThere) {
  const engine::PrivateFolder home;
  std::ofstream(home / "fonts.conf")
      << R"(<fontconfig><include>/etc/fonts/fonts.conf</include><selectfont><rejectfont>
            <pattern><patelt name="family"><string>Quicksand</string></patelt></pattern>
            <pattern><patelt name="family"><string>Noto Sans</string></patelt></pattern>
            <pattern><patelt name="lang"><string>th</string></patelt></pattern>
            </rejectfont></selectfont></fontconfig>)";
  const std::string fonts = (home / "fonts.conf").string(), picture = (home / "now.png").string();
  const auto start = [&](const char* locale) {
    return RunCommand(fmt::format(
        "env LC_ALL={} FONTCONFIG_FILE='{}' '{}' --headless --level 1 --frames 60 --screenshot '{}'", locale,
        fonts, BuiltGame().string(), picture));
  };
  EXPECT_EQ(start("ko_KR.UTF-8").said, "");
  EXPECT_THAT(start("th_TH.UTF-8").said, testing::HasSubstr("NotoSansThai-Bold is missing"));
}

// As when its terminal is closed, and with it the program that reads the log.
TEST(Program, SaysGoodbyeWhenItIsAskedToEnd) {
  const std::filesystem::path game = BuiltGame();
  for (const int signal : {SIGHUP, SIGINT, SIGTERM}) {
    const engine::PrivateFolder data;
    const pid_t child = fork();
    if (child == 0) {
      ::signal(signal, SIG_DFL);  // it is ignored where the tests run in the background
      int log[2] = {};
      if (pipe(log) != 0 || close(log[0]) != 0 || dup2(log[1], STDERR_FILENO) < 0) _exit(126);
      execl(game.c_str(), game.c_str(), "--headless", "--verbose", "--data-dir", data.Path().c_str(),
            nullptr);
      _exit(127);
    }
    for (int look = 0; look < 2000 && !std::filesystem::exists(data / "store"); ++look)
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    kill(child, signal);
    int ending = 0;
    waitpid(child, &ending, 0);
    EXPECT_TRUE(WIFEXITED(ending) && WEXITSTATUS(ending) == 0) << strsignal(signal);
  }
}

}  // namespace
