/*
 * Plays the result screen of a pet draw from carrier to card, buys once more from within it, and
 * then checks that the town is back. One timeline runs through the test: each Pass moves the show
 * to its next stage, so the waits decide which stage a check sees.
 */
#include "engine/render/camera/Camera.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/pets/PetPickResultWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "schema/wire/Pet.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class PickedPet : public PlayedTown {
 protected:
  static constexpr const char* kScreen = "Pet Pick Result Widget";

  static bool IsTownOn() {
    return WidgetManager::Instance().GetCamera()->IsEnabled() &&
           GameManager::Scene->EnvironmentController->dynamicSkyEnabled;
  }
};

TEST_F(PickedPet, ComesOutOfItsCarrierAndLeavesTheTownAsItWas) {
  Enter(R"({"Player": {"AvatarMoney": {"Crystal": 90, "FreeCrystal": 90, "PayCrystal": 0}}})");
  std::size_t pets = Me().PetItemList.size();
  PetPickResultWidget::Draw(1);
  WaitFor(kScreen);
  Pass(1);
  Picture("carrier");
  EXPECT_FALSE(IsTownOn());
  PressBack();
  Pass(2.5);
  Picture("pet");
  EXPECT_TRUE(Find(kScreen)) << "nobody leaves before it is seen";
  Pass(3);
  Picture("card");
  Spend("Buttons/Again");
  // Draw has already sent this request once, so the second answer is the one to the touch on
  // Again.
  WaitForAnswer("PetShopEventBuyReq", 2);
  WaitFor(kScreen);
  // The event ends while the screen is open.
  Me().PetShopEventList.clear();
  Pass(7);
  Picture("card-at-the-end");
  EXPECT_FALSE(Find("Buttons/Again"));
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find(kScreen));
  EXPECT_FALSE(Find("Pet_CarrierA01"));
  EXPECT_TRUE(IsTownOn());
  // One pet from the first draw and one from Again.
  EXPECT_EQ(Me().PetItemList.size(), pets + 2);
}

}  // namespace
