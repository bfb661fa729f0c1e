/*
 * Prepares the folder and the camera once, then saves pictures at a fixed rate of scene time until
 * frameCount is reached, and destroys its object.
 */
#include "spare/ParticleExporter.h"

#include <fmt/format.h>

#include <filesystem>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Clock.h"

void ParticleExporter::Begin() {
  realFolder = folder + "/" + Object().Name();
  std::error_code ignored;  // the first picture tells
  std::filesystem::create_directories(realFolder, ignored);
  SceneObject& camera = engine::Camera::main->Object();
  if (cameraPosition != engine::Vec3{}) camera.SetPosition(cameraPosition);
  if (cameraRotation != 0) camera.SetRotation(cameraRotation);
}

void ParticleExporter::LateUpdate() {
  currentTime += engine::clock().Delta();
  // At 25 a second the first picture is due at 0.04 seconds. At most one is saved per frame, so
  // after a slow frame the next ones catch up.
  if (currentTime * frameRate < currentIndex + 1) return;
  const std::string file = fmt::format("{}/{:04}.png", realFolder, ++currentIndex);
  engine::Log::Info("{}", file);
  engine::Color& ground = engine::Camera::main->background;
  // The background is clear only for this one drawing and gets its colour back afterwards.
  const engine::Color before = std::exchange(ground, {0, 0, 0, 0});
  engine::SavePng(engine::Renderer().Draw(), file);
  ground = before;
  if (currentIndex < frameCount) return;
  engine::Log::Info("Finish");
  Object().Destroy();
}
