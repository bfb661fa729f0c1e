/*
 * Packs a text with gzip and then Base64, and unpacks it in the reverse order; Compress and
 * Decompress do the gzip step without the letters.
 */
#include "core/util/ZipHelper.h"

#include <optional>
#include <stdexcept>

#include "core/util/KXUtil.h"
#include "engine/base/Codec.h"

std::string ZipHelper::GZipCompressString(std::string_view text) {
  return text.empty() ? "" : engine::Base64(Compress(text));
}

std::string ZipHelper::GZipDecompressString(std::string_view packed) {
  return packed.empty() ? "" : Decompress(KXUtil::Base64Decode(packed));
}

std::string ZipHelper::Compress(std::string_view rawData) { return engine::GZip(rawData); }

std::string ZipHelper::Decompress(std::string_view zippedData) {
  std::optional<std::string> bytes = engine::GUnzip(zippedData);
  // Throws, so that damaged data cannot be taken for an empty text.
  if (!bytes) throw std::runtime_error("a packed text cannot be unpacked");
  return *std::move(bytes);
}
