/*
 * Turns key strokes, pasted text and composed drafts into the text that a label shows. Update()
 * first takes over what code changed in `text` and `isSelected`, then takes the waiting strokes in
 * order, then the draft, and last lets the caret blink. Typing and code meet in TakeText(), which
 * finds a change by comparing `text` with known_ and rebuilds characters_ from it. The caret and
 * the anchor count characters of characters_, not bytes of `text`. Focus() is the only method that
 * changes isFocused_. A hook on the label draws the caret, the selection and the line under a
 * draft.
 */
#include "engine/widgets/InputField.h"

#include "engine/platform/device/Native.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/text/Font.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <utility>

namespace engine {
namespace {

using Input::Key;

constexpr double kBlink = 0.5;  // seconds
constexpr float kCaretWidth = 2, kDraftLine = 1;

InputField* current = nullptr;

// Joins the lines of a text, with a blank between them.
std::u32string JoinLines(std::u32string_view text) {
  constexpr std::u32string_view kBreaks = U"\r\n", kBlanks = U" \t\r\n";
  std::u32string joined;
  // Each round takes one line, without the blanks around its break. In "one \r\n  two" the break
  // is found at 4, "one" is kept and the rest starts at 8, which gives "one two". Several breaks
  // in a row count as one.
  for (std::size_t end; (end = text.find_first_of(kBreaks)) != text.npos;) {
    joined += text.substr(0, text.find_last_not_of(kBlanks, end) + 1);
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks, end), text.size()));
    // Breaks at the start or the end of the text leave no blank behind.
    if (!joined.empty() && !text.empty()) joined += U' ';
  }
  return joined.append(text);
}

}  // namespace

ENUM_NAMES(InputField::ReturnKey, Submit, NewLine)
ENUM_NAMES(InputField::Kind, Text, Password, Number)

template <class Declaration>
void InputField::Declare(Declaration& type) {
  type.Field("text", &InputField::text);
  type.Field("placeholder", &InputField::placeholder);
  type.Field("label", &InputField::label);
  type.Field("characterLimit", &InputField::characterLimit);
  type.Field("onReturnKey", &InputField::onReturnKey);
  type.Field("kind", &InputField::kind);
  type.Field("selectsAllOnFocus", &InputField::selectsAllOnFocus);
  type.Field("placeholderColor", &InputField::placeholderColor);
  type.Field("caretColor", &InputField::caretColor);
  type.Field("selectionColor", &InputField::selectionColor);
  type.Field("onChange", &InputField::onChange);
  type.Field("onSubmit", &InputField::onSubmit);
  type.Operation("Submit", &InputField::Submit);
  type.Operation("OnPress", &InputField::OnPress);
  type.Operation("OnDrag", &InputField::OnDrag);
  type.Operation("OnSelect", &InputField::OnSelect);
  type.Field("textColor", &InputField::textColor_);
  type.Field("hasTextColor", &InputField::hasTextColor_);
}

static const Declares<InputField> declaredInputField("InputField", [](auto& type) { InputField::Declare(type); });

InputField* InputField::Current() { return current; }

void InputField::Awake() {
  if (!label) label = GetComponentInChildren<Label>(true);
  // The colour is read only once, because ShowText() later overwrites label->color, with the
  // placeholder's colour among others.
  if (label && !std::exchange(hasTextColor_, true)) textColor_ = label->color;
  // known_ is set together with characters_, so that the first Update() does not take the initial
  // text for a change and raise onChange.
  known_ = text;
  characters_ = Unicode::Decode(text);
  ShowText();
}

void InputField::OnEnable() {
  if (label) hook_ = label->AddFillHook([this](Widget::Corners& corners) { DrawCaret(corners); });
}

void InputField::OnDisable() {
  Focus(false);
  if (label) label->RemoveFillHook(hook_);
}

void InputField::Raise(const Event& event) {
  // The previous field is put back afterwards, so Current() is right again when a handler of one
  // field has made another field raise its event.
  InputField* before = std::exchange(current, this);
  event.Raise(Ref<Component>(this));
  current = before;
}

void InputField::Submit() { Raise(onSubmit); }

// Selecting.

void InputField::OnSelect(bool isNowSelected) { Focus(isNowSelected); }

