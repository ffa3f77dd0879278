/*
 * Characters are dressed from small inline tables and models, and the tests look at which pieces
 * are worn, shown, tinted or animated as a result. The fixture puts the models into the archives,
 * starts ResourceHelper and the two loaders, and makes the character anna. PutOn and TakeOff send
 * a request and then let the loaders finish, while calling CharacterHelper directly leaves the
 * request pending. Parts are reused between characters, so several tests ask whether anything of
 * an earlier look remains.
 */
#include "engine/animation/Animation.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/CharacterBoneProxy.h"
#include "game/characters/looks/CharacterFace.h"
#include "game/characters/looks/EquipParts.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/characters/looks/PartRules.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Avatar.h"
#include "schema/design/Npc.h"
#include "tests/support/Assets.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

using engine::SceneObject;
using testing::UnorderedElementsAre;
using Bundle = E_BUNDLE_TYPE;

// These four are what a character wears where nothing else has been chosen; the tests count on
// them coming back by themselves.
constexpr int kFace = 2, kShirt = 100000, kTrousers = 100001, kHair = 100026;
constexpr int kDress = 10, kHat = 11, kHelmet = 12, kTail = 13, kNowhere = 14, kRobe = 15, kCrown = 16, kWand = 17;
constexpr int kMonsterHood = 20, kMonsterBody = 21, kOtherMonsterBody = 22;

// Sockets are the slots an item fills, and an item pushes out what holds one of them. Names matter
// for the CP_ items, whose numbers decide which pieces belong together as a monster or a ninja.
constexpr const char* kEquipment = R"({
  "2": {"Name": "Face", "Sockets": ["Face"]},
  "100000": {"Name": "Plain", "Sockets": ["UpperBody"]},
  "100001": {"Name": "Plain", "Sockets": ["LowerBody"]},
  "100026": {"Name": "Hair", "Sockets": ["Hair"]},
  "10": {"Name": "Plain", "Sockets": ["UpperBody", "LowerBody"]},
  "11": {"Name": "Plain", "Sockets": ["HeadAcc"], "LinkedHairType": 1},
  "12": {"Name": "Plain", "Sockets": ["HeadAcc"], "ClearParts": 1},
  "13": {"Name": "Tail", "Sockets": ["BodyAcc"]},
  "14": {"Name": "Plain"},
  "15": {"Name": "Plain", "Sockets": ["UpperBody", "LowerBody", "Foot", "BodyAcc", "Weapon"], "Rarity": 5},
  "16": {"Name": "Plain", "Sockets": ["Hair", "Face", "HeadAcc"], "Rarity": 5},
  "17": {"Name": "Plain", "Sockets": ["RightHand"], "Rarity": 5},
  "30": {"Name": "CP_901_025_05_hat_00", "Sockets": ["HeadAcc"]},
  "31": {"Name": "CP_901_026_01_upperbody_00", "Sockets": ["UpperBody"]},
  "32": {"Name": "CP_901_025_02_lowerbody_00", "Sockets": ["LowerBody"]},
  "33": {"Name": "CP_901_026_06_shoes_00", "Sockets": ["Foot"]},
  "34": {"Name": "CP_901_025_08_weapon_00", "Sockets": ["Weapon"]},
  "20": {"Name": "CP_901_019_05_hat_00", "Sockets": ["Hair", "HeadAcc"]},
  "21": {"Name": "CP_901_019_01_body_00", "Sockets": ["Body", "BodyAcc"]},
  "22": {"Name": "CP_901_019_01_body_20", "Sockets": ["Body", "BodyAcc"]}})";

