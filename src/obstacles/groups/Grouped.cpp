#include "obstacles/groups/Grouped.h"

#include <cstdint>
#include <typeinfo>

#include "board/Level.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildCrate.h"
#include "play/GameManager.h"

namespace {

// As `tools/art/groups.py` paints the groups.
constexpr std::uint32_t kColors[Grouped::kGroups] = {0xff5a5a, 0x4fa8ff, 0xffd040, 0xe870f0, 0x40d8c0,
                                                     0xff9a40, 0xa888f8, 0xf0f4ff, 0xc98a4f};

}  // namespace

void Grouped::Join(std::string_view event, int colorType, int hitlevel) {
  ColorType = colorType;
  HitLives = hitlevel;
  ground->color = debris.color = engine::Color::Rgb(kColors[colorType - 1]);
  _event = std::string(event) + std::to_string(colorType);
  _eventList = {_event};
  RegistEventHandler();
}

bool Grouped::Takes(const Hit&) {
  const Level& level = *GameManager::current->level;
  return HitLives > 0 && !level.IsButterflyAttacking(column, row) && !level.IsUnrivaled(column, row);
}

Steps Grouped::CheckGroup() {
  if (_beCollected || !AskLevel()) co_return;
  const BoardHold hold;
  co_await Until([this] { return _beCollected; });
}

void Grouped::EventProcess(std::string_view, const Value& p) {
  if (_beCollected || !CanCollect()) return;
  _beCollected = true;
  ground->Object().SetActive(false);
  Collect(p[1].Int() == 1);
}

void AddGroupGround(Grouped& member) {
  const auto isOfGroup = [self = Ref<Grouped>(member)](const Level& level, int column, int row) {
    const auto* other = dynamic_cast<const Grouped*>(level.BlockMap.Get(column, row).get());
    const Grouped* own = self.get();
    return own && other && typeid(*other) == typeid(*own) && other->ColorType == own->ColorType;
  };
  member.ground = AddOutline(member.Object(), "plot", kBlockOrder - 1, isOfGroup);
}
