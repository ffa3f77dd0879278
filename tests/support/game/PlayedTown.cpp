/*
 * Plays the started game as a person would, with one finger on the screen, against servers that
 * run for the test. A sign-in starts the servers and the game and waits for the town; after that,
 * touches, waits and skipped time drive the frames. Places are turned into screen points by
 * PointOf(), which makes sure that a finger really reaches them. The helpers below throw when a
 * place cannot be reached, and Stop() turns that into a test failure at the caller's line and ends
 * the test.
 */
#include "tests/support/game/PlayedTown.h"
#include "tests/support/AllActive.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneWorld.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "tests/support/OtherThreads.h"
#include "tests/support/game/KnownState.h"
#include "tests/support/game/StartedGame.h"

#include <fmt/ranges.h>

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

namespace {

// Seconds that an answer needs at most to pass the job queues.
constexpr double kMoment = 0.2;

// Throws instead of returning null, so that PointOf() can report the reason like any other.
engine::Camera& TownCamera() {
  engine::Camera* camera = GameManager::Scene->MainCamera();
  if (!camera) throw std::runtime_error("the town has no camera");
  return *camera;
}

// The FreePoint... functions return a point of the screen at which a finger reaches the place. If there is none, they
// throw an exception with the reason.
Vector2 FreePointOver(const Vector3& world) {
  Vector3 seen = TownCamera().WorldToScreen(world);
  engine::Rect screen{0, 0, static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())};
  // A point behind the camera can still have screen coordinates within the screen, so its depth is
  // tested as well.
  if (seen.z <= 0 || !screen.Contains(seen.XY())) throw std::runtime_error("it is off the screen");
  SceneObject* met = engine::InterfaceInput::ObjectAt(seen.XY());
  // Only the interface counts as an obstacle here. What else may stand in front is tested by
  // FreePointOfThing() with a ray.
  if (met && met->GetComponentInParent<engine::InterfaceRoot>()) {
    throw std::runtime_error(fmt::format("\"{}\" is in the way", met->Name()));
  }
  return seen.XY();
}

// If the thing's middle is hidden, tries its edges, as a player would.
Vector2 FreePointOfThing(const SceneObject& thing) {
  // Parts of the way from the middle to the edge. For a box 2 units wide, 0.7 aims 0.7 units from
  // the middle, which is 0.3 units within the edge.
  constexpr Vector3 kAims[] = {{0, 0, 0}, {0, 0.7f, 0}, {0.7f, 0, 0}, {-0.7f, 0, 0}, {0, 0, 0.7f}, {0, 0, -0.7f}};
  std::string why;
  for (auto* collider : thing.GetComponentsInChildren<engine::Collider>()) {
    if (!collider->IsEnabled()) continue;
    engine::Bounds bounds = collider->WorldBounds();
    // The thing's own layer is added, or the ray would pass through a thing whose layer is not
    // among those for touches.
    int layers = static_cast<int>(LayerDef::maskForTouch | 1u << collider->object->Layer());
    for (const Vector3& aim : kAims) {
      try {
        Vector2 point = FreePointOver(bounds.center + bounds.Size() * aim / 2);
        engine::RayHit hit = engine::Physics::Raycast(TownCamera().ScreenRay(point), 1000, layers);
        // The ray gives the first collider that it meets, so the point is good only if that one
        // belongs to the thing.
        if (hit && hit.collider->object->IsChildOf(&thing)) return point;
        // The first reason found is kept, as the later aims would only blur the message.
        if (hit && why.empty()) why = fmt::format("\"{}\" is in the way", hit.collider->object->Name());
      } catch (const std::runtime_error& e) {
        if (why.empty()) why = e.what();
      }
    }
  }
  throw std::runtime_error(why.empty() ? "it takes no touch" : why);
}

