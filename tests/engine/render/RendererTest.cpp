/*
 * Checks what can be known about renderers, materials, cameras, lights and effects without
 * drawing: whose material is whose, what files and templates yield, the way between screen and
 * world, which light is the sun, and how long particles live. The tests build objects by hand or
 * from XML text and ask them directly. Layer names and the local asset source outlast a test, so
 * the tests that set them put them back at the end.
 */
#include "engine/render/renderers/Renderer.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Files.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

// These tests need no picture.
namespace engine {
namespace {

using RendererTest = EngineTest;

TEST_F(RendererTest, GetsMaterialsOfItsOwnWhenItAsksForThem) {
  auto shared = std::make_shared<Material>("Custom/Prop");
  auto* one = SceneObject::New()->AddComponent<MeshRenderer>();
  auto* other = SceneObject::New()->AddComponent<MeshRenderer>();
  one->SetSharedMaterial(shared);
  other->SetSharedMaterial(shared);
  // The first call of Material() replaces the shared material by a copy; from then on
  // SharedMaterial() returns that copy too.
  one->Material()->Set("_Alpha", 0.5f);
  EXPECT_FALSE(shared->Has("_Alpha"));
  EXPECT_EQ(one->Material(), one->SharedMaterial()) << "copied once only";
  EXPECT_EQ(other->SharedMaterial(), shared);

  // A copy of the object shares the material until it asks for its own.
  auto* copy = SceneObject::Instantiate(*one->object)->GetComponent<MeshRenderer>();
  EXPECT_EQ(copy->SharedMaterial(), one->SharedMaterial());
  // The copied object does not own the material it came with, so asking for its own makes a
  // further one.
  EXPECT_NE(copy->Material(), one->SharedMaterial());

  // Each slot gets its own copy, even where two name the same material, and an empty slot stays
  // empty.
  other->sharedMaterials = {shared, nullptr, shared};
  auto own = other->Materials();
  EXPECT_NE(own[0], own[2]);
  EXPECT_EQ(own[1], nullptr);
  EXPECT_EQ(SceneObject::New()->AddComponent<MeshRenderer>()->Material(), nullptr);
}

TEST_F(RendererTest, MaterialsKeepTheirValuesWhenTheShaderChanges) {
  Material material("Custom/Tree");
  material.Set("_Color", Color(1, 0, 0));
  material.SetTextureOffset("_MainTex", {0.5f, 0});
  material.EnableKeyword("RIMLIGHT_ON");
  int opaque = material.RenderQueue();
  material.SetShader("Custom/Tree - Transparent");
  // Until a queue is set by hand, it comes from the shader. The 2222 below therefore outlives the
  // next change of shader, and -1 gives the choice back to the shader.
  EXPECT_GT(material.RenderQueue(), opaque);
  EXPECT_EQ(material.GetColor("_Color"), Color(1, 0, 0));
  EXPECT_EQ(material.TextureOffset("_MainTex"), Vector2(0.5f, 0));
  EXPECT_EQ(material.TextureScale("_MainTex"), Vector2(1, 1));
  EXPECT_TRUE(material.IsKeywordEnabled("RIMLIGHT_ON"));
  material.SetRenderQueue(2222);
  material.SetShader("Custom/GUI/Tree");
  EXPECT_EQ(material.RenderQueue(), 2222);
  material.SetRenderQueue(-1);
  EXPECT_EQ(material.RenderQueue(), opaque);
  EXPECT_FALSE(Material("Nobody/Knows").IsSupported());

  // Setting an equal value must not raise the version, which would announce a change where there
  // is none.
  std::uint32_t version = material.Version();
  material.Set("_Color", Color(1, 0, 0));
  EXPECT_EQ(material.Version(), version) << "nothing has changed";
}

TEST_F(RendererTest, ReadsMaterialsFromFiles) {
  auto material = Material::Read(R"(<material shader="Custom/Prop" queue="2100">
      <color name="_Color" value="#FF8000"/> <float name="_Alpha" value="0.5"/> <keyword name="NO_VERTEX_COLOR"/>
      <vector name="_UVOffset" value="0 0.25"/></material>)",
                                 "Wood.mat");
  EXPECT_EQ(material->RenderQueue(), 2100);
  EXPECT_FLOAT_EQ(material->GetFloat("_Alpha"), 0.5f);
  EXPECT_EQ(material->GetVector("_UVOffset"), (Material::Vector{0, 0.25f, 0, 0}));
  EXPECT_TRUE(material->IsKeywordEnabled("NO_VERTEX_COLOR"));
  // No shader, an unknown one, an unknown element and a texture that cannot be found: each must
  // stop the reading instead of giving half a material.
  for (const char* wrong :
       {"<material/>", "<material shader='No'/>", "<material shader='Custom/Prop'><colour name='a'/></material>",
        "<material shader='Custom/Prop'><texture name='_MainTex' value='no such thing'/></material>"}) {
    EXPECT_THROW(Material::Read(wrong, "Wrong.mat"), std::runtime_error) << wrong;
  }
}

TEST_F(RendererTest, KnowsItsBounds) {
  MeshBuilder builder;
  builder.Box({2, 2, 2});
  auto* object = SceneObject::New();
  object->SetPosition({10, 0, 0});
  object->SetAngles({0, 45, 0});
  object->AddComponent<MeshFilter>()->mesh = std::make_shared<Mesh>(builder.Take());
  Bounds bounds = object->AddComponent<MeshRenderer>()->WorldBounds();
  // Turned by 45 degrees, the box reaches half its diagonal, 1.414, from its middle at 10. It
  // stands on its origin, hence the top at 2.
  EXPECT_NEAR(bounds.Max().x, 11.414f, 0.001f);
  EXPECT_NEAR(bounds.Max().y, 2, 0.001f);
}

TEST_F(RendererTest, CamerasLeadFromTheScreenIntoTheWorldAndBack) {
  Screen::SetSize(1280, 720);
  auto* camera = SceneObject::New()->AddComponent<Camera>();
  camera->object->SetPosition({3, 4, -10});
  camera->object->SetAngles({30, 60, 0});
  for (bool isOrthographic : {false, true}) {
    // The second viewport covers pixels 320 to 960 in x and 360 to 720 in y, so {500, 600} lies
    // inside both.
    for (Rect viewport : {Rect{0, 0, 1, 1}, Rect{0.25f, 0.5f, 0.5f, 0.5f}}) {
      camera->isOrthographic = isOrthographic;
      camera->viewport = viewport;
      // The third number is the depth before the camera, and it has to survive the way back too.
      Vector3 screen(500, 600, 12), world = camera->ScreenToWorld(screen);
      Vector3 back = camera->WorldToScreen(world);
      EXPECT_NEAR(Distance(back, screen), 0, 0.01f);
      Ray ray = camera->ScreenRay({500, 600});
      Vector3 toPoint = world - ray.origin;
      // The cross product of parallel vectors is zero, so a length near 0 means that the point
      // lies on the ray's line.
      EXPECT_NEAR(Cross(toPoint, ray.direction).Length(), 0, 0.001f) << "the ray leads through the point";
      // The GPU draws the point at the same place.
      Vector3 clip = (camera->Projection() * camera->View()).Project(world);
      Vector3 view = camera->WorldToViewport(world);
      // Clip space goes from -1 to 1 and the viewport from 0 to 1, hence the halving and the
      // shift.
      EXPECT_NEAR(clip.x / 2 + 0.5f, view.x, 0.001f);
      EXPECT_NEAR(clip.y / 2 + 0.5f, view.y, 0.001f);
    }
  }
  camera->isOrthographic = false;
  camera->viewport = {0, 0, 1, 1};
  EXPECT_LT(camera->WorldToScreen(camera->object->Position() - camera->object->Forward()).z, 0) << "behind it";
  EXPECT_EQ(Camera::Main(), nullptr);
  // Main() asks for both the tag and an enabled camera, so it finds nothing before this line and
  // nothing after the camera is switched off.
  camera->object->SetTag("MainCamera");
  EXPECT_EQ(Camera::Main(), camera);
  camera->SetEnabled(false);
  EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(RendererTest, TemplatesPlaceCamerasLightsAndEffects) {
  Layers::SetNames({"Default", "GUI", "Ground"});
  auto scene = Template::Read(R"(<object name="Rig">
      <Camera clear="Color" background="#112233" layers="GUI, Ground" isOrthographic="true" orthographicSize="1.15"/>
      <object name="Sun" rotation="50 0 0"><Light color="1 0.9 0.8" intensity="0.6"/></object>
      <object name="Dust">
        <ParticleSystem lifetime="0.5 1" shape="Sphere" facing="Ground" sizeOverLife="linear 0:0 1:1" pull="0 -9.8 0"/>
      </object>
    </object>)",
                              "Rig.prefab");
  auto* rig = SceneObject::Instantiate(scene->Root());
  auto* camera = rig->GetComponent<Camera>();
  // GUI is layer 1 and Ground is layer 2, which sets bits 1 and 2. Default, layer 0, is not named
  // and stays out.
  EXPECT_EQ(camera->layerMask, 0b110u);
  EXPECT_EQ(Light::SunFor(*camera), rig->GetComponentInChildren<Light>());
  EXPECT_TRUE(rig->GetComponentInChildren<ParticleSystem>()->IsAlive());
  Layers::SetNames({});
}

TEST_F(RendererTest, FilesNameEachOther) {
  TemporaryFolder folder;
  Files::Write(folder.Path() + "/Bell.png", Image{1, 1, {1, 2, 3, 255}}.EncodePng());
  Files::Write(folder.Path() + "/Wall.mat",
               "<material shader='Custom/Prop'><texture name='_MainTex' value='Bell' scale='2 2'/></material>");
  Files::Write(folder.Path() + "/Door.mesh", "<mesh><box size='1 2 0.1'/></mesh>");
  // The box is the first piece and the door goes into piece 1, so the renderer below lists two
  // materials. The door is 2 high and sets the upper bound.
  Files::Write(folder.Path() + "/House.mesh", "<mesh><box/><mesh name='Door' piece='1' position='0 0 -0.5'/></mesh>");
  Files::Write(folder.Path() + "/House.prefab",
               "<object name='House'><MeshFilter mesh='House'/><MeshRenderer material='Wall, Wall'/></object>");
  Resources::SetLocal(AssetSource::OpenFolder(folder.Path()));
  auto* house = SceneObject::Instantiate(Resources::Load<Template>("House")->Root());
  auto* renderer = house->GetComponent<MeshRenderer>();
  EXPECT_EQ(house->GetComponent<MeshFilter>()->mesh->PieceCount(), 2);
  EXPECT_FLOAT_EQ(renderer->WorldBounds().Max().y, 2);
  ASSERT_EQ(renderer->sharedMaterials.size(), 2u);
  EXPECT_EQ(renderer->sharedMaterials[1]->GetTexture("_MainTex")->PixelAt(0, 0), Color::FromBytes(1, 2, 3));
  // Lets go of the folder while it still exists; it ends with this test.
  Resources::SetLocal(nullptr);
}

TEST_F(RendererTest, APreviewHasItsOwnSun) {
  auto* town = SceneObject::New("Town Sun")->AddComponent<Light>();
  auto* rig = SceneObject::New("Rig");
  auto* camera = SceneObject::New("Camera", rig)->AddComponent<Camera>();
  EXPECT_EQ(Light::SunFor(*camera), town);
  // A light under the same root as the camera goes before one elsewhere, even though the other was
  // there first.
  auto* own = SceneObject::New("Sun", rig)->AddComponent<Light>();
  EXPECT_EQ(Light::SunFor(*camera), own);
}

TEST_F(RendererTest, ParticlesLiveAndEndInTimeWithoutAPicture) {
  auto* object = SceneObject::New();
  auto* puff = object->AddComponent<ParticleSystem>();
  auto* below = SceneObject::New("Below", object)->AddComponent<ParticleSystem>();
  for (auto* one : {puff, below}) {
    // Both may already be playing since they were added, so they are stopped and emptied before
    // their values are set.
    one->Stop();
    one->Clear();
    one->duration = one == below ? 2 : 1;
    one->loop = false;
    one->lifetime = {0.5f, 0.5f};
    one->rate = 100;
  }
  EXPECT_FALSE(puff->IsAlive());
  puff->Play();
  Scenes::Run(0.9);
  // At 100 a second and half a second of life, about 50 are alive at once. The upper effect stops
  // bringing forth at 1 and is empty at 1.5; the one below does so at 2 and 2.5. So at 1.8 only
  // the lower one lives, and at 2.7 neither.
  EXPECT_NEAR(puff->ParticleCount(), 50, 3);
  Scenes::Run(0.9);
  EXPECT_EQ(puff->ParticleCount(), 0);
  EXPECT_TRUE(puff->IsAlive()) << "the one below still plays";
  Scenes::Run(0.9);
  EXPECT_FALSE(puff->IsAlive());

  puff->Stop();
  puff->loop = true;
  puff->burst = 7;
  puff->rate = 0;
  puff->Play();
  EXPECT_EQ(puff->ParticleCount(), 7);
  // The burst dies at 0.5, and at 0.9 the first round of one second is not over yet.
  puff->SetEmitting(false);
  Scenes::Run(0.9);
  EXPECT_EQ(puff->ParticleCount(), 0);
  EXPECT_TRUE(puff->IsAlive()) << "it plays on without bringing forth anything";
  puff->SetEmitting(true);
  puff->rate = 1000;
  puff->maxParticles = 30;
  // In this time 400 would be born, but the limit holds them at 30.
  Scenes::Run(0.4);
  EXPECT_EQ(puff->ParticleCount(), 30);
  // Stop() only ends the births, so the living particles keep the effect alive until Clear()
  // removes them. Both calls must reach the effect below as well: Play() started it again, and it
  // would otherwise run until second 2.
  puff->Stop();
  EXPECT_TRUE(puff->IsAlive());
  puff->Clear();
  EXPECT_FALSE(puff->IsAlive());
}

}  // namespace
}  // namespace engine
