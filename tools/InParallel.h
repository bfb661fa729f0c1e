#pragma once

#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <functional>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// One world runs at a time in a process, so tools that use all cores give each task a process of its own.
class InParallel {
 public:
  using Task = std::function<std::string(int index)>;
  using Done = std::function<void(int index, std::optional<std::string> answer)>;  // none: it has crashed

  // Does the tasks 0 to count - 1, so many at a time, and hands over their answers in that order.
  static void Run(int count, int atOnce, const Task& task, const Done& done) {
    InParallel all;
    for (int begun = 0, told = 0; told < count;) {
      while (begun < count && std::ssize(all._running) < atOnce) all.Begin(begun++, task);
      all.Listen();
      for (; all._answers.contains(told); ++told) done(told, std::move(all._answers.extract(told).mapped()));
    }
  }

 private:
  struct Child {
    int index;
    pid_t process;
    int pipe;
    std::string said{};
  };

  void Begin(int index, const Task& task) {
    int ends[2];
    std::fflush(nullptr);
    const pid_t process = pipe(ends) == 0 ? fork() : -1;
    if (process < 0) throw std::runtime_error("no further process can be started");
    if (process == 0) {
      const std::string answer = task(index);
      std::FILE* out = fdopen(ends[1], "w");
      _exit(std::fwrite(answer.data(), 1, answer.size(), out) == answer.size() && std::fclose(out) == 0 ? 0
                                                                                                        : 1);
    }
    close(ends[1]);
    _running.push_back({index, process, ends[0]});
  }

  void Listen() {
    std::vector<pollfd> pipes;
    for (const Child& child : _running) pipes.push_back({child.pipe, POLLIN, 0});
    poll(pipes.data(), pipes.size(), -1);
    for (auto i = std::ssize(pipes) - 1; i >= 0; --i) {
      if (pipes[i].revents != 0 && !Read(_running[i])) _running.erase(_running.begin() + i);
    }
  }

  // False: it has ended.
  bool Read(Child& child) {
    char buffer[4096];
    const ssize_t length = read(child.pipe, buffer, sizeof buffer);
    if (length > 0) return child.said.append(buffer, length), true;
    int status = 1;
    close(child.pipe);
    waitpid(child.process, &status, 0);
    _answers[child.index] = status == 0 ? std::optional(std::move(child.said)) : std::nullopt;
    return false;
  }

  std::vector<Child> _running;
  std::map<int, std::optional<std::string>> _answers;
};
