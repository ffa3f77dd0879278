/*
 * Reveals the label's text by raising its visibleCharacters as real time passes, where -1 shows
 * the whole text. ResetToBeginning() finds the label and starts the count, Update() spends due_ on
 * letters, and Finish() ends the run and raises onFinished. Disabling also shows the whole text,
 * but raises nothing.
 */
#include "engine/widgets/Typewriter.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"

#include <string_view>

namespace engine {
namespace {

constexpr std::u32string_view kShortRest = U",;:、，；：", kLongRest = U".!?。．！？…";

}  // namespace

static const Declares<Typewriter> declaredTypewriter("Typewriter", [](auto& type) {
  type.Field("charactersPerSecond", &Typewriter::charactersPerSecond);
  type.Field("pause", &Typewriter::pause);
  type.Field("onFinished", &Typewriter::onFinished);
  type.Operation("ResetToBeginning", &Typewriter::ResetToBeginning);
  type.Operation("Finish", &Typewriter::Finish);
});

void Typewriter::OnEnable() { ResetToBeginning(); }

void Typewriter::OnDisable() {
  if (label_) label_->visibleCharacters = -1;
  isActive_ = false;
}

void Typewriter::ResetToBeginning() {
  label_ = GetComponent<Label>();
  if (!label_) return;
  label_->visibleCharacters = 0;
  isActive_ = true;
  due_ = 0;
}

void Typewriter::Finish() {
  if (!isActive_) return;
  // Cleared before the event, so that a handler can call Finish() without raising it again, or
  // start a new run that stays active.
  isActive_ = false;
  if (label_) label_->visibleCharacters = -1;
  onFinished.Raise(Ref<Component>(this));
}

void Typewriter::Update() {
  if (!isActive_ || !label_) return;
  if (charactersPerSecond <= 0) return Finish();
  due_ += Clock::UnscaledDeltaTime() * charactersPerSecond;
  auto count = static_cast<int>(label_->CharacterCount());
  while (due_ >= 1 && label_->visibleCharacters < count) {
    char32_t written = label_->CharacterAt(static_cast<std::size_t>(*label_->visibleCharacters));
    label_->visibleCharacters = label_->visibleCharacters + 1;
    due_--;
    float rest = kLongRest.find(written) != kLongRest.npos     ? 2 * pause
                 : kShortRest.find(written) != kShortRest.npos ? pause
                                                               : 0;
    // At 20 characters per second and a pause of 0.25, a comma takes 5 from due_ and a full stop
    // 10. The loop then stops until time has made up for it.
    due_ -= rest * charactersPerSecond;
  }
  // An empty text finishes at the first update, and a rest after the last letter does not delay
  // the end.
  if (label_->visibleCharacters >= count) Finish();
}

}  // namespace engine
