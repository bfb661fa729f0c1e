#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/WideImage.h"
#include "hud/bar/Bars.h"
#include "hud/bar/BoardEdges.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/result/LevelEndWindow.h"
#include "obstacles/Block.h"
#include "obstacles/ground/BananaArrowControl.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "support/WindowSize.h"

namespace {

struct Playing {
  explicit Playing(int level) {
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    world.Run(4);
  }

  engine::World world{{.templates = AddRooms}};
};

// From the upright picture to the widest desktop, and back.
constexpr std::pair<int, int> kWindows[] = {{540, 960},   {600, 960},   {1024, 768}, {1280, 720},
                                            {1920, 1080}, {2560, 1080}, {540, 960}};

// Boards of 7 to 11 rows, with exits, droppers, a cut-out and an empty column. The window changes during
// play.
TEST(Layout, TheBoardLiesBetweenTheBarsOfAnyWindowAndAllOfItAnswers) {
  for (const int number : {1, 2, 14, 20, 50, 82, 177, 900, 992, 1193}) {
    Playing playing(number);
    GameManager& game = *GameManager::current;
    const Level& level = *game.level;
    ASSERT_TRUE(playing.world.RunUntil([&] { return game.TakesGestures(); }));
    for (const auto& [width, height] : kWindows) {
      SCOPED_TRACE(fmt::format("level {}, {} x {}", number, width, height));
      ResizeWindow(width, height);
      playing.world.Step();
      const engine::Camera& camera = *engine::Camera::main;
      const engine::Screen& screen = engine::screen();
      const auto expectSeen = [&](engine::Vec3 low, engine::Vec3 high) {
        constexpr float kSoft = 8;  // so far from their edges the pictures of both bars begin
        const float unit = screen.height / 1920;
        EXPECT_GE(camera.WorldToScreen(low).y, (kEndOfBoosters - kSoft) * unit);
        EXPECT_LE(camera.WorldToScreen(high).y, screen.height - (kEndOfTopBar - kSoft) * unit);
        EXPECT_GE(camera.WorldToScreen(low).x, -screen.margins.left);
        EXPECT_LE(camera.WorldToScreen(high).x, screen.width + screen.margins.right);
      };
      for (const Ref<BananaArrowControl>& exit : level.ArrowEffects) {
        const engine::Vec3 at = exit->Object().Position();
        expectSeen(at - engine::Vec3{0.4f, 0.34f}, at);
      }
      for (const DropperLocation& dropper : level.DropperLocations) {
        if (dropper.dropperObj) expectSeen({0, 0}, dropper.dropperObj->Position() + engine::Vec3{0.4f, 0.3f});
      }
      for (int column = 0; column < level.Columns; ++column) {
        for (int row = 0; row < level.Rows; ++row) {
          if (level.IsNullCell(column, row)) continue;
          const engine::Vec3 middle{static_cast<float>(column), static_cast<float>(row)}, half{0.5f, 0.5f};
          expectSeen(middle - half, middle + half);
          const Ref<Jewel> piece = level.GetJewel(column, row);
          if (!piece || piece->PowerUp != Jewel::kPlain || !game.CanSelete(column, row)) continue;
          game.CleanSelectJewel();
          engine::input().Press(camera.WorldToScreen(middle));
          playing.world.Step();
          EXPECT_EQ(game.touchJewel, piece) << column << ", " << row;
          engine::input().Release();
          playing.world.Step();
        }
      }
    }
  }
}

// Banners come only where the remote settings ask for them. An upright picture has its own rule.
TEST(Layout, BoostersThatMakeRoomForABannerLieOnNoBoard) {
  Playing playing(60);
  Configure::instance()->banner_inlevel = 1;
  Header::current->UpdateAdsBar(true);
  const Ref<SceneObject> slot = SceneObject::Find("Slot0");
  for (const auto& [width, height] : {std::pair(1024, 768), {1920, 1080}, {2560, 1080}}) {
    ResizeWindow(width, height);
    playing.world.Step();
    const engine::Rect area = engine::UiRect::Of(*slot)->Area();
    const float top = slot->World().Apply({0, area.y + area.height}).y;
    for (const Ref<BananaArrowControl>& exit : GameManager::current->level->ArrowEffects)
      EXPECT_GT(exit->Object().Position().y - 0.34f, top) << width << " x " << height;
  }
}

TEST(Layout, AWideWindowShowsLargerJewelsAndLeavesTheDragonItsSeat) {
  for (const auto& [number, size] : {std::pair(50, 73), {20, 69}, {900, 60}}) {
    Playing playing(number);
    ResizeWindow(1920, 1080);
    playing.world.Step();
    EXPECT_NEAR(engine::Camera::main->ToPixels().d, size, 1) << number;
    EXPECT_GT(SceneObject::Find("Mascot")->Position().y, 4) << number;
  }
}

// Neither the dragon nor the gift for a video lies on a cell, or on the other.
TEST(Layout, WhatComesToTheBoardCoversNothing) {
  for (const auto& [number, wide] : {std::pair(1, false),
                                     {5, false},
                                     {17, false},
                                     {20, false},
                                     {26, false},
                                     {52, false},
                                     {104, false},
                                     {122, false},
                                     {126, false},
                                     {900, false},
                                     {5, true},
                                     {17, true},
                                     {52, true},
                                     {104, true},
                                     {900, true}}) {
    SCOPED_TRACE(number);
    Playing playing(number);
    if (wide) ResizeWindow(1920, 1080);
    playing.world.Step();
    const Level& level = *GameManager::current->level;
    const Ref<SceneObject> dragon = SceneObject::Find("Mascot");
    const engine::Camera& camera = *engine::Camera::main;
    const float unit = 2 * camera.size * camera.Aspect() / 1080;
    HeaderMoves::current->AdGift->Parent()->SetActive(true);
    HeaderMoves::current->AdGift->SetActive(true);
    playing.world.Step();
    const engine::Vec3 gift = HeaderMoves::current->AdGift->Position();
    struct Guest {
      engine::Vec3 at;
      float half;
    };
    const Guest guests[] = {{dragon->Position(), dragon->GetInChildren<engine::Sprite>()->size.x / 2},
                            {gift, 70 * unit}};
    const auto meet = [](const Guest& guest, engine::Vec3 at, float half) {
      return std::max(std::abs(guest.at.x - at.x), std::abs(guest.at.y - at.y)) < guest.half + half;
    };
    EXPECT_FALSE(meet(guests[0], guests[1].at, guests[1].half));
    for (const Guest& guest : guests) {
      SCOPED_TRACE(&guest == guests ? "dragon" : "gift");
      const auto covers = [&](int column, int row) {
        return meet(guest, {static_cast<float>(column), static_cast<float>(row)}, 0.5f);
      };
      for (int column = 0; column < level.Columns; ++column) {
        for (int row = 0; row < level.Rows; ++row)
          EXPECT_FALSE(covers(column, row) && !level.IsNullCell(column, row));
      }
      for (const DropperLocation& dropper : level.DropperLocations)
        EXPECT_FALSE(dropper.dropperObj && covers(dropper.column, dropper.row + 1));
      EXPECT_LE(camera.WorldToViewport({guest.at.x, guest.at.y + guest.half}).y * 1920, 1921 - kEndOfTopBar);
    }
  }
}

// In a wide window the board fills the gap in which they hang otherwise.
TEST(Layout, TheSignsOfABossAndOfAStarLieOnNoCell) {
  for (const int number : {15, 65, 900, 1047}) {
    Playing playing(number);
    const Level& level = *GameManager::current->level;
    for (const auto& [width, height] : {std::pair{540, 960},
                                        {600, 960},
                                        {700, 960},
                                        {768, 1024},
                                        {1024, 768},
                                        {1920, 1080},
                                        {2560, 1080}}) {
      ResizeWindow(width, height);
      playing.world.Step();
      for (const char* name : {"EvilTips", "StarUp"}) {
        SCOPED_TRACE(fmt::format("{} in level {}, {} x {}", name, number, width, height));
        const Ref<SceneObject> sign = SceneObject::Find(name);
        const engine::Rect area = engine::UiRect::Of(*sign)->Area();
        const engine::Vec3 low = sign->World().Apply({area.x, area.y}),
                           high = sign->World().Apply({area.x + area.width, area.y + area.height});
        const engine::Vec2 right = engine::Camera::main->WorldToScreen(high);
        EXPECT_LE(right.x, engine::screen().width + static_cast<float>(engine::screen().margins.right));
        for (int column = 0; column < level.Columns; ++column) {
          for (int row = 0; row < level.Rows; ++row) {
            constexpr float kHalf = 0.4f;
            const auto x = static_cast<float>(column), y = static_cast<float>(row);
            if (level.IsNullCell(column, row)) continue;
            EXPECT_FALSE(low.x < x + kHalf && high.x > x - kHalf && low.y < y + kHalf && high.y > y - kHalf)
                << column << ", " << row;
          }
        }
      }
    }
  }
}

// There it stands what an armed booster does.
TEST(Layout, WhoLooksOverTheLowerEdgeMakesRoomForTheBoostersWords) {
  for (const bool isWide : {false, true}) {
    Playing playing(900);
    if (isWide) ResizeWindow(1920, 1080);
    Header::current->MaskBgObj->SetActive(true);
    playing.world.Run(0.2);
    for (const SceneObject* object : {&*GameManager::current->dragonHead, &*Header::current->SignPost}) {
      engine::DrawScope scope;
      object->Get<StepsBack>()->Enter(scope);
      EXPECT_EQ(scope.tint.a, isWide ? 1 : 0) << object->Name();
    }
  }
}

TEST(Layout, TheDarknessAroundAnArmedBoosterComesAndGoesSoftly) {
  Playing playing(15);
  const auto light = [] {
    engine::DrawScope scope;
    Header::current->TopView->Get<StepsBack>()->Enter(scope);
    return scope.tint.r;
  };
  for (const bool isArmed : {true, false}) {
    const float before = light();
    Header::current->MaskBgObj->SetActive(isArmed);
    playing.world.Run(0.05);
    const float between = light();
    playing.world.Run(0.2);
    EXPECT_NE(between, before);
    EXPECT_NE(between, light());
  }
}

TEST(Layout, TheBarsAndTheSignsLeaveWithTheBoard) {
  Playing playing(15);
  const Header& header = *Header::current;
  Header::current->SlideOut();
  playing.world.Run(0.1);
  EXPECT_TRUE(header.TopView->ActiveSelf()) << "it slides";
  playing.world.Run(0.3);
  for (const Look<SceneObject>& view : {header.TopView, header.DownView, header.SignPost})
    EXPECT_FALSE(view->ActiveSelf()) << view->Name();
}

TEST(Layout, ExitsAmidTheBoardShowAboveWhatStandsThere) {
  const Playing playing(3451);
  const Level& level = *GameManager::current->level;
  ASSERT_EQ(level.ArrowEffects.size(), 9u);
  for (const Ref<BananaArrowControl>& exit : level.ArrowEffects) {
    const engine::Sprite& arrow = *exit->Get<engine::Sprite>();
    const engine::Vec3 at = exit->Object().Position();
    const Ref<Block> below = level.GetBlockAtLocation(static_cast<int>(at.x), static_cast<int>(at.y));
    if (!below) continue;
    for (const auto& picture : below->Object().GetAllInChildren<engine::Sprite>())
      EXPECT_GT(std::pair(arrow.layer, arrow.order), std::pair(picture->layer, picture->order));
  }
}

TEST(Layout, EveryChapterStandsBeforeItsLand) {
  for (const auto& [level, land] : {std::pair(20, "1"), {21, "2"}, {41, "3"}, {61, "1"}}) {
    const Playing playing(level);
    EXPECT_EQ(SceneObject::FindFirst<engine::WideImage>()->sprite, std::string("backdrops/land_") + land)
        << level;
  }
}

TEST(Layout, AWinIsCalmAndItsRecordFollowsTheScore) {
  Playing playing(1);
  GameManager& game = *GameManager::current;
  EXPECT_EQ(HeaderScore::current->progess->Value(), 0);
  HeaderMoves::current->SetMoves(3, 0, false);
  game.GM_PassLevel();
  EXPECT_EQ(HeaderMoves::current->MovesNumber->color, engine::Color{});
  ASSERT_TRUE(playing.world.RunUntil([&] { return game.quickEnd->ActiveInScene(); }));
  EXPECT_LT(game.quickEnd->Drawn().scale.x, 0.5f) << "the boosters are still there";
  playing.world.Run(0.3);
  EXPECT_EQ(game.quickEnd->Drawn().scale.x, 1);
  EXPECT_FALSE(Header::current->DownView->ActiveInScene()) << "the button takes the place of the boosters";
  ASSERT_TRUE(playing.world.RunUntil([&] { return game.shoudSlideOut; }, 60));
  playing.world.Run(0.1);
  EXPECT_TRUE(game.quickEnd->ActiveInScene()) << "it goes as softly as it came";
  playing.world.Run(0.15);
  EXPECT_FALSE(game.quickEnd->ActiveInScene());

  ASSERT_TRUE(playing.world.RunUntil([] { return !!SceneObject::FindFirst<LevelEndWindow>(); }, 60));
  const Ref<LevelEndWindow> result = SceneObject::FindFirst<LevelEndWindow>();
  ASSERT_TRUE(playing.world.RunUntil([&] { return result->NewRecord->ActiveInScene(); }));
  const std::string shown = result->LevelNumber->text;
  playing.world.Run(3);
  EXPECT_EQ(shown, result->LevelNumber->text);
}

}  // namespace
