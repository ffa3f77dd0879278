/*
 * Checks how widgets find their size and place, how panels gather and draw them, and which corners
 * sprites and textures produce. Most tests change a few fields, call Scenes::Run so that the
 * change takes effect, and compare the result with numbers worked out by hand. The fixture
 * supplies a small atlas and sprites that use it, on the panel that it inherits. The last test
 * leaves the fixture aside and reads atlases from their XML text.
 */
#include "engine/widgets/Widget.h"

#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/interface/InterfacePainter.h"
#include "engine/render/materials/Texture.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/WidgetBounds.h"
#include "tests/support/InterfaceTest.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

// The picture is 100 x 100, so places in it turn into texture coordinates by a division by 100.
// "Frame" has borders of 10 for the sliced tests, "Icon" has none.
std::shared_ptr<Atlas> MakeAtlas() {
  auto atlas = std::make_shared<Atlas>(std::make_shared<Texture>(100, 100));
  atlas->Add("Frame", {0, 0, 30, 30}, {10, 10, 10, 10});
  atlas->Add("Icon", {50, 50, 20, 10});
  return atlas;
}

class WidgetTest : public InterfaceTest {
 protected:
  Sprite* MakeSprite(std::string name, Vector2 place = {}, Vector2 size = {100, 100}, SceneObject* parent = nullptr) {
    auto* sprite = Make<Sprite>(std::move(name), place, size, parent);
    sprite->atlas = atlas;
    sprite->spriteName = "Icon";
    return sprite;
  }
  // Gives the names in the order in which the panel keeps its widgets, which is the order of
  // drawing.
  std::vector<std::string> Order() {
    std::vector<std::string> names;
    for (Widget* widget : panel->Widgets()) names.push_back(widget->object->Name());
    return names;
  }
  std::shared_ptr<Atlas> atlas = MakeAtlas();
};

TEST_F(WidgetTest, PivotsPutOnePointOfAWidgetOnItsObject) {
  struct {
    Pivot pivot;
    Rect area;
  } cases[] = {{Pivot::TopLeft, {0, -40, 100, 40}},
               {Pivot::Center, {-50, -20, 100, 40}},
               {Pivot::BottomRight, {-100, 0, 100, 40}},
               {Pivot::Top, {-50, -40, 100, 40}}};
  // The areas are relative to the object, with the lower left corner first. With the pivot at the
  // top left, the 100 x 40 widget hangs below its object and begins at y = -40.
  auto* widget = Make<Widget>("w", {}, {100, 40});
  for (auto& c : cases) {
    widget->pivot = c.pivot;
    EXPECT_EQ(widget->Area(), c.area);
  }
}

TEST_F(WidgetTest, AKeptAspectMakesTheOtherSideFollow) {
  auto* widget = Make<Widget>("w");
  widget->aspectRatio = 2;
  // The ratio is width by height: a width of 300 gives 300 / 2 = 150, and below, a height of 50
  // gives 50 * 2 = 100.
  widget->keptAspect = Widget::Aspect::BasedOnWidth;
  widget->SetWidth(300);
  EXPECT_EQ(widget->Size(), (Vector2{300, 150}));
  widget->keptAspect = Widget::Aspect::BasedOnHeight;
  widget->SetHeight(50);
  EXPECT_EQ(widget->Size(), (Vector2{100, 50}));
}

