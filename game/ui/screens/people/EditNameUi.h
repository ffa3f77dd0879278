#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class InputField;
class SceneObject;
}  // namespace engine
class TButtonEnabler;

// The panel on the player's own profile in which they type a new name. The profile checks the name. This class only
// disables the button while the input is empty or is the present name.
class EditNameUi {
 public:
  void Open();
  void Close();
  void UpdateConfirmButton();

  engine::Ref<engine::SceneObject> _go;
  engine::Ref<engine::InputField> _uiInput;
  engine::Ref<TButtonEnabler> _confirmButtonEnabler;

 private:
  void CheckAndInitialize();

  bool _hasInitialized = false;
};
