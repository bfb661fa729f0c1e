#include "engine/draw/VectorArt.h"

#include <cstdio>
#include <cstdlib>
#include <string_view>

namespace engine {

Rect ViewBox(const std::string& text) {
  const std::size_t tag = text.find("<svg");
  const auto value = [&](const char* name) -> const char* {
    const std::size_t at = tag == text.npos ? tag : text.find(name, tag);
    return at == text.npos || at > text.find('>', tag) ? nullptr
                                                       : text.c_str() + at + std::string_view(name).size();
  };
  Rect box{};
  if (const char* all = value("viewBox=\""))
    std::sscanf(all, "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &box.x, &box.y, &box.width, &box.height);
  if (box.width > 0 && box.height > 0) return box;
  const char *width = value(" width=\""), *height = value(" height=\"");
  if (!width || !height) return {0, 0, 128, 128};
  return {0, 0, std::strtof(width, nullptr), std::strtof(height, nullptr)};
}

}  // namespace engine
