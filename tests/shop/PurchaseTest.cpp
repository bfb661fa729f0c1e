#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "Customer.h"
#include "core/tables/JsonLoader.h"
#include "core/text/LocalizationText.h"
#include "engine/World.h"
#include "engine/base/Signature.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/ui/Text.h"
#include "hud/offer/PayShowControl.h"
#include "shop/catalogue/PayTable.h"
#include "shop/rewards/ErrorShowControl.h"
#include "support/Log.h"

namespace {

using engine::Json;

constexpr const char* kOffer = "2#3:9#77";

// With 450 coins in the piggy bank.
const std::map<std::string_view, std::string> kGives = {
    {"gift0", kOffer},
    {"gift1", "0#2:1#2:9#1000:13#60"},
    {"gift2", "0#4:1#4:2#4:9#2500:13#120"},
    {"gift3", "0#6:1#6:2#6:3#4:9#6000:13#180"},
    {"gift4", "0#12:1#12:2#12:3#8:4#6:9#13000:13#360"},
    {"gift5", "0#20:1#20:2#20:3#14:4#12:9#28000:13#720"},
    {"gift6", "0#40:1#40:2#40:3#28:4#25:9#62000:13#1440"},
    {"endless1", "0#2:9#500:13#60"},
    {"endless2", "1#4:9#2000:13#120"},
    {"endless3", "2#6:9#5000:13#240"},
    {"endless4", "3#8:9#10000:13#480"},
    {"endless5", "0#15:1#15:9#25000:13#720"},
    {"endless6", "0#25:1#25:2#25:9#40000:13#1440"},
    {"coins1000", "9#1000"},
    {"coins5000", "9#5000:13#60"},
    {"coins10000", "9#10000:13#120"},
    {"coins25000", "9#25000:13#240"},
    {"coins50000", "9#50000:13#480"},
    {"coins100000", "9#100000:13#1440"},
    {"1life", "10#5"},
    {"life2h", "13#120"},
    {"season", " 1001-"},
    {"piggybank", "9#600:14#30:15#30:16#30"},
    {"goldenpig2", "9#600:14#30:15#30:16#30:17#5:18#1 -1201"},
    {"goldenpig3", "9#900:14#60:15#60:16#60:17#10:18#2 -1201"},
    {"removeads1", "9#1000"},
    {"failpack1", "0#1:4#1:9#400:13#60"},
    {"failpack2", "0#2:1#2:4#3:9#1200:13#120"},
};

// The fishing rounds are added up from their table.
std::string RoundOfFishing(int number) {
  const JsonLoader& tables = *JsonLoader::instance();
  const std::array rounds = {&tables.GeocachingList, &tables.GeocachingList_Second,
                             &tables.GeocachingList_Third, &tables.GeocachingList_Fourth,
                             &tables.GeocachingList_Fifth};
  std::map<int, int> sums;
  for (const Row& stage : *rounds.at(number)) {
    for (const Good& good : Rewards::Read(stage[1].Text())) sums[good.Id()] += good.count;
  }
  Goods goods;
  for (const auto& [item, count] : sums) goods.push_back(Good::Of(item, count));
  return Rewards::Write(goods);
}

std::string Gives(const Product& product) {
  if (product.IsOffer()) return kOffer;
  if (product.kind == Product::Kind::Fishing) return RoundOfFishing(product.id.back() - '1');
  const std::string id = product.kind == Product::Kind::FailGift ? "gift" + std::string(1, product.id[0])
                                                                 : std::string(product.id);
  if (kGives.contains(id)) return kGives.at(id);
  ADD_FAILURE() << id << " has no row in kGives, which tells what it gives";
  return "";
}

void Buy(const Product& product) {
  Purchaser& purchaser = *Purchaser::current();
  if (product.id == "christmas") return purchaser.BuyChristmasGiftProduct(kOffer);
  if (product.id == "worldcup") return purchaser.BuyWorldCupGiftProduct(kOffer);
  product.IsOffer() ? purchaser.BuyOffer(product.id, kOffer) : purchaser.BuyProduct(product.id);
}

void Connect(Customer& game) {
  Purchaser::current()->InitPurchaser();
  game.world.Run(0.3);
}

int Owned(Customer& game) { return static_cast<int>(game.store.Owned(true).size()) - 1; }

// Stands between the game and the store, and kills the process at one of the steps of a purchase.
class Killer : public engine::Purchases {
 public:
  enum Step { BeforeLaunch, Paid, Heard, BeforeConsume, Consumed, Granted, InPopup, kSteps };

