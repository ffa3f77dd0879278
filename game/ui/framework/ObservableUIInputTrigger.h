#pragma once

#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"

#include <optional>
#include <string>

namespace engine {
class InputField;
}

// Streams of an input field's text: whenever the player changes it, and when they submit it.
class ObservableUIInputTrigger final : public engine::Component {
 public:
  engine::Observable<std::string> OnSubmitAsObservable(engine::InputField* field);
  engine::Observable<std::string> OnChangeAsObservable(engine::InputField* field);
  void Submit();
  void Change();

  void OnDestroy() override { RaiseOnCompletedOnDestroy(); }
  void RaiseOnCompletedOnDestroy();

  std::optional<engine::Stream<std::string>> onChange, onSubmit;
  engine::Ref<engine::InputField> input;
};
