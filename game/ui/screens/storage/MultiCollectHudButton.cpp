/*
 * Keeps a HUD button for collecting in step with the player's data. While the button is enabled,
 * each change of the matching storage leads to UpdateView, which sets the timer, the ticket count
 * and the gauge together. When the timer runs out, the side menu is asked to update its icons.
 */
#include "game/ui/screens/storage/MultiCollectHudButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/events/MultiCollectData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/views/TTimer.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/parts/MainHUDLSideMenu.h"
#include "schema/design/Ticket.h"

static const engine::Declares<MultiCollectHudButton> declaredMultiCollectHudButton(
    "MultiCollectHudButton", [](auto& type) {
      type.Field("collectType", &MultiCollectHudButton::collectType);
      type.Operation("OnTimeout", &MultiCollectHudButton::OnTimeout);
    });

// Every type other than FarmCrop uses the store of goods. The player's data must be loaded, which
// OnEnable checks before it calls this.
static StorageStuffData& StorageOfCollected(Kivra::Blueprint::MultiCollectType type) {
  return *(type == Kivra::Blueprint::MultiCollectType::FarmCrop ? Me().Seed : Me().Stuff);
}

void MultiCollectHudButton::Awake() {
  object->At<TTimer>("Time")->funcStringFormat = [](double seconds) {
    return StringUtil::GetShortTimeSpanString(engine::TimeSpan::FromSeconds(seconds), true, true);
  };
}

void MultiCollectHudButton::OnEnable() {
  if (!HUDSupport::HasData()) return;
  // The subscription ends when the button is disabled and is made anew on enabling, so repeated
  // switching does not pile up handlers.
  StorageOfCollected(collectType).ChangedAt.Subscribe([this] { UpdateView(); }).EndWhenDisabled(this);
}

void MultiCollectHudButton::UpdateView() {
  const MultiCollectData& rights = *Me().MultiCollects;
  // The timer is only started if time is left: otherwise it would fire at once and cause this update again without end.
  auto* timer = object->At<TTimer>("Time");
  // The right to collect is stored as the time at which it ends, so it is compared with the
  // server's time; an end that equals the present moment already counts as over.
  timer->object->SetActive(rights.Get(collectType) > ServerNow());
  if (timer->object->IsActiveSelf()) timer->StartTimer(rights.Get(collectType), false);
  object->At<engine::Label>("Count")->text = ToNumberString(rights.HasTicketCount(collectType));

  const StorageStuffData& storage = StorageOfCollected(collectType);
  // The gauge takes a share from 0 to 1: 30 goods in a store for 120 fill 0.25 of it. A capacity
  // of 0 gives an empty gauge instead of a division by zero.
  object->At<engine::Sprite>("FG")->fillAmount =
      storage.Capacity() > 0 ? static_cast<float>(storage.TotalCount()) / static_cast<float>(storage.Capacity()) : 0;
}

void MultiCollectHudButton::OnTimeout() { GetComponentInParent<MainHUDLSideMenu>(true)->UpdateCollectIcons(); }
