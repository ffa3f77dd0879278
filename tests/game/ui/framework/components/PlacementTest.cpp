/*
 * Checks the components that put widgets in their place: aligning in rows and columns, anchoring
 * to a side of the screen or of a widget, and following a thing in the town or another widget.
 * Each test sets up a component, usually runs the scene for 0.1 seconds so that it does its work,
 * and compares the resulting local position. The expected numbers are in points with the origin in
 * the middle of a screen of 1280 by 720, with y pointing up. In these tests a town position (x, y)
 * appears at (100x, 100y + 200).
 */
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/framework/components/placement/TAlign.h"
#include "game/ui/framework/components/placement/TAnchor.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"
#include "game/world/objects/PhysicalObject.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;
namespace Scenes = engine::Scenes;

namespace {

class Barn final : public PhysicalObject {};
// Makes the empty class known to the engine under a name of its own, with PhysicalObject as its
// base.
const engine::Declares<Barn, PhysicalObject> barn("TestBarn");

class PlacementTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();

  // Makes an aligner with widgets of these sizes.
  TAlign* MakeAligner(std::vector<Vector2> sizes, TAlign::Alignment alignment, SceneObject* parent = nullptr) {
    auto* align = MakeObject("Aligner", {}, parent)->AddComponent<TAlign>();
    for (Vector2 size : sizes) Make<engine::Sprite>("Element", {}, size, align->object);
    // InsertAll takes up the children that exist at this moment, so it has to come after the loop.
    // The tests rely on elements.front() and elements.back() being the first and the last size.
    align->InsertAll();
    align->alignment = alignment;
    return align;
  }
  static void ExpectNear(const Vector3& a, Vector2 b) {
    EXPECT_NEAR(a.x, b.x, 0.1f);
    EXPECT_NEAR(a.y, b.y, 0.1f);
  }
};

TEST_F(PlacementTest, AlignsRowsAndColumns) {
  using Alignment = TAlign::Alignment;
  // The widgets take 10 + 20 + 30 and two gaps of 5, so 70 points. Left begins at the offset: the
  // box spans 100 to 170, the first centre is 105 and the last 155. Right ends at 100, and Center
  // spans 65 to 135. In a column the heights add up to 40: Top hangs down from 200 to 160, and
  // Bottom stands on 200.
  struct {
    Alignment alignment;
    engine::Rect box;
    Vector2 first, last;
  } cases[] = {
      {Alignment::Center, {65, -5, 70, 10}, {70, 0}, {120, 0}},
      {Alignment::Left, {100, -5, 70, 10}, {105, 0}, {155, 0}},
      {Alignment::Right, {30, -5, 70, 10}, {35, 0}, {85, 0}},
      {Alignment::Top, {-15, 160, 30, 40}, {0, 195}, {0, 165}},
      {Alignment::Bottom, {-15, 200, 30, 40}, {0, 235}, {0, 205}},
  };
  for (auto& c : cases) {
    TAlign* align = MakeAligner({{10, 10}, {20, 10}, {30, 10}}, c.alignment);
    align->spacing = 5;
    align->offset = {100, 200};                  // moves the elements and the box, but only along the row or the column
    align->elements.front().padding = {100, 0};  // padding before the first element does not count
    // Padding behind the last element does not count either, or the box would be longer than 70.
    align->elements.back().padding = {0, 100};
    if (c.alignment == Alignment::Top || c.alignment == Alignment::Bottom) align->elements.back().padding = {0, 100};
    align->Align();
    EXPECT_EQ(align->Dimension, c.box) << static_cast<int>(c.alignment);
    ExpectNear(align->elements.front().target->LocalPosition(), c.first);
    ExpectNear(align->elements.back().target->LocalPosition(), c.last);
  }
}

TEST_F(PlacementTest, AlignsAgainWhenSomethingChanges) {
  TAlign* column = MakeAligner({{30, 10}}, TAlign::Alignment::Top);
  TAlign* row = MakeAligner({{10, 10}, {20, 10}}, TAlign::Alignment::Left, column->object);
  // The row became a child after MakeAligner had filled the column, so the column has to collect
  // its children again. The height of 20 is one sprite and one row, so the sprite is not listed
  // twice.
  column->InsertAll();
  Scenes::Run(0.1);
  // The sprite spans -15 to 15 and the row 0 to 30, so together they are 45 wide. Without the
  // row's first element the row ends at 20, and the width falls to 35.
  EXPECT_EQ(column->Dimension, engine::Rect(-15, -20, 45, 20));
  row->elements.front().target->SetActive(false);
  Scenes::Run(0.1);
  ExpectNear(row->elements.back().target->LocalPosition(), {10, 0});
  EXPECT_EQ(column->Dimension, engine::Rect(-15, -20, 35, 20));
  row->elements.front().target->SetActive(true);
  Scenes::Run(0.1);
  EXPECT_EQ(column->Dimension, engine::Rect(-15, -20, 45, 20));
}

