#include "engine/base/Signature.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/x509.h>

#include <algorithm>
#include <array>
#include <memory>

#include "engine/base/Codec.h"

namespace engine {
namespace {

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Digest = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Room(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

Key ReadPrivate(std::string_view text) {
  const std::string seed = FromBase64(text).value_or("");
  return {EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, Bytes(seed), seed.size()), EVP_PKEY_free};
}

Key ReadPublic(std::string_view text) {
  const std::string der = FromBase64(text).value_or("");
  const unsigned char* at = Bytes(der);
  return {d2i_PUBKEY(nullptr, &at, static_cast<long>(der.size())), EVP_PKEY_free};
}

}  // namespace

std::string MakePrivateKey() {
  std::string seed(32, '\0');
  return RAND_bytes(Room(seed), static_cast<int>(seed.size())) == 1 ? Base64(seed) : std::string();
}

std::string PublicKeyOf(std::string_view privateKey) {
  const Key key = ReadPrivate(privateKey);
  if (!key) return {};
  std::string der(static_cast<std::size_t>(i2d_PUBKEY(key.get(), nullptr)), '\0');
  unsigned char* at = Room(der);
  i2d_PUBKEY(key.get(), &at);
  return Base64(der);
}

std::string Sign(std::string_view text, std::string_view privateKey) {
  const Key key = ReadPrivate(privateKey);
  const Digest digest(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  std::string signature(64, '\0');
  std::size_t size = signature.size();
  const bool done = key && EVP_DigestSignInit(digest.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
                    EVP_DigestSign(digest.get(), Room(signature), &size, Bytes(text), text.size()) == 1;
  return done ? Base64(signature) : std::string();
}

// A key doesn't tell by which digest its store signs. Some have kept SHA-1.
bool IsSignedBy(std::string_view text, std::string_view signature, std::string_view publicKey) {
  const Key key = ReadPublic(publicKey);
  const std::string bytes = FromBase64(signature).value_or("");
  const EVP_MD* const usual = nullptr;
  return key && std::ranges::any_of(std::array{usual, EVP_sha1()}, [&](const EVP_MD* kind) {
           const Digest digest(EVP_MD_CTX_new(), EVP_MD_CTX_free);
           return EVP_DigestVerifyInit(digest.get(), nullptr, kind, nullptr, key.get()) == 1 &&
                  EVP_DigestVerify(digest.get(), Bytes(bytes), bytes.size(), Bytes(text), text.size()) == 1;
         });
}

}  // namespace engine
