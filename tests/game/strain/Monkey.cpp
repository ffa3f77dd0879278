#include "tests/game/strain/Monkey.h"

#include "engine/physics/Collider.h"
#include "engine/platform/Clock.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/scene/Scene.h"
#include "engine/thrift/RecordType.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/EventCamera.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "tests/support/AllActive.h"
#include "tests/support/BuildFolder.h"
#include "tests/support/OtherThreads.h"

#include <array>
#include <cmath>
#include <cstdlib>
#include <filesystem>

using engine::SceneObject;
using engine::Vector2;

namespace {

constexpr double kLongFrame = 0.1, kShortFrame = 1.0 / 60;
constexpr double kSecondsBetweenServersTurns = 0.7;
// For so many looks a control counts as new.
constexpr int kLooksOfNovelty = 4;
constexpr std::size_t kTouchesRemembered = 5;

bool IsWalking() {
  // The report of a lost line covers the town without being a state of its own.
  return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition() && UIManager::Instance().IsBasicState() &&
         engine::Finger::FindAll("System Message Widget/Yes").empty();
}

std::optional<Vector2> SeenAt(const engine::Camera& camera, const engine::Vector3& place) {
  engine::Rect screen{0, 0, static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())};
  engine::Vector3 seen = camera.WorldToScreen(place);
  return screen.Contains(seen.XY()) ? std::optional(seen.XY()) : std::nullopt;
}

std::optional<Vector2> PointOfControl(const engine::ColliderBase& control) {
  for (auto* one : engine::EventCamera::All()) {
    if (!(one->Camera()->layerMask >> control.object->Layer() & 1)) continue;
    auto point = SeenAt(*one->Camera(), control.WorldBounds().center);
    if (point && engine::InterfaceInput::ObjectAt(*point) == control.object) return point;
  }
  return std::nullopt;
}

std::optional<Vector2> PointOfThing(const SceneObject& thing) {
  auto* camera = GameManager::Scene->MainCamera();
  auto* collider = thing.GetComponentInChildren<engine::Collider>();
  return camera ? SeenAt(*camera, collider ? collider->WorldBounds().center : thing.Position()) : std::nullopt;
}

// A button of the HUD means something else in another town, and again indoors.
std::string Surroundings() {
  DataManager& data = DataManager::Instance();
  if (!GameManager::IsTownActive() || (data.IsOutdoor() && data.IsInMyTown())) return "";
  return data.IsOutdoor() ? "away: " : fmt::format("in {}: ", ToString(data.GetWorldScene().BuildingID.Type()));
}

// Up to the screen that it belongs to.
std::string PathOf(const SceneObject& control) {
  std::string path = control.Name();
  for (auto* above = control.Parent(); above && !above->Name().starts_with("Anchor ("); above = above->Parent()) {
    path = above->Name() + "/" + path;
  }
  return path;
}

template <UIState state>
std::string_view NameOfState() {
  std::string_view name = __PRETTY_FUNCTION__;
  name.remove_prefix(name.rfind("UIState::") + 9);
  return name.substr(0, name.size() - 1);
}

constexpr int kStates = static_cast<int>(UIState::FarmRangeSelect) + 1;
const auto kNamesOfStates = []<int... i>(std::integer_sequence<int, i...>) {
  return std::array{NameOfState<static_cast<UIState>(i)>()...};
}
(std::make_integer_sequence<int, kStates>());

// What can be on the screen, by the names of its templates.
std::set<std::string> AllWidgets() {
  std::set<std::string> all;
  std::filesystem::recursive_directory_iterator files(InBuildFolder("../../assets/resources/Prefabs/Widgets"));
  for (const auto& file : files) {
    if (file.is_regular_file()) all.insert(file.path().stem());
  }
  return all;
}

std::string KindOf(const Identity& thing) { return fmt::format("thing {}", static_cast<int>(thing.ID().Type())); }

}  // namespace

int FromEnvironment(const char* name, int otherwise) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : otherwise;
}

void Monkey::Arrive() {
  situation = "Village";
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
}

