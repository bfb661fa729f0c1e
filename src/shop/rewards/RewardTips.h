#pragma once

namespace engine {
class Templates;
}

// Bubbles that show what a chest holds; each has a SeasonTipsControl. Make one below what it explains:
//   engine::Instantiate(Configure::DailyTaskTips3(), {.parent =
//   &chest})->Get<SeasonTipsControl>()->SetInfo(reward);
void AddRewardTips(engine::Templates& templates);
