#include <gmock/gmock.h>

#include <fstream>

#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/text/Localization.h"
#include "engine/device/Input.h"
#include "engine/files/PrivateFolder.h"
#include "engine/outside/Links.h"
#include "engine/ui/Build.h"
#include "map/Traveller.h"
#include "map/road/PersonControl.h"
#include "map/settings/IconSideType.h"
#include "map/settings/SystemHeadControl.h"
#include "map/settings/UISettingsPopup.h"
#include "services/Adverts.h"

using testing::HasSubstr;

namespace {

void OpenSettings(Traveller& me) {
  me.Rest();
  me.Tap("SettingBtn");
}

void WriteName(Traveller& me, const std::string& name) {
  me.Tap("NameEdit", 0);
  engine::input().Type(std::string(30, '\b') + name);
  me.world.Step();
}

TEST(Settings, NameFaceFrameAndLanguageSurviveARestart) {
  const engine::PrivateFolder folder;
  {
    Traveller me(12, folder.Path().string());
    OpenSettings(me);
    me.Tap("ProfileBtn");
    WriteName(me, " Зоя 花子 ");
    for (const char* button : {"Face3", "SideTab", "Frame5", "OkBtn", "LanguageBtn", "Language 4"})
      me.Tap(button);
    EXPECT_FALSE(me.Sees("SystemHead(Clone)"));
    EXPECT_EQ(engine::Store(folder.Path() / "store").GetText("Language"), "Germany") << "before any quitting";
  }
  Traveller me(0, folder.Path().string());
  me.Rest();
  const PersonControl& figure = *me.Map().Person->Get<PersonControl>();
  EXPECT_EQ(me.settings.UserNameShow, "Зоя 花子");
  EXPECT_EQ(figure.CurIcon->Get<IconSideType>()->Id, 3);
  EXPECT_EQ(figure.CurSide->Get<IconSideType>()->Id, 5);
  EXPECT_EQ(Localization::Language(), "Germany");
}

TEST(Settings, AConsentIsCalledSavedOnlyAsLongAsItIsGiven) {
  Traveller me(12);
  engine::LocalConsent& consent = Outside().consent;
  consent.required = true;
  MakeRotator();
  me.world.Run(3);
  OpenSettings(me);
  for (const bool again : {true, false}) {
    if (!me.Sees("GDPR_tip(Clone)")) me.Tap("EURuleBtn");
    consent.givesConsent = again;
    me.Tap("ResetBtn", 2);
    EXPECT_EQ(me.Sees("GDPR_tip(Clone)"), again);
  }
  EXPECT_FALSE(me.Sees("EURuleBtn"));
}

TEST(Settings, ANameIsCheckedBeforeItIsKept) {
  Traveller me(12);
  OpenSettings(me);
  me.Tap("ProfileBtn");
  const std::string full(19, 'a');
  for (const std::string& bad : {std::string("  "), full + "bc", full + "😀"}) {
    WriteName(me, bad);
    me.Tap("OkBtn");
    const bool isTooLong = bad.size() > 2;
    EXPECT_EQ(SceneObject::FindFirst<SystemHeadControl>()->NameEdit->text, isTooLong ? bad : "Jack");
    EXPECT_EQ(me.Sees("NameTips"), isTooLong);
    EXPECT_EQ(me.settings.UserNameShow, "Jack");
  }
  engine::input().Type("\bж\n");  // its writer shortens it at once
  me.world.Step();
  EXPECT_EQ(engine::store().GetText("string_name_ingame"), full + "ж");
}

TEST(Settings, ASeasonsPrizeIsKeptOnlyOnceItIsWon) {
  Traveller me(12);
  me.player.seasonIds = "x##1002-#?";
  me.settings.UserHeadId = 77;  // of a later version
  OpenSettings(me);
  me.Tap("ProfileBtn");
  for (const Row& row : JsonLoader::instance()->ActivityList) {
    if (ActivityRow::IsSeason(row[0].Int())) me.Tap("Face" + row[0].Text());
  }
  me.Tap("Face1001");
  EXPECT_TRUE(me.Sees("NameTips") && me.Sees("OkGrayBtn"));
  for (const char* button : {"Face1002", "SideTab", "Frame1002"}) me.Tap(button);
  EXPECT_FALSE(me.Sees("OkBtn"));
  me.Tap("Frame1");
  me.Tap("OkBtn");
  EXPECT_EQ(me.settings.UserHeadId, 1002);
}

TEST(Settings, TheBackKeyClosesOneWindowAtATime) {
  Traveller me(12);
  OpenSettings(me);
  me.Tap("SocialBtn");
  EXPECT_TRUE(me.Sees("LogInBtn"));
  me.hand.Back();
  me.world.Run(0.5);
  me.Tap("PrivacyBtn");
  EXPECT_FALSE(me.Sees("PolicyBtn") || me.Sees("MailBtn")) << "they have no address";
  for (const char* window : {"PrivocyPolicy(Clone)", "System(Clone)"}) {
    EXPECT_TRUE(me.Sees(window));
    me.hand.Back();
    me.world.Run(0.5);
    EXPECT_FALSE(me.Sees(window));
  }
  EXPECT_EQ(engine::store().GetInt("privocy_policy"), 1);

  for (int i = 0; i < 2; ++i) {
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_GOT_GDPR);
    me.world.Run(0.5);
  }
  me.Tap("CloseBtn");
  EXPECT_FALSE(me.Sees("GDPR_tip(Clone)")) << "there was only one";
}

TEST(Settings, LinksAndTheMailLeadToTheirAddresses) {
  const engine::PrivateFolder folder;
  std::ofstream(folder.Path() / "settings.json")
      << R"({"links": {"support_mail": "help@example.org", "terms": "https://example.org/terms"}})";
  Traveller me(12, folder.Path().string());
  me.player.firstPay = 1;
  OpenSettings(me);
  for (const char* button : {"MailBtn", "PrivacyBtn", "TermsBtn"}) me.Tap(button);
  EXPECT_THAT(
      engine::links().Opened(),
      testing::ElementsAre(testing::AllOf(HasSubstr("mailto:help@example.org?subject=Subject&body=GuestID"),
                                          HasSubstr("%0D%0ALevel%3A%20S")),
                           "https://example.org/terms"));
}

TEST(Settings, HeldBoostersFillTheStripAndTellWhatTheyDo) {
  Traveller me(12);
  me.player.SaveBeginTwo(4);
  OpenSettings(me);
  const UISettingsPopup& window = *SceneObject::FindFirst<UISettingsPopup>();
  std::string last;
  for (const Ref<SceneObject>& cell : window.ItemListPackage) {
    if (cell->ActiveSelf() && cell->Get<SystemItemControl>()->id == 7) last = cell->Name();
  }
  me.Tap(last);
  EXPECT_THAT(window.ItemInfoObj->GetInChildren<engine::Text>()->Shown(), HasSubstr("three more moves"));
  me.Tap("HintBtn");
  EXPECT_EQ(window.Hint_Tips->GetInChildren<engine::Text>()->Shown(), "Hints are off");
}

}  // namespace
