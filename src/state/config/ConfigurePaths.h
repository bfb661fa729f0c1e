#pragma once

#include <string>
#include <string_view>
#include <vector>

// Where the templates of windows, board items, effects and services are. These are members of Configure:
// Configure::Gift(). Inside Configure and its bodies some hide a class of the same name: write ::SoundManager
// there.
class ConfigurePaths {
  using Path = std::string_view;

 public:
  // Templates of board items by size, in the order that level codes count them.
  std::vector<std::string> PenguinStandList = {"PenguinS_1x2", "PenguinS_2x3", "PenguinS_2x4", "PenguinS_2x8",
                                               "PenguinS_3x3", "PenguinS_3x6", "PenguinS_3x9", "PenguinS_1x1",
                                               "PenguinS_2x2", "PenguinS_3x5"};
  std::vector<std::string> PenguinLieList = {"PenguinL_2x1", "PenguinL_3x2", "PenguinL_3x3", "PenguinL_4x2",
                                             "PenguinL_6x3", "PenguinL_8x2", "PenguinL_9x3"};
  std::vector<std::string> QVList = {"QV_11", "QV_12", "QV_21", "QV_22", "QV_23",
                                     "QV_32", "QV_33", "QV_44", "QV_55"};
  std::vector<std::string> CurtainList = {"Curtain33", "Curtain44", "Curtain55", "Curtain23",
                                          "Curtain35", "Curtain49", "Curtain94", "Curtain53",
                                          "Curtain32", "Curtain36", "Curtain74"};

  std::string Curtain(int index) const { return Blocks() + CurtainList.at(index); }

  // The window before a level; hard levels and those of the pirate king have their own.
  static Path ObjectivesNew();

  static std::string PersonIcon(int id) { return "UI/LevelMap/Setting/IconType" + std::to_string(id); }
  static std::string PersonSide(int id) { return "UI/LevelMap/Setting/SideType" + std::to_string(id); }
  static std::string DuckItems(int id) { return "UI/Play/Blocks/RubberDuck/DuckItems_" + std::to_string(id); }
  static std::string JewelShine(std::string_view color) {
    return "UI/Play/JewelShine/JewelShine_" + std::string(color);
  }
  static std::string GiftBlindBox(std::string_view rel) {
    return "UI/Play/Blocks/GiftBlindBox" + std::string(rel);
  }
  static constexpr Path DailyTask(int) { return "UI/LevelMap/AwardDaily/DailyTask3"; }

  // Services.
  static constexpr Path GetMyAdRotatorManager() { return "AdRotator/MyAdRotatorManager"; }
  static constexpr Path GameDataManager() { return "Logic/Base/GameData"; }
  static constexpr Path LoadSocialManager() { return "Logic/Base/SocialManager"; }
  static constexpr Path SoundManager() { return "Logic/Sound/SoundManager"; }
  static constexpr Path AiManager() { return "Logic/Ai/AiManager"; }

  // Start, settings and adverts.
  static constexpr Path PingfenWin() { return "UI/Appraise/pingjia_1"; }
  static constexpr Path ShowAds() { return "UI/Appraise/ShowAds"; }
  static constexpr Path ShowAds2() { return "UI/Appraise/ShowAds2"; }
  static constexpr Path PrivocyPolicy() { return "UI/Language/PrivocyPolicy"; }
  static constexpr Path LoadingImage() { return "UI/Loading/Loading Image"; }
  static constexpr Path LoadingCoinLevel() { return "UI/Loading/Loading CoinLevel"; }
  static std::string LoadingIcon() { return "UI/Loading/loading_"; }  // a name follows
  static constexpr Path VideoLoad() { return "UI/Login/LogIn_4"; }
  static constexpr Path VersionUpdateTips() { return "UI/Login/VersionUpdateTips"; }
  static constexpr Path VersionUpdateGift() { return "UI/Login/VersionUpdateGift"; }
  static constexpr Path Out() { return "UI/Out/Out"; }

