#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"
#include "pieces/CellNumber.h"
#include "pieces/Pieces.h"

namespace engine {
class Animator;
class Sprite;
}  // namespace engine

class Bomb;
class Butterfly;
class Feather;
class Fossil;
class Level;
class Parrot;
class Pumpkin;
class SilverCoin;
class Snowman;
struct DropLocation;

// One hit on a piece. A caller names what differs from the plain hit of a match.
struct JewelHit {
  Ref<Jewel> target{};  // the piece that caused the hit: the special that fired, or the partner of a swap
  float delay = 0;      // seconds until the hit; 0: it comes in the next frame
  bool is_double_click = false;    // a double tap; locked pieces ignore it
  bool is_movebomb_click = false;  // the hit passes by the lock of the piece
  bool is_effect_hit = false;      // a blast, not a match
  // What hits: `Hit::By` of obstacles/Block.h. With `dontDestory` it is the special that the piece becomes.
  int powerup = 0;
  bool dontDestory = false;  // the piece stays, as another special
  bool horizontal = false;   // whether that new special is a lying line
  bool usePos = false;
  bool IsLeavesSpread = false;  // the hit brings spreading leaves along
  bool IsProcessMatchBomb = false;
  bool IsOrbShooting = false;
  bool ShowCrush = true;
  bool PlaySound = true;
  bool isGolfHit = false;
};

// What a piece shall become: `jewel->SetPowerUp({.powerup = Jewel::kLine, .horizontal = true});`
struct NewPower {
  int powerup = 0;
  bool horizontal = false;
  bool IsLeavesSpread = false;
  bool appearEffect = true;
};

// How a piece leaves the board. A plain `jewel->Destroy();` counts it towards the objectives.
struct Clearing {
  bool collect = true;  // it counts towards the objectives
  // The piece comes back at once, as the special that `powerup` and `horizontal` name.
  bool dontDestory = false;
  int powerup = 0;
  bool horizontal = false;
};

// A piece on the board: a jewel, a special one, or an obstacle that falls and is swapped like one. While
// it is hidden the pools keep it for the next use.
class Jewel : public Component {
 public:
  // What the piece does when it is hit.
  enum Power { kPlain = 0, kLine = 1, kBomb = 2, kOrb = 3, kLaser = 4, kBigBomb = 5 };

  // --- Which piece it is, and where ---
  int id = 0;  // no other piece of the level has this number
  // A colour, or "orb", "random" or "lilipad". The tag of a jewel's object holds the same word.
  std::string color;
  CellNumber column{*this}, row{*this};  // its cell; while it falls, the cell into which it falls
  Pieces pool = Pieces::jewels;          // the list in which the pools keep it
  int poolSlot = -1;                     // its place in that list
  // The list of the cell index in which the piece stands while it is shown.
  int cellList = -1;

  // --- What kind of piece it is; the template says so ---
  bool IsFruit = false;
  bool IsDirt = false;
  bool IsLilipad = false;  // a lily pad, or anything else in a shell
  bool IsLilipadHard = false;
  bool IsFeBox = false;
  bool IsLaser = false;
  bool IsRandom = false;
  bool IsNoBroken = false;
  bool IsPowerHit = false;                  // only blasts harm it
  int GiftboxType = -1;                     // which gift box it is; -1: none
  std::vector<int> GiftboxBreakList;        // the pieces that a gift box may release
  std::vector<int> GiftboxBreakRandomList;  // the chance of each in percent, added to those before it

  // --- What rides on it ---
  bool IsBomb = false;
  bool IsButterfly = false;
  bool IsSnowman = false;
  bool IsFossil = false;
  bool IsFeather = false;
  bool IsParrot = false;
  bool IsSilverCoin = false;
  bool IsPumpkin = false;
  Ref<Bomb> BombPref;
  Ref<Butterfly> ButterflyPref;
  Ref<Snowman> SnowmanPref;
  Ref<Fossil> FossilPref;
  Ref<Feather> FeatherPref;
  Ref<Parrot> ParrotPref;
  Ref<SilverCoin> silverCoin;
  Ref<Pumpkin> PumpkinPref;

  // --- Its power ---
  int PowerUp = kPlain;
  bool Horizontal = true;  // a line that clears its row, not its column
  int LilipadHitPoints = 2;

