/*
 * Checks the screens that cover the change from one place to another: a panel with a tip, a
 * closing curtain, and the small loading icon. FadeOut covers the view and FadeIn uncovers it,
 * while WidgetManager's sceneFXState goes from Play to Finish for each way.
 * UISceneTransition::IsVisible is true only while the view is fully covered, and a screen destroys
 * itself after its FadeIn. The tests stop the clock in the middle of a fade and after its end to
 * check both sides of each change.
 */
#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Files.h"
#include "engine/render/materials/Material.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/canvas/Canvas.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/transition/LoadingProgressWidget.h"
#include "game/ui/framework/components/transition/SceneTransitionCurtain.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
namespace Scenes = engine::Scenes;
using SceneFXState = WidgetManager::SceneFXState;

namespace {

// The state and the visibility flag outlive a test, as one belongs to a singleton and the other is
// static. The constructor clears the flag and the destructor the state, so a test that ends in the
// middle of a fade does not affect the next one.
class TransitionTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();

  TransitionTest() { UISceneTransition::IsVisible = false; }
  ~TransitionTest() override { WidgetManager::Instance().sceneFXState = SceneFXState::Idle; }

  static UISceneTransition* MakeScreen() {
    auto screen =
        engine::AssetSource::OpenFolder("assets/utilityobject")->Load<engine::Template>("UI Scene Transition");
    return SceneObject::Instantiate(screen->Root())->GetComponent<UISceneTransition>();
  }
  static SceneFXState State() { return WidgetManager::Instance().sceneFXState; }

  // There is a single tip here, so the test knows which title to expect.
  DesignTables tables{{"L10N.UIString", R"({"Wait_EnterBuilding": "Going in", "Wait_LeaveBuilding": "Going out"})"},
                      {"L10N.AppUIString", R"({"tip_title_0": "Did you know?", "tip_msg_0": "Bees are busy."})"}};
};

TEST_F(TransitionTest, HidesTheWayToAnotherTownBehindATip) {
  // The Ref turns false when the screen is destroyed, which a plain pointer could not show. The
  // checks at the end of the test depend on this.
  engine::Ref<UISceneTransition> screen = MakeScreen();
  SceneObject* panel = screen->object->Find("Tip Screen/Camera/Panel");
  EXPECT_FALSE(panel->IsActive());
  screen->FadeOut(SceneTransitionMode::Wait_VisitTown);
  Scenes::Run(0.5);
  // The panel fades in evenly over about a second, so half of it is there after 0.5 seconds.
  EXPECT_NEAR(panel->GetComponent<engine::Panel>()->alpha, 0.5f, 0.05f);
  EXPECT_EQ(State(), SceneFXState::Play);
  EXPECT_FALSE(UISceneTransition::IsVisible);
  Scenes::Run(0.6);
  EXPECT_EQ(State(), SceneFXState::Finish);
  EXPECT_TRUE(UISceneTransition::IsVisible);
  EXPECT_EQ(panel->Find("title")->GetComponent<engine::Label>()->text, "Did you know?");

  bool isThere = false;
  screen->FadeIn([&] { isThere = true; });
  // The flag falls as soon as FadeIn begins, because the place starts to show through. The
  // callback has to wait until the fade is over.
  EXPECT_FALSE(UISceneTransition::IsVisible);
  Scenes::Run(0.5);
  EXPECT_FALSE(isThere);
  EXPECT_EQ(State(), SceneFXState::Play);
  Scenes::Run(0.6);
  EXPECT_TRUE(isThere);
  EXPECT_EQ(State(), SceneFXState::Finish);
  EXPECT_FALSE(screen);
}

TEST_F(TransitionTest, HasATipForEachPicture) {
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITex, 0, engine::AssetSource::OpenFolder("assets/guitex"));
  tables.Set("L10N.UIString", engine::Files::Read("assets/data/en/UIString.json").value());
  std::set<std::string> seen;
  // The number of screens makes a missed tip unlikely. If the four tips are equally likely, a
  // given one stays away forty times with a chance of (3/4)^40, about one in 100,000.
  for (int time = 0; time < 40; time++) {
    UISceneTransition* screen = MakeScreen();
    screen->Show();
    SceneObject* panel = screen->object->Find("Tip Screen/Camera/Panel");
    EXPECT_TRUE(panel->Find("screenshot")->GetComponent<engine::TextureWidget>()->texture);
    seen.insert(panel->Find("message")->GetComponent<engine::Label>()->text);
    if (seen.size() == 2) Picture("tip");
    // Each screen goes at once, so the screens do not pile up over one another and the picture
    // shows a single one.
    screen->object->DestroyNow();
  }
  EXPECT_EQ(seen.size(), 4u);
  // The archive is shared beyond this test, so it is taken out again.
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GUITex, 0, nullptr);
}

TEST_F(TransitionTest, ClosesACurtainBeforeBuildings) {
  engine::Ref<UISceneTransition> screen = MakeScreen();
  auto* curtain = screen->GetComponentInChildren<SceneTransitionCurtain>(true);
  screen->FadeOut(SceneTransitionMode::Wait_EnterBuilding);
  Scenes::Run(0.75);
  auto* image = curtain->object->Find("FXCanvas/Curtain")->GetComponent<engine::CanvasImage>();
  // The curtain is a material whose _Radius changes as it closes. The progress message stays
  // hidden while the curtain is still moving.
  EXPECT_NEAR(image->material->GetFloat("_Radius"), 0.5f, 0.05f);
  EXPECT_FALSE(curtain->object->Find("UICanvas/Progress")->IsActive());
  Scenes::Run(0.6);
  EXPECT_EQ(State(), SceneFXState::Finish);
  // Finish says that the view is covered and the change of place can begin, but the curtain goes
  // on playing its waiting message.
  EXPECT_TRUE(curtain->IsPlaying());

  SceneObject* progress = curtain->object->Find("UICanvas/Progress");
  EXPECT_EQ(progress->Find("Message/Text")->GetComponent<engine::Label>()->text, "Going in");
  // The set ignores order and repeats. Twelve looks in 1.2 seconds must find no dots, one, two and
  // three, and nothing else.
  std::set<std::string> dots;
  for (int step = 0; step < 12; step++) {
    Scenes::Run(0.1);
    dots.insert(progress->Find("Message/Ellipsis")->GetComponent<engine::Label>()->text);
  }
  EXPECT_EQ(dots, (std::set<std::string>{"", ".", "..", "..."}));

  screen->FadeIn({});
  Scenes::Run(1.4);
  EXPECT_FALSE(screen);
  EXPECT_EQ(State(), SceneFXState::Finish);
}

