#include "core/text/ByteReader.h"

#include <algorithm>

#include "engine/base/Text.h"

std::optional<std::string> ByteReader::ReadLine(bool skipEmptyLines) {
  const auto isControl = [](char c) { return static_cast<unsigned char>(c) < ' '; };
  while (skipEmptyLines && canRead() && isControl(mBuffer[mOffset])) ++mOffset;
  if (!canRead()) return std::nullopt;
  const std::size_t end = std::min(mBuffer.find_first_of("\r\n", mOffset), mBuffer.size());
  std::string line = mBuffer.substr(mOffset, end - mOffset);
  mOffset = end + 1;
  return line;
}

ByteReader::Dictionary ByteReader::ReadDictionary() {
  Dictionary texts;
  while (const std::optional<std::string> line = ReadLine()) {
    if (line->starts_with("//")) continue;
    const std::size_t mark = line->find('=');
    const std::size_t begin = line->find_first_not_of('=', mark);
    if (mark == 0 || mark == std::string::npos || begin == std::string::npos) continue;
    std::string text(engine::Trim(std::string_view(*line).substr(begin)));
    for (std::size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, "\n");
    texts[std::string(engine::Trim(std::string_view(*line).substr(0, mark)))] = std::move(text);
  }
  return texts;
}
