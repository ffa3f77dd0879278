/*
 * Draws small scenes off screen and compares single pixels with the colours that should be there.
 * Tests place things before the fixture's camera, draw with Display::Picture() and look at places
 * of the world with ExpectColor() or Brightness(). Changes to objects and materials show up in the
 * next picture, so many tests change something and draw again. Display::LatestCosts() tells what
 * the last picture cost in calls and sent bytes. Outline joins in the camera's drawing as an image
 * effect.
 */
#include "tests/engine/render/PictureTest.h"

#include "engine/animation/Animation.h"
#include "engine/render/camera/Graphics.h"
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/render/light/Surroundings.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/renderers/SpriteRenderer.h"
#include "engine/render/text/Font.h"
#include "engine/render/text/TextMesh.h"
#include "engine/scene/Scene.h"

namespace engine {
namespace {

TEST_F(PictureTest, ShowsThingsWhereTheyAreAndFollowsTheirChanges) {
  auto* red = PutBox({-6, 3, 0}, kRed);
  auto* green = PutBox({6, -3, 0}, kGreen);
  PutBox({0, 0, 5}, kBlue);
  PutBox({0.5f, 0, 0}, kGray);  // nearer than the blue box

  Image picture = Display::Picture();
  ASSERT_EQ(picture.Width, 200);
  ASSERT_EQ(picture.Height, 100);
  ExpectColor(picture, {-6, 3}, kRed, "left above");
  ExpectColor(picture, {6, -3}, kGreen, "right below");
  ExpectColor(picture, {0, 0}, kGray, "the nearer one");
  // The gray box covers x from -0.5 to 1.5 and the blue one from -1 to 1, so just the strip left
  // of -0.5 shows blue.
  ExpectColor(picture, {-0.8f, 0}, kBlue, "the farther one beside it");
  ExpectColor(picture, {0, 4}, Color::Black(), "the background");
  // Each box has its own material, but all look alike, so one call draws them.
  EXPECT_EQ(Display::LatestCosts().calls, 1);

  Display::Picture();
  EXPECT_EQ(Display::LatestCosts().sentBytes, 0) << "nothing has changed";

  red->object->SetPosition({-3, 3, 0});
  green->Material()->Set("_Color", kBlue);
  picture = Display::Picture();
  ExpectColor(picture, {-3, 3}, kRed, "moved");
  ExpectColor(picture, {-6, 3}, Color::Black(), "moved away");
  ExpectColor(picture, {6, -3}, kBlue, "painted");

  red->object->SetActive(false);
  green->object->SetLayer(5);
  camera->layerMask = ~(1u << 5);
  picture = Display::Picture();
  ExpectColor(picture, {-3, 3}, Color::Black(), "inactive");
  ExpectColor(picture, {6, -3}, Color::Black(), "on a layer that the camera does not see");
}

TEST_F(PictureTest, DrawsWhatIsTransparentByQueueAndDistance) {
  MeshBuilder builder;
  builder.Picture({2, 2});
  auto flat = std::make_shared<Mesh>(builder.Take());
  auto put = [&](Vector3 position, Color color) { return Put(flat, position, color, "Unlit/Transparent"); };
  // The nearer square is added to the scene first.
  put({-6, 0, 1}, kRed.WithAlpha(0.5f));
  // Drawn in the order of adding, the opaque green would cover the red. Drawn from far to near,
  // half red over green gives {0.5, 0.5, 0}.
  put({-6, 0, 2}, kGreen);
  // A material with a lower queue is drawn earlier, whatever its distance.
  put({0, 0, 1}, kRed.WithAlpha(0.5f))->Material()->SetRenderQueue(2900);
  put({0, 0, 2}, kGreen);
  // A fading box lets the things behind it shine through, but not its own inner sides.
  PutBox({6, 0, 5}, kGreen);
  // Were the far sides of this box blended too, its red would reach 0.75 instead of 0.5.
  PutBox({6, 0, 0}, kRed, "Custom/Prop - Transparent")->Material()->Set("_Alpha", 0.5f);
  // The fading box takes light, unlike the unlit things, so the surroundings are made white to
  // keep its red full.
  Surroundings::Current().equatorLight = Color::White();

  Image picture = Display::Picture();
  ExpectColor(picture, {-6, 0}, {0.5f, 0.5f, 0, 1}, "half red over green");
  ExpectColor(picture, {0, 0}, kGreen, "green over half red");
  ExpectColor(picture, {6, 0}, {0.5f, 0.5f, 0, 1}, "one layer of the fading box over green");
}

TEST_F(PictureTest, TheSkyIsBehindEverythingAndShinesThroughWhatIsTransparent) {
  camera->clear = Camera::Clear::Sky;
  Surroundings::Current().sky = std::make_shared<Material>("Custom/Sky");
  Surroundings::Current().sky->Set("_Color", kBlue);
  // The camera stands at z = -20, so the box reaches from farClip - 2 to farClip in distance and
  // is just within sight; the sky must still lie behind it.
  PutBox({6, 0, camera->farClip - 21}, kGreen);
  ExpectColor(Display::Picture(), {0, 0}, kBlue, "beside what is solid");

  MeshBuilder builder;
  builder.Picture({2, 2});
  Put(std::make_shared<Mesh>(builder.Take()), {-6, 0, 0}, kRed.WithAlpha(0.5f), "Unlit/Transparent");
  Image picture = Display::Picture();
  ExpectColor(picture, {6, 0}, kGreen, "as far away as can be seen");
  ExpectColor(picture, {-6, 0}, {0.5f, 0, 0.5f, 1}, "half red over the sky");
}

TEST_F(PictureTest, TheSunShinesAndThingsCastShadows) {
  camera->object->SetPosition({0, 20, 0});
  camera->object->SetAngles({90, 0, 0});  // looks down from above
  MeshBuilder builder;
  builder.Plane({40, 40});
  Put(std::make_shared<Mesh>(builder.Take()), {}, kGray, "Custom/Prop");
  auto* box = PutBox({0, 2, 0}, kGray, "Custom/Prop");
  auto* sun = SceneObject::New("Sun")->AddComponent<Light>();
  // What is h above the ground casts its shadow h to the right, as the rays fall at 45 degrees.
  // The box spans heights 1 to 3 and x from -1 to 1, so its shadow reaches from 0 to 4. The place
  // {2.5, 0} lies in it and is not covered by the box itself.
  sun->object->SetAngles({45, 90, 0});  // shines from the upper left
  sun->intensity = 0.5f;

  Image picture = Display::Picture();
  float lit = Brightness(picture, {-4, 0}), shaded = Brightness(picture, {2.5f, 0});
  EXPECT_GT(lit, shaded + 0.1f) << "the shadow lies to the right";
  EXPECT_GT(shaded, 0.1f) << "light comes from everywhere";

  // Without a shadow this ground must be as bright as the open ground at -4.
  box->CastsShadows = false;
  box->object->SetPosition({0, 2.5f, 0});
  EXPECT_NEAR(Brightness(Display::Picture(), {2.5f, 0}), lit, 0.02f);
  sun->SetEnabled(false);
  EXPECT_LT(Brightness(Display::Picture(), {-4, 0}), lit - 0.1f);
}

TEST_F(PictureTest, LampsShineAroundThem) {
  PutBox({-6, 0, 0}, kGray, "Custom/Prop");
  PutBox({6, 0, 0}, kGray, "Custom/Prop");
  auto* lamp = SceneObject::New("Lamp")->AddComponent<Light>();
  lamp->kind = Light::Kind::Lamp;
  // This is one unit before the front of the left box. The right box is about 12 away, beyond the
  // range of 5.
  lamp->object->SetPosition({-6, 0, -2});
  lamp->range = 5;
  lamp->intensity = 1;
  Image picture = Display::Picture();
  EXPECT_GT(Brightness(picture, {-6, 0}), Brightness(picture, {6, 0}) + 0.1f);
  lamp->intensity = 0;
  picture = Display::Picture();
  EXPECT_NEAR(Brightness(picture, {-6, 0}), Brightness(picture, {6, 0}), 0.01f);
}

TEST_F(PictureTest, ManyLampsLeaveToBeSeenWhatTheyShineOn) {
  PutBox({}, kGray, "Custom/Prop");
  // All lamps stand in one spot, so their light piles up on the same side of the box. The bound of
  // 0.8 lets a gray of 0.5 become brighter, but not burn out to white.
  for (int i = 0; i < 20; i++) {
    auto* lamp = SceneObject::New("Lamp")->AddComponent<Light>();
    lamp->kind = Light::Kind::Lamp;
    lamp->object->SetPosition({0, 0, -2});
    lamp->range = 5;
  }
  EXPECT_LT(Brightness(Display::Picture(), {}), 0.8f) << "gray is no longer gray";
}

TEST_F(PictureTest, SkinFollowsItsBones) {
  // A flag whose upper edge follows one bone and whose lower edge follows another.
  MeshData flag{.positions = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}, .triangles = {{0, 1, 2, 0, 2, 3}}};
  // The bind pose undoes the bone's place at rest, {0, 1, 0}, so that the flag keeps its shape
  // there: the corner {-1, 1} is {-1, 0} as seen from the bone.
  Matrix upperPose = Matrix::FromParts({0, -1, 0}, {}, Vector3::One());
  flag.bindPoses = {Matrix(), upperPose};
  for (int bone : {0, 1, 1, 0}) flag.weights.push_back({.bones = {bone}});
  SceneObject* object = SceneObject::New("Flag");
  auto* renderer = object->AddComponent<SkinnedMeshRenderer>();
  renderer->mesh = std::make_shared<Mesh>(flag);
  auto material = std::make_shared<Material>("Unlit/Color");
  material->Set("_Color", kRed);
  renderer->SetSharedMaterial(material);
  SceneObject *lower = SceneObject::New("Lower", object), *upper = SceneObject::New("Upper", object);
  upper->SetLocalPosition({0, 1, 0});
  renderer->bones = {lower, upper};
  ExpectColor(Display::Picture(), {0, 3}, Color::Black(), "above the flag");

