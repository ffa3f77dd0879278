#include "game/ui/screens/masters/PlayerAddEnergyContentSelectWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/MyEnergyData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/ShopRequests.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "schema/design/Level.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Energy.h"

#include <algorithm>

static const engine::Declares<PlayerAddEnergyContentSelectWidget, ContentSelectWidget>
    declaredPlayerAddEnergyContentSelectWidget("PlayerAddEnergyContentSelectWidget");

// Sends the request and stores the player's new energy, which SendAvatarEnergyFeedReq() leaves to its caller. The
// energy is stored even if the screen has closed.
static NetworkHelper::Context EatForEnergy(std::int32_t food) {
  auto request = NetworkHelper::SendAvatarEnergyFeedReq(food, 1);
  return request->OnSuccess([request, energy = Me().EnergyInfo] {
    auto ack = std::dynamic_pointer_cast<Kivra::AvatarEnergyFeedAck>(request->Payload);
    if (!ack || !ack->EnergyInfo()) return;
    energy->MyEnergy = ack->EnergyInfo();
    energy->EnergyChangedAt.Touch();
  });
}

std::int32_t PlayerAddEnergyContentSelectWidget::GetMaxEnergy() {
  std::int32_t most = 0;
  for (const auto& [id, band] : Designs().UserEnergy->Records()) {
    most = std::max<std::int32_t>(most, band->Max());
  }
  return most;
}

void PlayerAddEnergyContentSelectWidget::SetPanelPos(float x, float y, float z) { object->SetLocalPosition({x, y, z}); }

std::vector<ContentSelectWidget::Cell> PlayerAddEnergyContentSelectWidget::ListItems() const {
  return ListFoods([](const auto& stuff) { return stuff.EatEnergy(); });
}

void PlayerAddEnergyContentSelectWidget::OnSelectChanged(const Cell& cell) {
  const auto& energy = Me().EnergyInfo->MyEnergy;
  std::int32_t room = GetMaxEnergy() - (energy ? std::max(energy->Energy(), 0) : 0);
  if (room <= 0) return MasterScreens::Hint("Master_AddSupplyButSupplyMaxTips");
  Mark(cell);
  Eat(cell, room, [this, screen = engine::Ref(object), food = cell->stuff->ID()] {
    // Covers the screen until the answer arrives, because only then is it known whether any food is left.
    EatForEnergy(food)->Releasing(CoverScreen(kID))->OnSuccess(screen, [this] { UpdateView(false); });
  });
}
