#include "services/social/Account.h"

#include "board/LevelFactory.h"
#include "core/text/Localization.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/outside/Cloud.h"
#include "map/MapWindows.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "play/GameManager.h"
#include "services/social/SocialManager.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/windows/LoadingBgControl.h"
#include "state/ChosenLevel.h"
#include "state/cloud/CloudCopy.h"
#include "state/cloud/CloudMarks.h"
#include "state/cloud/CloudSession.h"
#include "state/cloud/MergedCopy.h"
#include "state/config/Configure.h"
#include "state/save/Belongings.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::Json;
using engine::Reply;
using engine::store;

namespace {

constexpr int kMostReconnects = 2;
constexpr float kPatience = 20;                  // seconds, with the social network
constexpr int kGiftPromised = -1, kGiftDue = 1;  // for the first copy, when it has arrived

// --- Which way the save goes ---

enum class Owner { Nobody, ThisAccount, Another };  // of the save on this device
enum class Way { Stay, Upload, Download };

Owner OwnerOfSave(std::string_view userId) {
  const std::string stored = store().GetText(Configure::user_id);
  if (stored.empty()) return CloudMarks::Knows(userId) ? Owner::ThisAccount : Owner::Nobody;
  return stored == userId ? Owner::ThisAccount : Owner::Another;
}

void StoreOwnerOfSave(const GameData& player) {
  store().SetText(Configure::user_id, player.UserId);
  store().SetText(Configure::user_name, player.UserName);
  store().Flush();
}

// What only one side has changed since they last agreed goes to the other. If both have, the further game
// wins, and then the copy. A copy that is further than its own writer comes from a save that was damaged
// since, and one that is behind a save without changes from a game that was left open.
Way Decide(Owner owner, int openedLevel, const CloudCopy& copy, const CloudMarks::Changed& changed) {
  const bool hasPlayed = openedLevel >= 2;
  if (copy.state == CloudCopy::State::Empty) return Way::Upload;
  if (!changed.there && copy.openedLevel <= openedLevel) return changed.here ? Way::Upload : Way::Stay;
  if (!hasPlayed || copy.openedLevel > openedLevel) return Way::Download;
  if (copy.openedLevel < openedLevel) return Way::Upload;
  return !changed.here || owner == Owner::ThisAccount ? Way::Download : Way::Upload;
}

// --- What the player sees ---

Ref<SceneObject> OpenOnce(std::string_view path) {
  const std::string name = std::string(path.substr(path.rfind('/') + 1)) + "(Clone)";
  if (const Ref<SceneObject> open = SceneObject::Find(name)) return open;
  return GameData::instance()->IsLoadingShow ? nullptr : OpenWindow(path);
}

void CloseLoadingBg(std::string_view errorStr = {}, float waittime = 0, bool close = true) {
  if (const Ref<SceneObject> cover = SceneObject::Find("LoadingBg(Clone)"))
    cover->Get<LoadingBgControl>()->ShowError(errorStr, waittime, close);
}

// What is on its way to whoever leaves is theirs: no window of theirs gives it to the next, and owed rewards
// are there when they return.
void ClearMap() {
  RewardPopups::Instance()->Object().Destroy();  // with those that wait for their turn
  if (MapScene::instance) MapScene::instance->StopAll();
  for (const Ref<Popup>& window : std::vector(PopupManager::Instance()->All())) {
    if (!window || window->Get<LoadingBgControl>()) continue;
    window->Hide();
    window->Object().Destroy();
  }
}

void AskForUpdate() { GameData::instance()->ErrorShow("IDS_UPDATE_NEEDED", true, "Canvas"); }

void ShowMapOfNewSave() {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  const CloudMarks::ByItself quiet;
  if (player.firstLoading == 0) player.SaveFirstLoading(1);
  settings.level = std::min(player.openedLevel, settings.maxLevel);
  ChooseLevel({});
  if (MapScene::instance) MapScene::instance->GoToChapter(MapScene::ChapterOf(settings.level));
}

}  // namespace

// Who comes back from another device hears of it before playing on here. This one may have slept meanwhile,
// with its window open. The cloud is asked only if it was silent for a minute.
void Account::Created() {
  SceneSingleton::Created();
  Every(5, [this] { Resumed(); });
}

void Account::Resumed() { CloudSession::Instance()->MayWrite(); }

bool Account::IsLoggedIn() { return GameData::instance()->IsReconciled; }

void Account::SocialLoginButtonClick() {
  if (!MayWriteSave()) return AskForUpdate();
  if (_signIn || std::exchange(_asksNetwork, true)) return;
  After(kPatience, [this] { _asksNetwork = false; });  // who closed the network's page may try again
  SocialManager::current()->Login([this](bool isConnected) {
    _asksNetwork = false;
    isConnected ? CloudLogin() : SocialLoginFailWinOpen();
  });
}

void Account::CloudLogin() {
  if (_signIn || IsLoggedIn() || !MayWriteSave()) return;
  if (!engine::services().cloud) return SocialLoginFailWinOpen();
  OpenOnce(LoadingBgControl::kTemplate);
  _signIn = Start(SignIn());
}

