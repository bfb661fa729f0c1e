#include "obstacles/throwers/ThrownPiece.h"

#include <utility>

#include "engine/scene/Templates.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/ObstacleCollect.h"
#include "pieces/EffectBuild.h"
#include "pieces/Jewel.h"
#include "pieces/PieceTemplates.h"

// Its layers lie below a picture that shows nothing itself: a shell switches that one off by its hit points.
Jewel& BuildThrownPiece(SceneObject& object, const std::string& objective, const std::string& crumbs) {
  Jewel& piece = AddPiece(object, "lilipad");
  piece.IsLilipad = true;
  piece.JewelPic = AddPicture(piece.JewelTipsAniObj->AddChild("JewelPic"), "", 1);
  piece.LilipadHitAni = piece.LilipadFlashAni = piece.JewelTipsAni;
  piece.LilipadDestroyEffect = piece.LilipadFlowerDestroyEffect = crumbs;
  object.Add<ObstacleCollect>().ObstacleName = objective;
  return piece;
}

engine::Sprite& AddLayer(Jewel& piece, const std::string& picture) {
  return AddPicture(piece.JewelPic->Object().AddChild("Layer"), picture, 1);
}

void AddCrumbs(engine::Templates& templates, std::string path, const Debris& debris) {
  templates.Add(std::move(path), [debris](SceneObject& object) {
    effects::LastFor(object, 0.8, {}, engine::AtEnd::Destroy);
    effects::AddSpray(object, {.emitter = debris.bits, .count = 8, .life = 0.75f, .color = debris.color});
  });
}
