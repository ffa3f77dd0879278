/*
 * Plays and stops the waiting sprite on a button and checks that the button takes no touches
 * meanwhile. Play() brings up a child named "__Wait", which turns and fades in while the button's
 * collider is off; Stop() undoes both after a short fade.
 */
#include "game/ui/framework/views/TWaitSprite.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "tests/support/InterfaceTest.h"

using engine::SceneObject;

namespace {

class WaitSpriteTest : public engine::InterfaceTest {
 protected:
  WaitSpriteTest() { engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources")); }
  ~WaitSpriteTest() override { engine::Resources::SetLocal(nullptr); }
};

TEST_F(WaitSpriteTest, TurnsOnAButtonThatWaits) {
  SceneObject* button = MakeFrom(
      "<object name=\"Buy\" template=\"UI/Button\"><TButtonEnabler/><TWaitSprite depth=\"5\" buttonEnabler=\".\"/>"
      "</object>");
  auto* wait = button->GetComponent<TWaitSprite>();
  wait->Play();
  engine::Scenes::Run(0.5);
  auto* sprite = button->Find("__Wait")->GetComponent<engine::Sprite>();
  EXPECT_TRUE(sprite->Entry());
  // Half a second after Play() the sprite stands at 270 degrees; the tolerance covers the frame in
  // which it is read.
  EXPECT_NEAR(sprite->object->LocalAngles().z, 270, 4);
  EXPECT_FALSE(button->GetComponent<engine::BoxCollider2D>()->IsEnabled());
  // By now 1.1 s have passed since Play(), enough for the sprite to be fully opaque.
  engine::Scenes::Run(0.6);
  EXPECT_EQ(sprite->color->a, 1);
  wait->Stop();
  engine::Scenes::Run(0.4);
  EXPECT_FALSE(sprite->object->IsActive());
  EXPECT_TRUE(button->GetComponent<engine::BoxCollider2D>()->IsEnabled());
}

}  // namespace