  // The upper edge moves to y = 4 with x from 2 to 4 while the lower one stays, so the flag is
  // stretched aslant and leaves {-0.8, 0.8}.
  upper->SetLocalPosition({3, 4, 0});
  Image picture = Display::Picture();
  ExpectColor(picture, {3, 3.7f}, kRed, "where the upper edge has gone");
  ExpectColor(picture, {0, -0.8f}, kRed, "where the lower edge still is");
  ExpectColor(picture, {-0.8f, 0.8f}, Color::Black(), "where the upper edge was");
}

TEST_F(PictureTest, FogHidesWhatIsFar) {
  PutBox({-5, 0, 0}, kRed);
  PutBox({5, 0, 100}, kRed);
  auto& around = Surroundings::Current();
  around.hasFog = true;
  around.fog = Surroundings::Fog::Linear;
  // The near box has its front 19 away from the camera, before the fog starts. The far one has it
  // at 119, past the end, and takes the fog's colour wholly.
  around.fogStart = 30;
  around.fogEnd = 100;
  around.fogColor = kBlue;
  Image picture = Display::Picture();
  ExpectColor(picture, {-5, 0}, kRed, "near");
  ExpectColor(picture, {5, 0}, kBlue, "far");
}

TEST_F(PictureTest, ACameraDrawsIntoAPictureThatOthersShow) {
  PutBox({500, 0, 0}, kRed);
  auto* rig = SceneObject::New("Rig")->AddComponent<Camera>();
  rig->object->SetPosition({500, 0, -20});
  rig->isOrthographic = true;
  rig->orthographicSize = 2;
  rig->clear = Camera::Clear::Color;
  rig->background = Color::Clear();
  rig->target = std::make_shared<RenderTexture>(64, 64);
  rig->SetEnabled(false);
  // The rig's camera is switched off and drawn by hand. No Display::Picture() comes before Draw()
  // in this test, so the display is opened explicitly.
  ASSERT_TRUE(Display::OpenOffScreen());
  rig->Draw();
  Image drawn = rig->target->Read();
  // The camera sees 4 by 4 units, of which the box fills the middle half. This is the red byte of
  // the pixel in row 32 and column 32; the next check reads the alpha of the very first pixel.
  EXPECT_EQ(drawn.Pixels[(32 * 64 + 32) * 4], 255);
  EXPECT_EQ(drawn.Pixels[3], 0) << "nothing in the corner";

  auto* sprite = SceneObject::New("Sprite")->AddComponent<SpriteRenderer>();
  sprite->sprite = rig->target;
  sprite->size = {8, 8};
  Image picture = Display::Picture();
  ExpectColor(picture, {0, 0}, kRed, "the box in the middle");
  ExpectColor(picture, {3.5f, 3.5f}, Color::Black(), "nothing around it");
}

TEST_F(PictureTest, AFileIsUnpackedWheneverItsPixelsAreNeeded) {
  std::string file = Image{2, 1, {255, 0, 0, 255, 255, 0, 0, 255}}.EncodePng();
  auto* sprite = SceneObject::New("Sprite")->AddComponent<SpriteRenderer>();
  sprite->size = {8, 8};
  sprite->sprite = std::make_shared<Texture>(file, "Berry");
  EXPECT_EQ(sprite->sprite->Width, 2);
  ExpectColor(Display::Picture(), {0, 0}, kRed, "the file");
  // The pixels must be unpacked and sent again after this, since the next picture is drawn on a
  // newly opened display.
  Display::Close();
  ExpectColor(Display::Picture(), {0, 0}, kRed, "the same on a new card");
  constexpr std::uint8_t green[] = {0, 255, 0, 255};
  // This changes the left one of two pixels. Each is 4 units wide on the sprite, so the left half
  // turns green and the right half stays red.
  sprite->sprite->SetPart(0, 0, 1, 1, green);
  Image picture = Display::Picture();
  ExpectColor(picture, {-3, 0}, kGreen, "the changed part");
  ExpectColor(picture, {3, 0}, kRed, "the rest");

  // The closing chunk of a PNG takes 12 bytes, so cutting off 20 also damages the chunk before it,
  // while the header stays whole. Such a file is accepted at first and complained about once when
  // it is drawn. Text without any header is refused by the constructor.
  sprite->sprite = std::make_shared<Texture>(file.substr(0, file.size() - 20), "Nut");
  ExpectColor(Display::Picture(), {0, 0}, Color::Black(), "a file that ends too early");
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("'Nut' is damaged")));
  EXPECT_THROW(Texture("a bell", "Bell"), std::runtime_error);
}