void InputField::Focus(bool isFocused) {
  isSelected = isFocused;
  // Select() below may come back here through OnSelect(). As isFocused_ is already set by then,
  // that second call ends at this line.
  if (isFocused == isFocused_) return;
  isFocused_ = isFocused;
  draft_.clear();
  caret_ = characters_.size();
  // With the anchor at 0 and the caret at the end, the whole text is selected. Otherwise both are
  // at the end and nothing is.
  anchor_ = selectsAllOnFocus && isFocused ? 0 : caret_;
  caretSince_ = Clock::RealTime();
  isCaretSeen_ = isFocused;
  ShowText();
  // Selecting this field deselects any other one. The next touch elsewhere deselects this field.
  if (isFocused) {
    InterfaceInput::Select(object);
  } else if (InterfaceInput::Selected() == object) {
    // Reached only while this object is still the selected one, so a selection that has moved on
    // to another object stays.
    InterfaceInput::Select(nullptr);
  }
  Input::SetTyping(isFocused);  // last, because the field that was selected before has just set this to false
}

void InputField::OnPress(bool isPressed) {
  // The first touch only selects the field. Later touches place the caret.
  if (!isPressed || !isFocused_ || !label) return;
  // CaretAt() counts the characters that the label shows, and these include a draft. Without the
  // draft, the place counts in characters_.
  DropDraft();
  MoveCaret(label->CaretAt(InterfaceInput::LastHitPoint()), Input::IsHeld(Key::Shift));
}

void InputField::OnDrag(Vector2 /*step*/) {
  // With a draft, the label shows more characters than the text has.
  if (!isFocused_ || !label || !draft_.empty()) return;
  // The anchor stays where the press has put it, so the selection stretches from there.
  caret_ = label->CaretAt(InterfaceInput::LastHitPoint());
  label->Redraw();
}

void InputField::SelectText(std::size_t from, std::size_t to) {
  anchor_ = std::min(from, characters_.size());
  caret_ = std::min(to, characters_.size());
  if (label) label->Redraw();
}

void InputField::MoveCaret(std::size_t place, bool selects) {
  caret_ = place;
  if (!selects) anchor_ = place;
  caretSince_ = Clock::RealTime();
  if (label) label->Redraw();
}

void InputField::MoveCaretByLine(int lines, bool selects) {
  if (!label || label->LineCount() <= 1 || !draft_.empty()) return;
  Vector2 place = label->CaretPlace(caret_);
  // CaretPlace() gives the lower end of the caret, and y goes up. With lines = -1 this adds 1.5
  // line heights, which aims at the middle of the line above; with 1 it subtracts half a line
  // height, which aims at the middle of the line below.
  place.y += label->LineHeight() * (0.5f - static_cast<float>(lines));
  MoveCaret(label->CaretAt(label->object->PointToWorld(Vector3(place))), selects);
}

std::string InputField::SelectedText() const {
  return Unicode::Encode(std::u32string_view(characters_).substr(SelectionStart(), SelectionEnd() - SelectionStart()));
}

// Typing.

void InputField::Update() {
  TakeFields();
  if (!isFocused_ && text.empty() && label && label->text != placeholder) ShowText();
  if (!isFocused_) return;
  TakeStrokes();
  TakeDraft();
  // The caret is seen in even half seconds and hidden in odd ones: 0.7 s after the last change
  // gives 1, hidden; 1.2 s gives 2, seen.
  bool isSeen = static_cast<int>((Clock::RealTime() - caretSince_) / kBlink) % 2 == 0;
  if (std::exchange(isCaretSeen_, isSeen) != isSeen && label) label->Redraw();
}

void InputField::TakeFields() {
  TellOfText();
  if (isSelected != isFocused_) Focus(isSelected);
}

void InputField::TakeStrokes() {
  // The focus is checked before each stroke. Once a stroke or a handler has ended it, the
  // remaining strokes are not taken here.
  while (isFocused_) {
    auto stroke = Input::TakeStroke();
    if (!stroke) return;
    Take(*stroke);
    // A handler may have changed the fields: a chat, for example, empties the text after a message.
    if (IsActiveAndEnabled()) TakeFields();
  }
}

