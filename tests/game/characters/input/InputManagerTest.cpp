/*
 * Touches are fed to the device layer and followed through InputManager to two ends: the listener
 * Ear, which writes down what it hears, and the component Bell, which counts taps. The fixture
 * sets up a town camera with the bell in the middle of the screen. Input is read once per Frame,
 * so whatever is fed between two frames arrives together. InputManager and the device are shared
 * by the whole process, and the fixture therefore puts them back when it ends.
 */
#include "game/characters/input/InputManager.h"

#include "engine/physics/BoxCollider.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/device/Input.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/touch/EventCamera.h"
#include "game/characters/input/InputDevices.h"
#include "game/core/GameManager.h"
#include "game/core/events/InputListener.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/VFXTransparent.h"
#include "game/world/traits/TraitTouchable.h"
#include "tests/support/game/WidgetTest.h"

#include <gmock/gmock.h>

namespace {

namespace Input = engine::Input;
using engine::SceneObject;
using engine::Vector2;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr Vector2 kMiddle{640, 360}, kAside{940, 360};

class Bell final : public engine::Component {
 public:
  void OnTouch() { ++rings; }
  int rings = 0;
};
// Declaring the operation under its name lets a touch call OnTouch without knowing the type Bell.
const engine::Declares<Bell> declaredBell("Bell", [](auto& d) { d.Operation("OnTouch", &Bell::OnTouch); });

// Records events and answers Fallback, which lets them go on, unless a test has put another answer
// under the event's name. Zoom rates are multiplied and angles added, so both hold the total over
// a gesture.
class Ear final : public InputListener {
 public:
  // InputManager was given a reference to this object, which must be taken back before the object
  // goes.
  ~Ear() override { InputManager::Instance().RemoveInputListener(*this); }

  InputResult OnTouchBegin(SceneObject* hit, const Ray&, const Vector3&) override {
    return Hear(hit ? "begin " + hit->Name() : "begin");
  }
  InputResult OnTouchMove(const Ray&, const Vector3&) override { return Hear("move"); }
  InputResult OnTouchEnd(const Ray&, const Vector3& screenPos) override { return lifted = screenPos.XY(), Hear("end"); }
  InputResult OnZoom(float rate) override { return zoom *= rate, InputResult::Fallback; }
  InputResult OnRotate(float angle) override { return turn += angle, InputResult::Fallback; }
  InputResult OnTouchTwo(const Vector3&, const Vector3&, bool, bool, bool, bool) override {
    return InputResult::Fallback;
  }

  std::vector<std::string> heard;
  std::map<std::string, InputResult> answers;
  float zoom = 1, turn = 0;
  Vector2 lifted;

 private:
  InputResult Hear(const std::string& what) {
    // Repeats in a row are written once, so expectations do not depend on how many frames a move
    // lasted.
    if (heard.empty() || heard.back() != what) heard.push_back(what);
    return answers.contains(what) ? answers[what] : InputResult::Fallback;
  }
};

class InputManagerTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();

  InputManagerTest() {
    GameManager::Scene->SetMainCamera(townCamera);
    // The interface's camera is limited to layer 0, while the things made by Thing lie on the
    // touchable layer.
    engine::EventCamera::Current()->Camera()->layerMask = LayerDef::Mask(0);
    UseFingers(true);
    input.AddInputListener(ear, false);
    bell = Thing("Bell", 0)->AddComponent<Bell>();
  }
  ~InputManagerTest() override {
    UseFingers(false);
    input.UnloadTown(false);
    input.SetParams(nullptr, 100, LayerDef::maskForTouch);
    Input::Reset();
  }