Vector2 FreePointOf(const SceneObject* object) {
  if (!object) throw std::runtime_error("it is not there");
  // Things in the world and parts of the interface are reached in different ways: by a ray into
  // the scene, or by asking the interface what lies at the point.
  if (!object->GetComponentInParent<engine::InterfaceRoot>(true)) return FreePointOfThing(*object);
  std::optional<Vector2> point = engine::Finger::PointOf(*object);
  if (!point) throw std::runtime_error("it is off the screen");
  SceneObject* met = engine::InterfaceInput::ObjectAt(*point);
  if (!met) throw std::runtime_error("it takes no touch");
  // It is enough if the object met lies within the wanted one or around it, as when a label is
  // named but its button takes the touch.
  if (!met->IsChildOf(object) && !object->IsChildOf(met)) {
    throw std::runtime_error(fmt::format("\"{}\" is in the way", met->Name()));
  }
  return *point;
}

}  // namespace

// A null component becomes a null object, which is reported as "it is not there" once the place is
// used.
PlayedTown::Place::Place(const engine::Component* component) : What(component ? component->object : nullptr) {}

PlayedTown::PlayedTown() : finger(StartedGame::Frame) {
  // The fixed seed makes the engine's random numbers the same in each run.
  engine::SeedRandom(1);
  engine::Screen::SetSize(1280, 720);
  engine::Input::Reset();
  // A missing clip is only logged by the engine, so this listener makes the test fail for it.
  clipListener_ = engine::AddLogListener([](engine::LogLevel, std::string_view text) {
    if (text.starts_with("There is no clip")) ADD_FAILURE() << text;
  });
}

PlayedTown::~PlayedTown() { engine::RemoveLogListener(clipListener_); }

// The order matters: sprites and the picture need the running game, and the game has to end before
// its servers do.
void PlayedTown::TearDown() {
  NoteMissingSprites();
  if (HasFailure() && game_) {
    StartedGame::TakePicture(fmt::format("failed-{}", testing::UnitTest::GetInstance()->current_test_info()->name()));
  }
  game_ = nullptr;
  servers = nullptr;  // the servers write their complaints to the log, which TearDown() checks
  engine::Input::Reset();
  EngineTest::TearDown();
}

void PlayedTown::Enter(const std::string& patch, Line line) {
  SignInAsGuest(patch, line);
  WaitForTown(line);
}

// Starts from nothing: the old game ends, the saved player is forgotten, and new servers start
// with the test's situation and patch.
void PlayedTown::SignInAsGuest(const std::string& patch, Line line) {
  game_ = nullptr;
  StartedGame::ForgetPlayer();
  servers = Sandbox::Start({.Situation = situation, .Patch = patch, .Kept = kept});
  game_ = std::make_unique<StartedGame>(servers->EntryMetaUrl());
  WaitFor("Guest", line);
  // Without a fixed name the guest would get another number each time, and stand elsewhere in every list of players.
  engine::Preferences::Instance().SetString("Temp_UserID", "played by a test");
  Touch("Guest", line);
  Touch("Agree", line);
}

void PlayedTown::SignInAgain(Line line) {
  NoteMissingSprites();
  // Without this line, the new game would be built before the assignment destroyed the old one,
  // and two would exist at once.
  game_ = nullptr;
  game_ = std::make_unique<StartedGame>(servers->EntryMetaUrl());
  WaitForTown(line);
}

// Forgets the player but keeps the servers, so a second guest signs in where the first one has
// played.
void PlayedTown::SignInAsNeighbour(Line line) {
  NoteMissingSprites();
  game_ = nullptr;
  StartedGame::ForgetPlayer();
  game_ = std::make_unique<StartedGame>(servers->EntryMetaUrl());
  Touch("Guest", line);
  Touch("Agree", line);
  WaitForTown(line);
}

