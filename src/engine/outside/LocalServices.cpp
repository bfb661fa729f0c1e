#include "engine/outside/LocalServices.h"

#include "engine/World.h"
#include "engine/device/Device.h"

namespace engine {
namespace {

// The servers' side of things. Data folders that share it are devices of one world.
std::filesystem::path ServerFolder(const std::filesystem::path& folder, const Json& settings) {
  const std::string chosen = settings["local"]["cloud_folder"].Text();
  return folder / (chosen.empty() ? "cloud" : chosen);
}

}  // namespace

LocalServices::LocalServices(const std::filesystem::path& folder, AnswerQueue& answers, const Json& settings)
    : _grounds{{folder, answers, orders, orders.failNext.adverts},
               {folder, answers, orders, orders.failNext.consent},
               {folder, answers, orders, orders.failNext.social},
               {folder, answers, orders, orders.failNext.cloud},
               {folder, answers, orders, orders.failNext.purchases}},
      _tokens(ServerFolder(folder, settings)),
      advertising(_grounds.adverts),
      consent(_grounds.consent),
      social(_grounds.social, _tokens, settings["local"]["account"]),
      cloud(_grounds.cloud, _tokens, ServerFolder(folder, settings)),
      purchases(_grounds.purchases, settings["local_prices"]) {
  const Json& local = settings["local"];
  orders.delay = local["delay"].Float(orders.delay);
  advertising.fillsAll = local["fill_all"].Bool();
  consent.required = local["consent_required"].Bool();
  if (local["offline"].Bool()) device().network = Device::Network::None;
}

Services LocalServices::All() {
  return {.advertising = &advertising,
          .consent = &consent,
          .social = &social,
          .cloud = &cloud,
          .purchases = &purchases,
          .local = this};
}

}  // namespace engine
