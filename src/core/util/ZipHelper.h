#pragma once

#include <string>
#include <string_view>

// Texts packed for the way to the cloud and back: squeezed, then written in letters. An empty text stays
// empty.
struct ZipHelper {
  static std::string GZipCompressString(std::string_view text);
  // What is no packed text, or would fill the memory, is an error.
  static std::string GZipDecompressString(std::string_view packed);

  // The squeezing alone.
  static std::string Compress(std::string_view rawData);
  static std::string Decompress(std::string_view zippedData);

  // --- Neither the game nor a tool calls these ---
  static std::string GetStringByDataset(std::string_view ds) { return GZipCompressString(ds); }
};
