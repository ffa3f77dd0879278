/*
 * Builds a town of 2,000 things in rows, either from generated shapes or from models in the
 * archives, and measures what drawing one frame of it costs. Frame constructs a Town, and then for
 * each frame first applies a change function to it, next draws, and then waits for the graphics
 * card. The change functions get the frame number, and those that rebuild the town do so in frames
 * before the timed ones. The Town holds plain pointers into the engine's one scene, which its
 * constructor and destructor reset, so two towns must not live at the same time.
 */
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Material.h"
#include "engine/render/painter/Painter.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "sandbox/Sandbox.h"
#include "tools/asset-viewer/Showroom.h"

#include <benchmark/benchmark.h>

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <random>
#include <string>
#include <utility>
#include <vector>

// The cost of a frame of a town, compared with the same triangles in one single mesh.
namespace engine {
namespace {

constexpr int kRows = 40, kColumns = 50;  // 2,000 things
// Shapes and colors are dealt out by i % 25 and i % 40, which repeat together after 200 things.
// The town therefore has 200 different pairs of mesh and material, each used ten times.
constexpr int kShapes = 25, kColors = 40, kWalkers = 50;
constexpr float kStandInsApart = 2;  // cells

std::shared_ptr<Mesh> Shape(int number) {
  MeshBuilder builder;
  float size = 0.6f + 0.02f * static_cast<float>(number);
  if (number % 3 == 0) {
    builder.Box({size, size, size}, 0.05f);
    builder.place = Matrix::FromParts({0, size, 0}, {}, Vector3::One());
    builder.Roof({size * 1.2f, size / 2, size * 1.2f});
  } else {
    builder.Cylinder(0.1f, 0.1f, size, 8);
    builder.place = Matrix::FromParts({0, size / 2, 0}, {}, Vector3::One());
    builder.Ball({size, size, size}, 2);
  }
  return std::make_shared<Mesh>(builder.Take());
}

// Returns a mesh of about 3,000 triangles on 12 bones, like a person.
std::shared_ptr<Mesh> Body() {
  constexpr int kBones = 12;
  MeshBuilder builder;
  for (int bone = 0; bone < kBones; bone++) builder.Bone();
  for (int part = 0; part < kBones * 3; part++) {
    // Three balls in a row hang on the same bone: parts 0 to 2 on bone 0, and parts 33 to 35 on
    // bone 11. The bones must have been added before, which the loop above does.
    builder.bone = part / 3;
    builder.place = Matrix::FromParts({0, static_cast<float>(part) / 30, 0}, {}, Vector3::One());
    builder.Ball({0.4f, 0.3f, 0.4f}, 2);
  }
  return std::make_shared<Mesh>(builder.Take());
}

// The kinds of things in a town, by their archive and the beginning of their models' names, and how many of a hundred
// things are of each kind.
constexpr struct {
  // The shares must add up to 100, or the town does not get its 2,000 things. A share of 45 gives
  // 2,000 / 100 * 45 = 900 things.
  const char *archive, *beginning;
  int share;
} kStandIns[] = {{"prop", "Crop_", 45}, {"fielddeco", "", 40}, {"prop", "Tree_", 13}, {"buildingexterior", "", 2}};

enum class Made { OfShapes, OfStandIns };

struct Town {
  std::vector<SceneObject*> things;
  std::vector<SkinnedMeshRenderer*> walkers;
  SceneObject* camera;

  Town(Made made, Display::Quality quality) {
    Clock::TurnByHand();
    Scenes::Reset();
    Screen::SetSize(1280, 720);
    camera = SceneObject::New("Camera");
    camera->SetPosition({0, 40, -25});
    camera->SetAngles({60, 0, 0});
    camera->AddComponent<Camera>()->clear = Camera::Clear::Color;
    SceneObject* sun = SceneObject::New("Sun");
    sun->SetAngles({50, -30, 0});
    sun->AddComponent<Light>();
    // Things are put after the camera exists, because PutStandIns moves it.
    made == Made::OfShapes ? PutShapes() : PutStandIns();
    Display::OpenOffScreen();
    Display::SetQuality(quality);
  }
  // Takes the objects out of the scene and sets the quality back, so that a Plain run does not
  // affect the next one.
  ~Town() {
    Scenes::Reset();
    Display::SetQuality(Display::Quality::Smooth);
  }

