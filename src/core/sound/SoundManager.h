#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"

namespace engine {
class SoundSource;
}

// Every sound effect of the game by name: `SoundManager::current()->CoinAddAudio();`
// Clips are files of assets/sounds. Sounds of the board share seven sources, so that a cascade doesn't drown
// the rest: a sound that still plays keeps its source, and one that finds no free source is left out.
class SoundManager : public Component {
 public:
  using Clip = std::string_view;

  static Look<SoundManager> current();  // silent while the game quits

  bool IsOpenMusic = false;  // music and sounds as the player has switched them
  bool IsOpenSound = false;
  int SoundVolume = 100;
  void UpdateMusicOn();
  void UpdateSoundOn();
  void SetSoundVolume(int newSoundVolume);  // gives SoundVolume to all sources

  // Names of clips that other rooms hand to PlayMusic or PlaySound.
  static constexpr Clip LevelLoseMusic = "LevelLoseMusic", LevelWonMusic = "LevelWonMusic",
                        CoinSound = "CoinSound";
  static constexpr std::array<Clip, 6> MessageSounds = {"MessageSounds_0", "MessageSounds_1",
                                                        "MessageSounds_2", "MessageSounds_3",
                                                        "MessageSounds_4", "MessageSounds_5"};

  void PlaySound(Clip clip, float volume = 1);
  void PlayMusic(Clip clip);  // the music of the scene makes room for it
  void PlayOnAudioSource(Clip clip);

  // Windows.
  void ButtonClickAudio() { PlaySound("buttonClick"); }
  void PlayClickSound() { PlaySound("buttonClick"); }
  void SeasonLockAudio() { PlaySound("lockClick"); }
  void ButtonClickBuyItemAudio() { PlaySound("BuyItemSound"); }
  void ButtonClickGiftGetSound() { PlaySound("GiftGetSound"); }
  void ButtonClickChooseItemAudio() { PlaySound("ChooseItemSound"); }
  void WinBuffOpen() { PlaySound("WinBuffOpenSound"); }
  void WinBuffClose() { PlaySound("WinBuffCloseSound"); }
  void WinBuffItem() { PlaySound("WinBuffItemSound"); }
  void MenuOpenClickAudio() { PlaySound("MenuOpenClick"); }
  void MenuCloseClickAudio() { PlaySound("MenuCloseClick"); }
  void PingJiaClickAudio() { PlaySound("PingJiaClick"); }
  void CoinPayAudio() { PlaySound("coinPay"); }
  void CoinAddAudio() { PlaySound("coinAdd"); }
  void PlayLuckSpinRun() { PlaySound("LuckSpinRun"); }  // one peg of the wheel
  void PlayGameClickSound() { PlaySound("PlayGameSound"); }

  // A level.
  void PlayBoardMoveSound() { PlaySound("WhipSound"); }
  void PlayLevelClearedSound() { PlaySound("MenuOpen2Click"); }
  void PlayReadyGoSound() { PlaySound("ReadyGoSound"); }
  void PlayIncorrectMoveSound() { PlaySound("IncorrectMoveSound"); }
  void PlayTimeBonusSound() { PlaySound("TimeBonusSound"); }
  void PlayStarSound(int index) { PlaySound("StarSound_" + std::to_string(index)); }
  void PlayStarSound2(int index) { PlaySound("StarSound2_" + std::to_string(index)); }
  void PlayRainbowSound(int) { PlaySound("RainbowSound"); }
  void CollectTargetAudio();
  void TargetBombAudio();
  void PlayJewelPopSound(int cascade);  // the pitch rises with each cascade of a move
  void PlayBoardLandedSound() {}        // silent: it has no sound yet

  // Special pieces.
  void PlayLaserClickSound() { PlaySound("LaserClickSound"); }
  void PlayLaserCreationSound() { PlaySound("LaserCreationSound"); }
  void PlayLaserExplosionSound() { PlaySound("LaserExplosionSound"); }
  void PlayOrbCreationSound() { PlaySound("OrbCreationSound"); }
  void PlayOrbExplosionSound0() { PlaySound("OrbExplosionSound0"); }
  void PlayOrbExplosionSound() { PlaySound("OrbExplosionSound"); }
  void PlayOrbExplosion1Sound() { PlaySound("OrbExplosionSound1"); }
  void PlayOrbExplosion2Sound() { PlaySound("OrbExplosionSound2"); }
  void PlayButterflyHitSound() { PlaySound("ButterflyHitSound"); }
  void PlayBombExplosionSound() { PlayOnAudioSource("BombExplosionSound"); }

  // Obstacles.
  void PlayCreateFireSound(int index) { PlayOnAudioSource("CreateFireSound_" + std::to_string(index)); }
  void PlayHitFireSound() { PlayOnAudioSource("FireHitSound"); }
  void PlayCreateGoldSound() { PlayOnAudioSource("CreateGoldSound"); }
  void PlayCreateSilverSound() { PlayOnAudioSource("CreateSilverSound"); }
  void PlaySilverExplosionSound() { PlayOnAudioSource("SilverExplodeSound"); }
  void PlayLilipadDestroySound() { PlayOnAudioSource("LilipadDestroySound"); }
  void PlayLeafDestroySound() { PlayOnAudioSource("LeafDestroySound"); }
  void PlayGhostAppearSound() { PlayOnAudioSource("GhostAppearSound"); }
  void PlayGhost1DestroySound() { PlayOnAudioSource("Ghost1DestroySound"); }
  void PlayGhost2DestroySound() { PlayOnAudioSource("Ghost2DestroySound"); }
  void PlayGhost3DestroySound() { PlayOnAudioSource("Ghost3DestroySound"); }
  void PlayStarBigSound() { PlayOnAudioSource("StarBigSound"); }
  void PlayStarHitSound() { PlayOnAudioSource("StarHitSound"); }
  void PlayGoToPackageSound() { PlayOnAudioSource("GoToPackageSound"); }
  void PlayPuzzleTurnSound() { PlayOnAudioSource("PuzzleTurnSound"); }

 protected:
  void Created() override;
  void Started() override;

 private:
  static inline const Current<SoundManager> _current;

  void PlayOnFixedSource(std::size_t place, Clip clip);

  Ref<engine::SoundSource> _land, _pop, _wheel;
  std::vector<Ref<engine::SoundSource>> _pool;

 public:
  // --- Neither the game nor a tool calls these ---
  void PlayJewelLandSound();
  void PlayWheelRotateSound();              // heard even if sounds are switched off
  void SetMusicVolume(int newMusicVolume);  // keeps it for the sounds to come
  void PlaySingleSound(Clip clip) { PlaySound(clip); }
  void PlayAddCollect() { PlaySound("AddCollect"); }
  void StartGameAudio() { PlaySound("StartGameSound"); }
  void CollectTargetFlyAudio() { PlaySound("collectTarget2"); }
  void PlayPuzzleRevealSound() {}
  void PuzzleOneOkAudio() {}
  void PlayLaserUseSound() { PlaySound("LaserUseSound"); }
  void PlayGoldExplosionSound() { PlayOnAudioSource("GoldExplodeSound"); }
};
