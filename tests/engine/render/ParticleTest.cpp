/*
 * Checks how many particles live at given times and where they show up in a small picture. Make()
 * builds an effect from template text, Watch() sets up the camera, and Seen() reads one pixel back
 * at a place of the world. Scenes::Run() moves time on and Display::Picture() draws the state
 * reached, so the order of moves, runs and pictures within a test decides where and in which
 * colour particles are born.
 */
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "tests/support/EngineTest.h"

#include <fmt/format.h>

namespace engine {
namespace {

// Particles are white squares that stay where they are born, unless a test sets other values. The camera sees 20 by 10.
class ParticleTest : public EngineTest {
 protected:
  static void TearDownTestSuite() { Display::Close(); }

  static ParticleSystem* Make(std::string_view fields, float scale = 1) {
    // The speed is set to zero only when the fields name none, since an attribute may not appear
    // twice in one element. For the same reason the fields must not repeat shape or alphaOverLife.
    auto loaded = Template::Read(fmt::format(
        R"(<object name="Effect" scale="{}"><ParticleSystem shape="Point" alphaOverLife="0:1" {} {}/></object>)", scale,
        fields, fields.find("speed") == fields.npos ? R"(speed="0 0")" : ""));
    return SceneObject::Instantiate(loaded->Root())->GetComponent<ParticleSystem>();
  }

  static void Watch() {
    Screen::SetSize(200, 100);
    auto* camera = SceneObject::New("Camera")->AddComponent<Camera>();
    camera->object->SetPosition({0, 0, -20});
    camera->isOrthographic = true;
    camera->orthographicSize = 5;
    camera->clear = Camera::Clear::Color;
    camera->background = Color::Black();
  }