  // --- Its state ---
  bool IsActive = false;  // the piece is on the board
  bool AllowMove = true;  // the piece may be swapped and may fall
  bool IsSwipe = false;   // the piece is being swapped
  bool IsLanded = false;  // the piece rests in its cell
  bool IsBouncing = false;
  bool IsDestroyed = false;  // the piece is being cleared
  bool IsClearing = false;  // already hidden, but `Destroy` still needs it, so the pools must not hand it out
  bool IsMerger = false;    // the piece moves to others, to become a special with them
  bool IsButterflyAttack = false;  // a butterfly or another flyer has chosen it
  bool is_double_click = false;
  bool isCanHint = true;  // false for a new special, which can't be hit yet
  float hitCoolDown = 0;

  // --- Its fall ---
  engine::Vec3 velocity;
  engine::Vec3 velocity_initial;
  engine::Vec3 gravity;
  engine::Vec3 startVelocity{0, -5, 0};
  engine::Vec3 startGravity;
  float downTime = 0;
  bool IsDecay = false;

  // --- What an orb needs ---
  int targetPowerUp = 0;               // the special into which the orb turns the pieces that it strikes
  std::vector<Ref<Jewel>> targetList;  // the pieces that the orb strikes
  std::vector<Look<SceneObject>> OrbBarList;
  bool OrbShooting = false;  // an orb has turned this piece into a bomb, and will fire it
  float OrbDestroyEffectWait = 0.2f;
  float DoubleHitWait = 0.2f, DoubleHitWait1 = 0.2f;
  struct Shake {
    float time;
    int num;
    float x, y;
  };
  // The camera shakes twice when two orbs are swapped.
  Shake Shake1{2, 100, 0.1f, 0.1f}, Shake2{0.5f, 10, 0.5f, 0.5f};

  // --- Its looks ---
  engine::Vec3 defaultSize{1, 1, 1};
  Look<engine::Sprite> JewelPic;
  Look<SceneObject> Gold, HorizontalSilver, VerticalSilver, Windwill, Windwill2, LaserBar;
  Look<SceneObject> OrbBarEffect, OrbBarEffect2;
  // Effects that the pools have lent to the piece.
  Look<SceneObject> _Silver, _Fire, _Laser, Tips, Flash, TimeBonus;
  Look<SceneObject> JewelShineObj;
  engine::Vec3 hSilverPowerUpLocalScale{1, 1, 1}, vSilverPowerUpLocalScale{1, 1, 1};
  Look<SceneObject> JewelTipsAniObj;  // the object inside the piece that hops and shakes
  Look<engine::Animator> JewelTipsAni;
  // Pictures of a shifting jewel: blue, red, green, pink, yellow, white.
  std::vector<std::string> RandomColor;
  Look<SceneObject> RandomColorEffect;
  float RandomColorTimeIn = 0.2f, RandomColorTimeOut = 0.2f, RandomColorAlpha = 0.5f;
  // Every MaxJewelShineTime seconds the jewel may shine, with this chance.
  static constexpr float RANDOM_CHANCE = 0.1f;
  float MaxJewelShineTime = 5, swipeScaleSize = 0.3f;
  // What a shell shows while it has 2 layers, 3 layers, and 4 or more.
  Look<SceneObject> LilipadFlower, GiftboxRibbon, GiftboxRibbon2;
  // Templates of the effects when the shell is gone, and when it loses a layer.
  std::string LilipadDestroyEffect, LilipadFlowerDestroyEffect;
  Look<engine::Animator> LilipadHitAni, LilipadStrongAni, LilipadFlashAni;
  int RandomMax = 10, RandomFlash = 5;

  // --- What may be done with it ---
  Cell OwnCell() const { return {column, row}; }
  bool IsLineOrBomb() const { return PowerUp == kLine || PowerUp == kBomb; }
  bool IsLocked() const;
  bool Withstands(const JewelHit& hit) const;  // true for a fossil whose shell outlives the hit
  bool IsReinforce() const;                    // true if a cover lies over its cell
  bool IsMatchable() const;
  bool isBlock() const;
  bool IsJewelNoSelet() const;  // TRUE when the player can't choose it now

  // --- Swaps ---
  void Swipe(Ref<Jewel> target);
  void Swipe2(Ref<Jewel> target);                   // a swap that a parrot makes, and that costs no move
  void SwipeOne(DropLocation target, bool isGolf);  // moves alone into a free cell
  Steps SwipeJewel(Ref<Jewel> target, bool noMatch);
  Steps SwipeJewel2(Ref<Jewel> target, bool noMatch);
  Steps SwipeJewelOne(DropLocation target, bool noMatch, bool isGolf);

