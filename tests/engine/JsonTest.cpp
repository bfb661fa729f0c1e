#include <gtest/gtest.h>

#include "engine/base/Json.h"

namespace engine {

TEST(Json, KeepsOrderAndNumberText) {
  const std::string text =
      R"({"z":1.50,"a":[1e3,-7,18446744073709551615],"m":{"t":"\u00e9\n\"","n":null},"b":true})";
  const Json json = Json::Parse(text);
  EXPECT_EQ(json.Write(),
            R"({"z":1.50,"a":[1e3,-7,18446744073709551615],"m":{"t":"é\n\"","n":null},"b":true})");
  EXPECT_EQ(Json::Parse(json.Write(2)), json);
}

TEST(Json, ReadsAnythingWithAValueForTheRest) {
  const Json json = Json::Parse(R"({"moves":"25","price":4.99,"on":1,"list":[3],"twice":1,"twice":2})");
  EXPECT_EQ(json["moves"].Int(), 25);
  EXPECT_EQ(json["price"].Text(), "4.99");
  EXPECT_EQ(json["price"].Int(7), 7);
  EXPECT_TRUE(json["on"].Bool());
  EXPECT_EQ(json["list"][0].Int(), 3);
  EXPECT_EQ(json["list"][9]["deep"].Text("none"), "none");
  EXPECT_EQ(json["twice"].Int(), 2);
  EXPECT_EQ(json.Size(), 5u);
}

TEST(Json, IsBuiltInPlace) {
  Json json;
  json.Set("id", 7).Set("name", "blue").Set("id", 8).Set("gone", true);
  json.Set("steps", Json::Array({1, 2.5, "x"}));
  json.Remove("gone");
  EXPECT_EQ(json.Write(), R"({"id":8,"name":"blue","steps":[1,2.5,"x"]})");
}

TEST(Json, SaysWhereATextIsWrong) {
  EXPECT_EQ(Json::TryParse("{\n  \"a\": 1,\n  \"b\" 2\n}").error.substr(0, 18), "line 3, column 7: ");
  EXPECT_TRUE(Json::Parse("{\"a\":").IsNull());
  EXPECT_FALSE(Json::TryParse("\"\xFF\""));
  EXPECT_FALSE(Json::TryParse(std::string(100000, '[')));
}

}  // namespace engine
