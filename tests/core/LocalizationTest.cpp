#include <gmock/gmock.h>

#include "app/Rooms.h"
#include "core/text/ByteReader.h"
#include "core/text/Label.h"
#include "core/text/LanguageControl.h"
#include "core/text/Languages.h"
#include "core/text/Localization.h"
#include "core/text/LocalizationManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/device/Device.h"
#include "engine/device/Hand.h"
#include "engine/files/Store.h"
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
  engine::device().languages = {"ca", "de"};  // it doesn't speak the first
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

// --- labels ---

namespace {

struct Labels : testing::Test {
  engine::World world{{.templates = AddRooms}};
  engine::Canvas& canvas = engine::ui::AddCanvas("Canvas");

  LocalizationText& Add(std::string_view key) {
    return AddLabel(canvas, key, {.size = {400, 100}}, key, {.size = 50});
  }
};

}  // namespace

TEST_F(Labels, FollowTheLanguage) {
  LocalizationText& shown = Add("IDS_PLAY");
  LocalizationText& counted = Add("IDS_LEVEL_NUMBER");
  counted.Say("IDS_LEVEL_NUMBER", 12);
  LocalizationText& written = Add("");
  written.text = "42";
  LocalizationText& bare = canvas.Object().AddChild("Bare").Add<LocalizationText>();
  bare.KeyString = "IDS_PLAY";
  bare.style.size = 33;
  LocalizationText& hidden = Add("IDS_PLAY");
  world.Step();
  hidden.Object().SetActive(false);

  Localization::SwitchLanguage("Japanese");
  EXPECT_EQ(shown.text, "プレイ");
  EXPECT_EQ(counted.text, "レベル 12");
  EXPECT_EQ(written.Shown(), "42");
  EXPECT_EQ(bare.Shown(), "プレイ");
  EXPECT_EQ(bare.style.size, 33);
  EXPECT_EQ(written.style.letters, engine::Letters::Japanese);
  EXPECT_EQ(shown.style.size, 46);

  Localization::SwitchLanguage("Ukrainian");
  hidden.Object().SetActive(true);
  EXPECT_EQ(hidden.text, "Грати");
  EXPECT_EQ(hidden.style.letters, engine::Letters::Plain);
  hidden.text = "somebody else's";
  EXPECT_EQ(hidden.Shown(), "Грати");
}

TEST_F(Labels, TheWindowOffersAllLanguages) {
  PopupOpener& opener = canvas.Object().Add<PopupOpener>();
  opener.popupPrefab = "UI/Language/Language";
  opener.OpenPopup();
  world.Run(0.4);
  const LanguageControl& window = *opener.popup->Get<LanguageControl>();
  ASSERT_EQ(window.ChooseBtn.size(), Languages::All().size());
  for (std::size_t i = 0; i < window.ChooseBtn.size(); ++i) {
    const SceneObject& button = *window.ChooseBtn[i];
    EXPECT_TRUE(engine::Hand().Tap(button.Name()));
    EXPECT_EQ(engine::store().GetText("Language"), Languages::All()[i].code);
    EXPECT_EQ(window.TitleText->text, Localization::Get("IDS_LANGUAGE"));
    EXPECT_EQ(window.ChoosePic->LocalPosition(), button.LocalPosition());
    EXPECT_EQ(button.Get<engine::Image>()->sprite, window.ChoosePicRes[1]);
  }
}
