/*
 * Keeps the number of moves left, shows it and reacts when it gets low. A move enters through
 * OnMove, which lowers the count with ShowMoves before the warnings, the gift, the obstacles and
 * the dragon look at it. New moves arrive through SetMoves, counted up by PlayAni if wanted, or
 * through AddMovesByJewel, where MoveCount changes at once and the shown number follows later. The
 * gift goes from OfferAdGift to ShowAdGift, then to QuestAdGiftView when the player accepts, and
 * the event after the video ends in ShowAdGiftViewBack.
 */
#include "hud/bar/HeaderMoves.h"

#include <algorithm>

#include "board/Level.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/files/Store.h"
#include "engine/ui/Text.h"
#include "hud/bar/DragonAniControl.h"
#include "hud/bar/Header.h"
#include "hud/entry/BeginItemWinControl.h"
#include "pieces/feedback/MessageFeedback.h"
#include "play/GameManager.h"
#include "play/LevelPause.h"
#include "services/adverts/MyAdRotator.h"
#include "services/adverts/Videos.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr int kFewMoves = 5;
constexpr int kLastBeginnersLevel = 21;  // until then nobody has to pay for more moves
constexpr int kMovesWithoutLevel = 25;
constexpr std::string_view kGiftVideo = "LevelAdGift";
constexpr engine::Color kRed = engine::Color::Rgb(0xff6b5e), kDarkRed = engine::Color::Rgb(0x7d1018);

// Needs a current game. IsWon is the one to use where there may be none.
bool IsLevelCleared() { return GameManager::current->GameMode == GameModes::LevelCleared; }

bool IsWon() {
  const Ref<GameManager> game = GameManager::current;
  return game && (IsLevelCleared() || game->GameMode == GameModes::ShowTime);
}

// Where going on has its price, the last moves are announced over the board, in place of the ribbon.
bool WarnsOverBoard() {
  return !IsAmongTheFirst(kLastBeginnersLevel) && engine::store().GetInt("IsFirstUseFive") == 0 &&
         MessageFeedback::current;
}

// While it stands, nothing else adds moves.
class AddingMoves {
 public:
  // Lives in the frame of PlayAni, so the flag is also lowered if that coroutine is stopped before
  // its end.
  AddingMoves() { Configure::instance()->IsAddMoving = true; }
  AddingMoves(const AddingMoves&) = delete;
  ~AddingMoves() {
    if (const Ref<Configure> settings = Configure::instance()) settings->IsAddMoving = false;
  }
};

}  // namespace

HeaderMoves::HeaderMoves() : Subscriber({EventNameConfig::EVENT_COMMON_BYVIDEO}, Hears::WhileActive) {}

void HeaderMoves::Created() { current = this; }

void HeaderMoves::Activated() {
  // Stays in use only if there is no level to ask, so the counter still shows something.
  int moves = kMovesWithoutLevel;
  if (GameManager::current && GameManager::current->level) {
    moves = GameManager::current->level->MaxMoves;
  } else {
    engine::Log::Error("There are moves to show, but no level");
    GameData::instance()->CloudCommonEvent("s5_buffboss_error", "setmove");
  }
  SetMoves(moves, 0, false);
}

void HeaderMoves::Started() {
  const GameData& player = *GameData::instance();
  // A boss level takes precedence over a hard one, so exactly one of the three balls is on.
  const bool evil = KindOfLevel() == LevelKind::Boss;
  const bool hard = !evil && player.IsHardLevelType();
  EvilBall->SetActive(evil);
  HardBall->SetActive(hard);
  NormalBall->SetActive(!evil && !hard);
}

// --- A move ---

