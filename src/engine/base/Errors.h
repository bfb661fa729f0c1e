#pragma once

#include <exception>
#include <string>

#include "engine/base/Log.h"

namespace engine {

// The text of the exception that is being handled.
inline std::string ErrorText() {
  try {
    throw;
  } catch (const std::exception& error) {
    return error.what();
  } catch (...) {
    return "unknown error";
  }
}

// Calls game code: an error ends only that call and is logged with who and what it was.
template <class Action>
void Guarded(const std::string& who, const char* what, const Action& action) {
  try {
    action();
  } catch (...) {
    Log::Error("{}: {}: {}", who, what, ErrorText());
  }
}

}  // namespace engine