Steps Account::SignIn() {
  for (ReconnectTimes = 0;; ++ReconnectTimes) {
    const engine::CloudUser user =
        co_await engine::services().cloud->SignIn(SocialManager::current()->GetAccessToken());
    if (user && engine::CloudUser::IsId(user.id)) {
      GameData::instance()->UserId = user.id;
      GameData::instance()->UserName = user.name;
      co_await SetUsersInfo();
      co_return;
    }
    if (user.cancelled) {
      CloseLoadingBg("IDS_ACCOUNT_CANCELLED", 0, false);
      co_await Seconds(5);
    }
    if (user.cancelled || ReconnectTimes == kMostReconnects) break;
    CloseLoadingBg(engine::Format(Localization::Get("IDS_ACCOUNT_AGAIN"), ReconnectTimes + 1), 0, false);
    co_await Seconds(2);
  }
  SocialLoginFailWinOpen();
}

Steps Account::SetUsersInfo() {
  GameData& player = *GameData::instance();
  const Reply read = co_await engine::services().cloud->Read("messages/" + player.UserId);
  const CloudCopy copy = CloudCopy::Read(read.text);
  if (copy.state == CloudCopy::State::Newer) {
    CallSocialLogout();
    CloseLoadingBg();
    AskForUpdate();
    co_return;
  }
  if (!read || copy.state == CloudCopy::State::Damaged || GameManager::current) {
    SocialLoginFailWinOpen();
    co_return;
  }

  _saveHasChanged = OwnerOfSave(player.UserId) == Owner::Another;
  if (_saveHasChanged) ClearMap();
  if (_saveHasChanged && !Belongings::ChangeHands(store().GetText(Configure::user_id), player.UserId)) {
    SocialLoginFailWinOpen();
    co_return;
  }
  if (Settle(Json::Parse(read.text), copy)) {
    co_await SaveDataToCloud();
  } else {
    player.IsReconciled = true;
  }
  if (!IsLoggedIn()) {
    SocialLoginFailWinOpen();
    co_return;
  }
  if (store().GetInt(Configure::fb_first_loading) == kGiftPromised)
    store().SetInt(Configure::fb_first_loading, kGiftDue);
  StoreOwnerOfSave(player);
  MergedCopy::Follow();
  End(kSuccessWindow);
}

// Decides, and takes the copy over if it wins. From the change of hands on, all is one frame's work: a game
// that is killed finds both the new save and its owner, or neither. A guest's save that goes up gets its
// owner only when it has arrived, for until then another account must not put it away.
bool Account::Settle(const Json& record, const CloudCopy& copy) {
  GameData& player = *GameData::instance();
  const Way way =
      Decide(OwnerOfSave(player.UserId), player.openedLevel, copy, CloudMarks::SinceAgreement(record));
  way == Way::Download ? SaveCloudToLocal(copy) : MergedCopy::Take(copy.save, way == Way::Stay);
  _saveHasChanged |= way == Way::Download;
  if (_saveHasChanged) StoreOwnerOfSave(player);
  if (copy.state == CloudCopy::State::Empty) store().SetInt(Configure::fb_first_loading, kGiftPromised);
  CloudMarks::Agree(record);
  if (way == Way::Upload) CloudMarks::CountChange();
  CloudSession::Instance()->Begin(record, [this] { Start(AskBack()); });
  MergedCopy::Begin(record);
  return way == Way::Upload;
}

void Account::SetUsersNameInfo() {
  const GameData& player = *GameData::instance();
  engine::services().cloud->Write(
      "users/" + player.UserId,
      Json::Object({{"userid", player.UserId}, {"username", player.UserName}, {"email", ""}}));
}

// The disk must know of the write before the cloud does, and single values follow only a copy that has
// arrived.
Steps Account::SaveDataToCloud() {
  SetUsersNameInfo();
  MergedCopy::GoWithSave();
  store().Write();
  const Reply written = co_await CloudSession::Instance()->Send();
  GameData::instance()->IsReconciled = static_cast<bool>(written);
  CloudSession::Instance()->Follow();
}

void Account::SaveCloudToLocal(const CloudCopy& copy) {
  Save(&GameData::regVersion, 0);
  MergedCopy::DropClaims();
  GameData::instance()->SaveGameData(copy);
}

// The stored id stays: by it the next log-in knows whose save this is.
void Account::CallSocialLogout() {
  GameData& player = *GameData::instance();
  player.UserId.clear();
  player.UserName.clear();
  player.IsReconciled = false;
  SocialManager::current()->Logout();
  if (engine::services().cloud) engine::services().cloud->SignOut();
}

// Another device has been played since, so the two are better made one before the player goes on here.
Steps Account::AskBack() {
  CallSocialLogout();
  co_await Until([] {
    return MapScene::instance && !GameData::instance()->IsLoadingShow && !Pass::IsUnderWay() &&
           MapWindows::MayCome();
  });
  if (!IsLoggedIn()) OpenOnce(kWindow);
}

void Account::SocialLoginFailWinOpen() {
  Stop(_signIn);
  CallSocialLogout();
  End(kFailureWindow);
}

void Account::End(std::string_view window) {
  CloseLoadingBg();
  Start(ShowResult(window));
}

Steps Account::ShowResult(std::string_view window) {
  co_await NextFrame();
  const Ref<SceneObject> shown = OpenOnce(window);
  co_await While([shown] { return static_cast<bool>(shown); });
  if (std::exchange(_saveHasChanged, false)) {
    ShowMapOfNewSave();
  } else if (IsLoggedIn() && MapScene::instance) {
    MapScene::instance->SocialFirstLoading();  // now, while the copy follows the save
  }
}
