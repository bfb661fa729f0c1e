/*
 * A fixed table that gives each kind of daily task a log name and a picture. Code finds an entry
 * by its position, and the table's length follows from its entries.
 */
#pragma once

#include <iterator>
#include <string_view>

// What a daily task can ask for. The place in this list, from 1, is its number in `taskdb` and in its text's
// key, IDS_COMMON_TASKS_INFO_1. Whoever sees it happen calls `AddTasksNumList(number, 1)`.
struct TaskKind {
  std::string_view name;  // for the log
  // Not unique: "lines" and "rockets" share one picture, as do "bombs" and "bomb boosters", so a
  // picture cannot identify a kind.
  std::string_view picture;
};

// Numbers start at 1 and the array at 0: task 6, "lines", is kTaskKinds[5]. Add new kinds at the
// end, because an insertion or a swap would give later tasks another number and another text.
inline constexpr TaskKind kTaskKinds[] = {{"red jewels", "jewels/jewel_red"},
                                          {"yellow jewels", "jewels/jewel_yellow"},
                                          {"green jewels", "jewels/jewel_green"},
                                          {"blue jewels", "jewels/jewel_blue"},
                                          {"pink jewels", "jewels/jewel_pink"},
                                          {"lines", "jewels/common_line_lying"},
                                          {"bombs", "jewels/common_bomb"},
                                          {"orbs", "jewels/orb"},
                                          {"levels won", "ui/star_full"},
                                          {"levels played", "ui/map"},
                                          {"pairs of specials", "tasks/pair"},
                                          {"boosters", "shop/bag"},
                                          {"videos", "ui/video"},
                                          {"hard levels won", "ui/crown"},
                                          {"hard levels played", "map/key"},
                                          {"coins spent", "ui/coins"},
                                          {"hammers", "ui/hammer"},
                                          {"rockets", "jewels/common_line_lying"},
                                          {"bomb boosters", "jewels/common_bomb"},
                                          {"shuffles", "ui/shuffle"},
                                          {"five more moves", "ui/five_moves"}};
// Also the highest valid task number, now 21; it grows with the table.
inline constexpr int kTaskKindNumber = std::size(kTaskKinds);
