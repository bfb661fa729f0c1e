#pragma once

#include <string>
#include <string_view>

namespace engine {

// Keys and signatures are Base64; a public key is in the DER form that stores hand out.

std::string MakePrivateKey();
std::string PublicKeyOf(std::string_view privateKey);  // empty for what is no key
std::string Sign(std::string_view text, std::string_view privateKey);
bool IsSignedBy(std::string_view text, std::string_view signature, std::string_view publicKey);

}  // namespace engine