  // The map and its windows.
  static std::string Background() { return "UI/LevelMap/Background/"; }  // a name follows
  static constexpr Path AdProp() { return "UI/LevelMap/AwardAd/AdProp"; }
  static constexpr Path LevelAdProp() { return "UI/LevelMap/AwardAd/LevelAdProp"; }
  static constexpr Path FreeGiftGold() { return "UI/LevelMap/AwardAd/FreeGiftGold"; }
  static constexpr Path SocialAwardItem() { return "UI/LevelMap/AwardFb/AwardItemPopup"; }
  static constexpr Path PuzzleBuffHelp() { return "UI/LevelMap/AwardStar/PuzzleBuffHelp"; }
  static constexpr Path StarAward() { return "UI/LevelMap/AwardStar/StarAward"; }
  static constexpr Path StarMore() { return "UI/LevelMap/AwardStar/StarMore"; }
  static constexpr Path ErrorShow() { return "UI/LevelMap/Error/ErrorShow"; }
  static constexpr Path Gift() { return "UI/LevelMap/Gift/Gift"; }
  static constexpr Path NewGift() { return "UI/LevelMap/Gift/NewGift"; }
  static constexpr Path HardLevelMore() { return "UI/LevelMap/HardLevel/HardLevelMore"; }
  static constexpr Path HardLevelMoreBox() { return "UI/LevelMap/HardLevel/HardLevelMoreBox"; }
  static constexpr Path ObjectivesNew_SilverCoin() {
    return "UI/LevelMap/LevelStart/ObjectivesNew_SilverCoin";
  }
  static constexpr Path BeginBoosterTips() { return "UI/LevelMap/LevelStart/BeginBoosterTips"; }
  static constexpr Path LevelDifficulty() { return "UI/LevelMap/LevelStart/ObjectivesDifficulty"; }
  static constexpr Path LevelDragon() { return "UI/LevelMap/LevelStart/ObjectivesSnail"; }
  static constexpr Path LevelPirateBoss() { return "UI/LevelMap/LevelStart/ObjectivesEvil"; }
  static constexpr Path SystemHead() { return "UI/LevelMap/Setting/SystemHead"; }
  static constexpr Path EURule() { return "UI/LevelMap/Setting/GDPR_tip"; }
  static constexpr Path GMProp() { return "UI/LevelMap/Setting/GM"; }

  // Events.
  static constexpr Path SeasonItemTips() { return "UI/LevelMap/AwardDaily/SeasonItemTips"; }
  static constexpr Path CollectActivity() { return "UI/LevelMap/AwardDaily/CollectActivity"; }
  static constexpr Path CollectActivityHelp() { return "UI/LevelMap/AwardDaily/CollectActivityHelp"; }
  static constexpr Path CollectActivityWindow() { return "UI/LevelMap/AwardDaily/CollectActivityWindow"; }
  static constexpr Path NotEnough() { return "UI/LevelMap/AwardDaily/CollectActivityNotEnough"; }
  static constexpr Path WinBuff_1() { return "UI/LevelMap/AwardDaily/WinBuff_1"; }
  static constexpr Path GoldenPig() { return "UI/LevelMap/AwardDaily/GoldenPig"; }
  static constexpr Path VolcanoPanel() { return "UI/LevelMap/AwardDaily/VolcanoPanel"; }
  static constexpr Path VolcanoClosing() { return "UI/LevelMap/AwardDaily/VolcanoClosing"; }
  static constexpr Path VolcanoTip() { return "UI/LevelMap/AwardDaily/VolcanoTip"; }
  static constexpr Path VolcanoMatching() { return "UI/LevelMap/AwardDaily/VolcanoMatching"; }
  static constexpr Path SeasonPopup() { return "UI/LevelMap/AwardDaily/SeasonPopup"; }
  static constexpr Path SeasonBuy() { return "UI/LevelMap/AwardDaily/SeasonBuy"; }
  static constexpr Path SeasonItem() { return "UI/LevelMap/AwardDaily/SeasonItemPopup"; }
  static constexpr Path SeasonTips1() { return "UI/LevelMap/AwardDaily/SeasonTips"; }
  static constexpr Path SeasonTips3() { return "UI/LevelMap/AwardDaily/SeasonTips3"; }
  static constexpr Path SeasonTips5() { return "UI/LevelMap/AwardDaily/SeasonTips5"; }
  static constexpr Path DailyTaskTips3() { return "UI/LevelMap/AwardDaily/DailyTaskTips3"; }
  static constexpr Path DailyTaskTips4() { return "UI/LevelMap/AwardDaily/DailyTaskTips4"; }
  static constexpr Path DailyTaskTips5() { return "UI/LevelMap/AwardDaily/DailyTaskTips5"; }
  static constexpr Path PuzzleCollectTips() { return "UI/LevelMap/AwardDaily/PuzzleCollectTips"; }
  static constexpr Path DailyTasksPopup() { return "UI/LevelMap/AwardDaily/DailyTasksPopup2"; }
  static constexpr Path SnailRacingPopup() { return "UI/LevelMap/AwardDaily/SnailRacingPopup"; }
  static constexpr Path SnailRacingShopLife() { return "UI/LevelMap/AwardDaily/SnailRacingShopLife"; }
  static constexpr Path SnailRacingHelp() { return "UI/LevelMap/AwardDaily/SnailRacingHelp"; }
  static constexpr Path RemoveAds() { return "UI/LevelMap/AwardDaily/AbsTip"; }
  static constexpr Path Geocaching() { return "UI/LevelMap/AwardDaily/GeocachingPopup"; }
  static constexpr Path PuzzleCollectHelp() { return "UI/LevelMap/PuzzleCollect/PuzzleCollectHelp"; }
  static constexpr Path PuzzleCollectIntegral() { return "UI/LevelMap/PuzzleCollect/PuzzleCollectIntegral"; }
  static constexpr Path PuzzleCollectCard() { return "UI/LevelMap/PuzzleCollect/PuzzleCollectCard"; }
  static constexpr Path PuzzleCollectActivationTemplate() {
    return "UI/LevelMap/PuzzleCollect/PuzzleCollectActivation";
  }
  static constexpr Path PirateKing() { return "UI/PirateKing/PirateKing"; }
  static constexpr Path PirateKingAward() { return "UI/PirateKing/PirateKing_award"; }
  static constexpr Path PirateKingHelp() { return "UI/PirateKing/PirateKingHelp"; }
  static constexpr Path PuzzleCollectTemplate() { return "UI/LevelMap/PuzzleCollect/PuzzleCollectPopup"; }

