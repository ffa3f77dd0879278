#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/effects/Effects.h"
#include "tools/asset-packer/stand-ins/effects/Sheet.h"
#include "tools/asset-packer/stand-ins/effects/Vocabulary.h"
#include "tools/painting/Picture.h"

#include <fmt/format.h>

namespace standins::effects {
namespace {

using namespace painting;

// Signs are stickers that face the camera and are as bright by night as by day. Their pictures are 96 pixels square.
constexpr int kPoints = 96;
constexpr int kEdge = 0x6B4A32;

// Paints the shape with a dark line around it, and lighter at the top.
void Stick(Picture& picture, const Shape& shape, int color) {
  picture.Paint(Grow(shape, 2.6f), Paint(kEdge)).Paint(shape, Paint(Mix(color, kWhite, 0.5f)), Paint(color));
}

// Most signs stand in a balloon. Its middle is 6 pixels above that of the picture.
void Balloon(Picture& picture) {
  Stick(picture, Circle({0, 6}, 37) | Polygon({{-10, -26}, {10, -26}, {0, -42}}, 2), kCream);
}

void Exclamation(Picture& picture) {
  Stick(picture, Polygon({{-7, 36}, {7, 36}, {1.5f, -6}, {-1.5f, -6}}, 7) | Circle({0, -32}, 10.5f),
        Mix(kSunny, kOrange, 0.6f));
}

void Question(Picture& picture) {
  Shape hook =
      (Ring(Circle({0, 19}, 17), 14) - Box({-20, 0}, {40, 38})) | Circle({-17, 19}, 7) | Line({0, 2}, {0, -8}, 14);
  Stick(picture, hook | Circle({0, -32}, 10), kAzure);
}

void Talk(Picture& picture) {
  Stick(picture, Box({0, 6}, {82, 58}, 26) | Polygon({{-14, -20}, {8, -20}, {-8, -40}}, 2), kCream);
  picture.Paint(Circle({0, 6}, 6.5f) | Mirror(Circle({20, 6}, 6.5f), 0), Paint(kEdge));
}

void Coin(Picture& picture) {
  Stick(picture, Circle({}, 40), kGold);
  picture.Paint(Ring(Circle({}, 30), 4) | Star({0, -1}, 17, 5, 8, 2), Paint(Mix(kOrange, kEdge, 0.15f)));
}

void Experience(Picture& picture) {
  Stick(picture, Star({0, -3}, 38, 5, 18, 6), kAzure);
  picture.Paint(Line({-4, 14}, {0, 24}, 5), Paint(kWhite, 0.8f));
}

void Padlock(Picture& picture) {
  Stick(picture, Ring(Box({0, 10}, {38, 58}, 19), 10), kMetal);
  Stick(picture, Box({0, -15}, {68, 52}, 11), kGold);
  picture.Paint(Circle({0, -10}, 8) | Line({0, -12}, {0, -26}, 7), Paint(kEdge));
}

void Arrow(Picture& picture) {
  Stick(picture, Polygon({{0, -39}, {-30, -2}, {-11, -2}, {-11, 36}, {11, 36}, {11, -2}, {30, -2}}, 5), kOrange);
}

void Can(Picture& picture) {
  Stick(picture, Ring(Circle({22, 3}, 15), 6), kAzure);
  Stick(picture, Line({-8, -14}, {-31, 10}, 8) | Polygon({{-40, 8}, {-29, 20}, {-28, 8}}, 3), kAzure);
  Stick(picture, Box({5, -3}, {40, 44}, 8), kAzure);
  picture.Paint(Box({5, 7}, {40, 5}), Paint(kWhite, 0.7f));
}

void Hand(Picture& picture) {
  Balloon(picture);
  Stick(picture,
        Box({2, -3}, {29, 28}, 11) | Line({-9, -7}, {-22, 5}, 8) | Line({-8, 5}, {-11, 25}, 7) |
            Line({-1, 5}, {-1, 30}, 7) | Line({6, 5}, {9, 27}, 7) | Line({12.5f, 2}, {18, 19}, 7),
        kSkin);
}

void Heart(Picture& picture) {
  Balloon(picture);
  Stick(picture, Mirror(Circle({11, 13}, 13), 0) | Polygon({{-18, 6}, {18, 6}, {0, -14}}, 4), kRosy);
}

void Bowl(Picture& picture) {
  Balloon(picture);
  Stick(picture, Circle({0, 14}, 9) | Mirror(Circle({11, 9}, 8), 0), kWood);
  Stick(picture, Polygon({{-18, 4}, {18, 4}, {23, -10}, {-23, -10}}, 3), kRed);
}

void Gift(Picture& picture) {
  Balloon(picture);
  Stick(picture, Mirror(Line({3, 20}, {10, 25}, 9), 0), kSunny);
  Stick(picture, Box({0, -2}, {36, 28}, 3), kRosy);
  Stick(picture, Box({0, 13}, {43, 9}, 3), kRosy);
  picture.Paint(Box({0, 0.7f}, {8, 33.5f}), Paint(kSunny));
}

// Done and Working are shown at the corner of a helper's portrait.
void Done(Picture& picture) {
  Stick(picture, Circle({}, 42), kLeaf);
  picture.Paint(Path({{-19, 0}, {-6, -15}, {20, 16}}, 13), Paint(kWhite));
}
void Working(Picture& picture) {
  Stick(picture, Circle({}, 42), kOrange);
  picture.Paint(Path({{0, 24}, {0, 0}, {18, -10}}, 11), Paint(kWhite));
}

// A placeholder for a helper's portrait. The real one covers it and takes its outline.
engine::Image Nobody() {
  Picture picture(kPoints, kPoints);
  picture.Paint(Circle({}, 47), Paint(kGlass));
  return picture.Paint((Circle({0, 12}, 18) | Circle({0, -42}, 32)) & Circle({}, 47), Paint(kBlue)).ToImage();
}

constexpr Sheet::Cell kStickers[] = {{"Exclamation", Exclamation},
                                     {"Question", Question},
                                     {"Talk", Talk},
                                     {"Coin", Coin},
                                     {"Star", Experience},
                                     {"Padlock", Padlock},
                                     {"Arrow", Arrow},
                                     {"Can", Can},
                                     {"Hand", Hand},
                                     {"Heart", Heart},
                                     {"Bowl", Bowl},
                                     {"Gift", Gift},
                                     {"Frame", Balloon},
                                     {"Done", Done},
                                     {"Working", Working}};

void AddStickers(Filler& filler) {
  constexpr Sheet kSheet{"Signs", kPoints, kEdge, kStickers};
  kSheet.AddPicture(filler);
  kSheet.AddMaterials(filler, "Unlit/Transparent");
  filler.AddPicture("FX", "Signs/Nobody", Nobody);
  filler.AddFile("FX", "Signs/Portrait.mat", [] {
    return R"(<material shader="Unlit/Transparent"><texture name="_MainTex" value="Signs/Nobody"/></material>)";
  });
}

Figure Sticker(std::string name, std::string_view picture, float size, const Vector3& at = {}) {
  return {.Name = std::move(name),
          .Shape = Clay().Picture({size, size}, {}),
          .Material = fmt::format("Signs/{}", picture),
          .CastsShadows = false,
          .Position = at};
}

constexpr const char* kFacing = "<LookAtCamera/>";

// Returns a component that keeps this part hidden until the game shows it.
std::string ShowAndHide(const char* part) { return fmt::format(R"(<UIPropTweenShowHide target="{}"/>)", part); }

// Returns an object that the game shows and hides by its scale. In it, a sticker stands on its lower edge and bobs up
// and down.
Figure Bobbing(const char* holder, const char* picture, float size, float height) {
  Figure anim{.Name = "Anim", .Components = kFacing, .PlaysAtOnce = true};
  anim.Add(Sticker("Picture", picture, size, {0, size / 2, 0}));
  anim.Clips = {Clip("idle01", 1.4f, Clip::Wrap::Loop)
                    .Curve("Picture", "position.y", {{0, size / 2}, {0.7f, size * 0.62f}, {1.4f, size / 2}})};
  return {.Name = holder, .Position = {0, height, 0}, .Parts = {std::move(anim)}};
}

constexpr struct Sign {
  const char *name, *picture;
  float size, foot;    // foot: height of the lower edge above the sign's place
  float overHead = 0;  // height above the head of a person whom the sign follows
  const char* holder = "DRT";
  bool growsIn = false;  // the game shows and hides it
  bool isPart = true;    // the sign can be touched in place of the thing that it belongs to
} kSigns[] = {
    {"ICON_3D_ExclamationMarkA01", "Exclamation", 1, -0.4f, 2.1f},
    {"ICON_3D_QuestionMarkA01", "Question", 1, -0.4f, 2.1f},
    {"ICON_3D_TalkIconA01", "Talk", 1, -0.4f, 2.1f},
    {"ICON_3D_Coin", "Coin", 0.85f, -0.4f, 2.4f},
    {"ICON_3D_Star", "Star", 0.9f, -0.4f, 2.4f},
    {"ICON_3D_LockA01", "Padlock", 1, -0.4f},
    {"ICON_3D_LockA01_Big01", "Padlock", 1.7f, -0.7f},
    {"ICON_3D_TargetPosA01", "Arrow", 1.3f, 0.3f, 0, "DRT", false, false},
    // A visitor can help here.
    {"FieldDeco_BoxCell_SocialClick01", "Hand", 1.4f, -0.5f},
    {"FieldDeco_PA00_SocialClick01", "Hand", 1.2f, 0, 0, "Child", true},
    // A pet wants to be stroked, wants food, or can fetch something.
    {"PET_FX_Care01", "Heart", 1, 0, 0, "DRT", true},
    {"PET_FX_Hungry01", "Bowl", 0.55f, 0},
    {"PET_FX_AbilityAble", "Gift", 0.55f, 0},
};

// Makes the object that holds a sticker touchable. The sticker stands on the object.
void MakeTouchable(Figure& holder, float size) {
  holder.Layer = "Touchable";
  holder.Components +=
      fmt::format(R"(<SphereCollider center="0 {0} 0" radius="{0}" isTrigger="true"/>)", Short(size / 2));
}

Figure MakeSign(const Sign& sign) {
  Figure figure{.Name = sign.name, .Parts = {Bobbing(sign.holder, sign.picture, sign.size, sign.foot)}};
  if (sign.overHead > 0)
    figure.Components = fmt::format(R"(<AttachAsChild targetOffset="0 {} 0"/>)", Short(sign.overHead));
  if (sign.growsIn) figure.Components += ShowAndHide(sign.holder);
  if (sign.isPart) MakeTouchable(figure.Parts[0], sign.size);
  return figure;
}

// Returns a watering can over a crop or a tree that a visitor can water. With the clip "inject01" the can pours water.
Figure WateringCue(const char* name, float size, float foot) {
  constexpr float kLength = 4.8f, kFrom = 0.6f, kUntil = 3.8f;  // seconds
  Figure cue{.Name = name, .Components = ShowAndHide("DRT"), .Parts = {Bobbing("DRT", "Can", size, foot)}};
  MakeTouchable(cue.Parts[0], size);
  Figure& anim = cue.Part("DRT/Anim");
  Spray water = Drops().Flying(0.1f, 0.6f).Living(0.5f, 0.65f).Scaled(size).InBall(0.1f).Stream(30, kUntil - kFrom);
  anim.Add(water.At({size * 0.46f, size * 0.3f, 0}).Object("Water")).IsActive = false;
  anim.Clips.push_back(
      Clip("inject01", kLength)
          .Curve("Picture", "rotation.z", {{0, 0}, {kFrom, -42}, {1.6f, -32}, {2.7f, -44}, {kUntil, -36}, {4.3f, 0}})
          .Line("Water", "active",
                {{0, 0}, {kFrom - 0.01f, 0}, {kFrom, 1}, {kLength - 0.1f, 1}, {kLength - 0.09f, 0}}));
  return cue;
}

// Returns the sign with the portrait of a player who has helped here. The game sets the height of "DRT" and puts the
// portrait into "icon".
Figure Profile() {
  constexpr float kSize = 1.3f, kPoint = kSize / kPoints;
  Figure marks{.Name = "m", .Components = kFacing};
  marks.Add(Sticker("profile", "Frame", kSize, {0, kSize / 2, 0}));
  marks.Add(Sticker("icon", "Portrait", 66 * kPoint, {0, kSize / 2 + 6 * kPoint, 0.02f}));
  // These marks are nearer to the camera, so that they are drawn after the portrait.
  Vector3 corner(-28 * kPoint, kSize / 2 - 18 * kPoint, 0.12f);
  marks.Add(Sticker("mm_Done", "Done", 0.42f, corner)).IsActive = false;
  marks.Add(Sticker("mm_Ing", "Working", 0.42f, corner)).IsActive = false;
  Figure holder{.Name = "DRT", .Parts = {std::move(marks)}};
  MakeTouchable(holder, kSize);
  return {.Name = "ICON_3D_Profile",
          .Components =
              R"(<TraitTouchable/><UIPropProfile profile="DRT/m/profile" icon="DRT/m/icon"/>)" + ShowAndHide("DRT"),
          .Parts = {std::move(holder)}};
}

}  // namespace

void AddSigns(Filler& filler) {
  AddStickers(filler);
  for (const Sign& sign : kSigns) filler.AddTemplate("FX", MakeSign(sign));
  filler.AddTemplate("FX", WateringCue("P_FX_WaterClickA02_SocialClick01", 1, -0.2f));
  filler.AddTemplate("FX", WateringCue("P_FX_TreeSapClickA01", 1.3f, 3.2f));
  filler.AddTemplate("FX", Profile());
}

}  // namespace standins::effects
