/*
 * Checks the life of scene objects and their components: when callbacks come, what destruction
 * does at awkward moments, and how the tree is searched, ordered and placed. Witness components
 * write their callbacks to one shared list, which Told() hands out and empties, so an expectation
 * covers what happened since the last call. A test can also hang a function on a callback, to
 * change the tree while the engine is walking it.
 */
#include "engine/scene/SceneObject.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The callbacks that the components of this file received, as "object.callback".
std::vector<std::string> sceneObjectTold;
// Empties the list as it returns it. Tests also call it just to throw away what earlier steps have
// written.
std::vector<std::string> Told() { return std::exchange(sceneObjectTold, {}); }

// Notes each callback that it receives, and then runs the test's function for it in `does`.
class Witness : public Component {
 public:
  void Awake() override { Tell("Awake"); }
  void OnEnable() override { Tell("OnEnable"); }
  void Start() override { Tell("Start"); }
  void FixedUpdate() override { Tell("FixedUpdate"); }
  void Update() override { Tell("Update"); }
  void LateUpdate() override { Tell("LateUpdate"); }
  void OnDisable() override { Tell("OnDisable"); }
  void OnDestroy() override { Tell("OnDestroy"); }
  void Ring() { Tell("Ring"); }

  std::map<std::string, std::function<void()>> does;

 private:
  // Writes the callback down before running the test's function, so the order in the list stays
  // right even if that function triggers further callbacks or throws.
  void Tell(const std::string& what) {
    // A copy, since the function below may destroy the object, and the name is compared with it
    // afterwards.
    std::string name = object->Name();
    sceneObjectTold.push_back(name + "." + what);
    // Looking up a callback without a function adds an empty one to the map, which is then not
    // called.
    if (does[what]) does[what]();
    // The component must still exist, whatever the function did.
    EXPECT_EQ(object->Name(), name);
  }
};

// Makes Ring() callable by its name, which SendMessage() and Invoke() need.
const Declares<Witness> witness("Witness", [](auto& type) { type.Operation("Ring", &Witness::Ring); });

// Notes its updates only.
class Ticker : public Component {
 public:
  void Update() override { sceneObjectTold.push_back(object->Name()); }
};

// Not declared as a type, and its Update() is protected and overloaded.
class Shy : public Witness {
 protected:
  void Update() override { sceneObjectTold.push_back("shy"); }
  void Update(int) {}
};

// An interface that several kinds of components implement, at different offsets in memory.
struct Light {
  virtual ~Light() = default;
  int brightness = 7;
};
class Lantern : public Ticker, public Light {};
class Torch : public Light, public Ticker {};

class SceneObjectTest : public EngineTest {
 protected:
  // The list is shared by the whole file and would otherwise still hold what the test before has
  // left.
  SceneObjectTest() { sceneObjectTold.clear(); }

  static SceneObject* New(const std::string& name, SceneObject* parent = nullptr) {
    SceneObject* object = SceneObject::New(name, parent);
    object->AddComponent<Witness>();
    return object;
  }
  // Gives one Witness even if the object has several, and must not be used on an object that has
  // none, since the result is dereferenced.
  static Witness& WitnessOf(SceneObject* object) { return *object->GetComponent<Witness>(); }
};

TEST_F(SceneObjectTest, ComesToLifeWithinTheCallAndStartsInTheNextFrame) {
  SceneObject* tree = New("tree");
  EXPECT_THAT(Told(), ElementsAre("tree.Awake", "tree.OnEnable"));
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("tree.Start", "tree.Update", "tree.LateUpdate"));
  // Two frames are expected from this run, and only the second one contains a fixed step, which
  // comes before its update.
  Scenes::Run(0.02);
  EXPECT_THAT(Told(),
              ElementsAre("tree.Update", "tree.LateUpdate", "tree.FixedUpdate", "tree.Update", "tree.LateUpdate"));
  // Destroy() only marks the object: it still gets the update and late update of the next frame
  // before it is disabled and destroyed.
  tree->Destroy();
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("tree.Update", "tree.LateUpdate", "tree.OnDisable", "tree.OnDestroy"));
}

