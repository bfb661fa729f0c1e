#include "core/ResourceManager.h"

#include "engine/Assets.h"
#include "engine/Pictures.h"
#include "engine/Screen.h"
#include "engine/World.h"

Steps ResourceManager::Replace() {
  const std::string prefix = engine::screen().height < 700 ? "360p/" : "";
  for (const MyTexture& texture : std::vector<MyTexture>(ReplacementTextures)) {
    const auto file = engine::assets().File(prefix + texture.TextAssetPath, {".bytes", ".png", ".jpg"});
    if (!file) continue;
    if (engine::Bitmap picture = engine::ReadBitmap(*file))
      engine::Pictures::Make(texture.TextureRef, std::move(picture));
    co_await NextFrame();
  }
}
