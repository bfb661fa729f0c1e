#pragma once

// The codes of a level's `MapTop`: what lies over a cell and its piece.
namespace cover {

constexpr int kNone = 0;
constexpr int kMostReinforcement = 3;  // 1 to 3: its lives
constexpr int kClouds1 = 4, kClouds2 = 5, kClouds3 = 9;
constexpr int kTile = 10;
constexpr int kJam = 14;
constexpr int kCurtain = 20;    // plus the reinforcement below it
constexpr int kLaidTile = 961;  // one that the map of cells has asked for
constexpr int kBlind = 2181;

constexpr bool IsReinforcement(int code) { return code >= 1 && code <= kMostReinforcement; }
constexpr bool IsCurtain(int code) { return code >= kCurtain && code <= kCurtain + kMostReinforcement; }

// Pieces fall and match below these.
constexpr bool LetsPiecesPass(int code) {
  return code == kClouds1 || code == kClouds2 || code == kClouds3 || code == kTile || code == kJam;
}

// Nobody finds the piece below a reinforcement, be there a curtain over it or not.
constexpr bool HidesPiece(int code) { return IsReinforcement(code) || IsReinforcement(code - kCurtain); }

// Nothing aims at a cell below these.
constexpr bool IsShut(int code) { return code >= kCurtain; }

// A hit on the piece goes to the cover instead; a curtain swallows it.
constexpr bool TakesHits(int code) { return !IsShut(code) || code == kLaidTile || code == kBlind; }

}  // namespace cover
