#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::optional<std::string> ReadFile(const std::filesystem::path& file);

// Whether a written file must outlive a failure of the power. That costs some ten milliseconds, which runs
// that keep nothing save themselves.
enum class Power { MayFail, StaysOn };

// The file holds either all of the new text or all of the old one, whenever the program or the power ends.
// Makes missing folders. What goes wrong is logged.
bool WriteFile(const std::filesystem::path& file, std::string_view text, Power power = Power::MayFail);

// True for names that stay below their folder: no "..", no leading "/", not empty.
bool IsSafeName(std::string_view name);

}  // namespace engine
