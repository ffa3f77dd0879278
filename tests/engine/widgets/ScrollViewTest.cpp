/*
 * Drives a ScrollView with simulated fingers and reads back its position, its events and its
 * scroll bar. The fixture builds a list 500 high in a clip 300 high, so the list can travel from 0
 * to 200; a positive Y() means that it has moved up and shows later rows. The view's events are
 * noted in one vector, told, whose order the tests compare. Gliding and springing back need
 * frames, so the tests call Scenes::Run to let time pass before they look.
 */
#include "engine/widgets/scroll/ScrollView.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/device/Input.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/SpringPanel.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

// A list of ten rows, each 50 high, in a view that shows six of them.
class ScrollViewTest : public InterfaceTest {
 protected:
  ScrollViewTest() {
    SceneObject* object = MakeObject("list");
    clip = object->AddComponent<Panel>();
    clip->depth = 1;
    clip->clips = true;
    clip->clipSize = {200, 300};
    view = object->AddComponent<ScrollView>();
    view->movement = ScrollView::Movement::Vertical;
    for (int i = 0; i < 10; i++) AddRow();
    view->onDragStarted.Add([this] { told.push_back("started"); });
    view->onDragFinished.Add([this] { told.push_back("finished"); });
    view->onMomentumMove.Add([this] {
      // A glide tells of its movement again and again, so repeats are folded into one entry.
      // back() needs a filled vector: a drag adds "started" first, but a test that starts a glide
      // with the wheel must add an entry itself.
      if (told.back() != "moves") told.push_back("moves");
    });
    view->onStoppedMoving.Add([this] { told.push_back("stopped"); });
    view->ResetPosition();
    Scenes::Run();
  }

  void AddRow() {
    // Row 0 lies at 125 and reaches up to 150, the upper edge of the clip; row 9 lies at -325 and
    // ends at -350, 200 below the clip's lower edge.
    Vector2 place{0, 125 - 50 * static_cast<float>(rows.size())};
    SceneObject* row = rows.emplace_back(MakeTouchable("row", place, {200, 50}, view->object));
    row->AddComponent<Widget>()->SetSize({200, 50});
    row->AddComponent<Button>()->onClick.Add([this] { clicks++; });
  }
  float Y() const { return view->object->LocalPosition().y; }

  Panel* clip;
  ScrollView* view;
  std::vector<SceneObject*> rows;
  std::vector<std::string> told;
  int clicks = 0;
};

TEST_F(ScrollViewTest, StartsWhereItsContentDoes) {
  EXPECT_EQ(Y(), 0);
  view->SetDragAmount(0, 1);
  EXPECT_EQ(Y(), 200);
  // The clip moves against the panel, so the window stays in place while the rows pass through it.
  EXPECT_EQ(clip->ClipOffset(), (Vector2{0, -200}));
  view->SetDragAmount(0, 0.5f);
  EXPECT_EQ(Y(), 100);
  view->contentPivot = Pivot::Bottom;
  view->ResetPosition();
  EXPECT_EQ(Y(), 200);
}

TEST_F(ScrollViewTest, AFingerMovesItAndClicksNothing) {
  Fingers::Press(Vector2{640, 300});
  Fingers::Move(Vector2{640, 320});
  Fingers::Move(Vector2{640, 400});
  EXPECT_EQ(Y(), 100);
  Scenes::Run(1);  // the finger rests before it lets go, so the list does not glide on
  Fingers::Release();
  Scenes::Run(0.1);
  EXPECT_EQ(Y(), 100);
  EXPECT_EQ(clicks, 0);
  EXPECT_THAT(told, ElementsAre("started", "finished", "stopped"));
  Fingers::Click(rows[3]);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, GoesOnWhenItIsThrownAndSpringsBackFromTheEnd) {
  Fingers::Drag(Vector2{640, 300}, Vector2{640, 360}, 0.1);
  float released = Y();
  Scenes::Run(0.1);
  EXPECT_GT(Y(), released + 10);
  EXPECT_THAT(told, ElementsAre("started", "finished", "moves"));
  Scenes::Run(3);
  EXPECT_EQ(Y(), 200);  // the end of the list
  EXPECT_THAT(told, ElementsAre("started", "finished", "moves", "stopped"));

  Fingers::Drag(Vector2{640, 300}, Vector2{640, 260}, 0.1);
  Scenes::Run(0.1);
  EXPECT_EQ(told.back(), "moves");
  // The press alone ends the glide and tells of it, before the finger is released.
  Fingers::Press(Vector2{640, 300});
  EXPECT_EQ(told.back(), "stopped") << "a finger holds it";
  Fingers::Release();
}

TEST_F(ScrollViewTest, FollowsOnlyHalfwayBeyondItsEnds) {
  Fingers::Press(Vector2{640, 400});
  Fingers::Move(Vector2{640, 350});
  float beyond = Y();
  EXPECT_LT(beyond, 0);
  // The finger goes 100 further down, but the list follows by 50.
  Fingers::Move(Vector2{640, 250});
  EXPECT_EQ(Y(), beyond - 50);
  Fingers::Release();
  Scenes::Run(2);
  EXPECT_EQ(Y(), 0);
}

TEST_F(ScrollViewTest, WithoutSpringItStaysBetweenItsEnds) {
  view->dragEffect = ScrollView::DragEffect::Momentum;
  Fingers::Drag(Vector2{640, 400}, Vector2{640, 250}, 0.1);
  EXPECT_EQ(Y(), 0);
  // 450 up is more than the 200 that the list can travel, so it stops at 200.
  Fingers::Drag(Vector2{640, 250}, Vector2{640, 700}, 0.1);
  EXPECT_EQ(Y(), 200);
}

