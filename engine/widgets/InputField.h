#pragma once

#include "engine/math/Color.h"
#include "engine/platform/device/Input.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/widgets/Widget.h"

#include <algorithm>
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

class Label;

// A text that the player can type: touching it selects it, touching something else or submitting lets go of it. Its
// fields are plain: a change of the text or of the selection counts before the next stroke, or from the next frame on.
class InputField final : public Component {
 public:
  enum class ReturnKey { Submit, NewLine };
  enum class Kind { Text, Password, Number };  // a password is shown as stars; numbers take digits and a minus only

  std::string text;
  bool isSelected = false;
  // Shown while there is no text.
  std::string placeholder;
  // Where it is written; the first label at or below the object when none is given.
  Ref<Label> label;
  int characterLimit = 0;  // 0 for none
  ReturnKey onReturnKey = ReturnKey::Submit;
  Kind kind = Kind::Text;
  bool selectsAllOnFocus = true;
  engine::Color placeholderColor{0.5f, 0.5f, 0.5f, 1}, caretColor{0.2f, 0.2f, 0.2f, 1},
      selectionColor{1, 0.8f, 0.4f, 0.6f};

  // As if the player had found it there: onChange is not raised for it.
  void SetQuietly(std::string newText);

  // Both are raised with the field.
  Event onChange;
  Event onSubmit;
  void Submit();
  // Whose onSubmit or onChange is running.
  static InputField* Current();

  // Places between characters: the caret is at the end of what is selected.
  void SelectText(std::size_t from, std::size_t to);

  void OnPress(bool isPressed);
  void OnDrag(Vector2 step);
  void OnSelect(bool isNowSelected);

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 private:
  void Focus(bool isFocused);
  // Follows a change of text and isSelected.
  void TakeFields();
  void TakeStrokes();
  // What is being composed stands in the place of what is selected, until it is typed or dropped.
  void TakeDraft();
  void DropDraft();
  void Take(const Input::Stroke& stroke);
  void TakeCommand(Input::Key key);  // with the control key held
  void MoveCaret(std::size_t place, bool selects);
  void MoveCaretByLine(int lines, bool selects);
  std::size_t SelectionStart() const { return std::min(caret_, anchor_); }
  std::size_t SelectionEnd() const { return std::max(caret_, anchor_); }
  std::string SelectedText() const;
  // Puts characters in the place of what is selected.
  void Insert(std::u32string_view typed);
  void Erase(std::size_t from, std::size_t to);
  // Takes over a text that code has set; false if it is the same as before.
  bool TakeText();
  void TellOfText();
  void ShowText();
  void DrawCaret(Widget::Corners& corners);
  void TellWhereTyping() const;
  void Raise(const Event& event);

  std::u32string characters_;  // what the text says
  std::string known_;          // the text that they stand for
  // The label's own, taken when the field comes to life. A copy has it from its original, which may show the hint.
  engine::Color textColor_;
  bool hasTextColor_ = false;
  std::size_t caret_ = 0, anchor_ = 0;  // between them lies what is selected
  std::u32string draft_;
  std::size_t draftCaret_ = 0;
  bool isFocused_ = false, isCaretSeen_ = false;
  double caretSince_ = 0;
  std::shared_ptr<Widget::FillHook> hook_;
};

}  // namespace engine
