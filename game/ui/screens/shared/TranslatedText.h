#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
}

// Returns false if `translation` is empty or repeats the text, as translators do when they cannot translate it.
bool IsTranslation(const std::string& written, const std::string& translation);
// Tells the player if there is no translation, because the touch would seem to do nothing.
void TellIfUntranslated(const std::string& written, const std::string& translation);

// A text that another player has written. A touch on its button shows the text in the player's own language, and the
// next touch as it was written. While there is no translation, each touch requests one. The template names the label
// and the button, whose onClick is OnClickTranslate:
//
//   greeting->Set(preview->Greeting());
class TranslatedText final : public engine::Component {
 public:
  // Shows another text, as it was written.
  void Set(std::string written);
  // Does nothing while a request for a translation waits for its answer, or if the text is empty.
  void OnClickTranslate();
  bool IsTranslated() const { return isTranslated_; }
  const std::string& Shown() const { return isTranslated_ ? translation_ : written_; }

  void OnDisable() override;

  engine::Ref<engine::Label> label;
  engine::Ref<engine::SceneObject> button;  // may be empty; shown if there is something to translate
  Core::Action<> onShown;                   // called when the text has changed, to make room for it

 private:
  void Show(bool translated);

  std::string written_, translation_;
  bool isTranslated_ = false, isAsking_ = false;
  std::uint32_t asked_ = 0;  // number of the last request; older answers are ignored
};
