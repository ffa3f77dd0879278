#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "schema/wire/Forward.h"

#include <memory>

struct StorageCellData;

// A parcel, to be emptied or packed. (The beginning of it.)
class PackageWidget final : public WidgetBaseEx {
 public:
  static constexpr std::string_view kID = "Package Widget";

  // The player is back from the storage, with what goes into the parcel or with nothing new.
  void EnableView(std::shared_ptr<StorageCellData>) { engine::Pending("PackageWidget.EnableView"); }
  void SetWriteMode() { engine::Pending("PackageWidget.SetWriteMode"); }
  void SetReadMode(std::int32_t /*packageNo*/, std::shared_ptr<Kivra::PackageDetail>) {
    engine::Pending("PackageWidget.SetReadMode");
  }
};