// The deltas are seconds per cell. Idle holds eye cell 0 for 1 second and cell 5 for 0.2, over and
// over; Smile takes 0.5 + 0.5 seconds of mouth cells and then hands over to Idle.
constexpr const char* kExpressions = R"({
  "1": {"ReferenceID": 1, "ExprID": "Idle", "Name": "Face", "EyeIndexes": [0, 5], "EyeDeltas": [1, 0.2], "EyeLoop": true,
        "MouthIndexes": [3], "MouthLoop": true},
  "2": {"ExprID": "Smile", "Name": "Any", "EyeIndexes": [9], "EyeDeltas": [0.5], "MouthIndexes": [1, 17],
        "MouthDeltas": [0.5, 0.5], "NextExprID": "Idle"}})";

// Each entry is the inside of an object that the constructor wraps and names. The empty ones just
// have to be found by the loader. Item 34 has no model here, since it is asked about but not put
// on.
constexpr std::pair<const char*, const char*> kModels[] = {
    {"Bone_human", R"(<object name="Hips"><object name="RightHand_root"/></object>)"},
    {"Plain", R"(<SkinnedMeshRenderer/><SkinnedMeshBones rootBone="Hips" bones="Hips"/>)"},
    {"Face", R"(<object name="off"><MeshRenderer/></object><object name="on" active="false"><MeshRenderer/></object>)"},
    {"Hair", R"(<object name="Crest"><MeshRenderer/><CharacterLinkedHairType/></object>)"},
    {"Tail",
     R"(<ReplaceBones><bones><bone bone="TailBone" parent="Hips"/></bones></ReplaceBones><object name="TailBone"/>
       <CharacterTail/><TraitCharacterTail animSetName="Wag"/>
       <object name="Fur" active="false"><SkinnedMeshRenderer/><SkinnedMeshBones rootBone="Hips" bones="TailBone"/></object>)"},
    {"CP_901_019_05_hat_00", ""},
    {"CP_901_019_01_body_00", ""},
    {"CP_901_019_01_body_20", ""},
    {"CP_901_025_05_hat_00", ""},
    {"CP_901_026_01_upperbody_00", ""},
    {"CP_901_025_02_lowerbody_00", ""},
    {"CP_901_026_06_shoes_00", ""},
    {"+Character", ""},
    {"FX_BuffA01_S", ""}};

// The same set of models answers for all of these archives, so a test does not depend on which one
// a part is sought in.
constexpr std::pair<Bundle, int> kArchives[] = {{Bundle::CharacterAnimation, -1}, {Bundle::CharacterEquipment, -1},
                                                {Bundle::CharacterEquipment, 0},  {Bundle::CharacterFaceParts, 0},
                                                {Bundle::CharacterHairParts, 0},  {Bundle::FX, 0}};

class EquipmentTest : public engine::EngineTest {
 protected:
  EquipmentTest() {
    auto models = EmptyAssets();
    for (auto& [name, parts] : kModels) {
      auto model = engine::Template::Read(fmt::format(R"(<object name="{}">{}</object>)", name, parts));
      for (auto* renderer : model->Root().GetComponentsInChildren<engine::Renderer>(true)) {
        // Tints are written to materials, so each renderer needs one; a material apiece keeps a
        // tint on one part from showing on another.
        renderer->SetSharedMaterial(std::make_shared<engine::Material>("Custom/Character"));
      }
      models->Put(name, kept.emplace_back(model));
    }
    auto wag = engine::Template::Read("<object name='Wag'><Animation/></object>");
    // A tail picks its clip by the wearer's gait, so the animation set needs one for standing and
    // one for running.
    for (auto* clip : {"idle01", "run01"}) {
      wag->Root().GetComponent<engine::Animation>()->AddClip(
          engine::AnimationClip::Read("<animation length='1' wrap='Loop'/>", clip), clip);
    }
    models->Put("Animations/Wag", kept.emplace_back(wag));
    // The archives must be in place before ResourceHelper starts, and the loaders follow it. The
    // tables are a member and so already exist when this body runs.
    for (auto [type, number] : kArchives) ResourceHelper::SetArchive(type, number, models);
    ResourceHelper::Initialize();
    DelayLoaderManager::Instance().Activate();
    AsyncLoaderManager::Instance().Activate();
    anna = NewCharacter();
  }
  ~EquipmentTest() override {
    // Taken down in the opposite direction: the loaders let go first, then ResourceHelper, and at
    // last the archives are emptied so that later tests do not find these models.
    DelayLoaderManager::Instance().UnloadGame();
    AsyncLoaderManager::Instance().UnloadGame();
    ResourceHelper::Uninitialize();
    for (auto [type, number] : kArchives) ResourceHelper::SetArchive(type, number, nullptr);
  }

