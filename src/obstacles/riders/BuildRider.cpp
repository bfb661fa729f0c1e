#include "obstacles/riders/BuildRider.h"

#include <utility>

#include "obstacles/BuildCrate.h"
#include "pieces/PieceTemplates.h"

engine::Sprite& AddBody(Jewel& piece, const std::string& picture) {
  piece.JewelPic = AddPicture(piece.JewelTipsAniObj->AddChild("JewelPic"), picture, 1);
  return *piece.JewelPic;
}

Jewel& BuildShell(SceneObject& object, const std::vector<std::string>& pictures, const std::string& crumbs) {
  Jewel& shell = AddPiece(object, "lilipad");
  shell.IsLilipad = true;
  SceneObject& body = AddBody(shell, pictures.front()).Object();
  Look<SceneObject>* const layers[] = {&shell.LilipadFlower, &shell.GiftboxRibbon, &shell.GiftboxRibbon2};
  for (std::size_t i = 1; i < pictures.size(); ++i)
    *layers[i - 1] = AddPicture(body.AddChild("Layer"), pictures[i], 2).Object();
  shell.LilipadHitAni = shell.LilipadFlashAni = shell.JewelTipsAni;
  shell.LilipadDestroyEffect = shell.LilipadFlowerDestroyEffect = crumbs;
  shell.SetLilipadHitPoints(shell.LilipadHitPoints);
  return shell;
}

Animator& AddBodyClips(Jewel& piece, const engine::ClipTable& clips, std::string automatic) {
  return piece.JewelPic->Object().Add<Animator>().Use(clips, std::move(automatic));
}