TEST_F(SceneObjectTest, FollowsTheActivityOfAllAboveIt) {
  SceneObject* town = SceneObject::New("town");
  // Nothing below an inactive object wakes up, so the house and the door can be built and the
  // door's component disabled without a callback.
  town->SetActive(false);
  SceneObject* house = New("house", town);
  SceneObject* door = New("door", house);
  WitnessOf(door).SetEnabled(false);
  EXPECT_THAT(Told(), IsEmpty());
  town->SetActive(true);
  // The door's component is disabled, so it gets Awake() but not OnEnable().
  EXPECT_THAT(Told(), ElementsAre("house.Awake", "house.OnEnable", "door.Awake"));
  WitnessOf(door).SetEnabled(true);
  house->SetActive(false);
  EXPECT_THAT(Told(), ElementsAre("door.OnEnable", "house.OnDisable", "door.OnDisable"));
  EXPECT_FALSE(door->IsActive());
  EXPECT_TRUE(door->IsActiveSelf());
  // The door itself was never switched off, only its parent was. Under the active town it is
  // therefore enabled at once.
  door->SetParent(town);
  EXPECT_THAT(Told(), ElementsAre("door.OnEnable"));
  // The house was disabled already, so it gets OnDestroy() without a second OnDisable().
  house->DestroyNow();
  // Components that were never awake do not get OnDestroy().
  SceneObject::New("shed", town)->SetActive(false);
  New("tool", town->Find("shed"));
  town->Find("shed")->DestroyNow();
  EXPECT_THAT(Told(), ElementsAre("house.OnDestroy"));
}

TEST_F(SceneObjectTest, IsThereUntilTheDestructionPhase) {
  SceneObject* town = SceneObject::New("town");
  Ref<SceneObject> house = New("house", town);
  Ref<Witness> component = &WitnessOf(house.Get());
  house->Destroy();
  // Looks at the object in the last callback before the destruction phase, where refs, searches
  // and the child count must still include it.
  WitnessOf(house.Get()).does["LateUpdate"] = [&] {
    EXPECT_TRUE(house && Scenes::Find("house") && town->ChildCount() == 1);
  };
  Scenes::Run();
  EXPECT_FALSE(house || component);
  EXPECT_EQ(town->ChildCount(), 0);
  // Using an ended Ref throws instead of reaching into the destroyed object.
  EXPECT_THROW(house->Name(), std::logic_error);

  Ref<SceneObject> later = New("later");
  later->Destroy(0.5);
  // 0.4 is short of the delay of 0.5, and the next run brings the total to 0.6.
  Scenes::Run(0.4);
  EXPECT_TRUE(later);
  Scenes::Run(0.2);
  EXPECT_FALSE(later);
}

TEST_F(SceneObjectTest, CanBeDestroyedFromWithinEachOfItsCallbacks) {
  for (const char* callback : {"OnEnable", "Start", "FixedUpdate", "Update", "LateUpdate", "OnDisable", "OnDestroy"}) {
    SceneObject* town = SceneObject::New("town");
    SceneObject* house = SceneObject::New("house", town);
    // The components must not wake before the function is in place, or the round for "OnEnable"
    // would miss its callback.
    house->SetActive(false);
    for (int i = 0; i < 2; i++) house->AddComponent<Witness>();
    Ref<SceneObject> door = New("door", house);
    Ref<SceneObject> gone = house;
    int calls = 0;
    // Destroys the parent, and with it the object whose callback is running. Refs must be empty as
    // soon as DestroyNow() returns, even a Ref that is newly made from the old pointer.
    WitnessOf(house).does[callback] = [&] {
      calls++;
      town->DestroyNow();
      EXPECT_FALSE(gone || door) << callback;
      EXPECT_FALSE(Ref<SceneObject>(house)) << callback;
    };
    house->SetActive(true);
    // Long enough for a fixed step, without which the round for "FixedUpdate" would never call the
    // function.
    Scenes::Run(0.04);
    // The rounds for "OnDisable" and "OnDestroy" get here with the object still alive. This call
    // starts its destruction, and the callback then destroys the parent from within it.
    if (gone) house->DestroyNow();
    Scenes::Run();
    EXPECT_EQ(calls, 1) << callback;
    EXPECT_FALSE(gone) << callback;
    // When the first component was enabled, the second one was not awake yet.
    int destroyed = callback == std::string("OnEnable") ? 1 : 2;
    EXPECT_EQ(std::count(sceneObjectTold.begin(), sceneObjectTold.end(), "house.OnDestroy"), destroyed) << callback;
    Told();
    if (Scenes::Find("town")) town->DestroyNow();
  }
}

