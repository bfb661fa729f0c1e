#include "core/tables/JsonLoader.h"

#include <stdexcept>

#include "core/tables/TableFile.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/files/Assets.h"
#include "state/save/SilverCoinData.h"

namespace {
using enum TableFile::Column::Kind;

std::vector<Row> WheelPrizes(std::string_view list) {
  return TableFile("luckyspindb")
      .Rows(list, {{"Id", Number},
                   {"IconId", Number},
                   {"Section1", Number},
                   {"Section2", Number},
                   {"ItemList", Text}});
}
}  // namespace

Ref<JsonLoader> JsonLoader::instance() {
  if (_current) return _current;
  SceneObject& object = SceneObject::Make("JsonLoader");
  object.KeepAcrossScenes();
  _current = &object.Add<JsonLoader>();
  _current->Init();
  return _current;
}

void JsonLoader::Init() {
  LoadStarAward();
  LoadPay();
  LoadBuyItem();
  LoadBackground();
  LoadActivity();
  LoadLuckySpin();
  LoadLuckySpin2();
  LoadFreeGift();
  LoadHardLevel();
  LoadPiratekingLevel();
  LoadLevelDrop();
  LoadTasks();
  LoadCollect();
  LoadSilverCoinData();
}

void JsonLoader::LoadStarAward() {
  StarAwardList =
      TableFile("starawarddb").Rows("StarAward", {{"Id", Number}, {"StarNum", Number}, {"itemList", Text}});
}

void JsonLoader::LoadPay() {
  const auto take = [this](Row row) {
    const int type = row[7].Int();
    if (type == 1) PayGiftList.push_back(std::move(row));
    if (type == 2) PayItemList.push_back(std::move(row));
  };
  TableFile("paymentdb")
      .Read("PaymentItems",
            {{"payId", Number},
             {"itemId", Text},
             {"payMoney", Text},
             {"getGold", Number},
             {"getAddGoldPer", Number},
             {"itemName", Text},
             {"itemList", Text},
             {"typeId", Number},
             {"collect", Number}},
            take);
}

// Three offers of each booster: how many, the price, the badge, and the discount that it names.
void JsonLoader::LoadBuyItem() {
  BuyItemList = TableFile("buyitemdb")
                    .Rows("BuyItem", {{"Id", Number},
                                      {"itemnum1", Number},
                                      {"itemmoney1", Number},
                                      {"itemactivity1", Number},
                                      {"itemper1", Number},
                                      {"itemnum2", Number},
                                      {"itemmoney2", Number},
                                      {"itemactivity2", Number},
                                      {"itemper2", Number},
                                      {"itemnum3", Number},
                                      {"itemmoney3", Number},
                                      {"itemactivity3", Number},
                                      {"itemper3", Number}});
}

void JsonLoader::LoadBackground() {
  BackgroundList =
      TableFile("backgrounddb")
          .Rows("Background", {{"LevelStart", Number}, {"LevelEnd", Number}, {"BackgroundName", Text}});
}

void JsonLoader::LoadLuckySpin() { LuckySpinList = WheelPrizes("Award"); }
void JsonLoader::LoadLuckySpin2() { LuckySpin2List = WheelPrizes("Award2"); }

void JsonLoader::LoadFreeGift() {
  FreeGiftList =
      TableFile("freegiftdb")
          .Rows("Award", {{"Id", Number}, {"Section1", Number}, {"Section2", Number}, {"ItemList", Text}});
}

void JsonLoader::LoadHardLevel() {
  TableFile("hardleveldb")
      .Read("Award",
            {{"Id", Number},
             {"OpenLevel", Number},
             {"Number", Text},
             {"NumberB", Text},
             {"LevelList", Text},
             {"Award", Text},
             {"BoxType", Number}},
            [this](Row row) { AddOnce(HardLevelDict, std::move(row)); });
}

void JsonLoader::LoadLevelDrop() {
  const TableFile file("leveldropdb");
  LevelDropList = file.Rows("Leveldrop", {{"id", Number},
                                          {"condition1", Number},
                                          {"condition2", Text},
                                          {"start1", Number},
                                          {"end1", Number},
                                          {"start2", Number},
                                          {"end2", Number},
                                          {"probability", Number},
                                          {"num1", Number},
                                          {"num2", Number},
                                          {"num3", Number},
                                          {"max", Number}});
  BuyMoveList = file.Rows("Buymove", {{"id", Number}, {"cost", Number}, {"item", Text}});
}

// A task has five steps, each with what to reach and its reward, after a cell that nobody reads.
void JsonLoader::LoadTasks() { TasksDict = TableFile("taskdb").Named(11); }

void JsonLoader::LoadSilverCoinData() {
  const auto text = engine::assets().Text("DB/silvercoindb");
  if (text) {
    SilverCoinData::Instance()->LoadFromJson(*text);
  } else {
    engine::Log::Error("Can not load silvercoindb data");
  }
}
