#include "map/settings/Mail.h"

#include <fmt/format.h>

#include "engine/World.h"
#include "engine/outside/Links.h"

void OpenMail(std::string_view address, std::string_view subject, std::string_view body) {
  using engine::Links;
  if (address.empty()) return;
  engine::links().Open(fmt::format("mailto:{}?subject={}&body={}", address, Links::Encode(subject, true),
                                   Links::Encode(body, true)));
}