TEST_F(SceneObjectTest, LetsCallbacksChangeTheTreeThatIsWalked) {
  SceneObject* town = SceneObject::New("town");
  town->SetActive(false);
  SceneObject* a = New("a", town);
  SceneObject* b = New("b", town);
  SceneObject* c = New("c", town);
  // Changes the list of children while the town is waking them: b is destroyed and c switched off
  // before their turn, so neither wakes. The new d must wake exactly once, although it joins
  // during the walk.
  WitnessOf(a).does["OnEnable"] = [&] {
    b->DestroyNow();
    c->SetActive(false);
    New("d", town);
  };
  town->SetActive(true);
  EXPECT_THAT(Told(), ElementsAre("a.Awake", "a.OnEnable", "d.Awake", "d.OnEnable"));
  // A child that is moved out of its parent while that is being destroyed survives.
  WitnessOf(a).does["OnDestroy"] = [&] { town->Find("d")->SetParent(nullptr); };
  town->DestroyNow();
  // The whole tree is disabled before the first OnDestroy(). That is why d is disabled along with
  // a, then saved by the move and enabled again as a root.
  EXPECT_THAT(Told(), ElementsAre("a.OnDisable", "d.OnDisable", "a.OnDestroy", "d.OnEnable"));
  EXPECT_TRUE(Scenes::Find("d"));
  // A loop over the children goes on correctly while they are destroyed one by one.
  town = SceneObject::New("town");
  for (int i = 0; i < 3; i++) SceneObject::New("house", town);
  // Asks a house for its next sibling after destroying it, so a destroyed object must still know
  // its successor for the rest of the step.
  for (SceneObject* house = town->FirstChild(); house; house = house->NextSibling()) house->DestroyNow();
  EXPECT_EQ(town->ChildCount(), 0);
}

TEST_F(SceneObjectTest, UpdatesInTheOrderOfCreationWhateverWasSwitched) {
  std::vector<Ticker*> all;
  for (const char* name : {"1", "2", "3", "4"}) all.push_back(SceneObject::New(name)->AddComponent<Ticker>());
  Scenes::Run();
  Told();
  // Switches one component and one whole object off and on again. Both must return to their old
  // turn, 2 and 4, instead of lining up behind the newer 5.
  all[1]->SetEnabled(false);
  all[3]->object->SetActive(false);
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("1", "3"));
  all[1]->SetEnabled(true);
  all[3]->object->SetActive(true);
  SceneObject::New("5")->AddComponent<Ticker>();
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("1", "2", "3", "4", "5"));

  // A component that is enabled during the update phase is updated in the same frame only if its turn is still to come.
  all[0]->SetEnabled(false);
  all[2]->SetEnabled(false);
  Scenes::Run();
  Told();
  SceneObject* switcher = New("switcher");
  Scenes::Run();
  Told();
  // The turn of "1" has passed when the switcher is updated, so it is missing from this frame and
  // comes first again in the next.
  WitnessOf(switcher).does["Update"] = [&] { all[0]->SetEnabled(true); };
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("2", "4", "5", "switcher.Update", "switcher.LateUpdate"));
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("1", "2", "4", "5", "switcher.Update", "switcher.LateUpdate"));
}

TEST_F(SceneObjectTest, AnExceptionEndsOneCallbackAlone) {
  SceneObject* a = New("a");
  New("b");
  Scenes::Run();
  Told();
  // Only the rest of this one callback is lost: b is still updated, and a itself still gets its
  // LateUpdate(). The complaint names the component's type and the callback.
  WitnessOf(a).does["Update"] = [] { throw std::runtime_error("the roof leaks"); };
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("a.Update", "b.Update", "a.LateUpdate", "b.LateUpdate"));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[Witness.Update] the roof leaks"));
}

TEST_F(SceneObjectTest, WhatIsTiedToAComponentEndsWithIt) {
  SceneObject* house = New("house");
  Witness& component = WitnessOf(house);
  // A function given to AtDisable() runs once. The component is disabled twice below, yet
  // "switched off" is expected only after the first time.
  component.AtDisable([] { sceneObjectTold.push_back("switched off"); });
  // Runs after the component's own OnDestroy().
  component.AtDestroy([] { sceneObjectTold.push_back("gone"); });
  Told();
  component.SetEnabled(false);
  component.SetEnabled(true);
  SceneObject::DestroyNow(&component);
  EXPECT_THAT(Told(), ElementsAre("house.OnDisable", "switched off", "house.OnEnable", "house.OnDisable",
                                  "house.OnDestroy", "gone"));
  EXPECT_EQ(house->GetComponent<Witness>(), nullptr);
}

