/*
 * Plays touches, mouse moves and keys into the input and checks which object is told what, and in
 * which order. Listener and Icon write what they receive into the shared vector heard, and Heard()
 * hands it over and empties it, so a test alternates between an action and a comparison. The first
 * tests cover the choice of the touched object and its messages, the later ones the controls, the
 * grid and table layouts and drag and drop. Places given to Fingers as vectors are screen points
 * with (640, 360) in the middle, while widgets are placed relative to that middle.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/device/Input.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "engine/widgets/controls/PopupList.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/controls/Toggle.h"
#include "engine/widgets/touch/DragDropItem.h"
#include "engine/widgets/touch/DragDropRoot.h"
#include "engine/widgets/touch/EventCamera.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace engine {
namespace {

using Input::Key;
using testing::ElementsAre;
using testing::IsEmpty;

// Lies outside the fixtures because components write to it, and so outlives a test; the fixtures
// empty it when they are made.
std::vector<std::string> heard;

// Notes every message that it receives, with the name of its object.
class Listener : public Component {
 public:
  void OnPress(bool is) { Note(is ? "press" : "release"); }
  void OnClick() { Note("click"); }
  void OnDoubleClick() { Note("double click"); }
  void OnHover(bool is) { Note(is ? "hover" : "leave"); }
  void OnSelect(bool is) { Note(is ? "select" : "deselect"); }
  void OnDragStart() { Note("drag start"); }
  void OnDrag(Vector2 step) { Note(fmt::format("drag {} {}", step.x, step.y)); }
  void OnDragEnd() { Note("drag end"); }
  void OnDragOver(SceneObject* what) { Note("over by " + what->Name()); }
  void OnDragOut(SceneObject* what) { Note("left by " + what->Name()); }
  void OnDrop(SceneObject* what) { Note("drop of " + what->Name()); }
  void OnScroll(float steps) { Note(fmt::format("scroll {}", steps)); }
  void OnTooltip(bool is) { Note(is ? "tooltip" : "no tooltip"); }
  void OnKey(int key) { Note(fmt::format("key {}", key)); }
  void OnSubmit() { Note("submit"); }

 private:
  void Note(const std::string& notice) { heard.push_back(object->Name() + ": " + notice); }
};

// Makes the methods known by the names under which messages look for them, so a handler added to
// Listener needs a line here as well.
const Declares<Listener> listener("Listener", [](auto& type) {
  type.Operation("OnPress", &Listener::OnPress);
  type.Operation("OnClick", &Listener::OnClick);
  type.Operation("OnDoubleClick", &Listener::OnDoubleClick);
  type.Operation("OnHover", &Listener::OnHover);
  type.Operation("OnSelect", &Listener::OnSelect);
  type.Operation("OnDragStart", &Listener::OnDragStart);
  type.Operation("OnDrag", &Listener::OnDrag);
  type.Operation("OnDragEnd", &Listener::OnDragEnd);
  type.Operation("OnDragOver", &Listener::OnDragOver);
  type.Operation("OnDragOut", &Listener::OnDragOut);
  type.Operation("OnDrop", &Listener::OnDrop);
  type.Operation("OnScroll", &Listener::OnScroll);
  type.Operation("OnTooltip", &Listener::OnTooltip);
  type.Operation("OnKey", &Listener::OnKey);
  type.Operation("OnSubmit", &Listener::OnSubmit);
});

class TouchTest : public InterfaceTest {
 protected:
  TouchTest() { heard.clear(); }
  // The filter is static and would outlive the test. The one set below refers to a local variable
  // of its test, so it must not be called after that test has ended.
  ~TouchTest() override { Input::SetPressFilter({}); }

  // The collider makes the widget touchable and is as large as the widget, 100 x 100. One placed
  // at {-200, 0} therefore has its middle at the screen point (440, 360) and covers x from 390 to
  // 490.
  SceneObject* MakeListener(std::string name, Vector2 place, int depth = 0, SceneObject* parent = nullptr) {
    auto* widget = Make<Widget>(std::move(name), place, {100, 100}, parent);
    widget->depth = depth;
    widget->object->AddComponent<BoxCollider2D>()->SetSize({100, 100});
    widget->object->AddComponent<Listener>();
    return widget->object;
  }
  // Leaves heard empty, so the next check sees only what came after this call. Some tests call it
  // without looking at the result, to drop the notices of a preparing step.
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

TEST_F(TouchTest, AClickIsAPressAndAReleaseOverTheSameObject) {
  SceneObject* a = MakeListener("a", {});
  Fingers::Click(a);
  EXPECT_THAT(Heard(), ElementsAre("a: press", "a: select", "a: release", "a: click"));
  // The object is still selected from the first click, so no second "select" comes. The click
  // itself is told before the double click, so a handler of both hears both.
  Fingers::Click(a);
  EXPECT_THAT(Heard(), ElementsAre("a: press", "a: release", "a: click", "a: double click"));
  // Nothing lies at this corner, since the widget covers x from 590 to 690 and y from 310 to 410.
  // Touching empty space takes the selection away.
  Fingers::Click(Vector2{5, 5});
  EXPECT_THAT(Heard(), ElementsAre("a: deselect"));
}

TEST_F(TouchTest, APressAndAReleaseWithinOneFrameCountToo) {
  SceneObject* a = MakeListener("a", {});
  // Both events arrive before a frame runs. If the input looked only at the state of the finger in
  // each frame, it would find it up both times and miss the click.
  Input::TouchDown(0, Fingers::Place(a).Point());
  Input::TouchUp(0);
  Scenes::Run(0.1);
  EXPECT_THAT(Heard(), ElementsAre("a: press", "a: select", "a: release", "a: click"));
}

TEST_F(TouchTest, TheHighestWidgetOfTheHighestPanelIsTouched) {
  MakeListener("low", {}, 1);
  SceneObject* high = MakeListener("high", {}, 5);
  auto* popup = SceneObject::New("popup", root->object)->AddComponent<Panel>();
  // The depth of the panel counts before that of the widget: "top" has depth 0 and still lies
  // above "high" with depth 5.
  popup->depth = 1;
  SceneObject* top = MakeListener("top", {}, 0, popup->object);
  Vector2 middle{640, 360};
  EXPECT_EQ(InterfaceInput::ObjectAt(middle), top);
  popup->alpha = 0;  // an invisible widget cannot be touched
  EXPECT_EQ(InterfaceInput::ObjectAt(middle), high);
  popup->alpha = 1;
  popup->clips = true;
  // Moves the clip away from the middle, so the widget is cut off there and the touch goes through
  // to the panel below.
  popup->clipCenter = {500, 0};
  EXPECT_EQ(InterfaceInput::ObjectAt(middle), high);
  // Without a working collider a widget is passed over, although it is still drawn.
  high->GetComponent<BoxCollider2D>()->SetEnabled(false);
  EXPECT_EQ(InterfaceInput::ObjectAt(middle)->Name(), "low");
  // A 3D collider is touched before all widgets, whatever their depth.
  SceneObject* solid = MakeObject("solid");
  solid->AddComponent<BoxCollider>()->SetSize({50, 50, 1});
  EXPECT_EQ(InterfaceInput::ObjectAt(middle), solid);
  EXPECT_EQ(InterfaceInput::ObjectAt({10, 10}), nullptr);
}

TEST_F(TouchTest, AButtonIsAsHighAsThePicturesBelowIt) {
  MakeListener("list", {}, 3);
  SceneObject* button = MakeTouchable("button");
  // The button has no widget of its own and takes its depth from the picture among its children:
  // 4, which is above the list's 3. The picture has no collider, so it cannot be the object that
  // is found.
  Make<Widget>("picture", {}, {10, 10}, button)->depth = 4;
  EXPECT_EQ(InterfaceInput::ObjectAt({640, 360}), button);
}

TEST_F(TouchTest, DraggingTellsWhatIsUnderTheFinger) {
  SceneObject *a = MakeListener("a", {-200, 0}), *b = MakeListener("b", {200, 0});
  Fingers::Press(a);
  Heard();
  Fingers::Move(Vector2{440 + 3, 360});  // too short a move to begin a drag
  EXPECT_THAT(Heard(), IsEmpty());
  // The drag starts over its own object, so a is told that it is entered and left before b is
  // entered. The step is counted from the last place of the finger, 840 - 443 = 397; the three
  // units of the short move are not added.
  Fingers::Move(b);
  EXPECT_THAT(Heard(), ElementsAre("a: drag start", "a: over by a", "a: left by a", "b: over by a", "a: drag 397 0"));
  // The object below is left before the drag ends, and the drop comes last, after the release. No
  // click follows a drag.
  Fingers::Release();
  EXPECT_THAT(Heard(), ElementsAre("b: left by a", "a: drag end", "a: release", "b: drop of a"));
}

TEST_F(TouchTest, EachFingerHasItsOwnObject) {
  SceneObject *a = MakeListener("a", {-200, 0}), *b = MakeListener("b", {200, 0});
  Fingers::Press(a, 0);
  Fingers::Press(b, 1);
  // Drops the notices of both presses, among them the changes of selection, so that only the
  // releases are compared.
  Heard();
  Fingers::Release(0);
  EXPECT_THAT(Heard(), ElementsAre("a: release", "a: click"));
  Fingers::Release(1);
  EXPECT_THAT(Heard(), ElementsAre("b: release", "b: click"));
}

TEST_F(TouchTest, AReleaseFollowsWhateverHappens) {
  // Each case takes away something that the release depends on while the finger is down. The
  // pressed object must still hear its release, or it would look pressed for good, but it must not
  // count as clicked.
  struct {
    const char* what;
    std::function<void(SceneObject*)> happens;
  } cases[] = {
      {"hidden", [](SceneObject* a) { a->SetActive(false); }},
      {"deaf", [](SceneObject* a) { a->GetComponent<BoxCollider2D>()->SetEnabled(false); }},
      {"cancelled", [](SceneObject*) { Input::CancelTouches(); }},
      {"input off", [](SceneObject*) { EventCamera::Current()->useMouse = EventCamera::Current()->useTouch = false; }},
      {"no camera", [](SceneObject*) { EventCamera::Current()->SetEnabled(false); }}};
  // Kept from before the loop, so that the camera can be switched on again after the case that
  // disables it without asking Current() for it.
  EventCamera* camera = EventCamera::Current();
  for (auto& c : cases) {
    SceneObject* a = MakeListener("a", {});
    Fingers::Press(a);
    Heard();
    c.happens(a);
    Fingers::Release();
    auto notices = Heard();
    EXPECT_THAT(notices, testing::Contains("a: release")) << c.what;
    EXPECT_THAT(notices, testing::Not(testing::Contains("a: click"))) << c.what;
    // The next case puts a new object at the same place, so the old one must be gone by then.
    a->DestroyNow();
    camera->useMouse = camera->useTouch = true;
    camera->SetEnabled(true);
  }
}

TEST_F(TouchTest, TheFilterKeepsPressesAway) {
  SceneObject *a = MakeListener("a", {-200, 0}), *b = MakeListener("b", {200, 0});
  // Lets through presses on b alone. A refused press leaves no trace on a: neither a selection nor
  // a release or a click.
  Input::SetPressFilter([&](SceneObject& target, bool) { return &target == b; });
  Fingers::Click(a);
  EXPECT_THAT(Heard(), IsEmpty());
  Fingers::Click(b);
  EXPECT_THAT(Heard(), ElementsAre("b: press", "b: select", "b: release", "b: click"));
}

TEST_F(TouchTest, AWidgetMayBeDestroyedInItsOwnHandler) {
  for (bool isAtOnce : {false, true}) {
    SceneObject* a = MakeListener("a", {});
    auto* trigger = a->AddComponent<EventTrigger>();
    // Destroy and DestroyNow are both tried, since the input still has the object at hand when the
    // handler returns. The lambda holds copies, because the loop's variables are gone or changed
    // later.
    trigger->onClick.Add([a, isAtOnce] { isAtOnce ? a->DestroyNow() : a->Destroy(); });
    Fingers::Click(a);
    EXPECT_EQ(InterfaceInput::ObjectAt({640, 360}), nullptr);
    trigger = MakeTouchable("b")->AddComponent<EventTrigger>();
    // Here the object vanishes during the press, so the release that belongs to the same click no
    // longer finds it. The pointer is captured by value and read before the object is destroyed.
    trigger->onPress.Add([trigger] { trigger->object->DestroyNow(); });
    Fingers::Click(trigger);
    EXPECT_EQ(InterfaceInput::ObjectAt({640, 360}), nullptr);
  }
}

TEST_F(TouchTest, TheMouseHoversAndTurnsItsWheel) {
  MakeListener("a", {});
  // Moves the pointer without pressing, which is what makes it hover. A short run after each step
  // gives the input a frame to notice it; without these runs the pointer would only be seen at its
  // last place.
  Input::SetTouchPosition({640, 360});
  Scenes::Run(0.02);
  Input::Scroll(2);
  Scenes::Run(0.02);
  Input::SetTouchPosition({5, 5});
  Scenes::Run(0.02);
  EXPECT_THAT(Heard(), ElementsAre("a: hover", "a: scroll 2", "a: leave"));
}

TEST_F(TouchTest, KeysGoToWhatWasTouchedLast) {
  SceneObject* a = MakeListener("a", {});
  // Nothing has been selected yet, so this key has no one to go to. The check below looks at
  // Return alone.
  Fingers::Press(Key::Space);
  Fingers::Click(a);
  Heard();
  // Return is told twice: as a key like others, and then as a submission.
  Fingers::Press(Key::Return);
  EXPECT_THAT(Heard(), ElementsAre(fmt::format("a: key {}", static_cast<int>(Key::Return)), "a: submit"));
}

TEST_F(TouchTest, AFingerThatRestsAsksForATooltip) {
  SceneObject* a = MakeListener("a", {});
  // The rest of 1.2 seconds is long enough for the tooltip. It disappears before the release, and
  // the touch still counts as a click.
  Fingers::Hold(a, 1.2);
  EXPECT_THAT(Heard(), ElementsAre("a: press", "a: select", "a: tooltip", "a: no tooltip", "a: release", "a: click"));
}

// Controls.

TEST_F(TouchTest, AButtonShowsThatItIsTouched) {
  SceneObject* object = MakeTouchable("button");
  auto atlas = std::make_shared<Atlas>(std::make_shared<Texture>(100, 100));
  // The button is not told of a pressed sprite. It finds one by itself, because the atlas has a
  // sprite with the normal name followed by "Pressed".
  for (auto* name : {"Normal", "NormalPressed"}) atlas->Add(name, {0, 0, 50, 50});
  auto* sprite = object->AddComponent<Sprite>();
  sprite->atlas = atlas;
  sprite->spriteName = "Normal";
  auto* button = object->AddComponent<Button>();
  button->disabledSprite = "Disabled";
  int clicks = 0;
  button->onClick.Add([&] { clicks++; });
  EXPECT_EQ(sprite->spriteName, "Normal");
  Fingers::Press(button);
  EXPECT_EQ(sprite->spriteName, "NormalPressed");
  // A finger that leaves the button takes the pressed look away at once, and letting go outside
  // does not click.
  Fingers::Move(Vector2{5, 5});
  EXPECT_EQ(sprite->spriteName, "Normal");
  Fingers::Release();
  EXPECT_EQ(clicks, 0);
  Fingers::Click(button);
  EXPECT_EQ(clicks, 1);
  button->SetEnabled(false);
  EXPECT_EQ(sprite->spriteName, "Disabled");
  // A button that is switched off must not react, so the count stays at 1.
  Fingers::Click(button);
  EXPECT_EQ(clicks, 1);
  button->SetEnabled(true);
  EXPECT_EQ(sprite->spriteName, "Normal");
}

TEST_F(TouchTest, ACopyOfAButtonHasItsNormalLooks) {
  SceneObject* object = MakeTouchable("button");
  auto* sprite = object->AddComponent<Sprite>();
  sprite->spriteName = "Normal";
  auto* button = object->AddComponent<Button>();
  button->pressedSprite = "Pressed";
  button->disabledSprite = "Disabled";
  // The cases build on one another: the finger stays down until the end of the test, and the
  // object remains hidden while the button is switched off.
  std::pair<const char*, std::function<void()>> cases[] = {{"pressed", [&] { Fingers::Press(button); }},
                                                           {"hidden", [&] { object->SetActive(false); }},
                                                           {"switched off", [&] { button->SetEnabled(false); }}};
  for (auto& [what, happens] : cases) {
    happens();
    // The original shows its pressed or disabled sprite at this moment. The copy must not take
    // that sprite for its normal one, or it would never get back to "Normal".
    SceneObject* copy = SceneObject::Instantiate(*object, panel->object);
    copy->SetActive(true);
    copy->GetComponent<Button>()->SetEnabled(true);
    EXPECT_EQ(copy->GetComponent<Sprite>()->spriteName, "Normal") << what;
    EXPECT_EQ(copy->GetComponent<Sprite>()->color, Color()) << what;
  }
  Fingers::Release();
}

TEST_F(TouchTest, OneToggleOfAGroupIsOn) {
  std::vector<Toggle*> toggles;
  std::vector<std::string> changes;
  for (auto* name : {"a", "b"}) {
    // The size is read before the new toggle is added, so the toggles lie at 0 and 200 and do not
    // cover each other.
    auto* toggle = toggles.emplace_back(
        MakeTouchable(name, {static_cast<float>(toggles.size()) * 200, 0})->AddComponent<Toggle>());
    toggle->group = 7;
    toggle->onChange.Add(
        [&changes, toggle] { changes.push_back(toggle->object->Name() + (toggle->Value() ? "+" : "-")); });
  }
  Fingers::Click(toggles[0]);
  Fingers::Click(toggles[0]);  // the last active toggle of a group cannot be switched off
  // Switching b on switches a off first, so the handlers hear "a-" before "b+".
  Fingers::Click(toggles[1]);
  EXPECT_THAT(changes, ElementsAre("a+", "a-", "b+"));
  EXPECT_EQ(Toggle::ActiveOf(7), toggles[1]);
  // With false as its second argument Set tells no one, neither about a nor about b, which goes
  // off because of it. The list of changes therefore keeps its three entries.
  toggles[0]->Set(true, false);
  EXPECT_EQ(changes.size(), 3u);
  EXPECT_FALSE(toggles[1]->Value());
}

TEST_F(TouchTest, ASliderFollowsTheFinger) {
  SceneObject* object = MakeTouchable("slider", {}, {200, 20});
  auto* slider = object->AddComponent<Slider>();
  auto* back = object->AddComponent<Widget>();
  back->SetSize({200, 20});
  slider->background = back;
  auto* front = Make<Sprite>("front", {}, {200, 20}, object);
  slider->foreground = front;
  SceneObject* thumb = MakeTouchable("thumb", {}, {20, 30}, object);
  slider->thumb = thumb;
  std::vector<float> values;
  slider->onChange.Add([&] { values.push_back(slider->Value()); });
  Scenes::Run(0.05);
  slider->SetValue(0.5f);
  // Half of the front is drawn, from the left, and the thumb stands in the middle of the slider.
  EXPECT_EQ(front->drawnPart, (Rect{0, 0, 0.5f, 1}));
  EXPECT_EQ(thumb->LocalPosition(), Vector3());
  // The slider reaches from 540 to 740 on the screen, so a press at 690 gives (690 - 540) / 200 =
  // 0.75.
  Fingers::Press(Vector2{640 + 50, 360});
  EXPECT_FLOAT_EQ(slider->Value(), 0.75f);
  Fingers::Release();
  // Touching the thumb beside its middle does not move it.
  Fingers::Press(Vector2{640 + 55, 360});
  EXPECT_FLOAT_EQ(slider->Value(), 0.75f);
  // The finger took hold 5 to the right of the thumb's middle and keeps that distance: 595 - 5 =
  // 590 gives 50 / 200 = 0.25.
  Fingers::Move(Vector2{640 - 45, 360});
  EXPECT_NEAR(slider->Value(), 0.25f, 1e-5f);
  // Far left of the slider, where the value stops at 0.
  Fingers::Move(Vector2{0, 360});
  EXPECT_EQ(slider->Value(), 0);
  // Three steps allow 0, 0.5 and 1, and 0.4 is nearest to 0.5.
  slider->steps = 3;
  slider->SetValue(0.4f);
  EXPECT_EQ(slider->Value(), 0.5f);
}

TEST_F(TouchTest, AListOpensAndTakesAChoice) {
  SceneObject* object = MakeTouchable("choice", {}, {200, 40});
  Make<Widget>("frame", {}, {200, 40}, object);
  auto* label = Make<Label>("label", {}, {180, 40}, object);
  auto* list = object->AddComponent<PopupList>();
  for (auto* text : {"Spring", "Summer", "Autumn"}) list->AddItem(text);
  std::vector<int> chosen;
  list->onChange.Add([&] { chosen.push_back(list->Index()); });
  Scenes::Run();
  EXPECT_EQ(label->text, "Spring");
  Fingers::Click(list);
  ASSERT_TRUE(list->IsOpen());
  // The open list is a child of the control while it is shown, with one object for each entry that
  // is named after its text. Choosing the third entry gives index 2.
  Fingers::Click(object->Find("Drop-down List/Autumn"));
  EXPECT_FALSE(list->IsOpen());
  EXPECT_EQ(label->text, "Autumn");
  EXPECT_THAT(chosen, ElementsAre(2));
  Fingers::Click(list);
  // A press on an entry that ends elsewhere chooses nothing and leaves the list open. Only a full
  // click outside closes it, and it does not change the choice.
  Fingers::Press(object->Find("Drop-down List/Summer"));
  Fingers::Move(Vector2{5, 5});
  Fingers::Release();
  EXPECT_TRUE(list->IsOpen());
  Fingers::Click(Vector2{5, 5});
  EXPECT_FALSE(list->IsOpen());
}

TEST_F(TouchTest, AGridPutsItsChildrenIntoCells) {
  auto* grid = MakeObject("grid")->AddComponent<Grid>();
  grid->cellWidth = 100;
  grid->cellHeight = 50;
  grid->maxPerLine = 2;
  for (auto* name : {"c", "a", "hidden", "b"}) MakeObject(name, {}, grid->object);
  // A hidden child gets no cell, so b moves up into the third one.
  grid->object->Find("hidden")->SetActive(false);
  auto places = [&] {
    std::vector<std::string> all;
    for (SceneObject* child : grid->ChildList()) {
      all.push_back(fmt::format("{} {} {}", child->Name(), child->LocalPosition().x, child->LocalPosition().y));
    }
    return all;
  };
  Scenes::Run();
  // Cells are filled in the order of the children, two to a line, and each new line lies 50 lower.
  EXPECT_THAT(places(), ElementsAre("c 0 0", "a 100 0", "b 0 -50"));
  grid->sorting = Grid::Sorting::Alphabetic;
  grid->arrangement = Grid::Arrangement::Vertical;
  grid->pivot = Pivot::Center;
  grid->Reposition();
  // Now the lines run downwards: a and b share the first column and c begins the second. The
  // cells' middles span 100 x 50, and the central pivot moves them by half of that, so a comes to
  // (-50, 25).
  EXPECT_THAT(places(), ElementsAre("a -50 25", "b -50 -25", "c 50 25"));
}

TEST_F(TouchTest, ATableGivesEachChildItsRoom) {
  auto* table = MakeObject("table")->AddComponent<Table>();
  table->columns = 2;
  table->padding = {5, 5};
  Vector2 sizes[] = {{10, 20}, {40, 10}, {30, 10}};
  for (Vector2 size : sizes) Make<Widget>("w", {}, size, table->object);
  // The table is hidden while it arranges its children, so their sizes must count even though they
  // are not seen.
  table->object->SetActive(false);
  table->Reposition();
  table->object->SetActive(true);
  std::vector<Vector3> places;
  for (SceneObject* child : table->object->Children()) places.push_back(child->LocalPosition());
  // The columns are 30 + 10 and 40 + 10 wide, the first row 20 + 10 high. The second child lies at
  // x = 40 + 5 + 20 = 65 and y = -(5 + 5) = -10, the third at x = 5 + 15 = 20 and y = -(30 + 5 +
  // 5) = -40.
  EXPECT_THAT(places, ElementsAre(Vector3(10, -15), Vector3(65, -10), Vector3(20, -40)));
}

// Drag and drop.

class Icon : public DragDropItem {
 protected:
  void OnClone(SceneObject* original) override { heard.push_back("clone of " + original->Name()); }
  // The base class does the work of the drag, so it is called first here and in the two methods
  // below; the notice is written once that is done.
  void OnDragDropStart() override {
    DragDropItem::OnDragDropStart();
    heard.push_back("start");
  }
  void OnDragDropMove(Vector2 step) override {
    DragDropItem::OnDragDropMove(step);
    heard.push_back(fmt::format("move {} {}", step.x, step.y));
  }
  // The surface is null when nothing lies under the finger.
  void OnDragDropRelease(SceneObject* surface) override {
    DragDropItem::OnDragDropRelease(surface);
    heard.push_back("release over " + (surface ? surface->Name() : "nothing"));
  }
};

class DragDropTest : public TouchTest {
 protected:
  DragDropTest() {
    heard.clear();
    drag = MakeObject("DragDropRoot", {}, root->object);
    // The high depth puts dragged icons above the other panels.
    drag->AddComponent<Panel>()->depth = 100;
    drag->AddComponent<DragDropRoot>();
    object = MakeTouchable("icon", {-200, 0});
    icon = object->AddComponent<Icon>();
    field = MakeTouchable("field", {200, 0});
  }
  SceneObject *drag, *object, *field;
  Icon* icon;
};

TEST_F(DragDropTest, AnIconIsLetGoOverWhatLiesUnderTheFinger) {
  Fingers::Press(icon);
  Fingers::Move(field);
  // While it is dragged the icon hangs below the DragDropRoot, and there it lies where the finger
  // is.
  EXPECT_EQ(object->Parent(), drag);
  EXPECT_EQ(object->LocalPosition(), Vector3(200, 0));
  Fingers::Release();
  EXPECT_THAT(Heard(), ElementsAre("start", "move 400 0", "release over field"));
  // The icon returns to its place, and can be dragged again.
  EXPECT_EQ(object->Parent(), panel->object);
  EXPECT_EQ(object->LocalPosition(), Vector3(-200, 0));
  Fingers::Drag(icon, Vector2{5, 5}, 0.02);
  EXPECT_EQ(Heard().back(), "release over nothing");
}

TEST_F(DragDropTest, ACopyCanBeDraggedInstead) {
  icon->cloneOnDrag = true;
  Fingers::Press(icon);
  Fingers::Move(field);
  // The copy hangs below the DragDropRoot and the original keeps its place. On release the copy is
  // removed, which the last check counts.
  ASSERT_EQ(drag->ChildCount(), 1);
  EXPECT_EQ(object->LocalPosition(), Vector3(-200, 0));
  Fingers::Release();
  EXPECT_THAT(Heard(), ElementsAre("clone of icon", "start", "move 400 0", "release over field"));
  EXPECT_EQ(drag->ChildCount(), 0);
}

TEST_F(DragDropTest, AReleaseFollowsEvenWhenTheIconVanishes) {
  Fingers::Press(icon);
  Fingers::Move(field);
  object->DestroyNow();
  // The release is told while the icon is being destroyed, with no surface. Lifting the finger
  // later must not tell it a second time.
  EXPECT_EQ(Heard().back(), "release over nothing");
  Fingers::Release();
  EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(DragDropTest, SomeMovementsBelongToTheList) {
  // Each case presses the icon at (440, 360), rests and moves by "way". A restricted icon follows
  // strokes mostly along its own direction and leaves the others to a list around it; with
  // PressAndHold it is the time of rest that decides, and the direction stays the same in both
  // cases.
  struct {
    DragDropItem::Restriction restriction;
    Vector2 way;
    double rest;
    bool drags;
  } cases[] = {{DragDropItem::Restriction::Horizontal, {100, 10}, 0, true},
               {DragDropItem::Restriction::Horizontal, {10, 100}, 0, false},
               {DragDropItem::Restriction::Vertical, {10, 100}, 0, true},
               {DragDropItem::Restriction::Vertical, {100, 10}, 0, false},
               {DragDropItem::Restriction::PressAndHold, {100, 10}, 0, false},
               {DragDropItem::Restriction::PressAndHold, {100, 10}, 1.1, true}};
  for (auto& c : cases) {
    icon->restriction = c.restriction;
    Fingers::Press(icon);
    Scenes::Run(c.rest);
    Fingers::Move(Vector2{440, 360} + c.way);
    EXPECT_EQ(icon->IsDragging(), c.drags) << static_cast<int>(c.restriction) << " " << c.way.x << " " << c.rest;
    Fingers::Release();
  }
}

}  // namespace
}  // namespace engine
