/*
 * Checks worn pieces, the human skeleton, faces, tools and villagers against the design tables. An
 * item's number leads to its equipment row, the row to an "archive:name" string, and such strings,
 * joined by "&" to a skeleton, to an object that the showroom puts in the scene. Some tests then
 * inspect bones, bounds and components, while others compare pictures. The latter must call LookAt
 * before TakePicture, because it sets the screen size and adds the camera and light that the pixel
 * positions depend on.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/thrift/RecordType.h"
#include "game/characters/displays/Tools.h"
#include "game/design/Contents.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/traits/TraitVisibility.h"
#include "schema/design/Avatar.h"
#include "tests/assets/AssetsTest.h"

#include <set>

namespace {

using engine::Color;
using engine::Image;
using engine::SceneObject;
using engine::Vector3;
using nlohmann::json;

// Width and height in pixels of the screen that LookAt sets. The fixed row numbers of the
// expression test are counted in this size and would have to change with it.
constexpr int kSide = 128;

class PeopleTest : public AssetsTest {
 protected:
  // The whole socket list is compared, since json{"Hair"} is an array of one. A piece with a
  // second socket beside "Hair" therefore comes from the general equipment archive.
  static std::string ArchiveOf(const json& row) {
    if (row["Sockets"] == json{"Hair"}) return "characterhairparts";
    return row["Sockets"] == json{"Face"} ? "characterfaceparts" : "characterequipment";
  }
  std::string Piece(int id) const {
    const json& row = equipment.at(std::to_string(id));
    return ArchiveOf(row) + ":" + row["Name"].get<std::string>();
  }
  // The number 0 stands for "nothing worn" and adds no piece, so optional table columns can be
  // passed unchecked. An empty list gives the bare skeleton. Another number that is missing from
  // the table makes Piece throw.
  SceneObject* Dress(const std::vector<int>& ids) const {
    std::string exhibit = "characteranimation:Bone_human";
    for (int id : ids) exhibit += id ? "&" + Piece(id) : "";
    return showroom.Show(exhibit);
  }
  // Sets the tint on whatever the part draws, be it skin or cloth. The colour test relies on this:
  // clothes get the tint too and must not show it.
  static void Tint(SceneObject* part, const Color& color) {
    for (auto* renderer : part->GetComponentsInChildren<engine::Renderer>(true))
      renderer->Material()->Set("_SkinTint", color);
  }
  // Adds a camera that shows the scene from the front, from `height - reach` up to `height + reach`.
  static void LookAt(float height, float reach) {
    engine::Screen::SetSize(kSide, kSide);
    SceneObject* eye = SceneObject::New("Eye");
    // The camera stands on the positive z side and is turned round to look along negative z. This
    // puts positive x on the left of the picture, which is why ColorAt subtracts x.
    eye->SetPosition({0, height, 5});
    eye->SetAngles({0, 180, 0});
    auto* camera = eye->AddComponent<engine::Camera>();
    camera->isOrthographic = true;
    camera->orthographicSize = reach;
    camera->clear = engine::Camera::Clear::Color;
    eye->AddComponent<engine::Light>();
  }
  // Returns the colour at a place in a picture that was taken after LookAt(0.8, 0.8).
  static Vector3 ColorAt(const Image& picture, float x, float y) {
    // The 1.6 units in view fill 128 pixels, so a unit is 80 pixels and row 0 is at the top. For x
    // = 0 and y = 1.18 the column is 64 and the row is 33.6, cut to 33. Places outside the view
    // aren't caught: y = 0 would already give row 128, one past the end.
    int column = static_cast<int>((0.8f - x) / 1.6f * kSide), row = static_cast<int>((1.6f - y) / 1.6f * kSide);
    // A pixel takes four bytes. The fourth is left out, and the other three are scaled to the
    // range 0 to 1.
    const std::uint8_t* pixel = &picture.Pixels[(row * picture.Width + column) * 4];
    return Vector3(pixel[0], pixel[1], pixel[2]) / 255;
  }

  // Rows are keyed by the item's number written as text, hence the std::to_string and std::stoi
  // around lookups. Being const, the table can't gain a row or column through operator[].
  const json equipment = Table("Equipment");
};

TEST_F(PeopleTest, EverythingInTheTableHasAnIconAndIsWornWhereItsSocketsAre) {
  // For each socket, a height that must lie within its pieces.
  const std::map<std::string, float> heights = {{"Hair", 1.4f},      {"Face", 1.1f},       {"HeadAcc", 1.37f},
                                                {"UpperBody", 0.7f}, {"LowerBody", 0.05f}, {"Foot", 0.05f},
                                                {"BodyAcc", 0.7f},   {"Body", 0.05f}};
  for (auto& [id, row] : equipment.items()) {
    std::string name = row["Name"];
    SCOPED_TRACE(name);
    EXPECT_TRUE(showroom.Archive(ArchiveOf(row)).Load<engine::Texture>("Icons/" + name));
    auto* skinned = Dress({std::stoi(id)})->GetComponentInChildren<engine::SkinnedMeshRenderer>();
    for (std::string socket : row["Sockets"]) {
      // Things held in a hand may lack a skinned mesh, and they have no entry in heights, so at()
      // would throw for them.
      if (socket.ends_with("Hand")) continue;
      ASSERT_TRUE(skinned);
      // Skinning pairs each bone with the bind pose at the same index, so the two lists must be
      // equally long.
      EXPECT_EQ(skinned->bones.size(), skinned->mesh->Data().bindPoses.size());
      engine::Bounds bounds = skinned->mesh->LocalBounds();
      // The distance from the middle must be less than half the height. A hair piece from 1.2 to
      // 1.5 has its centre at 1.35 and an extent of 0.15, and 1.4 is just 0.05 away.
      EXPECT_LT(std::abs(heights.at(socket) - bounds.center.y), bounds.extents.y) << socket;
    }
  }
}

TEST_F(PeopleTest, ANewcomerCanTellAllThatIsOfferedApart) {
  const json offers = Table("AvatarMakeItem");
  std::map<std::string, std::set<std::vector<std::uint8_t>>> icons;  // by the gender that they are for
  // The key of an offer is also the number of the equipment that it offers.
  for (auto& [id, offer] : offers.items()) {
    const json& row = equipment.at(id);
    auto icon = showroom.Archive(ArchiveOf(row)).Load<engine::Texture>("Icons/" + row["Name"].get<std::string>());
    ASSERT_TRUE(icon) << row["Name"];
    // The insertion fails when an icon with the very same pixels is already in the set for that
    // gender. The same picture may still serve two genders.
    EXPECT_TRUE(icons[row["Gender"]].insert(icon->Pixels()).second) << row["Name"];
  }
}

TEST_F(PeopleTest, WhatTheCodeKnowsByNumberIsThere) {
  using namespace GameConfig::Contents;
  const struct {
    std::vector<int> ids;
    json sockets;
  } cases[] = {
      {{ItemRefID_Clamhoe, ItemRefID_Ax, ItemRefID_Stick, ItemRefID_Fishrod, ItemRefID_Pot, ItemRefID_PondFishingrod,
        ItemRefID_Saw, ItemRefID_Trowel, ItemRefID_Message, ItemRefID_Slingshot, ItemRefID_Pickaxe},
       {"RightHand"}},
      {{PartMaleHairRefId, PartFemaleHairRefId}, {"Hair"}},
      {{PartMaleFaceRefId, PartFemaleFaceRefId}, {"Face"}},
      // An outfit takes the place of a manikin's body only when both have the same sockets.
      {{PartMaleBodyRefId, PartFemaleBodyRefId}, {"UpperBody", "LowerBody", "Foot"}}};
  for (auto& c : cases) {
    // The lists must agree in length and order, not just share a socket.
    for (int id : c.ids) EXPECT_EQ(equipment.at(std::to_string(id))["Sockets"], c.sockets) << id;
  }
  EXPECT_TRUE(showroom.Show("characterequipment:+Character")->GetComponentInChildren<TraitVisibility>());
  EXPECT_TRUE(showroom.Show("utilityobject:Friend Character"));
  EXPECT_TRUE(showroom.Show("utilityobject:Lantern")->Find("LightMesh/SafeCollider"));
}

TEST_F(PeopleTest, ThePlayerWaitsAmongThePeopleOfTheTownWithALantern) {
  SceneObject* player = showroom.Show("utilityobject:Character Group")->Find("Player");
  // Ends the test if the child is missing, because the checks below dereference it.
  ASSERT_TRUE(player);
  EXPECT_EQ(player->Tag(), "Player");
  // Without both components, no door and no fence would notice the player.
  EXPECT_TRUE(player->GetComponent<engine::Collider>() && player->GetComponent<engine::RigidBody>());
  EXPECT_TRUE(player->Find("Lantern/LightMesh"));
}

TEST_F(PeopleTest, AllThatIsWornMovesWithTheSkeletonEvenWhatIsShownLater) {
  for (auto& [id, row] : equipment.items()) {
    // A mesh without bones would stay where it is while the skeleton moves. Tools that have no
    // skinned renderer pass, as the inner loop finds nothing to check.
    for (auto* skinned : Dress({std::stoi(id)})->GetComponentsInChildren<engine::SkinnedMeshRenderer>(true))
      EXPECT_FALSE(skinned->bones.empty()) << row["Name"] << " " << skinned->object->Name();
  }
}

TEST_F(PeopleTest, TheSkeletonSuitsTheMeasuresThatTheGameHasForIt) {
  SceneObject* human = Dress({});
  EXPECT_NEAR(human->Find("Hips")->Position().y, 0.49f, 1e-4);
  EXPECT_TRUE(GOHelper::FindChild(human, "Neck"));

  SceneObject* spine = GOHelper::FindChild(human, "Spine1");
  // Two opposite corners fix the scale, place and direction of this bone at once. Its local x runs
  // up the body at a hundredth of world size: -75.2 must land at height 0 and 74.8 at height 1.5,
  // so the bone itself sits at 0.752.
  Vector3 low = spine->PointToWorld({-75.2f, 35, -35}), high = spine->PointToWorld({74.8f, -35, 35});
  EXPECT_LT((low - Vector3(-0.35f, 0, -0.35f)).Length(), 0.01f);
  EXPECT_LT((high - Vector3(0.35f, 1.5f, 0.35f)).Length(), 0.01f);

  // The left hand needs a half turn more than the right one for the held thing to face the same
  // way.
  for (auto [hand, yaw] : {std::pair<std::string, float>{"RightHand", 0}, {"LeftHand", 180}}) {
    SceneObject* holder = SceneObject::New("Holder", GOHelper::FindChild(human, hand + "_root"));
    holder->SetLocalPosition({-0.075f, 0, 0});
    holder->SetLocalAngles({0, yaw, 0});
    // The middle of the fist is taken to be 0.045 below the hand's bone, and a holder shifted by
    // 0.075 along its root must end up there.
    Vector3 fist = GOHelper::FindChild(human, hand)->Position() - Vector3(0, 0.045f, 0);
    EXPECT_LT((holder->Position() - fist).Length(), 0.01f) << hand;
    // The forward direction has length 1, so this allows about 8 degrees of deviation from
    // positive z.
    EXPECT_GT(holder->Forward().z, 0.99f) << hand;
  }
}

TEST_F(PeopleTest, RodsBendAndLeaveACorkInTheWaterAlone) {
  using namespace GameConfig::Contents;
  EXPECT_EQ(Piece(ItemRefID_PondFishingrod), "characterequipment:fishrod2");
  // The flag tells whether the clip keeps the cork at the tip of the rod. Clips with false don't
  // bring it there.
  const std::pair<const char*, bool> clips[] = {
      {"fishidle01", true},     {"fishwalk01", true},   {"fishrun01", true},           {"fishcasting01", true},
      {"fishhold01", false},    {"fishshake01", false}, {"fishfight01", false},        {"fishlooping01", false},
      {"fishrelease01", false}, {"fishstrike01", true}, {"fishreleasestrike01", true}, {"fishnice01", true}};
  for (int id : {ItemRefID_Fishrod, ItemRefID_PondFishingrod}) {
    EXPECT_EQ(equipment[std::to_string(id)]["AnimSet"], "fishrod");
    for (auto [clip, holdsCork] : clips) {
      SCOPED_TRACE(clip);
      // A new rod is shown for each clip, so that the straight position below isn't taken from a
      // pose that the previous clip left behind.
      SceneObject* rod = showroom.Show(Piece(id));
      SceneObject *tip = GOHelper::FindChild(rod, "fishrodhelp"), *cork = GOHelper::FindChild(rod, "cork_helper");
      ASSERT_TRUE(tip && cork && GOHelper::FindChild(rod, "line")->GetComponent<engine::LineRenderer>());
      Vector3 straight = tip->Position();
      // Puts the cork far off before the clip plays. If it is within 0.2 of the tip afterwards,
      // the clip must have moved it there.
      cork->SetLocalPosition({0, 0, 9});
      auto* animation = rod->GetComponent<engine::Animation>();
      ASSERT_TRUE(animation->Play(clip));
      // The time is set after Play, and Sample then applies that moment's pose at once, without
      // any frame having to pass.
      animation->State(clip)->time = 0.15f;
      animation->Sample();
      EXPECT_GT((tip->Position() - straight).Length(), 0.01f);
      EXPECT_EQ((cork->Position() - tip->Position()).Length() < 0.2f, holdsCork);
    }
  }
}

TEST_F(PeopleTest, TheWateringCanSpraysOnlyBetweenItsFirstFrameAndItsLast) {
  SceneObject* can = showroom.Show(Piece(GameConfig::Contents::ItemRefID_Pot), {}, 90);
  SceneObject* spray = can->Find("FX_spray");
  LookAt(0, 1);
  ASSERT_TRUE(spray);
  spray->SetActive(false);
  // The picture without spray is the measure for the cases below, so it is taken while the spray
  // is inactive. Neither the can nor the camera may move after it.
  Image dry = TakePicture("can");
  spray->SetActive(true);
  const struct {
    engine::Vector2 offset;
    bool sprays;
  } cases[] = {
      {{0, 0}, false}, {{0, 0.125f}, false}, {{0.5f, 0.5f}, false}, {{0.375f, 1}, true}, {{0.375f, 0.5f}, true}};
  for (auto& c : cases) {
    spray->GetComponent<engine::Renderer>()->Material()->SetTextureOffset("_MainTex", c.offset);
    // A single differing byte counts as spraying.
    EXPECT_EQ(TakePicture("can").Pixels != dry.Pixels, c.sprays) << c.offset.x << " " << c.offset.y;
  }
}

TEST_F(PeopleTest, TheWateringCanHearsWhenToSpray) {
  SceneObject* can = showroom.Show(Piece(GameConfig::Contents::ItemRefID_Pot));
  EXPECT_TRUE(can->GetComponent<Pot>());
  EXPECT_TRUE(can->Find("FX_spray"));
}

TEST_F(PeopleTest, WhatIsWornOnTheBackStandsUprightWhenAShopRollsItOver) {
  for (const json& row : equipment) {
    // Leaves out pieces that take up another socket besides the back.
    if (row["Sockets"] != json{"BodyAcc"}) continue;
    SceneObject* goods = showroom.Show("characterequipment:" + row["Name"].get<std::string>());
    goods->SetLocalAngles({0, 0, -90});
    auto* skinned = goods->GetComponentInChildren<engine::SkinnedMeshRenderer>();
    EXPECT_LT(skinned->object->PointToWorld(skinned->mesh->LocalBounds().center).Length(), 0.15f) << row["Name"];
    // The world direction of the mesh's own y axis must point up although its root lies on its
    // side, so the object that carries the mesh has to bring a turn that cancels the roll.
    EXPECT_GT((skinned->object->PointToWorld({0, 1, 0}) - skinned->object->Position()).y, 0.99f) << row["Name"];
  }
}

TEST_F(PeopleTest, SkinAndHairTakeTheirColoursAndClothesKeepTheirOwn) {
  SceneObject* human = Dress({2, 100007, 100002, 100003});
  LookAt(0.8f, 0.8f);
  Image before = TakePicture("person");
  // Hair is tinted blue and the rest green, clothes included. Different colours show that hair and
  // skin each follow their own tint.
  for (SceneObject* part : human->Children())
    Tint(part, part->Name() == "Wear_HairBraid" ? Color{0, 0, 1, 1} : Color{0, 1, 0, 1});
  Image after = TakePicture("person-tinted");

  const struct {
    const char* what;
    float x, y;
  } skin[] = {{"cheek", 0.25f, 1.06f},
              {"between the eyes", 0, 1.18f},
              {"beside the mouth", 0.055f, 0.98f},
              {"hand", 0.205f, 0.45f},
              {"knee", 0.08f, 0.24f}},
    clothes[] = {{"blouse", 0.07f, 0.68f}, {"skirt", 0, 0.45f}, {"shoe", 0.08f, 0.05f}};
  for (auto& c : skin) {
    Vector3 color = ColorAt(after, c.x, c.y);
    EXPECT_GT(color.y, color.x + 0.3f) << c.what;
  }
  // Clothes must match exactly, whereas skin and hair need a lead of just 0.3 over red, which
  // leaves room for shading.
  for (auto& c : clothes) EXPECT_EQ(ColorAt(after, c.x, c.y), ColorAt(before, c.x, c.y)) << c.what;
  EXPECT_GT(ColorAt(after, 0, 1.42f).z, ColorAt(after, 0, 1.42f).x + 0.3f);
}

TEST_F(PeopleTest, EveryExpressionHasARowAndItsCellsShowEyesAndAMouth) {
  const json table = Table("FacialExpr");
  std::set<std::string> shared;
  for (const json& row : table) {
    // Rows with reference 0 hold expressions that faces share. The other rows belong to one face,
    // which they name.
    if (row["ReferenceID"] == 0) shared.insert(row["ExprID"].get<std::string>());
  }
  for (auto& member : Kivra::Blueprint::kFacialExpressionsNames.members) {
    // The member with value 0 is looked up as "Idle" and not under its own name.
    EXPECT_TRUE(shared.contains(member.value ? std::string(member.name) : "Idle")) << member.name;
  }

  // Shows heights 0.95 to 1.35, which makes 320 pixels to a unit.
  LookAt(1.15f, 0.2f);
  std::map<std::vector<std::uint8_t>, std::string> seen;
  for (const json& row : table) {
    bool isOwn = row["ReferenceID"] != 0;
    std::string face = isOwn ? row["Name"].get<std::string>() : "Wear_FacePlain~on~off";
    SceneObject* human = showroom.Show("characteranimation:Bone_human&characterfaceparts:" + face);
    auto material = GOHelper::FindChild(human, isOwn ? "off" : "on")->GetComponent<engine::Renderer>()->Material();
    int side = isOwn ? 256 : 512;
    auto part = [&](int points) { return static_cast<float>(points) / static_cast<float>(side); };
    for (int eyes : row["EyeIndexes"]) {
      for (int mouth : row["MouthIndexes"]) {
        std::string cells = face + " " + std::to_string(eyes) + " " + std::to_string(mouth);
        // Cells are numbered down a column, then on to the next. With side 512, eyes 9 are in
        // column 9 / 8 = 1 and row 9 % 8 = 1, giving 102/512 and -64/512. Mouth 17 is in column 1
        // and row 1 of its own grid of 16 rows, giving 52/512 and -32/512. With side 256 an eye
        // column has 4 rows.
        material->Set("_UVOffset",
                      engine::Material::Vector{part(eyes / (side / 64) * 102), -part(eyes % (side / 64) * 64),
                                               part(mouth / 16 * 52), -part(mouth % 16 * 32)});
        Image picture = TakePicture("face-" + row["ExprID"].get<std::string>() + (isOwn ? face : ""));
        auto darkBetween = [&](int top, int bottom) {
          int count = 0;
          // Looks at the green byte of each pixel in the rows from top up to, but not including,
          // bottom.
          for (int i = top * kSide; i < bottom * kSide; i++) count += picture.Pixels[i * 4 + 1] < 100;
          return count;
        };
        // Rows 45 to 89 show heights of about 1.07 to 1.21, where the eyes are, and rows 97 to 121
        // show about 0.97 to 1.05, where the mouth is.
        EXPECT_GT(darkBetween(45, 90), 100) << cells;
        EXPECT_GT(darkBetween(97, 122), 20) << cells;
        if (isOwn) continue;
        // try_emplace keeps the first entry for a picture. Two expressions may use the same cells,
        // but when different cells give the same picture, the failure prints both.
        EXPECT_EQ(seen.try_emplace(picture.Pixels, cells).first->second, cells);
      }
    }
    // The next face appears in the same place, so this one would otherwise be in its picture.
    human->DestroyNow();
  }
}

TEST_F(PeopleTest, VillagersAreLightToDrawAndToldApartByTheirPortraits) {
  // One set serves both folders, so a small portrait may not equal a large one either.
  std::set<std::vector<std::uint8_t>> portraits;
  for (const json& row : Table("Npc")) {
    std::string name = row["Name"];
    SCOPED_TRACE(name);
    EXPECT_TRUE(showroom.Show("characteranimation:Bone_" + row["BoneName"].get<std::string>()));
    std::size_t corners = 0;
    // A villager without a "BodyAcc" column gets 0 here, which Dress skips.
    SceneObject* human = Dress({row["Hair"], row["Face"], row["Body"], row["HeadAcc"], row.value("BodyAcc", 0)});
    for (auto* skinned : human->GetComponentsInChildren<engine::SkinnedMeshRenderer>())
      corners += skinned->mesh->Data().triangles[0].size();
    // Three corners make a triangle, so a dressed villager may have up to 3600 triangles.
    EXPECT_LE(corners / 3, 3600u);
    for (const char* folder : {"NpcFace/", "NpcIllu/"}) {
      auto portrait = showroom.Archive("guitex").Load<engine::Texture>(folder + name);
      ASSERT_TRUE(portrait);
      EXPECT_TRUE(portraits.insert(portrait->Pixels()).second);
    }
  }
}

}  // namespace
