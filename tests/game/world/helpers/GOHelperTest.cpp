/*
 * Checks object helpers on a small house: finding objects by name or component, fading and lifting
 * what is drawn, measuring colliders and changing whole hierarchies. Each test starts with a
 * freshly built tree of five objects and adds the renderers, colliders or traits it needs. Many
 * steps build on the state left by the step before, above all on which objects are active, so
 * their order within a test matters.
 */
#include "game/world/helpers/GOHelper.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/scene/ComponentExt.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitTouchable.h"
#include "tests/support/EngineTest.h"

#include <gtest/gtest.h>

namespace {

using engine::BoxCollider;
using engine::Material;
using engine::MeshRenderer;
using engine::SceneObject;
using engine::Vector3;

class GOHelperTest : public engine::EngineTest {
 protected:
  static SceneObject* New(const char* name, SceneObject* parent = nullptr) { return SceneObject::New(name, parent); }
  static MeshRenderer* Draw(SceneObject* object, const char* shader) {
    auto* renderer = object->AddComponent<MeshRenderer>();
    renderer->SetSharedMaterial(std::make_shared<Material>(shader));
    return renderer;
  }
  // Puts a space after each name, the last one too, so an expected string has to end with a space.
  static std::string Names(const std::vector<SceneObject*>& objects) {
    std::string names;
    for (auto* object : objects) names += object->Name() + " ";
    return names;
  }

