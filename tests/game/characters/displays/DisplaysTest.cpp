/*
 * These tests run in a loaded town and look at things shown beside or on the player: preview
 * pictures, the watering can's jet and the lantern. Previews are started through UIManager, which
 * draws them into a render target; ExpectShown finds the camera behind that target and checks that
 * the model is within its view. The can and the lantern are judged by how they change as game time
 * passes.
 */
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/displays/Lantern.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Artifact.h"
#include "schema/design/Furniture.h"
#include "schema/design/Pet.h"
#include "tests/support/game/PlayedTown.h"
#include "tests/support/game/Records.h"

namespace {

using engine::SceneObject;

class Displays : public PlayedTown {
 protected:
  Displays() {
    Enter();
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
  }

  // Expects this model in front of the camera that draws the picture.
  void ExpectShown(const char* model, const LookViews::Picture& picture) {
    SceneObject* panel = Find("Panel (Surface)");
    SceneObject* frame = SceneObject::New("Preview", panel);
    frame->SetLayer(panel->Layer());
    auto* widget = frame->AddComponent<engine::TextureWidget>();
    widget->texture = picture;
    widget->SetSize({512, 512});
    Pass(0.3);
    Picture(std::string("preview-") + model);
    frame->Destroy();

    engine::Camera* camera = nullptr;
    // The camera is recognised by the target it draws into, which spares the test from knowing how
    // the preview scene is built.
    for (engine::Camera* each : engine::Camera::All()) camera = each->target == picture ? each : camera;
    ASSERT_TRUE(camera) << model;
    SceneObject* shown = GOHelper::FindChild(camera->object->Root(), model, true);
    ASSERT_TRUE(shown) << model;
    engine::Vector3 seenAt =
        camera->WorldToViewport(shown->GetComponentInChildren<engine::Renderer>()->WorldBounds().center);
    // Between 0 and 1 in x and y is inside the picture, and a positive z is in front of the
    // camera. The middle of the renderer's bounds is used because a model's origin may lie
    // elsewhere.
    EXPECT_TRUE(seenAt.x > 0 && seenAt.x < 1 && seenAt.y > 0 && seenAt.y < 1 && seenAt.z > 0) << model;
  }
};

TEST_F(Displays, PreviewsShowTheirModels) {
  UIManager& views = UIManager::Instance();
  const BlueprintTables& tables = Designs();
  views.StartAvatarLookView(*Me().Appearence, 1);
  ExpectShown("Wear_StrawHat", views.characterViewRT);
  views.StopAvatarLookView();
  views.TakeMyAvatarPicture();
  for (auto [id, model] : {std::pair{41007, "Deco_Gazebo"}, {41003, "01"}}) {
    views.StartPropStoreLookView(*tables.Artifact->Item(id), false);
    ExpectShown(model, views.propStoreViewRT);
  }
  // Furniture shares the render target of the prop store, so the model's name is what tells the
  // two previews apart.
  for (auto [id, model] : {std::pair{40001, "Furniture_Bed"}, {40104, "Room_wallpaper_front"}}) {
    views.StartFurnitureLookView(*tables.Furniture->Item(id));
    ExpectShown(model, views.propStoreViewRT);
  }
  // This record is written out here instead of being taken from the design tables.
  views.StartPetLookView(*RecordOf<Kivra::Blueprint::Pet>(R"({"Name": "Pet_Puppy", "BundleNumber": 0})"));
  ExpectShown("Pet", views.petViewRT);
  // Everything that is sold can be shown, with or without animations of its own.
  for (const auto& [id, design] : tables.Furniture->Records()) views.StartFurnitureLookView(*design);
  for (const auto& [id, design] : tables.Artifact->Records()) views.StartPropStoreLookView(*design, false);
}

TEST_F(Displays, TheCanPoursWhenTheBodyTipsItAndIsDryWhenItIsTakenOutAgain) {
  constexpr int kWateringCan = 21016;
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // The jet is looked up on each call, so nothing found in the first round is used after the tool
  // has been taken off.
  auto jet = [&] {
    auto* renderer = GOHelper::FindChild(player->object, "FX_spray")->GetComponent<engine::Renderer>();
    return renderer->Material()->TextureOffset("_MainTex");
  };
  // The second round matters most: the offset must be back at its first frame, 0 and 0.125,
  // although the first round ended at 0.5 and 0.5.
  for (int time = 0; time < 2; ++time) {
    CharacterHelper::EquipEquipment(player, kWateringCan, false);
    Pass(0.2);
    EXPECT_EQ(jet(), (engine::Vector2{0, 0.125f}));
    player->stateManager.ClearState();
    player->ChangeCharacterAnimation("pot_spray01", true);
    Pass(1.5);
    Picture("watering");
    Pass(2);
    EXPECT_EQ(jet(), (engine::Vector2{0.5f, 0.5f})) << "its last frame";
    CharacterHelper::UnequipTool(player, false);
  }
}

TEST_F(Displays, TheLanternIsOutByDayAndTrailsThePlayerAtNight) {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // Passing true includes inactive objects, without which the lantern could not be found by day.
  SceneObject* lantern = player->GetComponentInChildren<Lantern>(true)->object;
  EXPECT_FALSE(lantern->IsActive());
  player->ApplyLuminance(1, 1);
  // The lantern's place is a point fixed in the player's own space, so the lag is measured against
  // where the player stands now.
  auto lag = [&] { return Distance(lantern->Position(), player->object->PointToWorld({0.6f, 0.7f, 0.5f})); };
  // The jump of 2 units is sudden, so shortly afterwards the lantern is still more than 1 unit
  // behind; two seconds later it has caught up.
  player->WarpTo(player->currentPosition + engine::Vector2{0, 2});
  Pass(0.1);
  ASSERT_TRUE(lantern->IsActive());
  EXPECT_GT(lag(), 1);
  Pass(2);
  EXPECT_LT(lag(), 0.05f);
}

}  // namespace
