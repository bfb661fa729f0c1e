#pragma once

// The kinds of pieces that the pools keep apart. Of two pieces that claim one cell, the one whose kind comes
// first is found.
enum class Pieces {
  jewels,  // coloured ones, random ones, orbs
  bombs,
  Butterflys,
  Dartses,
  fruits,
  lilipads,
  lilipadsHard,
  Snowmans,
  Fossils,
  Feathers,
  Parrots,
  SilverDolls,
  GoldenDolls,
  ColdColas,
  SilverCoinList,
  Pumpkins,
  giftboxs,
  feboxs,
  dirts,
  lilipadStrongs,
  count
};
