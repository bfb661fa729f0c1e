/*
 * Keeps a set of what was asked for and not found, so a repeated note is dropped and the listener
 * hears only the first. For an unset look the calling address serves as its name. Turning that
 * address into a source line takes an outside program, so this waits until Describe is called.
 */
#include "engine/scene/Missing.h"

#include <dlfcn.h>
#include <fmt/format.h>

#include <cstdio>
#include <filesystem>
#include <memory>

#include "engine/scene/Ref.h"
#include "engine/scene/WorldValue.h"

namespace engine {
namespace {

const WorldValue<std::set<Missing>> all;
const WorldValue<std::set<const char*>> callers;
void (*onNote)(const Missing&) = nullptr;

// As addr2line wants it.
std::ptrdiff_t PlaceInProgram(const char* code) {
  // The load base is taken off: code at 0x5234 in a program loaded at 0x4000 gives 0x1234. An
  // address in no loaded object gives 0.
  Dl_info program{};
  return dladdr(code, &program) ? code - static_cast<const char*>(program.dli_fbase) : 0;
}

// "0x1234 Animator" becomes "src/pieces/Jewel.cpp:12 Animator".
std::string InTheSource(const std::string& look) {
  const std::size_t gap = look.find(' ');
  // The link is resolved here because inside the command /proc/self would mean addr2line's own
  // process.
  const std::string command =
      fmt::format("addr2line -e /proc/{}/exe {}", std::filesystem::read_symlink("/proc/self").string(),
                  look.substr(0, gap));
  const std::unique_ptr<FILE, int (*)(FILE*)> lines(popen(command.c_str(), "r"), pclose);
  char text[512] = "";
  if (!lines || !std::fgets(text, sizeof text, lines.get())) return look;
  const std::string_view line = text;
  const std::size_t begin = line.find("src/");
  if (begin == line.npos) return look;
  return std::string(line.substr(begin, line.find_first_of(" \n", begin) - begin)) + look.substr(gap);
}

}  // namespace

bool Missing::Note(Kind kind, std::string_view name) {
  const auto [noted, isNew] = all->insert({kind, std::string(name)});
  if (isNew && onNote) onNote(*noted);
  return isNew;
}

void Missing::Listen(void (*listener)(const Missing&)) { onNote = listener; }

std::string Missing::Describe() const {
  constexpr const char* kKinds[] = {"picture", "sound", "clip", "template", "text", "look"};
  return fmt::format("{:9}{}", kKinds[static_cast<int>(kind)], kind == Kind::Look ? InTheSource(name) : name);
}

const std::set<Missing>& Missing::All() { return all; }

// An arrow takes no argument that could tell its line, but the address it was called from does.
void NoteUnsetLook(const std::type_info& type) {
  // A return address lies just after the call; one byte back is still inside it, so the line found
  // is the call's.
  const char* caller = static_cast<const char*>(__builtin_return_address(0)) - 1;
  if (!callers->insert(caller).second) return;
  Missing::Note(Missing::Kind::Look, fmt::format("{:#x} {}", PlaceInProgram(caller), TypeName(type)));
}

}  // namespace engine
