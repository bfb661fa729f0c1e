#include "shop/rewards/GiftControl.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/tables/ActivityRow.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "core/windows/SceneTransition.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/draw/Particles.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "events/collect/CollectPopupControl.h"
#include "hud/bar/HeaderMoves.h"
#include "map/road/MapScene.h"
#include "play/GameManager.h"
#include "services/adverts/Videos.h"
#include "shop/catalogue/PayTable.h"
#include "shop/lives/Lives.h"
#include "shop/rewards/RewardFlights.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Tween;
using EnumAll::ITEM_ID;
using EnumAll::OutputType;

namespace {

constexpr std::string_view kClosedBox = "Gift_Wait1";
constexpr std::size_t kActivityAward = 6;  // the cell of its row

std::string BoxPicture(std::string_view clip, const std::string& box, bool open) {
  if (clip == "Gift_GoldPig") return "piggy/pig";
  return open ? box + "_open" : box;
}

// None when there is no level that could go on.
Ref<SceneObject> MovesCounter() {
  const Ref<GameManager> game = GameManager::current;
  const Ref<HeaderMoves> moves = HeaderMoves::current;
  const bool goesOn = game && (game->GameMode == GameModes::Paused || game->GameMode == GameModes::Play);
  return goesOn && moves && moves->MovesNumber ? Ref<SceneObject>(moves->MovesNumber->Object()) : nullptr;
}

void SpendFiveMoves() {
  GameData& player = *GameData::instance();
  if (!MovesCounter() || player.GetFiveMoves() < 1) return;
  player.ItemsUpdate(ITEM_ID::Item5, OutputType::none, -1);
  HeaderMoves::current->SetMoves(HeaderMoves::current->MoveCount + 5, 0, false);
  GameManager::current->CloseGuideManager_Cost_Move();
  GameManager::current->ResumePlay();
}

}  // namespace

GiftControl::GiftControl() : Subscriber({EventNameConfig::EVENT_DOUBLEGIFT_BYVIDEO}, Hears::SinceCreated) {}

void GiftControl::Started() { SoundManager::current()->CoinPayAudio(); }

// --- Filling ---

void GiftControl::SetCommonInfo(const Info& info) {
  const Goods goods = Rewards::Read(info.itemList.empty() ? "0#1" : info.itemList);
  Show(info.GetItem ? Rewards::Grant(goods, info.outPutType) : goods, info);
}

void GiftControl::Show(const Goods& goods, const Info& manner) {
  _goods = goods;
  _manner = manner;
  IsGoldAndLifeGet = manner.toCounters;
  if (!manner.chest.empty()) _box = manner.chest;
  const bool lone = goods.size() == 1 && (goods[0].IsCoins() || goods[0].IsLives());
  IsOneGold = lone && !manner.noFly ? goods[0].Id() : 0;
  GiftItemsGrid->Show(goods);
  PlayAni(manner.IsWait ? kClosedBox : manner.AniName.empty() ? "Gift_A" : std::string_view(manner.AniName));
}

void GiftControl::SetInfo(int level, const Goods& goods) {
  giftLevelForChest = level;
  Show(goods);
  if (goods.size() == 1 && goods[0].item <= ITEM_ID::Item9) {
    InfoText->Say("IDS_COMMON_SHOPPROP_WIN_2_" + std::to_string(goods[0].Id()));
  }
}

void GiftControl::SetActivityInfo() {
  const GameData& player = *GameData::instance();
  const int id = Configure::instance()->ActivityGiftId;
  const Row* row = player.GetActivityInfo(id);
  if (!row || !player.ActivityCanGet(id)) {
    engine::Log::Info("Activity {} has no gift to take", id);
    return Get<Popup>()->Close();
  }
  AwardList = *row;
  Show(Rewards::Read(AwardList.at(kActivityAward).Text()), {.AniName = "Gift_Festival_A"});
}

void GiftControl::SetTitleStr(std::string_view key) { TaskText->Say(key); }
void GiftControl::SetTitleStr2(std::string_view text) { TaskText->Say(text); }

void GiftControl::UpdateHardLevelPic(int type) {
  _box = "shop/chest_" + std::to_string(std::clamp(type, 1, 3));
  GiftBoxObj->sprite = BoxPicture(CurAniName, _box, false);
}

// --- The box opens ---

void GiftControl::PlayAni(std::string_view AniName) {
  CurAniName = AniName;
  IsPlayAni = true;
  GiftBoxObj->sprite = BoxPicture(CurAniName, _box, false);
  GiftItemsGrid->Object().SetActive(false);
  Ani->Play(AniName);
  ShowButtons();
}