void HeaderMoves::OnMove(bool showEffect) {
  GameManager& game = *GameManager::current;
  // Moves spent after the level is cleared do not count as steps of the player.
  if (!IsLevelCleared()) ++game.UseStepNum;
  // During the automatic level test the count stays where it is, so the test does not run out of
  // moves.
  if (!Configure::instance()->AutoRunLevelTestPass) ShowMoves(MoveCount - 1);
  TellFirstMoves();
  // Tests for equality, so the ribbon comes as the count reaches 5 and not again at 4 or 3.
  if (MoveCount == kFewMoves && !showEffect && !WarnsOverBoard()) game.moveNotEnough->SetActive(true);
  OfferAdGift();
  // Asked afresh, since ShowMoves runs the completion check on the last move. Obstacles only
  // answer while the level is not cleared.
  if (!IsLevelCleared()) {
    game.CheckMoveInfluenceForObstacle();
    PlayDragonAni();
  }
  if (showEffect) ShootingEffect->SetActive(true);
}

// Where do new players stop?
void HeaderMoves::TellFirstMoves() const {
  constexpr int kLastLevel = 6;
  // With 20 moves at the start and 19 left, `made` is 1 and event 2 is sent. The first three moves
  // thus give events 2 to 4, and later ones give none.
  const int made = GameManager::current->level->MaxMoves - MoveCount;
  if (IsAmongTheFirst(kLastLevel) && made >= 1 && made <= 3) GameData::instance()->LevelEvent(made + 1);
}

void HeaderMoves::PlayDragonAni() const {
  using enum DragonAniControl::DragonAni;
  if (MoveCount <= kFewMoves) DragonAniControl::Ask(MoveCount == 0 ? Failloop : StapeLess);
}

void HeaderMoves::ShowMoves(int newMoves) {
  const Ref<GameManager> game = GameManager::current;
  if (newMoves < 1 && game) game->IsLevelCompleted(false);  // the last move may have won it
  // The count never goes below zero here, even if a move is taken from an empty counter.
  MoveCount = std::max(0, newMoves);
  ShowNumber(MoveCount);

  const bool playing = game && game->GameMode == GameModes::Play;
  PlayClip(MoveCount <= kFewMoves && playing);
  // Holds whichever way the count reaches 5, so counting up from 3 passes through here as well.
  if (MoveCount != kFewMoves) return;
  if (playing && WarnsOverBoard()) MessageFeedback::current->ShowMessage(7);
  if (Header::current) Header::current->Start(Header::current->PropsPlayAnim(), "PropsPlayAnim");
}

// Takes the number as a parameter because AddMoveEffect shows values that lag behind MoveCount.
void HeaderMoves::ShowNumber(int number) {
  MovesNumber->text = std::to_string(number);
  const bool alarms = number <= kFewMoves && !IsWon();
  MovesNumber->color = alarms ? kRed : engine::Color{};
  MovesNumber->style.outline = alarms ? kDarkRed : engine::TextStyle{}.outline;
}

// The game mode must already be a won one, or ShowNumber would paint a low number red again.
// Setting the flag keeps OfferAdGift from making an offer afterwards.
void HeaderMoves::CalmDown() {
  isShowedAdGift = true;
  HideAdGift();
  ShowNumber(MoveCount);
  PlayClip(false);
}

void HeaderMoves::PlayClip(bool fewMoves) {
  const Look<Animator> animator = Get<Animator>();
  const char* clip = fewMoves ? "FiveMoveAni" : "FiveMoveIdelAni";
  // A clip that is already running is left alone; this is called for every change of the count and
  // would otherwise keep restarting it.
  if (!animator->IsPlaying(clip)) animator->Play(clip);
}

// --- More moves ---

void HeaderMoves::SetMoves(int newMoves, int addMoves, bool WithAction) {
  if (!IsActive()) return;
  if (WithAction) {
    Start(PlayAni(newMoves, addMoves), "PlayAni");
  } else {
    ShowMoves(newMoves);
    // ShowMoves gives the alarm only in play mode. Here a level that has not begun yet may show it
    // too, and only a won one may not.
    PlayClip(newMoves <= kFewMoves && !IsWon());
  }
}