  static CharacterBase* NewCharacter() {
    auto* character = SceneObject::New("Character")->AddComponent<CharacterBase>();
    character->fixedPosition = character->ImmediatePartsLoading = true;
    // The name human leads to the model Bone_human, whose Hips the skinned parts refer to.
    character->InitBones("human", Kivra::Blueprint::Gender::Male);
    return character;
  }
  // Finishes pending loads. Twelve frames leave room for loads that take several updates, and
  // since they last zero seconds, animations and expressions have not moved on afterwards.
  static void Settle() {
    DelayLoaderManager::Instance().Flush();
    for (int frame = 0; frame < 12; ++frame) {
      AsyncLoaderManager::Instance().Update();
      engine::Scenes::Run(0);
    }
  }
  void PutOn(int id) { CharacterHelper::EquipEquipment(anna, id, false), Settle(); }
  void TakeOff(int id) { CharacterHelper::UnequipEquipment(anna, id, false), Settle(); }
  std::vector<int> Worn() const {
    std::vector<int> ids;
    for (auto& [id, resource] : anna->equippedResources) ids.push_back(id);
    return ids;
  }
  SceneObject* Piece(const char* name) const { return GOHelper::FindChild(anna->object, name); }
  bool Shows(const char* name) const { return GOHelper::IsActive(Piece(name)); }
  std::shared_ptr<engine::Material> MaterialOf(const char* name) const {
    return Piece(name)->GetComponent<engine::Renderer>()->SharedMaterial();
  }

  // Being declared before anna, the tables are ready when the fixture creates her.
  DesignTables tables{{"Equipment", kEquipment},
                      {"FacialExpr", kExpressions},
                      {"HairColor", R"({"1": {"ColorR": {"R": 255, "G": 0, "B": 0}}})"}};
  std::vector<std::shared_ptr<engine::Template>> kept;  // keeps the templates from being unloaded as unused assets
  CharacterBase* anna;
};

TEST_F(EquipmentTest, ADressTakesThePlaceOfShirtAndTrousersAndNobodyIsLeftBare) {
  PutOn(kShirt);
  PutOn(kDress);
  // Item 14 names no socket, so it has nowhere to go and is not worn.
  PutOn(kNowhere);
  EXPECT_THAT(Worn(), UnorderedElementsAre(kFace, kHair, kDress));
  TakeOff(kDress);
  // With the dress gone both of its slots are empty, and the plain shirt and trousers fill them.
  EXPECT_THAT(Worn(), UnorderedElementsAre(kFace, kHair, kShirt, kTrousers));
  EXPECT_FALSE(Piece("+Character"));
}

TEST_F(EquipmentTest, WhatIsTakenOffBeforeTheLoaderBringsItNeverComes) {
  anna->ImmediatePartsLoading = false;
  // Taking off something that was not worn must not bring in the plain parts as a side effect.
  TakeOff(kHat);
  EXPECT_THAT(Worn(), testing::IsEmpty());
  // No Settle follows, so the hat is still on its way when it is taken off. The tail below is
  // dropped in the same manner by ClearEquipments, and the dress then shows that later requests
  // still work.
  CharacterHelper::EquipEquipment(anna, kHat, false);
  TakeOff(kHat);
  CharacterHelper::EquipEquipment(anna, kTail, false);
  anna->ClearEquipments();
  PutOn(kDress);
  EXPECT_THAT(Worn(), UnorderedElementsAre(kFace, kHair, kDress));
}

