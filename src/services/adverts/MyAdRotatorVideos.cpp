#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/files/Store.h"
#include "events/fishing/GeocachingTask.h"
#include "hud/offer/LoadingBoard.h"
#include "hud/offer/LoadingBombControl.h"
#include "services/adverts/AdRotatorConfig.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/lives/ShopLifeControl.h"
#include "shop/videos/FreeGifts.h"
#include "shop/windows/ShopWinControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using EnumAll::ITEM_ID;
using EnumAll::OutputType;
using Event = EventNameConfig;

namespace {

constexpr int kTaskOfVideos = 13;

// --- What a video pays ---

void FiveCoins(GameData& player) {
  player.EarnPlayerCoin(5);
  EventSystem::PushDelayEvent(Event::EVENT_UPDATE_MAPSENCE_COIN);
}

// Owed in the frame that counts the video, whether or not the shop is still there to hear of it.
void ShopCoins(GameData& player) {
  ShopWinControl::BuyGoldShow("9#50");
  EventSystem::PushDelayEvent(Event::EVENT_MAPSCENE_SHOPCOIN_VIDEO);
  engine::store().SetInt(Configure::string_shop_video_times, ++Configure::instance()->curShopVideo);
  player.CloudCommonEvent("s5_action_shop_freecoin", "9");
}

template <class Window>
void TellWindow(std::string_view name) {
  if (const Ref<SceneObject> window = SceneObject::Find(name)) window->Get<Window>()->AdServiceVideoBack();
}

void Item(GameData& player) {
  player.ItemsUpdate(static_cast<ITEM_ID>(player.AwardItemId), OutputType::ad, player.AwardItemNum, 0, 0,
                     true);
}

template <int Minutes>
void UnlimitedLives(GameData& player) {
  player.ItemsUpdate(ITEM_ID::LifeInfinite3, OutputType::ad, player.AwardItemNum * Minutes);
}

void ThanksForWatching(GameData& player) {
  player.GetGiftShow("14#5");
  Configure::instance()->IsAdsIvideoAwards = true;
}

// A video's tag, and what follows when it was watched: a grant, or an event for the window that asked. The
// windows of all other tags listen for the event that ends every reward.
struct VideoReward {
  std::vector<std::string_view> tags;
  void (*grant)(GameData& player) = nullptr;
  std::string_view event{};
  Value value = "";
};

const std::vector<VideoReward>& VideoRewards() {
  static const std::vector<VideoReward> rewards = {
      {{"AddCoin5"}, FiveCoins},
      {{"ShopCoinVideo"}, ShopCoins},
      {{"AddMoves3"}, [](GameData&) { TellWindow<LoadingBoard>("LoadingBoard(Clone)"); }},
      {{"MoveBomb"}, [](GameData&) { TellWindow<LoadingBombControl>("LoadingBomb(Clone)"); }},
      {{"AddLife1"}, [](GameData&) { TellWindow<ShopLifeControl>("ShopLife(Clone)"); }},
      {{"Item1", "Item2", "Item3", "Item4", "Item7", "Item8", "Item9", "Gold", "Life"}, Item},
      {{"LifeInfinite1"}, UnlimitedLives<60>},
      {{"LifeInfinite2"}, UnlimitedLives<120>},
      {{"LifeInfinite3"}, UnlimitedLives<1>},
      {{FreeGifts::kVideo}, [](GameData&) { FreeGifts::Pay(); }},
      {{GeocachingTask::kVideo}, [](GameData&) { GeocachingTask::PayVideo(); }},
      {{"ShowIVedio"}, ThanksForWatching},
      {.tags = {"LuckySpin"}, .event = Event::EVENT_LOOK_VIDEO_BACK_LUCKYSPIN},
      {.tags = {"OpeningAds", "AgainWin", "AgainWinDiff", "CollectDouble"},
       .event = Event::EVENT_LOOK_VIDEO_BACK},
      {.tags = {"AddCollectItem"}, .event = Event::EVENT_LOOK_VIDEO_BACK_STRING, .value = "AddCollectItem"},
      {.tags = {"DoubleGift"}, .event = Event::EVENT_DOUBLEGIFT_BYVIDEO},
      {.tags = {"DoubleCoin"}, .event = Event::EVENT_DOUBLECOIN_BYVIDEO},
      {.tags = {"DailyRewardDouble"}, .event = Event::EVENT_DAILYREWARD_DOUBLE_BYVIDEO},
      {.tags = {"ShopEndless"}, .event = Event::EVENT_ENDLESS_TREASURE_GET, .value = "ads"},
  };
  return rewards;
}

}  // namespace

// Under the curtain whoever asks for it is about to go, and nobody would pay for it.
bool MyAdRotator::ShowVideoFast() {
  if (IsVideoPlaying || GameData::instance()->IsLoadingShow) return false;
  if (ShowVideoByName(AdRotatorConfig::current->getNextVideoNetwork(""))) return true;
  engine::sounds().SetPaused(false);
  return false;
}

// A network that cannot show its video after all says at once that it has closed.
bool MyAdRotator::ShowVideoByName(std::string networkName) {
  for (; !networkName.empty(); networkName = AdRotatorConfig::current->getNextVideoNetwork(networkName)) {
    if (!IsVideoNetworkLoaded(networkName)) continue;
    VideoAdWatched = false;
    IsVideoPlaying = true;
    AdRotatorConfig::GetNetworkByName(networkName)->ShowVideo();
    if (IsVideoPlaying) return true;
  }
  return false;
}

void MyAdRotator::OnRewardedVideoClosed(std::string_view) {
  IsVideoPlaying = false;
  engine::sounds().SetPaused(false);
  RequestVideo();
}

void MyAdRotator::OnVideoReward() {
  GameData& player = *GameData::instance();
  VideoAdWatched = true;
  if (player.VideoRequestType.empty()) player.VideoRequestType = "AddCoin5";
  const std::string tag = player.VideoRequestType;
  for (const VideoReward& reward : VideoRewards()) {
    if (std::ranges::count(reward.tags, tag) == 0) continue;
    reward.grant ? reward.grant(player) : EventSystem::PushDelayEvent(reward.event, reward.value);
  }
  if (tag != "ShowIVedio") Start(WatchReturn());
  EventSystem::PushDelayEvent(Event::EVENT_COMMON_BYVIDEO, tag);
}

Steps MyAdRotator::WatchReturn() {
  co_await NextFrame();
  GameData::instance()->AddTasksNumList(kTaskOfVideos, 1);
  GameData::instance()->AddTasksWithQuit();
  EventSystem::PushDelayEvent(Event::EVENT_UPDATE_TASK);
}
