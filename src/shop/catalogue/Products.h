#pragma once

#include <span>
#include <string>
#include <string_view>

// The short ids of all that is sold for money. The store knows them, so none may ever change.
struct ProductIds {
  using Id = std::string_view;
  static constexpr Id product_00 = "gift0", product_01 = "gift1", product_02 = "gift2", product_03 = "gift3",
                      product_04 = "gift4", product_05 = "gift5", product_06 = "gift6";
  static constexpr Id endless_1 = "endless1", endless_2 = "endless2", endless_3 = "endless3",
                      endless_4 = "endless4", endless_5 = "endless5", endless_6 = "endless6";
  static constexpr Id product_1 = "coins1000", product_2 = "coins5000", product_3 = "coins10000",
                      product_4 = "coins25000", product_5 = "coins50000", product_6 = "coins100000";
  static constexpr Id product_11 = "1life", product_12 = "life2h", product_13 = "season";
  static constexpr Id goldenpig = "piggybank", goldenpig2 = "goldenpig2", goldenpig3 = "goldenpig3";
  static constexpr Id thanksgiving = "thanksgiving", halloween = "halloween", christmas = "christmas",
                      happynewyear = "happynewyear", commongift = "commongift", commongift1 = "commongift1",
                      commongift2 = "commongift2", worldcup = "worldcup", removeads = "removeads1";
  static constexpr Id geocacjingshop01 = "geocacjingshop01", geocacjingshop02 = "geocacjingshop02",
                      geocacjingshop03 = "geocacjingshop03", geocacjingshop04 = "geocacjingshop04",
                      geocacjingshop05 = "geocacjingshop05";
  static constexpr Id PRODUCT_FAILPACK1 = "failpack1", PRODUCT_FAILPACK2 = "failpack2";
  static constexpr Id failgift1 = "1failgift", failgift2 = "2failgift", failgift3 = "3failgift",
                      failgift4 = "4failgift", failgift5 = "5failgift", failgift6 = "6failgift";
};

struct Product {
  enum class Kind {
    LimitedGift,
    GiftPack,
    Endless,
    Coins,
    FiveLives,
    UnlimitedLives,
    Season,
    Piggy,
    HolidayGift,
    TwinGift,
    CupGift,
    RemoveAds,
    Fishing,
    FailPack,
    FailGift,
  };
  std::string_view id;
  Kind kind;

  std::string StoreId() const;  // "tessmere.gift1"
  bool IsOffer() const;         // its window says what it holds
  bool IsSoldOut() const;       // it is sold once, and was; or there is nothing in it
};

class Products {
 public:
  static std::span<const Product> All();  // in the order in which the store is told
  static const Product* Find(std::string_view id);
  static const Product* FindInStore(std::string_view storeId);
  static std::string Package();  // ours
};
