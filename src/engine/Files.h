#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::optional<std::string> ReadFile(const std::filesystem::path& file);

// The file holds either all of the new text or all of the old one, even when the power fails. Makes missing
// folders. What goes wrong is logged.
bool WriteFile(const std::filesystem::path& file, std::string_view text);

// True for names that stay below their folder: no "..", no leading "/", not empty.
bool IsSafeName(std::string_view name);

}  // namespace engine
