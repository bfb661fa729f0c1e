#include "engine/device/EndSignals.h"

#include <csignal>
#include <initializer_list>

namespace engine {
namespace {

volatile std::sig_atomic_t asked = 0;  // signals reach the process, not a world

}  // namespace

void HearEndSignals() {
  for (const int signal : {SIGHUP, SIGINT, SIGTERM}) {
    struct sigaction now{};
    sigaction(signal, nullptr, &now);
    if (now.sa_handler != SIG_DFL) continue;
    now.sa_handler = [](int) { asked = 1; };
    now.sa_flags = SA_RESTART;
    sigaction(signal, &now, nullptr);
  }
  std::signal(SIGPIPE, SIG_IGN);  // the log may lose its reader, as when a terminal is closed
}

bool IsAskedToEnd() { return asked != 0; }

}  // namespace engine
