#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class InputField;
class SceneObject;
}  // namespace engine
class TButtonEnabler;

// The panel on the player's own profile into which they type another name. Whether the name will do is the profile's
// business; here the button only waits for one that is not the present one.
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
