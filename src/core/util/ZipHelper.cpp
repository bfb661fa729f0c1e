#include "core/util/ZipHelper.h"

#include <optional>
#include <stdexcept>

#include "engine/base/Codec.h"

std::string ZipHelper::GZipCompressString(std::string_view text) {
  return text.empty() ? "" : engine::Base64(engine::GZip(text));
}

std::string ZipHelper::GZipDecompressString(std::string_view packed) {
  if (packed.empty()) return "";
  const std::optional<std::string> zipped = engine::FromBase64(packed);
  std::optional<std::string> text = zipped ? engine::GUnzip(*zipped) : std::nullopt;
  if (!text) throw std::runtime_error("a packed text cannot be unpacked");
  return *std::move(text);
}
