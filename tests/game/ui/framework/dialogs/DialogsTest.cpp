/*
 * Drives the game's dialogs as a player would: it clicks buttons by path, presses the back key or
 * types, then lets scene time pass. The callbacks append to a list, so a test checks both which
 * answer came and how often. Message, question, input and check dialogs are shown again under the
 * same name, and several tests look for leftovers of the earlier use. Running 0.6 seconds lets a
 * dialog open or close; where a test leaves that out, it means to catch the dialog halfway. The
 * last test goes through the dialogs in two languages and hands their looks to LookAt.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/dialogs/CheckMessageWidget.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/framework/dialogs/StringInputWidget.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/WidgetTest.h"

#include <gmock/gmock.h>

namespace {

using engine::SceneObject;
using testing::ElementsAre;
using testing::IsEmpty;
using enum DialogResult;

// Long enough to take several lines in a dialog. LookRight uses only the first 79 characters for
// English, which end inside the second sentence, and the whole text for Japanese.
constexpr std::string_view kLongText =
    "Somebody has left a whole wheelbarrow of pumpkins in front of the boathouse. The ferryman says that they can stay "
    "there until the evening, but not a minute longer, because the night boat needs the landing stage. Would you like "
    "to "
    "put all of them into your storage now, although there is hardly any room left in it?";

// Gives the tests a message dialog with a Yes and a No button whose result lands in a list of the
// caller's choice.
class DialogsTest : public WidgetTest {
 protected:
  using Answers = std::vector<DialogResult>;

  // The path is relative to the dialog's own object. The 0.6 seconds after the click let the
  // dialog finish closing, so a caller can check at once that its view is inactive. Tests that
  // need the moment before that call Fingers::Click directly.
  void Press(const WidgetBaseEx* dialog, std::string_view path) {
    Fingers::Click(dialog->object->Find(path));
    engine::Scenes::Run(0.6);
  }
  static const std::string& TextOf(const SceneObject* label) { return label->GetComponent<engine::Label>()->text; }

  // Returns without letting time pass, so it can also be called from within a callback of another
  // message. The list is captured by reference and has to outlive the dialog's use of it, which
  // the fixture's members do.
  MessageWidget* Show(std::string_view text, Answers& answers) {
    return widgets.Show<MessageWidget>("Message Widget", [&](MessageWidget* shown) {
      shown->ShowBackscreen();
      // The first function sets up the contents when the view is updated, the second gets the
      // result. The first one owns a copy of the text, because it can run after the caller's
      // string_view has lost its string.
      shown->SetCallback(
          [text = std::string(text)](MessageWidget* opened) {
            opened->SetTitleOnUpdateView("Pumpkins");
            opened->SetMessageViewOnUpdateView(text, MessageWidget::Alignment::Center);
            opened->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::YesNo);
          },
          [&](DialogResult answer) { answers.push_back(answer); });
    });
  }
  // Shows the message and waits until it has opened, so that its buttons can be pressed.
  MessageWidget* Ask(std::string_view text, Answers& answers) {
    MessageWidget* dialog = Show(text, answers);
    engine::Scenes::Run(0.6);
    return dialog;
  }
  // Two lists, so that a test with two messages can tell whose callback was called.
  Answers answers, others;
};

TEST_F(DialogsTest, AMessageHearsOneAnswerEachTime) {
  // The close button in the frame counts as No. Only the back key, tried after the loop, gives
  // Cancel.
  constexpr std::pair<const char*, DialogResult> cases[] = {
      {"DRT/B2/Yes", Yes}, {"DRT/B2/No", No}, {"DRT/Frame/Close", No}};
  for (auto [button, answer] : cases) {
    answers.clear();
    MessageWidget* dialog = Ask("Shall we?", answers);
    EXPECT_EQ(TextOf(dialog->object->Find("DRT/V1/Text")), "Shall we?");
    Press(dialog, button);
    EXPECT_THAT(answers, ElementsAre(answer)) << button;
    EXPECT_FALSE(dialog->viewTransform->IsActive());
  }
  // The assignment empties the list and yields a reference to it, which is what Ask needs.
  Ask("And now?", answers = {});
  TBackNavigation::OnPressBackKey();
  engine::Scenes::Run(0.6);
  EXPECT_THAT(answers, ElementsAre(Cancel));
  // The backscreen that Show asked for has to go along with the message, also when the back key
  // closes it.
  EXPECT_FALSE(widgets.IsActive("Backscreen-499"));
}

TEST_F(DialogsTest, AQuestionHasATitleAndTwoAnswers) {
  std::vector<std::string> heard;
  // Closing the frame has to run the same function as No, hence "no" twice in the expected list.
  for (const char* button : {"DRT/B2/Yes", "DRT/B2/No", "DRT/Frame/Close"}) {
    AskPlayer::YesOrNo("Shall we?", [&] { heard.push_back("yes"); }, [&] { heard.push_back("no"); }, "Pumpkins");
    engine::Scenes::Run(0.6);
    // YesOrNo uses the shared message dialog, so the dialog is looked up by its name after it has
    // opened.
    auto* dialog = widgets.Get<MessageWidget>("Message Widget");
    EXPECT_TRUE(dialog->object->Find("DRT/Title")->IsActive());
    Press(dialog, button);
  }
  EXPECT_THAT(heard, ElementsAre("yes", "no", "no"));
}

TEST_F(DialogsTest, AMessageWithoutAChoiceGoesOnHoweverItIsClosed) {
  std::vector<std::string> heard;
  // The first round presses the only button, the second uses the back key. Both have to run the
  // function, since a plain message leaves nothing to refuse.
  for (bool goesBack : {false, true}) {
    AskPlayer::Tell("All is linked.", [&] { heard.push_back("on"); });
    engine::Scenes::Run(0.6);
    auto* dialog = widgets.Get<MessageWidget>("Message Widget");
    // With one button there is no close button in the frame either.
    EXPECT_FALSE(dialog->object->Find("DRT/Frame/Close")->IsActive());
    goesBack ? TBackNavigation::OnPressBackKey() : Press(dialog, "DRT/B1/Yes");
    engine::Scenes::Run(0.6);
  }
  EXPECT_THAT(heard, ElementsAre("on", "on"));
}

TEST_F(DialogsTest, AMessageThatIsShownAgainAsksAnew) {
  Ask("The first", answers);
  // The first message is still open here. Showing the second in the same dialog answers the first
  // with Cancel, so whoever asked is not left waiting.
  MessageWidget* dialog = Ask("The second", others);
  EXPECT_THAT(answers, ElementsAre(Cancel));
  Press(dialog, "DRT/B2/Yes");
  // The press belongs to the second message alone: the first list still holds its one Cancel.
  EXPECT_THAT(answers, ElementsAre(Cancel));
  EXPECT_THAT(others, ElementsAre(Yes));

  // The callback of one message shows the next one in the same dialog. If a dialog is hidden before it was seen, its
  // callback gets Cancel.
  answers.clear();
  others.clear();
  // The empty first function means that nothing sets up the view on update. The second one shows
  // another message while the answer to this one is still being delivered.
  dialog->SetCallback({}, [&](DialogResult) { Show("The fourth", others); });
  dialog->Show();
  engine::Scenes::Run(0.6);
  // Set from outside after opening, because this message has no function that would choose its
  // buttons.
  dialog->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::Okay);
  Press(dialog, "DRT/B1/Yes");
  // The 0.6 seconds in Press were enough for the new message to take over. The old closing must
  // not hide it or wipe out its callback, which the No below proves.
  EXPECT_EQ(TextOf(dialog->object->Find("DRT/V1/Text")), "The fourth");
  Press(dialog, "DRT/B2/No");
  EXPECT_THAT(others, ElementsAre(No));
  dialog->SetCallback({}, [&](DialogResult answer) { answers.push_back(answer); });
  dialog->Show();
  // No time passes between Show and Hide, so the message is withdrawn before it has opened.
  dialog->Hide();
  EXPECT_THAT(answers, ElementsAre(Cancel));
}

TEST_F(DialogsTest, AMessageBeginsWithWhatItsTemplateSays) {
  auto* dialog = widgets.Show<MessageWidget>("Message Widget");
  // Makes the back key useless for this message, so the dialog is still expanded after the key
  // press below.
  dialog->SetCanBack(false);
  dialog->SetCallback(
      [](MessageWidget* shown) {
        shown->SetShowCloseButton(false);
        shown->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::Okay);
        shown->SetB1Label("Accept");
      },
      {});
  engine::Scenes::Run(0.6);
  TBackNavigation::OnPressBackKey();
  engine::Scenes::Run(0.6);
  ASSERT_TRUE(dialog->IsExpanded());
  EXPECT_EQ(TextOf(dialog->object->Find("DRT/B1/Yes/Label")), "Accept");
  Press(dialog, "DRT/B1/Yes");
  // Uses the same dialog again. The hidden close button and the label "Accept" were set for the
  // message before and must not show up here.
  widgets.ShowOneButtonMessagePopup("Good morning", {}, "Okay", 26, true, [&] { answers.push_back(Yes); });
  engine::Scenes::Run(0.6);
  EXPECT_TRUE(dialog->object->Find("DRT/Frame/Close")->IsActive());
  EXPECT_EQ(TextOf(dialog->object->Find("DRT/B1/Yes/Label")), "OK");
  Press(dialog, "DRT/B1/Yes");
  EXPECT_THAT(answers, ElementsAre(Yes));

  // If the dialog is shown again without changes, it has the same text and the same callback.
  for (int i = 0; i < 2; i++) {
    dialog->Show();
    engine::Scenes::Run(0.6);
  }
  // The second Show in the loop met an open dialog, yet only this press adds an answer. Showing an
  // unchanged message again therefore does not cancel it, unlike showing one with a new callback.
  Press(dialog, "DRT/B1/Yes");
  EXPECT_THAT(answers, ElementsAre(Yes, Yes));
}

TEST_F(DialogsTest, AQuestionIsAnsweredOnce) {
  // In one-button mode Okay stands in for Yes, and the Yes button is hidden.
  constexpr struct {
    const char* button;
    bool oneButtonMode;
    DialogResult answer;
  } cases[] = {{"Child/Buttons/Yes", false, Yes},
               {"Child/Buttons/No", false, No},
               {"Child/Buttons/Close", false, No},
               {"Child/Buttons/Okay", true, Yes}};
  for (auto& each : cases) {
    auto* question = widgets.Show<QuestionWidget>("Question Widget");
    // The fields are filled in after Show has returned but before any time passes, early enough
    // for the view to use them.
    question->questionText = "Shall we?";
    question->oneButtonMode = each.oneButtonMode;
    question->resultCallback = QuestionResultCallback::New(question->object)->OnLive([&](QuestionResult result) {
      answers.push_back(result);
    });
    engine::Scenes::Run(0.6);
    EXPECT_EQ(question->object->Find("Child/Buttons/Yes")->IsActive(), !each.oneButtonMode);
    // A bare click without waiting, so that OnClickNo arrives while the question is still closing.
    // That second answer must be dropped.
    Fingers::Click(question->object->Find(each.button));
    question->OnClickNo();
    engine::Scenes::Run(0.6);
    // Takes the answers out of the list, so the next case starts with an empty one.
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre(each.answer)) << each.button;
  }
}

TEST_F(DialogsTest, AQuestionTakesNothingFromTheOneBefore) {
  auto* question = widgets.Show<QuestionWidget>("Question Widget");
  question->questionText = "Quit?";
  // Both flags are set only to see whether the next question inherits them.
  question->oneButtonMode = question->applicationQuit = true;
  question->resultCallback =
      QuestionResultCallback::New(question->object)->OnLive([&](QuestionResult result) { answers.push_back(result); });
  engine::Scenes::Run(0.6);
  // Replaces the open question and sets nothing but the text. The callback and both flags have to
  // fall back to their defaults.
  widgets.Show<QuestionWidget>("Question Widget")->questionText = "Try again?";
  engine::Scenes::Run(0.6);
  EXPECT_FALSE(question->applicationQuit);
  Press(question, "Child/Buttons/Yes");
  // The one Cancel comes from replacing the first question. The Yes is not heard, because the
  // second question was given no callback.
  EXPECT_THAT(answers, ElementsAre(Cancel));
}

TEST_F(DialogsTest, ASystemMessageCountsItsRepetitions) {
  // Each call passes a new handler that adds a Yes. The result is held in a Ref by the caller
  // where the message may be destroyed, as the Ref then tests false.
  auto show = [&](std::string_view text) {
    auto heard = WidgetManager::MessageHandler::element_type::New(root->object)->OnLive([&](SceneObject*) {
      answers.push_back(Yes);
    });
    SceneObject* shown = widgets.SysMessagePopup(nullptr, SystemMessageType::Error, text, 0, 0, heard, nullptr, false);
    engine::Scenes::Run(0.6);
    return shown->GetComponent<SystemMessageWidget>();
  };
  engine::Ref<SystemMessageWidget> first = show("The boat has left.");
  // The counter stays hidden until a text has been repeated.
  EXPECT_FALSE(first->object->Find("Child/Count")->IsActive());
  show("The boat has left.");
  // The same text goes to the message already on screen, so three calls yield one object with
  // "#3". A different text gets a message of its own.
  EXPECT_EQ(show("The boat has left."), first.Get());
  EXPECT_EQ(TextOf(first->object->Find("Child/Count/Label")), "#3");
  engine::Ref<SystemMessageWidget> second = show("The boat has come.");
  EXPECT_NE(second.Get(), first.Get());
  Press(second.Get(), "Child/B1/Yes");
  EXPECT_FALSE(second);
  // The second message is gone by now, so the back key reaches the first one.
  TBackNavigation::OnPressBackKey();
  engine::Scenes::Run(0.6);
  EXPECT_FALSE(first);
  // Four calls passed four handlers, but there were only two messages: each gives one Yes when it
  // closes, no matter how often it was repeated.
  EXPECT_THAT(answers, ElementsAre(Yes, Yes)) << "however it is closed";
}

TEST_F(DialogsTest, ASystemMessageWaitsAndClosesByItself) {
  // Builds a handler that records a fixed result, so the list tells which of the two handlers was
  // called.
  auto on = [&](DialogResult result) {
    return WidgetManager::MessageHandler::element_type::New(root->object)->OnLive([this, result](SceneObject*) {
      answers.push_back(result);
    });
  };
  engine::Ref<SceneObject> shown =
      widgets.SysMessagePopup(nullptr, SystemMessageType::Info, "Wait", 2, 5, on(Yes), on(Cancel), true);
  engine::Scenes::Run(1);
  EXPECT_FALSE(shown->Find("Child/Close")->IsActive());
  EXPECT_FALSE(shown->Find("Child/B2/Yes")->GetComponent<engine::Button>()->IsEnabled());
  // The back key must not close the message either; it is still there 3.5 seconds later and nobody
  // has been answered.
  TBackNavigation::OnPressBackKey();
  engine::Scenes::Run(3.5);
  EXPECT_TRUE(shown->Find("Child/B2/Yes")->GetComponent<engine::Button>()->IsEnabled());
  EXPECT_THAT(answers, IsEmpty());
  engine::Scenes::Run(1);
  EXPECT_FALSE(shown);
  // Running out of time calls the second handler, not the first.
  EXPECT_THAT(answers, ElementsAre(Cancel));
}

TEST_F(DialogsTest, ALineIsHandedOverWithoutColours) {
  std::vector<std::string> heard;
  auto* dialog = widgets.Show<StringInputWidget>("String Input Widget", [&](StringInputWidget* shown) {
    shown->title = "Your name";
    shown->maxLength = 40;
    shown->userData = 7;
    // The text is recorded with the user data in front, so one string such as "7abcdef[12]" checks
    // both.
    shown->resultCallback = [&](DialogResult result, const std::any& data, const std::string& text) {
      answers.push_back(result);
      heard.push_back(std::to_string(std::any_cast<int>(data)) + text);
    };
  });
  engine::Scenes::Run(0.6);
  EXPECT_EQ(TextOf(dialog->object->Find("Child/Title/Label")), "Your name");
  Fingers::Click(dialog->uiInput.Get());
  Fingers::Type("abc[FF00aa]def[12]");
  // The counter takes the text as typed: 3 for "abc", 8 for the colour code, 3 for "def" and 4 for
  // "[12]" make 18. The colour code is removed only when the text is handed over, while "[12]"
  // stays.
  EXPECT_EQ(TextOf(dialog->uiInput->object->Find("Count")), "18/40");
  Fingers::Click(dialog->object->Find("Child/Buttons/OK"));
  // Nothing is set up anew here, so the title, limit, user data and callback of the first time
  // have to remain in force.
  dialog->Show();  // while the dialog is still closing
  engine::Scenes::Run(0.6);
  dialog->uiInput->text = "two\nlines";
  dialog->OnSubmit();
  // The line break is taken out on submitting, which leaves the 8 characters of "twolines".
  EXPECT_EQ(TextOf(dialog->uiInput->object->Find("Count")), "8/40");
  Press(dialog, "Child/Buttons/No");
  // The text is handed over with No as well, not just with Yes.
  EXPECT_THAT(heard, ElementsAre("7abcdef[12]", "7twolines"));
  EXPECT_THAT(answers, ElementsAre(Yes, No));
}

TEST_F(DialogsTest, WhoAsksForALineHearsOfADialogThatIsGoneAtOnce) {
  auto* dialog = widgets.Show<StringInputWidget>("String Input Widget", [&](StringInputWidget* shown) {
    shown->resultCallback = [&](DialogResult answer, auto&, auto&) { answers.push_back(answer); };
  });
  engine::Scenes::Run(0.6);
  Fingers::Click(dialog->object->Find("Child/Buttons/No"));
  // Shown again while the first closing is under way, then switched off and hidden without any
  // time passing. The second request must still get its Cancel at once.
  dialog->Show();
  dialog->object->SetActive(false);
  dialog->Hide();
  EXPECT_FALSE(widgets.Get<WidgetBase>("String Input Widget"));
  EXPECT_THAT(answers, ElementsAre(No, Cancel));
}

TEST_F(DialogsTest, ACheckMessageDoesWhatItsButtonIsFor) {
  CheckMessageWidget* dialog = widgets.CheckMessagePopUp("Wait", true);
  // Registers what the Cancel button does for this message only; the next CheckMessagePopUp has to
  // forget it.
  dialog->SetClickButtonExcuteFunction(WidgetButtonStatus::Cancel, [&] { answers.push_back(Cancel); });
  engine::Scenes::Run(0.6);
  EXPECT_EQ(dialog->_message->text, "One moment...");
  EXPECT_FALSE(dialog->object->Find("View/Buttons/Yes")->IsActive());
  Press(dialog, "View/Buttons/Cancel");
  EXPECT_THAT(answers, ElementsAre(Cancel));
  widgets.CheckMessagePopUp("Again", false);
  engine::Scenes::Run(0.6);
  Press(dialog, "View/Buttons/Cancel");
  EXPECT_THAT(answers, ElementsAre(Cancel)) << "that was for the message before";
  // A button without a function still closes the dialog and takes its backscreen away.
  EXPECT_FALSE(dialog->viewTransform->IsActive());
  EXPECT_FALSE(widgets.IsActive("Backscreen-599"));
}

TEST_F(DialogsTest, ABubbleAsksBeforeCrystalsAreSpent) {
  auto looks = engine::Resources::Load<engine::Template>("UI/Button");
  SceneObject* button = SceneObject::Instantiate(looks->Root(), panel->object);
  // The button's own handler. With TDoubleClickButton added, it must not run on the first touch,
  // only when the bubble is touched.
  button->GetComponent<engine::Button>()->onClick.Add([&] { answers.push_back(Yes); });
  button->AddComponent<TDoubleClickButton>();
  engine::Scenes::Run(0.1);
  // Touches the button, waits for the bubble and returns a copy of its text, since the lambda's
  // return type drops the reference.
  auto ask = [&] {
    Fingers::Click(button);
    engine::Scenes::Run(0.4);
    return TextOf(button->Find("CrystalUseConfirm Widget/Child/Msg/Label"));
  };
  EXPECT_EQ(ask(), "Touch again") << "it may cost nothing";
  // Puts the first bubble away, so that the next touch asks again instead of confirming.
  TBackNavigation::OnPressBackKey();
  // Marks the button as one that spends crystals, which changes the wording of the bubble.
  TDoubleClickButton::BeforeCrystals(button);
  EXPECT_EQ(ask(), "Touch here to spend the crystals");
  EXPECT_THAT(answers, IsEmpty());
  LookAt("crystal-use");
  Fingers::Click(button->Find("CrystalUseConfirm Widget/Child/Msg"));
  EXPECT_THAT(answers, ElementsAre(Yes));
}

TEST_F(DialogsTest, LookRight) {
  for (std::string language : {"en", "ja"}) {
    Speak(language);
    std::string text(language == "en" ? kLongText.substr(0, 79) : kLongText);
    MessageWidget* message = Ask(text, answers);
    LookAt("message-" + language);
    message->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::Okay);
    LookAt("message-okay-" + language);
    // Unloading and starting again after a dialog keeps it out of the next picture.
    widgets.UnloadGame();
    widgets.Start();

    auto* question = widgets.Show<QuestionWidget>("Question Widget");
    question->questionText = text;
    question->questionText2 = language == "en" ? "" : "You can take them out again later.";
    engine::Scenes::Run(0.6);
    LookAt("question-" + language);
    widgets.UnloadGame();
    widgets.Start();

    widgets.SysMessagePopup(nullptr, SystemMessageType::Error, text, 20, 0, nullptr, nullptr, false);
    engine::Scenes::Run(0.6);
    widgets.lastSysMessage->SetRedundantMessage();
    LookAt("system-" + language);
    widgets.lastSysMessage->SetButtonTypeOnUpdateView(SystemMessageWidget::ButtonType::YesNo, 0);
    LookAt("system-yes-no-" + language);
    // The system message is destroyed directly, so the input dialog below can follow without a
    // restart.
    widgets.lastSysMessage->object->DestroyNow();

    widgets.Show<StringInputWidget>("String Input Widget", [&](StringInputWidget* shown) {
      // Cuts the Japanese text to 130 characters. The English one has only 79 and stays whole, as
      // substr stops at the end.
      shown->questionText = text.substr(0, 130);
      shown->questionText2 = "You can change it later.";
      shown->defaultText = "Lantern Lake";
      shown->maxLength = 40;
    });
    engine::Scenes::Run(0.6);
    LookAt("input-" + language);
    widgets.UnloadGame();
    widgets.Start();

    widgets.CheckMessagePopUp(text, false);
    engine::Scenes::Run(0.6);
    LookAt("check-" + language);
    widgets.UnloadGame();
    widgets.Start();
  }
  // Takes the complaints gathered along the way and ignores them, because this test is about
  // looks.
  TakeComplaints();
}

}  // namespace
