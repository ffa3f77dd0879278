/*
 * Checks the packed models of animals, gem rocks and shellfish against what the game needs of
 * them. The table kSorts says which clips and children a sort of animal must have; ForEachAnimal
 * shows the models one at a time and hands each to the check of a test. Movement is measured by
 * SkinAt, which poses a clip at a chosen moment and returns the corners of the skin, and by
 * Difference, which compares two such poses. The touch check sends its ray down through the
 * origin, so a model must be gone before the next one is tested for touch.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/Physics.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/foundation/LayerDef.h"
#include "game/world/helpers/GOHelper.h"
#include "tests/assets/AssetsTest.h"

#include <algorithm>

using engine::Animation;
using engine::SceneObject;
using engine::Vector3;
using Names = std::vector<std::string>;

namespace {

// What the game expects of the models of one sort of animal.
struct Sort {
  // Null if left out, as in the entry for Gonzales; then only `others` are shown.
  const char* table;  // the table whose rows name the models
  // Complete names with their archive, added after the rows of the table.
  Names others = {};
  // If it is empty, the Animation has to be on the model itself.
  const char* animated = "";  // name of the child that has the clips
  // Clips in `loops` must have the wrap mode Loop and those in `onces` must not. `children` are
  // paths from the root of the model.
  Names loops, onces = {}, children;
  Names atAnyDepth = {};
  // `isTouchable` is compared both ways: if it is false, the ray has to miss. `swims` lifts the
  // limit on how far the skin may sink below the ground.
  bool isTouchable = true, swims = false;
};

const Names kPetPlaces = {"Bip001", "FX_position/PET_FX_AbilityToUse01_position", "FX_position/PET_FX_Trail01_position",
                          "FX_position/PET_FX_Power01_position"};
const Names kPetParts = {"Bip001 Spine", "Bip001 Head", "Eyes"};
const Sort kSorts[] = {
    {.table = "Livestock",
     .animated = "Model",
     .loops = {"idle01", "walk01", "hungry01", "produce01"},
     .onces = {"complete01"},
     .children = {"powder_effect"}},
    {.table = "Animal", .loops = {"idle01", "idle02", "walk01", "runaway02"}},
    {.table = "Pet",
     .loops = {"idle01", "idle02", "walk01", "run01", "eat01", "sleep01"},
     .onces = {"sleep01_start", "sleep01_end", "skill01"},
     .children = kPetPlaces,
     .atAnyDepth = kPetParts},
    {.table = "ElfSize",
     .others = {"animal_108:CP_005_011_08"},
     .loops = {"idle01", "idle02", "walk01", "run01"},
     .onces = {"skill01"},
     .children = kPetPlaces,
     .atAnyDepth = kPetParts},
    {.table = "Fish",
     .loops = {"idle01", "walk01", "catch01"},
     .children = {"bone_fish0"},
     .isTouchable = false,
     .swims = true},
    {.others = {"animal:Gonzales"},
     .loops = {"idle01"},
     .onces = {"idle02_random", "idle03_random", "alarm01", "flyout"},
     .children = {"Bip001"},
     .isTouchable = false},
};

class AnimalsTest : public AssetsTest {
 protected:
  // Turns the rows of a table into names for the showroom: a row with the Name "Pig" gives
  // "animal:Pig". If the rows are not objects, their keys are the names. Rows without a name are
  // skipped, and a name that several rows share is listed once.
  static Names Exhibits(const std::string& archive, const char* table) {
    Names exhibits;
    // items() only refers to the table, so the table needs a variable that outlives the loop.
    nlohmann::json rows = Table(table);
    for (auto& [key, row] : rows.items()) {
      std::string name = row.is_object() ? row.at("Name").get<std::string>() : key;
      if (!name.empty() && std::ranges::count(exhibits, archive + ":" + name) == 0)
        exhibits.push_back(archive + ":" + name);
    }
    // Without this, a test that loops over the names of an empty table would pass without checking
    // a thing.
    EXPECT_FALSE(exhibits.empty()) << table;
    return exhibits;
  }

  // The ASSERT in here ends the whole walk at the first model without an Animation. An ASSERT
  // inside `check` only leaves that call, so the model is still destroyed and the next one gets
  // its turn.
  template <class Check>
  void ForEachAnimal(Check check) {
    for (const Sort& sort : kSorts) {
      Names exhibits = sort.table ? Exhibits("animal", sort.table) : Names();
      exhibits.insert(exhibits.end(), sort.others.begin(), sort.others.end());
      for (const std::string& exhibit : exhibits) {
        SCOPED_TRACE(exhibit);
        SceneObject* model = showroom.Show(exhibit);
        SceneObject* animated = *sort.animated ? model->Find(sort.animated) : model;
        ASSERT_TRUE(animated && animated->GetComponent<Animation>());
        check(sort, *model, *animated->GetComponent<Animation>());
        // A model left at the origin could catch the ray that is meant for the next one.
        model->DestroyNow();
      }
    }
  }

  // Returns where the corners of the model's skin are, `seconds` into the clip.
  static std::vector<Vector3> SkinAt(Animation& animation, const std::string& clip, float seconds) {
    // The pose is taken at once, without running the scene: the time is set by hand, and Sample
    // has to come before the bones are read.
    animation.Play(clip);
    animation.State(clip)->time = seconds;
    animation.Sample();
    auto* skin = animation.object->GetComponentInChildren<engine::SkinnedMeshRenderer>();
    const engine::MeshData& data = skin->mesh->Data();
    std::vector<Vector3> corners;
    for (std::size_t i = 0; i < data.positions.size(); i++) {
      // Only the first bone of a corner counts, so the place is exact where one bone holds the
      // corner and an approximation where several share it. The bind pose takes the corner into
      // the space of the bone, and the bone takes it into the world.
      int bone = data.weights[i].bones[0];
      corners.push_back(skin->bones[bone]->PointToWorld(data.bindPoses[bone].Point(data.positions[i])));
    }
    return corners;
  }

  // Returns the longest way that any corner has moved between two poses. `other` needs at least as
  // many corners as `one`, in the same order.
  static float Difference(const std::vector<Vector3>& one, const std::vector<Vector3>& other) {
    float most = 0;
    for (std::size_t i = 0; i < one.size(); i++) most = std::max(most, Distance(one[i], other[i]));
    return most;
  }

  // The ray starts 5 above the origin and goes 10 straight down, so it ends at a height of -5. It
  // sees only the layers in the mask for touches.
  static bool CanBeTouched() { return !!engine::Physics::Raycast({{0, 5, 0}, {0, -1, 0}}, 10, LayerDef::maskForTouch); }
};

TEST_F(AnimalsTest, EachHasWhatTheGameLooksUpAndIsSmallAndCheap) {
  ForEachAnimal([](const Sort& sort, SceneObject& model, Animation&) {
    for (const std::string& child : sort.children) EXPECT_TRUE(model.Find(child)) << child;
    for (const std::string& name : sort.atAnyDepth) EXPECT_TRUE(GOHelper::FindChild(&model, name)) << name;
    EXPECT_EQ(CanBeTouched(), sort.isTouchable);
    auto skins = model.GetComponentsInChildren<engine::SkinnedMeshRenderer>();
    ASSERT_EQ(skins.size(), 1u);
    // Three indices make a triangle, so up to 3900 indices pass.
    EXPECT_LE(skins[0]->mesh->Data().triangles[0].size() / 3, 1300u);
    // Extents are half of the size. The lower limit on the diagonal catches a model that has
    // shrunk to almost nothing.
    Vector3 size = skins[0]->mesh->LocalBounds().extents * 2;
    EXPECT_TRUE(size.x < 1.1f && size.y < 1.5f && size.z < 1.7f && size.Length() > 0.5f);
  });
}

TEST_F(AnimalsTest, ClipsMoveThemAboveTheGroundAndLoopWithoutAJerk) {
  ForEachAnimal([](const Sort& sort, SceneObject&, Animation& animation) {
    // The lists are visited by address, so that comparing `clips` with &sort.loops tells which of
    // the two is at hand.
    for (const Names* clips : {&sort.loops, &sort.onces}) {
      for (const std::string& clip : *clips) {
        SCOPED_TRACE(clip);
        ASSERT_TRUE(animation.State(clip));
        bool loops = clips == &sort.loops;
        EXPECT_EQ(animation.State(clip)->Clip()->Wrap() == engine::WrapMode::Loop, loops);
        float length = animation.State(clip)->Length(), moved = 0, lowest = 0;
        auto first = SkinAt(animation, clip, 0);
        // Takes twelve poses, at 0, 0.09 and so on up to 0.99 of the length. `lowest` starts at 0,
        // so it stays 0 for a skin that never dips below the ground.
        for (float part = 0; part < 1; part += 0.09f) {
          auto skin = SkinAt(animation, clip, part * length);
          moved = std::max(moved, Difference(first, skin));
          lowest = std::min(lowest, std::ranges::min(skin, {}, &Vector3::y).y);
        }
        EXPECT_GT(moved, 0.015f);
        // A hungry cow lies down, and her udder sinks into the ground.
        float deepest = clip == "hungry01" ? -0.16f : -0.07f;
        EXPECT_TRUE(sort.swims || lowest > deepest) << lowest;
        // At its full length a looping clip is back at its start, and the first pose would be
        // compared with itself. Just before the end, a jump between the last and the first pose
        // still shows. Clips that play once may end anywhere.
        EXPECT_TRUE(!loops || Difference(first, SkinAt(animation, clip, length * 0.9999f)) < 0.01f);
      }
    }
  });
}

TEST_F(AnimalsTest, RowsHaveTheirSetsOfClipsAndTheirIcons) {
  struct {
    const char *table, *setColumn, *setPrefix, *iconArchive, *iconFolder;
  } cases[] = {{"Livestock", "BoneName", "Animations/", "guitexitem", ""},
               {"Animal", "BoneName", "Animations/", nullptr, nullptr},
               {"Pet", "BoneName", "Animations/", "animal", "Icons/"},
               {"Fish", "Name", "Animations/AnimSet_", "animal", "Icons/"}};
  for (auto& c : cases) {
    for (auto& row : Table(c.table)) {
      std::string name = row.at("Name");
      // The path is the prefix and the value of the column: a fish with the Name "A" needs
      // "Animations/AnimSet_A".
      auto set =
          showroom.Archive("animal").Load<engine::Template>(c.setPrefix + row.at(c.setColumn).get<std::string>());
      ASSERT_TRUE(set) << name;
      EXPECT_TRUE(set->Root().GetComponent<Animation>()->State("walk01")) << name;
      // Where there is no archive for icons, the folder is null too, so the first half must be
      // tested before the path is put together.
      EXPECT_TRUE(!c.iconArchive || showroom.Archive(c.iconArchive).Load<engine::Texture>(c.iconFolder + name)) << name;
    }
  }
  for (const char* holder : {"animal:+Animal", "animal:+Fish", "prop:+Beach"})
    EXPECT_TRUE(showroom.Show(holder)->Find("default")) << holder;
}

TEST_F(AnimalsTest, LivestockShowTheirProductOnlyWhileItIsReadyAndGlitterOnlyWhenTold) {
  nlohmann::json glitters = ReadJson("assets/data/LuckyPowderEffect.json");
  for (const std::string& exhibit : Exhibits("animal", "Livestock")) {
    SCOPED_TRACE(exhibit);
    SceneObject* model = showroom.Show(exhibit);
    for (std::string clip : {"idle01", "produce01", "complete01", "hungry01"}) {
      // The clips follow each other on one model, so the product has to appear for produce01 and
      // then vanish again for complete01. The half second gives the change of clips time to take
      // effect.
      model->Find("Model")->GetComponent<Animation>()->CrossFade(clip);
      engine::Scenes::Run(0.5f);
      EXPECT_EQ(model->Find("Model/Product")->IsActive(), clip == "produce01") << clip;
    }
    // The effects are still switched off here; the loop below finds them by their paths and turns
    // them on.
    EXPECT_FALSE(model->GetComponentInChildren<engine::ParticleSystem>());
    for (auto& glitter : glitters) {
      // dump() writes a number as plain digits, so 3 leads to "Powder_effect_3". A string would
      // keep its quotes and match no child.
      SceneObject* effect = model->Find("powder_effect/Powder_effect_" + glitter.at("Effects").dump());
      ASSERT_TRUE(effect);
      EXPECT_GT(glitter.at("Min"), 0) << "it would be on without any powder";
      effect->SetActive(true);
      EXPECT_TRUE(effect->GetComponent<engine::ParticleSystem>()->IsPlaying());
    }
  }
}

TEST_F(AnimalsTest, APigsLegsRestWhileTheGameLetsItStand) {
  SceneObject* pig = showroom.Show("animal:Animal_Pig")->Find("Model");
  struct {
    float seconds;
    bool steps;
  } cases[] = {{0.1f, true}, {0.67f, true}, {0.9f, false}, {1.4f, false}, {1.9f, false}, {2.1f, true}};
  for (auto& c : cases) {
    // Called only to pose the pig; the corners are not needed. The leg counts as stepping if it is
    // turned more than 10 degrees from straight ahead.
    SkinAt(*pig->GetComponent<Animation>(), "walk01", c.seconds);
    EXPECT_EQ(Angle(pig->Find("Bip001/Bip001 L Hindleg")->Forward(), Vector3::Forward()) > 10, c.steps) << c.seconds;
  }
}

TEST_F(AnimalsTest, FishCanBeTintedAndFadedThroughTheirHolder) {
  for (const std::string& exhibit : Exhibits("animal", "Fish")) {
    SceneObject* holder = showroom.Show("animal:+Fish&" + exhibit);
    auto* renderer = holder->GetComponentInChildren<engine::Renderer>();
    for (const char* value : {"_BaseColor", "_1st_ShadeColor", "_Alpha"})
      EXPECT_TRUE(renderer->SharedMaterial()->Has(value)) << exhibit << " " << value;
    GOHelper::EnableAlpha(holder, 0);
    // The material is fetched again after the fade, so this also holds if EnableAlpha gives the
    // renderer another one.
    EXPECT_GE(renderer->SharedMaterial()->RenderQueue(), 3000) << exhibit;
  }
}

TEST_F(AnimalsTest, ACatchHangsFromTheFistClearOfTheAnglerAndTheGround) {
  SceneObject* angler = showroom.Show("characteranimation:Bone_human&characteranimation:AnimSet_human@fish_nice01");
  Vector3 hand = GOHelper::FindChild(angler, "LeftHand")->Position();
  for (const std::string& exhibit : Exhibits("animal", "Fish")) {
    SCOPED_TRACE(exhibit);
    SceneObject* fish = showroom.Show(exhibit);
    // The parent comes first, because the place and the angles that follow are relative to it.
    // Earlier fish stay on the hand, but only the corners of this one are measured.
    fish->SetParent(GOHelper::FindChild(angler, "LeftHand_root"));
    fish->SetLocalPosition({0.05f, -0.14f, -0.018f});
    fish->SetLocalAngles({22.46f, -142.75f, -47.43f});
    auto skin = SkinAt(*fish->GetComponent<Animation>(), "catch01", 0.1f);
    Vector3 top = std::ranges::max(skin, {}, &Vector3::y);
    EXPECT_LT(top.y, hand.y + 0.05f);
    // The highest corner may be at most 0.05 above the hand, and here some corner must be within
    // 0.08 of it. Together they keep the fish in the fist instead of above or beside it.
    EXPECT_TRUE(std::ranges::any_of(skin, [&](const Vector3& corner) { return Distance(corner, hand) < 0.08f; }));
    EXPECT_LT(std::ranges::max(skin, {}, &Vector3::x).x, -0.3f);
    EXPECT_GT(std::ranges::min(skin, {}, &Vector3::y).y, 0);
  }
}

TEST_F(AnimalsTest, AGemsRockStandsABlowAndStaysOpenAfterTheLast) {
  for (const std::string& exhibit : Exhibits("prop", "LemurGem")) {
    SCOPED_TRACE(exhibit);
    SceneObject* gem = showroom.Show(exhibit + "~DRT/broken~DRT/unbroken");
    ASSERT_TRUE(gem->Find("DRT/broken")->IsActive());
    EXPECT_TRUE(CanBeTouched());
    Animation& animation = *gem->Find("DRT/broken")->GetComponent<Animation>();
    // These corners are in the space of the mesh, while SkinAt returns places in the world. They
    // can be compared only because the rock stands unturned at the origin and both meshes list
    // their corners in the same order.
    auto whole = gem->Find("DRT/unbroken")->GetComponent<engine::MeshFilter>()->mesh->Data().positions;
    // Shortly after a blow the pieces are apart, and near 0.3 seconds they are together again.
    // After the last blow, action01 must still hold them apart at 10 seconds.
    EXPECT_GT(Difference(whole, SkinAt(animation, "hited", 0.06f)), 0.03f);
    EXPECT_LT(Difference(whole, SkinAt(animation, "hited", 0.299f)), 0.01f);
    EXPECT_GT(Difference(whole, SkinAt(animation, "action01", 10)), 0.2f);
    gem->DestroyNow();
  }
}

TEST_F(AnimalsTest, ShellfishCanBeTouchedAndKeepToTheirCell) {
  for (const std::string& exhibit : Exhibits("prop", "Shellfish")) {
    SceneObject* shell = showroom.Show(exhibit);
    EXPECT_TRUE(CanBeTouched()) << exhibit;
    // Height is left out, and the limit is a circle: a corner at x 0.4 and z 0.2 is 0.45 from the
    // middle and passes, while 0.4 and 0.4 gives 0.57 and fails.
    for (const Vector3& corner : shell->GetComponentInChildren<engine::MeshFilter>()->mesh->Data().positions)
      ASSERT_LT(Vector3(corner.x, 0, corner.z).Length(), 0.5f) << exhibit;
    shell->DestroyNow();
  }
}

}  // namespace
