#include "state/start/levelBtn.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/util/URLManager.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/outside/Links.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextInput.h"
#include "services/social/Account.h"
#include "services/social/SocialManager.h"
#include "shop/catalogue/Purchaser.h"
#include "state/ChosenLevel.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/reports/UserEventHandle.h"
#include "state/save/GameData.h"

namespace {

constexpr int kLastLevelWithoutMap = 4;
constexpr engine::Vec3 kFirstPlaceOnMap{592, 589.5f, 0};

}  // namespace

void levelBtn::Started() {
  const Ref<GameData> player = GameData::instance();
  if (!std::exchange(player->LoadingOnce, false)) return ComeBack();
  Configure::instance()->LoadLevelOpen = LoadLevelOpen;
  player->InitFirstLogin();
  OnClickLeveWait(false);
  Start(DeferredBootInit());
}

// One step a frame: the picture never stands still. The curtain stays up for much longer than this takes.
Steps levelBtn::DeferredBootInit() {
  co_await NextFrame();
  UserEventHandle::SendPaySDKEvent(UserEventHandle::IAPEventStep::GameStart, "");
  co_await NextFrame();
  ReadVersion();
  co_await NextFrame();
  GameData::instance()->InitVideoCanUseInLevel();
  co_await NextFrame();
  SocialManager::current()->Init();
  co_await NextFrame();
  SocialManager::current()->InitializeCloudAndStart();
  co_await NextFrame();
  Configure::instance()->AnotherDayCheck(Configure::Today());
  co_await NextFrame();
  Purchaser::Instance()->InitPurchaser();
  co_await NextFrame();
  SwitchMusic();
}

// "1.2.999" is a developers' build.
void levelBtn::ReadVersion() {
  const std::vector<std::string> parts = engine::Split(engine::device().version, '.');
  const Ref<Configure> configure = Configure::instance();
  configure->versionDebug = parts.size() > 2 ? engine::ToInt(parts[2]) : 0;
  if (configure->versionDebug != Configure::debug_marker) return;
  engine::store().SetInt(Configure::string_selfrunlevel, 1);
  configure->selfrunlevel = true;
  ShowReporterObj->SetActive(true);
}

void levelBtn::SwitchMusic() { BgMusic->SetActive(engine::store().GetInt("music_on", 1) == 1); }

// The scene was left and is shown again in the same run.
void levelBtn::ComeBack() {
  SwitchMusic();
  if (SocialManager::current()->IsLoggedIn()) Account::Instance()->CloudLogin();
  GameData::instance()->StarAllNumber = 0;
  if (versionText) engine::Tween::Move(versionText, {}, 0.1);
  OnClickLeveWait(false);
}

// --- Where to go ---

void levelBtn::OnClickLeveWait(bool PlayBtnMusic) {
  if (RefuseNewerSave()) return;
  if (PlayBtnMusic) SoundManager::current()->ButtonClickAudio();
  const Ref<GameData> player = GameData::instance();
  if (!std::exchange(FirstLoadingBoo, false)) return GoToMap();
  if (player->firstLoading == 0) {
    player->SaveFirstLoading(1);
    Configure::instance()->OldPos = kFirstPlaceOnMap;
    ActivityManager::instance()->Init();
    GoToLevel();
  } else if (player->openedLevel <= kLastLevelWithoutMap) {
    GoToLevel();
  } else {
    GoToMap();
  }
}

void levelBtn::OnClickLeve2() {
  if (RefuseNewerSave()) return;
  const Ref<GameData> player = GameData::instance();
  if (player->firstLoading == 0) player->SaveFirstLoading(1);
  Configure::instance()->OldPos = kFirstPlaceOnMap;
  toMap->scene = "PlayNew";
  toMap->PerformTransition();
}

// The save of a newer game stays as it is, so nobody can play on here.
bool levelBtn::RefuseNewerSave() {
  const Ref<GameData> player = GameData::instance();
  if (player->FileVersionType != "update_version") return false;
  PlayBtn->SetActive(true);
  player->ErrorShow("Please update the game to the latest version!", false, "Canvas");
  return true;
}

void levelBtn::GoToLevel() {
  ChooseLevel({});
  toMap->BgType = 2;
  toMap->scene = "PlayNew";
  toMap->PerformTransition();
}

// To the chapter that holds the next level. An opened level that has a score was won, and the game ended
// before the next one was opened.
void levelBtn::GoToMap() {
  ActivityManager::instance()->Init();
  const Ref<GameData> player = GameData::instance();
  const int last = Configure::instance()->maxLevel;
  if (player->GetLevelScore(player->openedLevel) > 0 && player->openedLevel < last) {
    player->SaveOpendedLevel(player->openedLevel + 1);
  } else if (player->openedLevel > last) {
    player->SaveOpendedLevel(last);
  }

  toMap->scene = "LevelMap 1";
  for (int chapter = 1; chapter < player->GetLevelMapNum(); ++chapter) {
    if (player->openedLevel > player->GetLevelMapMax(chapter)) continue;
    toMap->scene = player->GetLevelMapName(chapter);
    player->ChooseMap = chapter;
    break;
  }
  ChooseLevel({});
  toMap->PerformTransition();
}

// --- Out of the game ---

// Windows answer to the back key themselves, before it comes here.
bool levelBtn::OnBack() {
  ShowQuitWin();
  return true;
}

void levelBtn::ShowQuitWin() { Get<PopupOpener>()->OpenPopup(); }

void levelBtn::OnSocialLikeClick() { Start(OpenSocialPage()); }

Steps levelBtn::OpenSocialPage() {
  engine::links().Open(URLManager::SocialPageURL());
  co_await NextFrame();
}

// --- Read-outs for developers ---

void levelBtn::GetCloudValueDouble() {
  const std::string& key = CloudText->text;
  LanguageText->text +=
      engine::Format("\n{0}(Double):{1}", key, SocialManager::current()->GetCloudRemoteConfigDouble(key));
}

void levelBtn::GetCloudInit() {
  LanguageText->text += SocialManager::current()->cloudInitialized ? "init is ok" : "init is false";
}

// Enough of it to tell two devices apart; whoever has all of it can speak for the device.
void levelBtn::GetCloudToken() {
  constexpr std::size_t kShown = 4;
  const std::string& token = SocialManager::current()->cloudToken;
  LanguageText->text += "\nToken:" + (token.size() > 4 * kShown ? token.substr(0, kShown) : "") + "***";
}
