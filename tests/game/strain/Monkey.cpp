#include "tests/game/strain/Monkey.h"

#include "engine/physics/Collider.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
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
#include "game/design/BlueprintStorage.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"
#include "game/ui/framework/locators/FingerWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "sandbox/World.h"
#include "schema/design/Level.h"
#include "schema/wire/Town.h"
#include "tests/game/longday/openers/Openers.h"
#include "tests/support/AllActive.h"
#include "tests/support/BuildFolder.h"
#include "tests/support/OtherThreads.h"

#include <fmt/ranges.h>

#include <array>
#include <cmath>
#include <cstdlib>
#include <filesystem>

using engine::SceneObject;
using engine::Vector2;

namespace {

constexpr double kLongFrame = 0.1, kShortFrame = 1.0 / 60;
constexpr double kSecondsBetweenServersTurns = 0.7;
// A control counts as new for this many looks at the screen.
constexpr int kLooksOfNovelty = 4;
constexpr std::size_t kTouchesRemembered = 5;

// The worlds in which monkeys play, by seed. Each monkey in the world `kLearns` begins with another lesson.
constexpr const char* kLearns = "Newcomer";
constexpr const char* kWorlds[] = {"Village", kLearns,   "Festival", "Lemurs", kLearns, "Village",
                                   "Ladder",  "Village", kLearns,    "Guild",  "News"};
// The players that KIVRA_MONKEY_PLAYER can name. Without a name, the monkey plays as the world's usual player.
constexpr const char *kFull = "Full", *kPoor = "Poor", *kLevel50 = "Level50", *kKept = "Kept", *kNew = "New",
                     *kNeighbour = "Neighbour";
constexpr std::string_view kSorts[] = {kFull, kPoor, kLevel50, kKept, kNew, kNeighbour};
// Lessons from kFirstLateLesson on need things that only the village's player has.
constexpr int kFirstLateLesson = 3430, kNamingLesson = 3060;

// Screens that the monkey does not open, because a player only gets there at certain times: before the landmark is
// built, after taking an order, with a land or a wallet, while no ladder is open, when founding a guild, in other
// towns, or only once.
constexpr std::string_view kScreensForAMoment[] = {
    "LandmarkWidget",   "TimeOrder Supply Widget", "WillowOrder Supply Widget", "PackingLandTip", "PackingTip",
    "PackingSelectTip", "LadderSettingWidget",     "Pay Lock Widget",           "Rating Widget",  "Hudtip Letter",
    "Hudtip Package",   "Hudtip Daily Gift"};
// Screens that need more than their name to be opened, but show only what the servers know.
constexpr std::string_view kHonestScreens[] = {
    "Avatar Change Widget",     "Beauty Shop Widget",   "Pet Pick Result Widget",
    "Association/LRBuffWidget", "Coupon Widget",        "Association/IntegralListWidget",
    "Crop Seed Confirm Widget", "Check Message Widget", "Account Widget"};

bool IsInTown() {
  // The message about a lost connection covers the town, but is no state of the interface.
  return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition() &&
         engine::Finger::FindAll("System Message Widget/Yes").empty();
}
bool IsWalking() { return IsInTown() && UIManager::Instance().IsBasicState(); }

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

// Returns a prefix for the names of controls that tells where the player is: a button of the HUD does something else in
// another town or indoors.
std::string Surroundings() {
  DataManager& data = DataManager::Instance();
  if (!GameManager::IsTownActive() || (data.IsOutdoor() && data.IsInMyTown())) return "";
  return data.IsOutdoor() ? "away: " : fmt::format("in {}: ", ToString(data.GetWorldScene().BuildingID.Type()));
}

// Returns the names of the control and of the objects above it, up to its screen.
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
}(std::make_integer_sequence<int, kStates>());

// Returns the names of all screens and other widgets that can be shown.
std::set<std::string> AllWidgets() {
  std::set<std::string> all;
  std::filesystem::recursive_directory_iterator files(InBuildFolder("../../assets/resources/Prefabs/Widgets"));
  for (const auto& file : files) {
    if (file.is_regular_file()) all.insert(file.path().stem());
  }
  return all;
}

// Returns the numbers of all lessons in the order in which they are given. If `areBesideTheLine`, only of those that do
// not wait for the lesson before them.
std::vector<int> AllLessons(bool areBesideTheLine = false) {
  const auto lessons = sandbox::ReadJson(InBuildFolder("../../assets/data/Tutorial.json"));
  std::vector<int> all;
  for (const auto& [id, row] : lessons.items()) {
    if (!areBesideTheLine || sandbox::Number(row, "TutorialType") != 0) all.push_back(std::stoi(id));
  }
  return all;
}

