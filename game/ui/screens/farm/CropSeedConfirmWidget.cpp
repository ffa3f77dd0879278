/*
 * Registers CropSeedConfirmWidget with the engine, with PopupBaseType1 as its base.
 */
#include "game/ui/screens/farm/CropSeedConfirmWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<CropSeedConfirmWidget, PopupBaseType1> declaredCropSeedConfirmWidget(
    "CropSeedConfirmWidget");