TEST_F(WidgetTest, EdgesFollowWhatTheyAreAnchoredTo) {
  auto* frame = Make<Widget>("frame", {20, 0}, {400, 200});
  auto* inner = Make<Widget>("inner", {}, {10, 10}, frame->object);
  inner->anchor = frame->object;
  inner->left = {.offset = 15};
  // A free edge follows nothing, so the widget keeps its height of 10 and moves along with its
  // upper edge.
  inner->bottom = {.isFree = true};
  inner->top = {.part = 1, .offset = -10};
  inner->object->AddComponent<BoxCollider2D>();
  inner->fitsCollider = true;
  Scenes::Run();
  EXPECT_EQ(inner->Size(), (Vector2{385, 10}));
  // Measured from the frame's middle, the edges lie at -200 + 15 = -185 and 200, so the middle is
  // at 7.5. The upper edge lies at 100 - 10 = 90, and half the height below it is 85.
  EXPECT_EQ(inner->object->LocalPosition(), Vector3(7.5f, 85));
  EXPECT_EQ(inner->GetComponent<BoxCollider2D>()->Size(), (Vector2{385, 10}));

  frame->SetSize({200, 100});
  Scenes::Run();
  EXPECT_EQ(inner->Size(), (Vector2{185, 10}));
  // The smaller frame gives edges at -85 and 100, whose middle is again 7.5, and an upper edge at
  // 50 - 10 = 40.
  EXPECT_EQ(inner->object->LocalPosition(), Vector3(7.5f, 35));
}

TEST_F(WidgetTest, ARowHangsBelowAnUpperEdge) {
  auto* frame = Make<Widget>("frame", {}, {400, 200});
  auto* row = Make<Widget>("row", {7, 0}, {50, 10}, frame->object);
  row->AnchorRow(-40, -60);
  Scenes::Run();
  // The frame's upper edge is at 100, so the row reaches from 60 down to 40. Sideways it is not
  // anchored and keeps its place: 7 - 25 = -18 to 7 + 25 = 32.
  EXPECT_EQ(row->BoundsIn(*frame->object), Bounds::FromMinMax({-18, 40}, {32, 60}));
}

TEST_F(WidgetTest, AChainOfAnchorsSettlesInOneFrame) {
  // The widget that is created first is the last in the chain of anchors.
  auto* last = Make<Widget>("last");
  auto* middle = Make<Widget>("middle");
  auto* first = Make<Widget>("first", {}, {60, 60});
  // Widgets updated in the order of their creation would each see the old size of their target,
  // and a change would need several frames to reach the last one.
  last->AnchorTo(middle->object);
  middle->AnchorTo(first->object);
  Scenes::Run();
  EXPECT_EQ(last->Size(), (Vector2{60, 60}));
  first->SetSize({80, 20});
  Scenes::Run();
  EXPECT_EQ(last->Size(), (Vector2{80, 20}));
}

// The anchors follow hidden widgets, too. An edge whose own target is destroyed follows the whole widget's target
// instead.
TEST_F(WidgetTest, AnchorsAlsoFollowWhatIsNotSeen) {
  auto* hidden = Make<Widget>("hidden", {}, {60, 60});
  hidden->object->SetActive(false);
  auto* wall = Make<Widget>("wall", {-200, 0}, {20, 20});
  auto* widget = Make<Widget>("widget");
  widget->AnchorTo(hidden->object);
  // Replaces the target of this one edge; the other three still follow the hidden widget.
  widget->left = {.to = wall->object};
  Scenes::Run();
  auto left = [&] { return widget->object->LocalPosition().x - widget->Width() / 2; };
  auto right = [&] { return widget->object->LocalPosition().x + widget->Width() / 2; };
  // The wall's left edge, -200 - 10. The right edge comes from the hidden widget, 60 / 2 = 30.
  EXPECT_EQ(left(), -210);
  EXPECT_EQ(right(), 30);
  hidden->SetSize({100, 60});
  Scenes::Run();
  EXPECT_EQ(right(), 50);
  hidden->object->SetLocalPosition({10, 0});
  Scenes::Run();
  EXPECT_EQ(right(), 60);
  wall->object->Destroy();
  Scenes::Run();
  // The hidden widget now lies at 10 and is 100 wide, so its left edge is at 10 - 50 = -40.
  EXPECT_EQ(left(), -40);
}