void InputField::TakeDraft() {
  if (!isFocused_) return;
  const Input::Draft& now = Input::CurrentDraft();
  std::u32string draft = Unicode::Decode(now.text);
  // A negative caret stands for the end of the draft, and one beyond the end is cut to it.
  std::size_t caret = now.caret < 0 ? draft.size() : std::min(static_cast<std::size_t>(now.caret), draft.size());
  if (draft != draft_ || caret != draftCaret_) {
    draft_ = std::move(draft);
    draftCaret_ = caret;
    caretSince_ = Clock::RealTime();
    ShowText();
  }
  TellWhereTyping();
}

void InputField::DropDraft() {
  Input::DropDraft();
  // Reads the draft back at once and not in the next frame, so that the label is up to date when
  // OnPress() asks it for a place.
  TakeDraft();
}

void InputField::Take(const Input::Stroke& stroke) {
  if (stroke.withControl) return TakeCommand(stroke.key);
  if (!stroke.text.empty()) return Insert(Unicode::Decode(stroke.text));
  bool hasSelection = caret_ != anchor_;
  switch (stroke.key) {
    case Key::Backspace:
      // Without a selection, the character before the caret goes: at 3, the range is 2 to 3. At 0
      // the range is empty.
      return Erase(hasSelection || caret_ == 0 ? SelectionStart() : caret_ - 1, SelectionEnd());
    case Key::Delete:
      return Erase(SelectionStart(), hasSelection ? SelectionEnd() : std::min(caret_ + 1, characters_.size()));
    case Key::Left:
      if (caret_ > 0) MoveCaret(caret_ - 1, stroke.withShift);
      return;
    case Key::Right:
      if (caret_ < characters_.size()) MoveCaret(caret_ + 1, stroke.withShift);
      return;
    case Key::Home:
      return MoveCaret(0, stroke.withShift);
    case Key::End:
      return MoveCaret(characters_.size(), stroke.withShift);
    case Key::Up:
      return MoveCaretByLine(-1, stroke.withShift);
    case Key::Down:
      return MoveCaretByLine(1, stroke.withShift);
    case Key::Escape:
      if (!stroke.isRepeated) Focus(false);
      return;
    case Key::Return:
      if (onReturnKey == ReturnKey::NewLine) return Insert(U"\n");
      // A key that is held down must not submit again after a handler has selected the field once
      // more.
      if (stroke.isRepeated) return;
      Focus(false);  // first, because a handler may select the field again
      return Submit();
    default:
      return;
  }
}

void InputField::TakeCommand(Key key) {
  if (key == Key::A) SelectText(0, characters_.size());
  if (key == Key::V) {
    std::u32string pasted = Unicode::Decode(Native::TextToPaste());
    // Insert() drops the breaks if Return submits, which would run the last word of a line into
    // the first of the next.
    Insert(onReturnKey == ReturnKey::NewLine ? pasted : JoinLines(pasted));
  }
  if (caret_ == anchor_ || kind == Kind::Password) return;
  if (key == Key::C || key == Key::X) Native::CopyToClipboard(SelectedText());
  if (key == Key::X) Erase(SelectionStart(), SelectionEnd());
}

void InputField::Insert(std::u32string_view typed) {
  std::u32string allowed;
  // The selection counts as free room, because it is about to be replaced. With a limit of 10 and
  // 8 characters, 3 of them selected, rest is 5 and 5 more may come in. Comparing limit with rest
  // first keeps the unsigned difference from wrapping when the text is already longer than the
  // limit.
  std::size_t rest = characters_.size() - (SelectionEnd() - SelectionStart());
  auto limit = static_cast<std::size_t>(std::max(characterLimit, 0));
  std::size_t room = limit == 0 ? typed.size() : limit > rest ? limit - rest : 0;
  for (char32_t c : typed) {
    bool isControl = c < U' ' && (c != U'\n' || onReturnKey != ReturnKey::NewLine);
    bool isWanted = kind != Kind::Number || (c >= U'0' && c <= U'9') || (c == U'-' && SelectionStart() == 0);
    if (!isControl && isWanted && allowed.size() < room) allowed += c;
  }
  if (allowed.empty()) return;  // keeps the selection if there is nothing to insert
  characters_.replace(SelectionStart(), SelectionEnd() - SelectionStart(), allowed);
  caret_ = anchor_ = SelectionStart() + allowed.size();
  // characters_ and the caret are set before this, so TakeText() finds equal characters and leaves
  // the caret here instead of moving it to the end.
  text = Unicode::Encode(characters_);
  TellOfText();
}