TEST_F(TransitionTest, NobodyWaitsForAScreenThatIsGone) {
  UISceneTransition* screen = MakeScreen();
  screen->FadeOut(SceneTransitionMode::None);
  Scenes::Run(0.3);
  // The screen goes in the middle of its fade and can no longer finish it. The state must still
  // become Finish, or whoever waits for it would wait forever.
  screen->DestroyAll();
  Scenes::Run(0.1);
  EXPECT_EQ(State(), SceneFXState::Finish);

  MakeScreen()->Show();
  ASSERT_TRUE(UISceneTransition::IsVisible);
  // Show covers the view at once, without a fade. Destroying such a screen has to take back the
  // flag as well.
  UISceneTransition::Latest->DestroyAll();
  Scenes::Run(0.1);
  EXPECT_FALSE(UISceneTransition::IsVisible);
}

TEST_F(TransitionTest, TheNextWayBeginsBeforeThePlaceIsSeen) {
  // The two modes take the test through a screen without a curtain and one with it, which fade in
  // different ways.
  for (auto last : {SceneTransitionMode::None, SceneTransitionMode::Wait_LeaveBuilding}) {
    engine::Ref<UISceneTransition> screen = MakeScreen();
    screen->FadeOut(last);
    Scenes::Run(1.4);
    // The new FadeOut comes before this way in is over, so its callback must not be called,
    // neither now nor later.
    screen->FadeIn([] { ADD_FAILURE() << "the place is left already"; });
    Scenes::Run(0.9);
    screen->FadeOut(SceneTransitionMode::None);
    Scenes::Run(0.5);
    // 0.9 + 0.5 = 1.4 seconds have passed since FadeIn, which was enough for a curtain to open and
    // its screen to vanish in the test above. The screen is still here, so the new FadeOut has
    // really stopped the old way.
    ASSERT_TRUE(screen);
    EXPECT_EQ(State(), SceneFXState::Play);
    EXPECT_FALSE(UISceneTransition::IsVisible);
    Scenes::Run(0.7);
    EXPECT_EQ(State(), SceneFXState::Finish);
    EXPECT_TRUE(UISceneTransition::IsVisible);
    screen->DestroyAll();
  }
}

TEST_F(TransitionTest, LoadingIconTurns) {
  auto* icon = Make<engine::Sprite>("Icon");
  auto* loading = icon->object->AddComponent<LoadingProgressWidget>();
  loading->Next();  // has no effect before the widget has started
  Scenes::Run(0.1);
  loading->Next();
  EXPECT_EQ(icon->spriteName, "loadingIcon_02");
  // One step and eleven more make twelve and lead back to the first picture. Had the call before
  // the start counted, the check above would have found the third picture already.
  for (int step = 0; step < 11; step++) loading->Next();
  EXPECT_EQ(icon->spriteName, "loadingIcon_01");
}

// Fills the screens with long texts on a wide and on a nearly square display. Long text may make a
// label shrink its letters, and the test sets the limit: a label with text must be printed larger
// than 16.
TEST_F(TransitionTest, LooksRightOnEveryScreen) {
  constexpr std::string_view kLong =
      "Wer morgens die Laternen am Seeufer löscht und den Nachbarn beim Gießen der Felder hilft, bekommt abends ein "
      "Glas Honig, einen Korb voller Äpfel und vielleicht sogar eine Einladung zum Laternenfest";
  // Doubled braces stand for single ones in a format string, so the result is plain JSON with the
  // tip put in.
  tables.Set("L10N.AppUIString",
             fmt::format(R"({{"tip_title_0": "Wusstest du schon, dass ...?", "tip_msg_0": "{}"}})", kLong));
  tables.Set("L10N.UIString", R"({"Wait_EnterBuilding": "Wir gehen in das Haus der Nachbarn hinein"})");
  std::pair<int, int> sizes[] = {{2400, 1080}, {1024, 768}};
  for (auto [width, height] : sizes) {
    // The size is set before the screens are made, so they are laid out for it from the start.
    engine::Screen::SetSize(width, height);
    UISceneTransition* tip = MakeScreen();
    tip->Show();
    Picture(fmt::format("tip-{}", width));
    UISceneTransition* curtain = MakeScreen();
    curtain->FadeOut(SceneTransitionMode::Wait_EnterBuilding);
    Scenes::Run(2);
    for (auto* screen : {tip, curtain}) {
      for (auto* label : screen->object->GetComponentsInChildren<engine::Label>()) {
        EXPECT_TRUE(label->text->empty() || label->PrintedFontSize() > 16) << label->text << " is too small to be read";
      }
    }
    // The tip has to go before the second picture, or both screens would be in it.
    tip->object->DestroyNow();
    Picture(fmt::format("curtain-{}", width));
    curtain->object->DestroyNow();
  }
}

}  // namespace