TEST_F(WidgetTest, TheScreenIsAlwaysAsHighAsTheRootSays) {
  auto* bar = Make<Widget>("bar", {}, {10, 40});
  // The bar hangs from the upper edge of the screen and is as wide as the panel, so its width and
  // place show the size that the root has worked out.
  bar->anchor = panel->object;
  bar->bottom = {.isFree = true};
  int resized = 0;
  auto call = InterfaceRoot::OnScreenResize().Add([&] { resized++; });
  struct {
    int width, height, leastWidth, active;
    // A screen of 2400 x 1080 shown 720 high is 2400 * 720 / 1080 = 1600 wide. One of 1024 x 768
    // would be only 960 wide at that height, so a least width of 1280 raises the height to 1280 *
    // 768 / 1024 = 960.
    float barWidth;
  } cases[] = {{1280, 720, 0, 720, 1280}, {2400, 1080, 0, 720, 1600}, {1024, 768, 1280, 960, 1280}};
  for (auto& c : cases) {
    Screen::SetSize(c.width, c.height);
    root->leastWidth = c.leastWidth;
    Scenes::Run();
    EXPECT_EQ(root->ActiveHeight(), c.active);
    EXPECT_EQ(bar->Width(), c.barWidth) << c.width;
    EXPECT_EQ(bar->object->LocalPosition().y, static_cast<float>(c.active) / 2 - 20);
  }
  // The first case sets the size that the screen already has, so only the other two tell of a
  // change.
  EXPECT_EQ(resized, 2);
  // The list of callbacks is static, and this one refers to a local variable of the test.
  InterfaceRoot::OnScreenResize().Remove(call);
}

TEST_F(WidgetTest, HigherDepthsAreDrawnLater) {
  auto* a = MakeSprite("a");
  MakeSprite("b");
  a->depth = 2;
  Scenes::Run();
  EXPECT_THAT(Order(), ElementsAre("b", "a"));
  a->depth = 0;
  Scenes::Run();
  // Both have depth 0 now, and the one that was made first is drawn first. The next free depth is
  // therefore 1.
  EXPECT_THAT(Order(), ElementsAre("a", "b"));
  EXPECT_EQ(panel->NextFreeDepth(), 1);
}

TEST_F(WidgetTest, WidgetsBelongToTheNearestPanelAbove) {
  auto* group = MakeObject("group");
  auto* a = MakeSprite("a", {}, {10, 10}, group);
  auto* b = MakeSprite("b");
  Scenes::Run();
  EXPECT_EQ(a->GetPanel(), panel);
  auto* inner = group->AddComponent<Panel>();
  Scenes::Run();
  EXPECT_EQ(a->GetPanel(), inner);
  // Moving a widget to another parent must make it look for its panel again, just as adding a
  // panel above it did.
  b->object->SetParent(group);
  Scenes::Run();
  EXPECT_EQ(b->GetPanel(), inner);
  // Removes only the panel component. The group and its widgets stay, and they go back to the
  // outer panel.
  SceneObject::DestroyNow(inner);
  Scenes::Run();
  EXPECT_EQ(a->GetPanel(), panel);
  EXPECT_EQ(b->GetPanel(), panel);
}

TEST_F(WidgetTest, OpacityReachesEverythingBelow) {
  auto* outer = MakeSprite("outer");
  auto* inner = MakeSprite("inner", {}, {10, 10}, outer->object);
  auto* list = SceneObject::New("list", outer->object)->AddComponent<Panel>();
  auto* item = MakeSprite("item", {}, {10, 10}, list->object);
  outer->SetAlpha(0.5f);
  panel->alpha = 0.5f;
  item->SetAlpha(0.5f);
  // The widget above has 0.5 and the panel 0.5, which makes 0.25. The item adds its own 0.5 and
  // gets 0.125, although another panel lies in between.
  EXPECT_FLOAT_EQ(inner->FinalAlpha(), 0.25f);
  EXPECT_FLOAT_EQ(item->FinalAlpha(), 0.125f);
}