// The board waits while they are counted up. What a piece brings meanwhile comes on top.
Steps HeaderMoves::PlayAni(int newMoves, int addMoves) {
  const LevelPause pause;
  const AddingMoves adding;
  MoveCount = newMoves;
  co_await Seconds(MovesAddWaitTime);
  co_await While(BeginItemWinControl::IsDelivering);  // their token
  for (int i = 0; i < addMoves; ++i) {
    // Adds to MoveCount instead of counting from `newMoves`. With 0 moves, 5 to add and a piece
    // that brings 3 during the wait, the count ends at 8.
    ShowMoves(MoveCount + 1);
    co_await Seconds(0.1);
  }
}

void HeaderMoves::AddMovesByJewel(int addMoves) {
  if (!IsActive()) return;
  MoveCount += addMoves;
  Start(AddMoveEffect(addMoves), "AddMoveEffect");
}

// The moves count at once; the number follows when their token has arrived.
Steps HeaderMoves::AddMoveEffect(int addMoves) {
  const Ref<Header> bar = Header::current;
  co_await Seconds(bar ? bar->TimeBonusAppearTime + bar->TimeBonusFlyTime : 0);
  // Worked out after the wait, so the number ends at the current count. With 12 moves of which 3
  // are new, it shows 10, 11 and 12; if a move was made meanwhile, 9, 10 and 11.
  const int before = MoveCount - addMoves;
  for (int i = 1; i <= addMoves; ++i) {
    ShowNumber(before + i);
    co_await Seconds(0.1);
  }
}

// --- The gift for a video ---

void HeaderMoves::OfferAdGift() {
  const Configure& settings = *Configure::instance();
  const bool last = MoveCount <= settings.HideGiftByMove;
  if (isShowedAdGift) {
    if (last) HideAdGift();
    return;
  }
  // The cast rounds down: 25 moves and a share of 0.5 give 12.
  const auto most = static_cast<int>(static_cast<float>(GameManager::current->level->MaxMoves) *
                                     settings.ShowGiftByMovePro);
  if (MoveCount > most || GameData::instance()->openedLevel < settings.ShowGiftOpenLev) return;
  // Returns before the flag is set, so the next move tries again once a video is loaded.
  if (!MyAdRotator::current || !MyAdRotator::current->IsVideoLoaded()) return;
  // Set even if it is already too late to show the gift, which uses up the offer.
  isShowedAdGift = true;
  if (!last) Start(ShowAdGift(), "ShowAdGift");
}

Steps HeaderMoves::ShowAdGift() {
  // The gift waits until the board is at rest and the player may move.
  co_await Until([] {
    const GameManager& game = *GameManager::current;
    return game.IsLanded && game.AllowMove && game.IsButterflyFly == 0;
  });
  AdGift->SetActive(true);
  AdGift->Get<Animator>()->Play("Come");  // even if it was just leaving
}

void HeaderMoves::HideAdGift() {
  // Must come before the gift is sent off, or a coroutine still waiting would bring it back.
  // OfferAdGiftAgain runs under the same name, so it is stopped here too.
  Stop("ShowAdGift");
  SendOff(AdGift);
}

// A video for the gift at the edge of the level.
void HeaderMoves::QuestAdGiftView() {
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (!adverts || !GameManager::current->TakesGestures()) return;
  if (!adverts->IsVideoLoaded()) return adverts->RequestVideo();
  HideAdGift();
  // Names the purpose of the video; EventProcess compares the event's text with the same constant
  // and ignores videos watched for other reasons.
  GameData::instance()->VideoRequestType = kGiftVideo;
  adverts->ShowVideoFast();
  // Brings the gift back when the video is over. If the event for the gift comes while this still
  // waits, ShowAdGiftViewBack stops it through HideAdGift.
  Start(OfferAdGiftAgain(), "ShowAdGift");
}

Steps HeaderMoves::OfferAdGiftAgain() {
  co_await Videos::OneIsOver();
  co_await ShowAdGift();
}

// A level that was won during the video needs no help.
void HeaderMoves::ShowAdGiftViewBack() {
  HideAdGift();
  if (!IsWon()) OpenWindow(Configure::LevelAdProp());
}

void HeaderMoves::EventProcess(std::string_view, const Value& p) {
  if (p.Text() == kGiftVideo) ShowAdGiftViewBack();
}