TEST_F(EquipmentTest, AHatHidesTheCrestAndAHelmetAllHairForAsLongAsTheyAreOn) {
  PutOn(kHat);
  // The hat hides just the crest, the part marked with CharacterLinkedHairType, while the rest of
  // the hair stays.
  EXPECT_TRUE(Shows("Hair") && !Shows("Crest"));
  PutOn(kHelmet);
  EXPECT_FALSE(Shows("Hair"));
  CharacterHelper::EquipEquipment(anna, kHat, false);
  TakeOff(kHat);
  EXPECT_TRUE(Shows("Crest"));

  PutOn(kHat);
  // A new skeleton drops the worn parts, and the hiding caused by the hat must go with them.
  anna->InitBones("human", Kivra::Blueprint::Gender::Male);
  PutOn(kShirt);
  EXPECT_TRUE(Shows("Crest")) << "the hat has gone with the skeleton";
}

TEST_F(EquipmentTest, APartComesToItsNextWearerAsNew) {
  anna->SetHairColorRefID(1);
  PutOn(kHat);
  EXPECT_EQ(MaterialOf("Crest")->GetColor("_SkinTint"), engine::Color(1, 0, 0, 1));
  // Remembered so that the test can prove below that the second character received this very
  // object. Without that proof the expectations after it would hold trivially for a fresh copy.
  engine::Ref<SceneObject> crest = Piece("Crest");
  anna->ClearEquipments();

  anna = NewCharacter();
  PutOn(kShirt);
  ASSERT_EQ(crest, Piece("Crest"));
  EXPECT_TRUE(Shows("Crest"));
  // The second character chose no hair colour, so neither the tint nor the hiding may remain.
  EXPECT_FALSE(MaterialOf("Crest")->Has("_SkinTint"));
}

TEST_F(EquipmentTest, ATailBringsItsOwnBoneKeepsStepAndTakesTheBoneAway) {
  // The second round shows that a bone taken away can be brought again.
  for (int time = 0; time < 2; ++time) {
    PutOn(kTail);
    SceneObject* bone = anna->RootBone->Find("Hips/TailBone");
    ASSERT_TRUE(bone);
    // The fur must be bound to the bone that now sits in the wearer's skeleton, not to the one
    // within the tail's own model.
    EXPECT_EQ(Piece("Fur")->GetComponent<engine::SkinnedMeshRenderer>()->bones.at(0), bone);
    for (auto [gait, clip] : {std::pair{CharacterAnimState::Run, "run01"}, {CharacterAnimState::Other, "idle01"}}) {
      anna->currentAnimState = gait;
      engine::Scenes::Run(0.5);
      EXPECT_TRUE(Piece("Tail")->GetComponent<engine::Animation>()->IsPlaying(clip)) << clip;
    }
    TakeOff(kTail);
    EXPECT_FALSE(anna->RootBone->Find("Hips/TailBone"));
  }
}

TEST_F(EquipmentTest, JustEightRareSlotsSparkle) {
  // The robe fills five slots, which is too few, and the crown's three make eight. The wand put on
  // after that ends the effect, so eight is an exact number and not a minimum.
  for (auto [id, sparkles] : {std::pair{kRobe, false}, {kCrown, true}, {kWand, false}}) {
    PutOn(id);
    EXPECT_EQ(!!anna->boostFX, sparkles) << id;
  }
}

TEST_F(EquipmentTest, OnlyAMonsterOfOneColourBreathesFire) {
  PutOn(kMonsterHood);
  // Hood 019 and body 019 belong together, but their last numbers, 00 and 20, differ. A value well
  // above the limit shows that the colour alone prevents the fire.
  PutOn(kOtherMonsterBody);
  EXPECT_FALSE(CharacterHelper::CheckMonsterFire(*anna, 9));
  PutOn(kMonsterBody);
  // With matching pieces the limit is 5, and it is inclusive.
  EXPECT_FALSE(CharacterHelper::CheckMonsterFire(*anna, 4.9f));
  EXPECT_TRUE(CharacterHelper::CheckMonsterFire(*anna, 5));
}

