#include "shop/catalogue/Receipt.h"

#include <strings.h>

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Signature.h"
#include "engine/files/Store.h"

using engine::Json;
using engine::store;

namespace {

// Stores differ in how they spell their names.
std::string Field(const Json& record, const char* name) {
  for (const engine::JsonMember& member : record.Members()) {
    if (strcasecmp(member.key.c_str(), name) == 0) return member.value.Text();
  }
  return {};
}

// Outside text never is a key of the save by itself, and the save holds no token.
std::string OrderKey(const Receipt& receipt) { return "order:" + receipt.orderId; }
std::string TokenKey(const Receipt& receipt) { return "order_token:" + engine::Md5(receipt.token); }

// Older saves marked an order under its bare id. No other key has this form.
bool IsMarkedTheOldWay(std::string_view orderId) {
  constexpr std::string_view kForm = "GPA.####-####-####-#####";
  const auto fits = [](char letter, char form) {
    return form == '#' ? letter >= '0' && letter <= '9' : letter == form;
  };
  return std::ranges::equal(orderId, kForm, fits) && store().GetInt(orderId) == 1;
}

}  // namespace

std::optional<Receipt> Receipt::Read(std::string_view purchaseJSON, std::string_view publicKey) {
  const Json purchase = Json::Parse(purchaseJSON);
  const std::string text = Field(purchase, "OriginalJSON");
  const Json said = Json::Parse(text);
  if (!engine::IsSignedBy(text, Field(purchase, "Signature"), publicKey) ||
      Field(said, "purchaseToken").empty()) {
    engine::Log::Warning("A purchase whose signature doesn't fit \"store_key\" gives nothing");
    return std::nullopt;
  }
  return Receipt{.orderId = Field(said, "orderId"),
                 .packageName = Field(said, "packageName"),
                 .productId = Field(said, "productId"),
                 .token = Field(said, "purchaseToken"),
                 .isPaid = Field(said, "purchaseState") == "1"};
}

bool Receipt::IsProcessed() const {
  const bool processed =
      store().Has(TokenKey(*this)) || store().Has(OrderKey(*this)) || IsMarkedTheOldWay(orderId);
  if (processed) engine::Log::Info("This order:{} had been processed!", orderId);
  return processed;
}

void Receipt::MarkProcessed() const {
  store().SetInt(TokenKey(*this), 1);
  if (!orderId.empty()) store().SetInt(OrderKey(*this), 1);
}