TEST_F(ScrollViewTest, TheWheelRunsTheSameWayInEveryList) {
  view->restrictWithinPanel = false;
  // Gives told a first entry, because the wheel starts a glide without a drag and the handler
  // looks at told.back().
  told.push_back("begins");
  view->Scroll(-1);
  Scenes::Run(0.2);
  EXPECT_GT(Y(), 0) << "on";
  view->movement = ScrollView::Movement::Horizontal;
  view->Scroll(-1);
  Scenes::Run(0.2);
  EXPECT_LT(view->object->LocalPosition().x, 0) << "on";
}

TEST_F(ScrollViewTest, AListThatFitsCanStandStill) {
  // Four rows remain, 200 high in a view of 300.
  for (std::size_t i = 4; i < rows.size(); i++) rows[i]->DestroyNow();
  Scenes::Run();
  EXPECT_FALSE(view->IsContentLonger());
  view->disableDragIfFits = true;
  Fingers::Drag(Vector2{640, 400}, Vector2{640, 300});
  EXPECT_EQ(Y(), 0);
  EXPECT_TRUE(told.empty());
}

TEST_F(ScrollViewTest, ARowThatGoesAcrossLeavesUpAndDownToTheListAroundIt) {
  rows[2]->AddComponent<Panel>()->depth = 2;
  auto* across = rows[2]->AddComponent<ScrollView>();
  across->restrictWithinPanel = false;
  view->dragEffect = ScrollView::DragEffect::None;
  // The stroke goes 40 to the left and 60 up, so the outer list takes it and the row stays.
  Fingers::Drag(rows[2], Vector2{600, 445});
  EXPECT_GT(Y(), 30);
  EXPECT_EQ(rows[2]->LocalPosition().x, 0);
  float y = Y();
  Fingers::Drag(rows[2], Vector2{560, 385 + y});
  EXPECT_LT(rows[2]->LocalPosition().x, -50);
  EXPECT_EQ(Y(), y);
  across->disableDragIfFits = true;
  // The row now lies more than 50 to the left, so this stroke goes over 110 sideways and 40 up.
  // The outer list still gets it, because the row's own content fits.
  Fingers::Drag(rows[2], Vector2{700, 425 + y});
  EXPECT_GT(Y(), y) << "a row that is short leaves it a slanting stroke, too";
  view->currentMomentum = {0, 500};
  Fingers::Press(rows[2]);
  EXPECT_EQ(view->currentMomentum, Vector2()) << "a list that was thrown is caught there, too";
}

TEST_F(ScrollViewTest, AVanishingRowLetsGoOfTheList) {
  Fingers::Press(rows[1]);
  Fingers::Move(Vector2{640, 360});
  EXPECT_TRUE(view->IsDragging());
  rows[1]->DestroyNow();
  EXPECT_FALSE(view->IsDragging());
  Fingers::Release();
  Fingers::Press(rows[2]);
  Fingers::Move(Vector2{640, 500});
  EXPECT_TRUE(view->IsDragging());
}

TEST_F(InterfaceTest, AScrollBarShowsAndMovesWhatIsSeen) {
  SceneObject* object = MakeTouchable("bar", {150, 0}, {20, 300});
  auto* bar = object->AddComponent<ScrollBar>();
  auto* back = object->AddComponent<Widget>();
  back->SetSize({20, 300});
  bar->background = back;
  auto* front = Make<Sprite>("front", {}, {20, 300}, object);
  bar->foreground = front;
  bar->fillDirection = ProgressBar::FillDirection::TopToBottom;

  auto* clip = MakeObject("list")->AddComponent<Panel>();
  clip->clips = true;
  clip->clipSize = {200, 300};
  auto* view = clip->object->AddComponent<ScrollView>();
  view->movement = ScrollView::Movement::Vertical;
  view->verticalScrollBar = bar;
  Make<Widget>("content", {0, 150}, {200, 500}, view->object)->pivot = Pivot::Top;
  Scenes::Run(0.05);

  // 300 of 500 are seen, which gives 0.6. Moving 50 of the hidden 200 then gives the value 0.25.
  EXPECT_FLOAT_EQ(bar->BarSize(), 0.6f);
  EXPECT_EQ(bar->Value(), 0);
  view->MoveRelative({0, 50});
  EXPECT_FLOAT_EQ(bar->Value(), 0.25f);
  // A quarter of the free 0.4 lies above the bar, which is 0.1, so its lower edge is at 1 - 0.1 -
  // 0.6 = 0.3.
  EXPECT_NEAR(front->drawnPart->y, 0.3f, 1e-5f);
  bar->SetValue(1);
  EXPECT_EQ(view->object->LocalPosition().y, 200);
  // One unit below the top of the bar, which takes the list back from its end to its start.
  Fingers::Press(Vector2{640 + 150, 360 + 149});
  EXPECT_NEAR(view->object->LocalPosition().y, 0, 0.1f);
}

TEST_F(ScrollViewTest, ASpringTakesThePanelAlong) {
  int finished = 0;
  SpringPanel::Begin(view->object, {0, 120}, 8)->onFinished = [&] { finished++; };
  Scenes::Run(0.1);
  EXPECT_GT(Y(), 30);
  EXPECT_LT(Y(), 120);
  Scenes::Run(2);
  EXPECT_EQ(Y(), 120);
  EXPECT_NEAR(clip->ClipOffset().y, -120, 1e-3f);
  EXPECT_EQ(finished, 1);
}

}  // namespace
}  // namespace engine
