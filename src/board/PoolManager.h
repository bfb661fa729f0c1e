#pragma once

#include <array>
#include <map>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "board/CellIndex.h"
#include "board/JewelLocks.h"
#include "engine/Engine.h"
#include "pieces/Pieces.h"

class Jewel;
class JewelScore;

// Owns the pieces and effects of a level. Who asks for a piece gets one that is hidden, or a new one,
// places and shows it, and gives it back by hiding it. The pieces on the board are those that are shown. So
// the pools also know which piece stands on a cell, and whether all have come to rest.
// A new piece is a template below "Pieces/" and a row in PoolManager.cpp. A new effect is a template below
// "Effects/"; it needs a row only if some are made in advance.
class PoolManager : public Component {
 public:
  using Effect = Look<SceneObject>;  // an effect that is missing is not seen, and does no harm

  static inline Current<PoolManager> current;  // the pools of the running level

  PoolManager();
  ~PoolManager() override;

  // --- What all pieces of a level share ---
  int counter = 0;          // the id that the newest piece got
  int ComboHitCounter = 0;  // hits since the last swap began
  JewelLocks JewelLockIds;  // the blasts that are under way: no new pieces fall meanwhile

  // --- Take a piece. The answer is none only if there is no template for it ---
  Ref<Jewel> GetPooledJewel(std::string_view color);  // a jewel of that colour, or "random", or an "orb"
  Ref<Jewel> GetPooledPiece(Pieces kind) { return Take(kind); }  // for kinds that have only one look
  Ref<Jewel> GetPooledBomb() { return Take(Pieces::bombs); }
  Ref<Jewel> GetPooledButterfly() { return Take(Pieces::Butterflys); }
  Ref<Jewel> GetPooledFruit() { return Take(Pieces::fruits); }
  Ref<Jewel> GetPooledLilipad() { return Take(Pieces::lilipads); }
  Ref<Jewel> GetPooledDarts(std::string_view color);
  Ref<Jewel> GetPooledGiftBox(int type);
  Ref<Jewel> GetPooledFeBox(int type);

  // --- Who stands where ---
  // The piece to which the cell belongs, even while it still falls there. None below a cover that hides it.
  Ref<Jewel> GetJewelAtCoordination(int column, int row) const;
  // The jewel whose cell it is, or any other piece whose picture stands exactly there.
  Ref<Jewel> GetJewelAtLocation(int x, int y) const;
  Ref<Jewel> GetJewelCanSelect(engine::Vec3 touchPosition) const;

  // --- All pieces of a kind, also the hidden ones ---
  const std::vector<Ref<Jewel>>& GetPieces(Pieces kind) const { return _pieces[static_cast<int>(kind)]; }
  const std::vector<Ref<Jewel>>& GetJewels() const { return GetPieces(Pieces::jewels); }
  const std::vector<Ref<Jewel>>& GetBombList() const { return GetPieces(Pieces::bombs); }
  int GetActiveFruitCount() const;
  int GetActiveCollectCount() const;

  // --- Is the board at rest ---
  bool AllJewelsLanded() const;
  void RefreshDirts();

  // --- Colours of new pieces ---
  static constexpr std::array<std::string_view, 7> Colors = {"blue",   "green",  "red", "pink",
                                                             "yellow", "random", "orb"};
  // All colours, those that the level needs first.
  std::vector<std::string> ColorsDrop{Colors.begin(), Colors.end()};
  void UpdateColor(std::span<const std::string> changeColor, std::span<const std::string> ObstacleName);
  std::string GetRandomColor(std::span<const std::string> ignore, int jewelTypes, bool IsDropDecay) const;

  // --- Effects ---
  Effect GetEffect(std::string_view name);  // made from the template of that name below "Effects/"
  Effect ShowEffect(std::string_view name, engine::Vec3 place);  // takes the effect, places it and shows it
  Effect GetPooledButterflyFly(std::string_view color);
  Effect GetPooledJewelShatter(std::string_view color);
  Effect GetJewelBombForwardShakeEffect(std::string_view color);
  Effect GetFlyTargetEffect(std::string_view objName);  // the token that flies to the objective's counter
  Look<JewelScore> GetPooledScore();
  Effect GetPooledSelectJewel() const { return _selectJewels; }
  Effect GetPooledChangeJewel() const { return _changeJewels; }

