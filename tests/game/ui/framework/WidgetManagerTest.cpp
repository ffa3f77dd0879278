/*
 * Drives the widget manager through the life of its widgets: loading by name, showing, refreshing,
 * hiding, fading and destroying. Small prefabs are written to a temporary folder and two test
 * components record what the manager tells them. Showing and hiding take effect partly at once and
 * partly in later frames, so the tests run the scenes between the steps. The last tests cover
 * screen measures, touch and text events, and the screen behind popups.
 */
#include "game/ui/framework/WidgetManager.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Files.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/InputField.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/TObservableWidgetEventTrigger.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"
#include "tests/support/TemporaryFolder.h"

using engine::SceneObject;

using namespace ObservableTriggerExtensions;

namespace {

// Counts its refreshes. While fades is set, OnHide returns false, which tells the manager that the
// widget isn't ready to go yet.
class Sign final : public WidgetBase {
 public:
  void OnUpdateView() override { refreshed++; }
  bool OnHide() override { return !fades; }
  bool fades = false;
  int refreshed = 0;
};
const engine::Declares<Sign, WidgetBase> sign("TestSign");

// Copies text to shown when it is refreshed, so a test can tell whether a text that was set has
// reached the view.
class Letter final : public PopupBaseType0 {
 public:
  void Start() override { SetupViewTransform(object->Find("Child")); }
  void OnUpdateView() override { shown = text; }
  std::string text, shown;
};
const engine::Declares<Letter, PopupBaseType0> letter("TestLetter");

class WidgetManagerTest : public engine::InterfaceTest {
 protected:
  // The prefabs, the tagged root and the panel with its anchors must be in place before the
  // manager starts. The names in brackets, "Front" and "TopRight", are those that the prefabs ask
  // for in WidgetPosition.
  WidgetManagerTest() {
    Write("Network Alert Widget", "");
    Write("Sign", "<TestSign/>");
    Write("Letter", "<TestLetter/><object name=\"Child\"/>");
    Write("Note", "<TestLetter autoDestruct=\"true\"/><object name=\"Child\"/>");
    // Written directly because Write would add a WidgetPosition, and this prefab is meant to lack
    // one.
    engine::Files::Write(folder_.Path() + "/Prefabs/Widgets/Nowhere.prefab", "<object name=\"Nowhere\"/>");
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder(folder_.Path()));
    root->object->SetTag("UIRoot");
    SceneObject* front = SceneObject::New("Panel (Front)", root->object);
    for (auto* name : {"Anchor (Center)", "Anchor (TopRight)"}) SceneObject::New(name, front);
    widgets.Start();
    TakeComplaints();  // the network alert is a plain object in this test
  }
  // The manager is a single instance shared by the tests, so its widgets are unloaded before the
  // local resources are taken away.
  ~WidgetManagerTest() override {
    widgets.UnloadGame();
    engine::Resources::SetLocal(nullptr);
  }
  void Write(const std::string& name, const std::string& parts) {
    engine::Files::Write(folder_.Path() + "/Prefabs/Widgets/" + name + ".prefab",
                         "<object name=\"" + name +
                             "\"><WidgetPosition panel=\"Front\" anchor=\"TopRight\" offset=\"30 20\"/>" + parts +
                             "</object>");
  }

  TemporaryFolder folder_;
  WidgetManager& widgets = WidgetManager::Instance();
};

TEST_F(WidgetManagerTest, ShowsPlainWidgetsAgainAfterHidingThem) {
  Sign* shown = widgets.Show<Sign>("Sign");
  ASSERT_TRUE(shown);
  // Offsets count inwards from the anchor: 30 and 20 from the top right corner become -30 and -20.
  EXPECT_EQ(shown->object->LocalPosition(), engine::Vector3(-30, -20, 0));
  engine::Scenes::Run(0.1);
  EXPECT_EQ(shown->refreshed, 1);
  // Starts at 2 because the first showing has refreshed the sign once. Each further showing reuses
  // the same object and adds exactly one refresh.
  for (int time = 2; time < 4; time++) {
    widgets.Hide("Sign");
    engine::Scenes::Run(0.1);
    EXPECT_FALSE(widgets.IsActive("Sign"));
    EXPECT_EQ(widgets.Show<Sign>("Sign"), shown);
    engine::Scenes::Run(0.1);
    EXPECT_TRUE(widgets.IsActive("Sign"));
    EXPECT_EQ(shown->refreshed, time);
  }
}

