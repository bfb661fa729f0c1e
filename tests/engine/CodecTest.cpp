#include <gtest/gtest.h>

#include "engine/base/Codec.h"

namespace engine {

TEST(Codec, GZipKeepsALimit) {
  const std::string text(100000, 'x');
  EXPECT_EQ(GUnzip(GZip(text)), text);
  EXPECT_EQ(GUnzip(GZip(text), 99999), std::nullopt);
  EXPECT_EQ(GUnzip(GZip(text).substr(0, 20)), std::nullopt);
  EXPECT_EQ(GUnzip("no zip"), std::nullopt);
}

TEST(Codec, Base64ForgivesWhatPeersDo) {
  for (const std::string bytes : {"", "a", "ab", "abc", "\xFB\xFF\xFE"})
    EXPECT_EQ(FromBase64(Base64(bytes)), bytes);
  EXPECT_EQ(Base64("ab"), "YWI=");
  EXPECT_EQ(FromBase64(" YW\r\nI"), "ab");
  EXPECT_EQ(FromBase64("-__-"), "\xFB\xFF\xFE");
  EXPECT_EQ(FromBase64("YW*I"), std::nullopt);
  EXPECT_EQ(FromBase64("Y"), std::nullopt);
}

TEST(Codec, Md5) { EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e"); }

}  // namespace engine
