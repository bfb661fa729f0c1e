#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Value.h"

// The album of puzzle cards, and the items of the festival. Part of GameData.
class GameDataAlbum {
 public:
  static constexpr int puzzleIntegralFull = 200;  // points that make a universal card

  // A set of cards: puz[0] is 1 once its award was taken, the others once their card is owned.
  struct PuzzleSet {
    int id = 0;
    int openLev = 0;
    int showId = 0;
    int cardType = 0;  // how many cards
    int cardLev = 0;
    std::string award;
    std::vector<int> puz;
  };

  std::map<std::string, PuzzleSet, std::less<>> puzzleCollectDict;  // by set id
  bool IsInitPuzzleCollect = false;
  int puzzleIntegral = 0;  // points for cards that were owned already
  int universalCard = 0;
  int festivalCollect = 0;

  void InitPuzzleCollect();
  std::vector<int> GetCollectOpenedIdList() const;         // the sets whose cards can be drawn
  std::array<int, 3> GetCollectRandomId();                 // set, card, 1; all 0 without an album
  bool SetPuzzleCollectByPos(int id, int pos, int count);  // true: the card is new; position 0 is the award
  int GetPuzzleCollectByPos(int id, int pos) const;
  bool GetPuzzleCollectAwardByPos(int id) const;  // it is complete, and its award waits
  const PuzzleSet* GetPuzzleCollectDictById(int id) const;
  void AddPuzzleCollectRandom(int addNum);  // gives and shows them
  void JustShowGift(std::string_view awardStr);
  void PuzzleIntegralAdd(int level, int num);
  void SavePuzzleIntegral(int num);  // adds points; full ones become cards
  void SaveUniversalCard(int num);   // adds cards, or takes them when below 0

  int GetFestivalCollect();
  void SaveFestivalCollect(int number);
  void AddFestivalCollectByLevel();
  int GetCollectActivityTime() const;  // seconds left
  bool HaveFestivalAdsTimes() const;   // today
  bool IsDropLevel(int star) const;

  // --- Neither the game nor a tool calls these ---
  const Row* GetCollectInfo(std::string_view id) const;  // a set's row of the table
  int GetPuzzleIntegral() const { return puzzleIntegral; }
  int GetUniversalCard() const { return universalCard; }
};
