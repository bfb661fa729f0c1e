// One player with one or two devices, on which everything happens in any order, and a reckoning beside the
// game of what a log-in may cost. SOAK=2000 plays that many lives, and SOAK_FROM=29 begins with that one.
#include <fmt/format.h>

#include <cstdlib>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "services/Adverts.h"
#include "services/social/Account.h"
#include "shop/Customer.h"
#include "state/cloud/CloudCopy.h"
#include "state/save/SavedFields.h"
#include "support/Log.h"

namespace {

using engine::Json;
namespace fs = std::filesystem;

// What a log-in weighs. A piggy bank and a first purchase are never taken back by one.
using Holdings = std::map<std::string, std::string, std::less<>>;

bool IsWeighed(const SavedField& field) {
  return !field.storeOnly && !field.keepsLarger && field.key != Configure::first_pay;
}

Holdings HeldHere() {
  Holdings held;
  for (const SavedField& field : SavedFields()) {
    if (!IsWeighed(field)) continue;
    held[std::string(field.key)] = field.text
                                       ? engine::store().GetText(field.key)
                                       : std::to_string(engine::store().GetInt(field.key, field.first));
  }
  return held;
}

Holdings HeldBy(const Json& copy) {
  Holdings held;
  for (const SavedField& field : SavedFields()) {
    if (IsWeighed(field)) held[std::string(field.key)] = copy[field.key].Text();
  }
  return held;
}

const std::string kFirstPay(Configure::first_pay);

int LevelOf(const Holdings& held) { return engine::ToInt(held.at("opened_level")); }

std::string Difference(const Holdings& before, const Holdings& after) {
  std::string text;
  for (const auto& [key, value] : before) {
    if (after.at(key) != value) text += fmt::format(" {} {}->{}", key, value, after.at(key));
  }
  return text;
}

using Files = std::map<fs::path, std::string>;

Files FilesIn(const fs::path& folder) {
  Files files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.is_regular_file()) files[entry.path()] = *engine::ReadFile(entry.path());
  }
  return files;
}

// Tells of each write just before it reaches the server, and just after.
class Witness : public engine::Cloud {
 public:
  Witness(engine::Cloud& cloud, std::function<void()> look) : _cloud(cloud), _look(std::move(look)) {}

  engine::Answer<engine::Reply> Check() override { return _cloud.Check(); }
  engine::Answer<engine::Reply> SetDefaults(Json values) override { return _cloud.SetDefaults(values); }
  engine::Answer<engine::Reply> Fetch() override { return _cloud.Fetch(); }
  void Activate() override { _cloud.Activate(); }
  std::string Value(std::string_view key) const override { return _cloud.Value(key); }
  std::vector<std::string> Keys() const override { return _cloud.Keys(); }
  void LogEvent(std::string name, Json parameters) override { _cloud.LogEvent(name, parameters); }
  void SetAnalyticsConsent(bool, bool) override {}
  engine::Answer<engine::CloudUser> SignIn(std::string token) override { return _cloud.SignIn(token); }
  void SignOut() override { _cloud.SignOut(); }
  engine::Answer<engine::Reply> InstallationToken(bool fresh) override {
    return _cloud.InstallationToken(fresh);
  }
  engine::Answer<engine::Reply> Read(std::string path) override { return _cloud.Read(path); }
  engine::Answer<engine::Reply> Write(std::string path, Json value) override {
    return Watched([&] { return _cloud.Write(path, value); });
  }
  engine::Answer<engine::Reply> Update(std::string path, Json members) override {
    return Watched([&] { return _cloud.Update(path, members); });
  }

 private:
  template <class Call>
  engine::Answer<engine::Reply> Watched(Call write) {
    _look();
    const auto answer = write();
    _look();
    return answer;
  }

  engine::Cloud& _cloud;
  std::function<void()> _look;
};

struct Device {
  std::string name;
  int seen = 0;   // the state of the copy with which it last agreed; 0: none yet
  Holdings held;  // at that time
};

