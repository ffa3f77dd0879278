/*
 * Labels, their markup and the input field that writes into a label are tested together here.
 * Markup is read first into plain characters with styles, and the label then breaks, shrinks,
 * aligns and draws those characters. The input tests send keys, touches, clipboard texts and
 * drafts through the simulated devices. They then compare the field's own text, what the label
 * shows, and the change and submit events.
 */
#include "engine/widgets/Label.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/device/Native.h"
#include "engine/platform/device/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/PropertyReference.h"
#include "engine/widgets/Typewriter.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"

#include <gmock/gmock.h>

#include <cmath>

namespace engine {
namespace {

using Input::Key;
using testing::ElementsAre;
using Overflow = Label::Overflow;

class LabelTest : public InterfaceTest {
 protected:
  Label* MakeLabel(std::string text, Vector2 size = {200, 40}, Overflow overflow = Overflow::Shrink) {
    auto* label = Make<Label>("label", {}, size);
    label->text = std::move(text);
    label->overflow = overflow;
    return label;
  }
};

// Only what is a known tag disappears. A word in brackets, five digits or a lone bracket stay as
// they were written, and a tag directly inside another bracket is still found.
TEST(Markup, KeepsWhatIsRead) {
  struct {
    const char *written, *read;
  } cases[] = {{"[FF0000]red[-] and [b]bold[/b]", "red and bold"},
               {"[FF0000CC]x[-]", "x"},
               {"[url=http://a.b]here[/url]", "here"},
               {"[c][FF0000]7[/c]/20", "7/20"},
               {"[note] [12345] [", "[note] [12345] ["},
               {"[[FF0000]x]", "[x]"},
               {"", ""}};
  for (auto& c : cases) EXPECT_EQ(Markup::Strip(c.written), c.read) << c.written;
}

// Colours behave like a stack, and [-] takes off the topmost. [/c] also drops a colour that was
// begun since its [c] and never ended: in the second text the green returns after it, [-] then
// removes the green, and the last [/c] has nothing left to close.
TEST(Markup, AnEndedColourGivesBackTheOneBefore) {
  auto colorsOf = [](std::string_view written) {
    auto text = Markup::Read(written);
    std::vector<std::string> colors;
    // There is one style number per character, which points into the list of distinct styles.
    for (auto style : text.styles) {
      auto& one = text.allStyles[style];
      colors.push_back(one.hasColor ? Markup::ColorCode(one.color) : "");
    }
    return colors;
  };
  EXPECT_THAT(colorsOf("a[FF0000]b[00FF00]c[-]d[-]e"), ElementsAre("", "FF0000", "00FF00", "FF0000", ""));
  EXPECT_THAT(colorsOf("[00FF00]a[c][FF0000]b[/c]c[-]d[/c]"), ElementsAre("00FF00", "FF0000", "00FF00", ""));
}

TEST_F(LabelTest, LongTextsAreWrittenSmallerUntilTheyFit) {
  auto* label = MakeLabel("Open");
  EXPECT_EQ(label->PrintedFontSize(), 24);
  label->text = "A considerably longer inscription, which needs several lines";
  // No frame runs between the new text and the question, so the label must lay itself out again
  // when it is asked.
  EXPECT_LT(label->PrintedFontSize(), 24);
  EXPECT_LE(label->PrintedSize().x, 200.5f);
  EXPECT_EQ(label->Size(), (Vector2{200, 40}));
  // To fit into one line the text has to be smaller still.
  float size = label->PrintedFontSize();
  label->maxLines = 1;
  EXPECT_LT(label->PrintedFontSize(), size);
  EXPECT_EQ(label->LineCount(), 1);
}

// The limiting case: a height equal to the font size must not make the text shrink.
TEST_F(LabelTest, AWidgetOfTheFontsHeightHoldsALine) {
  auto* label = MakeLabel("Open", {200, 24});
  EXPECT_EQ(label->PrintedFontSize(), 24);
}

// ResizeHeight keeps the width and breaks the lines, while Resize changes both sides and so leaves
// the text on one line, however long it is.
TEST_F(LabelTest, TheWidgetCanGrowWithItsText) {
  std::string text = "Twelve tomatoes and a loaf of bread for the baker";
  auto* grows = MakeLabel(text, {200, 10}, Overflow::ResizeHeight);
  auto* free = MakeLabel(text, {10, 10}, Overflow::Resize);
  EXPECT_EQ(grows->Width(), 200);
  EXPECT_GT(grows->LineCount(), 1);
  EXPECT_EQ(grows->Height(), std::ceil(grows->PrintedSize().y));
  EXPECT_EQ(free->LineCount(), 1);
  EXPECT_GT(free->Width(), 400);
  grows->text = "Tomatoes";
  EXPECT_LT(grows->Height(), 40);  // the height follows without waiting for a frame
  grows->text = "";
  EXPECT_EQ(grows->Height(), 0);
}

TEST_F(LabelTest, WhatDoesNotFitIsLeftOut) {
  auto* label = MakeLabel("one\ntwo\nthree\nfour", {200, 60}, Overflow::Clamp);
  EXPECT_EQ(label->LineCount(), 2);
  label->maxLines = 1;
  EXPECT_EQ(label->LineCount(), 1);
}

// Positions count from the pivot, so a label 200 wide reaches from 0 to 200, from -100 to 100 or
// from -200 to 0. Automatic alignment follows the pivot, whereas an explicit Left with a centred
// pivot begins at -100.
TEST_F(LabelTest, LinesAreAlignedToTheSideOfThePivot) {
  auto* label = MakeLabel("iii", {200, 40});
  struct {
    Pivot pivot;
    Label::Alignment alignment;
    float from, to;  // the range in which the first letter may begin
  } cases[] = {{Pivot::Left, Label::Alignment::Automatic, 0, 3},
               {Pivot::Center, Label::Alignment::Automatic, -25, -5},
               {Pivot::Center, Label::Alignment::Left, -100, -97},
               {Pivot::Right, Label::Alignment::Automatic, -40, -10}};
  for (auto& c : cases) {
    label->pivot = c.pivot;
    label->alignment = c.alignment;
    Scenes::Run();
    // Four corners per letter. The test stops here if there are none, because the next lines read
    // the first one.
    ASSERT_EQ(label->Shown().size(), 3u * 4);
    EXPECT_GE(label->Shown()[0].position.x, c.from);
    EXPECT_LE(label->Shown()[0].position.x, c.to);
  }
}

TEST_F(LabelTest, LettersLieOnWholePixelsOfEveryScreen) {
  auto* label = MakeLabel("Hill", {201, 33});
  label->pivot = Pivot::TopLeft;
  // Heights such as 833 give no whole number of pixels per point, so rounding to points would not
  // be enough.
  for (int height : {720, 1080, 1440, 833}) {
    Screen::SetSize(height * 2, height);
    Scenes::Run();
    float pixels = root->PixelsPerPoint();
    for (auto& corner : label->Shown()) {
      EXPECT_NEAR(corner.position.x * pixels, std::round(corner.position.x * pixels), 0.01f) << height;
      EXPECT_NEAR(corner.position.y * pixels, std::round(corner.position.y * pixels), 0.01f) << height;
    }
  }
}

// Two letters are drawn twice, four corners each time. The outlines must come first in the list so
// that they do not cover a neighbouring letter.
TEST_F(LabelTest, OutlinesLieBehindAllLetters) {
  auto* label = MakeLabel("ab");
  label->color = Color::White();
  label->effect = Label::Effect::Outline;
  Scenes::Run();
  ASSERT_EQ(label->Shown().size(), 4u * 4);
  std::vector<std::uint32_t> colors;
  for (std::size_t i = 0; i < 16; i += 4) colors.push_back(label->Shown()[i].color);
  EXPECT_THAT(colors, ElementsAre(0xFF000000, 0xFF000000, 0xFFFFFFFF, 0xFFFFFFFF));
  // Corners 0 and 8 belong to the outline and the body of the same letter, and the outline reaches
  // further to the left.
  EXPECT_LT(label->Shown()[0].position.x, label->Shown()[8].position.x);
}

TEST_F(LabelTest, FindsTheLinkUnderAFinger) {
  auto* label = MakeLabel("See [url=http://kivra/news]the news[/url]", {400, 40}, Overflow::ResizeHeight);
  // Places count the characters that are read, not the markup: in "See the news" number 8 is the n
  // of "news". The 10 points lift the place from the caret's foot into the line.
  Vector2 link = label->CaretPlace(8) + Vector2{0, 10};
  EXPECT_EQ(label->LinkAt(label->object->PointToWorld(Vector3(link))), "http://kivra/news");
  EXPECT_EQ(label->LinkAt(label->object->PointToWorld(Vector3(link + Vector2{0, 40}))), "");
  Vector2 before = label->CaretPlace(1) + Vector2{0, 10};
  EXPECT_EQ(label->LinkAt(label->object->PointToWorld(Vector3(before))), "");
}

TEST_F(LabelTest, TheCaretOfAnEmptyTextStandsWhereTheFirstLetterWill) {
  auto* label = MakeLabel("");
  float empty = label->CaretPlace(0).y;
  label->text = "x";
  EXPECT_EQ(empty, label->CaretPlace(0).y);
}

TEST_F(LabelTest, TheTypewriterWritesLetterByLetter) {
  auto* label = MakeLabel("Good morning");
  auto* writer = label->object->AddComponent<Typewriter>();
  writer->charactersPerSecond = 10;
  int finished = 0;
  writer->onFinished.Add([&] { finished++; });
  // At ten characters a second this makes 5.2, so five are visible.
  Scenes::Run(0.52);
  EXPECT_EQ(label->visibleCharacters, 5);
  EXPECT_EQ(label->Shown().size(), 4u * 4);  // the four letters of "Good"; the space has no corners
  label->text = "Hi";
  writer->ResetToBeginning();
  // "Hi" takes only 0.2 seconds. When the writer is done it sets -1, which shows everything. The
  // first text was interrupted, so just one end is counted.
  Scenes::Run(0.5);
  EXPECT_EQ(label->visibleCharacters, -1);
  EXPECT_EQ(finished, 1);
}

class InputFieldTest : public LabelTest {
 protected:
  // The label exists before the field is added, and nothing hands it over, so the field has to
  // find it below its own object. Pivot and position let the text begin at -140 from the field's
  // centre.
  InputFieldTest() {
    SceneObject* object = MakeTouchable("field", {}, {300, 40});
    label = Make<Label>("text", {}, {280, 40}, object);
    label->pivot = Pivot::Left;
    label->object->SetLocalPosition({-140, 0});
    field = object->AddComponent<InputField>();
    field->onChange.Add([this] { changes.push_back(field->text); });
    // Asks for the current field instead of using the member, so Current has to be set while the
    // handlers run.
    field->onSubmit.Add([this] { submitted.push_back(InputField::Current()->text); });
    Scenes::Run();
  }
  Label* label;
  InputField* field;
  std::vector<std::string> changes, submitted;
};

TEST_F(InputFieldTest, TakesWhatIsTypedWhileItIsSelected) {
  Fingers::Type("lost");
  Fingers::Click(field);
  EXPECT_TRUE(field->isSelected);
  EXPECT_TRUE(Input::IsTyping());
  Fingers::Type("Über");
  Fingers::Type("!");
  EXPECT_EQ(label->text, "Über!");
  Fingers::Press(Key::Return);
  EXPECT_THAT(changes, ElementsAre("Über", "Über!"));
  EXPECT_THAT(submitted, ElementsAre("Über!"));
  EXPECT_FALSE(field->isSelected);
}

// The old field must not switch typing off after the new one has switched it on.
TEST_F(InputFieldTest, AnotherOneTakesOverTheKeys) {
  auto* next = MakeTouchable("next", {0, 100}, {300, 40})->AddComponent<InputField>();
  Fingers::Click(field);
  next->isSelected = true;
  Scenes::Run();
  EXPECT_FALSE(field->isSelected);
  EXPECT_TRUE(Input::IsTyping());
  Fingers::Type("here");
  EXPECT_EQ(next->text, "here");
}

// Left and Backspace remove the c and the x takes its place. Home and Delete remove the a, and
// Shift with Right selects the b, which the two new characters replace. Steps are counted in
// characters, although 日 takes three bytes.
TEST_F(InputFieldTest, EditsAroundItsCaret) {
  field->text = "abcd";
  field->selectsAllOnFocus = false;
  Fingers::Click(field);
  Fingers::Press(Key::Left);
  Fingers::Press(Key::Backspace);
  Fingers::Type("x");
  EXPECT_EQ(field->text, "abxd");
  Fingers::Press(Key::Home);
  Fingers::Press(Key::Delete);
  Input::Press(Key::Shift);
  Fingers::Press(Key::Right);
  Input::Release(Key::Shift);
  Fingers::Type("日本");
  EXPECT_EQ(field->text, "日本xd");
  // Touches the text between its first two letters.
  Vector3 place = label->object->PointToWorld(Vector3(label->CaretPlace(1) + Vector2{1, 10}));
  // The root's origin is the middle of a screen of 1280 by 720, hence the 640 and 360.
  Fingers::Click(Vector2{640 + place.x, 360 + place.y});
  Fingers::Type("-");
  EXPECT_EQ(field->text, "日-本xd");
}

TEST_F(InputFieldTest, CopiesAndPastesThroughTheClipboard) {
  auto command = [](Key key) {
    Input::Press(Key::Control);
    Fingers::Press(key);
    Input::Release(Key::Control);
  };
  Native::CopyToClipboard("8480 from elsewhere");
  Fingers::Click(field);
  command(Key::V);
  EXPECT_EQ(field->text, "8480 from elsewhere");
  field->SelectText(0, 4);
  command(Key::X);
  EXPECT_EQ(field->text, " from elsewhere");
  EXPECT_EQ(Native::TextToPaste(), "8480");
  field->kind = InputField::Kind::Password;
  // Everything is selected first, so that the copy fails because of the kind and not for want of a
  // selection.
  command(Key::A);
  command(Key::C);
  EXPECT_EQ(Native::TextToPaste(), "8480") << "a password stays here";
  Native::CopyToClipboard("");  // the clipboard has no text when it holds a picture
  command(Key::V);
  EXPECT_EQ(field->text, " from elsewhere");
}

// In a field of one line, a break and the blanks around it become one space, and at the ends they
// vanish. Blanks without a break stay. With several lines, \r\n becomes \n and the tab is dropped.
// The limit counts the cleaned text: "\noats \n\n hay" has exactly 12 characters, with its tab it
// would have 13.
TEST_F(InputFieldTest, TakesSeveralPastedLinesAsOneUnlessItHasMore) {
  field->characterLimit = 12;
  const struct {
    const char *pasted, *one, *several;
  } cases[] = {
      {"oats\nhay", "oats hay", "oats\nhay"},
      {"oats\r\nhay\r\n", "oats hay", "oats\nhay\n"},
      {"\noats \n\n\t hay", "oats hay", "\noats \n\n hay"},
      {" oats  hay ", " oats  hay ", " oats  hay "},
      {"barley\nand oats", "barley and o", "barley\nand o"},
      {"\r\n", "", "\n"},
  };
  for (auto& c : cases) {
    Native::CopyToClipboard(c.pasted);
    for (auto key : {InputField::ReturnKey::Submit, InputField::ReturnKey::NewLine}) {
      field->onReturnKey = key;
      field->text = "";
      Fingers::Click(field);
      Input::Press(Key::Control);
      Fingers::Press(Key::V);
      Input::Release(Key::Control);
      EXPECT_EQ(field->text, key == InputField::ReturnKey::Submit ? c.one : c.several);
    }
  }
}

TEST_F(InputFieldTest, ShowsWhatIsComposedUntilItIsTypedOrDropped) {
  auto compose = [](std::string text, int caret = -1) {
    Input::Compose({std::move(text), caret});
    Scenes::Run();
  };
  field->text = "早安!";
  Fingers::Click(field);
  // The second number is the end, not a length: only 安 is selected.
  field->SelectText(1, 2);
  compose("ni hao", 2);
  EXPECT_EQ(label->text, "早ni hao!") << "in the place of what is selected";
  EXPECT_EQ(field->text, "早安!");
  compose("");
  EXPECT_EQ(label->text, "早安!") << "given up";
  compose("ni hao");
  Rect place = Input::TypingPlace();
  Vector3 start = label->object->PointToWorld(Vector3(label->CaretPlace(1)));
  EXPECT_NEAR(place.x, 640 + start.x, 1);
  EXPECT_NEAR(place.y, 360 + start.y, 1);
  Input::Type("你好");
  Scenes::Run();
  EXPECT_EQ(label->text, "早你好!");
  EXPECT_THAT(changes, ElementsAre("早安!", "早你好!"));

  // The characters that are being composed do not count towards the limit until they are typed.
  field->characterLimit = 5;
  // The text has four of its five characters. The draft is shown in full, but of the three
  // characters typed afterwards just one finds room.
  compose("ming tian");
  EXPECT_EQ(label->text, "早你好ming tian!");
  Input::Type("明天见");
  Scenes::Run();
  EXPECT_EQ(field->text, "早你好明!");

  compose("ni");
  Fingers::Click(field);  // a touch elsewhere in the text drops the draft
  EXPECT_EQ(label->text, "早你好明!");
  compose("ni");
  field->object->SetActive(false);
  EXPECT_EQ(Input::CurrentDraft(), Input::Draft());
  field->object->SetActive(true);
  Fingers::Click(field);
  EXPECT_EQ(label->text, "早你好明!");
  field->kind = InputField::Kind::Password;
  compose("ni");
  EXPECT_EQ(label->text, "**") << "it replaces all";

  field->kind = InputField::Kind::Text;
  // 0 lifts the limit. Otherwise the sixth character below would be refused.
  field->characterLimit = 0;
  // The text begins at 640 - 140 = 500, so this touch is two points inside it. The finger stays
  // down while the draft is composed.
  Fingers::Press(Vector2{502, 360});  // before the first character
  compose("ni hao");
  Fingers::Move(Vector2{700, 360});
  Fingers::Release();
  Fingers::Type("你");
  EXPECT_EQ(field->text, "你早你好明!") << "a finger that moves over the draft selects nothing";
}

// One press and two repeats delete three letters. The handler selects the field again, so the
// repeats of Return do reach it and must still not submit a second time.
TEST_F(InputFieldTest, AHeldKeyGoesOnWritingButSubmitsOnce) {
  field->selectsAllOnFocus = false;
  field->text = "abcd";
  field->onSubmit.Add([this] { field->isSelected = true; });
  Fingers::Click(field);
  for (Key key : {Key::Backspace, Key::Return}) {
    Fingers::Press(key);
    for (int i = 0; i < 2; i++) {
      Input::Repeat(key);
      Scenes::Run();
    }
  }
  EXPECT_EQ(field->text, "a");
  EXPECT_THAT(submitted, ElementsAre("a"));
}

// Two Backspaces and Left leave the caret between a and b, "xy" less the y gives "axb", and Return
// submits it. The handler empties the field, z is written, selected with Shift and Left, and
// replaced by e. Shift is already up when the frame runs, so its state must be kept with the key
// press.
TEST_F(InputFieldTest, TakesAllThatComesInOneFrameInItsOrder) {
  field->selectsAllOnFocus = false;
  field->text = "abcd";
  field->onSubmit.Add([this] {
    field->text = "";
    field->isSelected = true;
  });
  Fingers::Click(field);
  for (Key key : {Key::Backspace, Key::Backspace, Key::Left}) Input::Press(key);
  Input::Type("xy");
  Input::Press(Key::Backspace);
  Input::Press(Key::Return);
  Input::Type("z");
  // The keys are released before the field looks at them in the next frame.
  Input::Press(Key::Shift);
  Input::Press(Key::Left);
  Input::Release(Key::Shift);
  Input::Type("e");
  Scenes::Run();
  EXPECT_THAT(submitted, ElementsAre("axb"));
  EXPECT_EQ(field->text, "e");
}

TEST_F(InputFieldTest, KeepsToItsLimitAndItsKind) {
  field->characterLimit = 3;
  field->kind = InputField::Kind::Number;
  Fingers::Click(field);
  Fingers::Type("1a2b34");
  EXPECT_EQ(field->text, "123");
  field->text = "98765";  // the limit also holds for a text that code sets
  Scenes::Run();
  EXPECT_EQ(field->text, "987");
}

TEST_F(InputFieldTest, HearsNothingOfATextThatIsSetQuietly) {
  field->SetQuietly("12");
  Scenes::Run();
  EXPECT_EQ(label->text, "12");
  EXPECT_TRUE(changes.empty());
  // Without this the click would select the 12, and the 3 would replace it instead of following
  // it.
  field->selectsAllOnFocus = false;
  Fingers::Click(field);
  Fingers::Type("3");
  EXPECT_THAT(changes, ElementsAre("123"));
}

TEST_F(InputFieldTest, ReturnMayBeginANewLine) {
  field->onReturnKey = InputField::ReturnKey::NewLine;
  Fingers::Click(field);
  Fingers::Type("a");
  Fingers::Press(Key::Return);
  Fingers::Type("b");
  EXPECT_EQ(field->text, "a\nb");
  EXPECT_TRUE(submitted.empty());
}

TEST_F(InputFieldTest, ShowsAHintWhileThereIsNothingElse) {
  field->placeholder = "Your name";
  // The label shows a real text first, so it has to return to the hint and not merely start with
  // it.
  field->text = "x";
  Scenes::Run();
  field->text = "";
  Scenes::Run();
  EXPECT_EQ(label->text, "Your name");
  Fingers::Click(field);
  EXPECT_EQ(label->text, "");
  // Touching another place deselects the field.
  Fingers::Click(Vector2{10, 10});
  EXPECT_FALSE(field->isSelected);
  EXPECT_EQ(label->text, "Your name");
}

// One star stands for one character, not one byte: the ü takes two bytes in UTF-8.
TEST_F(InputFieldTest, PasswordsAreStars) {
  field->kind = InputField::Kind::Password;
  Fingers::Click(field);
  Fingers::Type("grün");
  EXPECT_EQ(label->text, "****");
  EXPECT_EQ(field->text, "grün");
}

// Submitting deselects the field, which must not undo the selection that the handler makes. The
// additional frame would bring a late deselection to light.
TEST_F(InputFieldTest, MaySelectItselfAgainWhenItHasSubmitted) {
  field->onSubmit.Add([this] {
    field->text.clear();
    field->isSelected = true;
  });
  Fingers::Click(field);
  Fingers::Type("one");
  Fingers::Press(Key::Return);
  Scenes::Run();
  Fingers::Type("two");
  EXPECT_EQ(field->text, "two");
}

// Values come back as text, whatever the property's type is. A reference that points to nothing
// yields an empty text.
TEST_F(LabelTest, APropertyOfAComponentCanBeShown) {
  auto* label = MakeLabel("Hello");
  EXPECT_EQ((PropertyReference{label, "text"}).Value(), "Hello");
  EXPECT_EQ((PropertyReference{label, "fontSize"}).Value(), "24");
  EXPECT_FALSE((PropertyReference{label, "nothing"}).IsValid());
  EXPECT_EQ(PropertyReference().Value(), "");
}

}  // namespace
}  // namespace engine