  // The shop.
  static constexpr Path LimitedTimeGift() { return "UI/Shop/LimitedTimeGift"; }
  static constexpr Path Shop3() { return "UI/Shop/Shop3"; }
  static constexpr Path Shop6() { return "UI/Shop/Shop6"; }
  static constexpr Path ThanksGivingGift() { return "UI/Shop/ThanksGivingGift"; }
  static constexpr Path ThanksGivingGift2() { return "UI/Shop/ThanksGivingGift2"; }
  static constexpr Path ShopWaitWin() { return "UI/Shop/ShopWaitWin"; }
  static constexpr Path ShopProp() { return "UI/Shop/ShopProp"; }
  static constexpr Path ShopWin() { return "UI/Shop/ShopWin"; }
  static constexpr Path ShopLifeWin() { return "UI/Shop/ShopLife"; }

  // A level and its windows.
  static constexpr Path GuideManager() { return "UI/Guide/GuideManager"; }
  static constexpr Path Pause() { return "UI/Pause/pause"; }
  static constexpr Path UpNumText() { return "UI/Play/UpNumText"; }
  static constexpr Path BeginItemWin() { return "UI/Play/BeginTarget/BeginItemWin"; }
  static constexpr Path WinBuffItemWin() { return "UI/Play/BeginTarget/WinBuffItemWin"; }
  static constexpr Path LookChesBoardBtn() { return "UI/Play/LevelEndWindow/LookChessBoard"; }
  static constexpr Path ReturnChesBoardBtn() { return "UI/Play/LevelEndWindow/ReturnChessBoard"; }
  static constexpr Path LoadingBomb() { return "UI/Play/LevelEndWindow/LoadingBomb"; }
  static constexpr Path LoadingBoard() { return "UI/Play/LevelEndWindow/LoadingBoard"; }
  static constexpr Path Timeover() { return "UI/Play/Other/Timeover"; }
  static constexpr Path EvilBtn() { return "UI/Play/Top/EvilBtn"; }
  static constexpr Path LevelLost() { return "UI/Play/LevelEndWindow/LevelLost_1"; }

