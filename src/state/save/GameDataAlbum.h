#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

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
  std::array<int, 3> GetCollectRandomId();  // set, card, 1
  bool SetPuzzleCollectByPos(int id, int pos, int count);
  int GetPuzzleIntegral() const { return puzzleIntegral; }
  void SavePuzzleIntegral(int num);  // adds points; full ones become cards
  int GetUniversalCard() const { return universalCard; }
  void SaveUniversalCard(int num);  // adds cards, or takes them when below 0

  int GetFestivalCollect();
  void SaveFestivalCollect(int number);
  void AddFestivalCollectByLevel();
  int GetCollectActivityTime() const;  // seconds left
  bool IsDropLevel(int star) const;
};