void InputField::Erase(std::size_t from, std::size_t to) {
  characters_.erase(from, to - from);
  caret_ = anchor_ = from;
  text = Unicode::Encode(characters_);
  TellOfText();
}

void InputField::SetQuietly(std::string newText) {
  text = std::move(newText);
  TakeText();
}

void InputField::TellOfText() {
  // known_ is already up to date when the handlers run. If one of them changes `text` again, the
  // next TakeFields() finds that as a new change.
  if (TakeText()) Raise(onChange);
}

bool InputField::TakeText() {
  if (text == known_) return false;
  std::u32string now = Unicode::Decode(text);
  if (characterLimit > 0 && now.size() > static_cast<std::size_t>(characterLimit)) {
    now.resize(static_cast<std::size_t>(characterLimit));
    text = Unicode::Encode(now);
  }
  // If the text was changed by code, the caret goes to its end.
  if (now != characters_) caret_ = anchor_ = now.size();
  characters_ = std::move(now);
  known_ = text;
  caretSince_ = Clock::RealTime();
  ShowText();
  return true;
}

// Showing.

void InputField::ShowText() {
  if (!label) return;
  bool isHint = text.empty() && !isFocused_;
  std::u32string whole = characters_;
  if (!draft_.empty()) whole.replace(SelectionStart(), SelectionEnd() - SelectionStart(), draft_);
  std::string shown = draft_.empty() ? text : Unicode::Encode(whole);
  label->hasMarkup = false;
  // A password has one star for each character, not for each byte, so the places of the caret in
  // the label match those in characters_.
  label->text = isHint ? placeholder : kind == Kind::Password ? std::string(whole.size(), '*') : shown;
  label->color = isHint ? placeholderColor : textColor_;
  label->Redraw();
}

void InputField::DrawCaret(Widget::Corners& corners) {
  if (!isFocused_) return;
  // Has to be the font that the label itself draws with, because AddBlock() takes its picture from
  // the atlas of this font.
  Font& font = label->font ? *label->font : *Font::Default();
  for (std::size_t i = SelectionStart(); i < SelectionStart() + draft_.size(); i++) {
    Vector2 from = label->CaretPlace(i), to = label->CaretPlace(i + 1);
    if (to.y == from.y) Label::AddBlock(corners, {from.x, from.y, to.x - from.x, kDraftLine}, caretColor, font);
  }
  if (caret_ != anchor_ && draft_.empty()) {
    // The selection is drawn behind the letters, with a block for each character.
    Widget::Corners marks;
    for (std::size_t i = SelectionStart(); i < SelectionEnd(); i++) {
      Vector2 from = label->CaretPlace(i), to = label->CaretPlace(i + 1);
      if (to.y == from.y)
        Label::AddBlock(marks, {from.x, from.y, to.x - from.x, label->LineHeight()}, selectionColor, font);
    }
    corners.insert(corners.begin(), marks.begin(), marks.end());
  } else if (isCaretSeen_) {
    // The caret of a draft is counted from the start of the draft, which stands where the
    // selection began.
    Vector2 place = label->CaretPlace(draft_.empty() ? caret_ : SelectionStart() + draftCaret_);
    Label::AddBlock(corners, {place.x, place.y, kCaretWidth, label->LineHeight()}, caretColor, font);
  }
}

void InputField::TellWhereTyping() const {
  auto* root = label ? InterfaceRoot::Of(*label->object) : nullptr;
  if (!root || !root->Camera()) return;
  // Uses the start of the draft, so that the system's list of characters stays in place while the draft grows.
  Vector2 low = label->CaretPlace(SelectionStart());
  auto onScreen = [&](Vector2 point) {
    return root->Camera()->WorldToScreen(label->object->PointToWorld(Vector3(point))).XY();
  };
  // Two opposite corners of the caret are taken to the screen, and their difference gives its size
  // there.
  Vector2 from = onScreen(low), to = onScreen(low + Vector2{kCaretWidth, label->LineHeight()});
  Input::SetTypingPlace({from.x, from.y, to.x - from.x, to.y - from.y});
}

}  // namespace engine