void Monkey::ArriveInAHurry() {
  situation = "Village";
  // Every other monkey can afford all that it touches.
  constexpr auto kWealth =
      R"({"AvatarMoney": {"Coin": 3000000, "Heart": 9000, "Crystal": 40000, "FreeCrystal": 40000}})";
  Enter(fmt::format(R"({{"Operators": {{"WatchesClock": false}}, "Player": {}}})", seed % 2 ? kWealth : "{}"));
  WaitForAnswer("TownLoadFinishedReq");
  finger = engine::Finger([this] { Frame(); });
}

void Monkey::Note(const std::string& what) {
  engine::Log("monkey: {}", what);
  digest_ = std::hash<std::string>()(fmt::format("{} {}", digest_, what));
}

void Monkey::SetServersMood(sandbox::Mood mood) {
  servers->Misbehave([this, mood](const engine::thrift::RecordType& answer) {
    std::lock_guard guard(answersLock_);
    reward_ += 1 / std::sqrt(++answers_[answer.ShortName()]);
    return mood ? mood(answer) : sandbox::Mischief();
  });
}

void Monkey::TellOfTheJourney() {
  std::set<std::string> missed = AllWidgets();
  for (std::string_view state : kNamesOfStates) missed.insert(fmt::format("state {}", state));
  std::string answers, sights;
  for (const auto& [sight, count] : sights_) {
    sights += fmt::format(" {}:{}", sight, count);
    missed.erase(sight);
  }
  std::lock_guard guard(answersLock_);
  for (auto [name, count] : answers_) answers += fmt::format(" {}:{}", name, count);
  engine::Log("monkey: answered{}", answers);
  engine::Log("monkey: seen{}", sights);
  engine::Log("monkey: missed {}", fmt::join(missed, ", "));
  engine::Log("monkey: the digest of seed {} is {:x}", seed, digest_);
}

void Monkey::Frame() {
  FinishWithOtherThreads();
  if (engine::Clock::RealTime() >= serversTurnAt_) {
    serversTurnAt_ = engine::Clock::RealTime() + kSecondsBetweenServersTurns;
    servers->CatchUp();
    FinishWithOtherThreads();
  }
  engine::Clock::Turn(frameSeconds_);
  engine::Scenes::RunFrame();
  NoteState();
}

void Monkey::Act() {
  // Now and then the next action comes before anything has settled.
  bool isHasty = chance.Next(6) == 0;
  frameSeconds_ = isHasty ? kShortFrame : kLongFrame;
  SceneObject* selected = engine::InterfaceInput::Selected();
  if (selected && selected->GetComponent<engine::InputField>() && chance.Next(2)) {
    Write();
  } else if (isHasty) {
    Vector2 point = chance.Next(4) ? OverAControl() : OverTheThing();
    finger.Tap(point);
    if (chance.Next(2)) finger.Tap(point);
  } else {
    bool isCovered = !GameManager::IsTownActive() || UIManager::Instance().GetCurrentState() == UIState::GUIView;
    isCovered ? ActOnScreen() : ActInTown();
  }
  frameSeconds_ = kLongFrame;
  if (!isHasty) Pass(0.3);
  Learn();
  engine::Display::Close();  // once it has taken a photo, all frames would be drawn
}

void Monkey::ActInTown() {
  int draw = chance.Next(100);
  bool isOfferedSomething = UIManager::Instance().GetSelectedTarget();
  if (draw < 70 && isOfferedSomething) {
    draw < 35 ? finger.Tap(OverAControl()) : DragAControl(true);
    return Pass(chance.Next(2) * 5);  // the player may have to walk to a door first
  }
  if (draw < 25 && IsWalking() && !isOfferedSomething) return VisitAThing();
  if (draw < 42) return finger.Tap(OverAControl());
  if (draw < 54) return VisitAThing();
  if (draw < 63) return finger.Tap(OverTheThing());
  if (draw < 77) return DragAControl(true);
  if (draw < 81) return finger.Tap(Anywhere());
  if (draw < 85) return finger.Drag(chance.Next(2) ? OverTheThing() : Anywhere(), Anywhere());
  if (draw < 87) return Pinch();
  if (draw < 89) return finger.Hold(OverTheThing(), 1.5);
  if (draw < 96) return GoBack();
  draw < 99 ? Pass(1.5) : Skip(chance.Next(4) ? 100 : 1800);
}