TEST_F(PictureTest, PanelsCoverEachOtherInOrderAndNeedOneCall) {
  std::vector<std::shared_ptr<Texture>> icons;
  for (int i = 0; i < 10; i++) icons.push_back(std::make_shared<Texture>(Image{1, 1, {0, 255, 0, 255}}));
  // Gives the four corners in order around the area. The same factors from 0 to 1 serve as texture
  // coordinates.
  auto quad = [](Rect area, const Color& color) {
    std::array<InterfaceVertex, 4> corners;
    constexpr Vector2 kCorners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    for (int i = 0; i < 4; i++) {
      corners[i] = {Vector3(area.Min() + area.Size() * kCorners[i]), kCorners[i], PackColor(color)};
    }
    return corners;
  };
  InterfaceBatch front, back;
  back.layer = front.layer = 3;
  front.order = 1;
  // The clip spans x from -5 to 2, so of the red quad, which reaches from -1 to 9, nothing remains
  // beyond 2.
  front.clips.push_back({{-5, -5, 7, 10}, {}});
  front.Add(nullptr, quad({-1, -1, 10, 2}, kRed));
  back.Add(nullptr, quad({-8, -4, 16, 8}, kBlue));
  // Ten textures, a quad without one and a quad with a material of its own go into this batch, and
  // still it must cost a single call.
  for (auto& icon : icons) back.Add(icon, quad({-7, 2, 1, 1}, Color::White()));
  auto gray = std::make_shared<Material>("Unlit/Transparent Grayscaled");
  gray->Set("_Ratio", 1.0f);
  back.Add(nullptr, quad({6, 2, 1, 1}, kRed), gray);
  PutBox({0, 0, 0}, kGreen);  // the interface is drawn over the scene

  Image picture = Display::Picture();
  ExpectColor(picture, {0, 0}, kRed, "the front panel");
  ExpectColor(picture, {4, 0}, kBlue, "where the front panel is clipped");
  ExpectColor(picture, {-6.5f, 2.5f}, kGreen, "an icon");
  EXPECT_EQ(Display::LatestCosts().calls, 3) << "a box and two panels";
  EXPECT_GT(Display::LatestCosts().sentBytes, 0);

  // Place and alpha belong to the batch as a whole and not to its vertices, so changing them sends
  // nothing.
  front.place = Matrix::FromParts({0, 3, 0}, {}, Vector3::One());
  back.alpha = 0.5f;
  picture = Display::Picture();
  EXPECT_EQ(Display::LatestCosts().sentBytes, 0);
  ExpectColor(picture, {0, 3}, kRed, "the front panel has moved");
  ExpectColor(picture, {-4, 0}, {0, 0, 0.5f, 1}, "the back panel fades");
}

