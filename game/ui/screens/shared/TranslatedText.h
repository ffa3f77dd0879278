#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
}

// Whoever cannot translate a text answers with the text itself.
bool IsTranslation(const std::string& written, const std::string& translation);
// The player is told, for nothing seems to happen.
void TellIfUntranslated(const std::string& written, const std::string& translation);

// What another player has written. A touch on its button shows it in the player's own language, the next one as it was
// written; while there is no translation, each touch asks for one. The template names the label and the button, whose
// onClick is OnClickTranslate:
//
//   greeting->Set(preview->Greeting());
class TranslatedText final : public engine::Component {
 public:
  // Another text: as it was written, and not translated yet.
  void Set(std::string written);
  // Nothing happens while the translation is on its way, nor for an empty text.
  void OnClickTranslate();
  bool IsTranslated() const { return isTranslated_; }
  const std::string& Shown() const { return isTranslated_ ? translation_ : written_; }

  void OnDisable() override;

  engine::Ref<engine::Label> label;
  engine::Ref<engine::SceneObject> button;  // may be missing; is seen when there is something to translate
  Core::Action<> onShown;                   // for whoever has to make room for the other text

 private:
  void Show(bool translated);

  std::string written_, translation_;
  bool isTranslated_ = false, isAsking_ = false;
  std::uint32_t asked_ = 0;  // counts up, so that an old text's translation finds nobody
};
