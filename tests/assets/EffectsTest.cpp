/*
 * Checks effects, signs and weather as they behave in a running scene. Several tests put an effect
 * up with Show, let the scene run for some seconds and count its living particles. Others compare
 * a picture with one taken before, or read single pixels; Meadow gives some of these their screen
 * size, camera and ground. Two more only look for templates and for the parts that the game finds
 * by path.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/light/Light.h"
#include "engine/render/light/Surroundings.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/world/effects/icons/UIPropTweenShowHide.h"
#include "game/world/helpers/AttachAsChild.h"
#include "tests/assets/AssetsTest.h"

#include <fmt/format.h>

#include <cstdlib>

using engine::Animation;
using engine::Image;
using engine::ParticleSystem;
using engine::Ref;
using engine::SceneObject;

namespace {

class EffectsTest : public AssetsTest {
 protected:
  // A name without a colon belongs to the archive "fx", so "FX_Leaf" becomes "fx:FX_Leaf". Other
  // names already say their archive.
  SceneObject* Show(const std::string& name, const engine::Vector3& place = {}) {
    return showroom.Show(name.find(':') == name.npos ? "fx:" + name : name, place);
  }

  // Adds up the systems of the effect and its children, so 0 means that no part of it is showing
  // particles.
  static int Particles(SceneObject* effect) {
    int count = 0;
    for (auto* system : effect->GetComponentsInChildren<ParticleSystem>()) count += system->ParticleCount();
    return count;
  }

  // Makes a meadow, and a camera that shows it as the player sees the town. Returns the camera.
  static SceneObject* Meadow() {
    // The size is fixed because the tests judge shares of the pixels, and two pictures can be
    // compared only if they are equally large.
    engine::Screen::SetSize(640, 360);
    SceneObject* eye = SceneObject::New("Eye");
    eye->SetTag("MainCamera");
    eye->SetPosition({0, 10, -12});
    // From a height of 10, a view tilted down by 38 degrees meets the ground about 12.8 ahead, at
    // z 0.8, so things near the origin are in the middle of the picture.
    eye->SetAngles({38, 0, 0});
    eye->AddComponent<engine::Camera>()->fieldOfView = 42;
    SceneObject::New("Sun", eye)->AddComponent<engine::Light>()->castsShadows = false;
    engine::MeshBuilder ground;
    ground.SetColor({0.5f, 0.68f, 0.36f, 1});
    ground.Plane({80, 80});
    SceneObject* meadow = SceneObject::New("Meadow");
    meadow->AddComponent<engine::MeshFilter>()->mesh = std::make_shared<engine::Mesh>(ground.Take());
    meadow->AddComponent<engine::MeshRenderer>()->SetSharedMaterial(std::make_shared<engine::Material>("Unlit/Color"));
    return eye;
  }

  // Returns the share of the pixels that are clearly different.
  static double Changed(const Image& before, const Image& after) {
    int count = 0;
    for (std::size_t i = 0; i < before.Pixels.size(); i += 4) {
      // A pixel has four bytes; red and blue are compared. It counts if both differences together
      // exceed 24: 15 and 10 count, 12 and 12 do not.
      count += std::abs(before.Pixels[i] - after.Pixels[i]) + std::abs(before.Pixels[i + 2] - after.Pixels[i + 2]) > 24;
    }
    return static_cast<double>(count) / (before.Width * before.Height);
  }
};

TEST_F(EffectsTest, EachShowsAtOnceAndEndsAsItsUserExpects) {
  // RemovesItself means that the object is gone, IsOver that it is still there without particles,
  // and GoesOn that it still has particles.
  enum End { RemovesItself, IsOver, GoesOn };
  const struct {
    End end;
    double by;  // seconds after which `end` is checked
    std::vector<const char*> names;
  } cases[] = {
      {RemovesItself,
       3,
       {"FX_EventScene", "FX_Chr_Create", "FX_Gonzales01_Appear", "FX_Leaf", "FX_butterflynetEffect0",
        "FX_fish_splash1", "FX_TargetFishingA02", "FX_Pow", "FX_lemurA01_AE_miningFail01", "FX_lemurA01_AE_spark01",
        "FX_lemurA01_AE_crack01", "PET_FX_Full01", "PET_FX_SocialCare01", "PET_FX_Power01"}},
      {RemovesItself, 6, {"FX_Gacha", "FX_Gacha_White"}},
      {IsOver,
       1,
       {"FX_Place", "FX_Place_1b1", "FX_Place_2b2", "FX_Place_3b3", "FX_Place_5b5", "FX_Place_6b6", "FX_Place_8b8"}},
      {IsOver, 2.5, {"FX_UpgradePA01", "PET_FX_AbilityToUse01", "PET_FX_Food_Appear"}},
      {IsOver, 3, {"FX_Speciality_UpgradeA01"}},
      {IsOver, 6, {"FX_FireWork_01_4b4", "FX_FireWork_01_6b6", "FX_FireWork_01_8b8"}},
      {GoesOn,
       12,
       {"FX_UnderConstruct_4b4_Doing", "FX_UnderConstruct_Soil_8b8_Doing", "FX_WaterDropA01", "FX_DailyGiftBox",
        "FX_BuffA01_S", "FX_fish_move", "FX_fish_stream1", "FX_fish_WaterBounceA01", "FX_FishingSpot", "PET_FX_Trail01",
        "FX_CharacterWalk0", "FX_CharacterWalk1", "FX_CharacterWalk2"}},
  };
  for (auto& c : cases) {
    for (const char* name : c.names) {
      SCOPED_TRACE(name);
      // A Ref becomes empty when its object is destroyed, which a plain pointer would not show.
      // The test needs this to see whether the effect has removed itself.
      Ref<SceneObject> effect = Show(name);
      engine::Scenes::Run(0.25);
      EXPECT_GT(Particles(effect.Get()), 0);
      // The first quarter of a second has already passed, so the check comes exactly `by` seconds
      // after the start: 0.25 and 0.75 for FX_Place.
      engine::Scenes::Run(c.by - 0.25);
      ASSERT_EQ(!effect, c.end == RemovesItself);
      if (!effect) continue;
      EXPECT_EQ(Particles(effect.Get()) > 0, c.end == GoesOn);
      // Effects that stay are removed by hand, so they do not run along with the next ones.
      effect->DestroyNow();
    }
  }
}

TEST_F(EffectsTest, EveryBuildingHasTheDustOfItsFootprint) {
  for (const char* table :
       {"House", "Shop", "BeautyShop", "CraftShop", "Laboratory", "Aquarium", "Landmark", "WareHouse"}) {
    for (const nlohmann::json& row : Table(table)) {
      // The Height of an area is its depth on the ground. An area of 4 by 4 needs
      // "FX_UnderConstruct_4b4_Doing". Both keys must be in the row, because [] cannot add a
      // missing key to constant JSON.
      int width = row["Area"]["Width"], depth = row["Area"]["Height"];
      std::string name = fmt::format("FX_UnderConstruct_{}b{}_Doing", width, depth);
      EXPECT_TRUE(showroom.Archive("fx").Load<engine::Template>(name)) << table << ": " << name;
    }
  }
}

// Gives a check for one component the plain function type that the `holds` column of the table
// below needs; the pointer to the component turns into true or false.
template <class T>
bool Has(SceneObject& object) {
  return object.GetComponent<T>();
}
// For parts that only have to exist: the caller has already found the object.
bool IsThere(SceneObject&) { return true; }

TEST_F(EffectsTest, HaveThePartsThatAreLookedUp) {
  using engine::BoxCollider, engine::MeshFilter, engine::MeshRenderer;
  // Each name of a case is checked with each of its paths, and an empty path stands for the effect
  // itself. The lambdas can be used for `holds` because they capture nothing.
  const struct {
    std::vector<const char*> names, paths;
    bool (*holds)(SceneObject&);
  } cases[] = {
      {{"FX_CharacterWalk0", "FX_CharacterWalk1", "FX_CharacterWalk2"}, {""}, Has<ParticleSystem>},
      {{"FX_CharacterShadow"}, {"DRT/Indoor", "DRT/Outdoor"}, Has<MeshRenderer>},
      {{"FX_CharacterShadow"}, {"DRT/MeshCollider", "DRT/SafeCollider"}, Has<BoxCollider>},
      {{"FX_Shadow"},
       {""},
       [](SceneObject& o) { return o.GetComponent<MeshRenderer>()->Material()->GetFloat("_Alpha") > 0; }},
      {{"FX_FocusGrid", "FX_PlacementGrid", "FX_PlacementGrid2", "FX_PlacementCubeGrid", "FX_RegionGrid",
        "FX_RanchRegionGrid", "FX_IndoorRegionGrid"},
       {""},
       [](SceneObject& o) { return Has<MeshFilter>(o) && o.GetComponent<MeshRenderer>()->Material()->Has("_Color"); }},
      {{"FX_PlacementGrid", "FX_PlacementCubeGrid"}, {"Collider"}, Has<BoxCollider>},
      {{"ICON_3D_ExclamationMarkA01", "ICON_3D_QuestionMarkA01", "ICON_3D_TalkIconA01", "ICON_3D_Coin", "ICON_3D_Star",
        "resources:Prefabs/3D/Action Cue"},
       {""},
       Has<AttachAsChild>},
      {{"ICON_3D_LockA01", "ICON_3D_LockA01_Big01", "ICON_3D_TargetPosA01", "FieldDeco_BoxCell_SocialClick01",
        "PET_FX_Care01", "PET_FX_Hungry01", "PET_FX_AbilityAble", "P_FX_WaterClickA02_SocialClick01"},
       {"DRT"},
       IsThere},
      {{"FieldDeco_PA00_SocialClick01"}, {"Child"}, IsThere},
      {{"ICON_3D_Profile"}, {"DRT/m/profile", "DRT/m/icon", "DRT/m/mm_Done", "DRT/m/mm_Ing"}, Has<MeshRenderer>},
      {{"GachaC01_PET_SceneCamera"},
       {"Pet", "FX_AnimationMatching/FX_01", "FX_AnimationMatching/FX_02n", "FX_AnimationMatching/FX_02u",
        "FX_AnimationMatching/FX_03", "FX_AnimationMatching/FX_04n", "FX_AnimationMatching/FX_04u"},
       IsThere},
      {{"GachaC01_PET_SceneCamera"},
       {"Pet_CarrierA01"},
       [](SceneObject& o) {
         auto* clips = o.GetComponent<Animation>();
         // Both clips have to be on the same Animation, although their names speak of two
         // carriers.
         return clips->State("Pet_GachaCarrier01_Appearance") && clips->State("Pet_GachaCarrier02_Throbbing");
       }},
      {{"utilityobject:StarSeedCollectEffect"}, {"Timeline/Step1Cam", "Timeline/Step2Cam"}, Has<engine::Camera>},
      {{"utilityobject:StarSeedCollectEffect"},
       {"Timeline/Step1Node/0/bai_tuowei", "Timeline/Step1Node/9/cai_tuowei", "Timeline/Step2Node/0/niji_tuowei"},
       IsThere},
  };
  for (auto& c : cases) {
    for (const char* name : c.names) {
      SceneObject* effect = Show(name);
      for (std::string_view path : c.paths) {
        SceneObject* part = path.empty() ? effect : effect->Find(path);
        // A missing part fails here before `holds` would use it.
        EXPECT_TRUE(part && c.holds(*part)) << name << ": " << path;
      }
    }
  }
}

TEST_F(EffectsTest, TheCanOverATreePoursAndIsDoneBeforeItGoes) {
  SceneObject* cue = Show("P_FX_TreeSapClickA01");
  cue->GetComponent<UIPropTweenShowHide>()->UpdateVisibility(true);
  engine::Scenes::Run(1);
  // Showing the cue must not pour anything yet; the water belongs to the clip inject01.
  EXPECT_EQ(Particles(cue), 0);
  ASSERT_TRUE(cue->Find("DRT/Anim")->GetComponent<Animation>()->Play("inject01"));
  engine::Scenes::Run(2);
  EXPECT_GT(Particles(cue), 5);
  // By now 4.7 seconds have passed since the clip began, and the last drop must be gone.
  engine::Scenes::Run(2.7);
  EXPECT_EQ(Particles(cue), 0);
}

TEST_F(EffectsTest, EachWeatherIsSeenFromTheCameraThatItGoesWith) {
  for (const char* kind : {"Day", "Night", "Rain", "Snow", "Sakura"}) {
    // Clears away the meadow and the weather of the round before, which would otherwise be in the
    // new picture.
    engine::Scenes::Reset();
    SceneObject* eye = Meadow();
    // Taken before the weather exists, so that the later difference comes from the weather alone.
    Image clear = engine::Display::Picture();
    SceneObject* weather =
        SceneObject::Instantiate(showroom.Archive("fx").Load<engine::Template>("FX_Weather")->Root(), eye);
    // The template holds all kinds together. They are silenced first and then one is turned on, so
    // the result does not depend on which of them start by themselves.
    for (auto* system : weather->GetComponentsInChildren<ParticleSystem>()) system->SetEmitting(false);
    weather->Find(std::string("FX_Environ") + kind)->GetComponent<ParticleSystem>()->SetEmitting(true);
    // The camera is needed only for the two pictures. It is off while the particles spread for six
    // seconds, and must be on again before TakePicture.
    eye->GetComponent<engine::Camera>()->SetEnabled(false);
    engine::Scenes::Run(6);
    eye->GetComponent<engine::Camera>()->SetEnabled(true);
    double covered = Changed(clear, TakePicture(std::string("Weather") + kind));
    // Of the 230400 pixels, at least 7 must change, so that the weather can be seen at all, and
    // fewer than 34560, so that it does not hide the town.
    EXPECT_GT(covered, 0.00003) << kind;
    EXPECT_LT(covered, 0.15) << kind;
    EXPECT_LT(Particles(weather), 1000) << kind << " would come in waves at the ceiling";
  }
}

TEST_F(EffectsTest, ManyAtOnceAreDrawnInFewCalls) {
  Meadow();
  Image empty = engine::Display::Picture();
  const char* names[] = {"FX_EventScene",   "FX_Place_2b2",        "FX_Leaf",
                         "FX_fish_splash1", "PET_FX_SocialCare01", "FX_lemurA01_AE_crack01"};
  const char* signs[] = {"ICON_3D_Coin",
                         "ICON_3D_LockA01",
                         "ICON_3D_QuestionMarkA01",
                         "PET_FX_Hungry01",
                         "FieldDeco_PA00_SocialClick01",
                         "P_FX_WaterClickA02_SocialClick01"};
  // Puts six pairs side by side, from x -7.5 to 7.5 in steps of 3, with the signs farther back and
  // higher. The count has to match the length of both arrays.
  for (int i = 0; i < 6; i++) {
    Show(names[i], {static_cast<float>(i) * 3 - 7.5f, 0, 0});
    Show(signs[i], {static_cast<float>(i) * 3 - 7.5f, 1, 7});
  }
  engine::Scenes::Run(0.4);
  EXPECT_GT(Changed(empty, TakePicture("Effects")), 0.01);
  // The costs are those of the latest picture, so TakePicture has to come first. With the meadow
  // taking one call, two are left for all twelve effects and signs.
  EXPECT_LE(engine::Display::LatestCosts().calls, 3) << "the meadow, the signs and the particles";
}

TEST_F(EffectsTest, AFootprintShowsEachOfItsCells) {
  SceneObject* eye = Meadow();
  // A mesh like that of the edit mode: the texture repeats once for each cell.
  engine::MeshBuilder cells;
  // The face is 6 wide and 4 deep, and its texture coordinates run to 6 and 4, so each cell gets
  // the whole texture once. It lies 0.02 above the meadow so that the two do not fight for the
  // same pixels.
  cells.Face({{-3, 0.02f, -2}, {-3, 0.02f, 2}, {3, 0.02f, 2}, {3, 0.02f, -2}}, {{0, 0}, {0, 4}, {6, 4}, {6, 0}});
  Show("FX_PlacementGrid")->GetComponent<engine::MeshFilter>()->mesh = std::make_shared<engine::Mesh>(cells.Take());
  Image picture = TakePicture("Footprint");
  auto blue = [&](float x, float z) {
    engine::Vector3 at = eye->GetComponent<engine::Camera>()->WorldToScreen({x, 0.02f, z});
    // The screen counts its height from the bottom and the picture its rows from the top: in 360
    // rows, a height of 0 is row 359. The 2 at the end picks the blue byte.
    return picture
        .Pixels[((picture.Height - 1 - static_cast<int>(at.y)) * picture.Width + static_cast<int>(at.x)) * 4 + 2];
  };
  // The first point is the middle of a corner cell, the second is bare meadow beside the
  // footprint.
  EXPECT_GT(blue(-2.5f, -1.5f), blue(-4, 0) + 20);
  // The opposite corner cell must look the same. A texture stretched once over the whole face
  // would show a different part of itself there.
  EXPECT_NEAR(blue(2.5f, 1.5f), blue(-2.5f, -1.5f), 5);
}

TEST_F(EffectsTest, LuckyBagsOpenBehindALightThatCoversTheInterfaceWhateverTheFog) {
  engine::Screen::SetSize(320, 180);
  Show("resources:Prefabs/UI Root");
  SceneObject::Instantiate(engine::Resources::Load<engine::Template>("UI/Window")->Root(),
                           engine::Scenes::Find("Panel (Front)"));
  // Fog is switched on before the light appears, to show that it does not dim it.
  engine::Surroundings::Current().hasFog = true;
  SceneObject* camera = Show("utilityobject:Particle Camera");
  SceneObject::Instantiate(showroom.Archive("fx").Load<engine::Template>("FX_Gacha_White")->Root(), camera);
  engine::Scenes::Run(1);
  Image picture = TakePicture("BagsOpen");
  // Looks near the left edge, in the middle and near the right edge of a picture 320 wide. Red and
  // blue above 230 of 255 mean that neither the interface nor the fog shows through.
  for (int x : {4, 160, 315}) {
    for (int channel : {0, 2}) EXPECT_GT(picture.Pixels[(80 * picture.Width + x) * 4 + channel], 230) << x;
  }
  // The surroundings are global, so the fog would reach later tests. A failed EXPECT does not
  // leave the test, so this line still runs.
  engine::Surroundings::Current().hasFog = false;
}

}  // namespace
