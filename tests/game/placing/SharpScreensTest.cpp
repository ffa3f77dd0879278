/*
 * Repeats the same finger movements at 1280 by 720 and at 2560 by 1440 and expects the same
 * outcome, because the tests multiply their distances by the sharpness that OnEach hands them.
 */
#include "engine/platform/device/Screen.h"
#include "tests/game/placing/EditedTown.h"

namespace {

using engine::Vector2;

// Plays with the same finger on screens of the same size, one of which has twice as many pixels in a row.
class SharpScreens : public EditedTown {
 protected:
  template <class Play>
  void OnEach(const Play& play) {
    for (int sharpness : {1, 2}) {
      SCOPED_TRACE(sharpness);
      engine::Screen::SetSize(1280 * sharpness, 720 * sharpness);
      Pass(1);
      play(static_cast<float>(sharpness));
    }
  }
};

TEST_F(SharpScreens, LetAFingerTrembleThatTapsTheGround) {
  EnterOnLawn();
  OnEach([&](float sharpness) {
    GoTo({11, 9});
    Vector2 start = Player().currentPosition, ground = PointOf(GridPos(13, 7));
    finger.Press(ground);
    // The finger strays by 10 pixels, or 20 on the sharp screen, and it must still count as a tap.
    finger.Move(ground + Vector2(10, 0) * sharpness, 0.05);
    finger.Move(ground, 0.05);
    finger.Release();
    Pass(2);
    EXPECT_GT(Distance(Player().currentPosition, start), 2);
  });
}

TEST_F(SharpScreens, KeepACardUntilItIsPulledOut) {
  EnterOnLawn();
  OpenCatalogue(PropSelectWidget::TabArtifactShop);
  OnEach([&](float sharpness) {
    Vector2 card = PointOf(Card(41001));
    finger.Press(card);
    // The card must come loose between 70 and 90 pixels, or between 140 and 180 on the sharp
    // screen.
    finger.Move(card + Vector2(0, 70) * sharpness);
    EXPECT_FALSE(Held());
    finger.Move(card + Vector2(0, 90) * sharpness);
    EXPECT_TRUE(Held());
    finger.Release();
    PressBack();
  });
}

}  // namespace
