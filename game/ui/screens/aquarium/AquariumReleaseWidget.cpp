/*
 * Shows one fish and sends the request that releases it. The opener sets targetFish and habitat
 * before it shows the view. OnClickRelease locks the aquarium's data, and the answer clears the
 * fish, refreshes the list of the tanks and closes the view.
 */
#include "game/ui/screens/aquarium/AquariumReleaseWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/aquarium/AquariumSlot.h"
#include "game/ui/screens/aquarium/AquariumWidget.h"
#include "schema/wire/Fish.h"

static const engine::Declares<AquariumReleaseWidget, PopupBaseType1> declaredAquariumReleaseWidget(
    "AquariumReleaseWidget", [](auto& type) {
      type.Operation("OnClickRelease", &AquariumReleaseWidget::OnClickRelease);
      type.Operation("OnClickExpandClose", &AquariumReleaseWidget::OnClickExpandClose);
      type.Operation("OnNavigateBack", &AquariumReleaseWidget::OnClickExpandClose);
    });

void AquariumReleaseWidget::Start() { SetupViewTransform(object->At("ReleaseView")); }

void AquariumReleaseWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), engine::Guarded(this, [this] { Hide(); }), true);
}

void AquariumReleaseWidget::OnUpdateView() {
  // There is no fish before the first use and after a release; the card then keeps what it showed
  // last.
  if (!targetFish) return;
  AquariumSlot::ShowHabitat(*viewTransform, habitat);
  AquariumSlot::ShowFish(*viewTransform, *targetFish);
}

void AquariumReleaseWidget::OnClickRelease() {
  // The lock prevents a second release: the fish is shown until the answer has come.
  auto aquarium = DataManager::Instance().GetBuilding<AquariumData>();
  // TryLock stands last in the condition, so the lock is not taken when there is no fish to
  // release.
  if (!targetFish || !aquarium || !aquarium->TryLock()) return;
  auto released = GOAction<>::New(object)->OnLive([this] {
    targetFish = nullptr;  // the button can still be touched while the view closes
    if (auto* tanks = WidgetManager::Instance().Get<AquariumWidget>()) tanks->RefreshView();
    Hide();
  });
  NetworkHelper::SendAquariumFishSell(targetFish->FishNo(), targetFish->FishRef(), released)->Unlock(aquarium);
}

void AquariumReleaseWidget::OnClickExpandClose() {
  // The buttons work only once the view has expanded, while the backscreen calls Hide without this
  // check.
  if (IsExpanded()) Hide();
}