TEST_F(WidgetTest, APanelFadesWithTheWidgetThatItLiesIn) {
  auto* outer = MakeSprite("outer");
  auto* list = SceneObject::New("list", outer->object)->AddComponent<Panel>();
  auto* inner = SceneObject::New("inner", list->object)->AddComponent<Panel>();
  MakeSprite("item", {}, {10, 10}, inner->object);
  inner->object->SetLayer(7);
  // The camera sees layer 7 alone, so what it draws can only come from the inner panel and not
  // from the widgets around it.
  root->Camera()->layerMask = 1 << 7;
  // Runs a frame so that changes take effect, then asks the painter whether there is anything to
  // draw up to the inner panel's place in the queue.
  auto isInnerDrawn = [&] {
    Scenes::Run();
    InterfacePainter::The().Begin(*root->Camera(), {});
    return InterfacePainter::The().HasAnyUpTo(*inner->renderQueue);
  };
  EXPECT_TRUE(isInnerDrawn());
  outer->SetAlpha(0);
  EXPECT_FALSE(isInnerDrawn());
  // A widget that is switched off no longer fades what lies in it, even though its alpha is still
  // 0.
  outer->SetEnabled(false);
  EXPECT_TRUE(isInnerDrawn());
  outer->SetEnabled(true);
  EXPECT_FALSE(isInnerDrawn());
  // The alpha of 0 must reach the inner panel through the list. Once the list hangs elsewhere, it
  // no longer counts.
  list->object->SetParent(panel->object);
  EXPECT_TRUE(isInnerDrawn());
}

TEST_F(WidgetTest, WhatIsMadeWithinAFrameIsFirstSeenWhenItHasFoundItsPlace) {
  // Waits for one frame and then calls open. It is a parameter so that the coroutine keeps a copy
  // of its own; captures of a coroutine lambda last only as long as the lambda object.
  auto later = [](std::function<void()> open) -> Routine {
    co_yield nullptr;
    open();
  };
  root->StartRoutine(
      later([this] { MakeSprite("popup", {}, {100, 100}, MakeObject("sheet")->AddComponent<Panel>()->object); }));
  auto isAnythingSeen = [&] { return InterfacePainter::The().HasAny(*root->Camera()); };
  // The routine makes the popup in the middle of this frame, when it has not been laid out yet.
  // Drawing it now would show it at a wrong place for a moment.
  Scenes::Run();
  EXPECT_FALSE(isAnythingSeen());
  Scenes::Run();
  EXPECT_TRUE(isAnythingSeen());
}

TEST_F(WidgetTest, APanelIsSeenByTheCamerasOfItsLayer) {
  MakeSprite("a");
  Scenes::Run();
  int layer = panel->object->Layer();
  root->Camera()->layerMask = 1 << layer;
  // Moves the panel to a layer that the camera leaves out and then back, so that both changes are
  // seen to take effect.
  for (int other : {layer + 1, layer}) {
    panel->object->SetLayer(other);
    Scenes::Run();
    EXPECT_EQ(InterfacePainter::The().HasAny(*root->Camera()), other == layer);
  }
}

TEST_F(WidgetTest, NothingIsMadeAnewWhileAPanelMovesFadesOrScrolls) {
  auto* group = MakeSprite("group");
  auto* sprite = MakeSprite("a", {}, {100, 100}, group->object);
  auto* picture = Make<TextureWidget>("picture");
  picture->texture = std::make_shared<Texture>(1, 1);
  Scenes::Run();
  // The number changes when the panel builds its content again. The four changes that follow
  // concern the panel as a whole and must not lead to that, or each step of scrolling would cost a
  // rebuild.
  std::uint32_t before = panel->ContentVersion();
  panel->object->SetLocalPosition({30, 0});
  panel->alpha = 0.5f;
  panel->clips = true;
  panel->SetClipOffset({-30, 0});
  Scenes::Run();
  EXPECT_EQ(panel->ContentVersion(), before);

  // Each of these changes must update the panel's content.
  std::function<void()> changes[] = {[&] { sprite->color = Color::Black(); },
                                     [&] { sprite->SetSize({50, 50}); },
                                     [&] { sprite->spriteName = "Frame"; },
                                     [&] { sprite->style = Sprite::Style::Sliced; },
                                     [&] { sprite->object->SetLocalPosition({1, 0}); },
                                     [&] { sprite->object->SetLocalScale({2, 2, 2}); },
                                     [&] { group->color = Color::White().WithAlpha(0.5f); },
                                     [&] { group->object->SetLocalPosition({0, 1}); },
                                     [&] { sprite->pivot = Pivot::Top; },
                                     [&] { sprite->depth = -1; },
                                     [&] { picture->texture->SetPicture({2, 1, std::vector<std::uint8_t>(8)}); },
                                     [&] { sprite->object->SetActive(false); }};
  // The changes build on one another, so their order matters: the one that hides the sprite comes
  // last because the others need it to be seen. A failure prints the index of the change.
  for (auto& change : changes) {
    before = panel->ContentVersion();
    change();
    Scenes::Run();
    EXPECT_NE(panel->ContentVersion(), before) << &change - changes;
  }
}

