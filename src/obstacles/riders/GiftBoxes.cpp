// A gift box is unwrapped by matches beside it, an iron box by blasts alone. What lay in it takes its place.
#include <iterator>

#include "core/util/GameTools.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/riders/BuildRider.h"
#include "obstacles/riders/FeBox.h"
#include "obstacles/throwers/ThrownPiece.h"
#include "play/GameManager.h"

void FeBox::SetDropImage(bool isActive, int dropid) {
  dropImage->SetActive(isActive);
  if (dropid != kUnknown)
    feboxDropSprite->picture = GameManager::current->DropperRes.at(GameTools::IconIdChange(dropid));
}

namespace {

constexpr int kJewel = 1, kLine = 2, kBomb = 3, kOrb = 4, kShifting = -19, kLilipad = 116,
              kHardLilipad = 1013, kButterfly = 2041, kDart = 2141;
constexpr int kGiftTypes = 10, kIronTypes = 100;

// By the last digit of a box's type.
void Fill(Jewel& box, int type) {
  struct Content {
    std::vector<int> codes, upTo = {100};
  };
  static const Content contents[kGiftTypes] = {{{kJewel, kLine, kBomb}, {60, 85, 100}},
                                               {{kLine}},
                                               {{kBomb}},
                                               {{kButterfly}},
                                               {{kOrb}},
                                               {{kDart}},
                                               {{kShifting}},
                                               {{kLine, kBomb, kOrb}, {60, 95, 100}},
                                               {{kLilipad}},
                                               {{kHardLilipad}}};
  box.GiftboxType = type;
  box.GiftboxBreakList = contents[type % kGiftTypes].codes;
  box.GiftboxBreakRandomList = contents[type % kGiftTypes].upTo;
}

void BuildGiftBox(SceneObject& object, int type) {
  Fill(BuildShell(object, PicturesByLives("gift", 3), "Effects/GiftBreak"), type);
}

void BuildIronBox(SceneObject& object, int type) {
  Jewel& box = BuildShell(object, PicturesByLives("iron_box", 3), "Effects/IronBoxBreak");
  Fill(box, type);
  box.IsFeBox = box.IsPowerHit = true;
  FeBox& window = object.Add<FeBox>();
  window.feboxDropSprite = AddPicture(box.JewelPic->Object().AddChild("Content"), "obstacles/mystery", 3);
  window.feboxDropSprite->size = {0.52f, 0.52f};
  window.dropImage = window.feboxDropSprite->Object();
  window.dropImage->SetActive(false);
}

}  // namespace

void AddGiftBoxes(Kinds& kinds) {
  for (int type = 0; type < kIronTypes; ++type) {
    const std::string number = std::to_string(type);
    kinds.templates.Add("Pieces/FeBox_" + number,
                        [type](SceneObject& object) { BuildIronBox(object, type); });
    if (type < kGiftTypes)
      kinds.templates.Add("Pieces/GiftBox_" + number,
                          [type](SceneObject& object) { BuildGiftBox(object, type); });
  }
  AddCrumbs(kinds.templates, "Effects/GiftBreak", {engine::Emitter::Confetti});
  AddCrumbs(kinds.templates, "Effects/IronBoxBreak", {.color = engine::Color::Rgb(0xb8c8e8)});
  kinds.objectives.Add({.name = "GiftBox", .icon = "obstacles/gift_3", .token = {.clip = "flyTarget_Scale"}});
  kinds.objectives.Add({.name = "FeBox", .icon = "obstacles/iron_box_2"});
}