class Life {
 public:
  Life(unsigned seed, int devices) : _dice(seed), _devices{{"a"}, {"b"}} {
    _devices.resize(static_cast<std::size_t>(devices));
    const Json settings =
        Json::Object({{"local", Json::Object({{"cloud_folder", (_folder / "cloud").string()}})}});
    for (const Device& device : _devices)
      engine::WriteFile(_folder / device.name / "settings.json", settings.Write(), engine::Power::StaysOn);
  }

  void Live() {
    for (int visit = 0; visit < 9 && !testing::Test::HasFailure(); ++visit)
      Visit(_devices[static_cast<std::size_t>(_dice.Range(0, static_cast<int>(_devices.size())))]);
  }
  const std::string& Story() const { return _story; }

 private:
  struct Killed {};

  // --- The copy ---

  fs::path CopyFile() const { return _folder / "cloud/messages/player.json"; }

  void LookAtCopy() {
    std::string text = engine::ReadFile(CopyFile()).value_or("");
    if (text == _copyText) return;
    _copyText = std::move(text);
    const Json copy = Json::Parse(_copyText);
    _copy = HeldBy(copy);
    _copy[kFirstPay] = copy[Configure::first_pay].Text();
    if (_copy != std::exchange(_lastCopy, _copy)) ++_copyState;
    _copy.erase(kFirstPay);
  }

  // --- Time ---

  void Look() {
    if (_untilKill > 0 && --_untilKill == 0) _left = FilesIn(_folder.Path());
  }

  void Pass(Customer& me, double seconds) {
    for (int frame = 0; frame < seconds * 60; ++frame) {
      me.world.Step();
      Look();
      if (!_left.empty()) throw Killed();
      LookAtCopy();
      if (me.player.IsReconciled) Agree();
    }
  }

  void Agree() {
    if (HeldHere() == _copy) *_device = {_device->name, _copyState, _copy};
  }

  // --- A visit ---

  void Visit(Device& device) {
    _device = &device;
    _story += fmt::format("\n{}:", device.name);
    _untilKill = _dice.Chance(0.5f) ? _dice.Range(1, _dice.Chance(0.5f) ? 60 : 600) : 0;
    _left.clear();
    const int copyBefore = _copyState;
    Holdings before;
    _hasLoggedIn = false;
    {
      Customer me(_folder / device.name);
      Witness cloud(*engine::services().cloud, [this] { Look(); });
      engine::services().cloud = &cloud;
      if (me.player.firstLoading == 0) me.player.SaveFirstLoading(1);
      before = HeldHere();
      try {
        if (_dice.Chance(0.5f)) LogIn(me);
        for (int deeds = _dice.Range(1, 8); deeds > 0 && !testing::Test::HasFailure(); --deeds) {
          Do(me);
          Pass(me, _dice.Chance(0.5f) ? 0.02 : 0.3);
        }
      } catch (const Killed&) {
      }
    }
    if (!_left.empty()) {
      _story += " KILLED";
      fs::remove_all(_folder / "cloud");
      fs::remove_all(_folder / device.name);
      for (const auto& [file, text] : _left) engine::WriteFile(file, text, engine::Power::StaysOn);
    }
    LookAtCopy();
    if (!_hasLoggedIn) return;
    Customer after(_folder / device.name);  // nobody has touched anything since
    if (_copyState != copyBefore || HeldHere() != before) Agree();
  }

