#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/people/Body.h"
#include "tools/asset-packer/stand-ins/people/Head.h"
#include "tools/asset-packer/stand-ins/people/Human.h"
#include "tools/asset-packer/stand-ins/people/Portrait.h"
#include "tools/asset-packer/stand-ins/people/Tools.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>

namespace standins {
namespace people {
namespace {

bool Covers(const Row& row, std::string_view socket) {
  std::vector<std::string> sockets = row.Texts("Sockets");
  return std::ranges::find(sockets, socket) != sockets.end();
}

Figure MakeSkeleton() {
  const Skeleton& skeleton = HumanSkeleton();
  Figure human{.Name = "Bone_human", .Parts = {skeleton.Objects()}};
  auto hang = [&](const std::string& bone, Figure node) {
    node.Position -= skeleton.PlaceOf(bone);
    human.Part(skeleton.PathOf(bone)).Add(std::move(node));
  };
  // The game gives this object the box by which a person is touched. The box is measured in hundredths, and its length
  // is along x.
  hang("Spine", {.Name = "Spine1", .Position = {0, 0.75f, 0}, .Rotation = {0, 0, 90}, .Scale = Vector3::One() * 0.01f});
  // The left socket is turned round, because the game also turns whatever the left hand holds.
  Vector3 socket = Vector3(skeleton.PlaceOf("RightHand").x, kFistHeight, 0) - kIntoTheFist;
  hang("RightHand", {.Name = "RightHand_root", .Position = socket});
  hang("LeftHand", {.Name = "LeftHand_root", .Position = {-socket.x, socket.y, 0}, .Rotation = {0, 180, 0}});
  return human;
}

Figure Skinned(std::string name, const Clay& shape, std::string material) {
  return {.Name = std::move(name), .Shape = shape, .Material = std::move(material), .Bones = HumanSkeleton()};
}

// Makes a template of clothes on the skeleton. The mark keeps the wearer's colour off the dyed parts.
Figure Worn(const std::string& name, const Wear& wear, const char* material = "Character") {
  Figure figure = Skinned(name, Clay(wear.Dyed).AllMarked(1).Add(wear.Tinted), material);
  if (!wear.Crest.IsEmpty()) {
    figure.Add(Skinned("LinkedHair", wear.Crest, material)).Components = "<CharacterLinkedHairType/>";
  }
  if (!wear.Light.IsEmpty()) figure.Add(Skinned("Light", wear.Light, "Mark"));
  return figure;
}

// Turns a worn thing for the shop, which shows it without a wearer, rolls it on its side and spins it about its origin.
// On a wearer only the bones count, so the thing's own object can lie in any way.
Figure ForTheShop(const std::string& name, Figure worn) {
  worn.Name = "Mesh";
  worn.Position = {0.72f, 0, 0.15f};
  worn.Rotation = {0, 0, 90};
  return {.Name = name, .Parts = {std::move(worn)}};
}

// A hat whose bobble swings on a bone that the hat brings along.
Figure MakeBobbleHat(const std::string& name, const Wear& hat) {
  const Vector3 head = HumanSkeleton().PlaceOf("Head"), joint(0, 1.56f, -0.12f), tip(0, 0.1f, -0.14f);
  std::vector<Skeleton::Bone> bones = HumanSkeleton().Bones();
  bones.push_back({"Bobble", "Head", joint});
  Clay bobble = Stick(joint, joint + tip, 0.02f, 0.02f, kCream).Add(Blob({0.17f, 0.17f, 0.17f}, joint + tip, kWhite));
  Figure figure = Worn(name, Wear(hat).Add({.Dyed = bobble.Follow("Bobble")}));
  figure.Bones = Skeleton(bones);
  figure.Components = R"(<ReplaceBones><bones><bone bone="Bobble" parent="Head"/></bones></ReplaceBones>)";
  figure.Add({.Name = "Bones", .Position = head}).Add({.Name = "Bobble", .Position = joint - head}).Components =
      fmt::format(R"(<SpringManager/> <SpringBone tip="{}" angleLimit="45"/>)", standins::Short(tip));
  return figure;
}

// Adds a tail that is not tied to its wearer's bones. It has a bone of its own, and clips that keep step with the
// wearer's.
void AddTail(Filler& filler, const Shelf& shelf, const std::string& name) {
  const Skeleton bones({{"Tail", "", {0, 0.5f, -0.12f}}});
  Figure tail = ForTheShop(name, Worn(name, MakeTail().Follow("Tail")));
  tail.Part("Mesh").Bones = bones;
  tail.Part("Mesh").BonesBelow = "..";
  tail.Add(bones.Objects());
  tail.Components = fmt::format(
      R"(<CharacterTail/> <TraitCharacterTail animSetName="AnimSet_tail" bundleNumber="{}"/>)", shelf.Number);
  filler.AddTemplate(shelf, tail);

  auto wag = [&](const char* clip, float seconds, float pitch) {
    Pose left = Pose().Turn("Tail", {pitch, 0, 12}), right = Pose().Turn("Tail", {pitch, 0, -12});
    return bones.Animate(clip, Clip::Wrap::Loop, {{0, left}, {seconds / 2, right}, {seconds, left}});
  };
  filler.AddTemplate(
      shelf,
      {.Name = "AnimSet_tail", .Clips = {wag("idle01", 2.4f, 0), wag("walk01", 0.8f, -10), wag("run01", 0.5f, -35)}},
      "Animations/");
}

Wear WearOf(const Row& row) {
  if (Covers(row, "Body")) return MakeOutfit(row.Name);
  if (Covers(row, "UpperBody")) return Covers(row, "LowerBody") ? MakeOutfit(row.Name) : MakeTop(row.Name);
  if (Covers(row, "LowerBody")) return MakeBottom(row.Name);
  if (Covers(row, "HeadAcc")) return MakeHat(row.Name);
  if (Covers(row, "Hair")) return MakeHair(row.Name);
  if (Covers(row, "Foot")) return Shoes(ColorOf(row.Name), ColorOf(row.Name), 0.18f);
  return MakeAccessory(row.Name);
}

// Adds a face's material and returns its name. The drawing lies over the skin, so that the eyes keep their colours on
// every skin.
std::string AddFaceMaterial(Filler& filler, const Shelf& shelf, const std::string& face, const FaceAtlas& atlas) {
  std::string name = "Faces/" + face + "_Atlas";
  filler.AddPicture(shelf, "Faces/Skin", [] { return engine::Image{1, 1, {0xFF, 0xFF, 0xFF, 0xFF}}; });
  filler.AddPicture(shelf, name, [=] { return PaintFace(face, atlas); });
  filler.AddFile(shelf, name + ".mat", [=] {
    return fmt::format(R"(<material shader="Custom/Character Face">
  <texture name="_MainTex" value="Faces/Skin"/> <texture name="_SecondaryTex" value="{}"/>
  <color name="_SkinTint" value="#{:06X}"/> <vector name="_UVOffset" value="0 0 0 0"/>
</material>
)",
                       name, kSkin);
  });
  return name;
}

void AddIcon(Filler& filler, const Shelf& shelf, const Row& row, Sitter sitter, Framing framing = {.yaw = 12}) {
  auto take = [sitter = std::move(sitter), framing] { return TakePortrait(sitter, framing); };
  // Rewards and tooltips look for the icons of faces and hair among those of the clothes.
  for (const Shelf& one : {shelf, Shelf("CharacterEquipment", shelf.Number)}) {
    filler.AddPicture(one, "Icons/" + row.Name, take);
  }
}

void AddFace(Filler& filler, const Row& row) {
  Shelf shelf("CharacterFaceParts", row.Number("BundleNumber"));
  if (row.Name.find("Manikin") != row.Name.npos) {
    Wear head{.Tinted = MakeHead(kOwnAtlas).AllMarked(0)};
    filler.AddTemplate(shelf, Worn(row.Name, head));
    return AddIcon(filler, shelf, row, {.Clothes = head});
  }
  Figure face{.Name = row.Name};
  face.Add(Skinned("off", MakeHead(kOwnAtlas), AddFaceMaterial(filler, shelf, row.Name, kOwnAtlas)));
  // The game hides one of these two heads when it sets the first expression.
  face.Add(Skinned("on", MakeHead(kEmotionAtlas), AddFaceMaterial(filler, shelf, "Emotions", kEmotionAtlas)));
  for (Figure& layer : face.Parts) layer.ReceivesShadows = false;  // shadows would look like dirt on a face
  filler.AddTemplate(shelf, face);
  AddIcon(filler, shelf, row, {.Face = row.Name}, {});
}

void AddHair(Filler& filler, const Row& row) {
  Shelf shelf("CharacterHairParts", row.Number("BundleNumber"));
  Wear hair = MakeHair(row.Name);
  filler.AddTemplate(shelf, Worn(row.Name, hair, "Hair"));
  AddIcon(filler, shelf, row, {.Hair = hair, .Face = "Plain"}, {.yaw = 35});
}

void AddTool(Filler& filler, const Shelf& shelf, const Row& row) {
  Figure tool = MakeTool(row.Name);
  filler.AddTemplate(shelf, tool);
  bool sprays = std::erase_if(tool.Parts, [](const Figure& part) { return part.Name == "FX_spray"; }) > 0;
  // In its icon a can stands upright; every other tool lies from corner to corner.
  Vector3 angles = sprays ? Vector3(0, -70, 0) : Vector3(-48, -66, -25);
  filler.AddIcon(shelf, "Icons/" + row.Name, Clay().AddTurned(tool.Whole(), {}, angles));
  if (!sprays) return;
  filler.AddPicture(shelf, "Tools/Spray", PaintSpray);
  filler.AddFile(shelf, "Tools/Spray.mat", [] {
    return R"(<material shader="Unlit/Transparent"><texture name="_MainTex" value="Tools/Spray"/></material>)";
  });
}

void AddEquipment(Filler& filler, const Row& row) {
  std::vector<std::string> sockets = row.Texts("Sockets");
  if (sockets == std::vector<std::string>{"Face"}) return AddFace(filler, row);
  if (sockets == std::vector<std::string>{"Hair"}) return AddHair(filler, row);
  Shelf shelf("CharacterEquipment", row.Number("BundleNumber"));
  if (Covers(row, "RightHand") || Covers(row, "LeftHand")) return AddTool(filler, shelf, row);

  Wear wear = WearOf(row);
  bool isOnTheBack = sockets == std::vector<std::string>{"BodyAcc"};
  if (row.Name.ends_with("Tail")) {
    AddTail(filler, shelf, row.Name);
  } else if (row.Name.ends_with("BobbleHat")) {
    filler.AddTemplate(shelf, MakeBobbleHat(row.Name, wear));
  } else {
    filler.AddTemplate(shelf, isOnTheBack ? ForTheShop(row.Name, Worn(row.Name, wear)) : Worn(row.Name, wear));
  }
  AddIcon(filler, shelf, row, {.Clothes = {.Dyed = wear.Dyed, .Light = wear.Light}},
          {.yaw = isOnTheBack ? 160.0f : 12, .pitch = Covers(row, "HeadAcc") ? 30.0f : 0});
}

// Makes the body that is shown until a character's clothes are loaded. It wears plain clothes, and is stiff because the
// game does not tie it to the skeleton. Its head is so small that a face which is loaded first covers it.
Figure MakeDefaultBody() {
  Wear wear = MakeTop("Plain").Add(MakeBottom("Plain"));
  wear.Tinted.Add(Blob({0.54f, 0.52f, 0.5f}, kHeadMiddle, kUntinted));
  Figure body = Worn("+Character", wear);
  body.Bones.reset();
  body.Layer = "Character";
  body.Components = "<TraitVisibility/>";
  return body;
}

int ColorIn(Filler& filler, const char* table, int id, const char* column, int otherwise) {
  nlohmann::json color =
      filler.Table(table).value(std::to_string(id), nlohmann::json::object()).value(column, nlohmann::json());
  return color.is_object() ? color.value("R", 0) << 16 | color.value("G", 0) << 8 | color.value("B", 0) : otherwise;
}

// Adds the portraits of a villager, in the clothes that the table names.
void AddVillager(Filler& filler, const Row& villager, const std::vector<Row>& equipment) {
  Sitter sitter{.Face = "Plain",
                .SkinColor = ColorIn(filler, "SkinColor", villager.Number("SkinColorID"), "BaseColor", kSkin),
                .HairColor = ColorIn(filler, "HairColor", villager.Number("HairColorID"), "ColorR", kDarkWood)};
  bool hidesCrest = false;
  for (const Row& row : equipment) {
    auto isWornAs = [&](const char* column) { return villager.Number(column) == row.Id; };
    if (isWornAs("Face")) sitter.Face = row.Name;
    if (isWornAs("Hair")) sitter.Hair = WearOf(row);
    if (isWornAs("Body") || isWornAs("HeadAcc") || isWornAs("BodyAcc")) sitter.Clothes.Add(WearOf(row));
    if (isWornAs("HeadAcc")) hidesCrest = row.Number("LinkedHairType") != 0;
  }
  if (hidesCrest) sitter.Hair.Crest = {};
  filler.AddPicture("GUITex", "NpcFace/" + villager.Name,
                    [=] { return TakePortrait(sitter, {.side = 192, .low = 0.72f, .yaw = 8}); });
  // The portrait for small places.
  filler.AddPicture("GUITex", "NpcFace/" + villager.Name + "_A",
                    [=] { return TakePortrait(sitter, {.side = 128, .low = 0.8f, .yaw = -8}); });
  filler.AddPicture("GUITex", "NpcIllu/" + villager.Name,
                    [=] { return TakePortrait(sitter, {.side = 384, .yaw = 12}); });
}

}  // namespace
}  // namespace people

void FillPeople(Filler& filler) {
  using namespace people;
  filler.AddTemplate("CharacterAnimation", MakeSkeleton());
  filler.AddTemplate("UtilityObject", MakeLantern());
  filler.AddTemplate("CharacterEquipment", MakeDefaultBody());
  std::vector<Row> equipment = filler.Rows("Equipment", "Name");
  for (const Row& row : equipment) AddEquipment(filler, row);
  for (const Row& row : filler.Rows("Npc", "Name")) AddVillager(filler, row, equipment);
}

}  // namespace standins
