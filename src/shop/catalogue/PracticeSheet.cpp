#include "shop/catalogue/PracticeSheet.h"

#include "core/text/Localization.h"
#include "engine/base/Text.h"

std::unique_ptr<engine::LocalPanels> MakePracticePanels() {
  auto panels = std::make_unique<engine::LocalPanels>();
  panels->purchaseWords = [](const std::string&, const std::string& price) {
    return engine::LocalPanels::Words{.title = Localization::Get("IDS_PRACTICE_TITLE"),
                                      .text = engine::Format(Localization::Get("IDS_PRACTICE_TEXT"), price),
                                      .yes = Localization::Get("IDS_PRACTICE_YES"),
                                      .no = Localization::Get("IDS_PRACTICE_NO")};
  };
  return panels;
}
