#include "game/ui/framework/dialogs/CrystalUseConfirmWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<CrystalUseConfirmWidget> declared("CrystalUseConfirmWidget");

void CrystalUseConfirmWidget::SetOnClickHandler(std::function<void()>) {
  engine::Pending("CrystalUseConfirmWidget.SetOnClickHandler");
}
