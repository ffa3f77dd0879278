/*
 * Opens popups by their IDs and checks what they write, what clicks do to settings and callbacks,
 * and what is left after closing. A test shows a popup, lets scene time run, clicks on objects
 * found by their paths, and runs time again before it looks at the result. The settings and the
 * local data are global, so they outlive the popup that changed them.
 */
#include "engine/scene/Scene.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/ui/framework/backscreens/BackscreenEmpty.h"
#include "game/ui/screens/download/FixaffriemWidget.h"
#include "game/ui/screens/facility/LevelLockWidget.h"
#include "game/ui/screens/settings/DeveloperSettingWidget.h"
#include "game/ui/screens/settings/EvaluateWidget.h"
#include "game/ui/screens/shop/EAGWayContentWidget.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/WidgetTest.h"

namespace {

namespace CurrentSetting = GameConfig::CurrentSetting;

class PopupsTest : public WidgetTest {
 protected:
  template <class T>
  T* Open(std::string_view id) {
    // The scene runs on so that the popup has opened before the caller reads its labels or clicks
    // on it.
    T* popup = widgets.Show<T>(id);
    engine::Scenes::Run(0.6);
    return popup;
  }
  static const std::string& TextOf(const WidgetBaseEx* popup, std::string_view path) {
    // The path must lead to an object with a label, because neither lookup is checked for null.
    return popup->object->Find(path)->GetComponent<engine::Label>()->text;
  }
};

TEST_F(PopupsTest, DevelopersChooseTheSizeOfThePicture) {
  DataManager::Instance().Local = std::make_shared<PlayerLocalData>();
  CurrentSetting::ScreenResMode = 1;
  CurrentSetting::ScreenWidth = 900;
  // These values differ from the ones chosen below (mode 2, width 1600, no async loading), so each
  // change can be seen.
  CurrentSetting::AsyncLoading = true;
  auto* popup = Open<DeveloperSettingWidget>("Developer Setting Widget");
  // With mode 1, the text and the input both start from 1280, not from the stored width of 900.
  EXPECT_EQ(TextOf(popup, "View/Setting/ResMode/Res"), "1280x720");
  auto* input = popup->object->Find("View/Setting/ResMode/Input")->GetComponent<engine::InputField>();
  EXPECT_EQ(input->text, "1280");
  LookAt("developer");
  Fingers::Click(popup->object->Find("View/Setting/ResMode/Grid/2/Box"));
  Fingers::Click(popup->object->Find("View/Setting/LoadAsync/Grid/1/Box"));
  // Saving must refuse a text that is not a number and leave mode 1 in force. The clicked boxes
  // keep their choice, so correcting the text is enough for the second save.
  input->text = "wide";
  Fingers::Click(popup->object->Find("View/Save"));
  EXPECT_EQ(CurrentSetting::ScreenResMode, 1) << "that is no width";
  input->text = "1600";
  Fingers::Click(popup->object->Find("View/Save"));
  EXPECT_EQ(CurrentSetting::ScreenResMode, 2);
  EXPECT_EQ(CurrentSetting::ScreenWidth, 1600);
  EXPECT_FALSE(CurrentSetting::AsyncLoading);
  // The fallback of 0 differs from 1600, so this passes only if the width was stored.
  EXPECT_EQ(DataManager::Instance().Local->Get(PlayerLocalData::Key::Setting_ScreenWidth, 0), 1600);

  // The input holds 1600 from the typing already. Showing the popup again must not put 1280 back.
  popup->Show();
  engine::Scenes::Run(0.6);
  EXPECT_EQ(input->text, "1600");
  // The later tests in this process would otherwise start with mode 2 and this test's local data.
  CurrentSetting::ScreenResMode = 1;
  CurrentSetting::AsyncLoading = true;
  DataManager::Instance().Local = nullptr;
}

TEST_F(PopupsTest, TellFromWhichLevelOnSomethingIsOpen) {
  auto* popup = Open<LevelLockWidget>("LevelLock Widget");
  popup->SetUseLevelLimit(12, "Aquarium");
  EXPECT_EQ(TextOf(popup, "Child/Top/Text"), "From level 12");
  EXPECT_EQ(TextOf(popup, "Child/Bottom/Name"), "Aquarium");
  LookAt("level-lock");
  // This hides the lower part, and the same popup must bring it back when a level limit is set
  // again.
  popup->SetComingSoon();
  EXPECT_FALSE(popup->object->Find("Child/Bottom")->IsActive());
  popup->SetExpandLevelLimit(14, "Aquarium");
  EXPECT_TRUE(popup->object->Find("Child/Bottom")->IsActive());
}

TEST_F(PopupsTest, LookRightAndClose) {
  auto* ways = Open<EAGWayContentWidget>("EAGWayContentWidget");
  LookAt("ways");
  Fingers::Click(ways->object->Find("Child/Grid/WayTitle1/Go"));
  engine::Scenes::Run(0.6);
  // This popup has left the manager, so its pointer is not used any more. The two below are merely
  // inactive after closing, and their pointers are still read.
  EXPECT_FALSE(widgets.Find(EAGWayContentWidget::kID));

  auto* evaluate = Open<EvaluateWidget>("EvaluateWidget");
  LookAt("evaluate");
  Fingers::Click(evaluate->object->Find("Child/Close"));
  engine::Scenes::Run(0.6);
  EXPECT_FALSE(evaluate->viewTransform->IsActive());

  int count = 0;
  auto* fix = Open<FixaffriemWidget>("Fixaffiem Widget");
  fix->OkAction = [&] { count++; };
  LookAt("fix");
  Fingers::Click(fix->object->Find("Child/Ok"));
  engine::Scenes::Run(0.6);
  EXPECT_EQ(count, 1);
  EXPECT_FALSE(fix->viewTransform->IsActive());
}

TEST_F(PopupsTest, TheEmptyBackScreenGoesWithTheLastWhoNeedsIt) {
  // Two calls of Show need two calls of Hide: the first leaves the backscreen there, the second
  // takes it away.
  for (int i = 0; i < 2; i++) widgets.Show("BackscreenEmpty");
  engine::Scenes::Run(0.2);
  for (bool isThere : {true, false}) {
    widgets.Hide("BackscreenEmpty");
    engine::Scenes::Run(0.5);
    EXPECT_EQ(widgets.IsActive("BackscreenEmpty"), isThere);
  }
  // After the last Hide, a single Show must be enough to bring it back.
  widgets.Show("BackscreenEmpty");
  engine::Scenes::Run(0.2);
  EXPECT_TRUE(widgets.IsActive("BackscreenEmpty"));
}

}  // namespace