  Killer(engine::Purchases& store, int step) : _store(store), _step(step) {}
  void At(Step step) const {
    if (step == _step) raise(SIGKILL);
  }

  void Listen(engine::PurchaseEvents events) override {
    events.bought = [this, bought = events.bought](const std::string& text) {
      At(Heard);
      bought(text);
      At(Granted);
    };
    _store.Listen(std::move(events));
  }
  void Connect(std::vector<Product> products) override { _store.Connect(std::move(products)); }
  std::vector<std::string> Details() override { return _store.Details(); }
  std::vector<std::string> Owned(bool refresh) override { return _store.Owned(refresh); }
  void Launch(std::string product, std::string, std::string) override {
    At(BeforeLaunch);
    _store.Launch(std::move(product));
    At(Paid);
  }
  void Consume(std::string token) override {
    At(BeforeConsume);
    _store.Consume(std::move(token));
    At(Consumed);
  }

 private:
  engine::Purchases& _store;
  int _step;
};

pid_t BuyAndDie(const std::string& folder, const Product& product, int step) {
  const pid_t child = fork();
  if (child != 0) return child;
  Customer game(folder);
  game.player.SaveGoldenPigCoin(450);
  Killer killer(game.store, step);
  engine::services().purchases = &killer;
  Connect(game);
  Buy(product);
  game.world.Run(0.5);
  killer.At(Killer::InPopup);
  _exit(1);
}

// The first product dies at every step, the others each at one after it was paid; with SOAK=1 all at all.
TEST(Purchase, EveryProductIsGivenOnceWhereverTheGameIsKilled) {
  int number = 0;
  for (const Product& product : Products::All()) {
    for (int step = 0; step < Killer::kSteps; ++step) {
      if (number > 0 && step != 1 + number % (Killer::kSteps - 1) && !std::getenv("SOAK")) continue;
      SCOPED_TRACE(fmt::format("{}, step {}", product.id, step));
      const engine::PrivateFolder folder;
      int status = 0;
      waitpid(BuyAndDie(folder.Path(), product, step), &status, 0);
      ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);
      Customer game(folder.Path());
      Connect(game);
      EXPECT_EQ(game.Holdings(), step == Killer::BeforeLaunch ? "" : Gives(product));
      EXPECT_EQ(Owned(game), 0);
    }
    ++number;
  }
}

TEST(Purchase, OneTimeOffersStayOneTimeAndAllOthersCanBeBoughtAgain) {
  std::set<Product::Kind> seen;
  for (const Product& product : Products::All()) {
    if (!seen.insert(product.kind).second && product.id != "halloween") continue;
    SCOPED_TRACE(product.id);
    const engine::PrivateFolder folder;
    std::string held[2];
    for (std::string& after : held) {
      Customer game(folder.Path());
      game.player.SaveGoldenPigCoin(300);
      Buy(product);
      game.world.Run(0.5);
      game.TakeRewards();
      EXPECT_FALSE(IsOpen("ShopWaitWin"));
      after = game.Holdings();
    }
    using enum Product::Kind;
    EXPECT_EQ(held[0] == held[1], product.IsOffer() || product.kind == GiftPack || product.kind == Season);
  }
}

// The payment of the first order arrives while the store gets ready for the second.
TEST(Purchase, ABrokenPiggyBankIsNotSoldAgain) {
  const engine::PrivateFolder folder;
  const Product& bank = *Products::Find(Purchaser::goldenpig3);
  waitpid(BuyAndDie(folder.Path(), bank, Killer::Paid), nullptr, 0);
  Customer game(folder.Path());
  Buy(bank);
  game.world.Run(2);
  EXPECT_EQ(game.Holdings(), Gives(bank));
}

// A store whose key the test holds.
struct OwnKey {
  OwnKey() {
    engine::WriteFile(folder / "settings.json",
                      Json::Object().Set("store_key", engine::PublicKeyOf(key)).Write());
  }