  // Blasts and breaks.
  Effect GetPooledDustEffect() { return Take(Effects::dustEffects); }  // the dust of a broken obstacle
  // The blast of a bomb.
  Effect GetPooledGoldExplosionEffect() { return Take(Effects::goldExplosionEffects); }
  // The beam of an orb. There are only 30, and that is a rule of the game: an orb strikes no more pieces.
  Effect GetPooledSilverEffect() { return Take(Effects::silverEffects); }
  // The flash where an orb's beam ends.
  Effect GetOrbShootingEffect() { return Take(Effects::OrbShootingEffects); }
  Effect GetPooledSilverExplosion() { return Take(Effects::silverExplosions); }  // the beam of a line
  Effect GetPooledSilverExplosionsCellEffects() { return Take(Effects::SilverExplosionsCellEffects); }
  Effect GetPooledThunderbolt() { return Take(Effects::thunderbolts); }  // the blow of the hammer
  // Shows that the beam of a line ends at a hard lily pad.
  Effect GetLilipadHardStopEffect() { return Take(Effects::LilipadHardStop); }

  // Before a blast.
  // Two specials that are swapped shake.
  Effect GetJewelForwardShakeEffect() { return Take(Effects::JewelForwardShakeEffects); }
  // A new special flashes.
  Effect GetJewelBarEffectBoomEffet() { return Take(Effects::JewelBarEffectBoomEffects); }
  Effect GetJewelForwardOrbShakeEffect() { return Take(Effects::JewelForwardOrbShakeEffects); }
  Effect GetJewelForwardOrb2ShakeEffect() { return Take(Effects::JewelForwardOrb2ShakeEffects); }

  // On a piece or a cell.
  Effect GetJewelFireEffects() { return Take(Effects::JewelFireEffects); }   // the fire around a bomb
  Effect GetJewelSilversEffect() { return Take(Effects::JewelSilvers); }     // the glow of a line
  Effect GetJewelTipsBlueEffect() { return Take(Effects::JewelTipsBlues); }  // marks the pieces of a hint
  Effect GetCellHighlightEffect() { return Take(Effects::CellHighlight); }
  Effect GetPooledSpawnStarEffect() { return Take(Effects::starSpawnEffects); }
  Effect GetArrowEffect() { return Take(Effects::ArrowEffects); }  // points to an exit for fruits
  Effect GetTimeBonus() { return Take(Effects::timeBonuses); }     // marks a piece that brings more moves
  Effect GetTimeBonus3() { return Take(Effects::timeBonuses3); }
  // An item of the festival, which lies on a piece.
  Effect AddCollectItem() { return Take(Effects::collectItem); }

  // Flyers and their targets.
  Effect GetPooledButterflyHitEffect() { return Take(Effects::ButterflyHitEffects); }
  Effect GetPooledDartsFlyEffect() { return Take(Effects::DartsFlyEffects); }
  Effect GetPooledDartsHitEffect() { return Take(Effects::DartsHitEffects); }
  Effect GetDartsSelectedEffect() { return Take(Effects::DartsSelected); }
  Effect GetBirdBlueCollectEffect() { return Take(Effects::BirdBlueCollectEffectEffects); }
  Effect GetBirdBlueLineEffect() { return Take(Effects::BirdBlueLineEffectEffects); }
  Effect GetTrophyJewelEffect() { return Take(Effects::TrophyJewelEffects); }
  Effect GetTrophyButterflyFlyEffect() { return Take(Effects::TrophyButterflyFlyEffects); }
  Effect GetTrophyDartsFlyEffect() { return Take(Effects::TrophyDartsFlyEffects); }
  Effect GetTrophyPufferfishFlyEffect() { return Take(Effects::TrophyPufferfishFlyEffects); }

  // Tokens on their way to the top bar.
  Effect GetFlyTargetEffect2() { return Take(Effects::FlyTarget2Effects); }
  Effect GetFlyTargetEffect3() { return Take(Effects::FlyTarget3Effects); }
  Effect GetTimeBonusFly() { return Take(Effects::timeBonusFlyEffect); }
  Effect GetEndShootingEffect() { return Take(Effects::EndShootingEffects); }
  Effect GetStarFlyEffect() { return Take(Effects::StarFlyEffects); }
  Effect GetProp4Effect() { return Take(Effects::Prop4Effects); }