// Changes the picture that a camera has drawn: draws a blue outline around the marked renderer.
class Outline : public Component, public ImageEffect {
 public:
  // Not owned. It must be set before the next picture, since OnRenderImage() dereferences it.
  Renderer* marked = nullptr;
  void OnRenderImage(const std::shared_ptr<RenderTexture>& source,
                     const std::shared_ptr<RenderTexture>& destination) override {
    // The marked renderer is drawn alone in blue on a clear target, then blurred so that it
    // spreads past its edges. The composite gets both along with the source and writes the result
    // to the destination. The commands must run before the blur reads the stencil.
    auto stencil = std::make_shared<RenderTexture>(source->Width, source->Height);
    auto blurred = std::make_shared<RenderTexture>(source->Width, source->Height);
    auto mark = std::make_shared<Material>("Custom/Stencil");
    mark->Set("_OutlineColor", kBlue);
    DrawCommands commands;
    commands.SetTarget(stencil);
    commands.ClearTarget(Color::Clear());
    commands.Draw(*marked, mark);
    commands.Run();
    auto blur = std::make_shared<Material>("Custom/Blur");
    blur->Set("_OffsetScale", 4.0f);
    Graphics::Copy(stencil, blurred, blur);
    auto composite = std::make_shared<Material>("Custom/Composite");
    composite->Set("_StencilTex", stencil);
    composite->Set("_BlurTex", blurred);
    composite->Set("_OutlineStrength", 20.0f);
    Graphics::Copy(source, destination, composite);
  }
};

