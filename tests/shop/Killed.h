#pragma once

#include <set>

#include "Customer.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"

// Plays, and then begins again from every save that a frame has left: all that a killed game leaves.
// `afterwards` sees each of these players when the rewards that were owed are taken.
inline void KillAtEveryFrame(const std::function<void(Customer&)>& play,
                             const std::function<void(Customer&)>& afterwards) {
  struct Watcher : Component {
    std::function<void()> look;
    void Update() override { look(); }
  };
  std::set<std::string> saves;
  {
    const engine::PrivateFolder folder;
    Customer game(folder.Path());
    Watcher& watcher = SceneObject::Make("Watcher").Add<Watcher>();
    watcher.Object().KeepAcrossScenes();
    watcher.look = [&] {
      if (const auto save = engine::ReadFile(folder / "store")) saves.insert(*save);
    };
    play(game);
    game.world.Step();
  }
  EXPECT_GT(saves.size(), 1u);
  for (const std::string& save : saves) {
    const engine::PrivateFolder left;
    engine::WriteFile(left / "store", save);
    Customer again(left.Path(), kEvening.AddMinutes(1));
    RewardPopups::ShowOwed();
    again.TakeRewards();
    afterwards(again);
  }
}
