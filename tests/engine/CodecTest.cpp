#include <gtest/gtest.h>

#include "engine/base/Codec.h"
#include "engine/base/Signature.h"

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

TEST(Signature, AStoreMaySignWithEitherDigest) {
  constexpr const char* kKey =
      "MIGfMA0GCSqGSIb3DQEBAQUAA4GNADCBiQKBgQCXHyMdrP96y2obpaFm+F/RNAMoCZbsS+wMopaIR8etNTdxhmhIn3"
      "ztOvA7sscdyLcpBjSbzbadO9br85WmOBUcxm5l8eDv59KIBR1xyUekP6ME6szDnaaN2GcPbYpnvhmsIT4cSQMXwAjy"
      "7fdBVMSCl5KPmFul6s0jfx5v8CG7xQIDAQAB";
  constexpr const char* kSigned[] = {
      "iUFuY493LHfYeohgyLKKtuFCW61qgdmQL69TkEwMAcDZz1kVkoL6johT8RlBKepju9pEBTj6rqmqRKl2jrBQiPA6dd"
      "YRgxRSEWKsgkeQfOHxCvX0xW5uEIrqctFsOBv0Pq4OB9C067jwnQL/CbE+68y5jT8/RFULCnTgVlP38iw=",
      "A0pik/7OrXEvHSfae97O2CGjpdNdU5gUqEMYPyZHUEw694pNhVjK0sUZMyb73ZfOszPZpQpKXy8O3V08LNnbBo0Brs"
      "y+5cF45oC0IRl5w2RUvmsmNqw+TdjqCYQwsEIw8XVRdOZH0Ot2tt60WZkM9gANq5yUPWjkBcKasZUj3N0="};
  for (const char* signature : kSigned) {
    EXPECT_TRUE(IsSignedBy("a receipt", signature, kKey));
    EXPECT_FALSE(IsSignedBy("another", signature, kKey));
  }
}

}  // namespace engine
