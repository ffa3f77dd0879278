/*
 * Supplies MaterialsWidget with the materials, lock and request for opening a site. The base calls
 * Send after it has taken the lock, and the request's callback releases it.
 */
#include "game/ui/screens/facility/SiteWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/town/SiteData.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/LevelRequests.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"

static const engine::Declares<SiteWidget, MaterialsWidget> declaredSiteWidget("SiteWidget");

SiteWidget::SiteWidget() : MaterialsWidget("Expand", Kivra::Blueprint::ChanceShopAction::SiteOpen) {}

MaterialList SiteWidget::Materials() const { return MaterialList::Of(*siteData->SiteRef); }
std::shared_ptr<LockableBase> SiteWidget::Lockable() const { return siteData; }

void SiteWidget::OnUpdateView() {
  UpdateAllItemCount();
  // Tied to whileShown and not to the widget, because OnUpdateView subscribes anew when it runs
  // again.
  siteData->Lock.Subscribe([this](bool) { UpdateAvailability(); }).EndWith(whileShown);
}

void SiteWidget::Send() {
  // Registered with OnAlways, so that a failed request does not leave the site locked.
  auto unlock = [guard = NetworkHelper::Guard(Lockable())] { guard.Release(); };
  NetworkHelper::SendSiteOpen(siteData->SlotId, GOAction<>::New()->OnAlways(unlock));
}