TEST_F(WidgetTest, SlicedSpritesKeepTheirCorners) {
  auto* sprite = MakeSprite("frame", {}, {100, 50});
  sprite->spriteName = "Frame";
  sprite->style = Sprite::Style::Sliced;
  Scenes::Run();
  // A sliced sprite consists of three by three pieces with four corners each.
  ASSERT_EQ(sprite->Shown().size(), 9u * 4);
  // The corners of the lower left piece, then those of the stretched piece beside it.
  EXPECT_EQ(sprite->Shown()[0].position, Vector3(-50, -25));
  // The border of 10 is kept at its size, so the first piece ends at -50 + 10 and -25 + 10.
  EXPECT_EQ(sprite->Shown()[2].position, Vector3(-40, -15));
  // The third corner of the second piece. It is stretched up to 50 - 10 = 40, where the right
  // border begins.
  EXPECT_EQ(sprite->Shown()[6].position, Vector3(40, -15));
  // 10 of the picture's 100 pixels.
  EXPECT_NEAR(sprite->Shown()[2].uv.x, 0.1f, 1e-6f);
  sprite->hasCenter = false;
  Scenes::Run();
  // Without its center, the sprite lacks one of its nine pieces.
  EXPECT_EQ(sprite->Shown().size(), 8u * 4);
}

// Adds up the area between each edge and the x axis for every group of four corners, with the last
// corner joined to the first. The sign depends on the way round: (0, 0), (0, 10), (10, 10), (10,
// 0) gives 100 and the reverse gives -100, so callers take the absolute value. Groups that run in
// opposite ways would cancel each other out.
float AreaOf(const Widget::Corners& corners) {
  float area = 0;
  for (std::size_t i = 0; i < corners.size(); i += 4) {
    for (std::size_t k = 0; k < 4; k++) {
      const Vector3 &a = corners[i + k].position, &b = corners[i + (k + 1) % 4].position;
      area += (b.x - a.x) * (a.y + b.y) / 2;
    }
  }
  return area;
}

