#pragma once

#include <array>
#include <string>
#include <string_view>

// The season pass, gifts that are sold for a time, chests on the map, and the boosters before a level.
// Part of GameData.
class GameDataSeasons {
 public:
  // The season, 1001 and up. One that ends gives way at the next start.
  static constexpr int FirstSeason = 1001;
  int DefaultSeasonId = 0;
  int CurOpenSeasonId = 0;
  int CurOpenSeasonVip = 0;  // 1: its pass was bought
  int curBuySeasonId = 0;
  std::string seasonIds;  // pictures and frames that seasons unlocked: "1005#1006-2003"
  bool SeasonTimeOver = false;
  bool NextLoginShow = false;

  int GetDefaultSeasonId();
  void SaveSeasonIds(std::string_view ids);
  void SaveSeasonBuyVip();
  void SaveSeasonIocn(int id);
  void SaveSeasonSide(int id);
  bool SeasonIconAndSideIsOpen(int type, int id) const;  // type 0: a picture, 1: a frame

  // Gifts: what was bought, and which windows opened by themselves in this run.
  int IsBuyLimitedTimeGift = 0;
  bool InitLimitedTimeGiftlBool = false;
  int LimitedTimeGiftCD = 3;  // days that it is offered
  int IsBuyThanksGivingGift = 0;
  int IsBuyChristmasGift = 0;
  int IsBuyVersionGift = 0;
  int IsBuyVersionGift2 = 0;
  int IsBuyVersionGiftCount1 = 0;
  int IsBuyVersionGiftCount2 = 0;
  int IsBuyWorldCupGift = 0;
  bool IsAutoShowedLTGift = false;
  bool IsAutoShowedPig = false;
  bool IsAutoShowedThanksGivingGif = false;
  bool IsAutoShowedThanksGivingGif2 = false;
  bool IsAutoRemoveAds = false;

  void InitLimitedTimeGift();  // reads what was bought, once
  bool IsAutoOpenLimitedGift();
  bool IsAutoOpenThanksGivingGift();
  // The limited-time gift is offered for some days, rests for one, and is offered again until it is bought.
  bool TryRollLimitedTimeGiftNewPromoCycleAfterCooldown();
  void TryEnterLimitedTimeGiftCooldownOnce();
  float LimitedTimeGiftSecondsLeft();  // moves the cycle on; 0: it is not on offer

  int goldenPigCoin = 0;
  int firstPay = 0;  // 1 after the first purchase: no more adverts
  int startAwardId = 0;

  void SaveGoldenPigCoin(int coin);
  void SaveFirstPay();
  void SaveStartAwardId(int number);

  // Levels that lessons and their boards are made for.
  std::array<int, 4> GiftLevelList = {10, 14, 23, 28};
  std::array<int, 5> GiftLevelListAB = {10, 12, 14, 23, 28};
  int GetGiftID(int giftid) const;

  // Levels that bring a gift when they open; map/rewards/LevelGifts.cpp has the table.
  bool IsShowGiftEffect(int level) const;
  std::string GetGiftLevelRewardItemString(int level) const;
  bool IsGiftLevelChestClaimed(int level) const;
  void SaveGiftLevelChestClaimed(int level);
  void ApplyGiftLevelRewardDirectly(int level);

  // Boosters that are chosen before a level: how many the player has, and what is chosen for the next one.
  int beginEffectOne = 0;
  int beginEffectTwo = 0;
  int beginEffectThree = 0;
  int beginChooseOne = 0;
  int beginChooseTwo = 0;
  int beginChooseThree = 0;
  int beginChooseFour = 0;
  int beginChooseFourRandomId = 0;
  std::array<bool, 3> beginIsFree{};  // it was unlimited when the player pressed "Play"
  int GetBeginChooseOne();
  int GetBeginChooseTwo();
  int GetBeginChooseThree();
  void SaveBeginOne(int number);  // 99 at most
  void SaveBeginTwo(int number);
  void SaveBeginThree(int number);

  // --- Neither the game nor a tool calls these ---
  int GetBeginChoose(int index) const;
  int GetGoldenPigCoin() const { return goldenPigCoin; }
  bool IsLimitedTimeGiftCooldownActive(float& secondsLeftInCooldown);
};