  // Switches between touch screen and mouse. Init has to follow the new description, from which
  // the input device is chosen.
  void UseFingers(bool fingers) {
    auto device = engine::Device::Describe();
    device.IsHandheld = fingers;
    engine::Device::SetDescription(device);
    input.Init();
  }
  // Things lie along the line of sight through the middle of the screen; a smaller z is nearer to
  // the camera.
  static SceneObject* Thing(const char* name, float z, bool isTouchable = true) {
    SceneObject* thing = SceneObject::New(name);
    thing->SetLayer(LayerDef::touchable);
    thing->SetPosition({0, 0, z});
    thing->AddComponent<engine::BoxCollider>();
    if (isTouchable) thing->AddComponent<TraitTouchable>();
    return thing;
  }
  // The scene runs for zero seconds, so a frame is completed without time passing.
  void Frame() {
    input.Update();
    engine::Scenes::Run(0);
  }
  // Pressing a finger that is already down moves it, so the first point begins the touch and the
  // others drag it. Lifting takes a frame of its own.
  void Stroke(std::initializer_list<Vector2> points) {
    for (Vector2 point : points) {
      Input::TouchDown(0, point);
      Frame();
    }
    Input::TouchUp(0);
    Frame();
  }

  InputManager& input = InputManager::Instance();
  Ear ear;
  Bell* bell;
};

TEST_F(InputManagerTest, OnlyAFingerThatStaysOnAThingTapsIt) {
  for (bool fingers : {true, false}) {
    UseFingers(fingers);
    bell->rings = 0;
    ear.heard.clear();
    // A shift of 10 pixels still counts as a tap. In the second stroke the finger leaves by 300
    // pixels and comes back, which does not, so the bell stays at one ring.
    Stroke({kMiddle, kMiddle + Vector2{10, 0}});
    EXPECT_THAT(ear.heard, ElementsAre("begin Bell", "move", "end"));
    Stroke({kMiddle, kAside, kMiddle});
    EXPECT_EQ(bell->rings, 1);
  }
}

TEST_F(InputManagerTest, WhatBeginsOnTheInterfaceIsNotTheTownsUntilItIsHandedOver) {
  MakeTouchable("Button");
  Stroke({kMiddle, kAside});
  EXPECT_THAT(ear.heard, IsEmpty());

  Input::TouchDown(0, kMiddle);
  Frame();
  // Handing over in the middle of a touch gives the town the rest of it; the beginning is not made
  // up for, so no begin is heard.
  input.SetTouchBeginValid();
  Stroke({kAside});
  EXPECT_THAT(ear.heard, ElementsAre("move", "end"));
}

TEST_F(InputManagerTest, TwoFingersMayComeAndGoTogether) {
  for (int finger : {0, 1}) Input::TouchDown(finger, finger == 0 ? kMiddle : kAside);
  // The device is asked before the frame ends, while both fingers still count as just put down.
  auto down = input.GetCurrentDevice().TouchTwo();
  EXPECT_TRUE(down && down->begin0 && down->begin1);
  Frame();
  for (int finger : {0, 1}) Input::TouchUp(finger);
  auto up = input.GetCurrentDevice().TouchTwo();
  EXPECT_TRUE(up && up->end0 && up->end1);
}

TEST_F(InputManagerTest, AListenerInFrontCanKeepAnEventOrTheWholeTouch) {
  const struct {
    const char* event;
    InputResult answer;
    std::vector<std::string> passed;
    // Override keeps a single event: the listener behind misses the begin but hears the rest, and
    // the bell rings. OverrideAndReturn ends the touch for those behind and for the tap too,
    // whichever event it answers.
    int rings;
  } cases[] = {{"begin Bell", InputResult::Override, {"move", "end"}, 1},
               {"begin Bell", InputResult::OverrideAndReturn, {}, 0},
               {"move", InputResult::OverrideAndReturn, {"begin Bell"}, 0},
               {"end", InputResult::OverrideAndReturn, {"begin Bell", "move"}, 0}};
  for (auto& c : cases) {
    // The listener lives for one case and removes itself at the end of the pass, so the cases do
    // not pile up in front.
    Ear first;
    first.answers[c.event] = c.answer;
    input.AddInputListener(first, true);
    ear.heard.clear();
    bell->rings = 0;
    Stroke({kMiddle});
    EXPECT_EQ(ear.heard, c.passed) << c.event;
    EXPECT_EQ(bell->rings, c.rings) << c.event;
  }
}

