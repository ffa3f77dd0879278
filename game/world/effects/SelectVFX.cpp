/*
 * Shows which things in the scene are selected, by a hop, a glow or a frame on the ground. Play()
 * chooses among these by the type of the target's identity and then records target and frame in
 * selectedTargets. Stop() and Reset() find the frames through that list, so a frame that is not
 * recorded there would stay in the scene. PlayOnce(), PlayAnim() and the glow functions do not
 * touch the list, and VFX::FadeOut() only shares the walk over the meshes.
 */
#include "game/world/effects/SelectVFX.h"

#include "engine/animation/Animation.h"
#include "engine/render/renderers/Renderer.h"
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/RanchData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/effects/FocusEffect.h"
#include "game/world/effects/VFXFadeOut.h"
#include "game/world/effects/VFXSelect.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/TraitPropActionPoint.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/traits/TraitIgnoreSelectVFX.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

namespace SceneHelper {
namespace {

using engine::Ref;
using engine::Vector2;
using engine::Vector3;

// Both are Refs, so that a target that has been destroyed reads as null. RemoveLostFrames() relies
// on this.
struct SelectFXInfo {
  Ref<SceneObject> target;
  Ref<SceneObject> effect;  // the frame on the ground, if the target has one
};
std::vector<SelectFXInfo> selectedTargets;  // in the order of selection

// A target has at most one entry, because Select() erases the old one before it adds another.
auto FindSelected(const SceneObject* target) {
  return std::ranges::find_if(selectedTargets, [&](auto& info) { return info.target == target; });
}

enum class Hop { Small, Large, Indoor };
// AddHop() gives no hop to a type that is missing here. A new kind of thing needs an entry to
// move, unless its model already has an Animation.
constexpr std::pair<IdentifierType, Hop> kHops[] = {
    {IdentifierType::Tree, Hop::Small},
    {IdentifierType::Site, Hop::Small},
    {IdentifierType::Shellfish, Hop::Small},
    {IdentifierType::Farm, Hop::Small},
    {IdentifierType::Letter, Hop::Small},
    {IdentifierType::PostBox, Hop::Small},
    {IdentifierType::SpecialtyMaker, Hop::Small},
    {IdentifierType::Package, Hop::Small},
    {IdentifierType::NamePlate, Hop::Small},
    {IdentifierType::DailyGift, Hop::Small},
    {IdentifierType::MasterWorkHouse, Hop::Small},
    {IdentifierType::Packing, Hop::Small},
    {IdentifierType::House, Hop::Large},
    {IdentifierType::Shop, Hop::Large},
    {IdentifierType::WareHouse, Hop::Large},
    {IdentifierType::Aquarium, Hop::Large},
    {IdentifierType::BeautyShop, Hop::Large},
    {IdentifierType::Ranch, Hop::Large},
    {IdentifierType::Factory, Hop::Large},
    {IdentifierType::HotAirBallon, Hop::Large},
    {IdentifierType::OrderBoard, Hop::Large},
    {IdentifierType::RoadShop, Hop::Large},
    {IdentifierType::Roulette, Hop::Large},
    {IdentifierType::DeliveryPot, Hop::Large},
    {IdentifierType::Facility, Hop::Large},
    {IdentifierType::GlobalEventStatue, Hop::Large},
    {IdentifierType::GuildRaceLandingPort, Hop::Large},
    {IdentifierType::ArtifactMixer, Hop::Large},
    {IdentifierType::WorShipStatue, Hop::Large},
    {IdentifierType::Furniture, Hop::Indoor},
};

engine::Animation* AddHop(SceneObject* object, SceneObject* visual) {
  // The search goes up through the parents, because the object may be only a part of the thing,
  // such as a farm's crop.
  auto* identity = object->GetComponentInParent<Identity>(true);
  if (!identity) return nullptr;
  auto hop = std::ranges::find(kHops, identity->ID().idType, [](auto& entry) { return entry.first; });
  if (hop == std::end(kHops)) return nullptr;
  if (hop->second == Hop::Indoor) return ResourceHelper::AddTouchIndoorAnim(visual->Parent());
  return ResourceHelper::AddTouchAnim(visual->Parent(), hop->second == Hop::Small);
}

// Whether the target is a seat or another prop that a character uses or stands on. It does not hop then.
bool IsInUse(const SceneObject* target) {
  // Only a target with an action point can be in use. AvatarManager is asked only when nobody
  // occupies that point.
  auto* seat = target->GetComponentInChildren<TraitPropActionPoint>();
  return seat && (seat->GetOccupantCount() > 0 || AvatarManager::Instance().HasAnybodyStandOn(target));
}

SceneObject* VisualRoot(SceneObject* object) {
  // Falls back to the object itself, while PlayAnim() gives up without a "DRT" child. A thing
  // without that child can therefore glow but not hop.
  SceneObject* visual = GOHelper::FindChild(object, "DRT", true);
  return visual ? visual : object;
}

// Calls the visitor with the object of each active mesh that may show effects; first the rigid meshes, then the skinned
// ones.
template <class Visitor>
void ForEachMesh(SceneObject* root, const Visitor& visitor) {
  auto visit = [&](engine::Renderer* renderer) {
    if (renderer->SharedMaterial() && !renderer->GetComponent<TraitIgnoreSelectVFX>()) visitor(renderer->object);
  };
  for (auto* renderer : root->GetComponentsInChildren<engine::MeshRenderer>()) visit(renderer);
  for (auto* renderer : root->GetComponentsInChildren<engine::SkinnedMeshRenderer>()) visit(renderer);
}

// Returns a new frame, or nullptr if the scene has no marker for the site or the land has no scene
// object. The marker is found by its path: the site with ID 7 is "Site/7".
SceneObject* FrameSite(const SiteController& site) {
  auto& data = *site.Data;
  auto& slots = GameManager::Scene->FieldSlot;
  SceneObject* marker = slots ? slots->Find(fmt::format("Site/{}", data.SiteRef->ID())) : nullptr;
  auto* slot = marker ? marker->GetComponent<FieldSlot>() : nullptr;
  if (!slot || !site.Object) return nullptr;
  // The middle of an even number of cells lies between two cells.
  auto& area = *data.SiteRef->Area();
  // An area of 4 by 3 cells gives (-0.5, 0): only the even side is shifted.
  Vector2 offset{area.Width() % 2 ? 0 : -0.5f, area.Height() % 2 ? 0 : -0.5f};
  Vector2 pivot =
      MathFunctions::GetPivotPos(MathFunctions::GetLogicPosByGridPos(slot->GetGridPos()), data.Direction, offset);
  // The pivot is a flat position, so its y becomes the scene's z, and the height is taken from the
  // land itself.
  return ShowFocusEffect({pivot.x, site.Object->currentHeight, pivot.y}, area.Width(), area.Height(),
                         kFrameAmongTransparent);
}

Vector3 LookAtPoint(const SceneObject* target) {
  // A physical object names its own point for the camera, which can differ from its position; the
  // frame is put there.
  auto* physical = target->GetComponent<PhysicalObject>();
  return physical ? physical->GetCameraLookAtPosition() : target->Position();
}

// Records the target as the latest selection. If it was selected before, its old frame is
// destroyed, unless that is the frame passed in: a ranch gets its old frame back from
// ShowFocusEffect(), and destroying it would leave the new entry without one.
void Select(SceneObject* target, SceneObject* effect) {
  if (auto old = FindSelected(target); old != selectedTargets.end()) {
    if (old->effect && !(old->effect == effect)) old->effect->Destroy();
    selectedTargets.erase(old);
  }
  selectedTargets.push_back({target, effect});
}

// Removes the frames of things that no longer exist, such as a ranch that was finished while it was selected.
void RemoveLostFrames() {
  std::erase_if(selectedTargets, [](auto& info) {
    if (info.target) return false;
    if (info.effect) info.effect->Destroy();
    return true;
  });
}

}  // namespace

namespace SelectVFX {

// Lets the target hop without selecting it: nothing is recorded, so no Stop() has to follow. With
// noAnimation nothing plays.
void PlayOnce(SceneObject* target, bool noAnimation) {
  auto* identity = target ? target->GetComponent<Identity>() : nullptr;
  if (!identity) return;
  const InstanceID& id = identity->ID();
  SceneObject* moving = target;
  // On a farm only the crop hops; a farm without a crop stays still.
  if (id.idType == IdentifierType::Farm) {
    auto farm = FarmManager::Instance().Ctrls.Find(id.id);
    moving = farm && farm->Crop ? farm->Crop->object : nullptr;
  } else if (id.idType == IdentifierType::FieldDeco) {
    using Kivra::Blueprint::ArtifactType;
    auto deco = GetOrNull(DataManager::Instance().FieldDecos, id.id);
    // Tiles and waterways lie flat on the ground and do not hop.
    if (!deco || deco->ArtifactRef->Type() == ArtifactType::FloorTile ||
        deco->ArtifactRef->Type() == ArtifactType::Waterway) {
      return;
    }
  }
  if (moving && !noAnimation && !IsInUse(target)) PlayAnim(moving);
}

// Selects the target and plays its effects. With multiSelect a farm glows instead of getting a
// frame, and a ranch only hops. The early returns come before Select(), so a target without an
// identity or a controller leaves no entry behind.
void Play(SceneObject* target, bool multiSelect) {
  auto* identity = target ? target->GetComponent<Identity>() : nullptr;
  if (!identity || identity->ID().idType == IdentifierType::AquariumTank) return;
  const InstanceID& id = identity->ID();
  SceneObject* moving = target;
  SceneObject* effect = nullptr;

  if (id.idType == IdentifierType::Site) {
    // Sites are keyed by the whole InstanceID, but the farms and ranches below by the number
    // alone.
    auto site = SiteManager::Instance().Ctrls.Find(id);
    if (!site) return;
    effect = FrameSite(*site);
  } else if (id.idType == IdentifierType::Farm && !multiSelect) {
    auto farm = FarmManager::Instance().Ctrls.Find(id.id);
    if (!farm) return;
    auto& area = *farm->Data->FarmRef->Area();
    effect = ShowFocusEffect(LookAtPoint(target), area.Width(), area.Height(), kFrameAmongTransparent);
    // A farm without a crop has nothing to move, but it still gets its frame and its entry.
    moving = farm->Crop ? farm->Crop->object : nullptr;
  } else if (id.idType == IdentifierType::Ranch && !multiSelect) {
    auto ranch = RanchManager::Instance().Ctrls.Find(id.id);
    if (!ranch) return;
    auto& area = *ranch->Data->RanchRef->Area();
    // A ranch that is selected again hands in its present frame to be reused. Sites and farms get
    // a new frame each time, and Select() destroys the old one.
    auto selected = FindSelected(target);
    // The frame is half a cell larger than the ranch in both directions: 4 by 4 cells give 4.5 by
    // 4.5.
    effect = ShowFocusEffect(LookAtPoint(target), area.Width() + 0.5f, area.Height() + 0.5f, kFrameAmongOpaque,
                             selected == selectedTargets.end() ? nullptr : selected->effect.Get());
  } else if (id.idType == IdentifierType::Farm || id.idType == IdentifierType::Livestock) {
    // Reached by livestock and, because single farms were handled above, by farms in a multiple
    // selection. The glow is not limited to one play, so Stop() has to end it.
    PlayGlowFX(target, false);
  }

  if (moving && !IsInUse(target)) PlayAnim(moving);
  Select(target, effect);
}

void Stop(SceneObject* target, bool showElement) {
  // This comes before the null check, so that Stop(nullptr) still removes the frames of things
  // that are gone.
  RemoveLostFrames();
  if (!target) return;
  // The glow is stopped only for a target that was recorded. The entry is erased before that, so
  // the iterator must not be used afterwards.
  if (auto selected = FindSelected(target); selected != selectedTargets.end()) {
    if (selected->effect) selected->effect->Destroy();
    selectedTargets.erase(selected);
    StopGlowFX(target);
  }
  auto* identity = target->GetComponent<Identity>();
  // This does not depend on the list: a farm that was never recorded also hides the select
  // elements, unless showElement is true.
  if (!showElement && identity && identity->ID().idType == IdentifierType::Farm) {
    FarmManager::Instance().HideSelectElements();
  }
}

// Destroys the frames and forgets all targets. The targets themselves are not used, so it does not
// matter if some no longer exist.
void Reset() {
  for (auto& info : selectedTargets) {
    if (info.effect) info.effect->Destroy();
  }
  selectedTargets.clear();
}

void PlayAnim(SceneObject* object) {
  SceneObject* visual = object ? GOHelper::FindChild(object, "DRT", true) : nullptr;
  if (!visual) return;
  // AddHop() is needed only while the visual has no Animation. If the type has no hop either,
  // nothing plays.
  auto* animation = visual->GetComponent<engine::Animation>();
  if (!animation) animation = AddHop(object, visual);
  if (animation) animation->Play("SelectTarget_Focus");
}

// Makes the meshes below the visual root glow, once or until StopGlowFX(). The object must not be
// null.
void PlayGlowFX(SceneObject* object, bool once) {
  ForEachMesh(VisualRoot(object), [&](SceneObject* mesh) {
    // Leaves out characters, so that someone attached below the object does not glow with it.
    if (mesh->Layer() == LayerDef::character) return;
    auto* glow = GOHelper::GetOrAddComponent<VFXSelect>(mesh);
    once ? glow->PlayOnce() : glow->Play();
  });
}

void StopGlowFX(SceneObject* object) {
  ForEachMesh(VisualRoot(object), [](SceneObject* mesh) {
    // Meshes that never glowed have no VFXSelect and are passed over, so this may be called for
    // things that only had a frame.
    if (auto* glow = mesh->GetComponent<VFXSelect>()) glow->DeselectTargetFX();
  });
}

}  // namespace SelectVFX

// Starts at the object itself, not at its "DRT" child, and does not leave out characters, so the
// fade reaches more than the glow does. Meshes that are inactive at the time of the call are not
// included. SiteObject calls this as its land begins to sink.
void VFX::FadeOut(SceneObject* object, float time) {
  ForEachMesh(object, [&](SceneObject* mesh) { GOHelper::GetOrAddComponent<VFXFadeOut>(mesh)->StartVFX(time); });
}

}  // namespace SceneHelper
