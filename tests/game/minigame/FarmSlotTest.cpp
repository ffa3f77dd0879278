/*
 * Plays one plot of the farm minigame from the seed to the harvested corn, with a pig that eats
 * the plant on the way. The fixture builds the slot's scene from XML, and the test lets game time
 * run in steps, taps through the two click methods and reads state, scores and visibility. It is
 * one continuous run: the pig has to be driven off before the corn can ripen.
 */
#include "game/ui/screens/minigame/MinigameFarmSlot.h"

#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "tests/support/InterfaceTest.h"

#include <gtest/gtest.h>

namespace {

class MinigameFarm : public engine::InterfaceTest {
 protected:
  MinigameFarm() {
    // Begins inside a tag: the loop below writes the object's name and this text closes the
    // quotation mark.
    constexpr const char* kStage =
        R"(" active="false"><Sprite size="50 50"/><AlphaTween duration="0.3" from="1" to="0" enabled="false"/>
        <PositionTween enabled="false"/><ScaleTween enabled="false"/><EventTrigger/>)";
    // The attributes are paths from the slot to its parts, so the names of the objects below must
    // match them.
    std::string xml = R"(<object name="Slot">
      <MinigameFarmSlot scoreLabel="Score" wildPig="Pig" uiSeed="Child/Farm/Seed" uiSprout00="Child/Farm/Sprout00"
                        uiSprout01="Child/Farm/Sprout01" uiCorn="Child/Farm/Corn"/>
      <object name="Score" active="false"><Label/></object>
      <object name="Pig" active="false" position="-100 0 0"><Sprite size="50 50"/><EventTrigger/>
        <AlphaTween duration="0.3" from="1" to="0" enabled="false" onFinished="/:MinigameFarmSlot.FadeOutWildPigFinish"/>
        <ScaleTween enabled="false" style="PingPong"/><ColorTween enabled="false" style="PingPong"/></object>
      <object name="Child"><object name="PigFung" active="false"><Sprite/><SpriteAnimation/></object><object name="Farm">)";
    for (std::string stage : {"Seed", "Sprout00", "Sprout01", "Corn"}) {
      xml += "<object name=\"" + stage + kStage;
      if (stage == "Corn")
        xml += R"(<object name="CornFung" active="false"><Sprite/><SpriteAnimation/><ScaleTween/></object>)";
      xml += "</object>";
    }
    // Closes the three objects still open: Farm, Child and Slot.
    slot = MakeFrom(xml + "</object></object></object>")->GetComponent<MinigameFarmSlot>();
  }

  // Lets the game run until the plot has this state. The state can change once a second.
  void WaitFor(FarmState state) {
    // Gives up after 40 steps of 0.5, which is 20 seconds, so a plot that is stuck fails the check
    // instead of hanging the test.
    for (int i = 0; i < 40 && slot->currentFarmState != state; i++) engine::Scenes::Run(0.5);
    EXPECT_EQ(slot->currentFarmState, state);
  }
  bool IsSeen(const char* path) { return slot->object->At(path)->IsActive(); }

  MinigameFarmSlot* slot;
};

TEST_F(MinigameFarm, CornRipensIsEatenByAPigAndScoresWhenTapped) {
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(slot->ClickPigAction());
  WaitFor(FarmState::Sprout00);
  EXPECT_TRUE(IsSeen("Child/Farm/Sprout00"));

  // The pig comes after eight seconds. It eats the plant step by step, down to the seed.
  for (int i = 0; i < 40 && !IsSeen("Pig"); i++) engine::Scenes::Run(0.5);
  ASSERT_TRUE(IsSeen("Pig"));
  EXPECT_FALSE(slot->ClickPigAction());  // the pig has not arrived yet
  EXPECT_FALSE(slot->ClickFarmAction());
  WaitFor(FarmState::Seed);
  // The pig is still there, so five more seconds must not let the seed sprout.
  engine::Scenes::Run(5);
  EXPECT_TRUE(IsSeen("Child/Farm/Seed"));

  EXPECT_TRUE(slot->ClickPigAction());
  EXPECT_EQ(slot->farmScore, 5);
  // The label is not the change in farmScore: it reads "+20" while the score is 5, and later "+50"
  // while the score goes from 5 to 20.
  EXPECT_EQ(slot->scoreLabel->text.Value(), "+20");
  engine::Scenes::Run(1.5);
  EXPECT_FALSE(IsSeen("Pig"));
  EXPECT_FALSE(IsSeen("Score"));

  // Once the pig is gone, the plant grows again.
  for (int i = 0; i < 60 && slot->currentFarmState != FarmState::Corn; i++) {
    engine::Scenes::Run(0.5);
    // Resetting the gauge every half second keeps a second pig, which needs eight seconds, from
    // eating the plant before it is ripe.
    slot->InitWildPigGauge();
  }
  ASSERT_EQ(slot->currentFarmState, FarmState::Corn);
  EXPECT_TRUE(slot->ClickFarmAction());
  EXPECT_EQ(slot->farmScore, 20);
  EXPECT_EQ(slot->scoreLabel->text.Value(), "+50");
  EXPECT_EQ(slot->currentFarmState, FarmState::Empty);
  // Half a second is enough for the corn's fade, which lasts 0.3 seconds in the XML.
  engine::Scenes::Run(0.5);
  EXPECT_FALSE(IsSeen("Child/Farm/Corn"));
}

}  // namespace
