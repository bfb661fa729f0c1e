#include "app/Rooms.h"

#include "core/Templates.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/scene/Templates.h"
#include "engine/ui/UserInterface.h"
#include "events/album/PuzzleCollectControl.h"
#include "events/collect/Festival.h"
#include "events/fishing/GeocachingTask.h"
#include "events/piggy/GoldenPigControl.h"
#include "events/pirate/PirateKing.h"
#include "events/season/SeasonPopupControl.h"
#include "events/snail/SnailRacingControl.h"
#include "events/streak/Templates.h"
#include "events/tasks/DailyTasksPopupControl.h"
#include "events/volcano/VolcanoWindows.h"
#include "hud/Templates.h"
#include "levels/LevelFactories.h"
#include "map/Templates.h"
#include "obstacles/Templates.h"
#include "pieces/LaserControl.h"
#include "pieces/PieceTemplates.h"
#include "pieces/effects/EffectTemplates.h"
#include "play/Templates.h"
#include "services/Templates.h"
#include "shop/Templates.h"
#include "state/Templates.h"
#include "tutorial/Templates.h"

void AddRooms(engine::Templates& templates) {
  AddStateTemplates(templates);
  AddLoadingTemplates(templates);
  AddLanguageTemplates(templates);
  AddMapTemplates(templates);
  AddShopTemplates(templates);
  AddTaskTemplates(templates);
  AddStreakTemplates(templates);
  AddPiggyTemplates(templates);
  AddSeasonTemplates(templates);
  AddCollectTemplates(templates);
  AddAlbumTemplates(templates);
  AddServiceTemplates(templates);
  AddFishingTemplates(templates);
  AddVolcanoTemplates(templates);
  AddSnailTemplates(templates);
  AddPirateTemplates(templates);
  AddLevels();
  AddPieceTemplates(templates);
  AddObstacleTemplates(templates);
  AddEffectTemplates(templates);
  AddLaserTemplates(templates);
  AddPlayTemplates(templates);
  AddHudTemplates(templates);
  engine::userInterface().clickSound = [] { SoundManager::current()->ButtonClickAudio(); };
}

void AddWholeGame(engine::Templates& templates) {
  AddRooms(templates);
  AddTutorialTemplates(templates);
}
