/*
 * Compares the widget templates on disk with the screens that the opener tables register, so that
 * a new screen cannot be left out unnoticed. The test gathers the registered names of all places
 * together with the excused ones, walks the template folder for screens that are in neither group,
 * and then looks the other way for names without a template. The folder is a relative path, so the
 * test must run from the directory that holds assets.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "tests/game/longday/ScreenOpeners.h"
#include "tests/support/BuildFolder.h"
#include "tests/support/game/WidgetTest.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <filesystem>
#include <set>

namespace {

// Screens that open by themselves or are part of what the player always sees. This list may only shrink.
constexpr std::string_view kWithoutOpener[] = {
    "EventBanner Widget",   "Info Image Widget",       "InvitationCodeWidget",     "LevelGuide Widget",
    "Notice2 Widget",       "Pond Fishing HP Widget",  "Pond Fishing Reel Widget", "Quest Widget",
    "RestartServer Widget", "SamePrivacyPoicy Widget", "SyncNFTDataMessageWidget", "TutorialGuideWidget",
};

// Returns false for tooltips and for signs over a thing of the town.
bool IsScreen(const engine::SceneObject& root) {
  return root.GetComponent<WidgetBaseEx>() && !root.GetComponent<PopupBaseTooltip>() &&
         !root.GetComponent<PopupBaseType0>();
}

class ScreenOpenersTest : public WidgetTest {
 protected:
  // Uses the built resources, because some templates need the stand-ins for missing art.
  ScreenOpenersTest() {
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder(InBuildFolder("application/resources")));
  }
};

TEST_F(ScreenOpenersTest, TheLongDayLooksAtEveryScreen) {
  // Starts with the excused names: they are not reported as forgotten, but an excuse whose
  // template was deleted still ends up in gone.
  std::set<std::string, std::less<>> opened(std::begin(kWithoutOpener), std::end(kWithoutOpener));
  std::vector<std::string> excused, forgotten, gone;
  for (OpenedIn place :
       {OpenedIn::Village, OpenedIn::SecondLand, OpenedIn::House, OpenedIn::Tailor, OpenedIn::Carpenter}) {
    for (const auto& opener : ScreenOpeners::Of(place)) {
      opened.emplace(opener.WidgetID);
      // A screen that has both an opener and an excuse is reported, which is what makes the list
      // of excuses shrink.
      if (std::ranges::count(kWithoutOpener, opener.WidgetID)) excused.emplace_back(opener.WidgetID);
    }
  }
  const std::filesystem::path folder = "assets/resources/Prefabs/Widgets";
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (file.path().extension() != ".prefab") continue;
    // The path below the folder without its extension, with forward slashes on every platform:
    // Gacha/GachaWidget.prefab becomes "Gacha/GachaWidget", the form that the tables use.
    std::string id = file.path().lexically_relative(folder).replace_extension().generic_string();
    // The set is asked first, so only templates that no table names are loaded.
    if (!opened.contains(id) && IsScreen(widgets.GetPrefab(id)->Root())) forgotten.push_back(id);
  }
  for (const std::string& id : opened) {
    if (!std::filesystem::exists(folder / (id + ".prefab"))) gone.push_back(id);
  }
  EXPECT_EQ(fmt::format("{}", fmt::join(forgotten, ", ")), "") << "need a line in tests/game/longday/openers/";
  EXPECT_EQ(fmt::format("{}", fmt::join(excused, ", ")), "") << "no longer need an excuse";
  EXPECT_EQ(fmt::format("{}", fmt::join(gone, ", ")), "") << "have a line and no template";
}

}  // namespace