  // Board items.
  static std::string Blocks() { return "UI/Play/Blocks/"; }    // a name follows
  static std::string Puzzles() { return "UI/Play/Puzzles/"; }  // a name follows
  static constexpr Path SoftBoulder() { return "UI/Play/Blocks/SoftBoulder"; }
  static constexpr Path HardBoulder() { return "UI/Play/Blocks/HardBoulder"; }
  static constexpr Path BigWindmill() { return "UI/Play/Blocks/BigWindmill"; }
  static constexpr Path ArrowTower() { return "UI/Play/Blocks/ArrowTower"; }
  static constexpr Path GemBox() { return "UI/Play/Blocks/GemBox"; }
  static constexpr Path FishTank() { return "UI/Play/Blocks/FishTank"; }
  static constexpr Path FishTank_Bicolor() { return "UI/Play/Blocks/FishTank_Bicolor"; }
  static constexpr Path BlackGhost() { return "UI/Play/Blocks/BlackGhost"; }
  static constexpr Path PurpleGhost() { return "UI/Play/Blocks/PurpleGhost"; }
  static constexpr Path WanderingSpider() { return "UI/Play/Blocks/WanderingSpider"; }
  static constexpr Path HairBall() { return "UI/Play/Blocks/HairBall"; }
  static constexpr Path Bat() { return "UI/Play/Blocks/Bat"; }
  static constexpr Path Snake() { return "UI/Play/Blocks/Snake"; }
  static constexpr Path SoftRock() { return "UI/Play/Blocks/SoftRock"; }
  static constexpr Path Fox() { return "UI/Play/Blocks/Fox"; }
  static constexpr Path Strongbox() { return "UI/Play/Blocks/Strongbox"; }
  static constexpr Path BirdCage() { return "UI/Play/Blocks/BirdCage"; }
  static constexpr Path Reinforce() { return "UI/Play/Blocks/Reinforce"; }
  static constexpr Path Clouds() { return "UI/Play/Blocks/Clouds"; }
  static constexpr Path Tile() { return "UI/Play/Blocks/TileObj"; }
  static constexpr Path GrassBall() { return "UI/Play/Blocks/GrassBall"; }
  static constexpr Path BlueBerryJamJar() { return "UI/Play/Blocks/BlueBerryJamJar"; }
  static constexpr Path BlueBerryJam() { return "UI/Play/Blocks/BlueBerryJam"; }
  static constexpr Path TrophyBlue() { return "UI/Play/Blocks/TrophyBlue"; }
  static constexpr Path TrophyGreen() { return "UI/Play/Blocks/TrophyGreen"; }
  static constexpr Path TrophyRed() { return "UI/Play/Blocks/TrophyRed"; }
  static constexpr Path TrophyPink() { return "UI/Play/Blocks/TrophyPink"; }
  static constexpr Path TrophyYellow() { return "UI/Play/Blocks/TrophyYellow"; }
  static constexpr Path TrophyButterfly() { return "UI/Play/Blocks/TrophyButterfly"; }
  static constexpr Path TrophyDarts() { return "UI/Play/Blocks/TrophyDarts"; }
  static constexpr Path TrophyPufferfish() { return "UI/Play/Blocks/TrophyPufferfish"; }
  static constexpr Path AngryWall() { return "UI/Play/Blocks/AngryWall"; }
  static constexpr Path Eye() { return "UI/Play/Blocks/Eye"; }
  static constexpr Path Eye2() { return "UI/Play/Blocks/lockbox"; }
  static constexpr Path RubberDuck() { return "UI/Play/Blocks/RubberDuck"; }
  static constexpr Path Sunflower() { return "UI/Play/Blocks/Sunflower"; }
  static constexpr Path Thicket() { return "UI/Play/Blocks/Thicket"; }
  static constexpr Path Succulent() { return "UI/Play/Blocks/Succulent"; }
  static constexpr Path SucculentLand() { return "UI/Play/Blocks/SucculentLand"; }
  static constexpr Path Golf() { return "UI/Play/Blocks/Golf"; }
  static constexpr Path Weeder() { return "UI/Play/Blocks/Weeder"; }
  static constexpr Path WeederEnd() { return "UI/Play/Blocks/WeederEnd"; }
  static constexpr Path Grass() { return "UI/Play/Blocks/WeederPathStraight_Column"; }
  static constexpr Path Glowworm() { return "UI/Play/Blocks/Glowworm"; }
  static constexpr Path GolfHole() { return "UI/Play/Blocks/GolfHole"; }
  static constexpr Path Tortoise() { return "UI/Play/Blocks/Tortoise"; }
  static constexpr Path Crab() { return "UI/Play/Blocks/Crab"; }
  static constexpr Path SoftRockIce() { return "UI/Play/Blocks/SoftRockIce"; }
  static constexpr Path Switch() { return "UI/Play/Blocks/Switch"; }
  static constexpr Path AngryRock() { return "UI/Play/Blocks/AngryRock"; }
  static constexpr Path CurtainFe() { return "UI/Play/Blocks/CurFe"; }
  static constexpr Path WindowBlind() { return "UI/Play/Blocks/WindowBlind"; }
  static constexpr Path ColorJar() { return "UI/Play/Blocks/ColorJar"; }
  static constexpr Path Lawn() { return "UI/Play/Blocks/Lawn"; }
  static constexpr Path LotteryMachineAll() { return "UI/Play/Blocks/LotteryMachine"; }
  static constexpr Path Coffer() { return "UI/Play/Blocks/Coffer"; }
  static constexpr Path DrinksApparatus() { return "UI/Play/Blocks/DrinksApparatus"; }
  static constexpr Path MacaronBox() { return "UI/Play/Blocks/MacaronBox"; }
  static constexpr Path Mine() { return "UI/Play/Blocks/Mine"; }
  static constexpr Path FeatherPillow() { return "UI/Play/Blocks/FeatherPillow"; }
  static constexpr Path WaterLily() { return "UI/Play/Blocks/WaterLily"; }
  static constexpr Path IceLocker() { return "UI/Play/Blocks/IceLocker"; }
  static constexpr Path DuckFeatherItems() { return "UI/Play/Blocks/RubberDuck/DuckItems_feather"; }
  static constexpr Path DuckCao() { return "UI/Play/Blocks/RubberDuck/SewageEjectorCao"; }
  static constexpr Path Puzzle_Second() { return "UI/Play/Puzzles/MysteryPuzzle_Second"; }
  static constexpr Path BigWindmillA() { return "game/level/prefab/Battery"; }
  static constexpr Path Diglett() { return "game/level/prefab/Diglett"; }
  static constexpr Path GluttonousSnake0() { return "game/level/prefab/GluttonousSnake0"; }
  static constexpr Path BombMachine() { return "game/level/prefab/BombMachine"; }

