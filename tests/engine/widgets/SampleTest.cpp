/*
 * Loads the UI/Sample template from the project's resource folder and tries it out as a person
 * would. One test opens it on three screen sizes and looks at its labels and sprites; the other
 * works its controls with simulated fingers and keys and reads the values back. The fixture
 * changes global state such as the resource folder and the screen size, and its destructor puts
 * these back for the tests that follow.
 */
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Files.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/PopupList.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/controls/Toggle.h"
#include "tests/support/EngineTest.h"
#include "tests/support/Fingers.h"

#include <cstdlib>

namespace engine {
namespace {

// Opens the screen that shows every kind of widget. With KIVRA_PICTURES=folder its pictures are saved there for people
// to look at.
class SampleTest : public EngineTest {
 protected:
  SampleTest() {
    // Tests run in the project's main folder.
    Resources::SetLocal(AssetSource::OpenFolder("assets/resources"));
    Input::Reset();
  }
  // Resources, Display and Screen are static and outlive the fixture, so later tests would
  // otherwise run with this folder and with the last size of the loop, 1024 x 768.
  ~SampleTest() override {
    Display::Close();
    Resources::SetLocal(nullptr);
    Screen::SetSize(1280, 720);
  }
};

TEST_F(SampleTest, LooksRightOnEveryScreen) {
  const char* folder = std::getenv("KIVRA_PICTURES");
  std::pair<int, int> screens[] = {{1280, 720}, {2400, 1080}, {1024, 768}};
  for (auto [width, height] : screens) {
    Screen::SetSize(width, height);
    SceneObject* sample = SceneObject::Instantiate(Resources::Load<Template>("UI/Sample")->Root());
    Scenes::Run(0.5);
    for (Label* label : sample->GetComponentsInChildren<Label>()) {
      EXPECT_TRUE(label->text->empty() || label->PrintedFontSize() > 12) << label->text << " is too small to be read";
    }
    for (Sprite* sprite : sample->GetComponentsInChildren<Sprite>()) {
      EXPECT_TRUE(sprite->Entry()) << "The style has no sprite " << sprite->spriteName;
    }
    if (folder) Display::SavePicture(fmt::format("{}/sample-{}x{}.png", folder, width, height));
    // Removed at once, so that the next screen size gets a fresh copy and its picture does not
    // show two.
    sample->DestroyNow();
  }
}

TEST_F(SampleTest, CanBeUsed) {
  SceneObject* sample = SceneObject::Instantiate(Resources::Load<Template>("UI/Sample")->Root());
  SceneObject* controls = sample->Find("Panel/Window/Controls");
  Scenes::Run(0.1);
  Fingers::Click(controls->Find("Music"));
  EXPECT_FALSE(controls->Find("Music")->GetComponent<Toggle>()->Value());
  Fingers::Drag(controls->Find("Volume/Thumb"), controls->Find("Sounds"));
  EXPECT_LT(controls->Find("Volume")->GetComponent<Slider>()->Value(), 0.45f);
  SceneObject* rows = sample->Find("Panel/Window/List/View/Rows");
  // The finger moves from row 3 to row 1; the two seconds after it give the list time to come to
  // rest.
  Fingers::Drag(rows->Find("3"), rows->Find("1"), 0.5);
  Scenes::Run(2);
  EXPECT_GT(rows->Parent()->LocalPosition().y, 50);
  Fingers::Click(controls->Find("Name"));
  Fingers::Type("Anna");
  // Shift with Left only selects within the text, so the field must still hold Anna afterwards.
  Input::Press(Input::Key::Shift);
  Fingers::Press(Input::Key::Left);
  Input::Release(Input::Key::Shift);
  EXPECT_EQ(controls->Find("Name")->GetComponent<InputField>()->text, "Anna");
  if (const char* folder = std::getenv("KIVRA_PICTURES")) Display::SavePicture(fmt::format("{}/typing.png", folder));
  Fingers::Click(controls->Find("Season"));
  if (const char* folder = std::getenv("KIVRA_PICTURES")) Display::SavePicture(fmt::format("{}/choosing.png", folder));
  Fingers::Click(controls->Find("Season/Drop-down List/Winter"));
  EXPECT_EQ(controls->Find("Season")->GetComponent<PopupList>()->Index(), 3);
}

}  // namespace
}  // namespace engine
