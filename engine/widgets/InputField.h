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

// A text that the player can type. Touching the field selects it; touching something else or submitting with the Return
// key deselects it. Code may change `text` and `isSelected` at any time: the change takes effect before the next key
// stroke, or in the next frame.
class InputField final : public Component {
 public:
  enum class ReturnKey { Submit, NewLine };
  enum class Kind { Text, Password, Number };  // Password shows stars; Number takes digits and a minus only

  std::string text;
  bool isSelected = false;
  // Shown while the text is empty and the field is not selected.
  std::string placeholder;
  // The label that shows the text. If empty, the first label on the object or below it is used.
  Ref<Label> label;
  int characterLimit = 0;  // 0 for no limit
  ReturnKey onReturnKey = ReturnKey::Submit;
  Kind kind = Kind::Text;
  bool selectsAllOnFocus = true;
  engine::Color placeholderColor{0.5f, 0.5f, 0.5f, 1}, caretColor{0.2f, 0.2f, 0.2f, 1},
      selectionColor{1, 0.8f, 0.4f, 0.6f};

  // Sets the text without raising onChange.
  void SetQuietly(std::string newText);

  // Both are raised with the field as the argument.
  Event onChange;
  Event onSubmit;
  void Submit();
  // Returns the field whose onSubmit or onChange is running, or nullptr.
  static InputField* Current();

  // Selects the characters between two positions. The caret is at `to`.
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
  // TakeFields() takes over what code has changed in `text` and `isSelected`.
  void TakeFields();
  void TakeStrokes();
  // The draft is text that the player is still composing, as for Chinese. It is shown in place of the selection until
  // it is typed or dropped.
  void TakeDraft();
  void DropDraft();
  void Take(const Input::Stroke& stroke);
  void TakeCommand(Input::Key key);  // called while the control key is held
  void MoveCaret(std::size_t place, bool selects);
  void MoveCaretByLine(int lines, bool selects);
  std::size_t SelectionStart() const { return std::min(caret_, anchor_); }
  std::size_t SelectionEnd() const { return std::max(caret_, anchor_); }
  std::string SelectedText() const;
  // Insert() replaces the selection with the typed characters.
  void Insert(std::u32string_view typed);
  void Erase(std::size_t from, std::size_t to);
  // TakeText() takes over a change of `text`. Returns false if there is none.
  bool TakeText();
  void TellOfText();
  void ShowText();
  void DrawCaret(Widget::Corners& corners);
  void TellWhereTyping() const;
  void Raise(const Event& event);

  std::u32string characters_;  // the characters of the text
  std::string known_;          // the text that characters_ was made from
  // The label's own colour, read when the field awakes. A copied field keeps the value of its original, because the
  // copied label may just have the placeholder's colour.
  engine::Color textColor_;
  bool hasTextColor_ = false;
  std::size_t caret_ = 0, anchor_ = 0;  // the selection lies between the two
  std::u32string draft_;
  std::size_t draftCaret_ = 0;
  bool isFocused_ = false, isCaretSeen_ = false;
  double caretSince_ = 0;
  std::shared_ptr<Widget::FillHook> hook_;
};

}  // namespace engine
