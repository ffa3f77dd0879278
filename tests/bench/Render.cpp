#include "engine/platform/Clock.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/MeshFilter.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

#include <benchmark/benchmark.h>

#include <GLES3/gl3.h>

#include <cmath>
#include <memory>
#include <vector>

// What a frame of a town costs, beside the same triangles in one single mesh.
namespace engine {
namespace {

constexpr int kRows = 40, kColumns = 50;  // 2,000 things
constexpr int kShapes = 25, kColors = 40;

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

struct Town {
  std::vector<SceneObject*> things;
  SceneObject* camera;

  explicit Town(bool isOneMesh) {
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

    std::vector<std::shared_ptr<Mesh>> shapes;
    std::vector<std::shared_ptr<Material>> materials;
    for (int i = 0; i < kShapes; i++) shapes.push_back(Shape(i));
    for (int i = 0; i < kColors; i++) {
      materials.push_back(std::make_shared<Material>("Custom/Prop"));
      materials.back()->Set("_Color", Color{static_cast<float>(i) / kColors, 0.7f, 0.5f, 1});
    }
    std::vector<Mesh::Part> parts;
    for (int i = 0; i < kRows * kColumns; i++) {
      Vector3 place(static_cast<float>(i % kColumns - kColumns / 2), 0, static_cast<float>(i / kColumns - kRows / 2));
      if (isOneMesh) {
        parts.push_back({shapes[i % kShapes], 0, Matrix::FromParts(place, {}, Vector3::One())});
      } else {
        Put(place, shapes[i % kShapes], materials[i % kColors]);
      }
    }
    if (isOneMesh) Put({}, std::make_shared<Mesh>(Mesh::Combine(parts, true)), materials[0]);
    Display::OpenOffScreen();
    Display::SetQuality(Display::Quality::Plain);
    for (int i = 0; i < 3; i++) Scenes::Run();
  }
  ~Town() {
    Scenes::Reset();
    Display::SetQuality(Display::Quality::Smooth);
  }

  void Put(const Vector3& place, std::shared_ptr<Mesh> mesh, std::shared_ptr<Material> material) {
    things.push_back(SceneObject::New("Thing"));
    things.back()->SetPosition(place);
    things.back()->AddComponent<MeshFilter>()->mesh = std::move(mesh);
    things.back()->AddComponent<MeshRenderer>()->SetSharedMaterial(std::move(material));
  }
};

template <class Change>
void Measure(benchmark::State& state, Town& town, Change change) {
  int frame = 0;
  for (auto _ : state) {
    change(town, ++frame);
    Painter::The().DrawFrame();
    glFinish();
  }
  const Display::Costs& costs = Display::LatestCosts();
  state.counters["calls"] = costs.calls;
  state.counters["objects"] = costs.objects;
  state.counters["triangles"] = costs.triangles;
  state.counters["sentBytes"] = costs.sentBytes;
}
void Nothing(Town&, int) {}
void MoveCamera(Town& town, int frame) {
  town.camera->SetPosition({3 * std::sin(static_cast<float>(frame) / 10), 40, -25});
}
void MoveHundred(Town& town, int frame) {
  for (int i = 0; i < 100; i++) town.things[i * 20]->SetAngles({0, static_cast<float>(frame), 0});
}

void Town_InOneMesh(benchmark::State& state) {
  Town town(true);
  Measure(state, town, Nothing);
}
void Town_AtRest(benchmark::State& state) {
  Town town(false);
  Measure(state, town, Nothing);
}
void Town_CameraMoves(benchmark::State& state) {
  Town town(false);
  Measure(state, town, MoveCamera);
}
void Town_HundredThingsMove(benchmark::State& state) {
  Town town(false);
  Measure(state, town, MoveHundred);
}
// With shadows and smooth edges, as it is played.
void Town_Beautiful(benchmark::State& state) {
  Town town(false);
  Display::SetQuality(Display::Quality::Smooth);
  Measure(state, town, Nothing);
}
BENCHMARK(Town_InOneMesh)->Unit(benchmark::kMillisecond);
BENCHMARK(Town_AtRest)->Unit(benchmark::kMillisecond);
BENCHMARK(Town_CameraMoves)->Unit(benchmark::kMillisecond);
BENCHMARK(Town_HundredThingsMove)->Unit(benchmark::kMillisecond);
BENCHMARK(Town_Beautiful)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