// Compares what the client worked out during play with what a fresh sign-in brings. `now` is taken
// once, before the sign-in, so the time that the sign-in takes does not count as a difference.
void PlayedTown::ExpectSameAfterSignIn(Line line) {
  engine::DateTime now = ServerNow();
  std::vector<std::string> played = KnownState(now), onlyPlayed, onlyFresh;
  SignInAgain(line);
  std::vector<std::string> fresh = KnownState(now);
  // Works because KnownState() returns sorted lines. Equal lines are counted: two of a line
  // against one leaves one over.
  std::ranges::set_difference(played, fresh, std::back_inserter(onlyPlayed));
  std::ranges::set_difference(fresh, played, std::back_inserter(onlyFresh));
  if (played == fresh) return;
  ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line())) << fmt::format(
      "The client knew:\n  {}\nThe servers know:\n  {}", fmt::join(onlyPlayed, "\n  "), fmt::join(onlyFresh, "\n  "));
}

void PlayedTown::WaitForTown(Line line) {
  // The scene's name alone is not enough, because the town may still be loading or hidden behind
  // the transition.
  auto isThere = [] {
    return engine::Scenes::Active().Name() == "TownScene" && GameManager::IsTownActive() &&
           !SceneHelper::FindSceneTransition();
  };
  if (!StartedGame::RunUntil(isThere)) Stop(line, "The player does not reach the town");
}

void PlayedTown::Touch(const std::string& button, Line line) {
  NoteMissingSprites();
  // The limit is in real time, so it also ends the attempt if game time stands still.
  double end = engine::Clock::RealTime() + kPatience;
  if (finger.Touch(button, [end] { return engine::Clock::RealTime() > end; })) return;
  Stop(line, fmt::format("No finger reaches \"{}\": {}", button, engine::Finger::WhyUnreachable(button)));
}

void PlayedTown::Spend(const std::string& button, Line line) {
  Touch(button, line);
  // The first touch has to leave a button waiting for its confirmation. Stopping here keeps the
  // second touch from hitting a button that does not ask.
  if (!TDoubleClickButton::current) Stop(line, fmt::format("\"{}\" does not ask before it spends crystals", button));
  Touch(button, line);
}

void PlayedTown::Tap(const Place& place, Line line) { finger.Tap(PointOf(place, line)); }
void PlayedTown::Hold(const Place& place, double seconds, Line line) { finger.Hold(PointOf(place, line), seconds); }

// The end point is looked up after the finger is down, so it fits the screen as it is then.
void PlayedTown::Drag(const Place& from, const Place& to, double seconds, Line line) {
  finger.Press(PointOf(from, line));
  finger.Move(PointOf(to, line), seconds);
  finger.Release();
}

void PlayedTown::Type(std::string_view text) {
  engine::Input::Type(text);
  StartedGame::Frame();
}

// A frame passes between pressing and releasing, so that the game can see the key held down.
void PlayedTown::PressBack() {
  engine::Input::Press(engine::Input::Key::Escape);
  StartedGame::Frame();
  engine::Input::Release(engine::Input::Key::Escape);
  StartedGame::Frame();
}

// A screen point is taken as it is, without a test for what lies there. A grid position is first
// raised to the height of the ground, and a thing's ID is looked up in the scene.
Vector2 PlayedTown::PointOf(const Place& place, Line line) {
  if (auto* point = std::get_if<Vector2>(&place.What)) return *point;
  try {
    if (auto* cell = std::get_if<GridPos>(&place.What)) {
      float height = MathFunctions::GetRaycastHeightByGridPos(*cell, LayerDef::maskForGround);
      return FreePointOver(MathFunctions::GetWorldPhysicPosByGridPos(*cell, height));
    }
    auto* thing = std::get_if<InstanceID>(&place.What);
    return FreePointOf(thing ? Find(*thing) : std::get<const SceneObject*>(place.What));
  } catch (const std::runtime_error& e) {
    // Stop() throws, so no value has to be returned after it.
    Stop(line, fmt::format("No finger reaches the place: {}", e.what()));
  }
}

void PlayedTown::Pass(double seconds) { finger.Rest(seconds); }

