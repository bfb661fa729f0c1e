#pragma once

#include <array>
#include <string>

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

namespace engine {
class Templates;
}

// A face that the player can wear, or a frame (a "side") around it. It fills the square that it is put on.
class IconSideType : public Component {
 public:
  // Those from 1001 on are the prizes of the seasons with these numbers. Each has a sprite in "profile/".
  static constexpr std::array kIds = {0, 1, 2, 3, 4, 5, 6, 7, 8, 1001, 1002, 1003, 1004, 1005, 1006};
  static constexpr int kPiggyFrame = 1201;  // comes with the golden piggy bank, and has no face

  // Takes away what is shown. A save from the cloud may name a picture that this version doesn't have.
  static void Replace(Ref<SceneObject>& shown, const std::string& path, SceneObject& holder, float scale = 1);

  int Id = 0;
  Ref<SceneObject> Arrow;  // a frame may have one

  void HideArrow(bool shown);

  // --- Neither the game nor a tool calls these ---
  void ChangeCanvasLayer(engine::SortingLayer layerName, int layerAdd);  // of what a canvas doesn't sort
};

// Marks where a face and its frame lie.
class IconAndSideControl : public Component {};

void AddFaceTemplates(engine::Templates& templates);