  void Do(Customer& me) {
    GameData& player = me.player;
    const int number = _dice.Range(1, 5000);
    switch (_dice.Range(0, 13)) {
      case 0:
        _story += " buys";
        Purchaser::current()->InitPurchaser();
        Pass(me, 0.3);
        Purchaser::current()->BuyProduct("coins1000");
        Pass(me, 0.5);
        break;
      case 1:
        _story += fmt::format(" claims({})", number);
        Rewards::Grant(fmt::format("1#1:9#{}", number), EnumAll::OutputType::dailySign);
        break;
      case 2: {
        _story += " wins";
        const int level = player.openedLevel;
        player.SaveWinbuffCoin(player.winbuffCoin + 1);
        player.EarnPlayerCoin(number % 50);
        player.SaveLevelStatistics(level, number, 1 + number % 3, true);
        player.SaveOpendedLevel(level + 1);
        player.SaveGameDataToCloud(Configure::game_info, player.GameInfoDataString());
        break;
      }
      case 3:
        _story += " loses";
        player.SaveWinbuffCoin(0);
        break;
      case 4:
        _story += fmt::format(" spends({})", std::min(number, player.playerCoin));
        player.SpendPlayerCoin(std::min(number, player.playerCoin));
        break;
      case 5:
        _story += " hammers";
        player.SaveRowBreaker(std::max(0, player.rowBreaker - 1));
        break;
      case 6:
        _story += " network";
        engine::device().network =
            engine::device().IsOnline() ? engine::Device::Network::None : engine::Device::Network::Local;
        break;
      case 7:
        _story += " fails";
        Outside().orders.failNext.cloud = number % 4;
        break;
      case 8:
        _story += " logs out";
        if (Account::IsLoggedIn()) Account::Instance()->CallSocialLogout();
        break;
      default:
        if (Account::IsLoggedIn()) break;
        LogIn(me);
    }
  }

  void LogIn(Customer& me) {
    const Holdings here = HeldHere(), there = _copy;
    const Side kept = Outcome(here);
    _story += " logs in";
    _hasLoggedIn = true;
    Account::Instance()->SocialLoginButtonClick();
    Pass(me, 8);
    if (Account::IsLoggedIn()) {
      const bool isHere = kept == Side::Here || (kept == Side::Either && HeldHere() == here);
      EXPECT_EQ(Difference(isHere ? here : there, HeldHere()), "");
      EXPECT_EQ(Difference(isHere ? here : there, _copy), "") << "in the cloud";
    } else {
      _story += "(in vain)";
      EXPECT_EQ(Difference(here, HeldHere()), "");
    }
    while (SceneObject::Find("FbLogin(Clone)") || SceneObject::Find("FbLoginFail(Clone)")) {
      engine::Hand().Back();
      Pass(me, 0.5);
    }
  }

  // The law: what only one side has changed is kept. Else the further game wins, and then the copy. Two games
  // that have never met may go either way.
  enum class Side { Here, There, Either };
  Side Outcome(const Holdings& here) const {
    if (_copyText.empty() || _device->seen == _copyState) return Side::Here;
    if (_device->seen > 0 && _device->held == here) return Side::There;
    if (LevelOf(here) < 2 || LevelOf(_copy) > LevelOf(here)) return Side::There;
    if (LevelOf(_copy) < LevelOf(here)) return Side::Here;
    return _device->seen > 0 ? Side::There : Side::Either;
  }

  engine::PrivateFolder _folder;
  engine::Random _dice;
  std::vector<Device> _devices;
  Device* _device = nullptr;
  std::string _copyText, _story;
  Holdings _copy, _lastCopy;
  int _copyState = 0;         // counts up
  bool _hasLoggedIn = false;  // in this visit
  int _untilKill = 0;         // frames and writes
  Files _left;                // by the kill
};

int Wish(const char* name, int otherwise) {
  const char* wish = std::getenv(name);
  return wish ? std::max(1, std::atoi(wish)) : otherwise;
}

TEST(LogIn, CostsNothingThatOnlyOneDeviceHasChanged) {
  const int first = Wish("SOAK_FROM", 1), lives = Wish("SOAK", 40);
  for (int seed = first; seed < first + lives && !HasFailure(); ++seed) {
    Life life(static_cast<unsigned>(seed), 1 + seed % 2);
    life.Live();
    if (HasFailure()) ADD_FAILURE() << "SOAK_FROM=" << seed << life.Story();
  }
}

}  // namespace