  static Json Receipt() {
    return Json::Parse(R"({"orderId": "GPA.1111-2222-3333-44444", "packageName": "tessmere",
        "productId": "tessmere.coins1000", "purchaseState": 1, "purchaseToken": "secret"})");
  }
  static std::string Purchase(const Json& receipt, const std::string& signer) {
    return Json::Object()
        .Set("originaljson", receipt.Write())
        .Set("Signature", engine::Sign(receipt.Write(), signer))
        .Set("PurchaseState", 1)
        .Set("ProductIDs", Json::Array({"tessmere.coins100000"}))
        .Write();
  }

  engine::PrivateFolder folder;
  std::string key = engine::MakePrivateKey();
};

TEST(Purchase, OnlyWhatIsSignedPaidOursAndNewIsGiven) {
  const struct {
    std::vector<std::pair<std::string, Json>> changes;  // of each receipt that comes
    int coins;
  } kCases[] = {
      {{{"quantity", 1}}, 1000},
      {{{"purchaseState", 2}}, 0},
      {{{"packageName", "other"}}, 0},
      {{{"productId", "other.coins1000"}}, 0},
      {{{"productId", "tessmere.coins7"}}, 0},
      {{{"quantity", 1}, {"quantity", 1}, {"orderId", "another"}, {"purchaseToken", "another"}}, 1000},
      {{{"orderId", "player_coin"}}, 1000},
      {{{"purchaseState", 2}, {"purchaseState", 1}}, 1000},
  };
  for (const auto& it : kCases) {
    const OwnKey store;
    Customer game(store.folder.Path());
    for (const auto& [field, value] : it.changes) {
      Purchaser::current()->_HandlePurchase(OwnKey::Purchase(OwnKey::Receipt().Set(field, value), store.key));
    }
    EXPECT_EQ(engine::store().GetInt(Configure::player_coin), it.coins) << it.changes[0].first;
  }
}

TEST(Purchase, ForgedOnesGiveNothingAndMarksOfOlderSavesCount) {
  const OwnKey store;
  Customer game(store.folder.Path());
  const std::string good = OwnKey::Purchase(OwnKey::Receipt(), store.key);
  const std::string altered =
      Json::Parse(good).Set("originaljson", OwnKey::Receipt().Set("orderId", "x").Write()).Write();
  for (const std::string& forged : {OwnKey::Purchase(OwnKey::Receipt(), engine::MakePrivateKey()),
                                    OwnKey::Purchase(OwnKey::Receipt(), ""), altered, std::string("{")}) {
    Purchaser::current()->_HandlePurchase(forged);
  }
  EXPECT_THAT(support::TakeErrors(),
              testing::AllOf(testing::SizeIs(4), testing::Each(testing::Not(testing::HasSubstr("secret")))));
  engine::store().SetInt("GPA.1111-2222-3333-44444", 1);
  Purchaser::current()->_HandlePurchase(good);
  EXPECT_EQ(game.Holdings(), "");

  for (const char* token : {"first", "second"}) {
    Purchaser::current()->_HandlePurchase(
        OwnKey::Purchase(OwnKey::Receipt().Set("orderId", "").Set("purchaseToken", token), store.key));
  }
  EXPECT_EQ(game.Holdings(), "9#2000");
}

TEST(Purchase, CancelledGivesNothingAndPendingGivesWhenItIsPaid) {
  Customer game;
  game.store.script = {"1", engine::LocalPurchases::kPending};
  for (int i = 0; i < 3; ++i) {
    Purchaser::current()->BuyProduct("coins1000");
    game.world.Run(0.5);
    EXPECT_FALSE(IsOpen("ShopWaitWin"));
    EXPECT_EQ(game.Holdings(), "");
  }
  game.store.PayPending();
  game.world.Run(0.5);
  EXPECT_EQ(game.Holdings(), "9#1000");
}

TEST(Purchase, WhatCouldNotBeConsumedIsConsumedLaterAndNotGivenAgain) {
  Customer game;
  game.store.failConsume = 1;
  for (const auto& [coins, owned] : {std::pair{1000, 1}, {1000, 0}, {2000, 0}}) {
    Purchaser::current()->BuyProduct("coins1000");
    game.world.Run(0.5);
    EXPECT_EQ(game.player.playerCoin, coins);
    EXPECT_EQ(Owned(game), owned);
    game.store.Disconnect();
  }
}

