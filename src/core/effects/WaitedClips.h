#pragma once

#include <span>
#include <string_view>

#include "engine/motion/Clip.h"

// Clips for whose end play waits: how long they last and what must happen then stands here, once.
struct WaitedClip {
  enum class Duty {
    Last,   // whoever plays it counts on its length
    Call,   // it calls what goes on then
    Leave,  // it hides or removes its object
  };
  std::string_view name;
  double length;
  Duty duty = Duty::Last;
};

std::span<const WaitedClip> WaitedClips();

// A row for the clip table of a template, which adds the looks and the call:
// `Waited("Gift_A", {.motion = {Motion::ScaleIn()}, .call = engine::Call(&GiftControl::PlayAniEnd)})`
engine::Clip Waited(std::string_view name, engine::Clip looks = {});
