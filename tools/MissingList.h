#pragma once

#include <fmt/format.h>

#include <cstdio>
#include <filesystem>
#include <memory>
#include <string>

#include "engine/scene/Missing.h"

// "0x1234 Animator" becomes "src/pieces/Jewel.cpp:12 Animator".
inline std::string InTheSource(const std::string& look) {
  const std::size_t gap = look.find(' ');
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

// As the tools list it.
inline std::string LineOf(const engine::Missing& missing) {
  constexpr const char* kKinds[] = {"picture", "sound", "clip", "template", "text", "look"};
  return fmt::format("{:9}{}", kKinds[static_cast<int>(missing.kind)],
                     missing.kind == engine::Missing::Kind::Look ? InTheSource(missing.name) : missing.name);
}
