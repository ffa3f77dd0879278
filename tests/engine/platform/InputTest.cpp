/*
 * Feeds touches, keys, text and wheel turns into the input state and checks what a game would read
 * from it. Scenes::Run ends a frame: finished touches leave the list and whatever counts for one
 * frame is cleared, while resting fingers and held keys stay. The state is static and outlives a
 * test, so the fixture resets it.
 */
#include "engine/platform/device/Input.h"

#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

namespace engine {
namespace {

using Phase = Input::Touch::Phase;

class InputTest : public EngineTest {
 protected:
  // The filter goes too, because it may hold references to locals of the test that set it.
  ~InputTest() override {
    Input::Reset();
    Input::SetPressFilter(nullptr);
  }
};

TEST_F(InputTest, FingersComeMoveAndGo) {
  Input::TouchDown(0, {10, 20});
  ASSERT_EQ(Input::Touches().size(), 1u);
  EXPECT_EQ(Input::Touches()[0].phase, Phase::Began);
  // The first finger also acts as mouse button 0.
  EXPECT_TRUE(Input::IsButtonPressed(0) && Input::IsButtonHeld(0));
  Scenes::Run();
  EXPECT_EQ(Input::Touches()[0].phase, Phase::Resting);
  EXPECT_FALSE(Input::IsButtonPressed(0));

  Input::TouchMove(0, {15, 20});
  Input::TouchMove(0, {15, 30});
  Input::TouchDown(1, {100, 100});
  EXPECT_EQ(Input::Touches()[0].phase, Phase::Moved);
  // Moves within one frame add up: from (10, 20) by way of (15, 20) to (15, 30) makes (5, 10).
  EXPECT_EQ(Input::Touches()[0].step, Vector2(5, 10));
  EXPECT_EQ(Input::TouchPosition(), Vector2(15, 30)) << "that of the first finger";
  EXPECT_FALSE(Input::IsButtonPressed(0)) << "the second finger is no second click";
  Scenes::Run();

  Input::TouchUp(0);
  // A lifted finger stays in the list until the frame ends, so its end can be seen and index 0
  // still means the same touch.
  EXPECT_EQ(Input::Touches()[0].phase, Phase::Ended);
  EXPECT_FALSE(Input::IsButtonReleased(0)) << "the other finger is still there";
  Scenes::Run();
  ASSERT_EQ(Input::Touches().size(), 1u);
  Input::TouchUp(1);
  EXPECT_TRUE(Input::IsButtonReleased(0));
  Scenes::Run();
  EXPECT_TRUE(Input::Touches().empty());
  EXPECT_FALSE(Input::IsButtonReleased(0));

  Input::TouchDown(0, {});
  Input::CancelTouches();
  EXPECT_EQ(Input::Touches()[0].phase, Phase::Cancelled);
  EXPECT_FALSE(Input::IsButtonHeld(0));
  // The finger number is used again while its cancelled touch is still listed. Button and position
  // have to follow the new touch, not the old entry.
  Input::TouchDown(0, {30, 40});
  EXPECT_TRUE(Input::IsButtonHeld(0)) << "a new touch, in the same frame";
  EXPECT_EQ(Input::TouchPosition(), Vector2(30, 40));
  Input::TouchUp(0);
  EXPECT_FALSE(Input::IsButtonHeld(0));
}

TEST_F(InputTest, KeysAndTextCountForOneFrame) {
  Input::Press(Input::Key::Escape);
  Input::Type("ä");
  Input::Type("b");
  Input::Scroll(-1);
  EXPECT_TRUE(Input::IsPressed(Input::Key::Escape));
  // Keys and text share one queue and come out in the order they went in. "b" is left there on
  // purpose, so the check after the frame shows that leftovers are dropped.
  EXPECT_EQ(Input::TakeStroke()->key, Input::Key::Escape);
  EXPECT_EQ(Input::TakeStroke()->text, "ä");
  EXPECT_EQ(Input::Wheel(), -1);
  Scenes::Run();
  EXPECT_FALSE(Input::IsPressed(Input::Key::Escape));
  EXPECT_TRUE(Input::IsHeld(Input::Key::Escape));
  EXPECT_FALSE(Input::TakeStroke());
  EXPECT_EQ(Input::Wheel(), 0);
  Input::Release(Input::Key::Escape);
  EXPECT_FALSE(Input::IsHeld(Input::Key::Escape));
}

TEST_F(InputTest, OneFilterDecidesWhoGetsPresses) {
  SceneObject &button = *SceneObject::New("Button"), &other = *SceneObject::New("Other");
  EXPECT_TRUE(Input::MayDeliver(button, true));
  Input::SetPressFilter([&](SceneObject& target, bool) {
    Input::SetPressFilter(nullptr);  // a filter may remove itself
    // Reads a capture after the filter has replaced itself, so the callable must stay alive until
    // its call returns.
    return &target == &button;
  });
  EXPECT_FALSE(Input::MayDeliver(other, true));
  // The filter ran once, for the line above, and removed itself. With none set, everything is
  // delivered.
  EXPECT_TRUE(Input::MayDeliver(other, false));
}

}  // namespace
}  // namespace engine
