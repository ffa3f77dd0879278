/*
 * Builds the preview of a shop item under this object and returns the view size that suits it.
 * Outdoor things go through ShowOutdoorModel(), furniture gets a stand, and wallpapers and floors
 * are shown on the surfaces of a sample room. The setters do not discard what was shown before, so
 * DestoryProp() has to come between two of them. AutoRotate() works on the model that a setter has
 * created, so it comes after the setter.
 */
#include "game/characters/displays/PropDisplay.h"

#include "engine/animation/Animation.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "engine/tween/RotationTween.h"
#include "game/characters/displays/PreviewStage.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "game/world/play/TraitPropFXActorSwing.h"
#include "game/world/play/effects/TraitPropFXAnimTouch.h"
#include "game/world/play/effects/TraitPropFXDice.h"
#include "game/world/traits/marks/TraitFactoryParts.h"
#include "schema/design/Artifact.h"
#include "schema/design/Factory.h"
#include "schema/design/Furniture.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <algorithm>

using engine::SceneObject;
using Kivra::Blueprint::FurnitureType;

namespace {

const engine::Declares<PropDisplay> declaredPropDisplay("PropDisplay");

constexpr std::string_view kPreviewRoom = "Room_Interior_4x4_DP";
constexpr engine::Vector3 kOnTheStage(0, PreviewStage::kFloor, PreviewStage::kDepth);

// A row without an area counts as one cell; 3 by 2 gives 6.
template <class Row>
float CellsOf(const Row& row) {
  return row.Area() ? static_cast<float>(row.Area()->Width() * row.Area()->Height()) : 1;
}

template <class... Effects>
bool PlayFirstOf(const SceneObject& model) {
  // Play() is followed by true, so the result tells whether an effect was found, not what Play()
  // returns.
  auto play = [](TraitPropFX* effect) { return effect && (effect->Play(), true); };
  // The fold stops at the first effect that exists, so the order of the template arguments is
  // their priority.
  return (play(model.GetComponentInChildren<Effects>()) || ...);
}

// Covers all of the surfaces, or none if one of them is missing.
void Cover(SceneObject& room, std::initializer_list<const char*> surfaces, const Kivra::Blueprint::Furniture& covering,
           std::string_view shading) {
  auto material =
      ResourceHelper::Load<engine::Material>(E_BUNDLE_TYPE::Furniture, covering.BundleNumber(), covering.Name());
  std::vector<engine::Renderer*> renderers;
  for (const char* name : surfaces) {
    SceneObject* surface = GOHelper::FindChildEndsWith(&room, name);
    renderers.push_back(surface ? surface->GetComponent<engine::Renderer>() : nullptr);
    // Leaves before any renderer is changed, so the room never shows half of a covering.
    if (!material || !renderers.back()) return;
  }
  // The occlusion texture fits only this room, so it is set on a copy and the loaded material
  // stays as it is. The surfaces share the copy.
  auto copy = std::make_shared<engine::Material>(*material);
  // For the shading "Wall" the name is "AO/Room_Interior_4x4_DP_Wall_AO".
  copy->Set("_OcclusionTex", ResourceHelper::Load<engine::Texture>(E_BUNDLE_TYPE::Interior, -1,
                                                                   fmt::format("AO/{}_{}_AO", kPreviewRoom, shading)));
  for (engine::Renderer* renderer : renderers) renderer->SetMaterial(copy);
}

}  // namespace

float PropDisplay::SetPropData(const Kivra::Blueprint::Artifact& artifact) {
  using enum Kivra::Blueprint::ArtifactType;
  float cells = artifact.Area() ? artifact.Area()->X() * artifact.Area()->Y() : 1;
  // These three types are built from tiles, and the others have a single model.
  if (artifact.Type() != FloorTile && artifact.Type() != Fence && artifact.Type() != Waterway) {
    return ShowOutdoorModel(ResourceHelper::CreateFieldDeco(artifact.BundleNumber(), artifact.Exterior(), object),
                            cells);
  }
  SceneObject* tile =
      ResourceHelper::CreateFloorTile(artifact.BundleNumber(), artifact.ID(), artifact.Exterior(), object);
  if (!tile) return 1;
  // A tile has a shape for each combination of neighbours. This is the one without neighbours.
  for (SceneObject* shape : tile->Children()) shape->SetActive(shape->Name() == "01");
  return ShowOutdoorModel(tile, cells);
}

float PropDisplay::SetSpecialtyData(const Kivra::Blueprint::Specialty& specialty) {
  return ShowOutdoorModel(ResourceHelper::CreateFieldDeco(specialty.BundleNumber(), specialty.Exterior(), object),
                          CellsOf(specialty));
}

float PropDisplay::SetFactorySkinData(const Kivra::Blueprint::FactorySkin& skin) {
  return ShowOutdoorModel(ResourceHelper::CreateFactory(skin.BundleNumber(), skin.Name(), object), CellsOf(skin));
}