void GiftControl::ShowButtons() {
  const bool doubles =
      !IsPlayAni && _manner.ShowDouble && Videos::IsReady() && !Rewards::Extra(_goods).empty();
  GiftItemsGrid->OfferTwice(doubles);
  OpenBtn->SetActive(CurAniName.starts_with("Gift_Wait"));
  GetBtn->SetActive(!IsPlayAni && !doubles);
  DoubleGiftBtn->SetActive(doubles);
  DoubleGiftGetBtn->SetActive(doubles);
}

void GiftControl::GetActivityOpen() {
  if (!OpenBtn->ActiveInScene()) return;
  PlayAni("Gift_Open1");
  SoundManager::current()->ButtonClickGiftGetSound();
}

// The goods jump out of the box, one after the other.
void GiftControl::Reveal() {
  GiftBoxObj->sprite = BoxPicture(CurAniName, _box, true);
  GiftItemsGrid->Object().SetActive(true);
  burst->Play();
  double delay = 0;
  for (const Ref<StarAwardItemControl>& cell : GiftItemsGrid->cells) {
    SceneObject& object = cell->Object();
    const engine::Vec3 place = object.LocalPosition(), size = object.LocalScale();
    object.SetLocalPosition(GiftBoxObj->Object().LocalPosition() - GiftItemsGrid->Object().LocalPosition());
    object.SetLocalScale(0);
    Tween::MoveLocal(object, place, 0.25).Delay(delay);
    Tween::Scale(object, size, 0.25).Ease(engine::Ease::OutBack).Delay(delay);
    delay += 0.1 / static_cast<double>(GiftItemsGrid->cells.size());
  }
}

void GiftControl::PlayAniEnd() {
  IsPlayAni = false;
  ShowButtons();
  HandObj->SetActive(ShowHand);
}

// --- Taking ---

bool GiftControl::OnBack() {
  if (OpenBtn->ActiveInScene()) {
    GetActivityOpen();
  } else {
    GetActivityGift();
  }
  return true;
}

void GiftControl::GetActivityGift() {
  if (IsPlayAni || std::exchange(_taken, true)) return;
  SoundManager::current()->ButtonClickAudio();
  if (!AwardList.empty()) GrantActivityGift();
  Leave(false);
  if (CollectPopupControl::index_true == 0)
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_CLOSE_COLLECTPOPUP);
}

void GiftControl::GrantActivityGift() {
  GameData& player = *GameData::instance();
  if (!player.ActivityCanGet(AwardList[0].Int())) return;
  _goods = Rewards::Grant(_goods, OutputType::pirateGift);
  ActivityRow(AwardList).MarkClaimed();
  if (MapScene::instance) MapScene::instance->updateActivityIconList();
}

void GiftControl::RequestDoubleByVideo() {
  if (!IsPlayAni && !_taken) Videos::Show("DoubleGift");
}

void GiftControl::EventProcess(std::string_view, const Value&) { GetDoubleByVideo(); }

void GiftControl::GetDoubleByVideo() {
  if (IsPlayAni || !_manner.ShowDouble || std::exchange(_taken, true)) return;
  _extra = Rewards::Grant(Rewards::Extra(_goods), Rewards::ChangeOutputType(_manner.outPutType));
  _goods = Rewards::Doubled(_goods);
  for (std::size_t i = 0; i < _goods.size(); ++i) {
    GiftItemsGrid->cells[i]->itemNum = _goods[i].count;
    GiftItemsGrid->cells[i]->UpdateNumText();
  }
  Leave(true);
}

void GiftControl::Leave(bool doubled) {
  ButtonObj->SetActive(false);
  GiftItemsGrid->OfferTwice(false);
  if (!_manner.sceneName.empty()) PlayGame();
  if (IsOneGold == 0 && !IsGoldAndLifeGet) {
    Start(ShowGoToPackage(), "ShowGoToPackage");
  } else if (doubled) {
    Start(WaitPlayDoubleEffect(), "WaitPlayDoubleEffect");
  } else {
    IsClose();
  }
}

// A booster that a video brought is chosen for the level that follows.
void GiftControl::PlayGame() {
  GameData& player = *GameData::instance();
  if (_manner.sceneName == "PlayNew" && !Lives::PayForLevel()) return;
  const auto award = static_cast<ITEM_ID>(player.AwardItemId);
  if (award == ITEM_ID::Item7) player.beginChooseOne = 1;
  if (award == ITEM_ID::Item8) player.beginChooseTwo = 1;
  if (award == ITEM_ID::Item9) player.beginChooseThree = 1;
  transition->scene = _manner.sceneName;
  transition->PerformTransition();
}