TEST_F(WidgetTest, FilledSpritesShowAPart) {
  auto* sprite = MakeSprite("ring", {}, {100, 100});
  sprite->style = Sprite::Style::Filled;
  using enum Sprite::FillDirection;
  for (auto direction : {Horizontal, Vertical, Radial90, Radial180, Radial360}) {
    for (bool isInverted : {false, true}) {
      // The sprite covers 100 x 100, so an amount of 0.25 should show 2,500. Half an amount is
      // right for Radial90 as well, since a pointer that turns by 45 degrees around a corner cuts
      // a square into equal halves.
      for (float amount : {0.0f, 0.25f, 0.5f, 1.0f}) {
        sprite->fillDirection = direction;
        sprite->isFillInverted = isInverted;
        sprite->fillAmount = amount;
        Scenes::Run();
        // With Radial90 and Radial180 the pointer does not turn around the middle, so a quarter of its turn does not
        // cover a quarter of the area.
        bool isExact = amount != 0.25f || direction == Horizontal || direction == Vertical || direction == Radial360;
        float shown = std::fabs(AreaOf(sprite->Shown()));
        EXPECT_TRUE(!isExact || std::fabs(shown - amount * 10'000) < 1)
            << int(direction) << " " << amount << ": " << shown;
      }
    }
  }
}

TEST_F(WidgetTest, ClipsCanFillASprite) {
  auto* sprite = MakeSprite("ring", {}, {100, 100});
  sprite->style = Sprite::Style::Filled;
  sprite->fillDirection = Sprite::FillDirection::Horizontal;
  auto* animation = sprite->object->AddComponent<Animation>();
  // The curve raises the fill amount from 0 to 1 within one second, so half of the 10,000 is seen
  // after half a second. The tolerance of 200 allows for 0.02 seconds.
  animation->AddClip(
      AnimationClip::Read("<animation length='1'><curve field='Sprite.fillAmount' keys='linear 0:0 1:1'/>"
                          "</animation>",
                          "Fill.anim"),
      "fill");
  animation->Play("fill");
  Scenes::Run(0.5);
  EXPECT_NEAR(std::fabs(AreaOf(sprite->Shown())), 5'000, 200);
}

TEST_F(WidgetTest, HooksAddToWhatAWidgetShows) {
  auto* sprite = MakeSprite("a", {}, {10, 10});
  // Puts a copy of the corners, moved by 100, before the original ones. The copy is also needed
  // because a vector must not insert a range of its own elements.
  auto hook = sprite->AddFillHook([](Widget::Corners& corners) {
    auto copy = corners;
    for (auto& corner : copy) corner.position.x += 100;
    corners.insert(corners.begin(), copy.begin(), copy.end());
  });
  Scenes::Run();
  ASSERT_EQ(sprite->Shown().size(), 8u);
  // The first corner comes from the copy: -5 + 100 = 95.
  EXPECT_EQ(sprite->Shown()[0].position, Vector3(95, -5));
  sprite->RemoveFillHook(hook);
  Scenes::Run();
  EXPECT_EQ(sprite->Shown().size(), 4u);
}

TEST_F(WidgetTest, ShowsNothingWithoutASpriteOrATexture) {
  auto* sprite = MakeSprite("a");
  // The atlas has no sprite of this name, and the other widget has no texture; both must come out
  // empty instead of failing.
  sprite->spriteName = "Nobody";
  auto* texture = Make<TextureWidget>("b");
  Scenes::Run();
  EXPECT_TRUE(sprite->Shown().empty());
  EXPECT_TRUE(texture->Shown().empty());
  texture->texture = std::make_shared<Texture>(30, 20);
  texture->FitToContent();
  Scenes::Run();
  EXPECT_EQ(texture->Shown().size(), 4u);
  EXPECT_EQ(texture->Size(), (Vector2{30, 20}));
}

TEST_F(WidgetTest, WhatIsBlackIsShownInGray) {
  auto* sprite = MakeSprite("a");
  // Only opaque black is replaced. Half transparent black and the default color are shown as they
  // are.
  for (auto& [color, isGray] :
       {std::pair{Color::Black(), true}, {Color::Black().WithAlpha(0.5f), false}, {Color(), false}}) {
    sprite->color = color;
    Scenes::Run();
    EXPECT_EQ(sprite->Shown()[0].color != PackColor(color), isGray);
  }
}

TEST_F(WidgetTest, BoundsTakeAllWidgetsTogether) {
  auto* group = MakeObject("group", {100, 0});
  Make<Widget>("a", {-50, 0}, {20, 20}, group);
  auto* hidden = Make<Widget>("b", {0, 90}, {20, 20}, group);
  hidden->object->SetActive(false);
  // Measured from the group itself, and without the hidden widget: -50 - 10 to -50 + 10.
  EXPECT_EQ(WidgetBounds(*group), Bounds::FromMinMax({-60, -10}, {-40, 10}));
  // Seen from the panel, the group's place of 100 is added.
  EXPECT_EQ(WidgetBounds(*group, panel->object), Bounds::FromMinMax({40, -10}, {60, 10}));
  // With hidden widgets included, b extends the bounds to 0 + 10 on the right and 90 + 10 at the
  // top.
  EXPECT_EQ(WidgetBounds(*group, nullptr, true), Bounds::FromMinMax({-60, -10}, {10, 100}));
  EXPECT_EQ(WidgetBounds(*MakeObject("empty")), Bounds());
}

TEST_F(WidgetTest, ConstrainedContentLiesWithinTheViewOrCoversIt) {
  panel->clips = true;
  panel->clipSize = {100, 100};
  // The clip reaches from -50 to 50 both ways. Content that fits is moved inside by the shortest
  // way, as with -70 + 20 = -50; longer content is moved only to close a gap, as with -20 + 70 =
  // 50.
  struct {
    Vector2 low, high;
    Vector3 offset;
  } cases[] = {{{-70, 0}, {0, 10}, {20, 0}},       // sticks out on the left
               {{0, 45}, {10, 65}, {0, -15}},      // sticks out at the top
               {{-300, -10}, {-20, 10}, {70, 0}},  // longer than the clip, with a gap on the right
               {{-300, -10}, {300, 10}, {0, 0}}};
  for (auto& c : cases) EXPECT_EQ(panel->ConstrainOffset(c.low, c.high), c.offset);
}

TEST_F(WidgetTest, TellsWhenItsClipMoves) {
  int moves = 0;
  panel->onClipMove = [&](Panel& moved) {
    moves++;
    EXPECT_EQ(moved.ClipOffset(), (Vector2{0, -5}));
  };
  panel->SetClipOffset({0, -5});
  // The same offset again is no movement, so the callback is not called a second time.
  panel->SetClipOffset({0, -5});
  EXPECT_EQ(moves, 1);
}

TEST(Atlas, ReadsWhereItsSpritesAre) {
  Resources::Local().Put("Sheet", std::make_shared<Texture>(200, 100));
  auto atlas = Atlas::Read(R"(<atlas texture="Sheet" pixelsPerPoint="2">
    <sprite name="Button" place="20 10 40 20" border="8 6 8 6"/>
    <sprite name="Star_1" place="0 0 2 2"/>
    <sprite name="Star_2" place="0 0 2 2"/>
  </atlas>)");
  const Atlas::Sprite* button = atlas->Find("Button");
  ASSERT_TRUE(button);
  // Two pixels make one point, so 40 x 20 pixels become 20 x 10, and the border of 8 becomes 4.
  EXPECT_EQ(button->size, (Vector2{20, 10}));
  EXPECT_EQ(button->left, 4);
  // Places count from the top of the picture, texture coordinates from the bottom: 1 - (10 + 20) /
  // 100 = 0.7.
  EXPECT_FLOAT_EQ(button->picture.y, 0.7f);
  EXPECT_THAT(atlas->Names("Star_"), ElementsAre("Star_1", "Star_2"));
  EXPECT_FALSE(atlas->Find("button"));
  // Stored under a name, so that the next atlas can refer to it with "of" and take over its
  // texture and the places of its sprites.
  Resources::Local().Put("Buttons", atlas);
  auto named = Atlas::Read(R"(<atlas of="Buttons"><sprite name="Send" like="Button"/></atlas>)");
  EXPECT_EQ(named->Texture(), atlas->Texture());
  EXPECT_EQ(named->Find("Send")->picture, button->picture);
  // In turn: a texture that does not exist, a place with three numbers, a name used twice, an
  // unknown atlas, and a model that the other atlas does not have.
  for (auto* bad : {"<atlas texture='None'/>", "<atlas texture='Sheet'><sprite name='a' place='1 2 3'/></atlas>",
                    "<atlas texture='Sheet'><sprite name='a'/><sprite name='a'/></atlas>", "<atlas of='Sheet2'/>",
                    "<atlas of='Buttons'><sprite name='a' like='b'/></atlas>"}) {
    EXPECT_THROW(Atlas::Read(bad), std::runtime_error) << bad;
  }
}

}  // namespace
}  // namespace engine
