#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string GZip(std::string_view bytes);
// None for data that is no GZip or grows beyond the limit.
std::optional<std::string> GUnzip(std::string_view zipped, std::size_t limit = 16 << 20);

std::string Base64(std::string_view bytes);
// Forgives blanks, line breaks, missing padding and the letters for web addresses. None for anything else.
std::optional<std::string> FromBase64(std::string_view text);

std::string Md5(std::string_view bytes);  // 32 lower-case hexadecimal digits

}  // namespace engine