TEST_F(SceneObjectTest, InheritsWhatItsBaseHasDeclared) {
  SceneObject* house = SceneObject::New("house");
  // Shy has no declaration of its own, so "Ring" must be found through that of Witness. Its
  // protected Update() replaces the one of Witness, which is why "shy" stands where "house.Update"
  // would.
  house->AddComponent<Shy>();
  house->SendMessage("Ring", {}, Receiver::Required);
  Told();
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("house.Start", "shy", "house.LateUpdate"));
}

TEST_F(SceneObjectTest, CallsAnOperationLater) {
  SceneObject* house = New("house");
  WitnessOf(house).Invoke("Ring", 0.5);
  // An unknown name is refused at the call, not when its time has come.
  EXPECT_THROW(WitnessOf(house).Invoke("Sing", 1), std::invalid_argument);
  // The call is due after 0.5: it has not come at 0.45 and has come by 0.55. The list is not
  // emptied in this test, so the counts cover everything since the beginning.
  Scenes::Run(0.45);
  EXPECT_EQ(std::count(sceneObjectTold.begin(), sceneObjectTold.end(), "house.Ring"), 0);
  Scenes::Run(0.1);
  EXPECT_EQ(std::count(sceneObjectTold.begin(), sceneObjectTold.end(), "house.Ring"), 1);
  WitnessOf(house).Invoke("Ring", 0.1);
  // Takes back the first of these two calls, and destroying the object ends the second. The count
  // therefore stays at 1.
  WitnessOf(house).CancelInvoke();
  WitnessOf(house).Invoke("Ring", 0.1);
  house->DestroyNow();
  Scenes::Run(0.2);
  EXPECT_EQ(std::count(sceneObjectTold.begin(), sceneObjectTold.end(), "house.Ring"), 1);
}

TEST_F(SceneObjectTest, SearchesDepthFirstAndActiveObjectsOnly) {
  SceneObject* town = SceneObject::New("town");
  SceneObject* shed = New("shed", town);
  Witness* axe = &WitnessOf(New("axe", shed));
  Witness* mill = &WitnessOf(New("mill", town));
  // A parent comes before its children, and a whole branch before the next sibling: shed, axe,
  // mill.
  EXPECT_THAT(town->GetComponentsInChildren<Witness>(), ElementsAre(&WitnessOf(shed), axe, mill));
  shed->SetActive(false);
  EXPECT_EQ(town->GetComponentInChildren<Witness>(), mill);
  EXPECT_EQ(town->GetComponentInChildren<Witness>(true), &WitnessOf(shed));
  // The search upwards begins at the object itself. Nothing is found here because the axe is
  // inactive along with its shed, and passing true includes inactive objects.
  EXPECT_EQ(axe->GetComponentInParent<Witness>(), nullptr);
  EXPECT_EQ(axe->GetComponentInParent<Witness>(true), axe);
  // A path is followed from child to child, even through inactive objects. A bare name does not
  // reach a grandchild.
  EXPECT_EQ(town->Find("shed/axe"), axe->object);
  EXPECT_EQ(town->Find("axe"), nullptr);
  // The search in the scene skips the inactive axe, but finds the mill by its bare name although
  // it is not a root.
  EXPECT_EQ(Scenes::Find("axe"), nullptr);
  EXPECT_EQ(Scenes::Find("mill"), mill->object);
  EXPECT_EQ(Scenes::Find("town/mill"), mill->object);
  mill->object->SetTag("Warp");
  EXPECT_EQ(Scenes::FindWithTag("Warp"), mill->object);
}

TEST_F(SceneObjectTest, KeepsItsPlaceInTheWorldUnderANewParent) {
  SceneObject* ship = SceneObject::New("ship");
  ship->SetPosition({10, 0, 0});
  ship->SetAngles({0, 90, 0});
  ship->SetLocalScale({2, 2, 2});
  SceneObject* mast = SceneObject::New("mast", ship);
  mast->SetLocalPosition({0, 1, 3});
  // Rounds to thousandths, so the small errors of turning and scaling do not make equal places
  // differ.
  auto at = [](const Vector3& v) {
    return std::array{std::round(v.x * 1000), std::round(v.y * 1000), std::round(v.z * 1000)};
  };
  // The ship's yaw is 90 degrees, so its forward direction is +x.
  EXPECT_EQ(at(mast->Position()), at({16, 2, 0}));
  // The version stays the same while nothing moves, and must change when a parent moves, even
  // though the mast's own local values do not.
  std::uint32_t version = mast->PlaceVersion();
  EXPECT_EQ(mast->PlaceVersion(), version);
  mast->SetParent(nullptr);
  EXPECT_EQ(at(mast->Position()), at({16, 2, 0}));
  // Without the ship, the mast must carry the doubled size itself to look the same.
  EXPECT_EQ(at(mast->LocalScale()), at({2, 2, 2}));
  EXPECT_EQ(at(mast->Forward()), at({1, 0, 0}));
  mast->SetParent(ship);
  EXPECT_EQ(at(mast->LocalPosition()), at({0, 1, 3}));
  version = mast->PlaceVersion();
  ship->SetPosition({0, 0, 0});
  EXPECT_NE(mast->PlaceVersion(), version);
  // With false the local values are kept instead, so the old local place becomes the place in the
  // world.
  mast->SetParent(nullptr, false);
  EXPECT_EQ(at(mast->Position()), at({0, 1, 3}));
  EXPECT_THROW(ship->SetParent(ship), std::logic_error);
}

