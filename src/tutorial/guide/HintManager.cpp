#include "tutorial/guide/HintManager.h"

#include "board/Level.h"
#include "engine/draw/DarkSheet.h"
#include "engine/ui/Canvas.h"
#include "hud/bar/Header.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"
#include "tutorial/guide/CellBackgroundGuide.h"
#include "tutorial/guide/HintHand.h"

namespace {

constexpr std::string_view kFreeFiveMoves = EventNameConfig::EVENT_FREE_FIVEMOVE;

bool StandsOn(const Jewel& jewel, const Jewel& other) {
  return jewel.column == other.column && jewel.row == other.row;
}

void DisarmBoosters() {
  if (Header::current) Header::current->CancelBoosters();
}

}  // namespace

HintManager::HintManager() : Subscriber({kFreeFiveMoves}, Hears::WhileActive) {}

void HintManager::Activated() {
  current = this;
  waitNextTimeProgress = -1;
  if (GameManager::current) {
    level = &*GameManager::current->level;
    GameManager::current->onBoardFitted.Add(this, &HintManager::OnBoardFitted);
  } else {
    ChooseMapLesson();
  }
}

// However the lesson ends, nothing of it stays behind.
void HintManager::Deactivated() {
  if (!level) return;
  HintHandObj->SetActive(false);
  for (const Look<Animator>& counter : _counters) counter->Stop();
  if (!GameManager::current) return;
  GameManager::current->onBoardFitted.Remove(this);
  GameManager::current->SetDragonHeadLayerEndHint();
}

// The bars have moved against the board.
void HintManager::OnBoardFitted() {
  for (const Highlights* list : {&cellOvergrounds, &cellOvergrounds1}) {
    for (const Ref<CellBackgroundGuide>& light : *list) {
      if (light->cell) light->Object().SetPosition(*light->cell);
    }
  }
  PlaceMessage();
  KeepMessageOffLitRows();
  if (_dark && _pointing && HintHandObj->ActiveInScene()) _pointing();
}

void HintManager::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd != kFreeFiveMoves) return;
  if (const Ref<HintHand> hand = HintHandObj->Get<HintHand>()) hand->ShowArrow(false, true);
  InitMessages(0.3f);
  ShowHintMessage("0_1");
}

// --- The gate ---

bool HintManager::IsMoveValid(const Ref<Jewel>& target, const Ref<Jewel>& destination) {
  if (ForceGuide) {
    if (!target || !destination || !targetJewel || !destinationJewel) return false;
    const bool forth = StandsOn(*target, *targetJewel) && StandsOn(*destination, *destinationJewel);
    const bool back = StandsOn(*target, *destinationJewel) && StandsOn(*destination, *targetJewel);
    if (!forth && !back) return false;
  }
  if (correctMove) return false;
  IsMoveValidNext();
  return true;
}

void HintManager::IsMoveValidNext() { Start(OnMove(), "OnMove"); }

Steps HintManager::OnMove() {
  if (GameManager::current && !GameManager::current->IsLanded) co_await Seconds(0.1);
  correctMove = true;
  if (needCloseGuide) Close_Guide();
}

void HintManager::ShowNextOk() {
  HintHandObj->SetActive(false);
  correctMove = true;
}

// Until the time is up or the player goes on.
Steps HintManager::LetRead(float perCheck) {
  OfferToGoOn(true);
  waitNextTimeProgress = 0;
  while (waitNextTimeProgress < waitNextTime) {
    waitNextTimeProgress += perCheck;
    co_await Seconds(0.5);
  }
  waitNextTimeProgress = -1;
  OfferToGoOn(false);
}

// On the map the window under the lesson stays in use.
void HintManager::OfferToGoOn(bool offer) {
  SkipMaxBtn->SetActive(offer);
  _anywhere->SetActive(offer && level);
}

// --- Ways out ---

void HintManager::SetSkipBtnShow(bool show) { SkipBtn->SetActive(true); }

// Only what a lesson holds: the level may have been won since.
void HintManager::GiveBoardBack() const {
  const Ref<GameManager> game = GameManager::current;
  if (game && game->ModeWithoutPause() == GameModes::Hint) game->ResumePlay();
}

// The guide goes at once, so that the next move is free. Its mask and its bubble fade without it.
void HintManager::End() {
  UnGrayAll();
  HideMessages();
  for (SceneObject* fading : {&MaskBg->Object(), HintMessagesObj.get()}) {
    fading->SetParent(Object().Parent());
    fading->Destroy(kFading);
  }
  GiveBoardBack();
  Object().Destroy();
}

void HintManager::Close_GuideMax() {
  if (IsLeaving()) return;
  PutChildBack();
  HintHandObj->SetActive(false);
  if (waitNextTimeProgress != -1) {
    waitNextTimeProgress = waitNextTime;
  } else if (!correctMove) {
    correctMove = true;
    if (GameManager::current) GameManager::current->HintHandShowBoo = true;
  } else if (!AllowedBooster.empty()) {
    return AllowedBooster.clear();
  } else {
    UnGrayAll();
    Start(Close_MoveOutEffect(false), "Close_MoveOutEffect");
  }
  FirstLevelShowHand();
}

Steps HintManager::Close_MoveOutEffect(bool destroy) {
  HideMessages();
  if (const Ref<SceneObject> award = SceneObject::Find("ChallengeLevelAwardShow")) award->SetActive(false);
  GiveBoardBack();
  DisarmBoosters();
  ShowNextOk();
  co_await engine::ClipLength(HintMessagesObj2->Get<Animator>(), "HintMessagesObj");
  if (destroy) End();
}

void HintManager::Close_Guide() {
  if (IsClosing || IsLeaving()) return;
  IsClosing = true;
  GiveBoardBack();
  DisarmBoosters();
  LiftMaskOfWindow();
  GameData::instance()->LevelEvent(5);
  PutChildBack();
  ShowNextOk();
  if (IsFree) PlaceFreeBadge();
  Start(ExitHint(), "ExitHint");
}

Steps HintManager::ExitHint() {
  MaskObj->SetActive(false);
  ArrowHandObj->SetActive(false);
  UnGrayAll();
  HideMessages();
  co_await Seconds(kFading);
  GiveBoardBack();
  Object().Destroy();
}

void HintManager::PutChildBack() {
  if (ChildObj && ChildParentObj) ChildObj->SetParent(&ChildParentObj->Object(), false);
}
