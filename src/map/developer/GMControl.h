#pragma once

#include "map/developer/DeveloperControls.h"

// The developer panel: goods, events, levels, the clock, and the switches that the cloud would set.
class GMControl : public DeveloperControls {
 public:
  // --- Goods and events ---

  Entry CollectIdText, CollectPosText, CollectAddNumText, CollecJFNumText, UniversalCardNumText,
      DragonNumText;

  void OnClick_AddMoney();  // and a streak of ten wins
  void OnClick_AddPirate();
  void OnClick_AddCollect();
  void AddPigCoinFull();
  void AddAllTask();
  void AddPuzzleCollect();
  void AddPuzzleCollectRandom();
  void AddPuzzleCollectJF();
  void AddUniversalCard();
  void DragonPassLevel();

  // --- The running level ---

  Tick m_LevelToolToggle;

  void OnClick_LevelToolToggle(bool on);
  void PassLevel();
  void FailLevel();

  // --- The clock ---

  Tick m_TimestampToggle;
  Look<engine::Text> m_TimestampText;

  void OnClick_TimestampToggle(bool on);
  void
  DayTimestampBtnClick();  // with the test clock a day ahead; without it the offers of the day begin anew

  // --- Switches: GMSwitches.cpp ---

  struct Switch {
    std::string_view button, entry, display;  // the names of its controls
    std::string_view name;
    int Configure::* value;
    bool stored = true;  // until the cloud says otherwise
    void (*then)(Configure&) = nullptr;
  };
  static std::span<const Switch> Switches();
  static void Override(const Switch& which, const Entry& entry);

 protected:
  void Started() override;

 private:
  void GiveCards(int set, int position, int count);
};

void BuildDeveloperPanel(SceneObject& window);
