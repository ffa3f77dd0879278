/*
 * Shows the number of tickets on a button and opens a tooltip when the button is held. A press
 * starts the timer, Update() adds the frame times and opens the tooltip after more than 0.3
 * seconds, and a release ends the hold and closes it.
 */
#include "game/ui/screens/storage/StorageTicketChooseButton.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/ActionTooltips.h"
#include "schema/design/Ticket.h"

static const engine::Declares<StorageTicketChooseButton, ItemChooseButton> declaredStorageTicketChooseButton(
    "StorageTicketChooseButton");

static constexpr float kHoldForTooltip = 0.3f;

static std::int32_t CountOwnTickets(std::int32_t ticketID) { return Me().Ticket->GetCount(ticketID); }

void StorageTicketChooseButton::Update() {
  // The timer rests once the tooltip is open. If ShowToolTip() refuses, the flag stays false and
  // the next frame tries again while the hold lasts.
  if (isPressed && !isShowTooltip) {
    timeDelta += engine::Clock::DeltaTime();
    if (timeDelta > kHoldForTooltip) ShowToolTip();
  }
  ItemChooseButton::Update();
}

void StorageTicketChooseButton::SetupStuffItem(const Kivra::Blueprint::Ticket& ticketRef) {
  SetupQty1(ticketRef, CountOwnTickets(ticketRef.ID()));
}

void StorageTicketChooseButton::SetupQty1(const Kivra::Blueprint::Ticket& ticketRef, std::int32_t qty) {
  ticketRefID = ticketRef.ID();
  ShowItem(ResourceHelper::GetItemIconTextureByName(ticketRef.Name()), qty);
  UpdateState();
}

void StorageTicketChooseButton::UpdateQty1InProgress(std::int32_t ticketID) {
  UpdateQty1Value(CountOwnTickets(ticketID));
}

void StorageTicketChooseButton::SetStorageCount(std::int32_t ticketID) { ShowStorageCount(CountOwnTickets(ticketID)); }

void StorageTicketChooseButton::UpdateButtonFrame() {
  ItemChooseButton::UpdateButtonFrame();
  // Ends the timing of a hold that is under way.
  isPressed = false;
}

void StorageTicketChooseButton::OnItemPress() {
  ItemChooseButton::OnItemPress();
  isPressed = true;
  // Without this, two short presses of 0.2 seconds would add up and open the tooltip.
  timeDelta = 0;
}

void StorageTicketChooseButton::OnItemRelease() {
  isPressed = false;
  HideToolTip();
  ItemChooseButton::OnItemRelease();
}

void StorageTicketChooseButton::ShowToolTip() {
  if (ticketRefID == 0 || UIManager::Instance().IsCinematicMode()) return;
  // Set before Show(), so a tooltip that fails to open is not requested again each frame.
  isShowTooltip = true;
  auto* tooltip = WidgetManager::Instance().Show<TooltipFieldPetFeedButton>();
  if (tooltip) tooltip->UpdateView(object, ticketRefID);
}

void StorageTicketChooseButton::HideToolTip() {
  // Clears the flag while reading it, so a second call does nothing and a button that opened no
  // tooltip closes none.
  if (std::exchange(isShowTooltip, false)) WidgetManager::Instance().Hide(TooltipFieldPetFeedButton::kID);
}
