// A piece without a colour of its own takes a new one after each move.

#include <algorithm>
#include <array>

#include "board/Colors.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// The colour of two pieces if both have the same one: with it a third would make a match.
std::string PairColor(Cell one, Cell other) {
  const PoolManager& pools = *PoolManager::current;
  const Ref<Jewel> first = pools.GetJewelAtCoordination(one.Column, one.Row);
  const Ref<Jewel> second = pools.GetJewelAtCoordination(other.Column, other.Row);
  return first && second && first->Object().tag == second->Object().tag ? first->Object().tag : "";
}

std::string ColorWithoutMatch(int column, int row) {
  const std::array<std::string, 6> ignored = {
      PairColor({column, row - 1}, {column, row - 2}), PairColor({column - 1, row}, {column - 2, row}),
      PairColor({column, row + 1}, {column, row + 2}), PairColor({column + 1, row}, {column + 2, row}),
      PairColor({column, row + 1}, {column, row - 1}), PairColor({column + 1, row}, {column - 1, row})};
  return PoolManager::current->GetRandomColor(ignored, GameManager::current->level->JewelTypes, true);
}

Steps ChooseColor(Ref<Jewel> jewel, bool force) {
  co_await Until([force] {
    const GameManager& game = *GameManager::current;
    return game.IsButterflyFly == 0 && (force || (game.IsLanded && game.AllowMove));
  });
  const std::string color = ColorWithoutMatch(jewel->column, jewel->row);
  if (!color.empty()) jewel->Object().tag = jewel->color = color;

  jewel->RandomColorEffect->SetActive(true);
  if (const Look<engine::Sprite> picture = jewel->JewelPic) {
    picture->picture = jewel->GetRandomSprite(jewel->color);  // at once, for the player may move already
    picture->color.a = jewel->RandomColorAlpha;
    engine::Tween::Fade(picture, 1, jewel->RandomColorTimeIn + jewel->RandomColorTimeOut);
  }
  co_await Seconds(jewel->RandomColorTimeIn);
  if (!GameManager::current->UpdateOnce) co_return;
  GameManager::current->UpdateOnce = false;  // one piece of a move looks for all
  GameManager::current->CheckNoMoreMoves();
}

}  // namespace

void Jewel::SetRandomColor(std::string_view randomColor, bool force) {
  if (GameManager::current->GetTopReinforceLevel(column, row) >= 1) return;
  if (randomColor.empty()) {
    Start(ChooseColor(this, force));
    return;
  }
  Object().tag = color = randomColor;
  if (JewelPic) JewelPic->picture = GetRandomSprite(color);
}

std::string_view Jewel::GetRandomSprite(std::string_view pictureColor) const {
  if (RandomColor.empty()) return {};
  const auto* found = std::ranges::find(colors::kByPicture, pictureColor);
  const auto index = static_cast<std::size_t>(found - colors::kByPicture.begin());
  return index < RandomColor.size() ? RandomColor[index] : RandomColor.front();
}