// Returns the things at which a lesson's arrows and hands point.
std::vector<engine::Ref<SceneObject>> WhatIsPointedAt() {
  std::vector<engine::Ref<SceneObject>> all;
  for (auto* hand : AllActive<FingerWidget>()) all.push_back(hand->target);
  for (auto* arrow : AllActive<TFollowTransform>()) {
    if (arrow->object->Name().starts_with("Touch Arrow")) all.push_back(arrow->target);
  }
  for (auto* arrow : AllActive<TFollowObject>()) {
    if (arrow->object->Name().starts_with("Touch Arrow")) all.emplace_back(arrow->Target());
  }
  std::erase_if(all, [](const auto& thing) { return !thing; });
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
  Settle({{"Operators", {{"WatchesClock", false}}}});
  hasArrived_ = true;
}

void Monkey::ArriveSomewhere() {
  const char *world = std::getenv("KIVRA_MONKEY_WORLD"), *asked = std::getenv("KIVRA_MONKEY_PLAYER");
  const std::string sort = asked ? asked : "";
  if (!sort.empty() && std::ranges::count(kSorts, sort) == 0) throw std::invalid_argument("There is no player " + sort);
  situation = world ? world : sort == kNew ? kLearns : kWorlds[seed % std::size(kWorlds)];
  isNeighbour_ = sort == kNeighbour;
  if (isNeighbour_ && situation == kLearns) situation = "Village";  // the neighbour has no lessons
  sandbox::Json player = sandbox::Json::object(), operators = {{"WatchesClock", false}};
  if (sort == kPoor) {
    player = {{"AvatarMoney", {{"Coin", 0}, {"Heart", 0}, {"Crystal", 0}, {"FreeCrystal", 0}}},
              {"TicketList", sandbox::Json::array()}};
  } else if (seed % 2) {
    // Monkeys with an odd seed can afford everything.
    player = sandbox::Json::parse(R"({"AvatarMoney":
        {"Coin": 3000000, "Heart": 9000, "Crystal": 40000, "FreeCrystal": 40000},
        "TicketList": {"+": [{"TicketRef": 20000, "Count": 500, "CreatedAt": "now"}]}})");
  }
  if (situation == kLearns) {
    const std::vector<int> lessons = AllLessons();
    std::size_t next = static_cast<std::size_t>(FromEnvironment("KIVRA_MONKEY_LESSON", seed * 3 / 11)) % lessons.size();
    if (lessons[next] >= kFirstLateLesson) situation = "Village";
    operators["Account"] = {{"HasAvatar", true}};
    // Closes the lesson before this one, and all lessons that would begin by themselves.
    const std::vector<int> beside = AllLessons(true);
    std::set<int> closed(beside.begin(), beside.end());
    for (std::size_t last = next; last-- > 0;) {
      if (closed.insert(lessons[last]).second) break;
    }
    closed.erase(lessons[next]);
    player.update({{"NicknameChangeCount", lessons[next] > kNamingLesson ? 1 : 0},
                   {"AvatarLevel", {{"Level", 18}, {"RewardLevel", 18}}},
                   {"Tutorials", sandbox::Json::array()}});
    for (int lesson : closed) player["Tutorials"].push_back({{"TutorialRef", lesson}, {"State", "Closed"}});
  }
  // Empties the net, so that it has room for a fish. Newcomers and the neighbour have room anyway.
  if (seed % 2 && situation != kLearns && !isNeighbour_) player["FishKeepnet"] = nullptr;
  if (sort == kLevel50) player["AvatarLevel"] = {{"Level", 50}, {"RewardLevel", 50}};
  if (sort == kFull) player.update(FullStores({{"Player", player}}));
  engine::Log("monkey: plays {} in {}", sort.empty() ? "anybody" : sort, situation);
  if (sort == kKept) kept = folder_.Path() + "/World.json";
  const sandbox::Json patch = {{"Operators", operators}, {isNeighbour_ ? kNeighbour : "Player", player}};
  Settle(patch);
  if (isNeighbour_) {
    SignInAsNeighbour();
    WaitForAnswer("TownLoadFinishedReq", 2);
  }
  if (sort == kKept) {
    engine::Clock::Turn(40 * 86'400.0);
    Settle(patch);
  }
  hasArrived_ = true;
}

sandbox::Json Monkey::FullStores(const sandbox::Json& patch) const {
  sandbox::World world({.Folder = InBuildFolder("../../sandbox/world"),
                        .Tables = InBuildFolder("../../assets/data"),
                        .Situation = situation,
                        .Patch = patch.dump()});
  sandbox::Json full;
  for (std::string store : {"Silo", "Barn"}) {
    full[store][store + "Capacity"] = world.Players[0].Bag[store]["TypeCount"];
  }
  return full;
}

