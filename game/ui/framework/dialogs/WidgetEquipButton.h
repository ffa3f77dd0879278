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

// The buttons of a dialog. The flags tell which of them are visible.
class WidgetEquipButton final : public EnumStatusDevice<WidgetButtonStatus> {
 public:
  engine::Button* Close() const { return _close.Get(); }
  engine::Button* Yes() const { return _yes.Get(); }
  engine::Button* No() const { return _no.Get(); }
  engine::Button* Ok() const { return _ok.Get(); }
  engine::Button* Cancel() const { return _cancel.Get(); }

  // Call this once the buttons are set.
  void Init();
  void Update_ButtonActive();

  engine::Ref<engine::Button> _close, _yes, _no, _ok, _cancel;
  std::int32_t flags = 0;  // the visible buttons, from the template

 private:
  std::vector<engine::Ref<engine::SceneObject>> _buttons;
};
