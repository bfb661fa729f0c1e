#pragma once

#include <optional>
#include <string>
#include <string_view>

// A purchase as the store has signed it. Nothing in here comes from the unsigned text around that.
struct Receipt {
  std::string orderId;
  std::string packageName;
  std::string productId;  // the store's id
  std::string token;
  bool isPaid = false;

  // None, and a log line, unless the signature fits the key.
  static std::optional<Receipt> Read(std::string_view purchaseJSON, std::string_view publicKey);

  bool IsProcessed() const;  // its order or its token was granted before
  void MarkProcessed() const;
};