TEST_F(WidgetManagerTest, WaitsForAWidgetThatFadesAndCanHideItAgainLater) {
  Sign* shown = widgets.Show<Sign>("Sign");
  shown->fades = true;
  engine::Scenes::Run(0.1);
  // The second round makes sure that a forced hide followed by a show leaves no trace of the
  // pending one.
  for (int time = 0; time < 2; time++) {
    shown->Hide();
    engine::Scenes::Run(0.1);
    EXPECT_EQ(shown->widgetAction, WidgetAction::PendingHide);
    // A widget that waits for its fading still counts as active. ForceHide doesn't wait and ends
    // it at once.
    EXPECT_TRUE(widgets.IsActive("Sign"));
    shown->ForceHide();
    EXPECT_FALSE(widgets.IsActive("Sign"));
    shown->Show();
    engine::Scenes::Run(0.1);
    EXPECT_EQ(shown->widgetAction, WidgetAction::Active);
  }
}

TEST_F(WidgetManagerTest, AWidgetCanBeShownAgainWhileItTellsThatItIsHidden) {
  Sign* shown = widgets.Show<Sign>("Sign");
  shown->autoDestruct = true;
  engine::Scenes::Run(0.1);
  int hidden = 0;
  // The listener shows the sign again on the first hide only. Without the counter, the sign would
  // come back each time and the second hide below could never end it.
  OnHideAsObservable(shown).Subscribe([&hidden, shown] { hidden++ == 0 ? shown->Show() : void(); }).EndWith(shown);
  shown->Hide();
  engine::Scenes::Run(0.1);
  ASSERT_TRUE(widgets.IsActive("Sign"));
  // One refresh for the first showing and one for the showing from inside the listener.
  EXPECT_EQ(shown->refreshed, 2);
  shown->Hide();
  engine::Scenes::Run(0.1);
  // The sign is set to destroy itself, and nobody calls it back this time, so the manager no
  // longer knows it.
  EXPECT_FALSE(widgets.Find("Sign"));
}

TEST_F(WidgetManagerTest, OpensAndClosesPopups) {
  Letter* opened = widgets.Show<Letter>("Letter", [](Letter* it) { it->text = "Hello"; });
  ASSERT_TRUE(opened);
  engine::Scenes::Run(0.1);
  // IsExpanded tells what the popup is heading for and is true while it still grows. The state
  // below becomes Expanded when the movement is over.
  EXPECT_TRUE(opened->IsExpanded());
  EXPECT_EQ(opened->shown, "Hello");
  engine::Scenes::Run(0.4);
  EXPECT_EQ(opened->currentState, WidgetBaseEx::WidgetState::Expanded);
  EXPECT_EQ(opened->panel, nullptr);

  widgets.Hide("Letter");
  // Turns false at once, before any of the shrinking has been seen.
  EXPECT_FALSE(opened->IsExpanded());
  engine::Scenes::Run(0.1);
  widgets.Show<Letter>("Letter", [](Letter* it) { it->text = "Again"; });  // while the letter still fades out
  engine::Scenes::Run(0.5);
  EXPECT_TRUE(opened->IsExpanded());
  EXPECT_EQ(opened->shown, "Again");

  widgets.Hide("Letter");
  engine::Scenes::Run(0.5);
  // Just the view inside is switched off; the widget's own object stays active.
  EXPECT_FALSE(opened->viewTransform->IsActiveSelf());
  EXPECT_TRUE(widgets.IsActive("Letter"));  // the hidden letter is kept for the next time
}

TEST_F(WidgetManagerTest, ForgetsPopupsThatEndWhenTheyClose) {
  // Note is the same component as Letter, but its prefab sets autoDestruct, so closing it destroys
  // it.
  engine::Ref<Letter> first = widgets.Show<Letter>("Note");
  engine::Scenes::Run(0.5);
  ASSERT_TRUE(first);
  first->Show();  // a pop-up that shrinks only to expand again does not end
  engine::Scenes::Run(0.5);
  ASSERT_TRUE(first);
  EXPECT_TRUE(first->IsExpanded());

  int shows = 0, completions = 0;
  // Despite its name, shows counts the notices of hiding. The subscription isn't tied to the
  // popup, so it can also hear the completion when the popup is destroyed.
  OnHideAsObservable(first.Get()).Subscribe([&] { shows++; }, {}, [&] { completions++; }).ForTheProcess();
  first->ForceHide();
  // The manager forgets the popup at once, while the object itself is checked a frame later. A new
  // Note can therefore be shown without meeting the old one.
  EXPECT_EQ(widgets.Find("Note"), nullptr);
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(first);
  EXPECT_EQ(shows, 1);
  EXPECT_EQ(completions, 1);
  EXPECT_TRUE(widgets.Show<Letter>("Note"));
  engine::Scenes::Run(0.1);
}

TEST_F(WidgetManagerTest, ReplacesAWidgetThatIsGone) {
  // The object is destroyed without telling the manager, which has to notice that its entry is
  // dead and load the sign anew.
  widgets.Show<Sign>("Sign")->object->DestroyNow();
  EXPECT_FALSE(widgets.IsActive("Sign"));
  EXPECT_TRUE(widgets.Show<Sign>("Sign"));
  SceneObject* other = MakeObject("Other");
  // Release takes a widget out only if the object given is the one registered. Otherwise an object
  // that ends late could remove its successor.
  EXPECT_EQ(widgets.Release("Sign", other), nullptr);
  EXPECT_TRUE(widgets.Find("Sign"));
}

