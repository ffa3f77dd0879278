/*
 * Declares a popup that takes its subject through SetInfo, overloaded for fields, trees, livestock
 * and factory products.
 */
#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>

class FarmData;
class LivestockData;
class TreeData;

// How lucky the next harvest of something will be. (The beginning of it.)
class LuckyPointWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Lucky Point Widget";

  // The overloads differ only in the pointer's type, so a bare nullptr would be ambiguous: pass a
  // typed pointer.
  void SetInfo(std::shared_ptr<FarmData>) { engine::Pending("LuckyPointWidget.SetInfo"); }
  void SetInfo(std::shared_ptr<TreeData>) { engine::Pending("LuckyPointWidget.SetInfo"); }
  void SetInfo(std::shared_ptr<Kivra::FactoryProduct>) { engine::Pending("LuckyPointWidget.SetInfo"); }
  void SetInfo(std::shared_ptr<LivestockData>) { engine::Pending("LuckyPointWidget.SetInfo"); }
};