  void SelectJewelHide();
  void HideStarFlyEffect();
  bool IsHaveShowFlyTarget() const;  // true while a token still flies to the top bar

  // --- Pieces tell the pools which cell they take ---
  bool IsClaimed(int column, int row) const { return !_cells.At(column, row).empty(); }
  void OnJewelEnter(Jewel& jewel) { _cells.Enter(jewel); }  // what a piece does first when it is shown
  void OnJewelLeave(Jewel& jewel) { _cells.Leave(jewel); }  // what a piece does first when it is hidden
  void OnJewelCell(Jewel& jewel) { _cells.Move(jewel); }    // the column or row of a piece was written

 protected:
  void Created() override;

 private:
  enum class Effects {
    dustEffects,
    goldExplosionEffects,
    goldGlowEffects,
    silverEffects,
    OrbShootingEffects,
    silverExplosions,
    SilverExplosionsCellEffects,
    BarEffectBoomEffects,
    thunderbolts,
    rocketEffects,
    LilipadHardStop,
    CloudsBreak1Effects,
    CloudsBreak2Effects,
    CloudsBreak3Effects,
    CloudsIdleEffects,
    ArrowTowerHitEffects,
    Fort1Effects,
    Fort4Effects,
    JewelForwardShakeEffects,
    JewelBarEffectBoomEffects,
    JewelForwardOrbShakeEffects,
    JewelForwardOrb2ShakeEffects,
    JewelFireEffects,
    JewelSilvers,
    JewelTipsBlues,
    CellHighlight,
    starSpawnEffects,
    ArrowEffects,
    timeBonuses,
    timeBonuses3,
    collectItem,
    ButterflyHitEffects,
    DartsFlyEffects,
    DartsHitEffects,
    DartsSelected,
    RGFlyEffects,
    RGCEffects,
    BirdBlueCollectEffectEffects,
    BirdBlueLineEffectEffects,
    TrophyJewelEffects,
    TrophyButterflyFlyEffects,
    TrophyDartsFlyEffects,
    TrophyPufferfishFlyEffects,
    FlyFlowerEffects,
    FlyLawnEffects,
    GlowwormEffects,
    ParrotEffects,
    SilverCoinEffects,
    FeatherEffects,
    FlyTarget2Effects,
    FlyTarget3Effects,
    timeBonusFlyEffect,
    EndShootingEffects,
    StarFlyEffects,
    laserEnergys,
    Prop4Effects,
    FlyTargetEffects,
    JewelBombForwardShakeEffects,
    // These two exist in every colour.
    ButterflyFlyEffects,
    shatterEffects,
    count
  };

  struct PieceRow;
  struct EffectRow;
  static const PieceRow kPieces[];
  static const EffectRow kEffects[];

  void CreatePool();  // makes the pieces that a level has in stock
  void CreateEffects(bool savesPower);
  Ref<SceneObject> New(const std::string& path);  // none if there is no such template
  Ref<Jewel> Make(Pieces kind, const std::string& path);
  Ref<SceneObject> Make(Effects kind, const std::string& path);
  Ref<Jewel> Take(Pieces kind);
  Ref<Jewel> TakeBox(Pieces kind, std::string_view name, int type);
  Effect Take(Effects kind);
  std::vector<Ref<Jewel>>& PoolOf(Pieces kind) { return _pieces[static_cast<int>(kind)]; }
  std::vector<Ref<SceneObject>>& PoolOf(Effects kind) { return _effects[static_cast<int>(kind)]; }
  const std::vector<Ref<SceneObject>>& PoolOf(Effects kind) const { return _effects[static_cast<int>(kind)]; }

  std::array<std::vector<Ref<Jewel>>, static_cast<int>(Pieces::count)> _pieces;
  std::array<std::vector<Ref<SceneObject>>, static_cast<int>(Effects::count)> _effects;
  // Effects that have no row in kEffects.
  std::map<std::string, std::vector<Ref<SceneObject>>, std::less<>> _namedEffects;
  std::vector<Ref<JewelScore>> _jewelScores;
  Ref<SceneObject> _selectJewels, _changeJewels, _laserAddMaxEffect;
  CellIndex _cells;
  std::set<std::string> _missing;  // names of pieces that have no template; each is logged once