  // --- Neither the game nor a tool calls these ---
  std::string PenguinStand(int index) const { return Blocks() + PenguinStandList.at(index); }
  std::string PenguinLie(int index) const { return Blocks() + PenguinLieList.at(index); }
  std::string QVTemplate(int index) const { return Blocks() + QVList.at(index); }
  static std::string PuzzleFlagTemplate(int index) {
    return "UI/LevelMap/PuzzleCollect/PuzzleFrag" + std::to_string(index);
  }
  static std::string SoftBoulderTouch(std::string_view name) { return "Prefab/Effect/" + std::string(name); }
  static constexpr Path AiUi() { return "Logic/Ai/AI_UI"; }
  static constexpr Path TileCornerOut() { return "UI/TileLayer/cornerout"; }
  static constexpr Path TileEdge() { return "UI/TileLayer/edge"; }
  static constexpr Path TileCornerIn() { return "UI/TileLayer/cornerin"; }
  static constexpr Path SeasonHelp() { return "UI/LevelMap/AwardDaily/SeasonHelp"; }
  static constexpr Path GoldenPigHelp() { return "UI/LevelMap/AwardDaily/GoldenPigHelp"; }
  static constexpr Path Fort1() { return "UI/Play/Blocks/Fort1"; }
  static constexpr Path Fort2() { return "UI/Play/Blocks/Fort2"; }
  static constexpr Path Fort3() { return "UI/Play/Blocks/Fort3"; }
  static constexpr Path Fort4() { return "UI/Play/Blocks/Fort4"; }
  static constexpr Path Skull() { return "UI/Play/Blocks/Skull"; }
  static constexpr Path FireSkull() { return "UI/Play/Blocks/FireSkull"; }
  static constexpr Path InfernoSkull() { return "UI/Play/Blocks/InfernoSkull"; }
  static constexpr Path BlazeSkull() { return "UI/Play/Blocks/BlazeSkull"; }
  static constexpr Path RG_B() { return "UI/Play/Blocks/RG_B"; }
  static constexpr Path RG_G() { return "UI/Play/Blocks/RG_G"; }
  static constexpr Path RG_R() { return "UI/Play/Blocks/RG_R"; }
  static constexpr Path RG_P() { return "UI/Play/Blocks/RG_P"; }
  static constexpr Path RG_Y() { return "UI/Play/Blocks/RG_Y"; }
  static constexpr Path RG_L() { return "UI/Play/Blocks/RG_L"; }
  static constexpr Path Bird_B() { return "UI/Play/Blocks/Bird_B"; }
  static constexpr Path Bird_G() { return "UI/Play/Blocks/Bird_G"; }
  static constexpr Path Bird_R() { return "UI/Play/Blocks/Bird_R"; }
  static constexpr Path Bird_P() { return "UI/Play/Blocks/Bird_P"; }
  static constexpr Path Bird_Y() { return "UI/Play/Blocks/Bird_Y"; }
  static constexpr Path Bird_W() { return "UI/Play/Blocks/Bird_W"; }
  static std::string SeasonTopPic(int id) {
    return "UI/LevelMap/AwardDaily/SeasonTopPic" + std::to_string(id);
  }
};
