#include "engine/ui/TextInput.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/ui/UserInterface.h"

namespace engine {
namespace {

bool IsFirstByte(char c) { return (static_cast<unsigned char>(c) & 0xc0) != 0x80; }

}  // namespace

bool TextInput::IsFocused() const { return userInterface().focus == this; }

void TextInput::Focus() {
  if (interactable) userInterface().focus = this;
}

void TextInput::Type(const std::string& keys) {
  const std::string before = text;
  bool submitted = false;
  for (std::size_t at = 0; at < keys.size();) {
    std::size_t next = at + 1;
    while (next < keys.size() && !IsFirstByte(keys[next])) ++next;
    if (keys[at] == '\b') {
      while (!text.empty() && !IsFirstByte(text.back())) text.pop_back();
      if (!text.empty()) text.pop_back();
    } else if (keys[at] == '\n') {
      submitted = true;
    } else if (limit == 0 || std::ranges::count_if(text, IsFirstByte) < limit) {
      text += keys.substr(at, next - at);
    }
    at = next;
  }
  if (text != before) onChanged.Call(Object().Name(), "onChanged", text);
  if (submitted) onSubmitted.Call(Object().Name(), "onSubmitted", text);
}

void TextInput::LateUpdate() {
  if (label) label->text = text;
  if (hint) hint->SetActive(text.empty() && !IsFocused());
}

}  // namespace engine