TEST_F(PlacementTest, AnchorsToTheScreenAndToWidgets) {
  auto* board = Make<engine::Sprite>("Board", {100, 0}, {200, 100});
  using Side = TAnchor::Side;
  // Without a container the screen itself is used. The board's centre is at 100 and its width is
  // 200, so its top left corner is at (0, 50).
  struct {
    SceneObject* container;
    Side side;
    Vector2 place;
  } cases[] = {
      {nullptr, Side::TopRight, {640, 360}},
      {nullptr, Side::Bottom, {0, -360}},
      {board->object, Side::TopLeft, {0, 50}},
      {panel->object, Side::BottomRight, {640, -360}},
  };
  for (auto& c : cases) {
    auto* anchor = MakeObject("Anchored", {3, 4})->AddComponent<TAnchor>();
    anchor->container = c.container;
    anchor->side = c.side;
    anchor->pixelOffset = {77, 7};  // the safe area's offset replaces this one
    Scenes::Run(0.1);
    ExpectNear(anchor->object->LocalPosition(), c.place);
    // An anchor places its object once and then switches itself off.
    EXPECT_FALSE(anchor->IsEnabled());
  }
}

TEST_F(PlacementTest, FollowsWhatIsInTheTown) {
  auto* arrow = MakeObject("Arrow")->AddComponent<TFollowObject>();
  SceneObject* view = MakeObject("View");
  arrow->selfTarget = view;
  SceneObject* target = SceneObject::New("Barn");
  target->AddComponent<Barn>();
  target->SetPosition({1, -1, 0});
  arrow->SetTarget(target);
  Scenes::Run(0.1);
  ExpectNear(arrow->object->LocalPosition(), {100, 100});

  // The thing is below the screen, so the arrow moves to where the line from the middle of the screen to the thing
  // meets the edge.
  target->SetPosition({3, -9.2f, 0});
  Scenes::Run(0.1);
  // The thing itself would be at (300, -720). The line to it from the middle reaches the lower
  // edge, y = -360, halfway, where x is 150. With isPositionFixed the arrow goes the whole way and
  // leaves the screen.
  ExpectNear(arrow->object->LocalPosition(), {150, -360});
  arrow->isPositionFixed = true;
  Scenes::Run(0.1);
  ExpectNear(arrow->object->LocalPosition(), {300, -720});

  target->SetActive(false);
  Scenes::Run(0.1);
  EXPECT_FALSE(view->IsActive());
  // A position set by hand takes over from the hidden target and makes the view visible again.
  arrow->pos = {-1, 0, 0};
  Scenes::Run(0.1);
  EXPECT_TRUE(view->IsActive());
  ExpectNear(arrow->object->LocalPosition(), {-100, 200});
}

TEST_F(PlacementTest, WhatIsReadOverAThingAtTheEdgeStaysOnTheScreenAsAWhole) {
  auto* popup = MakeObject("Popup")->AddComponent<TFollowObject>();
  popup->frame = Make<engine::Sprite>("Frame", {0, 20}, {300, 100}, popup->object);
  SceneObject* target = SceneObject::New("Site");
  popup->SetTarget(target);
  const float right = WidgetManager::Instance().GetWidth() / 2.0f;
  // The frame reaches 150 to each side and from 30 below the popup to 70 above it. In the second
  // case the popup would be 20 points from the right edge and is pushed in to 150. In the third it
  // would be at -350, and -330 brings the frame's lower edge to -360.
  for (auto [place, expected] : {std::pair{Vector3(1, -1), Vector2(100, 100)},  // the thing is not at the edge
                                 {Vector3(right / 100 - 0.2f, -1), Vector2(right - 150, 100)},
                                 {Vector3(0, -5.5f), Vector2(0, -330)}}) {
    target->SetPosition(place);
    Scenes::Run(0.1);
    ExpectNear(popup->object->LocalPosition(), expected);
  }
}

TEST_F(PlacementTest, FollowsAnotherWidget) {
  SceneObject *button = MakeObject("Button", {50, 60}), *arrow = MakeObject("Arrow");
  SceneObject* view = MakeObject("Child", {}, arrow);
  auto* follow = arrow->AddComponent<TFollowTransform>();
  follow->SetTarget(button, {10, 20});
  Scenes::Run(0.1);
  ExpectNear(arrow->LocalPosition(), {60, 80});
  button->SetActive(false);
  Scenes::Run(0.1);
  // The child is hidden while the arrow's own component goes on working, which is how the child
  // can come back with the button.
  EXPECT_FALSE(view->IsActive());
  button->SetActive(true);
  Scenes::Run(0.1);
  EXPECT_TRUE(view->IsActive());
  button->DestroyNow();
  Scenes::Run(0.1);
  EXPECT_FALSE(view->IsActive());

  follow->sprite = Make<engine::Sprite>("Bubble", {}, {200, 100});
  follow->padding = 10;
  // The bubble normally sits above the slot by half its height and the padding: 50 + 10 = 60.
  // Above y = 300 it would reach 410, past the top at 360, so it goes to the left by 100 + 10 and
  // stops at 360 - 50 = 310. At x = -600 there is no room on the left, so it goes to the right, to
  // -490.
  struct {
    Vector2 slot, place;
  } cases[] = {{{0, 0}, {0, 60}}, {{0, 300}, {-110, 310}}, {{-600, 300}, {-490, 310}}};
  for (auto& c : cases) ExpectNear(follow->GetAboveSlotLocalPosition(Vector3(c.slot)), c.place);
}

}  // namespace