  // Lays the numbers out row by row around the origin, one unit apart: x runs from -25 to 24 and z
  // from -20 to 19. Number 0 is at (-25, 0, -20), and number 50 begins the next row at (-25, 0,
  // -19).
  static Vector3 Place(int i) {
    return {static_cast<float>(i % kColumns - kColumns / 2), 0, static_cast<float>(i / kColumns - kRows / 2)};
  }

  void Put(const Vector3& place, std::shared_ptr<Mesh> mesh, std::shared_ptr<Material> material) {
    things.push_back(SceneObject::New("Thing"));
    things.back()->SetPosition(place);
    things.back()->AddComponent<MeshFilter>()->mesh = std::move(mesh);
    things.back()->AddComponent<MeshRenderer>()->SetSharedMaterial(std::move(material));
  }

  void PutShapes() {
    std::vector<std::shared_ptr<Mesh>> shapes;
    std::vector<std::shared_ptr<Material>> materials;
    for (int i = 0; i < kShapes; i++) shapes.push_back(Shape(i));
    for (int i = 0; i < kColors; i++) {
      materials.push_back(std::make_shared<Material>("Custom/Prop"));
      materials.back()->Set("_Color", Color{static_cast<float>(i) / kColors, 0.7f, 0.5f, 1});
    }
    // Things with the same mesh or material share one object instead of getting copies.
    for (int i = 0; i < kRows * kColumns; i++) Put(Place(i), shapes[i % kShapes], materials[i % kColors]);
  }

  void PutStandIns() {
    Resources::SetLocal(AssetSource::OpenFolder(Sandbox::ArchivesFolder() + "/../../application/resources"));
    Showroom showroom(Sandbox::ArchivesFolder());
    std::vector<std::string> exhibits;
    for (auto& [archive, beginning, share] : kStandIns) {
      std::vector<std::string> names = showroom.Names(archive, "template");
      std::erase_if(names, [prefix = beginning](auto& name) { return !name.starts_with(prefix); });
      // If there are fewer names than things of this kind, the names are used again from the first
      // one on.
      for (int i = 0; i < kRows * kColumns / 100 * share; i++) {
        exhibits.push_back(std::string(archive) + ":" + names.at(i % names.size()));
      }
    }
    // The generator has its default seed, so repeated runs of the same program get the same order.
    // Without the shuffle, things of one kind would stand together in blocks.
    std::ranges::shuffle(exhibits, std::mt19937());
    for (const std::string& exhibit : exhibits) {
      // The number of things put so far is the next free place, so it has to be read before the
      // new thing is added.
      things.push_back(showroom.Show(exhibit, Place(static_cast<int>(things.size())) * kStandInsApart));
    }
    // The places are twice as far apart as those of the shapes, so the camera also goes twice as
    // far away, from (0, 40, -25) to (0, 80, -50), and sees about the same part of the town.
    camera->SetPosition(camera->Position() * kStandInsApart);
  }

  // Needs the full list of things, because the last walker starts at thing 49 * 39 = 1,911. It
  // must therefore not follow MakeOneMesh.
  void PutWalkers() {
    auto body = Body();
    auto material = std::make_shared<Material>("Custom/Character");
    for (int i = 0; i < kWalkers; i++) {
      auto* walker = walkers.emplace_back(SceneObject::New("Walker")->AddComponent<SkinnedMeshRenderer>());
      walker->object->SetPosition(things[i * 39]->Position());
      walker->mesh = body;
      walker->SetSharedMaterial(material);
      // Gives each walker its own bones, as many as the shared mesh has bind poses, so that
      // walkers can be posed separately.
      while (walker->bones.size() < body->Data().bindPoses.size()) {
        walker->bones.emplace_back(SceneObject::New("Bone", walker->object));
      }
    }
  }

