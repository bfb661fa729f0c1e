#include "board/Covers.h"
#include "board/Level.h"
#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/Outline.h"
#include "obstacles/covers/EleTile.h"
#include "obstacles/covers/NoteCover.h"
#include "obstacles/effects/Burst.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

void BuildTile(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Wapian_Click", .length = 0.25, .motion = {Motion::Shake(0.04f)}},
      {.name = "Wapian_Down", .length = 0.25, .motion = {Motion::Float(0.025f)}},
      {.name = "Wapian_Down2", .length = 0.3, .motion = {Motion::Rock(3)}},
      {.name = "Wapian_Down0", .length = 0.3, .motion = {Motion::Rock(-3)}}};
  EleTile& tile = object.Add<EleTile>();
  AddOutline(object, "clay", kCoverOrder, &Level::GetTileAtLocation);
  SceneObject& shingles = object.AddChild("Shingles");
  tile.HighLightObj = AddPicture(shingles, "obstacles/tile_shingles", kCoverOrder + 1);
  tile.anim = shingles.Add<Animator>().Use(clips);
  tile.CrackSound = "TileBreakSound";
  tile.ClickSound = "Blocs_TileTouchSound";
}

}  // namespace

void AddTiles(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Tile()), BuildTile);
  AddBurst(kinds.templates, "TileBreak", {.bits = "effects/shingle", .color = 0xffb088});
  kinds.items.Add({.name = "Tile",
                   .source = ConfigurePaths::Tile(),
                   .plane = Plane::Cover,
                   .z = -1,
                   .objective = {"Tile"},
                   .placed = [](EleTile& tile) {
                     GameManager::current->level->SetTileLocation(tile, tile.column, tile.row);
                     NoteCover(tile, cover::kTile, cover::kLaidTile, cover::kLaidTile);
                   }});
  kinds.objectives.Add(
      {.name = "Tile", .icon = "obstacles/tile", .aim = Aim::Block, .token = {.clip = "flyTarget_Scale2"}});
}
