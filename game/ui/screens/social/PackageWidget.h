#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "schema/wire/Forward.h"

#include <memory>

// A parcel, to be emptied or packed. (The beginning of it.)
class PackageWidget final : public WidgetBaseEx {
 public:
  void SetReadMode(std::int32_t /*packageNo*/, std::shared_ptr<Kivra::PackageDetail>) {
    engine::Pending("PackageWidget.SetReadMode");
  }
};
