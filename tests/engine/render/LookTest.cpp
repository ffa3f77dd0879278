/*
 * Puts small shapes with known colours, marks and material values before the camera and checks the
 * colour that comes out at chosen places. Most tests use even light without a sun, so that the
 * expected colour can be worked out by hand as a product or a mixture. The mark, a number stored
 * in the mesh, selects which part of a shape a material value applies to, such as skin or cloth.
 * Light, tint and wind are set globally rather than on a material, so they apply to whatever is
 * drawn afterwards. The last tests turn to geometry: depth, shared corners, smooth edges and
 * bones.
 */
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/render/light/Surroundings.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "tests/engine/render/PictureTest.h"

#include <algorithm>
#include <array>

// Checks what the values of materials and the light do in the picture.
namespace engine {
namespace {

class LookTest : public PictureTest {
 protected:
  // Without a sun, things that face the camera are drawn in their own colours.
  static void LightEvenly() { Surroundings::Current().equatorLight = Color::White(); }

  // Puts a square of 4 by 4 that faces the camera.
  static MeshRenderer* PutFlat(const Vector3& position, const char* shader, float mark = 0,
                               const Color& color = Color::White()) {
    MeshBuilder builder;
    builder.mark = mark;
    builder.Picture({4, 4});
    return Put(std::make_shared<Mesh>(builder.Take()), position, color, shader);
  }
  // `colors` go from left to right and from the top down.
  static std::shared_ptr<Texture> TextureOf(int width, const std::vector<Color>& colors) {
    // The height follows from the number of colours, so that number must be a multiple of `width`:
    // 64 colours with a width of 8 give 8 rows.
    Image image{width, static_cast<int>(colors.size()) / width, {}};
    for (const Color& color : colors) {
      for (float part : {color.r, color.g, color.b, color.a})
        image.Pixels.push_back(static_cast<std::uint8_t>(part * 255));
    }
    auto texture = std::make_shared<Texture>(image);
    // Without smoothing the colours meet at a sharp edge, so that a place near the edge still
    // shows one of them unmixed.
    texture->SetSmooth(false);
    return texture;
  }
  // Takes pixels, while ExpectColor and Brightness take places in the scene. In a picture of 200
  // by 100 that shows an area of 20 by 10, pixel 30 of row 50 lies at about x = -7. The pixel must
  // be inside the picture, as nothing here checks it.
  static Color ColorAt(const Image& picture, int x, int y) {
    const std::uint8_t* pixel = &picture.Pixels[(y * picture.Width + x) * 4];
    return Color::FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
  }
};

TEST_F(LookTest, ByDayThingsShowTheirOwnColourAndKeepItsHueInTheShade) {
  constexpr Color kCream{0.98f, 0.94f, 0.8f, 1};
  LookDownOnSunnyGround(kCream);
  PutBox({0, 2, 0}, kGray, "Custom/Prop");
  Image picture = Display::Picture();
  Color lit = ColorAt(picture, 50, 50), shaded = ColorAt(picture, 125, 50);
  EXPECT_NEAR(lit.r, kCream.r, 0.05f);
  EXPECT_NEAR(lit.b, kCream.b, 0.05f);
  EXPECT_NEAR(shaded.r / lit.r, 0.72f, 0.08f);
  // The cream itself has a ratio of blue to red of 0.8 / 0.98, about 0.82. A shade that turned
  // gray would bring the ratio close to 1.
  EXPECT_LT(shaded.b / shaded.r, 0.85f) << "not gray";

  Light::SunFor(*camera)->intensity = 3;
  EXPECT_LE(ColorAt(Display::Picture(), 50, 50).b, kCream.b) << "no sun bleaches it";
}

TEST_F(LookTest, ValuesDoWhatTheGameMeansByThem) {
  LightEvenly();
  PutFlat({0, 0, 5}, "Unlit/Color", 0, kBlue);  // behind the square of each case
  // Gray times red gives kDarkRed. Half of the gray over half of the blue gives kThrough: 0.5 *
  // 0.5 = 0.25 for red and green, and 0.25 + 0.5 = 0.75 for blue. The glow is added to the whole
  // blue instead, which therefore stays at 1.
  constexpr Color kDarkRed{0.5f, 0, 0, 1}, kThrough{0.25f, 0.25f, 0.75f, 1};
  struct {
    const char *what, *shader;
    float mark;
    const char* name;
    std::variant<float, Color> value;
    Color seen;
  } cases[] = {
      {"skin", "Custom/Character", 0, "_SkinTint", kRed, kDarkRed},
      {"hair", "Custom/Character Hair", 0, "_SkinTint", kRed, kDarkRed},
      {"cloth", "Custom/Character", 1, "_SkinTint", kRed, kGray},
      {"a mouth", "Custom/Character Face", 0.5f, "_SkinTint", kRed, kGray},
      {"a fish", "Toon/Mobile/Double Shade - Clipping", 0, "_BaseColor", kRed, kDarkRed},
      {"a thing that fades", "Custom/Prop - (2Tex) Transparent + Illum", 0, "_Alpha", 0.5f, kThrough},
      {"a worker who leaves", "Custom/Character", 0, "_Alpha", 0.5f, kThrough},
      {"an animal that fades", "Toon/Double Shade", 0, "_Alpha", 0.5f, kThrough},
      {"a thing that is solid again", "Custom/Prop", 0, "_Alpha", 0.0f, kGray},
      {"a glow", "Custom/Particles/Additive", 0, "_Alpha", 0.5f, {0.25f, 0.25f, 1, 1}},
      {"a window by day", "Custom/Prop", 1, "_IllumColor", kRed, kGray},
      {"the flat side of what is selected", "Custom/Prop - Selected", 0, "_RimColor", kGray, {0.65f, 0.65f, 0.65f, 1}},
  };
  for (auto& c : cases) {
    auto* flat = PutFlat({}, c.shader, c.mark, kGray);
    // Unpacks the variant, so that Set is called with a plain float or a Color.
    std::visit([&](auto value) { flat->Material()->Set(c.name, value); }, c.value);
    ExpectColor(Display::Picture(), {0, 0}, c.seen, c.what);
    // The squares of all cases lie in the same place, so each has to go before the next one is
    // drawn.
    flat->object->DestroyNow();
  }
}

TEST_F(LookTest, WindowsShineByNightAndPreviewsStayInDaylight) {
  // This square and the next have the same red _IllumColor. Only the mark tells the window, with
  // 1, from the wall, with 0.
  PutFlat({-6, 0, 0}, "Custom/Prop", 1, kGray)->Material()->Set("_IllumColor", kRed);
  PutFlat({0, 0, 0}, "Custom/Prop", 0, kGray)->Material()->Set("_IllumColor", kRed);
  PutFlat({6, 0, 0}, "Custom/GUI/Prop", 0, kGray);
  float byDay = Brightness(Display::Picture(), {6, 0});
  EXPECT_GT(byDay, 0.45f);

  Surroundings::Current().equatorLight = Color::Black();
  Material::SetGlobal("_LampLuminance", 0.5f);
  Image picture = Display::Picture();
  // Red times the lamp luminance of 0.5, as no daylight is left to add to it.
  ExpectColor(picture, {-6, 0}, {0.5f, 0, 0, 1}, "the window");
  ExpectColor(picture, {0, 0}, Color::Black(), "the wall");
  EXPECT_NEAR(Brightness(picture, {6, 0}), byDay, 0.01f);

  camera->target = std::make_shared<RenderTexture>(200, 100);
  camera->background = Color::White().WithAlpha(0);
  camera->Draw();
  picture = camera->target->Read();
  // This is the wall that was black in the picture before. Drawn into a target of the camera's
  // own, it is as bright as by day, although the light is still that of the night.
  EXPECT_NEAR(Brightness(picture, {0, 0}), byDay, 0.01f) << "whatever its shader";
  // The background is white with an alpha of 0 and comes out as zero in all four parts. If the
  // white were kept, it would show at the edges when the picture is laid over something.
  EXPECT_EQ(ColorAt(picture, 0, 0), Color::Clear()) << "no white seam around it";
}

TEST_F(LookTest, TheColourOfALandLiesOnItsGroundAndOnNobodyThere) {
  constexpr Color kEmber{1, 0.5f, 0.25f, 1};
  LightEvenly();
  Surroundings::Current().landTint = kEmber;
  PutFlat({-6, 0, 0}, "Custom/Ground");
  PutFlat({0, 0, 0}, "Custom/Character");
  PutFlat({6, 0, 0}, "Custom/Water");
  Image picture = Display::Picture();
  // The squares are white, so a tint that is multiplied with them shows as exactly its own colour.
  ExpectColor(picture, {-6, 0}, kEmber, "the ground");
  ExpectColor(picture, {0, 0}, Color::White(), "somebody");
  ExpectColor(picture, {6, 0}, kEmber, "the water");
}

TEST_F(LookTest, TheWindBendsWhatIsMarked) {
  LightEvenly();
  PutFlat({0, 3, 0}, "Custom/Tree", 1, kGreen);
  PutFlat({0, -3, 0}, "Custom/Tree", 0, kGreen);
  Material::SetGlobal("_WindPower", 0.0f);  // has no effect here, because _WindSpeed already contains the power
  Material::SetGlobal("_WindSpeed", Material::Vector{40, 0});
  Image picture = Display::Picture();
  // The square ends at x = 2, so green at 2.5 means that the wind has pushed it to the right. The
  // lower square differs only in its mark and must leave that place empty.
  ExpectColor(picture, {2.5f, 3}, kGreen, "the leaves");
  ExpectColor(picture, {2.5f, -3}, Color::Black(), "the trunk");
}

TEST_F(LookTest, TexturesRepeatButTheShadeOfARoomDoesNot) {
  LightEvenly();
  auto wall = PutFlat({}, "Custom/Indoor")->Material();
  wall->Set("_MainTex", TextureOf(2, {kRed, kGreen}));
  // The square goes from -2 to 2, and two repeats of two colours make four stripes, each one unit
  // wide. The shade is not repeated and darkens the whole right half. At 0.5 the third stripe,
  // red, meets the gray half and gives 0.5 of red.
  wall->SetTextureScale("_MainTex", {2, 1});
  wall->Set("_OcclusionTex", TextureOf(2, {Color::White(), kGray}));
  Image picture = Display::Picture();
  ExpectColor(picture, {-1.5f, 0}, kRed, "the first stripe");
  ExpectColor(picture, {-0.5f, 0}, kGreen, "the second");
  ExpectColor(picture, {0.5f, 0}, {0.5f, 0, 0, 1}, "the third, in the shade");
}

TEST_F(LookTest, TexturesRunAndFacesChange) {
  LightEvenly();
  auto belt = PutFlat({-6, 0, 0}, "Custom/Prop - UVAnim")->Material();
  auto eyes = PutFlat({0, 0, 0}, "Custom/Character Face", 1)->Material();
  auto mouth = PutFlat({6, 0, 0}, "Custom/Character Face", 0.5f)->Material();
  for (auto& material : {belt, eyes, mouth}) {
    material->Set("_MainTex", TextureOf(2, {kRed, kGreen}));
    // Half of a texture with two colours is one whole colour, so the left half of a square changes
    // from red to green where the offset applies. It does for the mark of the eyes, 1, but not for
    // that of the mouth, 0.5.
    material->Set("_UVOffset", Material::Vector{0.5f, 0, 0, 0});
  }
  belt->Set("_SpeedX", 1.0f);
  Image picture = Display::Picture();
  ExpectColor(picture, {-1, 0}, kGreen, "other eyes");
  ExpectColor(picture, {5, 0}, kRed, "the same mouth");
  Color before = ColorAt(picture, 30, 50);
  // No material is changed between the two pictures, so the difference can come only from the time
  // that passes in the scene.
  Scenes::Run(0.5);
  EXPECT_NE(ColorAt(Display::Picture(), 30, 50), before);
}

TEST_F(LookTest, EyesKeepTheirColourOnAnySkin) {
  LightEvenly();
  auto face = PutFlat({}, "Custom/Character Face", 1)->Material();
  // The left half is opaque and the right half clear, so the eye covers the skin only on the left.
  // If the tint were applied to the eye too, green times red would give black there.
  face->Set("_SecondaryTex", TextureOf(2, {kGreen, Color::Clear()}));
  face->Set("_SkinTint", kRed);
  Image picture = Display::Picture();
  ExpectColor(picture, {-1, 0}, kGreen, "an eye");
  ExpectColor(picture, {1, 0}, kRed, "the skin around it");
}

TEST_F(LookTest, AGridShowsWhichCellsAreTakenAndLiesOnTheGround) {
  MeshBuilder builder;
  builder.Plane({8, 8});
  auto grid = Put(std::make_shared<Mesh>(builder.Take()), {0, 0.02f, 0}, Color::White(), "Custom/Grid")->Material();
  grid->SetRenderQueue(2000);  // drawn in the same queue as the ground
  // The ground comes after the grid and shares its queue, so neither of these puts the grid on
  // top.
  LookDownOnSunnyGround(kBlue);
  std::vector<Color> occupants(64, Color::White()), elements = occupants;
  // Turns a cell, counted from -4 to 3 in both directions, into an index from the top left:
  // cell(2, 1) is (3 - 1) * 8 + 2 + 4 = 22. Cells lie around whole numbers, so below 1.7 belongs
  // to the taken cell 2 and 1.3 to the free cell 1.
  auto cell = [](int x, int y) { return (3 - y) * 8 + x + 4; };
  occupants[cell(2, 1)] = kGray;
  elements[cell(-1, -2)] = kRed;
  grid->Set("_OccupantTex", TextureOf(8, occupants));
  grid->Set("_ElementTex", TextureOf(8, elements));
  Image picture = Display::Picture();
  ExpectColor(picture, {1.7f, 1.3f}, kGray, "taken");
  ExpectColor(picture, {1.3f, 1.3f}, Color::White(), "free beside it");
  ExpectColor(picture, {-1, -2}, kRed, "of fire");
}

TEST_F(LookTest, AMarkIsSeenWholeOnTheVerySurfaceThatItLiesOn) {
  LookDownOnSunnyGround(kBlue);
  camera->isOrthographic = false;
  camera->object->SetPosition({1.3f, 7, -6});
  camera->object->LookAt({});
  MeshBuilder builder;
  builder.Plane({37, 39});
  // Lies at the height of the ground itself, without the gap of 0.02 that the grid above has. Two
  // surfaces in one plane get depths that can differ by rounding, and then either may win from one
  // pixel to the next.
  Put(std::make_shared<Mesh>(builder.Take()), {}, kRed, "Custom/Grid");
  Image picture = Display::Picture();
  int covered = 0;
  for (float x = -5; x < 5; x += 0.1f) {
    // Counts the places that are not as bright as the middle, out of about 6000. An evenly covered
    // mark would pass as well, which is why the colour in the middle is checked afterwards.
    for (float y = -4; y < 2; y += 0.1f) covered += Brightness(picture, {x, y}) != Brightness(picture, {});
  }
  EXPECT_EQ(covered, 0);
  ExpectColor(picture, {}, kRed, "the mark");
}

TEST_F(LookTest, EachPieceHasItsOwnColourAtACornerThatTwoShare) {
  // Two triangles, each a piece of its own, share the corners 0 and 2. A colour stored once per
  // corner could be right for only one of the two pieces.
  MeshData square{.positions = {{-4, -4}, {-4, 4}, {4, 4}, {4, -4}}, .triangles = {{0, 1, 2}, {0, 2, 3}}};
  auto* renderer = Put(std::make_shared<Mesh>(square), {}, kRed);
  renderer->sharedMaterials.push_back(std::make_shared<Material>("Unlit/Color"));
  renderer->sharedMaterials[1]->Set("_Color", kGreen);
  // Moves the square, so that the colours must also hold when the corners are sent again for a new
  // place.
  for (float x : {0.0f, 2.0f, 4.0f}) {
    renderer->object->SetPosition({x, 0, 0});
    Image picture = Display::Picture();
    ExpectColor(picture, {x - 0.5f, 0.5f}, kRed, "the first");
    ExpectColor(picture, {x + 0.5f, -0.5f}, kGreen, "the second");
  }
}

TEST_F(LookTest, TheSceneBehindTheInterfaceHasSmoothEdges) {
  PutFlat({}, "Unlit/Color")->object->SetAngles({0, 0, 20});
  InterfaceBatch panel;
  panel.Add(nullptr, std::array<InterfaceVertex, 4>{{{{8, 3}, {}}, {{8, 4}, {}}, {{9, 4}, {}}, {{9, 3}, {}}}});
  Image picture = Display::Picture();
  // Black and white alone would give no parts between 20 and 235. Such values come from the edges
  // of the tilted square, where its white is mixed with the background.
  EXPECT_GT(std::ranges::count_if(picture.Pixels, [](int part) { return part > 20 && part < 235; }), 100);
}

TEST_F(LookTest, AHatIsSeenWhereItsBoneHasTakenIt) {
  auto* hat = PutWalker({});
  MeshData data = hat->mesh->Data();
  // The bind pose lifts the corners by 50 and the object is lowered by 50, so the hat appears at
  // the origin. The object itself is far below the view, and a check of its own place alone would
  // leave the hat out.
  data.bindPoses[0] = Matrix::FromParts({0, 50, 0}, {}, Vector3::One());
  hat->mesh->SetData(data);
  hat->object->SetPosition({0, -50, 0});
  EXPECT_GT(Brightness(Display::Picture(), {0, 0}), 0.2f);
}

}  // namespace
}  // namespace engine
