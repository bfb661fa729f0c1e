#include "engine/outside/LocalServices.h"

namespace engine {

LocalServices::LocalServices(std::filesystem::path folder, AnswerQueue& answers, Json prices)
    : _ground{std::move(folder), answers, orders},
      advertising(_ground),
      consent(_ground),
      social(_ground),
      cloud(_ground, social),
      purchases(_ground, std::move(prices)) {}

Services LocalServices::All() {
  return {.advertising = &advertising,
          .consent = &consent,
          .social = &social,
          .cloud = &cloud,
          .purchases = &purchases,
          .local = this};
}

}  // namespace engine