TEST_F(WidgetManagerTest, SaysWhatItCannotMake) {
  EXPECT_FALSE(widgets.Show("Missing"));
  EXPECT_FALSE(widgets.Show("Nowhere"));
  // The two failed attempts leave four complaints together. They are taken here so that the count
  // below starts from zero.
  EXPECT_EQ(TakeComplaints().size(), 4u);
  widgets.UnloadGame();
  // The prefab of the sign is still in the folder, but after unloading the manager makes no
  // widgets.
  EXPECT_FALSE(widgets.Show("Sign"));
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(WidgetManagerTest, MeasuresTheScreen) {
  // The interface is 720 points high whatever the pixels: 1920 * 720 / 1080 = 1280 and 2340 * 720
  // / 1080 = 1560.
  for (auto [pixels, points] : {std::pair(1920, 1280), std::pair(2340, 1560)}) {
    engine::Screen::SetSize(pixels, 1080);
    EXPECT_EQ(widgets.GetWidth(), points);
  }
  // Uses the last size, 1560 by 720. The margins take 60 and 20 off in total, leaving 1500 by 700
  // around the middle, so the corner is at (-750, -350).
  EXPECT_EQ(widgets.GetSafeRect({0, 0, 60, 20}), (engine::Rect{-750, -350, 1500, 700}));
}

TEST_F(WidgetManagerTest, TellsOfTouchesOnlyWhileTheyCount) {
  SceneObject* button = MakeTouchable("Button");
  int clicks = 0, completions = 0;
  OnClickAsObservable(button).Subscribe([&] { clicks++; }, {}, [&] { completions++; }).ForTheProcess();
  Fingers::Click(button);
  EXPECT_EQ(clicks, 1);
  button->GetComponent<engine::BoxCollider2D>()->SetEnabled(false);
  // The message is sent directly, past the search for what was touched, so the listener itself
  // must notice that the collider is off.
  button->SendMessage("OnClick");
  EXPECT_EQ(clicks, 1);
  button->DestroyNow();
  EXPECT_EQ(completions, 1);
  // Without an object there is nothing to wait for: the stream completes at once instead of
  // failing.
  OnClickAsObservable(static_cast<SceneObject*>(nullptr)).Subscribe([] {}, {}, [&] { completions++; }).ForTheProcess();
  EXPECT_EQ(completions, 2);
}

TEST_F(WidgetManagerTest, TellsEachListenerOnceWhatWasTyped) {
  auto* field = MakeObject("Field")->AddComponent<engine::InputField>();
  std::vector<std::string> heard;
  // Two listeners on one field must hear the text once each. If each subscription repeated the
  // event for the others, the list would be longer than two.
  for (int i = 0; i < 2; i++) {
    OnSubmitAsObservable(field).Subscribe([&](const std::string& text) { heard.push_back(text); }).ForTheProcess();
  }
  field->text = "Hello";
  field->Submit();
  EXPECT_EQ(heard, std::vector<std::string>(2, "Hello"));
}

TEST_F(WidgetManagerTest, TheNewestPopupSaysWhatATouchBesideItDoes) {
  // The backscreen is taken from the game's own resources, as the temporary folder has no prefab
  // for it.
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
  engine::Panel* panels[2];
  std::string touched;
  for (int i = 0; i < 2; i++) {
    panels[i] = MakeObject("Popup")->AddComponent<engine::Panel>();
    panels[i]->depth = 30;
    // Each popup adds its letter when the screen behind it is touched, so the string records who
    // was asked and in which order.
    widgets.ShowBackscreen(panels[i], GOAction<>::New(panels[i]->object)->OnLive([&, i] { touched += "ab"[i]; }), true);
  }
  engine::Scenes::Run(0.6);
  // The name holds the depth, one below the popups' 30. Both popups have the same depth and share
  // this screen.
  SceneObject* screen = widgets.Find("Backscreen-29");
  ASSERT_TRUE(screen);
  Fingers::Click(engine::Vector2(100, 100));
  // When the newest popup gives up the screen, it stays for the older one, whose action answers
  // the next touch: "b" and then "a".
  widgets.HideBackscreen(panels[1]);
  engine::Scenes::Run(0.6);
  Fingers::Click(engine::Vector2(100, 100));
  EXPECT_EQ(touched, "ba");
  widgets.HideBackscreen(panels[0]);
  engine::Scenes::Run(0.1);
  // The screen is still fading out here, but no popup is left to answer, so the touch adds
  // nothing.
  Fingers::Click(engine::Vector2(100, 100));
  EXPECT_EQ(touched, "ba");
  engine::Scenes::Run(0.6);
  EXPECT_FALSE(screen->IsActiveSelf());
}

}  // namespace
