/*
 * Helpers that search a hierarchy of scene objects or change all of it: names, layers, materials
 * and colliders. Most of the work goes through two walks, Search() for objects and
 * ForEachMaterial() for materials, and both accept a null object. SetHeightScale(),
 * SetAs3DGUIObject(), MarkOld(), GetBounds() and DetectBelowObject() need a real one. Some changes
 * come in pairs, such as EnableAlpha() and DisableAlpha(), and the overlay pair relies on a list
 * that the caller keeps in between.
 */
#include "game/world/helpers/GOHelper.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "game/foundation/LayerDef.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitTouchable.h"

namespace GOHelper {
namespace {

using engine::Material;
using engine::Renderer;
using engine::Vector3;

// Calls the visitor on each object of the hierarchy until it returns true, and returns that object.
template <class Visitor>
SceneObject* Search(SceneObject* object, const Visitor& visitor) {
  if (!object) return nullptr;
  // A parent is visited before its children, and the object itself counts as well. Inactive
  // objects are included.
  if (visitor(object)) return object;
  for (SceneObject* child = object->FirstChild(); child; child = child->NextSibling()) {
    if (SceneObject* found = Search(child, visitor)) return found;
  }
  return nullptr;
}

// Calls the visitor with the material of each active renderer that can fade. Walks the tree without making a list,
// because the controllers of the town's objects call this often.
template <class Visitor>
void ForEachMaterial(SceneObject* object, const Visitor& visitor) {
  // An inactive object ends the walk on its branch, so nothing below it is changed either.
  if (!object || !object->IsActive()) return;
  auto* renderer = object->GetComponent<Renderer>();
  // The shared material is only read for these checks. Changes go to the one that Material()
  // returns.
  if (renderer && renderer->SharedMaterial() && renderer->SharedMaterial()->Shader() != "Custom/Particles/Additive") {
    visitor(*renderer->Material());
  }
  for (SceneObject* child = object->FirstChild(); child; child = child->NextSibling()) ForEachMaterial(child, visitor);
}

// One pair of shaders. EnableAlpha() goes from opaque to transparent, and DisableAlpha() goes
// back.
struct Fading {
  std::string_view opaque, transparent;
  bool isFamily;  // `opaque` is only the beginning of the shader's name
};
constexpr Fading kFadings[] = {
    {"Toon/Mobile/Double Shade - Clipping", "Toon/Double Shade - Clipping Alpha", false},
    {"Custom/Crop", "Custom/Crop - Transparent", true},
    {"Custom/Tree", "Custom/Tree - Transparent", true},
    {"Custom/Prop", "Custom/Prop - Transparent", true},
};

// An offset of 0 sets the queue to -1, as DisableAlpha() does. Any other offset counts from the
// queue that the material has at that moment.
void MoveQueue(Material& material, int offset) {
  material.SetRenderQueue(offset == 0 ? -1 : material.RenderQueue() + offset);
}

// Shaders of the town and their counterparts for previews in the user interface. The names are
// compared whole, so each variant needs a row of its own.
constexpr std::pair<std::string_view, std::string_view> kPreviewShaders[] = {
    {"Custom/Character", "Custom/GUI/Character"},
    {"Custom/Character Face", "Custom/GUI/Character Face"},
    {"Custom/Character Hair", "Custom/GUI/Character Hair"},
    {"Custom/Character Part - Transparent", "Custom/GUI/Character Part - Transparent"},
    {"Custom/Prop", "Custom/GUI/Prop"},
    {"Custom/Tree", "Custom/GUI/Tree"},
    {"Custom/Crop", "Custom/GUI/Crop"},
    {"Custom/Prop - Normal Rim", "Custom/GUI/Prop - Normal Rim"},
    {"Custom/Prop - (2Tex) Illum", "Custom/GUI/Prop - (2Tex) Illum"},
    {"Custom/Prop - (2Tex, 3CH) Illum", "Custom/GUI/Prop - (2Tex, 3CH) Illum"},
    {"Custom/Indoor", "Custom/GUI/Indoor"},
    {"Custom/Indoor (3 Masks)", "Custom/GUI/Indoor (3 Masks)"},
};

// Affects only objects on the `mountable` layer itself. Those on the stackable layers keep their
// colliders as they are.
void SwitchMountableColliders(SceneObject* object, bool enabled) {
  ForeachRecursively(object, [&](SceneObject* each) {
    if (each->Layer() != LayerDef::mountable) return;
    if (auto* collider = each->GetComponent<engine::Collider>()) collider->SetEnabled(enabled);
  });
}

}  // namespace

SceneObject* FindChild(SceneObject* object, std::string_view name, bool onlyActive) {
  return Search(object, [&](auto* each) { return each->Name() == name && (!onlyActive || each->IsActive()); });
}

SceneObject* FindChildEndsWith(SceneObject* object, std::string_view suffix) {
  return Search(object, [&](auto* each) { return each->Name().ends_with(suffix); });
}

// Adds to the list without clearing it, so one list can collect the results of several searches.
// The visitor returns false even on a match, which keeps the walk going.
void FindChildrenStartsWith(SceneObject* object, std::string_view prefix, std::vector<SceneObject*>& found) {
  Search(object, [&](auto* each) {
    if (each->Name().starts_with(prefix)) found.push_back(each);
    return false;
  });
}

void SetLayerRecursively(SceneObject* object, int layer) {
  Search(object, [&](auto* each) { return each->SetLayer(layer), false; });
}

// The action must not destroy the object it is given or move it to another parent, because the
// walk then goes on to that object's children and its next sibling.
void ForeachRecursively(SceneObject* object, const Core::Action<SceneObject*>& action) {
  Search(object, [&](auto* each) { return action(each), false; });
}

// Starts with the object itself and climbs. The result is null if neither it nor any parent is
// touchable.
SceneObject* FindTouchableObject(SceneObject* object) {
  while (object && !object->GetComponent<TraitTouchable>()) object = object->Parent();
  return object;
}

bool IsActive(const SceneObject* object) { return object && object->IsActive(); }
bool IsActive(const engine::Component* component) { return component && component->object->IsActive(); }

void SetRenderQueue(SceneObject* object, int renderQueueOffset) {
  ForEachMaterial(object, [&](Material& material) { MoveQueue(material, renderQueueOffset); });
}

// The shader is switched before the queue is moved, so that the offset is applied to the material
// as it will be drawn.
void EnableAlpha(SceneObject* object, int renderQueueOffset) {
  ForEachMaterial(object, [&](Material& material) {
    for (auto& [opaque, transparent, isFamily] : kFadings) {
      // A family matches by the beginning of the name: "Custom/Prop - Normal Rim" becomes
      // "Custom/Prop - Transparent". The first row needs the exact name.
      if (isFamily ? !material.Shader().starts_with(opaque) : material.Shader() != opaque) continue;
      material.SetShader(std::string(transparent));
      break;
    }
    MoveQueue(material, renderQueueOffset);
  });
}

void DisableAlpha(SceneObject* object) {
  ForEachMaterial(object, [](Material& material) {
    for (auto& fading : kFadings) {
      if (material.Shader() == fading.transparent) material.SetShader(std::string(fading.opaque));
    }
    material.SetRenderQueue(-1);
  });
}

// Values outside 0 to 1 are clamped, so 1.4 counts as 1. This sets only the number; EnableAlpha()
// is what switches to the transparent shaders.
void SetAlpha(SceneObject* object, float alpha) {
  ForEachMaterial(object, [&](Material& material) { material.Set("_Alpha", engine::Clamp01(alpha)); });
}

// Replaces the whole local scale: an object scaled to (2, 2, 2) becomes (1, 0.5, 1) for a scale of
// 0.5.
void SetHeightScale(SceneObject* object, float scale) { object->SetLocalScale({1, scale, 1}); }

// Notes the layer of each object before changing it. Call DisableOverlayRendering() before lifting
// the same objects again, otherwise the overlay layer would be noted as their own.
void EnableOverlayRendering(SceneObject* object, LiftedObjects& lifted) {
  Search(object, [&](SceneObject* each) {
    if (!each->GetComponent<Renderer>()) return false;
    int layer = each->Layer();
    lifted.emplace_back(each, layer);
    // Objects on a touchable layer go to the touchable overlay, so that the difference is kept
    // while they are lifted.
    each->SetLayer(LayerDef::maskForTouch & LayerDef::Mask(layer) ? LayerDef::overlay_touchable : LayerDef::overlay);
    return false;
  });
}

void DisableOverlayRendering(LiftedObjects& lifted) {
  for (auto& [object, layer] : lifted) {
    // An object may have been destroyed while it was lifted.
    if (object) object->SetLayer(layer);
  }
  lifted.clear();
}

// Changes this one object and not its children. A shader without a row in the table stays as it
// is, but the layer is changed all the same.
void SetAs3DGUIObject(SceneObject* object) {
  object->SetLayer(LayerDef::gui3D);
  auto* renderer = object->GetComponent<Renderer>();
  if (!renderer || !renderer->SharedMaterial()) return;
  for (auto& [inTown, inPreview] : kPreviewShaders) {
    if (renderer->SharedMaterial()->Shader() != inTown) continue;
    Material& material = *renderer->Material();
    material.SetShader(std::string(inPreview));
    // Windows are dark in a preview.
    if (inTown == "Custom/Prop - (2Tex) Illum") material.Set("_IllumColor", engine::Color::Black());
    return;
  }
}

void DisableMoutableColliders(SceneObject* object) { SwitchMountableColliders(object, false); }
void EnableMoutableColliders(SceneObject* object) { SwitchMountableColliders(object, true); }

// After this, FindChild() no longer finds these objects by their former names: "Lamp" is now
// "Lamp(old)". FindChildrenStartsWith() still does, because the beginning is unchanged. Inactive
// children keep their names, and so does everything below them.
void MarkOld(SceneObject* object) {
  object->SetName(object->Name() + "(old)");
  for (SceneObject* child = object->FirstChild(); child; child = child->NextSibling()) {
    if (child->IsActive()) MarkOld(child);
  }
}

bool GetBounds(const SceneObject* object, engine::Bounds& bounds) {
  bool found = false;
  bounds = {};
  for (auto* collider : object->GetComponentsInChildren<engine::Collider>()) {
    if (!collider->IsEnabled()) continue;
    // The first box is taken as it is. Adding it to the empty bounds would stretch the result to
    // the origin: boxes at 4 to 5 and 7 to 8 must give 4 to 8, not 0 to 8.
    if (found) {
      bounds.Encapsulate(collider->WorldBounds());
    } else {
      bounds = collider->WorldBounds();
    }
    found = true;
  }
  return found;
}

// The ray starts half a unit above the object's position, so that a surface level with it is not
// missed, and is 1 long. For an object at height 2 it runs from 2.5 down to 1.5. The collider may
// belong to a part, so the result is the object that carries the Identity, or null if there is
// none.
SceneObject* DetectBelowObject(const SceneObject* object) {
  constexpr std::uint32_t kStandOn =
      LayerDef::Mask(LayerDef::mountable, LayerDef::mountable_stackable, LayerDef::mountable_stackable_touchable);
  auto hit = engine::Physics::Raycast({object->Position() + Vector3::Up() * 0.5f, -Vector3::Up()}, 1, kStandOn);
  if (!hit) return nullptr;
  auto* identity = hit.collider->GetComponentInParent<Identity>();
  return identity ? identity->object : nullptr;
}

}  // namespace GOHelper
