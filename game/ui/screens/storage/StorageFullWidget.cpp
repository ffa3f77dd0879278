#include "game/ui/screens/storage/StorageFullWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<StorageFullWidget, PopupBaseType1> declaredStorageFullWidget("StorageFullWidget");