 public:
  // --- Neither the game nor a tool calls these ---
  int GetActiveDirtCount() const;
  int GetActiveLilipadCount() const;
  Ref<Jewel> GetJewelAtPosition(engine::Vec3 touchPosition) const;
  Ref<Jewel> GetJewelLaser() const;
  // The pieces to the left, to the right, below and above, then those at the corners.
  std::array<Ref<Jewel>, 8> GetNeighborJewels(int x, int y) const;
  bool IsCellLanded(int column, int row) const;
  bool IsColumnLanded(int column) const;
  Effect GetPooledGoldGlowEffect();
  Effect GetPooledSilverExplosion2();  // the beam of a weeder
  Ref<Jewel> GetRandomJewel();
  void HideOrbShootingEffect();
  void HidePooledSilverEffect();
  Ref<Jewel> GetPooledLilipadHard() { return Take(Pieces::lilipadsHard); }
  Ref<Jewel> GetPooledLilipadStrong() { return Take(Pieces::lilipadStrongs); }
  Ref<Jewel> GetPooledSnowman() { return Take(Pieces::Snowmans); }
  Ref<Jewel> GetPooledFossil() { return Take(Pieces::Fossils); }
  Ref<Jewel> GetPooledFeather() { return Take(Pieces::Feathers); }
  Ref<Jewel> GetPooledParrot() { return Take(Pieces::Parrots); }
  Ref<Jewel> GetPooledSilverDoll() { return Take(Pieces::SilverDolls); }
  Ref<Jewel> GetPooledGoldenDoll() { return Take(Pieces::GoldenDolls); }
  Ref<Jewel> GetPooledColdCola() { return Take(Pieces::ColdColas); }
  Ref<Jewel> GetPooledSilverCoin() { return Take(Pieces::SilverCoinList); }
  Ref<Jewel> GetPooledPumpkin() { return Take(Pieces::Pumpkins); }
  Ref<Jewel> GetPooledDirt() { return Take(Pieces::dirts); }
  const std::vector<Ref<Jewel>>& GetButterflyList() const { return GetPieces(Pieces::Butterflys); }
  std::string GetRandomColorByCloud(std::span<const std::string> ignore, int jewelTypes) const;
  static std::string_view GetCrashClipName(std::string_view color);
  Effect GetLaserAddMaxEffect() const { return _laserAddMaxEffect; }
  Effect GetBarEffectBoomEffect() { return Take(Effects::BarEffectBoomEffects); }
  Effect GetRocketEffect() { return Take(Effects::rocketEffects); }
  Effect GetCloudsBreak1Effect() { return Take(Effects::CloudsBreak1Effects); }
  Effect GetCloudsBreak2Effect() { return Take(Effects::CloudsBreak2Effects); }
  Effect GetCloudsBreak3Effect() { return Take(Effects::CloudsBreak3Effects); }
  Effect GetCloudsIdleEffect() { return Take(Effects::CloudsIdleEffects); }
  Effect GetPooledArrowTowerHitEffect() { return Take(Effects::ArrowTowerHitEffects); }
  Effect GetPooledFort1Effect() { return Take(Effects::Fort1Effects); }
  Effect GetPooledFort4Effect() { return Take(Effects::Fort4Effects); }
  Effect GetRGFlyEffect() { return Take(Effects::RGFlyEffects); }
  Effect GetRGCEffect() { return Take(Effects::RGCEffects); }
  Effect GetFlyFlowerEffect() { return Take(Effects::FlyFlowerEffects); }
  Effect GetFlyLawnEffect() { return Take(Effects::FlyLawnEffects); }
  Effect GetGlowwormEffect() { return Take(Effects::GlowwormEffects); }
  Effect GetParrotEffect() { return Take(Effects::ParrotEffects); }
  Effect GetSilverCoinEffect() { return Take(Effects::SilverCoinEffects); }
  Effect GetFeatherEffect() { return Take(Effects::FeatherEffects); }
  Effect GetLaserEnergyEffect() { return Take(Effects::laserEnergys); }
};
