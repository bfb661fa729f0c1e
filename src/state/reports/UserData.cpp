/*
 * Fills the records for the log server and lists their fields by name. Constructors and setters
 * turn numbers into text, and Fields then gives the sender name and text pairs without its knowing
 * the concrete type. Each override puts its own fields behind the six shared ones. Some records
 * read the opened level or the star rating from the global state while they are built, so they
 * show the moment of construction.
 */
#include "state/reports/UserData.h"

#include <algorithm>

#include "play/GameManager.h"
#include "state/EnumAll.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

using Fields = std::vector<UserData::Field>;

// Takes the base list by value, so it can grow and be returned. A login record ends up with eight
// fields: the six shared ones, then fblogin and items.
Fields After(Fields base, std::initializer_list<UserData::Field> own) {
  base.insert(base.end(), own);
  return base;
}

}  // namespace

// The pairs point into this record and copy no text. They hold only while the record lives, but
// show a version, id or platform that is stamped after the call.
Fields UserData::Fields() const {
  return {{"message", &message}, {"version", &version}, {"level", &level},
          {"type", &type},       {"id", &id},           {"platform", &platform}};
}

Fields UserLoginData::Fields() const {
  return After(UserData::Fields(), {{"fblogin", &fblogin}, {"items", &items}});
}

// `boosters` is read by position: the first number becomes item1, the fourth item4.
UserStartData::UserStartData(std::string_view aMessage, std::string_view aType, std::string_view aKey,
                             std::string_view aLevel, const std::array<int, 4>& boosters)
    : UserData(aMessage, aType, aLevel),
      key(aKey),
      item1(std::to_string(boosters[0])),
      item2(std::to_string(boosters[1])),
      item3(std::to_string(boosters[2])),
      item4(std::to_string(boosters[3])) {}

Fields UserStartData::Fields() const {
  return After(UserData::Fields(),
               {{"key", &key}, {"item1", &item1}, {"item2", &item2}, {"item3", &item3}, {"item4", &item4}});
}

// Fills the part of the record that the caller knows. The level, dtime and ad are not touched
// here; SendUserEndDataToWeb adds the last two.
void UserEndData::SetUserEndData(std::string_view aType, std::string_view aStep, std::string_view aStar,
                                 std::string_view aScore, std::span<const int> targets,
                                 std::span<const int> items, int firstTry) {
  // A level that was left reports 0 for steps, stars and score, whatever was passed in.
  const bool left = aType == "Exit" || aType == "Quit";
  type = aType;
  step = left ? "0" : aStep;
  star = left ? "0" : aStar;
  score = left ? "0" : aScore;
  first = std::to_string(firstTry);
  const std::array counters{&target1, &target2, &target3, &target4};
  // Targets of 5 and -1 become "5" and "0", and the two unused fields become empty. If the level
  // was left, the first two are "0". Empty thus means no such target, and "0" nothing to collect.
  for (std::size_t i = 0; i < counters.size(); ++i)
    *counters[i] = i >= targets.size() ? "" : std::to_string(left ? 0 : std::max(0, targets[i]));
  const std::array uses{&item1, &item2, &item3, &item4, &item5, &item6, &item7, &item8};
  // Uses beyond the eighth are dropped. With fewer than eight the remaining fields keep their
  // text, unlike the targets above.
  for (std::size_t i = 0; i < std::min(uses.size(), items.size()); ++i) *uses[i] = std::to_string(items[i]);

  const Ref<GameManager> game = GameManager::current;
  // Without the record of the level's start the preitem fields stay as they are.
  if (!game || !game->UserLevelStart) return;
  const UserStartData& start = *game->UserLevelStart;
  // The boosters chosen at the start are repeated here, so the end record can be read without the
  // start record.
  preitem1 = start.item1, preitem2 = start.item2, preitem3 = start.item3, preitem4 = start.item4;
}

Fields UserEndData::Fields() const {
  return After(UserData::Fields(), {{"preitem1", &preitem1},
                                    {"preitem2", &preitem2},
                                    {"preitem3", &preitem3},
                                    {"preitem4", &preitem4},
                                    {"dtime", &dtime},
                                    {"step", &step},
                                    {"star", &star},
                                    {"score", &score},
                                    {"target1", &target1},
                                    {"target2", &target2},
                                    {"target3", &target3},
                                    {"target4", &target4},
                                    {"item1", &item1},
                                    {"item2", &item2},
                                    {"item3", &item3},
                                    {"item4", &item4},
                                    {"item5", &item5},
                                    {"item6", &item6},
                                    {"item7", &item7},
                                    {"item8", &item8},
                                    {"first", &first},
                                    {"random", &random},
                                    {"ad", &ad}});
}

Fields UserPauseData::Fields() const { return After(UserData::Fields(), {{"key", &key}}); }

UserOpinionOpenData::UserOpinionOpenData()
    : UserData("Opinion", "Open", std::to_string(GameData::instance()->openedLevel)) {}

// Carries the StarLevel that the settings hold when the record is made.
UserOpinionCancelData::UserOpinionCancelData()
    : UserData("Opinion", "Cancel", std::to_string(GameData::instance()->openedLevel)),
      star(std::to_string(Configure::instance()->StarLevel)) {}

UserOpinionData::UserOpinionData(std::string_view aChoice, std::string_view aFlag)
    : UserData("Opinion", "Opinion", std::to_string(GameData::instance()->openedLevel)),
      choice(aChoice),
      star(std::to_string(Configure::instance()->StarLevel)),
      flag(aFlag) {}

Fields UserOpinionCancelData::Fields() const { return After(UserData::Fields(), {{"star", &star}}); }

Fields UserOpinionData::Fields() const {
  return After(UserData::Fields(), {{"choice", &choice}, {"star", &star}, {"flag", &flag}});
}

// Any kind other than 1 and 2, 0 included, is reported as "Video".
UserAdData::UserAdData(int kind)
    : UserData("Ad",
               kind == 1   ? "Banner"
               : kind == 2 ? "Insert"
                           : "Video",
               std::to_string(GameData::instance()->openedLevel)) {}

// The member has a trailing underscore because `register` is a reserved word in C++; the name that
// travels has none.
Fields ErrorData::Fields() const {
  return After(UserData::Fields(), {{"register", &register_}, {"season", &season}, {"log", &log}});
}

// Copies each view into a string of the record, so callers may pass temporaries. All five
// parameters have the same type, so the compiler does not notice swapped arguments.
void UserPayData::SetInfo(std::string_view aGold, std::string_view aLife, std::string_view list,
                          std::string_view aMoney, std::string_view aPayid) {
  gold = aGold;
  life = aLife;
  items = list;
  money = aMoney;
  payid = aPayid;
}

Fields UserPayData::Fields() const {
  return After(UserData::Fields(), {{"fblogin", &fblogin},
                                    {"gold", &gold},
                                    {"life", &life},
                                    {"items", &items},
                                    {"money", &money},
                                    {"payid", &payid}});
}

// What was spent and what was given have the same fields; the message tells them apart. The type
// holds the kind of level here, and the source in Output.
Fields Consume::Fields() const { return After(UserData::Fields(), {{"items", &items}}); }

Fields Output::Fields() const { return After(UserData::Fields(), {{"items", &items}}); }

// The shared level field travels empty, since the constructor passes "" for it.
Fields UserEventStepData::Fields() const {
  return After(UserData::Fields(), {{"eventname", &eventname}, {"step", &step}, {"otherinfo", &otherinfo}});
}
