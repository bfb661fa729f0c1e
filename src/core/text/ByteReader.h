#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

// Reads the files of the languages: a line is "KEY = text", "\n" in it a new line, "//" begins a comment.
// Lines that are neither are skipped.
class ByteReader {
 public:
  using Dictionary = std::map<std::string, std::string, std::less<>>;

  explicit ByteReader(std::string bytes) : mBuffer(std::move(bytes)) {}

  bool canRead() const { return mOffset < mBuffer.size(); }
  std::optional<std::string> ReadLine(bool skipEmptyLines = true);
  Dictionary ReadDictionary();

 private:
  std::string mBuffer;
  std::size_t mOffset = 0;
};
