/*
 * Declares the screen that opens a site, leaving buttons and drawing to its base class.
 */
#pragma once

#include "game/ui/screens/facility/MaterialsWidget.h"

class SiteData;

// Opens a piece of wild land.
class SiteWidget final : public MaterialsWidget {
 public:
  static constexpr std::string_view kID = "Site Widget";

  SiteWidget();
  void OnUpdateView() override;

  // Has to be set before the base asks for materials or the lock.
  std::shared_ptr<SiteData> siteData;

 private:
  MaterialList Materials() const override;
  std::shared_ptr<LockableBase> Lockable() const override;
  void Send() override;
};
