/*
 * Tries out small components and helpers on scene objects: identities, attaching and following,
 * timed destruction, spawning, singletons, widget looks and picture effects. A typical test adds a
 * component to the fixture's object, sets its fields, lets engine time pass with Scenes::Run and
 * then looks at the object. Ref variables watch whether an object still exists, since a plain
 * pointer would dangle after its destruction. Some tests fill the shared DataManager, GameManager
 * or ResourceHelper and put them back at their end, because the next test would find the
 * leftovers.
 */
#include "engine/animation/Animation.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/foundation/SingletonAsset.h"
#include "game/foundation/SingletonComponent.h"
#include "game/foundation/scene/FollowTransform.h"
#include "game/foundation/scene/PostEffect.h"
#include "game/foundation/scene/SelfDestroy.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/foundation/scene/WindTrailRenderer.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/world/helpers/AttachAsChild.h"
#include "game/world/helpers/AttachPrefabInstance.h"
#include "game/world/helpers/Identity.h"
#include "tests/support/Assets.h"
#include "tests/support/EngineTest.h"

#include <gtest/gtest.h>

namespace {

using engine::Ref;
using engine::SceneObject;
using engine::Vector3;

class SceneComponents : public engine::EngineTest {
 protected:
  // Base classes are built before members, so the EngineTest part exists by the time this object
  // is made. Each test has its own fixture and thus a fresh object.
  SceneObject* object = SceneObject::New("Object");
};

TEST_F(SceneComponents, AnIdentityFollowsTheNumberThatTheServerGives) {
  auto* identity = object->AddComponent<Identity>();
  engine::ReactiveValue<InstanceID> preview({IdentifierType::Farm, 0}), other({IdentifierType::Farm, 5});
  identity->Set(preview, 3);
  preview = {IdentifierType::Farm, 12};
  EXPECT_EQ(identity->ID().id, 12);
  EXPECT_EQ(identity->refID, 3);
  // Following another value must end the subscription to the first, or the 13 below would
  // overwrite the 5. Setting a plain id ends the subscription as well, so the Tree stays.
  identity->Set(other, 4);
  preview = {IdentifierType::Farm, 13};
  EXPECT_EQ(identity->ID().id, 5) << "the scene object serves another farm by now";
  identity->Set(InstanceID{IdentifierType::Tree, 1}, 9);
  other = {IdentifierType::Farm, 6};
  EXPECT_EQ(identity->ID().idType, IdentifierType::Tree);
}

TEST_F(SceneComponents, AnIdentityTellsNames) {
  auto* identity = object->AddComponent<Identity>();
  auto avatar = std::make_shared<AvatarData>(7);
  avatar->Nickname = "Mina";
  DataManager::Instance().Avatars[7] = avatar;
  identity->Set(InstanceID{IdentifierType::Avatar, 7}, 0);
  EXPECT_EQ(identity->GetUIName(), "Mina");
  // An avatar that is not in the table gets the fixed name, and so do ids of other types with the
  // number 7: the number alone must not find Mina.
  for (auto& id : {InstanceID{IdentifierType::Avatar, 8}, InstanceID{IdentifierType::Npc, 7},
                   InstanceID{IdentifierType::Tree, 7}}) {
    identity->Set(id, 0);
    EXPECT_EQ(identity->GetUIName(), "Unnamed");
  }
  DataManager::Instance().Avatars.clear();
}

TEST_F(SceneComponents, AttachesBesideATargetForAWhile) {
  auto* parent = SceneObject::New("Parent");
  parent->SetAngles({0, 90, 0});
  auto* target = SceneObject::New("Target", parent);
  target->SetPosition({10, 0, 0});
  target->SetLocalAngles({0, 33, 0});
  auto* attached = object->AddComponent<AttachAsChild>();
  attached->targetOffset = {1, 2, 3};
  attached->time = 1;
  // The component has a time of 1 but no target yet. It must survive these two seconds, as
  // SetTarget is still called on it afterwards.
  engine::Scenes::Run(2);
  attached->SetTarget(target);
  Ref<SceneObject> watched = object;
  engine::Scenes::Run();
  EXPECT_FALSE(watched) << "its time counts from its start";

  object = SceneObject::New("Object");
  attached = object->AddComponent<AttachAsChild>();
  attached->targetOffset = {1, 2, 3};
  attached->SetTarget(target);
  engine::Scenes::Run(5);
  // The offset turns with the target's parent: 90 degrees about y take (1, 2, 3) to (3, 2, -1),
  // and adding the target's place (10, 0, 0) gives (13, 2, -1). The target's own turn of 33
  // degrees must not count.
  EXPECT_LT(Distance(object->Position(), {13, 2, -1}), 1e-4f);

  target->AddComponent<CharacterBase>();
  SceneObject::New("Hips", target)->SetPosition({0, 1.49f, 0});
  attached->SetTarget(target);
  engine::Scenes::Run(0.1);
  // On a character the offset counts from the Hips, which are at x = 0, and not from the target at
  // x = 10. Their height of 1.49 enters as 1, so adding (3, 2, -1) gives (3, 3, -1).
  EXPECT_LT(Distance(object->Position(), {3, 3, -1}), 1e-4f);
}

TEST_F(SceneComponents, FollowsWithoutTurning) {
  auto* target = SceneObject::New("Target");
  auto* follow = object->AddComponent<FollowTransform>();
  follow->target = target;
  follow->worldOffset = {0, 1, 0};
  target->SetPosition({4, 0, 0});
  target->SetAngles({0, 90, 0});
  engine::Scenes::Run(0.1);
  EXPECT_EQ(object->Position(), Vector3(4, 1, 0));
  EXPECT_EQ(object->Rotation(), engine::Quaternion());
  // The follower outlives its target here, and the next frame must get by without it.
  target->DestroyNow();
  engine::Scenes::Run(0.1);
}

TEST_F(SceneComponents, DestroysItselfWhenItsTimeIsUp) {
  object->AddComponent<SelfDestroy>()->lifetime = 2;
  Ref<SceneObject> watched = object;
  engine::Scenes::Run(1.9);
  EXPECT_TRUE(watched);
  // The checks keep clear of the exact moment: 1.9 s is before the end of the lifetime, 1.9 + 0.3
  // = 2.2 s is after it.
  engine::Scenes::Run(0.3);
  EXPECT_FALSE(watched);
}

TEST_F(SceneComponents, SpawnsBelowItselfWhatTheGamesStateAllows) {
  auto archive = EmptyAssets();
  archive->Put("Lantern", engine::Template::Read("<object name='Lantern'/>"));
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::Prop, 2, archive);
  DataManager::Instance().Blackboard = std::make_shared<BehaviorTree::Blackboard>();

