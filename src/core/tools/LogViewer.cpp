#include "core/tools/LogViewer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/ui/Text.h"

void LogViewer::Activated() {
  if (!engine::Log::Shows(engine::LogLevel::Info)) engine::Log::ShowFrom(engine::LogLevel::Info);
  engine::Log::Listen([shown = lines](const engine::LogLine& line) {
    if (!shown) return;
    std::string& text = shown->text;
    text += line.text + "\n";
    while (std::ranges::count(text, '\n') > kLines) text.erase(0, text.find('\n') + 1);
  });
}

void LogViewer::Deactivated() { engine::Log::Listen({}); }
