/*
 * Turns an input field's submit and change events into streams of its text. Asking for a stream
 * remembers the field and hooks a named handler to its event; the handler then reads the text from
 * the field and sends it.
 */
#include "game/ui/framework/ObservableUIInputTrigger.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"

static const engine::Declares<ObservableUIInputTrigger> declaredObservableUIInputTrigger(
    "ObservableUIInputTrigger", [](auto& type) {
      type.Operation("Submit", &ObservableUIInputTrigger::Submit);
      type.Operation("Change", &ObservableUIInputTrigger::Change);
    });

engine::Observable<std::string> ObservableUIInputTrigger::OnSubmitAsObservable(engine::InputField* field) {
  if (!field) return engine::Observable<std::string>::Empty();
  input = field;
  // The handler is added together with the stream, so several subscribers share one handler and
  // one event sends the text once.
  if (!onSubmit) {
    onSubmit.emplace();
    field->onSubmit.Add(this, "Submit");
  }
  return *onSubmit;
}

engine::Observable<std::string> ObservableUIInputTrigger::OnChangeAsObservable(engine::InputField* field) {
  if (!field) return engine::Observable<std::string>::Empty();
  input = field;
  if (!onChange) {
    onChange.emplace();
    field->onChange.Add(this, "Change");
  }
  return *onChange;
}

void ObservableUIInputTrigger::Submit() {
  // The event brings no text, so it is read from the field at this moment.
  if (onSubmit && input) onSubmit->Send(input->text);
}

void ObservableUIInputTrigger::Change() {
  if (onChange && input) onChange->Send(input->text);
}

void ObservableUIInputTrigger::RaiseOnCompletedOnDestroy() {
  if (onChange) onChange->Complete();
  if (onSubmit) onSubmit->Complete();
}