TEST_F(SceneObjectTest, StandsInItsPlaceBeforeItWakes) {
  SceneObject* original = New("boat");
  original->SetPosition({1, 0, 0});
  original->SetActive(false);
  SceneObject* harbour = SceneObject::New("harbour");
  harbour->SetPosition({0, 0, 5});
  // With only a parent given, the copy keeps the original's local position.
  EXPECT_EQ(SceneObject::Instantiate(*original, harbour)->LocalPosition(), Vector3(1, 0, 0));
  // A position that is passed in is meant in the world. Under a harbour at z = 5, the world's (3,
  // 0, 0) becomes the local (3, 0, -5).
  SceneObject* copy = SceneObject::Instantiate(*original, {3, 0, 0}, Quaternion::FromAngles({0, 90, 0}), harbour);
  EXPECT_EQ(copy->Position(), Vector3(3, 0, 0));
  EXPECT_EQ(copy->LocalPosition(), Vector3(3, 0, -5));
  EXPECT_NEAR(copy->Forward().x, 1, 1e-5);
  // An object can even be copied into itself.
  EXPECT_EQ(SceneObject::Instantiate(*harbour, harbour)->ChildCount(), 2);
  harbour->DestroyNow();
  EXPECT_THROW(SceneObject::New("late", harbour), std::logic_error);
}

TEST_F(SceneObjectTest, FindsComponentsByAnythingThatTheyAre) {
  // The second round asks the same questions of a new object, so the answers must not depend on a
  // type being asked for the first time.
  for (int round = 0; round < 2; round++) {
    SceneObject* street = SceneObject::New("street");
    auto* ticker = street->AddComponent<Ticker>();
    EXPECT_EQ(street->GetComponent<Light>(), nullptr);
    auto* lantern = street->AddComponent<Lantern>();
    auto* torch = street->AddComponent<Torch>();
    EXPECT_THAT(street->GetComponents<Light>(), ElementsAre(lantern, torch));
    // Reading 7 here needs a pointer to the Light part of the component, which need not lie where
    // the component begins.
    EXPECT_EQ(street->GetComponents<Light>()[1]->brightness, 7);
    EXPECT_THAT(street->GetComponents<Ticker>(), ElementsAre(ticker, lantern, torch));
    EXPECT_THAT(street->GetComponents<Torch>(), ElementsAre(torch));
  }
}

TEST_F(SceneObjectTest, KnowsItsPlaceAmongItsSiblings) {
  SceneObject* town = SceneObject::New("town");
  for (const char* name : {"a", "b", "c", "d"}) SceneObject::New(name, town);
  // Lists the children twice, by index and by iteration. Both halves of the text must agree.
  auto names = [&] {
    std::string all;
    for (int i = 0; i < town->ChildCount(); i++) all += town->Child(i)->Name();
    for (SceneObject* child : town->Children()) all += child->Name();
    return all;
  };
  town->Find("d")->SetSiblingIndex(0);
  EXPECT_EQ(names(), "dabcdabc");
  // The index counts after the object has been taken out: "dabc" without a is "dbc", and a put in
  // at 2 gives "dbac".
  town->Find("a")->SetSiblingIndex(2);
  EXPECT_EQ(names(), "dbacdbac");
  // An index beyond the end puts the object last.
  town->Find("b")->SetSiblingIndex(9);
  EXPECT_EQ(names(), "dacbdacb");
  EXPECT_EQ(town->Find("c")->SiblingIndex(), 2);
  // There are four children, so 3 is the last valid index.
  EXPECT_THROW(town->Child(4), std::out_of_range);
}

}  // namespace
}  // namespace engine
