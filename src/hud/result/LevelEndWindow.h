#pragma once

#include <array>
#include <string>
#include <string_view>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"
#include "state/save/Incoming.h"

class SceneTransition;
namespace engine {
class Image;
class Text;
}  // namespace engine

// The result of a level: stars, score and coins, and the way to the next one. What a won level brings is the
// player's, and stored, before anything of it is shown.
class LevelEndWindow : public Subscriber<>, public engine::BackHandler {
 public:
  LevelEndWindow();

  int NotReturnMapLevel = 5;  // up to this opened level the next one follows at once
  std::array<float, 3> NewRecordTime = {0.5f, 0.7f, 0.9f};  // with one, two and three stars
  float ScoreShowTime = 1.5f;
  float LevelNumberAttTime = 0.1f;  // from one number to the next while the score counts up
  int OneStarCoinNum = 10, TwoStarCoinNum = 15, ThreeStarCoinNum = 25;  // for each of the stars
  std::string HardBg, HardBg1;
  std::string GoldFlyEffectTemplate, GoldenPigEffect;

  Look<Animator> ShowAnimation, CoinShowAni;
  Look<engine::Text> LevelNumber;  // the score
  Look<engine::Text> GoldText, CoinNumberText;
  Look<SceneObject> CoinNumberText1;  // beside it
  Look<SceneObject> button_next, button_ad, button_ad_next, button_jump, button_retry;
  Look<SceneObject> SucceedPic, NewRecord, EvilTips;
  Look<SceneObject> Star3Gift;               // tells what three stars bring
  Look<SceneObject> Star3GiftTaken;          // and that it was given
  std::array<Look<SceneObject>, 3> GoldPic;  // behind its stars
  int showNum = 0;                           // the one that lights up next
  Look<SceneObject> GoldIcon;
  Look<engine::Image> Bg, Bg1;
  Look<engine::Image> StarPer;  // how full the star box is
  Look<SceneObject> StartEffectObj, GuideHand;
  std::string StarItemInfo;  // what the box holds
  Ref<SceneTransition> toMap;

  bool allowClick = false;
  bool IsDouble = false;  // a video has doubled the coins
  std::string OpenWin;    // to be opened on arrival
  int GetGoldNum = 0;     // coins for the stars of this win

  // --- Won ---
  void ShowOnceStaret();
  Steps CountScore();
  void UpdateNextBtnByAB(int startShowNum);
  static int CheckStarAddBuff(int stars);
  int StarCoins(int stars) const;

  // --- Lost ---
  void endShow(int _type);  // 1 is a win
  Steps DropMissionFailedBoard();

  // --- Leaving ---
  void LevelEndWindowClickMap(std::string_view _OpenWin = {});
  void ChangeMap();
  void JumpOnClick();
  void OpenObjectivesNew();
  void ADBtnOnClick();
  void GetDoubleByVideo();
  void StartBoxBtnClick();
  void ShowGoldFlyEffect(engine::Vec2 from, Incoming coins);
  void EventProcess(std::string_view cmd, const Value& p) override;
  bool OnBack() override;

 protected:
  void Created() override;
  void Started() override;

 private:
  struct Win {
    int level = 0;
    int score = 0;
    int stars = 1;
    int oldStars = 0;
    bool firstPass = false;
    bool newRecord = false;  // the first result is one too
    bool volcano = false;    // a stage of the race
    int piggyCoins = 0;
  };

  // What a win brings.
  Win TakeWin();
  void PassFirstTime(Win& win);
  void PassAgain(const Win& win);
  void PassHardLevel(Win& win);
  void EarnStarCoins(int coins);
  void FillPiggyBank(Win& win);
  void SaveResult(Win& win);
  void OpenChapterChest(const Win& win);
  void OpenBossChest();

  // What is shown of it.
  Steps ShowPiggyBank(int coins);
  Steps ShowVolcano();
  Steps setScore(int score);
  Steps OnPlayCoinShowAni(int coins);
  Steps ShowLevelGift(int level);
  Steps OnPlayerDoubleCoin();
  Steps FlyCoins(engine::Vec2 from, Incoming coins);
  Steps FlyCoin(engine::Vec2 from, Incoming coins, bool last);
  Steps WaitForStarGift(Ref<SceneObject> gift);

  // Leaving.
  bool ShowAdvertFirst();

  // Levels that play themselves, for developers.
  static void LogWin(const Win& win);
  static void LogRunWin(const Win& win);
  bool GoOnRunning();  // false: the run is over, and the map comes next
  Steps FailRunning();

  Incoming _starCoins, _loot;
  int _toArrive = 0;           // coins that the map shows if the player doesn't wait for them
  bool FirstLoad = true;       // it takes a win or a loss once
  bool _doubled = false;       // a video pays once
  bool _awaitsAdvert = false;  // the way out is decided, an advert comes first

 public:
  // --- Neither the game nor a tool calls these ---
  void SkipGuide() { allowClick = true; }
};