  // Members are initialised in this order, so a parent has to be declared before its children. Two
  // objects are called Handle, one under Door and one under Window, which lets a search by name
  // show the branch it takes first and the branch it skips.
  SceneObject* house = New("House");
  SceneObject* door = New("Door", house);
  SceneObject* handle = New("Handle", door);
  SceneObject* window = New("Window", house);
  SceneObject* windowHandle = New("Handle", window);
};

TEST_F(GOHelperTest, FindsObjectsByName) {
  EXPECT_EQ(GOHelper::FindChild(house, "House"), house);
  EXPECT_EQ(GOHelper::FindChild(house, "Handle"), handle);
  // Names are compared with regard to case.
  EXPECT_EQ(GOHelper::FindChild(house, "handle"), nullptr);
  EXPECT_EQ(GOHelper::FindChildEndsWith(house, "ow"), window);
  // With the last argument true, a search passes over inactive branches. Door is off, so the
  // Handle below it is skipped and the one below Window is found; without the argument the first
  // Handle is found again.
  door->SetActive(false);
  EXPECT_EQ(GOHelper::FindChild(house, "Handle", true), windowHandle);
  EXPECT_EQ(GOHelper::FindChild(house, "Handle"), handle);
  // The list starts with an entry to show that matches are appended and that earlier content
  // stays.
  std::vector<SceneObject*> found{house};
  GOHelper::FindChildrenStartsWith(house, "Ha", found);
  EXPECT_EQ(found, (std::vector{house, handle, windowHandle}));
  // Window itself is still switched on, but an inactive parent makes it count as inactive.
  house->SetActive(false);
  EXPECT_EQ(GOHelper::FindChild(house, "Window", true), nullptr);
  EXPECT_FALSE(GOHelper::IsActive(window));
  EXPECT_FALSE(GOHelper::IsActive(static_cast<SceneObject*>(nullptr)));
}

TEST_F(GOHelperTest, WalksUpToWhatCanBeTouched) {
  EXPECT_EQ(GOHelper::FindTouchableObject(handle), nullptr);
  auto* touchable = house->AddComponent<TraitTouchable>();
  EXPECT_EQ(GOHelper::FindTouchableObject(handle), house);
  EXPECT_EQ(GOHelper::GetComponentInParent<TraitTouchable>(handle), touchable);
  // An inactive starting object ends the search without a result, although the house with the
  // trait is still active. The last argument lifts this restriction.
  handle->SetActive(false);
  EXPECT_EQ(GOHelper::GetComponentInParent<TraitTouchable>(handle), nullptr);
  EXPECT_EQ(GOHelper::GetComponentInParent<TraitTouchable>(handle, true), touchable);
}

TEST_F(GOHelperTest, AddsAComponentOnce) {
  // The four variants have to agree on one component: the first call adds it and the other three
  // return the same pointer.
  auto* identity = SceneObjectExtensions::GetOrAddComponent<Identity>(house);
  EXPECT_EQ(GOHelper::GetOrAddComponent<Identity>(house), identity);
  EXPECT_EQ(TransformExtensions::GetOrAddComponent<Identity>(house), identity);
  EXPECT_EQ(ComponentExtensions::GetOrAddComponent<Identity>(identity), identity);
}

TEST_F(GOHelperTest, FadesWhatCanFade) {
  struct {
    // The way back does not restore each name. "Custom/Crop - Wheat" loses its ending when it
    // fades and comes back as "Custom/Crop", while the Toon shader gets its "Mobile/" part back.
    const char *opaque, *faded, *back;
  } cases[] = {
      {"Custom/Tree", "Custom/Tree - Transparent", "Custom/Tree"},
      {"Custom/Crop - Wheat", "Custom/Crop - Transparent", "Custom/Crop"},
      {"Toon/Mobile/Double Shade - Clipping", "Toon/Double Shade - Clipping Alpha",
       "Toon/Mobile/Double Shade - Clipping"},
      {"Custom/Character", "Custom/Character", "Custom/Character"},
      {"Custom/Particles/Additive", "Custom/Particles/Additive", "Custom/Particles/Additive"},
  };
  for (auto& c : cases) {
    auto* renderer = Draw(New("Thing", house), c.opaque);
    auto shared = renderer->SharedMaterial();
    // Custom/Character keeps its shader name but still receives the alpha and the queue, so an
    // unchanged name does not mean that a thing cannot fade.
    bool fades = std::string_view(c.opaque) != "Custom/Particles/Additive";
    int queue = shared->RenderQueue();
    GOHelper::EnableAlpha(house, 5);
    // The alpha is limited to 1, which is what 2.5 is expected to become.
    GOHelper::SetAlpha(house, 2.5f);
    EXPECT_EQ(renderer->SharedMaterial()->Shader(), c.faded);
    EXPECT_EQ(renderer->SharedMaterial()->GetFloat("_Alpha"), fades ? 1 : 0);
    // The remainder leaves out the base queue, which may differ between shaders. What remains is
    // the 5 passed to EnableAlpha, or 0 where nothing was changed.
    EXPECT_EQ(renderer->SharedMaterial()->RenderQueue() % 1000, fades ? 5 : 0) << c.faded;
    GOHelper::DisableAlpha(house);
    EXPECT_EQ(renderer->SharedMaterial()->Shader(), c.back);
    EXPECT_EQ(renderer->SharedMaterial()->RenderQueue(), queue);
    GOHelper::SetRenderQueue(house, 7);
    // Zero does not set a queue of 0 but takes back the 7, so that the shader's own queue applies
    // again.
    GOHelper::SetRenderQueue(house, 0);
    EXPECT_FALSE(renderer->SharedMaterial()->HasOwnRenderQueue());
    EXPECT_EQ(shared->Shader(), c.opaque) << "others share it";
    // The helpers work on everything below the house, so this thing has to be gone before the next
    // case starts.
    renderer->object->DestroyNow();
  }
}

TEST_F(GOHelperTest, LiftsThingsAboveThePictureAndPutsThemBack) {
  GOHelper::LiftedObjects lifted;
  // Nothing in the house is drawn yet, so there is nothing to lift or to remember.
  GOHelper::EnableOverlayRendering(house, lifted);
  EXPECT_TRUE(lifted.empty());
  Draw(door, "Custom/Prop");
  Draw(window, "Custom/Prop");
  // A touchable thing goes to an overlay layer of its own and so stays distinguishable from the
  // plain overlay that Window gets. Door is also switched off, to show that inactive things are
  // lifted too.
  door->SetLayer(LayerDef::touchable);
  door->SetActive(false);
  GOHelper::EnableOverlayRendering(house, lifted);
  EXPECT_EQ(door->Layer(), LayerDef::overlay_touchable);
  EXPECT_EQ(window->Layer(), LayerDef::overlay);
  EXPECT_EQ(handle->Layer(), 0);
  // A lifted object may be destroyed before things are put back. The list still has its entry
  // then, and restoring has to get past it to Door.
  window->DestroyNow();
  GOHelper::DisableOverlayRendering(lifted);
  EXPECT_EQ(door->Layer(), LayerDef::touchable);
  EXPECT_TRUE(lifted.empty());
}

TEST_F(GOHelperTest, DressesThingsForPreviews) {
  // Without a renderer on the house this call merely has to return.
  GOHelper::SetAs3DGUIObject(house);
  auto* lamp = Draw(door, "Custom/Prop - (2Tex) Illum");
  GOHelper::SetAs3DGUIObject(door);
  EXPECT_EQ(door->Layer(), LayerDef::gui3D);
  // The layer is set on the object passed in and does not spread to a child that draws nothing.
  EXPECT_EQ(handle->Layer(), 0);
  EXPECT_EQ(lamp->SharedMaterial()->Shader(), "Custom/GUI/Prop - (2Tex) Illum");
  EXPECT_EQ(lamp->SharedMaterial()->GetColor("_IllumColor"), engine::Color::Black());
}

TEST_F(GOHelperTest, MeasuresCollidersThatAreOn) {
  engine::Bounds bounds;
  EXPECT_FALSE(GOHelper::GetBounds(house, bounds));
  auto* left = door->AddComponent<BoxCollider>();
  auto* right = window->AddComponent<BoxCollider>();
  // The boxes have sides of 1, so they reach from -0.5 to 0.5 and from 9.5 to 10.5 along x.
  // Together they span -0.5 to 10.5, which gives the centre 5 and the half size 5.5.
  window->SetPosition({10, 0, 0});
  EXPECT_TRUE(GOHelper::GetBounds(house, bounds));
  EXPECT_LT(Distance(bounds.center, {5, 0, 0}), 1e-4f);
  EXPECT_LT(Distance(bounds.extents, {5.5f, 0.5f, 0.5f}), 1e-4f);
  left->SetEnabled(false);
  EXPECT_TRUE(GOHelper::GetBounds(house, bounds));
  EXPECT_LT(Distance(bounds.center, {10, 0, 0}), 1e-4f);

  window->SetLayer(LayerDef::mountable);
  GOHelper::DisableMoutableColliders(house);
  EXPECT_FALSE(right->IsEnabled());
  EXPECT_FALSE(GOHelper::GetBounds(house, bounds));
  // On failure the result is reset, so the bounds of the last successful call do not linger.
  EXPECT_EQ(bounds, engine::Bounds());
  GOHelper::EnableMoutableColliders(house);
  EXPECT_TRUE(right->IsEnabled());
  // Door is not on the mountable layer, so its collider stays off as the test left it.
  EXPECT_FALSE(left->IsEnabled());
}

TEST_F(GOHelperTest, KnowsOnWhatACharacterStands) {
  // The identity sits on House and the collider on Door below it. The answer is the identified
  // object, not the one that was hit.
  house->AddComponent<Identity>();
  door->AddComponent<BoxCollider>();
  door->SetLayer(LayerDef::mountable_stackable);
  auto* cat = New("Cat");
  // The top of the box is at 0.5. At 0.6 the cat is 0.1 above it and stands on it; at 1.2 the gap
  // is 0.7, which is too much.
  cat->SetPosition({0, 0.6f, 0});
  EXPECT_EQ(GOHelper::DetectBelowObject(cat), house);
  cat->SetPosition({0, 1.2f, 0});
  EXPECT_EQ(GOHelper::DetectBelowObject(cat), nullptr);
  cat->SetPosition({0, 0.6f, 0});
  door->SetLayer(LayerDef::collision);
  EXPECT_EQ(GOHelper::DetectBelowObject(cat), nullptr);
}

TEST_F(GOHelperTest, MarksWhatIsReplaced) {
  door->SetActive(false);
  GOHelper::MarkOld(house);
  std::vector<SceneObject*> all;
  GOHelper::ForeachRecursively(house, [&](SceneObject* each) { all.push_back(each); });
  // An inactive branch is not marked, so Door and its Handle keep their names. The walk itself
  // does visit them, each parent before its children.
  EXPECT_EQ(Names(all), "House(old) Door Handle Window(old) Handle(old) ");
}

TEST_F(GOHelperTest, ChangesHierarchies) {
  GOHelper::SetLayerRecursively(house, 9);
  EXPECT_EQ(windowHandle->Layer(), 9);
  GOHelper::SetHeightScale(house, 3);
  EXPECT_EQ(house->LocalScale(), Vector3(1, 3, 1));
  house->SetLocalPosition({1, 2, 3});
  TransformExtensions::ResetLocal(house);
  EXPECT_EQ(house->LocalScale(), Vector3::One());
  EXPECT_EQ(house->LocalPosition(), Vector3());
  std::vector<SceneObject*> children;
  // Yields direct children in their order, without the two handles below them.
  for (SceneObject* child : TransformExtensions::ToEnumerable(house)) children.push_back(child);
  EXPECT_EQ(children, (std::vector{door, window}));
  // The children are gone without waiting for a frame, so the fixture's pointers to them must not
  // be used after this.
  TransformExtensions::DestroyImmediateChildren(house);
  EXPECT_EQ(house->ChildCount(), 0);
}

// The pair tells an exact match of the class from a match that also accepts derived classes.
class Sign : public engine::Component {};
class NeonSign final : public Sign {};

TEST_F(GOHelperTest, TellsAKindFromWhatDerivesFromIt) {
  door->AddComponent<NeonSign>();
  // Door has a NeonSign, which is a Sign to C++, yet the search wants exactly Sign and finds
  // nothing.
  EXPECT_EQ(ComponentExt::GetComponentInChildren2<Sign>(house), nullptr);
  auto* sign = windowHandle->AddComponent<Sign>();
  EXPECT_EQ(ComponentExt::GetComponentInChildren2<Sign>(house), sign);
  window->SetActive(false);
  EXPECT_EQ(ComponentExt::Iterate<Sign>(house), nullptr);
  EXPECT_EQ(ComponentExt::Iterate<Sign>(house, true), sign);
}

}  // namespace