  // On an active object the component would be enabled before its fields are set. With the object
  // inactive, the Enable event waits for SetActive(true) below.
  object->SetActive(false);
  auto* attach = object->AddComponent<AttachPrefabInstance>();
  attach->bundleType = E_BUNDLE_TYPE::Prop;
  attach->bundleNumber = 2;
  attach->prefabName = "Lantern";
  attach->when = AttachPrefabInstance::SpawnEvent::Enable;
  // In the map tool nothing may be spawned, even though the event comes.
  GameManager::CurrentScene = SceneType::MapTool;
  object->SetActive(true);
  EXPECT_EQ(object->ChildCount(), 0);
  GameManager::CurrentScene = SceneType::None;

  attach->Spawn();
  attach->Spawn();
  EXPECT_EQ(object->ChildCount(), 1);
  // A condition that turns false also takes away the child that is already there. It gets a frame
  // to disappear before the children are counted.
  attach->attachIf = "False";
  attach->Spawn();
  engine::Scenes::Run(0.1);
  EXPECT_EQ(object->ChildCount(), 0);
  // A text that is neither true nor false counts as a refusal.
  attach->attachIf = "no truth value";
  attach->Spawn();
  EXPECT_EQ(object->ChildCount(), 0);
  attach->attachIf = "True";
  object->SetActive(false);
  object->SetActive(true);
  EXPECT_EQ(object->ChildCount(), 1);
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::Prop, 2, nullptr);
  DataManager::Instance().Blackboard = nullptr;
}

class Bell final : public SingletonComponent<Bell> {};

TEST_F(SceneComponents, ASecondSingletonIsAnErrorAndChangesNothing) {
  auto* first = object->AddComponent<Bell>();
  SceneObject::New()->AddComponent<Bell>();
  EXPECT_EQ(Bell::Instance(), first);
  EXPECT_EQ(TakeComplaints().size(), 2u);
  // The place becomes empty when the first Bell goes. The second does not move up into it, but one
  // that is made afterwards takes it.
  object->DestroyNow();
  EXPECT_EQ(Bell::Instance(), nullptr);
  auto* next = SceneObject::New()->AddComponent<Bell>();
  EXPECT_EQ(Bell::Instance(), next);
}

struct Rules final : SingletonAsset<Rules> {
  int number = 0;
};

TEST(SingletonAsset, IsTheLoadedOneOrAnEmptyOne) {
  static const auto loaded = std::make_shared<Rules>();
  loaded->number = 5;
  EXPECT_EQ(Rules::Instance()->number, 5);
  // An object that is made later must not take the place of the first.
  Rules another;
  EXPECT_EQ(Rules::Instance(), loaded);
  struct Unloaded final : SingletonAsset<Unloaded> {};
  // No Unloaded object was made before, so Instance() has to supply an empty one, and the same one
  // on the next call.
  EXPECT_TRUE(Unloaded::Instance());
  EXPECT_EQ(Unloaded::Instance(), Unloaded::Instance());
}

