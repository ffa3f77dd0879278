/*
 * Checks a button that counts a number up or down while it is held. The trigger changes the value
 * kept by its target, which also writes it to a label. A short hold is an ordinary click, and a
 * longer one counts and gives no click.
 */
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "game/ui/framework/components/input/LongKeyTarget.h"
#include "game/ui/framework/components/input/LongKeyTrigger.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"

namespace {

class LongKeyTest : public engine::InterfaceTest {
 protected:
  LongKeyTest() {
    number = Make<engine::Label>("Number", {0, 200})->object->AddComponent<LongKeyTarget>();
    key = MakeTouchable("More")->AddComponent<LongKeyTrigger>();
    key->longKeyTarget = number;
    number->UpdateTargetValue(1000);
  }
  LongKeyTarget* number;
  LongKeyTrigger* key;
};

TEST_F(LongKeyTest, CountsFasterTheLongerItIsHeld) {
  int clicks = 0, changes = 0;
  key->onClick.Add([&] { clicks++; });
  key->SetCallback([&] { changes++; });
  // 0.6 seconds are still too short to start counting.
  Fingers::Hold(key, 0.6);
  EXPECT_EQ(number->GetCurrentValue(), 1000);
  EXPECT_EQ(clicks, 1);

  Fingers::Hold(key, 1.05);
  EXPECT_NEAR(number->GetCurrentValue(), 1006, 2);
  // The label groups its digits, so 1006 reads "1,006".
  EXPECT_EQ(number->targetLabel->text->substr(0, 4), "1,00");
  EXPECT_GE(changes, 3);
  EXPECT_EQ(clicks, 1) << "the number stays where it is when the finger lets go";
  int last = number->GetCurrentValue();
  engine::Scenes::Run(1);
  EXPECT_EQ(number->GetCurrentValue(), last);
}

TEST_F(LongKeyTest, StopsAtItsBounds) {
  number->UpdateTargetValue(3);
  // Counts down from 3 with 1 as the lower limit; two seconds would lead far below it.
  key->SetDefaultValue(false, 100, 1, 1);
  Fingers::Hold(key, 2);
  EXPECT_EQ(number->GetCurrentValue(), 1);

  // The number stops at the largest 32-bit number, even if the limits are higher.
  number->UpdateTargetValue(2'000'000'000);
  key->SetDefaultValue(true, 1'000'000'000'000, 0, 2'000'000'000);
  Fingers::Hold(key, 2);
  EXPECT_EQ(number->GetCurrentValue(), 2'147'483'647);
}

TEST_F(LongKeyTest, EndsWhenItIsSwitchedOffUnderTheFinger) {
  Fingers::Press(key);
  engine::Scenes::Run(1);
  // Without its collider the key may never hear of the release, so it has to stop by itself.
  key->GetComponent<engine::BoxCollider2D>()->SetEnabled(false);
  Fingers::Release();
  int last = number->GetCurrentValue();
  EXPECT_GT(last, 1000);
  engine::Scenes::Run(1);
  EXPECT_EQ(number->GetCurrentValue(), last);
  // A press that arrives while the key is switched off must not start it.
  key->OnPress(true);
  engine::Scenes::Run(1);
  EXPECT_EQ(number->GetCurrentValue(), last);
}

}  // namespace