// Takes the side of a square with as many cells, and maps sides from 1 to 8 to an arc from 0 to 90
// degrees. The sine lowers the floor and the cosine widens the view. One cell gives a floor of
// -0.5 and a view of 4.2; 16 cells give about -1.31 and 5.5; 64 cells or more give -1.8 and 10.2.
float PropDisplay::ShowOutdoorModel(SceneObject* model, float cells) {
  constexpr float kLargestSide = 8, kLowestFloor = -1.8f;
  // Stored before the check, so that propObject is empty after a failure and AutoRotate() does
  // nothing.
  propObject = model;
  if (!model) return 1;
  PreviewStage::LightAsOutdoors(*object);
  PreviewStage::Put(*model);
  // The inner maximum keeps a negative number out of the square root, and the clamp treats less
  // than one cell as one.
  float arc = engine::Clamp01((std::sqrt(std::max(cells, 0.0f)) - 1) / (kLargestSide - 1)) * engine::kPi / 2;
  object->SetLocalPosition({0, engine::Lerp(PreviewStage::kFloor, kLowestFloor, std::sin(arc)), PreviewStage::kDepth});
  PlayPreview();
  return (1 - std::cos(arc) + 0.7f) * 6;
}

float PropDisplay::SetFurnitureData(const Kivra::Blueprint::Furniture& furniture) {
  PreviewStage::Light(*object, engine::Color::FromBytes(200, 180, 233, 255), 0.6f);
  if (furniture.Type() == FurnitureType::Linoleum || furniture.Type() == FurnitureType::Wallpaper) {
    return ShowRoom(furniture);
  }
  propObject = ResourceHelper::CreateFurniture(furniture.BundleNumber(), furniture.ID(), furniture.Name(), object);
  if (!propObject) return 1;
  PreviewStage::Put(*propObject);
  object->SetLocalPosition(kOnTheStage);
  // The longer side decides the size of both the stand and the view. Furniture of 4 by 2 gets a
  // stand with scale 2 and a view of 3.
  float side = furniture.Area() ? std::max(furniture.Area()->X(), furniture.Area()->Y()) : 1;
  // The stand goes beside this object and not under the model, so it stays still when AutoRotate()
  // turns the model.
  standObject = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::Furniture, "Stand_PreviewA01", object->Parent());
  if (standObject) {
    PreviewStage::Put(*standObject);
    // Copies the place of this object, which therefore has to be set before.
    standObject->SetLocalPosition(object->LocalPosition());
    standObject->SetLocalRotation(object->LocalRotation());
    standObject->SetLocalScale(engine::Vector3::One() * (side / 2));
  }
  PlayPreview();
  return side >= 3 ? 3 : 2;
}

float PropDisplay::ShowRoom(const Kivra::Blueprint::Furniture& covering) {
  constexpr float kRoomViewSize = 5.5f;
  interiorObject = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::Interior, kPreviewRoom, object);
  // The room has a fixed view size, which is returned even if the room cannot be created.
  if (!interiorObject) return kRoomViewSize;
  if (covering.Type() == FurnitureType::Wallpaper) {
    Cover(*interiorObject, {"Room_wallpaper_front", "Room_wallpaper_right"}, covering, "Wall");
  } else {
    Cover(*interiorObject, {"Room_linoleum"}, covering, "linoleum");
  }
  PreviewStage::Put(*interiorObject);
  // Has to follow Put(), which clears the rotation.
  interiorObject->SetLocalAngles({0, -90, 0});
  object->SetLocalPosition(kOnTheStage);
  return kRoomViewSize;
}

// Needs a model in propObject; both callers return earlier if there is none.
void PropDisplay::PlayPreview() {
  if (PlayFirstOf<TraitPropFXActorPlay, TraitPropFXActorNPlay, TraitPropFXActorCoPlay, TraitPropFXActorSwing,
                  TraitPropFXDice, TraitPropFXAnimTouch>(*propObject)) {
    // A model with an effect of its own does not play "produce", and its factory parts stay as
    // they are.
    return;
  }
  auto* animation = propObject->GetComponentInChildren<engine::Animation>();
  if (animation && animation->State("produce")) animation->Play("produce");
  if (auto* parts = propObject->GetComponentInChildren<TraitFactoryParts>()) parts->SetActive(false);
}

void PropDisplay::AutoRotate(bool active) {
  // A sample room is not in propObject, so it does not turn.
  if (!propObject) return;
  auto* turning = GOHelper::GetOrAddComponent<engine::RotationTween>(propObject.Get());
  turning->from = {};
  // A full turn ends at the angle where it began, so the loop has no visible jump.
  turning->to = {0, 360, 0};
  turning->style = engine::TweenComponent::Style::Loop;
  turning->duration = 10;
  turning->SetEnabled(active);
}

void PropDisplay::DestoryProp() {
  // Covers whatever the setters filled: a model, a model with its stand, or a room.
  for (auto* shown : {&propObject, &standObject, &interiorObject}) Discard(*shown);
}
