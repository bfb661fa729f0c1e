#include "events/album/PuzzleType.h"

#include <fmt/format.h>

#include "core/sound/SoundManager.h"
#include "core/text/Localization.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "engine/draw/Surroundings.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Image;
using engine::Vec2;

namespace {

struct Cut {
  Vec2 at, size;
};

// Cards run in lines from the upper left: 2 x 2, 3 x 2, 4 x 2 or 3 x 3.
Cut CutOf(const PuzzleSet& set, int pos, Vec2 whole) {
  const int lines = set.cardType == 9 ? 3 : 2, columns = (set.cardType + lines - 1) / lines;
  const Vec2 size{whole.x / static_cast<float>(columns), whole.y / static_cast<float>(lines)};
  const auto column = static_cast<float>((pos - 1) % columns), line = static_cast<float>((pos - 1) / columns);
  return {{(column + 0.5f) * size.x - whole.x / 2, whole.y / 2 - (line + 0.5f) * size.y}, size};
}

void ShowAsOwned(Image& card, bool owned) {
  card.grey = !owned;
  card.color = owned ? engine::Color{} : engine::Color::Rgb(0x828282);
}

}  // namespace

std::string NameKeyOf(const PuzzleSet& set) {
  return fmt::format("IDS_COMMON_PUZZLE_COLLECT_WIN_1_{}", set.showId);
}

const char* CardOf(const PuzzleSet& set) {
  return set.cardLev == 2 ? kVioletCard : set.cardLev == 3 ? kRoseCard : kTealCard;
}

Image& AddPuzzleFrag(const ui::Parent& parent, const PuzzleSet& set, int pos, Vec2 whole) {
  const Cut cut = CutOf(set, pos, whole);
  engine::UiRect& card = ui::AddRect(parent, fmt::format("Card{}_{}", set.id, pos), {.size = cut.size});
  SceneObject& window = ui::AddRect(card, "Cut", ui::Filling(2)).Object();
  window.Add<engine::ClipArea>().area = {2 - cut.size.x / 2, 2 - cut.size.y / 2, cut.size.x - 4,
                                         cut.size.y - 4};
  Image& picture = AddPicture(window, "Picture", {.at = cut.at * -1, .size = whole},
                              fmt::format("album/picture_{}", set.showId));
  AddPlate(card, "Edge", ui::Filling(), "album/edge");
  return picture;
}

// --- A set ---

PuzzleType::PuzzleType() : Subscriber({EventNameConfig::EVENT_PUZZLE_COLLECT_CARD_USE}) {}

void PuzzleType::Init(const PuzzleSet& set) {
  ID = set.id;
  for (int pos = 1; pos <= set.cardType; ++pos) {
    Image& picture = AddPuzzleFrag(*this, set, pos, kSize);
    SceneObject& card = *picture.Object().Parent()->Parent();
    engine::UiRect::Of(card)->place.at = CutOf(set, pos, kSize).at;
    auto& button = card.Add<engine::Button>();
    button.quiet = true;
    button.onClick.Add(this, [this, pos] { PuzzleItemClick(pos); });
    PuzzleList.emplace_back(picture);
  }
  ShowOwned();
}

void PuzzleType::ShowOwned() {
  int pos = 0;
  for (const Ref<Image>& card : PuzzleList)
    ShowAsOwned(*card, GameData::instance()->GetPuzzleCollectByPos(ID, ++pos) == 1);
}

void PuzzleType::EventProcess(std::string_view, const Value&) {
  ShowOwned();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_PUZZLE_COLLECT_CARD_OPEN);
}

void PuzzleType::PuzzleItemClick(int index) {
  const GameData& player = *GameData::instance();
  if (player.GetPuzzleCollectByPos(ID, index) == 1) return;
  SoundManager::current()->ButtonClickAudio();
  if (player.universalCard < 1) {
    OpenWindow(Configure::PuzzleCollectIntegral(), "CanvasH");
  } else if (const Ref<SceneObject> window =
                 OpenWindow(Configure::PuzzleCollectActivationTemplate(), "CanvasH")) {
    window->Get<PuzzleCollectActivation>()->SetInfo(ID, index);
  }
}

// --- Placing a card ---

void PuzzleCollectActivation::SetInfo(int cardId, int position) {
  const PuzzleSet* set = GameData::instance()->GetPuzzleCollectDictById(cardId);
  if (!set) return;
  id = cardId;
  pos = position;
  puzzlebg1->sprite = CardOf(*set);
  PuzzleName->Say(fmt::format("{}-{}", Localization::Get(NameKeyOf(*set)), pos));
  _card = AddPuzzleFrag(*puzzleIcon, *set, pos, PuzzleType::kSize * 1.1f);
  ShowAsOwned(*_card, false);
}

void PuzzleCollectActivation::ChangePuzzle() {
  GameData& player = *GameData::instance();
  ConfirmBtn->SetActive(false);
  DoneBtn->SetActive(true);
  if (id == 0 || player.universalCard < 1 || player.GetPuzzleCollectByPos(id, pos) == 1) return;
  player.SaveUniversalCard(-1);
  player.SetPuzzleCollectByPos(id, pos, 1);
  ShowAsOwned(*_card, true);
  SoundManager::current()->PlayRainbowSound(0);
  puzzleIcon->Get<Animator>()->Play("Placed");
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_PUZZLE_COLLECT_CARD_USE, Value::List{id, pos});
}
