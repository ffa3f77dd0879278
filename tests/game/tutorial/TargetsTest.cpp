/*
 * Checks a fixed table of widget prefabs and object paths against the built application's
 * resources. For each row it loads the template, walks the path from the template's root and looks
 * for a 2D collider there or below. Nothing is instantiated or shown, so the check depends on the
 * prefab data alone.
 */
#include "engine/physics/Collider2D.h"
#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "tests/support/BuildFolder.h"
#include "tests/support/EngineTest.h"

using Targets = engine::EngineTest;

// Lessons find the things that they point at by name. Each of them, or something in it, must take touches: if a lesson
// allowed touches only on a picture inside of a button, the button could not be pressed.
TEST_F(Targets, OfLessonsAreThereAndCanBeTouched) {
  // Several rows may name the same widget. Each row is loaded and checked by itself, so their
  // order has no meaning.
  constexpr struct {
    const char *widget, *path;
  } targets[] = {
      {"Main HUD Widget", "LB/H/FieldDeco"},
      {"Main HUD Widget", "RBSafe/H/MenuBar"},
      {"Main HUD Widget", "LT/H/Profile/ForeFrame"},
      {"PropSelect Widget", "Child/Container/Tabs/0/Off/Back"},
      {"PropSelect Widget", "Child/Container/Tabs/1/Off/Back"},
      {"PropSelect Widget", "Child/Container/Tabs/2/Off/Back"},
      {"PropSelect Widget", "Child/Container/Tabs/4/Off/Back"},
      {"MoveOutdoor Widget", "Child/Buttons/00_Place"},
      {"Quest Widget", "Child/View/Slots/Main/Icon"},
      {"Dialog Widget", "Child/PageButtons/1_Next"},
      {"Dialog Widget", "Child/QuestButtons/0_Quest"},
      {"Quest Info Widget", "Child/Close"},
      {"Target Action Widget", "Child/Info/BG/Crystal/Button"},
      {"Target Action Widget", "Child/ChooseWorkMasterButton"},
      {"Equipment/EquipmentSelectWidget", "Child/Close"},
      {"Pet/PetDetailWidget", "Child/BtnSetFollow"},
      {"Fishing Result Widget", "Child/Frame/Close"},
      {"DragonBoat Widget", "Child"},
      {"Master/MasterDetailWidget", "Child/Close"},
      {"Master/MasterDetailWidget", "Child/WorkPage/WorkContent"},
      {"Master/MasterWorkHouseWidget", "Child/Close"},
      {"FAQ Widget", "DRT/Close"},
      {"TownWidget", "DRT/Close"},
      {"Packing Widget", "Child/openPackingBtn"},
      {"Packing Widget", "Child/Close"},
  };
  // The folders must be set before the first load, because the prefabs come from the build folder
  // and not from a folder of the test.
  engine::Files::SetFolders("", "", InBuildFolder("application"));
  for (auto& target : targets) {
    // The assertions below read alike for each row. The trace adds the widget and path to a
    // failure, as in "FAQ Widget: DRT/Close".
    SCOPED_TRACE(std::string(target.widget) + ": " + target.path);
    auto widget = engine::Resources::Load<engine::Template>("Prefabs/Widgets/" + std::string(target.widget));
    ASSERT_TRUE(widget);
    const engine::SceneObject* part = widget->Root().Find(target.path);
    // A missing widget or part ends the whole test, since the next line would use a null pointer.
    // A part without a collider is reported, and the loop goes on.
    ASSERT_TRUE(part);
    EXPECT_TRUE(part->GetComponentInChildren<engine::Collider2D>(true));
  }
}
