/*
 * Finds the link under the last touched point of a label, logs it and opens it; an empty result
 * ends the call.
 */
#include "game/ui/screens/shared/TouchedLink.h"

#include "engine/platform/device/Window.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/foundation/Debug.h"

void OpenTouchedLink(const engine::Label& label) {
  std::string link = label.LinkAt(engine::InterfaceInput::LastHitPoint());
  if (link.empty()) return;
  DCon::Log("Clicked URL: {}", link);
  engine::Window::OpenPage(link);
}