TEST_F(InputManagerTest, TwoFingersZoomAndTurnAndTapNothing) {
  Input::TouchDown(0, kMiddle);
  Frame();
  // The second finger starts on the same pixel as the first, moves to twice the distance, and then turns by three
  // quarters.
  for (Vector2 apart :
       {Vector2{0, 0}, {50, 50}, {100, 100}, {141.42f, 0}, {100, -100}, {-100, -100}, {-141.42f, 0}, {-100, 100}}) {
    Input::TouchDown(1, kMiddle + apart);
    Frame();
  }
  Input::TouchUp(1);
  Frame();
  // The first finger is still down here, and its lifting must yield neither an end nor a tap.
  Stroke({kMiddle});
  EXPECT_NEAR(ear.zoom, 0.5f, 1e-3f);
  EXPECT_NEAR(ear.turn, -270, 1e-3f);
  EXPECT_THAT(ear.heard, ElementsAre("begin Bell", "move"));
  EXPECT_EQ(bell->rings, 0);
}

TEST_F(InputManagerTest, AFingerThatLeavesTheScreenIsLiftedWhereItLastWas) {
  Input::TouchDown(0, kAside);
  Frame();
  // On a screen 1280 pixels wide, x = 1280 is just outside.
  Input::TouchMove(0, {1280, 360});
  Input::TouchUp(0);
  Frame();
  EXPECT_EQ(ear.lifted, kAside);
}

TEST_F(InputManagerTest, ASlowFrameHoldsTheEndOfATouchAndMore) {
  for (bool fingers : {true, false}) {
    UseFingers(fingers);
    bell->rings = 0;
    ear.heard.clear();
    Input::TouchDown(0, kMiddle);
    Frame();
    // A drag, its end and the start of another touch all fall between two frames; none of them may
    // be lost or merged.
    Input::TouchMove(0, kAside);
    Input::TouchUp(0);
    Input::TouchDown(0, kMiddle);
    Frame();
    EXPECT_EQ(ear.lifted, kAside);
    Input::TouchUp(0);
    // The pointer moves on after the button is up, and the end must still be reported where it was
    // released.
    Input::SetTouchPosition(kAside);
    Frame();
    EXPECT_EQ(ear.lifted, kMiddle) << "the mouse went on alone";
    EXPECT_THAT(ear.heard, ElementsAre("begin Bell", "move", "end", "begin Bell", "move", "end"));
    EXPECT_EQ(bell->rings, 1) << "a drag is no tap";
  }
}

TEST_F(InputManagerTest, ATouchGoesThroughWhatIsHiddenOrNobodysButNotThroughWhatIsSwitchedOff) {
  engine::Ray ray = townCamera->ScreenRay(kMiddle);
  // The ray meets the fence at -6, the tree at -3 and the bell at 0. The fence has no
  // TraitTouchable and lets it through.
  Thing("Fence", -6, false);
  SceneObject* tree = Thing("Tree", -3);
  EXPECT_EQ(input.GetRaycastHitObject(ray), tree);
  input.SetOnlyTarget(bell->object);
  EXPECT_EQ(input.FindTouched(ray, {kMiddle.x, kMiddle.y, 0}), bell->object);
  input.SetOnlyTarget(nullptr);

  // Switched off, the tree still stops the ray, so the bell behind it is not found either.
  tree->GetComponent<TraitTouchable>()->touchable = false;
  EXPECT_EQ(input.GetRaycastHitObject(ray), nullptr);

  input.SetParams(bell->object, 100, LayerDef::maskForTouch);
  EXPECT_EQ(input.GetRaycastHitObject(ray), bell->object) << "the target goes first";

  input.SetParams(nullptr, 100, LayerDef::maskForTouch);
  tree->AddComponent<VFXTransparent>()->state = SeeThrough::STATE::E_TRANSPARENT;
  EXPECT_EQ(input.GetRaycastHitObject(ray), bell->object);
  EXPECT_EQ(input.GetRaycastHitObject(ray, 8), nullptr) << "what it has gone through counts for the distance";
}

}  // namespace
