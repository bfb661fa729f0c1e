#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What the game tells the log server. Every field travels as text, in the order of Fields; one that nothing
// set travels empty.
struct UserData {
  std::string message;
  std::string version;  // this and the last two are stamped by the sender
  std::string level;
  std::string type;
  std::string id;
  std::string platform;

  struct Field {
    std::string_view name;
    const std::string* text;
  };

  UserData() = default;
  UserData(std::string_view aMessage, std::string_view aType, std::string_view aLevel)
      : message(aMessage), level(aLevel), type(aType) {}
  virtual ~UserData() = default;
  virtual std::vector<Field> Fields() const;
};

// The first start after the installation, and the first start of a day.
struct UserLoginData : UserData {
  std::string fblogin;
  std::string items;

  UserLoginData(std::string_view aMessage, std::string_view aType, std::string_view aLevel,
                std::string_view login)
      : UserData(aMessage, aType, aLevel), fblogin(login) {}
  void SetInfo(std::string_view list) { items = list; }
  std::vector<Field> Fields() const override;
};

// A level begins, with the boosters that were chosen for it.
struct UserStartData : UserData {
  std::string key;
  std::string item1, item2, item3, item4;

  UserStartData() = default;
  UserStartData(std::string_view aMessage, std::string_view aType, std::string_view aKey,
                std::string_view aLevel, const std::array<int, 4>& boosters);
  std::vector<Field> Fields() const override;
};

// A level is won, lost or left.
struct UserEndData : UserData {
  std::string preitem1, preitem2, preitem3, preitem4;
  std::string dtime;  // seconds of play
  std::string step, star, score;
  std::string target1, target2, target3, target4;
  std::string item1, item2, item3, item4, item5, item6, item7, item8;
  std::string first;
  std::string random;
  std::string ad;

  void SetLevel(int number) { level = std::to_string(number); }
  // `targets`: what was still to collect. `items`: how often each booster was used. `firstTry`: 1 on the
  // first attempt.
  void SetUserEndData(std::string_view aType, std::string_view aStep, std::string_view aStar,
                      std::string_view aScore, std::span<const int> targets, std::span<const int> items,
                      int firstTry);
  std::vector<Field> Fields() const override;
};

// The game goes to the background during a level, or comes back.
struct UserPauseData : UserData {
  std::string key;

  std::vector<Field> Fields() const override;
};

// The window that asks for a rating: opened, closed, answered.
struct UserOpinionOpenData : UserData {
  UserOpinionOpenData();
};

struct UserOpinionCancelData : UserData {
  std::string star;

  UserOpinionCancelData();
  std::vector<Field> Fields() const override;
};

struct UserOpinionData : UserData {
  std::string choice;
  std::string star;
  std::string flag;

  UserOpinionData(std::string_view aChoice, std::string_view aFlag);
  std::vector<Field> Fields() const override;
};

// An advert was seen: 1 a banner, 2 between levels, else a video.
struct UserAdData : UserData {
  explicit UserAdData(int kind);
};

struct ErrorData : UserData {
  std::string register_;  // travels as "register"
  std::string season;
  std::string log;

  std::vector<Field> Fields() const override;
};

struct UserPayData : UserData {
  std::string fblogin;
  std::string gold;
  std::string life;
  std::string items;
  std::string money;
  std::string payid;

  UserPayData(std::string_view aMessage, std::string_view aType, std::string_view aLevel,
              std::string_view login)
      : UserData(aMessage, aType, aLevel), fblogin(login) {}
  void SetInfo(std::string_view aGold, std::string_view aLife, std::string_view list, std::string_view aMoney,
               std::string_view aPayid);
  std::vector<Field> Fields() const override;
};

// Items that were spent, and items that were given: "7,100:3,1" is 100 coins and a hammer.
struct Consume : UserData {
  std::string items;

  Consume(int kind, int aLevel, std::string_view list)
      : UserData("Consume", std::to_string(kind), std::to_string(aLevel)), items(list) {}
  std::vector<Field> Fields() const override;
};

struct Output : UserData {
  std::string items;

  Output(int source, int aLevel, std::string_view list)
      : UserData("Output", std::to_string(source), std::to_string(aLevel)), items(list) {}
  std::vector<Field> Fields() const override;
};

// One step of a purchase or of an advert.
struct UserEventStepData : UserData {
  std::string eventname;
  std::string step;
  std::string otherinfo;

  UserEventStepData(std::string_view name, std::string_view aStep, std::string_view info)
      : UserData("Event", "Step", ""), eventname(name), step(aStep), otherinfo(info) {}
  std::vector<Field> Fields() const override;
};

// Who is logged in; kept beside the cloud copy of the save.
struct User {
  std::string userid;
  std::string username;
  std::string email;
};
