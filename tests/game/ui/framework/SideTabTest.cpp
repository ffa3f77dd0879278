/*
 * Builds a component with two side tabs from XML, selects tabs by their place and checks which
 * objects are active. A selected tab shows its background and frame and hides its button; an
 * unselected one does the reverse.
 */
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "game/ui/framework/WidgetSideTab.h"
#include "tests/support/EngineTest.h"

using engine::SceneObject;

namespace {

// The controller is not a component itself, so this one carries it and lets a template fill it in.
class Wheel final : public engine::Component {
 public:
  WidgetSideTabController tabs;
};
// Registered during static initialization, before a test reads XML with this tag.
const engine::Declares<Wheel> wheel("TestWheel", [](auto& type) { type.Field("tabs", &Wheel::tabs); });

using SideTabTest = engine::EngineTest;

TEST_F(SideTabTest, OneTabIsSelected) {
  auto written = engine::Template::Read(R"xml(
    <object name="Wheel">
      <TestWheel>
        <tabs>
          <_tabs>
            <tab _tab="7" _nonSelect="7/Button" _selectBg="7/Back" _windowFrame="7/Frame"/>
            <tab _tab="8" _nonSelect="8/Button" _selectBg="8/Back" _windowFrame="8/Frame"/>
          </_tabs>
        </tabs>
      </TestWheel>
      <object name="7"><object name="Button"><Button/></object><object name="Back"><Sprite/></object><object name="Frame"/></object>
      <object name="8"><object name="Button"><Button/></object><object name="Back"><Sprite/></object><object name="Frame"/></object>
    </object>)xml");
  // The paths in the tabs must lead to the objects of the new copy, since those are the ones
  // looked at below.
  SceneObject* made = SceneObject::Instantiate(written->Root());
  WidgetSideTabController& tabs = made->GetComponent<Wheel>()->tabs;
  // A tab's number is separate from its place: the tab at place 1 has number 8. Select takes the
  // place.
  EXPECT_EQ(tabs.Tabs()[1].TabNumber(), 8);

  // Also checks that the three parts of a tab agree with each other.
  auto isSelected = [&](const char* tab) {
    SceneObject* found = made->Find(tab);
    bool selected = found->Find("Back")->IsActive();
    EXPECT_EQ(found->Find("Frame")->IsActive(), selected);
    EXPECT_EQ(found->Find("Button")->IsActive(), !selected);
    return selected;
  };
  // Place 1 comes twice because selecting the selected tab again must not switch it off.
  for (int place : {1, 1, 0}) {
    tabs.Select(place);
    EXPECT_EQ(isSelected("7"), place == 0);
    EXPECT_EQ(isSelected("8"), place == 1);
    // With two tabs, 2 is just past the end and -1 before the start. Each gives one complaint.
    tabs.Select(2);
    tabs.Select(-1);
    EXPECT_EQ(TakeComplaints().size(), 2u);
  }
}

}  // namespace