void Monkey::Settle(const sandbox::Json& patch) {
  Enter(patch.dump());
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
  for (const auto& [id, row] : Designs().Tutorial->Records()) {
    missed.insert(fmt::format("lesson {}", row->Name()));
  }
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
  SwitchWindows();
  engine::Scenes::RunFrame();
  NoteState();
}

void Monkey::SwitchWindows() {
  // Waits until the player has arrived: losing the focus cuts touches short, and those that lead into the game are not
  // repeated.
  if (!hasArrived_ || glances_.Next(hasFocus_ ? 80 : 8) > 0) return;
  hasFocus_ = !hasFocus_;
  engine::Window::TellFocus(hasFocus_);
}

void Monkey::Act() {
  // Now and then the monkey does not wait for the effect of its last action.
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
  engine::Display::Close();  // otherwise all frames would be drawn after the monkey has taken a photo
}

void Monkey::ActInTown() {
  int draw = chance.Next(100);
  bool isOfferedSomething = UIManager::Instance().GetSelectedTarget();
  if (draw < 70 && isOfferedSomething) {
    draw < 35 ? finger.Tap(OverAControl()) : DragAControl(true);
    return Pass(chance.Next(2) * 5);  // the player may have to walk to a door first
  }
  if (draw < 25 && IsWalking() && !isOfferedSomething) return VisitAThing();
  if (draw < 38) return finger.Tap(OverAControl());
  if (draw < 41) return TakeATrip();
  if (draw < 43) return TouchWater();
  if (draw < 54) return situation == "Village" ? OpenAScreen() : VisitAThing();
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
bool Monkey::IsAtALesson() { return IsInTown() && CutsceneManager::Instance().IsPlaying(); }

void Monkey::LeaveLand() {
  DataManager& data = DataManager::Instance();
  if (data.IsOutdoor()) return SceneHelper::SwitchTown(1, nullptr);
  bool isHouse = data.GetWorldScene().BuildingID.Type() == IdentifierType::House;
  isHouse ? SceneHelper::LeaveHouse(nullptr) : SceneHelper::LeaveBuilding(nullptr);
}

void Monkey::FindTheWayHome() {
  // The town must stay uncovered for a while, because one screen may follow another.
  for (int tries = 0, quiet = 0; tries < 300 && quiet < 8 && !engine::Window::IsEnding(); tries++) {
    const bool isOnAnotherLand = IsWalkingAtHome() && Town().TownRefID != 1;
    quiet = (IsWalkingAtHome() && !isOnAnotherLand) || IsAtALesson() ? quiet + 1 : 0;
    if (IsAtALesson()) {
      // A lesson ends by itself when it is done.
    } else if (!IsWalking()) {
      tries % 4 != 3 ? GoBack() : tries % 8 == 3 ? finger.Tap(OverAControl()) : Act();
    } else if (quiet == 0 && !UIManager::Instance().IsCinematicMode()) {
      isOnAnotherLand ? LeaveLand() : SceneHelper::LeaveTown(Me().HomeTownID, 1);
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
  // The draw depends only on `whim_` and `kind`. If all kinds shared one row of random numbers, one sparkle more on the
  // screen would change all later actions.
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

// Called every frame, because some states last only as long as the finger is down.
void Monkey::NoteState() {
  auto lesson = CutsceneManager::Instance().GetCurrentTutorial();
  if (std::exchange(lesson_, lesson.get()) != lesson.get() && lesson) {
    auto row = CutsceneManager::Instance().GetTutorialRef(*lesson);
    std::lock_guard guard(answersLock_);
    if (row) reward_ += 1.0 / ++sights_[fmt::format("lesson {}", row->Name())];
  }
  UIState state = UIManager::Instance().GetCurrentState();
  if (std::exchange(state_, state) == state) return;
  std::lock_guard guard(answersLock_);
  reward_ += 1.0 / ++sights_[fmt::format("state {}", kNamesOfStates.at(static_cast<int>(state)))];
}

// Shares the reward among the last touches. The last one gets the most, but the touches before it were needed to get
// there.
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
  const auto pointedAt = WhatIsPointedAt();
  for (auto* root : AllActive<engine::InterfaceRoot>()) {
    for (auto* collider : root->object->GetComponentsInChildren<engine::ColliderBase>()) {
      std::string path = PathOf(*collider->object);
      std::string kind = surroundings + path;
      Experience& known = experience_[kind];
      if (std::exchange(known.lastSeenAt, looks_) < looks_ - 1) known.cameUpAt = looks_;
      // With equal weights the HUD's many buttons would get most touches, and the actions of a thing hardly any.
      bool isOnHUD = path.starts_with("Main HUD") || path.starts_with("Quest Widget");
      double weight = isOnHUD ? 0.1 : looks_ - known.cameUpAt < kLooksOfNovelty ? 5 : 1;
      if (path.starts_with("Target Action")) weight *= 4;
      if (collider->GetComponent<engine::Button>()) weight *= 2;
      // Indoors the HUD has few buttons besides those for furnishing the room.
      if (isOnHUD && surroundings.starts_with("in ")) weight *= 5;
      if (std::ranges::any_of(pointedAt, [&](const auto& thing) {
            return thing->IsChildOf(collider->object) || collider->object->IsChildOf(thing.Get());
          })) {
        weight *= 20;
      }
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
  for (const auto& thing : WhatIsPointedAt()) {
    if (engine::InterfaceRoot::Of(*thing) || chance.Next(4) == 0) continue;
    if (auto point = PointOfThing(*thing)) return *point;
  }
  auto point = visited_ && chance.Next(3) ? PointOfThing(*visited_) : std::nullopt;
  return point ? *point : OverAThing();
}

// Moves the camera to a thing of a kind that the monkey has seldom touched, and touches it. By dragging alone it would
// seldom find the far ends of the town, or the one factory among fifty trees.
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
  // A thing's actions are offered when the player has come near.
  for (int looks = 0; looks < 15 && UIManager::Instance().GetCurrentState() == UIState::FocusTargetAndMoveTo; looks++) {
    Pass(0.5);
  }
}

void Monkey::TakeATrip() {
  if (!IsWalkingAtHome() || !DataManager::Instance().IsOutdoor()) return;
  // A lesson that is being given may no longer be due after the trip.
  if (UIManager::Instance().HasTutorial() || IsAtALesson()) return;
  const auto& lands = Town().TownLands;
  // Newcomers and the neighbour have no rooms in their shops yet.
  int way = chance.Next(situation == kLearns || isNeighbour_ ? 2 : lands.empty() ? 4 : 6);
  Note(fmt::format("goes {}", way));
  if (way < 2)
    SceneHelper::VisitHouse(nullptr);
  else if (way < 4)
    SceneHelper::VisitBuilding({IdentifierType::Shop, way - 1}, nullptr);
  else
    SceneHelper::SwitchTown(lands[chance.Next(static_cast<int>(lands.size()))]->TownRef(), nullptr);
  Pass(8);
  // Touches the button that furnishes the house.
  SceneObject* furnish = way == 0 ? engine::Finger::FindReachable("HomeDeco") : nullptr;
  if (auto point = furnish ? engine::Finger::PointOf(*furnish) : std::nullopt) finger.Tap(*point);
}

// Opens a screen directly, because some are seldom due or far from where the monkey plays.
void Monkey::OpenAScreen() {
  if (!IsWalkingAtHome() || !DataManager::Instance().IsOutdoor() || situation != "Village") return;
  using Way = void (*)(std::string_view);
  std::vector<ScreenOpener> screens = ScreenOpeners::Of(OpenedIn::Village);
  // Removes the screens that are opened with invented people and goods, which the servers do not know.
  std::erase_if(screens, [](const ScreenOpener& screen) {
    const Way* way = screen.Open.target<Way>();
    if (std::ranges::count(kScreensForAMoment, screen.WidgetID) > 0) return true;
    if (std::ranges::count(kHonestScreens, screen.WidgetID) > 0) return false;
    return !way || (*way != AsView && *way != AsPopUp);
  });
  const ScreenOpener& screen = screens[chance.Next(static_cast<int>(screens.size()))];
  Note(fmt::format("opens {}", screen.WidgetID));
  screen.Open(screen.WidgetID);
}

void Monkey::TouchWater() {
  if (!IsWalking() || !DataManager::Instance().IsOutdoor()) return;
  Note("water");
  for (int tries = 0; tries < 200; tries++) {
    GridPos place(chance.Next(-90, 40), chance.Next(-60, 60));
    const Grid* cell = GridSystem::Instance().GetGrid(true, place);
    if (!cell || !cell->TestGridAttribute(GridAttributes::MatRiver | GridAttributes::MatSea)) continue;
    engine::Vector3 spot(static_cast<float>(place.gridX), -0.5f, static_cast<float>(place.gridY));
    GameManager::Scene->CameraController->SetLookAtTarget(spot, true);
    Pass(0.5);
    if (!IsWalking()) return;  // the player may have been led out of the town meanwhile
    if (auto point = SeenAt(*GameManager::Scene->MainCamera(), spot)) finger.Tap(*point);
    return Pass(2);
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

// In the town the back key asks whether to leave the game, so it is seldom pressed there.
void Monkey::GoBack() {
  if (IsWalking() && chance.Next(20)) return;
  Note("back");
  PressBack();
}