  // Returns the brightness of a colour channel at this place, from 0 to 1.
  static float Seen(const Image& picture, Vector2 world, int channel = 0) {
    // Ten pixels make one unit and rows count downwards, so {5, 0} is column 150 in row 50. The
    // place must lie within the picture: y = -5 would already be row 100, one past the last.
    int x = static_cast<int>(100 + world.x * 10), y = static_cast<int>(50 - world.y * 10);
    return static_cast<float>(picture.Pixels[(y * picture.Width + x) * 4 + channel]) / 255;
  }
};

TEST_F(ParticleTest, BurstsComeAtTheStartOfTheirRoundsWheneverSomebodyLooks) {
  // With rounds of 2 seconds, the burst of second 20 is half a second old at 20.5 but dead at
  // 21.5. With rounds of 1 second and lives of 2.5, the bursts of seconds 8, 9 and 10 are alive at
  // 10.2, which makes 15 unless maxParticles caps them at 7.
  const struct {
    const char* fields;
    double seconds;
    int alive;
  } cases[] = {
      {R"(loop="false" duration="0" lifetime="1 1")", 0.9, 5},
      {R"(loop="false" duration="9" lifetime="1 1")", 1.1, 0},
      {R"(loop="false" duration="0" lifetime="1 1" startDelay="2")", 1.9, 0},
      {R"(loop="false" duration="0" lifetime="1 1" startDelay="2")", 2.9, 5},
      {R"(duration="2" lifetime="1 1")", 20.5, 5},
      {R"(duration="2" lifetime="1 1")", 21.5, 0},
      {R"(duration="1" lifetime="2.5 2.5")", 10.2, 15},
      {R"(duration="1" lifetime="2.5 2.5" maxParticles="7")", 10.2, 7},
  };
  for (auto& c : cases) {
    ParticleSystem* system = Make(fmt::format(R"(rate="0" burst="5" {})", c.fields));
    Scenes::Run(c.seconds);
    EXPECT_EQ(system->ParticleCount(), c.alive) << c.fields << " after " << c.seconds;
  }
}

TEST_F(ParticleTest, BeginsAnewWithItsObjectButNotWhenItWasOnlyHidden) {
  ParticleSystem* puff = Make(R"(loop="false" duration="3" rate="0" burst="5" lifetime="1 1")");
  Scenes::Run(0.5);
  puff->object->SetActive(false);
  EXPECT_FALSE(puff->IsAlive());
  puff->object->SetActive(true);
  // Had it gone on from 0.5, the burst would now be 1.3 seconds old and dead; five particles prove
  // a new start.
  Scenes::Run(0.8);
  EXPECT_EQ(puff->ParticleCount(), 5);

  Scenes::Run(4);
  puff->SetEnabled(false);
  puff->SetEnabled(true);
  EXPECT_FALSE(puff->IsAlive());
  EXPECT_FALSE(Make(R"(playOnAwake="false" lifetime="1e9 1e9")")->IsAlive()) << "it has never played";
}

TEST_F(ParticleTest, AllLengthsGrowWithTheObject) {
  Watch();
  for (bool isLocal : {false, true}) {
    // After a second the air has almost slowed the particle to the speed pull / drag: it has fallen by 0.09.
    ParticleSystem* system =
        Make(fmt::format(R"(rate="0" burst="1" size="0.1 0.1" pull="0 -1 0" drag="10" isLocal="{}")", isLocal), 30);
    Scenes::Run(1);
    Image picture = Display::Picture();
    // At scale 30 the square is 3 wide and has fallen by 2.7, so it covers x from -1.5 to 1.5 and
    // y from -4.2 to -1.2.
    const struct {
      Vector2 place;
      float seen;
    } cases[] = {{{0, -1.4f}, 1}, {{1.3f, -4}, 1}, {{0, -1}, 0}, {{0, -4.5f}, 0}, {{1.7f, -2.7f}, 0}};
    for (auto& c : cases) EXPECT_EQ(Seen(picture, c.place), c.seen) << c.place.x << " " << c.place.y << " " << isLocal;
    system->object->DestroyNow();
  }
}

TEST_F(ParticleTest, LeavesATrailWithoutGapsThatIsSeenWhenItIsOutOfSightItself) {
  Watch();
  ParticleSystem* system = Make(R"(rate="2000" size="0.5 0.5" shapeSize="0 0 0")");
  system->object->SetPosition({-5, 0, 0});
  Display::Picture();
  system->object->SetPosition({5, 0, 0});
  // In this time 100 particles are born along 10 units, thus 0.1 apart and well covered by their
  // size of 0.5.
  Scenes::Run(0.05);
  Display::Picture();
  system->SetEmitting(false);
  system->object->SetPosition({50, 0, 0});
  Image picture = Display::Picture();
  for (float x = -4.5f; x < 5; x++) EXPECT_EQ(Seen(picture, {x, 0}), 1) << x;
  EXPECT_EQ(Seen(picture, {7, 0}), 0);
}

TEST_F(ParticleTest, NoSmokeHidesWhatACameraIsToShow) {
  // Sizes 3, 12 and 18 at distances 5, 20 and 30 look equally large, 0.6 of the distance. Only the
  // one nearer than the focus is hidden; a small one there stays, and a focus of 0 hides nothing.
  const struct {
    float focus, size, distance, seen;
  } cases[] = {{20, 3, 5, 0}, {0, 3, 5, 1}, {20, 0.5f, 5, 1}, {20, 12, 20, 1}, {20, 18, 30, 1}};
  for (auto& c : cases) {
    Watch();
    Camera* camera = Camera::All().front();
    camera->isOrthographic = false;
    camera->focus = c.focus;
    ParticleSystem* system = Make(fmt::format(R"(rate="0" burst="1" size="{0} {0}")", c.size));
    system->object->SetPosition({0, 0, c.distance - 20});
    Scenes::Run(0.1);
    EXPECT_EQ(Seen(Display::Picture(), {0, 0}), c.seen) << c.size << " at " << c.distance << " before " << c.focus;
    Scenes::Reset();
  }
}

TEST_F(ParticleTest, AChangeOfColourIsForThoseBornAfterIt) {
  Watch();
  ParticleSystem* system = Make(R"(rate="0" burst="1" duration="1" otherColor="#FFFFFF")");
  Display::Picture();
  // The first particle is already born white at the origin. The next burst comes at second 1, at
  // the new place and with the new alpha: a quarter of white over black gives 0.25.
  system->object->SetPosition({5, 0, 0});
  system->color.a = 0.25f;
  Scenes::Run(1.2);
  Image picture = Display::Picture();
  EXPECT_EQ(Seen(picture, {0, 0}), 1);
  EXPECT_NEAR(Seen(picture, {5, 0}), 0.25f, 0.02f);
}

TEST_F(ParticleTest, ALineFollowsItsPointsAndTakesTheColourOfItsMaterial) {
  Watch();
  auto* line = SceneObject::New("Line")->AddComponent<LineRenderer>();
  line->SetSharedMaterial(std::make_shared<Material>("Sprites/Default"));
  line->points = {{-8, 0, 0}, {8, 0, 0}};
  line->startWidth = line->endWidth = 1;
  EXPECT_EQ(Seen(Display::Picture(), {6, 0.3f}, 1), 1);
  // The line now rises through {0, 2} and {6, 3.5}, so {6, 0.3} is left empty.
  line->points[1] = {8, 4, 0};
  line->Material()->Set("_Color", Color{1, 0, 0, 1});
  Image picture = Display::Picture();
  EXPECT_EQ(Seen(picture, {6, 0.3f}), 0);
  EXPECT_EQ(Seen(picture, {0, 2}), 1);
  EXPECT_EQ(Seen(picture, {0, 2}, 1), 0);
}

}  // namespace
}  // namespace engine
