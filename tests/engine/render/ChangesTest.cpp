/*
 * Draws a scene, changes it and draws it again, to check that the new picture is right and that
 * little was sent for it. Correctness is checked by brightness and colour at single places, and
 * once by comparing a picture that grew through many changes with one drawn after the display was
 * closed. Costs are read from the display after a frame and belong to that frame, so a test first
 * draws once to get the sending of the whole scene out of the way. The later tests are about
 * identity: objects built anew at an old address, textures with different numbers of changes, and
 * the picture that an effect is given.
 */
#include "engine/render/camera/Graphics.h"
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/LineRenderer.h"
#include "tests/engine/render/PictureTest.h"

#include <array>
#include <random>

// Checks that the picture follows every change, and that only changes are sent to the GPU.
namespace engine {
namespace {

// A box has 6 faces with 4 corners of their own, which makes 24, and 2 triangles per face, which
// makes 12 triangles or 36 indices of 4 bytes.
constexpr int kBoxBytes = 24 * sizeof(Vertex), kBoxIndexBytes = 36 * 4, kBoxTriangles = 12;

class ChangesTest : public PictureTest {
 protected:
  // Draws a frame and returns what that frame cost. The frame also uses up the changes made so
  // far, so a second call without a new change measures a scene at rest.
  static Display::Costs NextCosts() {
    Display::Picture();
    return Display::LatestCosts();
  }
};

TEST_F(ChangesTest, WhatWalksCastsAShadowAndLeavesNoneBehind) {
  LookDownOnSunnyGround();
  PutBox({-6, 2, 3}, kGray, "Custom/Prop");
  auto* walker = PutWalker({-6, 2, -3});
  // Compares with a place in the same picture where no shadow is expected, so the test does not
  // depend on how bright the ground is as a whole. The margin of 0.08 keeps small differences from
  // counting as shade.
  auto isShaded = [](const Image& picture, Vector2 place) {
    return Brightness(picture, place) < Brightness(picture, {9, 0}) - 0.08f;
  };
  EXPECT_TRUE(isShaded(Display::Picture(), {-3.5f, -3}));

  // The bone moves and the object stays where it is, so the shadow has to follow the bones. It
  // moves by 8 to the right, and so does the shaded place, from -3.5 to 4.5.
  walker->bones[0]->SetPosition({2, 2, -3});
  Image picture = Display::Picture();
  EXPECT_TRUE(isShaded(picture, {4.5f, -3}));
  EXPECT_FALSE(isShaded(picture, {-3.5f, -3})) << "where it was";
  EXPECT_TRUE(isShaded(picture, {-3.5f, 3})) << "beside what stands still";

  walker->CastsShadows = false;
  EXPECT_FALSE(isShaded(Display::Picture(), {4.5f, -3}));
}

TEST_F(ChangesTest, AFrameCostsOnlyWhatHasChanged) {
  LookDownOnSunnyGround();
  std::vector<MeshRenderer*> boxes;
  for (int i = 0; i < 50; i++) boxes.push_back(PutBox({static_cast<float>(i % 10), 1, 0}, kGray, "Custom/Prop"));
  auto *walker = PutWalker({-4, 1, 0}), *unseen = PutWalker({500, 1, 0});
  auto* line = SceneObject::New("Line")->AddComponent<LineRenderer>();
  line->points = {{0, 3, 0}, {3, 3, 3}};
  line->SetSharedMaterial(std::make_shared<Material>("Sprites/Default"));
  // A second camera for the interface, with the same sun. It must not draw the shadows again.
  auto* other = SceneObject::New("Interface")->AddComponent<Camera>();
  other->layerMask = 1u << 5;
  other->clear = Camera::Clear::Depth;
  Display::Picture();
  boxes[0]->object->Rotate({0, 10, 0});  // the shadows of all resting things are drawn again once
  // This frame takes up the redrawing of the resting shadows. Without it, `seen` would be too high
  // and the differences below would be wrong.
  Display::Picture();
  const int seen = NextCosts().triangles;
  // The 50 boxes and the near walker have 12 triangles each, which makes 612, and the rest of the
  // scene adds 4. The walker at 500 is out of sight and adds nothing, nor do shadows that are kept
  // from earlier frames.
  EXPECT_EQ(seen, 51 * kBoxTriangles + 4);

  struct {
    const char* what;
    std::function<void()> change;
    int bytes, moreTriangles;
  } cases[] = {
      {"nothing", [] {}, 0, 0},
      {"somebody walks far away", [&] { unseen->bones[0]->Rotate({0, 10, 0}); }, 0, 0},
      {"somebody walks", [&] { walker->bones[0]->Rotate({0, 10, 0}); }, kBoxBytes, 2 * kBoxTriangles},
      {"a thing goes on turning", [&] { boxes[0]->object->Rotate({0, 10, 0}); }, kBoxBytes, 2 * kBoxTriangles},
      {"a thing is painted", [&] { boxes[7]->Material()->Set("_Color", kRed); }, kBoxBytes, 0},
      {"a thing is new", [] { PutBox({-8, 1, 0}, kRed, "Custom/Prop"); }, kBoxBytes + 2 * kBoxIndexBytes,
       4 * kBoxTriangles},
  };
  // The cases share one scene and build upon each other. The new box stays, so its case has to be
  // the last: a later one would start from more triangles than `seen`. The box that turns is the
  // one turned before the count, because the first turn of a resting box would have the resting
  // shadows drawn again.
  for (auto& c : cases) {
    c.change();
    Display::Costs costs = NextCosts();
    EXPECT_EQ(costs.sentBytes, c.bytes) << c.what;
    EXPECT_EQ(costs.triangles - seen, c.moreTriangles) << c.what;
  }
}

TEST_F(ChangesTest, ACameraThatMovesSendsOnlyWhatComesAndGoes) {
  for (int i = -20; i <= 20; i++) PutBox({static_cast<float>(i), 0, 0}, kRed);
  camera->object->SetPosition({0.5f, 0, -20});
  Display::Picture();
  camera->object->SetPosition({1.5f, 0, -20});
  // The boxes stand one unit apart and the camera moves by one unit, so one box comes into view
  // and one leaves. That allows for the corners of the new box and for two sets of indices.
  EXPECT_LE(NextCosts().sentBytes, kBoxBytes + 2 * kBoxIndexBytes);
  EXPECT_EQ(Display::LatestCosts().calls, 1);
}

TEST_F(ChangesTest, AfterAnyChangesThePictureIsThatOfANewCard) {
  LookDownOnSunnyGround();
  // A generator made without a seed starts from the same one in each run, so a failure can be
  // repeated.
  std::mt19937 dice;
  auto between = [&](float low, float high) { return std::uniform_real_distribution(low, high)(dice); };
  auto anywhere = [&] { return Vector3(between(-16, 16), between(0.5f, 3), between(-8, 8)); };
  auto anyColor = [&] { return Color{between(0, 1), between(0, 1), between(0, 1), 1}; };
  auto anyMesh = [&] {
    MeshBuilder builder;
    builder.Ball({1.5f, 1, 1}, 1 + static_cast<int>(dice() % 3));
    return std::make_shared<Mesh>(builder.Take());
  };
  constexpr const char* kShaders[] = {"Custom/Prop", "Custom/Ground", "Custom/Prop - Transparent", "Unlit/Transparent"};
  std::vector<MeshRenderer*> things;
  for (int i = 0; i < 200; i++) things.push_back(Put(anyMesh(), anywhere(), anyColor(), "Custom/Prop"));
  auto* walker = PutWalker(anywhere());
  // The changes get a reference to the place in `things`, not just the pointer, because one of
  // them destroys the object and has to put its successor there. Otherwise a later round would use
  // a pointer to something destroyed.
  const std::function<void(MeshRenderer*&)> changes[] = {
      [&](auto& thing) { thing->object->SetPosition(anywhere()); },
      [&](auto& thing) { thing->object->SetLocalScale({dice() % 2 ? 1.0f : -1.0f, 1, 1}); },
      [&](auto& thing) { thing->object->SetActive(!thing->object->IsActiveSelf()); },
      [&](auto& thing) { thing->Material()->Set("_Color", anyColor()); },
      [&](auto& thing) { thing->Material()->SetShader(kShaders[dice() % std::size(kShaders)]); },
      [&](auto& thing) { thing->CastsShadows = !thing->CastsShadows; },
      [&](MeshRenderer*& thing) { thing->GetComponent<MeshFilter>()->mesh = anyMesh(); },
      [&](auto& thing) {
        thing->object->DestroyNow();
        thing = Put(anyMesh(), anywhere(), anyColor(), "Custom/Prop");
      },
  };
  for (int round = 0; round < 3; round++) {
    for (int frame = 0; frame < 20; frame++) {
      // Changes only 30 of the 200 things, so that some of them change several times.
      for (int i = 0; i < 6; i++) changes[dice() % std::size(changes)](things[dice() % 30]);
      walker->bones[0]->SetPosition(anywhere());
      if (frame % 7 == 1) camera->object->SetPosition({between(-14, 14), 20, 0});
      Display::Picture();
    }
    Image kept = Display::Picture();
    // The scene is left alone between the two pictures. Only the display is closed, so the second
    // picture has to be built from the scene, without anything kept from the frames before.
    Display::Close();
    Image fresh = Display::Picture();
    int different = 0;
    // Counts colour parts, not pixels. The bytes become int before they are subtracted, so a
    // negative difference does not wrap around. Differences of up to 4 of 255 are taken for
    // rounding.
    for (std::size_t i = 0; i < kept.Pixels.size(); i++) different += std::abs(kept.Pixels[i] - fresh.Pixels[i]) > 4;
    EXPECT_LT(different, 10) << "round " << round;
  }
}

TEST_F(ChangesTest, ANewMaterialOrMeshIsNotTakenForTheOneInWhosePlaceItLies) {
  // Builds the new object at the address of the old one, so that pointers to it stay the same.
  // Whoever recognises a material or mesh by its address alone would go on drawing the old one.
  auto replace = []<class T>(T& old, auto argument) {
    std::destroy_at(&old);
    std::construct_at(&old, std::move(argument));
  };
  auto* box = PutBox({}, kRed);
  Display::Picture();
  replace(*box->SharedMaterial(), "Unlit/Color");
  box->SharedMaterial()->Set("_Color", kGreen);
  ExpectColor(Display::Picture(), {0, 0}, kGreen, "the new material");
  MeshBuilder builder;
  builder.Picture({8, 8});
  replace(*box->GetComponent<MeshFilter>()->mesh, builder.Take());
  // The square of 8 by 8 reaches 4 units to each side and so covers {3, 3}, which the box did not.
  // Green there can come only from the new mesh.
  ExpectColor(Display::Picture(), {3, 3}, kGreen, "the new mesh");
}

TEST_F(ChangesTest, APanelIsSentAgainWhateverItsTexturesHaveBeenThrough) {
  auto fill = [](InterfaceBatch& batch, const Image& image, int changes) {
    auto texture = std::make_shared<Texture>(image);
    for (int i = 0; i < changes; i++) texture->SetPicture(image);
    batch.Clear();
    batch.Add(texture, std::array<InterfaceVertex, 4>{{{{-2, -2}, {}}, {{-2, 2}, {}}, {{2, 2}, {}}, {{2, -2}, {}}}});
  };
  // The old texture has had from 0 to 4 further pictures and the new one none. The panel must show
  // the new one whether these numbers are equal, as in the first round, or not.
  for (int changes = 0; changes < 5; changes++) {
    InterfaceBatch batch;
    fill(batch, {1, 1, {255, 0, 0, 255}}, changes);
    Display::Picture();
    fill(batch, {1, 1, {0, 255, 0, 255}}, 0);
    ExpectColor(Display::Picture(), {0, 0}, kGreen, "the second picture");
  }
}

TEST_F(ChangesTest, AnEffectGetsTheSamePictureToWorkWithEachFrame) {
  struct Effect : Component, ImageEffect {
    // Weak pointers, so that the test does not keep the pictures alive itself. They can be locked
    // at the end only if something else still holds them after the frame.
    std::vector<std::weak_ptr<RenderTexture>> sources;
    void OnRenderImage(const std::shared_ptr<RenderTexture>& source,
                       const std::shared_ptr<RenderTexture>& destination) override {
      sources.push_back(source);
      EXPECT_NE(Graphics::Temporary(source->Width, source->Height), source) << "it is in use";
      Graphics::Copy(source, destination);
    }
  };
  auto* effect = camera->object->AddComponent<Effect>();
  Display::Picture();
  Display::Picture();
  ASSERT_EQ(effect->sources.size(), 2u);
  // The first lock must succeed, because two expired pointers would be equal as well.
  EXPECT_TRUE(effect->sources[0].lock() && effect->sources[0].lock() == effect->sources[1].lock());
}

}  // namespace
}  // namespace engine