TEST_F(EquipmentTest, TheLastOfFivePiecesInEitherColourMakesANinja) {
  constexpr int kHood = 30, kSword = 34;
  auto completes = [this](int id) {
    // Asks whether this piece would complete the set, without putting it on.
    return CharacterHelper::CanNinjaRun(*anna, EquipmentResource(PartRules::FindEquipment(id)));
  };
  // The pieces alternate between sets 025 and 026, which may be mixed. With none to three of the
  // others on, the sword completes nothing.
  for (int id = kHood; id < kSword; ++id) {
    EXPECT_FALSE(completes(kSword)) << id;
    PutOn(id);
  }
  EXPECT_TRUE(completes(kSword));
  // The hood is already on, so it cannot stand in for the missing sword.
  EXPECT_FALSE(completes(kHood));
}

TEST_F(EquipmentTest, AFaceBlinksSmilesAndGoesBackToBlinking) {
  using Cells = engine::Material::Vector;
  PutOn(kFace);
  // The first two numbers place the eyes and the last two the mouth. On this sheet mouth cells are
  // an eighth high, so cell 3 is at -3 / 8.
  EXPECT_EQ(MaterialOf("off")->GetVector("_UVOffset"), (Cells{0, 0, 0, -0.375f}));
  engine::Scenes::Run(1.1);
  // After 1.1 seconds the first eye cell has had its second and cell 5 is showing until 1.2. Eyes
  // have four rows to a column here, so 5 = 4 + 1 is one column to the right and one row, 0.25,
  // down.
  EXPECT_EQ(MaterialOf("off")->GetVector("_UVOffset"), (Cells{102 / 256.0f, -0.25f, 0, -0.375f}));

  anna->ChangeFacialExpression(Kivra::Blueprint::FacialExpressions::Smile);
  engine::Scenes::Run(0.8);
  EXPECT_TRUE(Shows("on") && !Shows("off"));
  // This sheet has twice the rows: eye cell 9 = 8 + 1 and mouth cell 17 = 16 + 1 are both in the
  // second column and second row. At 0.8 seconds the mouth is in its second half, while the eyes
  // rest on their single cell.
  EXPECT_EQ(MaterialOf("on")->GetVector("_UVOffset"), (Cells{102 / 512.0f, -0.125f, 52 / 512.0f, -0.0625f}));

  // Being switched off and on must not leave the smile stuck. The 1.2 seconds that follow outlast
  // the whole smile, even if it were to start again.
  anna->object->SetActive(false);
  anna->object->SetActive(true);
  engine::Scenes::Run(1.2);
  EXPECT_EQ(anna->GetComponent<CharacterFace>()->GetCurrentFacialExpr(), "Idle");
  EXPECT_TRUE(Shows("off") && !Shows("on"));
}

TEST_F(EquipmentTest, APreviewKeepsNothingOfTheLookBefore) {
  SceneObject* figure = SceneObject::New("Figure");
  auto* parts = figure->AddComponent<EquipParts>();
  CharacterHelper::LoadEquipOnMannequin(parts, {kHat, kTail}, false);
  EXPECT_FALSE(figure->Find("Hair/Crest")->IsActive());
  // An empty list means the plain look: the crest is back, the tail's bone is gone, and the old
  // skeleton has not been left beside the new one.
  CharacterHelper::LoadEquipOnMannequin(parts, {}, false);
  EXPECT_TRUE(figure->Find("Hair/Crest")->IsActive());
  EXPECT_FALSE(GOHelper::FindChild(figure, "TailBone"));
  EXPECT_EQ(figure->ChildCount(), 5) << "one skeleton and four plain parts";
}

}  // namespace
