#include <algorithm>
#include <cmath>
#include <vector>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "core/text/LocalizationText.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/Header.h"
#include "tutorial/guide/CellBackgroundGuide.h"
#include "tutorial/guide/HintHand.h"
#include "tutorial/guide/HintManager.h"

using engine::Vec3;

namespace {

float WorldHeight(const HintManager& guide, float ofTheScreen) {
  const Ref<engine::Camera> camera =
      guide.gameCamera ? guide.gameCamera : Ref<engine::Camera>(engine::Camera::main);
  return camera->ViewportToWorld({0.5f, ofTheScreen}).y;
}

}  // namespace

// --- The bubble ---

float HintManager::GetYPosition(float yPercent) const {
  const float lower = level ? static_cast<float>(std::max(level->Columns, level->Rows)) / 10 : 0;
  return WorldHeight(*this, yPercent) - lower;
}

void HintManager::InitMessages(float yPosition) {
  _height = yPosition;
  PlaceMessage();
  ShowMessages();
}

void HintManager::PlaceMessage() {
  HintMessagesObj2->SetPosition({HintMessagesObj2->Position().x, GetYPosition(_height)});
}

void HintManager::ShowHintMessage(std::string_view messageNumber) {
  GuideInfoText->Say("IDS_COMMON_GUIDE_" + std::string(messageNumber), "");
}

void HintManager::setMessageShow() {
  if (!IsClosing) HintMessagesObj->SetActive(true);
}

void HintManager::ShowMessages() {
  HintMessagesObj2->SetActive(true);
  HintMessagesObj2->Get<Animator>()->Play("HintMessagesObj");
}

void HintManager::HideMessages() {
  OfferToGoOn(false);
  if (HintMessagesObj2->ActiveInScene()) HintMessagesObj2->Get<Animator>()->Play("HintMessagesObjHide");
}

void HintManager::ShowMessagesAgain(float yPosition, std::string_view message) {
  ShowHintMessage(message);
  InitMessages(yPosition);
}

void HintManager::Say(std::string_view message, float height) {
  setMessageShow();
  ShowMessagesAgain(height, message);
  SoundManager::current()->PlayBoardMoveSound();
}

// The player must see what is lit: a bubble in the way goes to the nearest free place below the top bar.
void HintManager::KeepMessageOff(const std::vector<float>& heights, float room) {
  constexpr float kBelowTheArrow = 0.78f, kSlack = 0.01f;
  const float half = HintMessagesObj2->Get<engine::UiRect>()->Height() / 2 * CellsPerUnit();
  const float lowest = WorldHeight(*this, 0) + half, highest = WorldHeight(*this, kBelowTheArrow) - half;
  const auto isFree = [&](float y) {
    return std::ranges::all_of(heights, [&](float lit) { return std::abs(lit - y) > half + room - kSlack; });
  };
  const Vec3 at = HintMessagesObj2->Position();
  if (isFree(at.y)) return;

  std::vector<float> places;
  for (const float lit : heights) {
    for (const float y : {lit - half - room, lit + half + room}) {
      if (y >= lowest && y <= highest && isFree(y)) places.push_back(y);
    }
  }
  if (places.empty()) return;
  HintMessagesObj2->SetPosition(
      {at.x, std::ranges::min(places, {}, [at](float y) { return std::abs(y - at.y); })});
}

// --- The hand, and the counters of the top bar ---

void HintManager::Point(std::function<void()> pointing) {
  _pointing = [this, pointing = std::move(pointing)] {
    HintHandObj->SetActive(false);  // ends what it showed before
    HintHandObj->SetActive(true);
    pointing();
  };
  _pointing();
}

void HintManager::TargetHightlightMessage_One() {
  constexpr int kFirstFruit = 16;
  const Look<SceneObject> counter =
      level->LevelNumber == kFirstFruit ? HeaderBanana : Header::current->BlocksObj;
  if (!counter) return engine::Log::Error("boosterIcon为null");
  PointAtCounters({&counter, 1});
}

void HintManager::TargetHightlightMessage_Two() {
  const Look<SceneObject> counters[] = {Header::current->BlocksObj, Header::current->Blocks2Obj};
  if (!counters[0]) return engine::Log::Error("boosterIcon_first为null");
  if (!counters[1]) engine::Log::Error("boosterIcon_Second为null");
  PointAtCounters({counters, counters[1] ? 2u : 1u});
}

// They share one light and one arrow.
void HintManager::PointAtCounters(std::span<const Look<SceneObject>> counters) {
  const auto middle = [first = counters.front(), last = counters.back()] {
    return (first->Position() + last->Position()) * 0.5f;
  };
  const float apart = counters.back()->Position().x - counters.front()->Position().x;
  GetCell_Tips(false, middle()).size.x += apart / CellsPerUnit();
  Point([middle] { HintHand::current->ShowTap(middle().x, middle().y - 0.8f, 0, false); });
  for (const Look<SceneObject>& counter : counters)
    _counters.emplace_back(counter->Get<Animator>())->Play("TargetBigEffectLoop");
}

// --- Neither the game nor a tool calls these ---

void HintManager::HideHand() {
  HintHandObj->SetActive(false);
  GrayAll();
  SoundManager::current()->PlayBoardMoveSound();
}

void HintManager::HighLight_LevelTarget() {
  const Header& bar = *Header::current;
  for (const Look<SceneObject>& counter : {bar.BlocksObj, bar.Blocks2Obj, bar.Blocks3Obj, bar.Blocks4Obj}) {
    if (counter->ActiveInScene()) GetCell_Tips(false, counter->Position());
  }
}

Steps HintManager::highlight(Look<SceneObject> myObject) {
  constexpr int kRounds = 10, kFrames = 25;
  for (int round = 0; round < kRounds && myObject; ++round) {
    for (const float by : {0.01f, 0.01f, -0.01f}) {
      for (int frame = 0; frame < kFrames; ++frame) {
        myObject->SetLocalScale(myObject->LocalScale() + Vec3{by, by});
        co_await NextFrame();
      }
    }
    co_await NextFrame();
  }
  myObject->SetLocalScale(1);
}

void HintManager::MoveMessages(float yPosition, std::string message) {
  HideMessages();
  After(HintMessagesObj2->Get<Animator>()->Length("HintMessagesObj"),
        [this, yPosition, message = std::move(message)] { ShowMessagesAgain(yPosition, message); });
}

Steps HintManager::SayAlone(std::string message, float height) {
  co_await NextFrame();
  SkipBtn->SetActive(false);
  Say(message, height);
  co_await LetRead();
  HideMessages();
  GiveBoardBack();
  co_await Seconds(1);
  Object().Destroy();
}
