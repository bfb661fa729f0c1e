#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

class Level;

// What flyers do about an objective.
enum class Aim {
  Elsewhere,  // they look among pieces, layers and ghosts
  Block,      // they seek an obstacle that `CountsFor` it
  Never,
};

// How what was cleared reaches its counter in the top bar.
enum class Way {
  Token,    // on an arc
  Carried,  // in a straight line, and plays its last clip there
  AtOnce,   // nothing flies
};

// The token of an objective.
struct TokenLooks {
  std::string clip = "flyTarget_A";  // before it sets off,
  float wait = 0;                    // which it does after so many seconds
  std::string star{};                // a clip of sparkles around it
  std::string effect{};              // a template of its own below "Effects/"; without one it shows the icon,
  std::string picture{};             // or this: a single one, where the icon has several
  engine::Vec3 offset{};             // of its start, from the middle of what was hit
  bool curved = false;               // it swerves, and is slower
  bool flies = true;                 // or lands as soon as it is made
  int Level::* inFlight = nullptr;   // the level counts those that are under way
};

// Something that a level may ask for. The kind of obstacle that yields it says all this in its own file.
struct ObjectiveKind {
  std::string name;
  std::string icon;
  Aim aim = Aim::Elsewhere;
  Way way = Way::Token;
  TokenLooks token{};
  bool isLayer = false;    // lies over or under pieces
  bool countsUp = false;   // is gathered for as long as the moves last
  std::string grownBy{};   // while that objective is open, more of this may come
  std::string metEvent{};  // is told with every count once nothing of it is left
};

// All objectives by name.
class ObjectiveKinds {
 public:
  static ObjectiveKinds& instance();                      // of the running world
  static const ObjectiveKind& Of(std::string_view name);  // exactly so; an unknown one has no icon

  void Add(ObjectiveKind kind);
  const std::map<std::string, ObjectiveKind, std::less<>>& All() const { return _kinds; }

 private:
  std::map<std::string, ObjectiveKind, std::less<>> _kinds;
};