Steps GiftControl::WaitPlayDoubleEffect() {
  co_await Seconds(1);
  IsClose();
}

Steps GiftControl::ShowGoToPackage() {
  IsFlying = true;
  Ani->Stop();
  Tween::Fade(dress, 0, 0.25).OnDone([stage = Ref(dress->Object())] { stage->SetActive(false); });

  std::vector<Ref<StarAwardItemControl>> cells = GiftItemsGrid->cells;
  const Ref<SceneObject> moves = MovesCounter();
  const auto addsMoves = std::erase_if(cells, [&moves](const Ref<StarAwardItemControl>& cell) {
    const bool toMoves = moves && cell->GetGood().item == ITEM_ID::Item5;
    if (toMoves) FlyCellTo(*cell, moves->Position(), 0.3f, 1.05);
    return toMoves;
  });
  std::vector<Ref<SceneObject>> homes = FlyHome(cells, IncomingOf(ITEM_ID::Gold), PackageObj, 0.3f, 1.05);
  if (addsMoves > 0) Get<Popup>()->RemoveBackground();  // the counter lies behind it
  co_await Seconds(1.05);
  After(0.2, [this] {  // not before: the bag takes them, and nothing flies over what lies behind
    if (RewardPopups::AnyWait()) return;  // the map would seem free until the next one comes
    LowerHomes();
    Get<Popup>()->RemoveBackground();
  });
  Shield->SetActive(false);
  if (addsMoves > 0) SpendFiveMoves();
  IsFlying = false;
  _goods.clear();
  _extra.clear();
  co_await ArriveIn(std::move(homes), PlayPackageMusic);
  IsClose();
}

void GiftControl::IsClose() {
  Get<Popup>()->Close();
  const bool counted = IsOneGold > 0 || IsGoldAndLifeGet;
  ReleaseLifeBar(counted ? 1.2f : 0);
  if (IsGoldAndLifeGet2 || !counted) return;
  const engine::Vec3 from = GiftItemsGrid->Object().Position();
  if (std::ranges::any_of(_goods, &Good::IsCoins)) FlyCoinsHome(from, 0, IncomingOf(ITEM_ID::Gold));
  const auto lives = std::ranges::find_if(_goods, &Good::IsLives);
  if (lives != _goods.end()) FlyLivesToMap(from, lives->Id(), IncomingOf(lives->item));
}

Incoming GiftControl::IncomingOf(ITEM_ID item) const {
  Incoming all = ::IncomingOf(_goods, item);
  all.Join(::IncomingOf(_extra, item));
  return all;
}

void GiftControl::Deactivated() {
  LowerHomes();
  const Ref<GameData> player = GameData::current;
  const Ref<Configure> settings = Configure::current;
  if (!player || !settings || engine::world().Quitting()) return;
  if (giftLevelForChest > 0) player->SaveGiftLevelChestClaimed(std::exchange(giftLevelForChest, 0));
  IsFlying = false;
  if (!_taken) player->AdAddLifeOne = false;
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_COIN);
  if (std::exchange(settings->IsAdsIvideoAwards, false))
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_CLOSE_SHOWADS2);
  for (const std::string_view event :
       {EventNameConfig::EVENT_GIFT_GET_CLICK, EventNameConfig::EVENT_UPDATE_LUCKSTAR_SILDER,
        EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM}) {
    EventSystem::PushDelayEvent(event);
  }
}

// --- Neither the game nor a tool calls these ---

void GiftControl::SetCommonInfo_GoldAndLife(const Info& info) {
  Info manner = info;
  manner.toCounters = info.IsGoldAddWait != 0;
  SetCommonInfo(manner);
}

void GiftControl::SetCommonInfoWithFly(std::string_view itemList, bool GetItem) {
  Goods goods = Rewards::Read(itemList);
  if (GetItem) {
    engine::store().SetText(Configure::string_item_list, "");
    goods = Rewards::Grant(goods, OutputType::level);
  }
  Show(goods, {.outPutType = OutputType::level, .noFly = true, .toCounters = true});
}

void GiftControl::SetGiftName(std::string_view giftName) {
  GiftNameText->Say("IDS_COMMON_GIFT_GET_" + std::string(giftName));
}

void GiftControl::SetItemInfo(std::string_view itemid) {
  const std::optional<PayRow> pack = PayTable::Find(itemid);
  Show(pack ? pack->Contents() : Goods{}, {.noFly = true});
}