void Monkey::ActOnScreen() {
  int draw = chance.Next(100);
  if (draw < 72) return finger.Tap(OverAControl());
  if (draw < 84) return DragAControl(false);
  if (draw < 86) return finger.Hold(OverAControl(), 1.2);
  if (draw < 89) return finger.Tap(Anywhere());
  if (draw < 91) return Pinch();
  if (draw < 97) return GoBack();
  draw < 99 ? Pass(1.5) : Skip(100);
}

bool Monkey::IsWalkingAtHome() { return IsWalking() && DataManager::Instance().IsInMyTown(); }

void Monkey::FindTheWayHome() {
  // The town must be quiet for a while: one screen may follow the other.
  for (int tries = 0, quiet = 0; tries < 300 && quiet < 8 && !engine::Window::IsEnding(); tries++) {
    quiet = IsWalkingAtHome() ? quiet + 1 : 0;
    if (!IsWalking()) {
      tries % 4 != 3 ? GoBack() : tries % 8 == 3 ? finger.Tap(OverAControl()) : Act();
    } else if (quiet == 0 && !UIManager::Instance().IsCinematicMode()) {
      SceneHelper::LeaveTown(Me().HomeTownID, 1);
    }
    Pass(1);
  }
}

Vector2 Monkey::Anywhere() {
  return {static_cast<float>(chance.Next(engine::Screen::Width())),
          static_cast<float>(chance.Next(engine::Screen::Height()))};
}

double Monkey::Weariness(const std::string& kind) {
  const Experience& known = experience_[kind];
  // Not drawn one after the other: a sparkle more or less on the screen would change all that follows.
  std::size_t draw = std::hash<std::string>()(fmt::format("{} {}", whim_, kind)) % 9999 + 1;
  double touches = 1 + known.touches;
  return -std::log(static_cast<double>(draw) / 10000) * touches * touches / (1 + 3 * known.reward);
}

void Monkey::Remember(const std::string& kind) {
  Note(kind);
  lastTouched_.push_front(&experience_[kind]);
  lastTouched_.front()->touches++;
  if (lastTouched_.size() > kTouchesRemembered) lastTouched_.pop_back();
}

void Monkey::LookAround() {
  std::set<std::string> before = std::exchange(inSight_, {});
  for (auto* root : AllActive<engine::InterfaceRoot>()) {
    for (SceneObject* panel : root->object->Children()) {
      for (SceneObject* anchor : panel->Children()) {
        for (SceneObject* widget : anchor->Children()) {
          if (widget->IsActive() && inSight_.insert(widget->Name()).second && !before.contains(widget->Name())) {
            reward_ += 1.0 / ++sights_[widget->Name()];
          }
        }
      }
    }
  }
}

// Some last only as long as the finger stays down.
void Monkey::NoteState() {
  UIState state = UIManager::Instance().GetCurrentState();
  if (std::exchange(state_, state) == state) return;
  std::lock_guard guard(answersLock_);
  reward_ += 1.0 / ++sights_[fmt::format("state {}", kNamesOfStates.at(static_cast<int>(state)))];
}

// The last touch has most of the credit, but it took those before to get there.
void Monkey::Learn() {
  FinishWithOtherThreads();
  std::lock_guard guard(answersLock_);
  LookAround();
  double reward = std::min(std::exchange(reward_, 0), 1.0);
  for (Experience* touched : lastTouched_) touched->reward += reward /= 2;
}

