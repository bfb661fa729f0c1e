#include <string>

#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/Build.h"
#include "engine/ui/Canvas.h"
#include "hud/Templates.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/ObjectiveSlots.h"
#include "hud/offer/LoadingBoard.h"
#include "hud/offer/LoadingBoardSetStep.h"
#include "hud/offer/LoadingBombControl.h"
#include "hud/offer/PayShowControl.h"
#include "hud/windows/AtStake.h"

namespace ui = engine::ui;

namespace {

constexpr float kWidth = 800;

// On a window that opens by itself over the board: a touch that was still meant for a jewel neither gives up
// nor pays.
class ComesUnasked : public Component {
 protected:
  void Activated() override { Start(LetAnswer(), "LetAnswer"); }

 private:
  Steps LetAnswer() {
    constexpr double kToNotice = 0.4;
    const Ref<engine::CanvasGroup> answers = Get<engine::CanvasGroup>();
    answers->interactable = false;
    co_await UnscaledSeconds(kToNotice);
    answers->interactable = !Get<Popup>()->IsClosing();
  }
};

void OpenUnasked(SceneObject& window) {
  // Coins, or a life: a hand that taps on and on doesn't reach them.
  for (const Ref<engine::Button>& button : window.GetAllInChildren<engine::Button>(true))
    button->costs = true;
  window.Add<engine::CanvasGroup>();
  window.Add<ComesUnasked>();
}

// The largest thing on the board: so little is missing.
void AddMissing(LoadingBoard& board, engine::UiRect& content) {
  AddWords(content, "Missing", {.size = {kWidth, 64}}, "IDS_CONTINUE_MISSING", 46);
  engine::Image& well = AddWell(content, "Objectives", {.size = {kWidth, 400}});
  engine::UiRect& row = ui::AddRect(well, "Row", ui::Filling(24));
  row.Object().Add<ObjectiveRow>().widest = 330;
  for (std::size_t i = 0; i < board.objectives.size(); ++i)
    board.objectives.at(i) = AddWindowSlot(row, "Objective" + std::to_string(i + 1));
}

void AddOffer(LoadingBoard& board, engine::UiRect& content) {
  engine::UiRect& row = ui::AddRect(content, "Offer", {.size = {kWidth, 160}});
  row.Object().Add<engine::RowLayout>().spacing = {24, 0};
  for (std::size_t i = 0; i < board.BuymoveItem.size(); ++i) {
    engine::Image& item = ui::AddImage(row, "Item" + std::to_string(i + 1), {.size = {160, 160}});
    item.keepsShape = true;
    item.Object().SetActive(false);
    board.BuymoveItem.at(i) = item;
  }
}

template <class Board>
SceneObject& AddVideoButton(engine::UiRect& content, Board& board) {
  AnimatedButton& video =
      AddVioletButton(content, "WatchVideoAd", {.size = {520, 130}}, "IDS_CONTINUE_VIDEO");
  ui::AddImage(video, "Video", {.anchor = ui::kTopLeft, .at = {24, -20}, .size = {80, 80}}, "ui/video");
  video.onClick.Add(&board, &Board::PlayVideoAdClick);
  video.Object().SetActive(false);
  return video.Object();
}

// On the golden button.
struct Price {
  SceneObject& row;
  engine::Image& icon;
  engine::Text& cost;
};

Price AddPrice(AnimatedButton& button) {
  engine::UiRect& row = ui::AddRect(button, "Price", {.anchor = ui::kAll, .at = {0, 6}});
  row.Object().Add<engine::RowLayout>().spacing = {16, 0};
  engine::Image& icon = ui::AddImage(row, "Icon", {.size = {110, 110}}, "ui/coin");
  icon.catchesTouches = false;
  return {row.Object(), icon, AddFigure(row, "Cost", {.size = {170, 120}}, 92)};
}

engine::UiRect& AddContent(engine::Image& panel) {
  engine::UiRect& content = ui::AddRect(panel, "Content", {.at = {0, -20}, .size = {kWidth, 1000}});
  engine::RowLayout& rows = content.Object().Add<engine::RowLayout>();
  rows.upright = true;
  rows.spacing = {0, 16};
  return content;
}

void AddGoOn(LoadingBoard& board, engine::UiRect& content) {
  AnimatedButton& button =
      AddGoldButton(content, "Button_Continue", {.size = {640, 180}}, "IDS_CONTINUE_FREE");
  button.onClick.Add(&board, &LoadingBoard::Continue);
  board.FreeObj = button.Object().Child("Text");
  const Price price = AddPrice(button);
  board.priceIcon = price.icon;
  board.BuyCostText = price.cost;
  board.noFreeObj = price.row;

  constexpr ui::Place kSmall{.size = {280, 72}};
  board.GoldText = AddPurse(content, "Purse", kSmall);
  board.purse = content.Object().Child("Purse");
  board.purseIcon = board.purse->Child("Coin")->Get<engine::Image>();

  board.WatchVideoAd = AddVideoButton(content, board);
}

void AddGiveUp(LoadingBoard& board, engine::UiRect& content) {
  board.stake = AddAtStake(content, {.size = {kWidth, 124}});
  AnimatedButton& giveUp = AddQuietButton(content, "GiveUpBtn", {.size = {420, 110}}, "IDS_CONTINUE_GIVE_UP");
  giveUp.onClick.Add(&board, &LoadingBoard::CloseWin);
  board.stake->wayOut = giveUp;
}

}  // namespace

void BuildContinueWindow(SceneObject& window) {
  engine::Image& panel =
      BuildWindow(window, {.title = "IDS_CONTINUE_TITLE", .hasCross = false, .backCloses = false});
  engine::UiRect& content = AddContent(panel);

  LoadingBoard& board = window.Add<LoadingBoard>();
  board.panel = panel.Get<engine::UiRect>();
  board.content = content;
  AddMissing(board, content);
  AddOffer(board, content);
  AddGoOn(board, content);
  AddGiveUp(board, content);
  board.offers = AddPayShow(window);

  OpenUnasked(window);
  board.SetEnabled(false);
  window.Add<LoadingBoardSetStep>().LoadingBoard = board;
}

void BuildBombWindow(SceneObject& window) {
  engine::UiRect& content = AddContent(BuildWindow(
      window, {.title = "IDS_BOMB_TITLE", .size = {900, 1180}, .hasCross = false, .backCloses = false}));
  LoadingBombControl& board = window.Add<LoadingBombControl>();
  engine::Image& bomb = ui::AddImage(content, "Bomb", {.size = {280, 280}}, "jewels/countdown_red");
  AddFigure(bomb, "Dial", {.at = {-4, -15}, .size = {120, 120}}, 90).text = "0";
  AddWords(content, "Question", {.size = {kWidth, 130}}, "IDS_BOMB_TEXT");
  AnimatedButton& buy = AddGoldButton(content, "BuyBtn", {.size = {640, 180}}, "");
  buy.onClick.Add(&board, &LoadingBombControl::BuyClick);
  board.BuyCostText = AddPrice(buy).cost;
  AddPurse(content, "Purse", {.size = {280, 72}});
  board.WatchVideoAd = AddVideoButton(content, board);
  AddQuietButton(content, "GiveUpBtn", {.size = {420, 110}}, "IDS_CONTINUE_GIVE_UP")
      .onClick.Add(&board, &LoadingBombControl::CloseWin);
  OpenUnasked(window);
}
