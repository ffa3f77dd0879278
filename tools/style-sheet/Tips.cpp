/*
 * Paints landscapes and writes each as a PNG of its own, without a Sheet or an atlas. Every scene
 * starts with Sky and then adds hills, water, plants and buildings from far to near, since later
 * paint hides earlier paint. The Add helpers take a point of reference and a size, and all their
 * measures are multiples of that size. The two public functions go through lists of scene
 * functions and number the files by the order in those lists.
 */
#include "tools/style-sheet/Tips.h"

#include "engine/platform/files/Files.h"
#include "tools/style-sheet/Sheet.h"

#include <fmt/format.h>

// Each picture is 640 by 360 points. The lower third lies behind the tip.
namespace style {
namespace {

Picture Sky(const Color& top, const Color& bottom) {
  Picture picture(640, 360);
  // The box reaches 30 points past the picture at the sides and 20 above and below, so its own
  // edges are never seen.
  picture.Paint(Box({}, {700, 400}), top, bottom);
  return picture;
}

// The top is the height of the hill's highest point, so the centre lies one radius below it.
// Hill(-220, 40, 330) is centred at y = -290. A larger radius gives a flatter hill.
Shape Hill(float x, float top, float radius) { return Circle({x, top - radius}, radius); }

void AddCloud(Picture& picture, Vector2 place, float size) {
  // The parts are joined before they are painted. The colour is translucent, and separate parts
  // would show denser patches where they overlap. The box ends one size below the place, level
  // with the middle circle, and gives the cloud a flat base.
  Shape cloud = Circle(place, size) | Circle(place + Vector2(size * 1.1f, -size * 0.2f), size * 0.75f) |
                Circle(place - Vector2(size * 1.1f, size * 0.25f), size * 0.7f) |
                Box(place - Vector2(0, size * 0.65f), {size * 3.6f, size * 0.7f}, size * 0.35f);
  picture.Paint(cloud, Hex(0xFFFFFF, 0.85f));
}

void AddTree(Picture& picture, Vector2 foot, float size) {
  // The trunk runs from 0.1 sizes below the foot to 0.9 above it. The crown begins at 0.65 and
  // hides its upper end.
  picture.Paint(Box(foot + Vector2(0, size * 0.4f), {size * 0.22f, size}, size * 0.08f), Hex(0x8A5B35));
  Shape crown = Circle(foot + Vector2(0, size * 1.5f), size * 0.62f) |
                Circle(foot + Vector2(-size * 0.4f, size * 1.1f), size * 0.45f) |
                Circle(foot + Vector2(size * 0.4f, size * 1.1f), size * 0.45f);
  picture.Paint(crown, Hex(0x4E9A3A));
  // The lighter patch is a circle moved up and to the left, cut to the crown so that it cannot
  // spill into the sky.
  picture.Paint(crown & Circle(foot + Vector2(-size * 0.2f, size * 1.75f), size * 0.6f), Hex(0x69B84B));
}

void AddHouse(Picture& picture, Vector2 foot, float size, const Color& walls, const Color& windows) {
  // The foot is the middle of the lower edge of the walls, which end at 0.8 sizes. The roof starts
  // at 0.75, so no gap opens between them, and it juts out 0.15 sizes on each side.
  picture.Paint(Box(foot + Vector2(0, size * 0.4f), {size * 1.4f, size * 0.8f}, 1), walls);
  picture.Paint(Polygon({foot + Vector2(-size * 0.85f, size * 0.75f), foot + Vector2(size * 0.85f, size * 0.75f),
                         foot + Vector2(0, size * 1.4f)},
                        1.5f),
                Hex(0xC4573F));
  picture.Paint(Box(foot + Vector2(0, size * 0.26f), {size * 0.3f, size * 0.52f}, 1.5f), Hex(0x8A5B35));
  for (float side : {-0.42f, 0.42f}) {
    picture.Paint(Box(foot + Vector2(size * side, size * 0.45f), {size * 0.24f, size * 0.24f}, 1), windows);
  }
}

// Draws a lantern with its light on the water.
void AddLantern(Picture& picture, Vector2 foot, float size) {
  Vector2 lamp = foot + Vector2(0, size * 2);
  // Both glows come first, so that the post and the lamp stay sharp on top of them. The reflection
  // lies from 0.5 to 1.5 sizes below the foot.
  picture.PaintSoft(Circle(lamp, 2), Hex(0xFFC861, 0.55f), size * 1.6f);
  picture.PaintSoft(Box(foot - Vector2(0, size), {size * 0.2f, size}, 2), Hex(0xFFC861, 0.3f), size * 0.6f);
  picture.Paint(Line(foot, lamp, size * 0.12f), Hex(0x2A2338));
  picture.Paint(Box(lamp, {size * 0.5f, size * 0.7f}, size * 0.12f), Hex(0x2A2338));
  picture.Paint(Box(lamp, {size * 0.34f, size * 0.5f}, size * 0.08f), Hex(0xFFE9A8));
}

void AddFlower(Picture& picture, Vector2 head, float size, const Color& petals) {
  // The stem is twelve sizes long so that it reaches well below the head. The scene has to cover
  // its lower end with something nearer.
  picture.Paint(Line(head, head - Vector2(size * 0.2f, size * 12), size * 0.25f), Hex(0x4E9A3A));
  picture.Paint(Star(head, size * 1.25f, 8, 0.62f, size * 0.3f), petals);
  picture.Paint(Circle(head, size * 0.45f), Hex(0xFFD24F), Hex(0xF0A92C));
}

void AddBee(Picture& picture, Vector2 place, float size) {
  picture.Paint(Circle(place + Vector2(-size * 0.1f, size * 0.75f), size * 0.5f) |
                    Circle(place + Vector2(size * 0.5f, size * 0.7f), size * 0.4f),
                Hex(0xFFFFFF, 0.8f));
  // The corner radius is half the height, which makes the ends of the body round.
  Shape body = Box(place, {size * 2, size * 1.2f}, size * 0.6f);
  picture.Paint(body, Hex(0xFFC83D));
  for (float stripe : {-0.15f, 0.4f}) {
    // The stripes are taller than the body and are trimmed to its outline.
    picture.Paint(body & Box(place + Vector2(size * stripe, 0), {size * 0.28f, size * 2}), Hex(0x4A3320));
  }
  picture.Paint(Circle(place + Vector2(-size * 0.65f, size * 0.12f), size * 0.12f), Hex(0x4A3320));
}

Picture Evening() {
  Picture picture = Sky(Hex(0x26325E), Hex(0xFFB07A));
  for (Vector2 star : {Vector2{-250, 150}, {-180, 120}, {-90, 158}, {-20, 128}, {60, 165}, {260, 110}, {300, 160}}) {
    picture.Paint(Star(star, 4, 4, 1.2f), Hex(0xFFF6D8, 0.9f));
  }
  picture.PaintSoft(Circle({170, 120}, 24), Hex(0xFFF1C9, 0.5f), 40);
  picture.Paint(Circle({170, 120}, 24), Hex(0xFFF6DD));
  picture.Paint(Hill(-220, 40, 330) | Hill(120, 20, 420), Hex(0x5B5580));
  picture.Paint(Hill(280, 30, 220) | Hill(-60, 0, 300), Hex(0x443F68));
  AddHouse(picture, {-190, 20}, 30, Hex(0x6E5F7F), Hex(0xFFD67A));
  AddHouse(picture, {-120, 8}, 24, Hex(0x655877), Hex(0xFFD67A));
  // The water comes after the hills and ends them in a straight shore at y = -20.
  picture.Paint(Box({0, -130}, {700, 220}), Hex(0x5E6A9E), Hex(0x2A3560));
  // The reflection has to keep the x of the moon, 170, if the moon is moved.
  picture.PaintSoft(Box({170, -60}, {10, 60}, 4), Hex(0xFFF1C9, 0.35f), 16);
  // The feet stand at y = -28, 8 points below the shore line, so the reflections fall entirely on
  // water.
  for (float x : {-280.0f, -60.0f, 60.0f, 260.0f}) AddLantern(picture, {x, -28}, 26);
  return picture;
}

Picture Fields() {
  Picture picture = Sky(Hex(0x7CC8F0), Hex(0xF4FBFF));
  picture.PaintSoft(Circle({-220, 120}, 30), Hex(0xFFF0A8, 0.7f), 50);
  picture.Paint(Circle({-220, 120}, 28), Hex(0xFFE36B));
  AddCloud(picture, {-60, 130}, 16);
  AddCloud(picture, {180, 145}, 20);
  AddCloud(picture, {60, 95}, 11);
  picture.Paint(Hill(-200, 50, 360) | Hill(240, 60, 400), Hex(0xBFE08A));
  picture.Paint(Hill(20, 20, 700), Hex(0x93CC58));
  for (int row = -7; row <= 7; row++) {
    auto x = static_cast<float>(row);
    // The furrows spread towards the viewer: their upper ends are 16 points apart and their lower
    // ends 70. Row 7 runs from x = 142 to 530. They end at y = -190, just below the picture's edge
    // at -180.
    picture.Paint(Line({x * 16 + 30, -4}, {x * 70 + 40, -190}, 7), Hex(0x7DB445));
  }
  AddHouse(picture, {170, 14}, 52, Hex(0xFFF1DA), Hex(0x9ED4EE));
  AddTree(picture, {260, 10}, 40);
  AddTree(picture, {-250, 10}, 46);
  AddTree(picture, {-190, 14}, 32);
  return picture;
}

Picture Garden() {
  Picture picture = Sky(Hex(0x9ADCF5), Hex(0xFFFBEA));
  AddCloud(picture, {-200, 130}, 18);
  AddCloud(picture, {220, 110}, 14);
  picture.Paint(Hill(-120, 10, 520) | Hill(260, 30, 380), Hex(0xB5DE80));
  constexpr int kPetals[] = {0xF58BA8, 0xFFFFFF, 0xB18AE8, 0xFF9F6B};
  for (int flower = 0; flower < 12; flower++) {
    auto x = static_cast<float>(flower);
    // The remainder scatters the heights without random numbers, so every run gives the same
    // picture. The first flowers get 0, 37, 14 and 51. A taller flower is also larger, from 13 up
    // to 18.6 at height 56.
    float height = static_cast<float>(flower * 37 % 60);
    AddFlower(picture, {x * 54 - 300, height - 20}, 13 + height / 10, Hex(kPetals[flower % 4]));
  }
  // This near hill must follow the flowers, because it hides the lower ends of their stems.
  picture.Paint(Hill(60, -40, 800), Hex(0x8CC653));
  AddBee(picture, {-120, 90}, 13);
  AddBee(picture, {40, 120}, 10);
  AddBee(picture, {190, 75}, 12);
  return picture;
}

Picture Boat() {
  Picture picture = Sky(Hex(0x8CC8E8), Hex(0xFFE3C8));
  AddCloud(picture, {-230, 120}, 18);
  AddCloud(picture, {130, 150}, 14);
  picture.Paint(Hill(-260, 70, 260) | Hill(-60, 40, 380) | Hill(260, 80, 280), Hex(0x9FC9A0));
  picture.Paint(Hill(-330, 40, 150) | Hill(330, 30, 170), Hex(0x74B05E));
  AddTree(picture, {-290, 20}, 30);
  AddTree(picture, {280, 16}, 34);
  picture.Paint(Box({0, -120}, {700, 260}), Hex(0x79C5E4), Hex(0x3C93C4));
  for (int wave = 0; wave < 9; wave++) {
    // The remainders spread the waves in a fixed pattern. Wave 1 starts at x = 173 - 300 = -127
    // and y = -10 - 53 = -63. With the remainder below 70, no wave lies above -10 or below -79,
    // and the water begins at 10.
    Vector2 place{static_cast<float>(wave * 173 % 600 - 300), static_cast<float>(-10 - wave * 53 % 70)};
    picture.Paint(Line(place, place + Vector2(36, 0), 2.5f), Hex(0xFFFFFF, 0.35f));
  }
  // The hull is painted after the waves, so that none of them runs across it.
  picture.Paint(Polygon({{-60, -24}, {60, -24}, {42, -46}, {-42, -46}}, 4), Hex(0xB06B3B));
  picture.Paint(Line({0, -24}, {0, 92}, 4), Hex(0x7A4A28));
  picture.Paint(Polygon({{6, -12}, {6, 88}, {62, -8}}, 3), Hex(0xFFF6E3));
  picture.Paint(Polygon({{-6, -10}, {-6, 66}, {-42, -8}}, 3), Hex(0xF58B6B));
  return picture;
}

Picture Pond() {
  Picture picture = Sky(Hex(0xA5D8E6), Hex(0xFFF4D6));
  AddCloud(picture, {40, 125}, 16);
  picture.Paint(Hill(-180, 60, 420) | Hill(220, 45, 380), Hex(0xA9D486));
  // Trees farther from the middle are smaller: 36 at x = 120 and 32 at x = -240.
  for (float x : {-240.0f, -150.0f, 120.0f, 210.0f}) AddTree(picture, {x, 16}, 40 - std::abs(x) / 30);
  // The meadow reaches up to y = 20 and covers the feet of the trees, which stand at 16.
  picture.Paint(Box({0, -110}, {700, 260}), Hex(0x8CC653));
  // The corner radius of 75 is half the height, so the pond has fully round ends.
  picture.Paint(Box({0, -70}, {440, 150}, 75), Hex(0x86CFE0), Hex(0x3C93C4));
  for (Vector2 leaf : {Vector2{-90, -30}, {-50, -52}, {70, -24}, {110, -70}}) {
    picture.Paint(Box(leaf, {30, 12}, 6), Hex(0x4E9A3A));
    picture.Paint(Star(leaf + Vector2(0, 5), 8, 6, 4, 1), Hex(0xF8B9CC));
  }
  return picture;
}

Picture Neighbours() {
  Picture picture = Sky(Hex(0x7FB5EA), Hex(0xFFE0B8));
  AddCloud(picture, {-150, 120}, 15);
  AddCloud(picture, {170, 130}, 18);
  picture.Paint(Hill(0, 60, 520), Hex(0xBFE08A));
  for (float x : {-130.0f, -40.0f, 50.0f, 140.0f})
    AddHouse(picture, {x, 48 - x * x / 1000}, 32, Hex(0xFFF1DA), Hex(0xFFD67A));
  picture.Paint(Hill(-200, 0, 420) | Hill(240, -10, 420), Hex(0x93CC58));
  AddTree(picture, {-230, -10}, 44);
  AddTree(picture, {220, -20}, 48);
  // The path ends at y = -190, outside the picture, so its rounded end is not seen.
  picture.Paint(Path({{0, -30}, {-30, -70}, {20, -120}, {-10, -190}}, 26), Hex(0xE8D3AA));
  return picture;
}

}  // namespace

void WriteStoryBackgrounds(const std::string& folder) {
  int number = 0;
  for (auto* draw : {Evening, Fields, Garden, Boat, Pond, Neighbours}) {
    // The number is raised before it is used, so the files start at 01. Moving a scene within the
    // list renames its file.
    engine::Files::Write(fmt::format("{}/Bg{:02}-1_1024_1024.png", folder, ++number), draw().ToImage().EncodePng());
  }
}

void WriteTipPictures(const std::string& folder) {
  int number = 0;
  for (auto* draw : {Evening, Fields, Garden, Boat}) {
    engine::Files::Write(fmt::format("{}/Loading_Tip_{:02}.png", folder, ++number), draw().ToImage().EncodePng());
  }
  // After the loop the number equals the count of pictures, here 4, so the text follows the list
  // by itself. The doubled braces are how fmt writes a single one.
  engine::Files::Write(folder + "/tips.txt", fmt::format("{{\"MaxImageNumber\": \"{}\"}}\n", number));
}

}  // namespace style
