#include "game/ui/screens/download/DownloadScreen.h"

#include "engine/math/Random.h"
#include "engine/platform/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/text/StringUtil.h"

#include <fmt/format.h>

static const engine::Declares<DownloadScreen> declaredDownloadScreen("DownloadScreen");
static const engine::Declares<DownloadScreenHQ> declaredHQ("DownloadScreenHQ");

void DownloadProgress::DisplayProgress(const std::string& bundleName, const AssetProgress& abProgress) {
  constexpr double kSecondsForHint = 10;
  double now = engine::Clock::Time();
  bool isNew = assetBundles.insert(bundleName).second;
  if (isNew && (progressDescIndex == 0 || now - progressDescSelectedAt > kSecondsForHint)) {
    progressDescIndex = engine::RandomRange(1, 6);
    progressDescSelectedAt = now;
  }
  float part = abProgress.progress;
  auto write = [this](const char* label, const std::string& text) { object->At<engine::Label>(label)->text = text; };
  write("Anchor/Progress/Offset/Total",
        StringUtil::GetAppUIString(part == 0 || part == 1 ? "ABProgress_CheckSum" : "ABProgress_DownloadSum",
                                   std::to_string(assetBundles.size()), std::to_string(abProgress.bundleCount)));
  write("Anchor/Progress/Offset/Current",
        StringUtil::GetAppUIString(fmt::format("ABProgress_Download{}", progressDescIndex),
                                   std::to_string(static_cast<int>(part * 100))));
  object->At<engine::ProgressBar>("Anchor/Progress")->SetValue(part);
}