TEST_F(PictureTest, AnEffectDrawsOutlines) {
  auto* effect = camera->object->AddComponent<Outline>();
  effect->marked = PutBox({0, 0, 0}, kRed);
  PutBox({6, 0, 0}, kRed);
  Image picture = Display::Picture();
  ExpectColor(picture, {0, 0}, kRed, "the marked one");
  // This is two pixels beyond the edge of the marked box at x = 1. The other box is checked just
  // as close to its edge at 5.
  ExpectColor(picture, {1.2f, 0}, kBlue, "its outline");
  ExpectColor(picture, {4.8f, 0}, Color::Black(), "no outline there");
}

TEST_F(PictureTest, LettersAndParticlesAreSeen) {
  auto* text = SceneObject::New("Sign")->AddComponent<TextMesh>();
  text->text = "III";
  text->size = 8;
  text->color = kRed;
  auto* rain = SceneObject::New("Rain")->AddComponent<ParticleSystem>();
  rain->object->SetPosition({7, 0, 0});
  rain->shape = ParticleSystem::Shape::Point;
  rain->speed = {0, 0};
  rain->size = {2, 2};
  rain->color = kGreen;
  Scenes::Run(3);
  Image picture = Display::Picture();
  ExpectColor(picture, {7, 0}, kGreen, "a particle");
  int red = 0;
  // Counts strongly red pixels; the step of 4 visits the red byte of each. The green particles add
  // none, and where exactly the letters stand is left open.
  for (std::size_t i = 0; i < picture.Pixels.size(); i += 4) red += picture.Pixels[i] > 200;
  EXPECT_GT(red, 100);
}

TEST_F(PictureTest, TellsWhoIsSeen) {
  auto* box = PutBox({0, 0, 0}, kRed);
  Display::Picture();
  EXPECT_TRUE(box->IsVisible());
  // IsVisible() speaks of the latest picture, so after a move a new one is needed before asking.
  box->object->SetPosition({100, 0, 0});
  Display::Picture();
  EXPECT_FALSE(box->IsVisible());
}

TEST_F(PictureTest, WhatRestsOutOfSightIsRightInTheFirstPictureThatShowsIt) {
  auto* bird = SceneObject::New("Bird");
  auto* box = PutBox({}, kRed);
  box->object->SetParent(bird);
  auto* animation = bird->AddComponent<Animation>();
  // The path matches the name that Put() gives its objects. The height grows by 1 a second,
  // starting at -4.
  animation->AddClip(AnimationClip::Read("<animation length='8' wrap='Loop'><curve path='Thing' field='position.y' "
                                         "keys='linear 0:-4 8:4'/></animation>",
                                         "Rise.anim"),
                     "rise");
  animation->SetCulling(Animation::Culling::BasedOnRenderers);
  animation->Play("rise");
  bird->SetPosition({100, 0, 0});
  Display::Picture();
  Scenes::Run(1);
  float resting = box->object->Position().y;
  Scenes::Run(5);
  EXPECT_EQ(box->object->Position().y, resting);

  // The clip's time ran on for 6 seconds although the pose rested, so the first picture in sight
  // must already show the box at y = 2.
  bird->SetPosition({});
  Image picture = Display::Picture();
  ExpectColor(picture, {0, 2}, kRed, "where it is by now");
  ExpectColor(picture, {0, resting}, Color::Black(), "where it rested");
}

}  // namespace
}  // namespace engine
