/*
 * Opens a stack of screens and presses the back key again and again, checking after each press
 * which one has closed. Each step builds on the state left by the one before, so the presses can't
 * be reordered.
 */
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/THideOnBackNavigation.h"
#include "tests/support/EngineTest.h"

using engine::SceneObject;

namespace {

class BackNavigationTest : public engine::EngineTest {
 protected:
  static TBackNavigation* Open(std::string name) {
    SceneObject* screen = SceneObject::New(std::move(name));
    screen->AddComponent<THideOnBackNavigation>();
    return screen->AddComponent<TBackNavigation>();
  }
};

TEST_F(BackNavigationTest, ClosesTheScreenThatWasOpenedLast) {
  TBackNavigation *map = Open("Map"), *shop = Open("Shop"), *bag = Open("Bag");
  // With a target set, the key closes the lid and leaves the bag itself open.
  bag->target = SceneObject::New("Bag's lid");
  bag->target->AddComponent<THideOnBackNavigation>();

  TBackNavigation::OnPressBackKey();
  EXPECT_FALSE(bag->target->IsActive());
  TBackNavigation::OnPressBackKey();
  EXPECT_TRUE(shop->object->IsActive()) << "a closed lid keeps the key from those below";
  // The bag still comes first while it is active, so it must be hidden before the key reaches the
  // shop.
  bag->object->SetActive(false);

  TBackNavigation::OnPressBackKey();
  EXPECT_FALSE(shop->object->IsActive());
  EXPECT_TRUE(map->object->IsActive());
  shop->object->SetActive(true);
  // The shop is on top again but keeps the key to itself, so neither it nor the map closes.
  shop->overrideKey = true;
  TBackNavigation::OnPressBackKey();
  EXPECT_TRUE(shop->object->IsActive() && map->object->IsActive());

  // A destroyed screen must leave the order, or the next press would reach a dead object instead
  // of the map.
  shop->object->DestroyNow();
  TBackNavigation::OnPressBackKey();
  EXPECT_FALSE(map->object->IsActive());
  // Nothing is left to close, and the press must simply do no harm.
  TBackNavigation::OnPressBackKey();
}

}  // namespace