Vector2 Monkey::OverAControl() {
  struct Control {
    double weariness;
    std::string kind;
    engine::ColliderBase* collider;
  };
  std::vector<Control> controls;
  looks_++;
  whim_ = chance.Next();
  std::string surroundings = Surroundings();
  for (auto* root : AllActive<engine::InterfaceRoot>()) {
    for (auto* collider : root->object->GetComponentsInChildren<engine::ColliderBase>()) {
      std::string path = PathOf(*collider->object);
      std::string kind = surroundings + path;
      Experience& known = experience_[kind];
      if (std::exchange(known.lastSeenAt, looks_) < looks_ - 1) known.cameUpAt = looks_;
      // The HUD's many buttons would have most of its touches, and few of those that a thing offers would have any.
      bool isOnHUD = path.starts_with("Main HUD") || path.starts_with("Quest Widget");
      double weight = isOnHUD ? 0.1 : looks_ - known.cameUpAt < kLooksOfNovelty ? 5 : 1;
      if (path.starts_with("Target Action")) weight *= 4;
      if (collider->GetComponent<engine::Button>()) weight *= 2;
      controls.push_back({Weariness(kind) / weight, std::move(kind), collider});
    }
  }
  std::ranges::stable_sort(controls, {}, &Control::weariness);
  for (const Control& control : controls) {
    auto point = PointOfControl(*control.collider);
    if (!point) continue;
    Remember(control.kind);
    return *point;
  }
  return Anywhere();
}

Vector2 Monkey::OverAThing() {
  std::vector<Vector2> points;
  for (auto* thing : AllActive<Identity>()) {
    if (auto point = PointOfThing(*thing->object)) points.push_back(*point);
  }
  return points.empty() ? Anywhere() : points[chance.Next(static_cast<int>(points.size()))];
}

Vector2 Monkey::OverTheThing() {
  auto point = visited_ && chance.Next(3) ? PointOfThing(*visited_) : std::nullopt;
  return point ? *point : OverAThing();
}

// Dragging alone would seldom find the far ends of the town, nor the one factory among fifty trees.
void Monkey::VisitAThing() {
  std::map<std::string, std::vector<SceneObject*>> kinds;
  for (auto* thing : AllActive<Identity>()) kinds[KindOf(*thing)].push_back(thing->object);
  if (kinds.empty() || !IsWalking()) return finger.Tap(OverAThing());
  whim_ = chance.Next();
  std::map<double, std::string> byWeariness;
  for (const auto& [kind, things] : kinds) {
    byWeariness[Weariness(kind) / std::sqrt(std::min<double>(things.size(), 16))] = kind;
  }
  const std::string& kind = byWeariness.begin()->second;
  Remember(kind);
  visited_ = kinds[kind][chance.Next(static_cast<int>(kinds[kind].size()))];
  GameManager::Scene->CameraController->SetLookAtTarget(visited_->Position(), true);
  Pass(0.5);
  if (auto point = visited_ ? PointOfThing(*visited_) : std::nullopt) finger.Tap(*point);
  // What can be done is offered when the player has come near.
  for (int looks = 0; looks < 15 && UIManager::Instance().GetCurrentState() == UIState::FocusTargetAndMoveTo; looks++) {
    Pass(0.5);
  }
}

void Monkey::DragAControl(bool isOntoThings) {
  Note("drags");
  finger.Press(OverAControl());
  if (chance.Next(2)) finger.Rest(0.3);
  for (int strokes = chance.Next(1, 4); strokes > 0; strokes--) {
    finger.Move(isOntoThings && chance.Next(5) ? OverTheThing() : chance.Next(2) ? OverAControl() : Anywhere());
  }
  finger.Release();
}

void Monkey::Pinch() {
  Note("two fingers");
  engine::Finger second([this] { Frame(); }, 1);
  finger.Press(chance.Next(2) ? Anywhere() : OverAControl());
  second.Press(chance.Next(2) ? Anywhere() : OverAControl());
  if (chance.Next(2)) second.Move(Anywhere());
  bool isFirstLiftedFirst = chance.Next(2);
  (isFirstLiftedFirst ? finger : second).Release();
  (isFirstLiftedFirst ? second : finger).Release();
}

void Monkey::Write() {
  constexpr std::string_view kWords[] = {"Hello", "7", "99999999999", "-1", " ", "{0}[ff0000]$", "Marlow", "灯籠の湖"};
  Type(kWords[chance.Next(std::size(kWords))]);
  if (chance.Next(2)) return;
  engine::Input::Press(engine::Input::Key::Return);
  Frame();
  engine::Input::Release(engine::Input::Key::Return);
}

// In the town itself the way back asks whether to leave the game.
void Monkey::GoBack() {
  if (IsWalking() && chance.Next(20)) return;
  Note("back");
  PressBack();
}
