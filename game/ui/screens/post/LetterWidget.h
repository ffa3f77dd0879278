#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "schema/wire/Forward.h"

#include <memory>

// A letter, to be read or written. (The beginning of it.)
class LetterWidget final : public WidgetBaseEx {
 public:
  static constexpr std::string_view kID = "Letter Widget";

  void SetWriteMode() { engine::Pending("LetterWidget.SetWriteMode"); }
  void SetReadMode(std::int32_t /*letterNo*/, std::shared_ptr<Kivra::LetterDetail>) {
    engine::Pending("LetterWidget.SetReadMode");
  }
  void UpdateWriteButtonView() { engine::Pending("LetterWidget.UpdateWriteButtonView"); }
};