// Turns the clock instead of playing the time: Skip(600) moves it by ten minutes but plays only a
// frame and two short moments. The servers catch up before the next frame, so the client does not
// run ahead of them.
void PlayedTown::Skip(double seconds) {
  Pass(kMoment);  // otherwise an answer that is on its way would seem to take the skipped time
  engine::Clock::Turn(seconds);
  servers->CatchUp();
  StartedGame::Frame();
  Pass(kMoment);
}

void PlayedTown::WaitUntil(const std::function<bool()>& condition, double seconds, Line line) {
  if (!StartedGame::RunUntil(condition, seconds))
    Stop(line, fmt::format("It does not come about in {} seconds", seconds));
}

SceneObject* PlayedTown::WaitFor(const std::string& name, Line line) {
  if (!StartedGame::RunUntil([&] { return Find(name); }, kPatience)) Stop(line, fmt::format("No \"{}\" appears", name));
  return Find(name);
}

void PlayedTown::WaitForAnswer(std::string_view request, int times, Line line) {
  auto isAsked = [&] {
    WaitForOtherThreads();  // a request that this frame has sent may not have arrived yet
    // More requests than asked for are fine too, so a count that jumps from 1 to 3 still ends a
    // wait for 2.
    return servers->CountOf(request) >= times;
  };
  if (!StartedGame::RunUntil(isAsked, kPatience)) {
    Stop(line, fmt::format("{} was sent {} times, not {}", request, servers->CountOf(request), times));
  }
  // The request has arrived by now, but its answer still has to pass the client's job queues.
  Pass(kMoment);
}

// If several objects fit the name, the first that FindAll() lists is taken.
SceneObject* PlayedTown::Find(std::string_view name) {
  std::vector<SceneObject*> found = engine::Finger::FindAll(name);
  return found.empty() ? nullptr : found.front();
}

SceneObject* PlayedTown::Find(const InstanceID& thing) {
  for (auto* identity : AllActive<Identity>()) {
    if (identity->ID() == thing) return identity->object;
  }
  return nullptr;
}

std::string PlayedTown::TextOf(const std::string& name, Line line) {
  auto* label = WaitFor(name, line)->GetComponentInChildren<engine::Label>();
  if (!label) Stop(line, fmt::format("\"{}\" has no label", name));
  return label->text;
}

// Looks for part of a text in the active labels, without waiting for it to appear.
bool PlayedTown::IsWritten(std::string_view text) {
  return std::ranges::any_of(AllActive<engine::Label>(),
                             [&](engine::Label* label) { return label->text->find(text) != std::string::npos; });
}

void PlayedTown::Picture(const std::string& name) {
  NoteMissingSprites();
  StartedGame::TakePicture(name);
}

// The reference is good only while this town is loaded; after another sign-in it has to be fetched
// again.
TownData& PlayedTown::Town() { return *DataManager::Instance().Town; }
PlayerCharacter& PlayedTown::Player() { return *AvatarManager::Instance().GetPlayerCharacter(); }

// Called before touches, pictures and sign-ins and at the end, so that what is on the screen is
// looked at before it changes. Sprites that are turned off or have no name are passed over.
void PlayedTown::NoteMissingSprites() {
  for (auto* sprite : AllActive<engine::Sprite>()) {
    if (!sprite->IsEnabled() || sprite->spriteName->empty() || sprite->Entry()) continue;
    engine::LogWarning("There is no sprite \"{}\" for \"{}\".", *sprite->spriteName, sprite->object->Name());
  }
}

// Records the failure at the line of the test that called, not at a line in here.
void PlayedTown::Stop(Line line, const std::string& why) {
  int number = static_cast<int>(line.line());
  ADD_FAILURE_AT(line.file_name(), number) << why;
  // This is the only exception that ends a test without being reported as another failure.
  throw testing::AssertionException({testing::TestPartResult::kFatalFailure, line.file_name(), number, why.c_str()});
}
