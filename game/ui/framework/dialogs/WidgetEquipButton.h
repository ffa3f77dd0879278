#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/EnumStatusDevice.h"

#include <cstdint>
#include <vector>

namespace engine {
class Button;
class SceneObject;
}  // namespace engine

enum class WidgetButtonStatus : std::int32_t { None = 0, Close = 1, Yes = 2, No = 4, OK = 8, Cancel = 16 };

// The buttons that a dialog can have. Its flags say which of them it shows.
class WidgetEquipButton final : public EnumStatusDevice<WidgetButtonStatus> {
 public:
  engine::Button* Close() const { return _close.Get(); }
  engine::Button* Yes() const { return _yes.Get(); }
  engine::Button* No() const { return _no.Get(); }
  engine::Button* Ok() const { return _ok.Get(); }
  engine::Button* Cancel() const { return _cancel.Get(); }

  // Once the buttons are known.
  void Init();
  void Update_ButtonActive();

  engine::Ref<engine::Button> _close, _yes, _no, _ok, _cancel;
  std::int32_t flags = 0;  // those that the template gives it

 private:
  std::vector<engine::Ref<engine::SceneObject>> _buttons;
};
