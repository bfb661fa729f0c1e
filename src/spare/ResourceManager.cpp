/*
 * Goes through the replacements one picture per frame, so that the reading is spread out.
 */
#include "spare/ResourceManager.h"

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Assets.h"

Steps ResourceManager::Replace() {
  const std::string prefix = engine::screen().height < 700 ? "360p/" : "";
  // Loops over a copy, so the list may change while the steps wait between frames.
  for (const MyTexture& texture : std::vector<MyTexture>(ReplacementTextures)) {
    const auto file = engine::assets().File(prefix + texture.TextAssetPath, {".bytes", ".png", ".jpg"});
    if (!file) continue;
    if (engine::Bitmap picture = engine::ReadBitmap(*file))
      engine::Pictures::Make(texture.TextureRef, std::move(picture));
    co_await NextFrame();
  }
}