TEST(Purchase, AFailedQueryIsNotReadinessAndIsTriedAgain) {
  for (const auto fails : {&engine::LocalPurchases::failDetails, &engine::LocalPurchases::failOwned}) {
    Customer game;
    game.store.*fails = 2;
    Connect(game);
    game.world.Run(2);
    EXPECT_FALSE(Purchaser::current()->IsInitialized());
    game.world.Run(3);
    EXPECT_EQ(Purchaser::current()->State(), Purchaser::IapInitState::Succeeded);
  }
}

TEST(Purchase, AStoreThatNeverAnswersEndsInAMessage) {
  Customer game;
  game.store.silent = true;
  Purchaser::current()->BuyProduct("coins1000");
  game.world.Run(11.9);
  EXPECT_TRUE(IsOpen("ShopWaitWin"));
  game.world.Run(0.2);
  EXPECT_FALSE(IsOpen("ShopWaitWin"));
  EXPECT_EQ(SceneObject::FindFirst<ErrorShowControl>()->CommonText->KeyString, "IDS_COMMON_ERRORSHOW_2");
}

TEST(Purchase, WhatHasNoContentsIsNotSold) {
  Customer game;
  game.settings.storeDataAsset.failShopConfigs.clear();
  for (const char* product : {"gift0", "failpack1", "nothing"}) Purchaser::current()->BuyProduct(product);
  game.world.Run(1);
  EXPECT_EQ(support::TakeErrors().size(), 3u);
  EXPECT_EQ(Owned(game), 0);
}

TEST(Prices, ButtonsShowWhatTheStoreAsks) {
  Json prices = Json::Object();
  for (const Product& product : Products::All()) prices.Set(product.id, "9 Kč");
  const engine::PrivateFolder folder;
  engine::WriteFile(folder / "settings.json", Json::Object({{"local_prices", prices}}).Write(),
                    engine::Power::StaysOn);
  Customer game(folder.Path());
  const Ref<SceneObject> canvas = SceneObject::Find("Canvas");
  canvas->SetActive(false);
  AddPayShow(*canvas);
  canvas->SetActive(true);
  for (const std::string_view window : {Configure::ShopWin(), Configure::Shop3(), Configure::Shop6(),
                                        Configure::Geocaching(), Configure::GoldenPig()}) {
    game.Open(window);
    for (const Ref<engine::Text>& label : canvas->GetAllInChildren<engine::Text>()) {
      EXPECT_FALSE(label->text.starts_with('$')) << window << ": " << label->text;
      EXPECT_NE(label->text, "") << window << ": " << label->Object().Parent()->Name();
    }
  }
}

TEST(Prices, TablesAgreeWithTheStoreAndBiggerPacksAreCheaperAPiece) {
  Customer game;
  for (const Product& product : Products::All())
    EXPECT_NE(Purchaser::PriceOf(product.id), "")
        << product.id << " has no price in local_prices of assets/settings.json";
  for (const Row& row : JsonLoader::instance()->EndlessShopList)
    EXPECT_EQ(row[1].Text(), Purchaser::PriceOf(row[3].Text()));
  for (const Row& booster : JsonLoader::instance()->BuyItemList) {
    for (const int pack : {5, 9}) {  // its columns: how many, their price, a mark, the badge
      const double saved = 100 - 100. * booster[pack + 1].Int() / (booster[pack].Int() * booster[2].Int());
      EXPECT_GE(saved + 0.5, booster[pack + 3].Int())
          << "buyitemdb.json, booster " << booster[0].Int() << ": the badge of a pack is too high";
    }
  }
  for (const std::vector<PayRow>& packs : {PayTable::CoinPacks(), PayTable::GiftPacks()}) {
    double last = 1;
    for (const PayRow& pack : packs) {
      EXPECT_TRUE(Products::Find(pack.itemId))
          << pack.itemId
          << " is on the shelf, but has no row in shop/catalogue/Products.cpp, so nobody can buy it";
      EXPECT_EQ(pack.payMoney, Purchaser::PriceOf(pack.itemId))
          << pack.itemId << ": paymentdb.json and local_prices of assets/settings.json disagree";
      const double each = std::stod(pack.payMoney.substr(1)) / pack.getGold;
      EXPECT_LT(each, std::exchange(last, each))
          << pack.itemId << " is no better buy than the pack before it";
      if (!pack.isGift)
        EXPECT_LE(5 * (100 + pack.getAddGoldPer), 1 / each) << pack.itemId << "'s badge is too high";
    }
  }
}

}  // namespace