  // Puts the same vertices into one mesh with the cheapest material, so that one call draws them.
  void MakeOneMesh() {
    std::vector<Mesh::Part> parts;
    // Empties the list while walking through the old one. Put then adds the combined mesh as its
    // only entry.
    for (SceneObject* thing : std::exchange(things, {})) {
      for (auto* renderer : thing->GetComponentsInChildren<MeshRenderer>()) {
        auto& mesh = renderer->GetComponent<MeshFilter>()->mesh;
        // A filter without a mesh adds no parts, because the condition tests the mesh before it
        // asks for the pieces.
        for (int piece = 0; mesh && piece < mesh->PieceCount(); piece++) {
          // The matrix is taken here because the object is destroyed after this loop.
          parts.push_back({mesh, piece, renderer->object->ToWorld()});
        }
      }
      thing->DestroyNow();
    }
    // The parts already carry their places in the world, so the combined thing stands at the
    // origin.
    Put({}, std::make_shared<Mesh>(Mesh::Combine(parts, true)), std::make_shared<Material>("Custom/Prop"));
  }
};

void Nothing(Town&, int) {}
// Moves the camera so far that a part of the town goes out of sight and comes back.
void MoveCamera(Town& town, int frame) {
  Vector3 at = town.camera->Position();
  // The swing to the side grows with the camera's height: at most 24 at height 40, and 48 at
  // height 80. Height and depth stay the same.
  town.camera->SetPosition({0.6f * at.y * std::sin(static_cast<float>(frame) / 40), at.y, at.z});
}
void MoveHundred(Town& town, int frame) {
  // Turns things 0, 20, 40 and so on up to 1,980, two or three in each row, so the changes are
  // spread over the town.
  for (int i = 0; i < 100; i++) town.things[i * 20]->SetAngles({0, static_cast<float>(frame), 0});
}
void Walk(Town& town, int frame) {
  // The walkers are made in frame 0, which is not timed.
  if (town.walkers.empty()) town.PutWalkers();
  for (auto* walker : town.walkers) {
    walker->object->Rotate({0, 2, 0});
    // The step is taken in the walker's own directions after its turn, so it walks along a curve.
    walker->object->SetPosition(walker->object->PointToWorld({0, 0, 0.05f}));
    for (auto& bone : walker->bones) bone->SetAngles({20 * std::sin(static_cast<float>(frame) / 4), 0, 0});
  }
}
void BecomeOneMesh(Town& town, int frame) {
  // Combining happens once, in the first untimed frame. Later frames only draw the result.
  if (frame == 0) town.MakeOneMesh();
}

// Frames 0 to 2 are drawn before the timed loop, so one-time work in the change function and in
// the first drawing is left out. The timed frames go on with number 3.
void Frame(benchmark::State& state, Made made, Display::Quality quality, void (*change)(Town&, int frame)) {
  Town town(made, quality);
  int frame = 0;
  auto draw = [&] {
    change(town, frame++);
    Painter::The().DrawFrame();
    // Waits until the graphics card has finished. Otherwise the time would cover little more than
    // handing over the commands.
    glFinish();
    return Display::LatestCosts();
  };
  while (frame < 3) draw();
  double calls = 0, objects = 0, triangles = 0, sentBytes = 0;
  for (auto _ : state) {
    Display::Costs costs = draw();
    calls += costs.calls;
    objects += costs.objects;
    triangles += costs.triangles;
    sentBytes += costs.sentBytes;
  }
  for (auto [name, sum] :
       {std::pair{"calls", calls}, {"objects", objects}, {"triangles", triangles}, {"sentBytes", sentBytes}}) {
    // The sums are divided by the number of iterations, so the report shows costs per frame.
    state.counters[name] = {sum, benchmark::Counter::kAvgIterations};
  }
}

// Smooth draws shadows and smooth edges, as players see the town.
#define TOWN(name, made, quality, change)                                       \
  BENCHMARK_CAPTURE(Frame, name, Made::made, Display::Quality::quality, change) \
      ->Unit(benchmark::kMillisecond)                                           \
      ->Iterations(40)

// The iterations are fixed at 40, so runs with the same change function see the same frame
// numbers, 3 to 42.
TOWN(Shapes_InOneMesh, OfShapes, Plain, BecomeOneMesh);
TOWN(Shapes_AtRest, OfShapes, Plain, Nothing);
TOWN(Shapes_CameraMoves, OfShapes, Plain, MoveCamera);
TOWN(Shapes_HundredThingsMove, OfShapes, Plain, MoveHundred);
TOWN(Shapes_Smooth, OfShapes, Smooth, Nothing);
TOWN(Shapes_SmoothHundredThingsMove, OfShapes, Smooth, MoveHundred);
TOWN(StandIns_InOneMesh, OfStandIns, Plain, BecomeOneMesh);
TOWN(StandIns_AtRest, OfStandIns, Plain, Nothing);
TOWN(StandIns_CameraMoves, OfStandIns, Plain, MoveCamera);
TOWN(StandIns_Smooth, OfStandIns, Smooth, Nothing);
TOWN(StandIns_SmoothFiftyWalk, OfStandIns, Smooth, Walk);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
