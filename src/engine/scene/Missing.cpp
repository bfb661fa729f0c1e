#include "engine/scene/Missing.h"

#include <dlfcn.h>
#include <fmt/format.h>

#include "engine/scene/Ref.h"
#include "engine/scene/WorldValue.h"

namespace engine {
namespace {

const WorldValue<std::set<Missing>> all;
const WorldValue<std::set<const char*>> callers;

// As addr2line wants it.
std::ptrdiff_t PlaceInProgram(const char* code) {
  Dl_info program{};
  return dladdr(code, &program) ? code - static_cast<const char*>(program.dli_fbase) : 0;
}

}  // namespace

bool Missing::Note(Kind kind, std::string_view name) { return all->insert({kind, std::string(name)}).second; }

const std::set<Missing>& Missing::All() { return all; }

// An arrow takes no argument that could tell its line, but the address it was called from does.
void NoteUnsetLook(const std::type_info& type) {
  const char* caller = static_cast<const char*>(__builtin_return_address(0)) - 1;
  if (!callers->insert(caller).second) return;
  Missing::Note(Missing::Kind::Look, fmt::format("{:#x} {}", PlaceInProgram(caller), TypeName(type)));
}

}  // namespace engine
