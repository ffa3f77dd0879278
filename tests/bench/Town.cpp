// The cost of the big town. Each figure is compared with a yardstick from the same run, because a ratio holds on any
// machine. Times are those that the main thread has worked, but for drawing, where the driver's threads count too.
//
// bench_Town [rest | entering | dragging | nightfall | visitors | drawing | night]...
#include "engine/animation/Animation.h"
#include "engine/animation/SpringBones.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Census.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/render/materials/Material.h"
#include "engine/render/painter/Painter.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Copies.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneWorld.h"
#include "engine/scene/Template.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AssetBundleRef.h"
#include "game/interaction/placement/UIStatePlaceOutdoor.h"
#include "game/world/sky/EnvironmentController.h"
#include "tests/bench/BigTown.h"
#include "tests/bench/Measuring.h"
#include "tests/support/OtherThreads.h"
#include "tests/support/TemporaryFolder.h"

#include <GLES3/gl3.h>
#include <malloc.h>

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <new>
#include <optional>

static thread_local std::int64_t allocations = 0;

void* operator new(std::size_t size) {
  allocations++;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

using engine::SceneObject;

constexpr double kNever = std::numeric_limits<double>::max();

void Row(std::string_view what, double seconds, double yardstick, double limit) {
  fmt::print("{:<58}{:9.3f} ms /{:9.3f} ms ={:6.2f}, at most {}{}\n", what, seconds * 1000, yardstick * 1000,
             seconds / yardstick, limit, seconds > limit * yardstick ? ": MISSED" : "");
}

// Returns the mean cost of a frame in the quickest of several stretches, because a busy machine makes frames slower and
// never quicker.
template <class Frame>
double CostOf(Frame frame, int frames = 120, int stretches = 10, clockid_t clock = CLOCK_THREAD_CPUTIME_ID) {
  double best = kNever;
  for (int stretch = 0; stretch < stretches; stretch++) {
    double begin = Worked(clock);
    for (int i = 0; i < frames; i++) frame();
    best = std::min(best, (Worked(clock) - begin) / frames);
  }
  return best;
}

SceneObject& TownRoot() { return *GameManager::Scene->World->Parent(); }

// A template of all that stands in the town, with only the components that draw, animate and take a touch. It outlasts
// the game.
class BareModels {
 public:
  BareModels() {
    SceneObject* shelf = SceneObject::New("Shelf");
    shelf->SetActive(false);  // so that no component awakes
    SceneObject* copy = SceneObject::Instantiate(TownRoot(), shelf);
    for (auto* part : copy->GetComponentsInChildren<engine::Component>(true)) {
      using namespace engine;
      if (!IsAnyOf<Renderer, MeshFilter, Collider, Animation, SpringBone, SpringManager>(part)) {
        SceneObject::DestroyNow(part);
      }
    }
    engine::Copies copies;
    root_ = copies.Add(*copy, true);
    copies.RedirectReferences();
    shelf->DestroyNow();
    for (auto* animation : TownRoot().GetComponentsInChildren<engine::Animation>(true)) {
      auto states = animation->States();
      auto playing = std::ranges::find_if(states, &engine::AnimationState::enabled);
      playing_.push_back(playing == states.end() ? Playing() : Playing{(*playing)->Name(), (*playing)->time});
    }
  }
  ~BareModels() { engine::SceneWorld::The().Discard(*root_); }

  // Puts up the models. Each repeats the clip that it played, from where it was, because hens that move in step would
  // cost less.
  SceneObject* PutUp() const {
    SceneObject* all = SceneObject::Instantiate(*root_);
    auto clip = playing_.begin();
    for (auto* animation : all->GetComponentsInChildren<engine::Animation>(true)) {
      if (engine::AnimationState* state = animation->State(clip->name)) {
        state->wrapMode = engine::WrapMode::Loop;
        animation->Play(state->Name());
        state->time = clip->time;
      }
      ++clip;
    }
    return all;
  }

 private:
  template <class... Kinds>
  static bool IsAnyOf(const engine::Component* part) {
    return (dynamic_cast<const Kinds*>(part) || ...);
  }

  SceneObject* root_ = nullptr;
  struct Playing {
    std::string name;
    double time = 0;
  };
  std::vector<Playing> playing_;
};

class MeasuredTown final : public BigTown {
 public:
  using BigTown::BigTown;
  using BigTown::GoTo;

  // Returns the cost of coming home, from the moment at which the neighbour's town is unloaded until this town can be
  // played and all its models stand.
  double CostOfComingHome() {
    TravelTo(Sandbox::kNeighbour);
    SceneHelper::LeaveTown(Me().HomeTownID, false);
    WaitUntil(GameManager::IsTownUnloaded);
    double worked = 0;
    auto frame = [&] {
      WaitForOtherThreads();
      double begin = Worked();
      engine::Clock::Turn(1.0 / 60);
      engine::Scenes::RunFrame();
      worked += Worked() - begin;
    };
    while (!GameManager::IsTownActive()) frame();
    std::vector<ModelHolder*> holders = Holders();
    double begin = Worked();
    DelayLoaderManager::Instance().Flush();
    for (auto* holder : holders) holder->EnsureModelLoaded();
    worked += Worked() - begin;
    frame();
    WaitUntil([] { return State() == UIState::Normal && !SceneHelper::FindSceneTransition(); });
    return worked;
  }

  // Returns the cost of putting up the same models alone. This is done in the neighbour's town, where the memory is in
  // the same state.
  double CostOfPuttingUp(const BareModels& bare) {
    TravelTo(Sandbox::kNeighbour);
    WaitForOtherThreads();
    double begin = Worked();
    SceneObject* all = bare.PutUp();
    engine::Physics::OverlapSphere({}, 1);  // the first query sorts the colliders into the search tree
    QuietFrame();
    double worked = Worked() - begin;
    all->DestroyNow();
    TravelTo(Me().HomeTownID);
    return worked;
  }

  // Returns the cost of a frame in which the finger drags a new factory in a circle, over another cell every few
  // frames.
  double CostOfDragging() {
    auto placing = std::make_shared<UIStatePlaceOutdoor>(1012, IdentifierType::Factory, engine::Vector3(640, 360, 0), 0,
                                                         0, 0, 0, 0);
    UIManager::Instance().ChangeState(placing);
    Pass(1);
    finger.Press(GameManager::Scene->MainCamera()->WorldToScreen(placing->targetObj->Position()).XY());
    finger.Move({840, 360});
    Pass(1);
    float angle = 0;
    int cells = 0;
    GridPos cell;
    double cost = CostOf([&] {
      angle += 0.05f;
      engine::Input::TouchMove(0, {640 + 200 * std::cos(angle), 360 + 100 * std::sin(angle)});
      QuietFrame();
      cells += std::exchange(cell, placing->targetPos()) != placing->targetPos();
    });
    if (cells < 100) throw std::runtime_error("The factory does not follow the finger");
    finger.Release();
    return cost;
  }

  double CostOfNightfall() {
    auto lamps = [] { return GameManager::Scene->EnvironmentController->currentSetting.pointLightLuminance; };
    Skip(11 * 60);
    float before = lamps();
    double cost = CostOf(QuietFrame, 120, 7);
    if (lamps() == before) throw std::runtime_error("Night does not fall");
    return cost;
  }
};

// Counts the frames that allocate nothing. The others are those in which a hen sets out or somebody blinks.
void CountAllocations() {
  constexpr int kFrames = 600;
  std::int64_t first = allocations;
  int without = 0;
  for (int i = 0; i < kFrames; i++) {
    std::int64_t before = allocations;
    engine::Clock::Turn(1.0 / 60);
    engine::Scenes::RunFrame();
    without += allocations == before;
  }
  fmt::print("At rest {} of {} frames allocate nothing, the others {} times in all.\n", without, kFrames,
             allocations - first);
}

void AtRest() {
  std::optional<BareModels> bare;
  double rest = 0;
  {
    MeasuredTown town;
    rest = CostOf(QuietFrame);
    CountAllocations();
    struct mallinfo2 heap = mallinfo2();
    fmt::print("{} scene objects; {} MB of heap, the servers' included.\n",
               engine::Census::Take()[engine::Census::Kind::Objects], (heap.uordblks + heap.hblkhd) >> 20);
    bare.emplace();
  }
  bare->PutUp();
  Row("a frame at rest / its models and animations", rest, CostOf(QuietFrame), 1.5);
  engine::Scenes::Reset();
  MeasuredTown doubled(2);
  Row("that frame with twice the things / once", CostOf(QuietFrame), rest, 2.2);
}

// Returns all templates with what they are made of. The caller keeps them, because the game unloads what it no longer
// uses between two towns.
std::vector<std::shared_ptr<engine::Template>> KeepTemplates() {
  auto kept = engine::Resources::LoadAll<engine::Template>("Prefabs");
  for (const auto& [number, archive] : AssetBundleLoader::Instance().AssetBundleRefs()) {
    std::ranges::copy(archive->AssetBundle()->LoadAll<engine::Template>(""), std::back_inserter(kept));
  }
  return kept;
}

void Entering() {
  auto costOf = [](MeasuredTown& town) {
    return std::min({town.CostOfComingHome(), town.CostOfComingHome(), town.CostOfComingHome()});
  };
  double entering = 0;
  {
    MeasuredTown town;
    double reading = costOf(town);
    auto kept = KeepTemplates();
    entering = costOf(town);
    BareModels bare;
    double instantiating =
        std::min({town.CostOfPuttingUp(bare), town.CostOfPuttingUp(bare), town.CostOfPuttingUp(bare)});
    Row("entering the town / instantiating its models", entering, instantiating, 2);
    fmt::print("With its models to be read from their files it takes {:.3f} ms.\n", reading * 1000);
  }
  MeasuredTown doubled(2);
  auto kept = KeepTemplates();
  Row("entering with twice the things / once", costOf(doubled), entering, 2.2);
}

void Dragging() {
  MeasuredTown town;
  double rest = CostOf(QuietFrame);
  Row("a frame while a building is dragged / at rest", town.CostOfDragging(), rest, 2);
}

void Nightfall() {
  MeasuredTown town;
  double falling = town.CostOfNightfall();
  town.Pass(20);  // the frames at rest are measured in the same town, whose crops have ripened by now
  Row("a frame while night falls / at rest", falling, CostOf(QuietFrame), 2);
}

void Visitors() {
  // The stretches are so long that about as many hens walk in each. Otherwise the hens would hide the cost of the
  // visitors, which is only a part of the frame.
  constexpr int kFrames = 600, kStretches = 10;
  MeasuredTown town;
  double rest = CostOf(QuietFrame, kFrames, kStretches);
  auto costOf = [&](int visitors) {
    town.LetVisitorsIn(visitors);
    return CostOf([&] { town.KeepWalking(), QuietFrame(); }, kFrames, kStretches) - rest;
  };
  double ten = costOf(10);
  Row("30 walking visitors / 10, above the frame at rest", costOf(30), ten, 3.3);
}

// Puts up one mesh in place of all that the cameras saw of the town.
void PutUpAsOneMesh() {
  std::vector<engine::Mesh::Part> parts;
  for (auto* renderer : TownRoot().GetComponentsInChildren<engine::Renderer>()) {
    auto* filter = renderer->GetComponent<engine::MeshFilter>();
    auto* skinned = dynamic_cast<engine::SkinnedMeshRenderer*>(renderer);
    auto mesh = skinned ? skinned->mesh : filter ? filter->mesh : nullptr;
    for (int piece = 0; mesh && renderer->IsVisible() && piece < mesh->PieceCount(); piece++) {
      parts.push_back({mesh, piece, renderer->object->ToWorld()});
    }
    renderer->SetEnabled(false);
  }
  SceneObject* all = SceneObject::New("All");
  all->AddComponent<engine::MeshFilter>()->mesh = std::make_shared<engine::Mesh>(engine::Mesh::Combine(parts, true));
  all->AddComponent<engine::MeshRenderer>()->SetSharedMaterial(std::make_shared<engine::Material>("Custom/Prop"));
}

// Draws the town among the coops and fields, where most things are in view. The HUD is drawn in both cases.
void Drawing() {
  MeasuredTown town;
  town.GoTo({0, -16});
  if (!engine::Display::OpenOffScreen()) return fmt::print("Nothing can be drawn here.\n");
  auto costOf = [](void (*draw)()) {
    double cost = CostOf([draw] { draw(), glFinish(); }, 10, 5, CLOCK_PROCESS_CPUTIME_ID);
    const auto& drawn = engine::Display::LatestCosts();
    fmt::print("{} draw calls for {} triangles of {} renderers.\n", drawn.calls, drawn.triangles, drawn.objects);
    return cost;
  };
  double played = costOf(QuietFrame);
  PutUpAsOneMesh();
  Row("the drawn frame / its vertices in one call", played, costOf([] { engine::Painter::The().DrawFrame(); }), 1.5);
  engine::Display::Close();
}

// Draws the town from where the player arrives, once lit as by day and once as by night. The same things are in view.
void DrawingByNight() {
  MeasuredTown town;
  if (!engine::Display::OpenOffScreen()) return fmt::print("Nothing can be drawn here.\n");
  auto costUnder = [](E_SKY_STATE sky) {
    return CostOf(
        [sky] {
          GameManager::Scene->EnvironmentController->ApplyEnvironment(sky);
          QuietFrame();
          glFinish();
        },
        10, 5, CLOCK_PROCESS_CPUTIME_ID);
  };
  double day = costUnder(E_SKY_STATE::Outdoor_ClearDay);
  Row("the drawn frame by night / by day", costUnder(E_SKY_STATE::Outdoor_ClearNight), day, 1.2);
  engine::Display::Close();
}

constexpr std::pair<std::string_view, void (*)()> kMeasurements[] = {
    {"rest", AtRest},       {"entering", Entering}, {"dragging", Dragging},   {"nightfall", Nightfall},
    {"visitors", Visitors}, {"drawing", Drawing},   {"night", DrawingByNight}};

}  // namespace

int main(int argc, char** argv) {
  // The measurements use folders of their own, so that the developer's own player stays as it is.
  static TemporaryFolder folder;
  engine::Files::SetFolders(folder.Path() + "/data", folder.Path() + "/cache", "");
  for (auto [name, measure] : kMeasurements) {
    if (argc == 1 || std::find(argv + 1, argv + argc, name) != argv + argc) measure();
  }
}
