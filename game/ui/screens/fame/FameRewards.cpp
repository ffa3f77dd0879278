/*
 * Collects what a tier of fame pays, deals it out to the children of a list, and handles leaving
 * the fame pop-ups.
 */
#include "game/ui/screens/fame/FameRewards.h"

#include "engine/scene/SceneObject.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/design/Billing.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Common.h"

#include <algorithm>

FameRewards::FameRewards(const Kivra::Blueprint::Fame& tier) {
  for (const auto& ticket : tier.RewardTicket()) {
    tickets.push_back({TItemType::Ticket, ticket->ItemRef(), ticket->Count()});
  }
  for (const auto& [no, bonus] : Designs().FamePaymentBonus->Records()) {
    // The bonus table is searched by tier and the first match counts; with none, bonusPercent
    // stays 0, which means no bonus.
    if (bonus->Fame() != tier.ID()) continue;
    bonusPercent = bonus->Percent();
    break;
  }
}

std::shared_ptr<engine::Texture> FameRewards::BonusPicture() {
  return ResourceHelper::GetItemIconTextureByName("BuffIcon_CrystalBuy_N");
}

int FameRewards::ShowIn(engine::SceneObject& list, const ShowTicket& showTicket, const ShowBonus& showBonus) const {
  int shown = 0;
  auto ticket = tickets.begin();
  bool isBonusDue = bonusPercent != 0;
  for (engine::SceneObject* child : list.Children()) {
    // Tickets come before the bonus. With 2 tickets, a bonus and 5 children, the third child gets
    // the bonus, the last two are hidden and the result is 3. Rewards beyond the last child are
    // not shown.
    bool isTicket = ticket != tickets.end(), isShown = isTicket || isBonusDue;
    child->SetActive(isShown);
    if (!isShown) continue;
    shown++;
    if (isTicket) {
      showTicket(child, *ticket++);
    } else {
      showBonus(child, bonusPercent);
      isBonusDue = false;
    }
  }
  return shown;
}

void LeaveFameUnlessOver(std::initializer_list<std::string_view> screens) {
  bool isOver = std::ranges::any_of(screens, [](auto id) { return WidgetManager::Instance().IsActive(id); });
  if (!isOver) UIManager::Instance().ChangeToBasicState();
}