  // --- Falling ---
  Coordination GetNextFallPosition() const;
  Coordination CheckForFasterFall(Coordination current, const Level& level, int targetValue,
                                  int rowOffset) const;
  bool CanJewelDown(int column, int row) const;  // TRUE when no piece can come straight down into that cell
  bool IsJewelLanded() const;
  bool IsTeleporterDown() const;
  bool IsFruitDropLayer() const;
  void Bounce();      // the piece has reached its cell and lands
  void StopBounce();  // ends the bounce at once, with the piece in its cell
  virtual void OnLanded() {}
  void SetGravityInit(float g) { gravity.y = g; }
  float GetGravity() const { return gravity.y; }

  // --- Hits and blasts ---
  virtual void OnHit(const JewelHit& hit);
  // Would the hit change anything, be it on what lies over the piece or holds it?
  virtual bool WouldTake(const JewelHit& hit) const;
  Steps OnHitEffect(JewelHit hit, bool IsGameOnHit);  // with IsGameOnHit everything on its cell is hit, too
  void SetHitCoolDown() { hitCoolDown = 0.2f; }
  void SetButterflyAttack();  // marks the piece as the target of a flyer, for a second
  void SetOrbShooting();      // marks the piece if it is a bomb
  void SetOrbShooting(bool shooting) { OrbShooting = shooting; }
  // Replaces the target of an orb: `changeJewel` now stands in the cell of a piece in `targetList`.
  void ChangeJewelList(const Ref<Jewel>& changeJewel);

  // --- Specials, colours, markers ---
  void SetPowerUp(const NewPower& power);
  void Destroy(const Clearing& clearing = {});
  void DestroySelf() { Destroy(); }
  void SetRandomColor(std::string_view randomColor, bool force);
  std::string_view GetRandomSprite(std::string_view color) const;
  void AddTimeBonus(int addMove);
  void AddCollectItem();
  void CheckTimeBonus();  // the piece goes, and its marker with it
  void RedeemMarker();    // the player has cleared the piece, and gets what it carries
  void GiveBackLights();  // gives the effects of a special back to the pools
  void SetLilipadHitPoints(int num);
  void SetGiftboxHitPoints(int num) { SetLilipadHitPoints(num); }
  int GetHitPoints() const { return LilipadHitPoints; }

  // --- Looks ---
  virtual void RefreshSprite() {}
  virtual void AddShatterEffect();
  virtual void ShowLaser(bool isShow);
  void AddSilverBeams(engine::Vec3 position, bool isHorizontal, bool ShowBomb);
  Steps ShowPowerUpEffect(Ref<Jewel> powerObject, std::string silver, bool appearEffect);
  Steps WaitCanHit(std::string color);
  void WaitCanHitIe(std::string_view color);  // a new special flashes, and can be hit soon after
  void SetJewelPicVisiable(bool visible);
  void SetJewelTipsAni();
  void JewelTips();
  void HideTipes();
  void SetJewelUpOrg();  // clips of `JewelTipsAni`, like those below
  void SetJewelTogetherAni();
  void SetJewelTogetherAni2();
  void SetJewelPowerAni();
  void SetJewelShakeAni();
  void SetJewelOrbShakeAni();
  void SetJewelMaxAni();
  Steps JewelShineRoutine();
  Steps LilipadFlashAniRandom();
  void PlayLilipadStrongAni(std::string_view state);
  void OnTouch();

 protected:
  void Created() override;
  void Activated() override;
  void Deactivated() override;
  void Update() override;

  void Crumble(float delay);  // the piece breaks, but hits nothing on its cell

 private:
  // What happens when the piece is hit, by its power.
  Steps GoOff(JewelHit hit, bool IsGameOnHit);
  Steps Pop(JewelHit hit, bool IsGameOnHit);
  Steps BlastLine(JewelHit hit, bool IsGameOnHit);
  Steps BlastArea(JewelHit hit, bool IsGameOnHit);
  Steps BlastLaser();
  Steps BlastOrb(JewelHit hit, bool IsGameOnHit);

  void HitShell(const JewelHit& hit);
  void HitOwnCell(int powerup);  // hits what lies on its cell or holds the piece
  void BringLeaves();            // leaves that spread come to its cell
  void CollectMarkedItem();      // takes the item of the festival that lies on the piece

 public:
  // --- Neither the game nor a tool calls these ---
  Steps FadeInEffect(Look<SceneObject> effect);
  void SetJewelHorizontalAni();
  void SetJewelMinAni();
  void SetJewelVerticalAni();
  Steps TouchEffect();
  float GetVelocity() const;
  void SetVelocityInit(float v) { velocity_initial.y = v; }
  void SetIsBouncing(bool bouncing) { IsBouncing = bouncing; }
  void OnTouchRelease() {}
};
