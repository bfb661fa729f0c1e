#include "state/start/LoadingImageControl.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

void LoadingImageControl::Created() {
  SetProgressVisible(false);
  SetProgress(0);
}

void LoadingImageControl::SetProgressVisible(bool visible) {
  if (LoadingProgressBar) return LoadingProgressBar->SetActive(visible);
  if (LoadingProgressBarSlider) LoadingProgressBarSlider->Object().SetActive(visible);
}

void LoadingImageControl::SetProgress(float value) {
  LoadingProgressBarValue = std::clamp(value, 0.0f, 1.0f);
  LoadingProgressBarSlider->SetValue(LoadingProgressBarValue);
  const int percent = static_cast<int>(std::nearbyint(LoadingProgressBarValue * 100));
  LoadingProgressBarText->text = std::to_string(percent) + "%";
}
