#pragma once

#include <string_view>

// Hands a letter to the player's mail program. Without an address nothing happens.
void OpenMail(std::string_view address, std::string_view subject, std::string_view body);