TEST_F(SceneComponents, PlaysASpriteAnimationOnce) {
  auto* animation = object->AddComponent<engine::SpriteAnimation>();
  animation->frames = {"a", "b", "c"};
  animation->framesPerSecond = 10;
  object->SetActive(false);
  int done = 0;
  WidgetExtensions::PlayOnce(animation, GOAction<>::New(object)->OnAlways([&] { done++; }));
  // Three frames at 10 per second last 0.3 s. After 0.25 s the frame with index 2 shows; after
  // 0.45 s the object is hidden again and the action has been called.
  engine::Scenes::Run(0.25);
  EXPECT_TRUE(object->IsActive());
  EXPECT_EQ(animation->CurrentFrame(), 2);
  engine::Scenes::Run(0.2);
  EXPECT_FALSE(object->IsActive());
  EXPECT_EQ(done, 1);
  // With the animation disabled the action is not called, even after a second, which is far longer
  // than the 0.3 s of playing.
  animation->SetEnabled(false);
  WidgetExtensions::PlayOnce(animation, GOAction<>::New(object)->OnAlways([&] { done++; }));
  engine::Scenes::Run(1);
  EXPECT_EQ(done, 1);
}

TEST_F(SceneComponents, ColoursWidgets) {
  auto* label = object->AddComponent<engine::Label>();
  label->effect = engine::Label::Effect::Shadow;
  label->effectColor = engine::Color(0, 0, 1, 1);
  // The second round matters: if the look were saved again, red and outline would be kept as the
  // first look and the restoring below would fail.
  for (int times = 0; times < 2; times++) {
    WidgetExtensions::SetFulfilled(label, false);
    EXPECT_EQ(label->color, engine::Color(1, 0, 0, 1));
    EXPECT_EQ(label->effect, engine::Label::Effect::Outline);
    EXPECT_EQ(label->effectColor, engine::Color::White());
  }
  // A copy that is made while the label is red also gets its first look back.
  for (auto* each : {engine::SceneObject::Instantiate(*object, nullptr)->GetComponent<engine::Label>(), label}) {
    WidgetExtensions::SetFulfilled(each, true);
    EXPECT_EQ(each->color, engine::Color::White());
    EXPECT_EQ(each->effect, engine::Label::Effect::Shadow);
    EXPECT_EQ(each->effectColor, engine::Color(0, 0, 1, 1));
  }
  auto* picture = object->AddComponent<engine::TextureWidget>();
  WidgetExtensions::SetGrayscaledShader(picture, 0.5f);
  auto material = picture->material.Value();
  WidgetExtensions::SetGrayscaledShader(picture, 0.7f);
  // The second call reuses the grey material and changes its ratio, so repeated calls do not pile
  // up materials.
  EXPECT_EQ(picture->material, material);
  EXPECT_EQ(material->GetFloat("_Ratio"), 0.7f);
  WidgetExtensions::SetColoredShader(picture);
  EXPECT_EQ(picture->material->Shader(), "Unlit/Transparent Colored");
}

TEST_F(SceneComponents, AWindTrailBlowsWhenItComes) {
  auto* animation = object->AddComponent<engine::Animation>();
  // The clip goes by the name of the component that has to play it. At 3 s it is still running
  // when the test looks after 0.1 s.
  animation->AddClip(std::make_shared<engine::AnimationClip>("Blow", 3.0f), "WindTrailRendererB01");
  object->AddComponent<WindTrailRendererB01>();
  engine::Scenes::Run(0.1);
  EXPECT_TRUE(animation->IsPlaying("WindTrailRendererB01"));
}

TEST_F(SceneComponents, GlowsFromAQuarterOfThePicture) {
  auto* effect = object->AddComponent<PostEffect>();
  effect->postEffectMaterial = std::make_shared<engine::Material>("Custom/Glow");
  effect->useGlowEffect = true;
  effect->glowIntensity = 2;
  engine::Scenes::Run();
  auto picture = std::make_shared<engine::RenderTexture>(1023, 600);
  effect->OnRenderImage(picture, nullptr);
  auto small = effect->postEffectMaterial->GetTexture("_ScreenTex");
  ASSERT_TRUE(small);
  // A quarter in whole pixels: 1023 / 4 = 255.75 is cut to 255, and 600 / 4 is 150.
  EXPECT_EQ(small->Width, 255);
  EXPECT_EQ(small->Height, 150);
  EXPECT_EQ(effect->postEffectMaterial->GetFloat("_GlowIntensity"), 2);
}

}  // namespace
