#include "obstacles/FlySelfCollect.h"

#include "engine/draw/Visual.h"
#include "obstacles/Counted.h"

void FlySelfCollect::FlyPenguinToHeader() { FlyToHeader("Penguin"); }

void FlySelfCollect::FlyToHeader(std::string_view collectName) {
  ReportCleared(Object(), collectName, {.count = FlyNumber, .FlySelf = true});
}

// --- Neither the game nor a tool calls these ---

void FlySelfCollect::FlySelfToHeader() {
  if (SceneObject* parent = Object().Parent()) Object().SetParent(parent->Parent());
  for (const Ref<engine::Visual>& visual : Object().GetAllInChildren<engine::Visual>(true))
    visual->layer = engine::SortingLayer::Effect;
  FlyToHeader("Snake");
}
