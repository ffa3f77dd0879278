/*
 * Applies the server's changes to the player's progress in timed events. Most jobs look up an
 * entry by its reference in one of the player's lists, then overwrite its values with those from
 * the change. The kinds of change that may start an entry use FindOrAdd, the others use FindBy and
 * skip what they don't find. The jobs differ in how they report the result: some refresh the event
 * data and screens, the limited items only get a new time of change, and the lucky bag sends news
 * without storing anything.
 */
#include "game/jobs/events/EventProgressJobs.h"

#include "game/data/DataManager.h"
#include "game/data/events/LuckyBagNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/Lists.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/LuckyBag.h"
#include "schema/wire/WorldActionEvent.h"

namespace Jobs {

engine::Routine ApplyGoalItemEventChange(Changes<Kivra::GoalItemEventChangeBase> changes) {
  using Event = Kivra::AvatarGoalItemEvent;
  auto& events = Me().AvatarGoalItemEventList;
  for (const auto& change : changes) {
    if (const auto& add = change->GoalItemEventChangeAdd()) {
      // FindOrAdd needs both the getter and the setter of the reference: one to search, the other
      // to mark a new entry. An add for a known item overwrites its values instead of making a
      // second entry.
      auto event = FindOrAdd(events, &Event::SaleItemRef, &Event::SetSaleItemRef, add->SaleItemRef());
      event->SetRewardStep(add->RewardStep());
      event->SetActionValue(add->ActionValue());
    } else if (const auto& action = change->GoalItemEventChangeAction()) {
      // Progress for an item without an entry is dropped, since only an add may create one.
      if (auto event = FindBy(events, &Event::SaleItemRef, action->SaleItemRef()))
        event->SetActionValue(action->ActionValue());
    } else if (const auto& remove = change->GoalItemEventChangeRemove()) {
      RemoveBy(events, &Event::SaleItemRef, remove->SaleItemRef());
    } else if (const auto& reward = change->GoalItemEventChangeReward()) {
      if (auto event = FindBy(events, &Event::SaleItemRef, reward->SaleItemRef()))
        event->SetRewardStep(reward->RewardStep());
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyGoalAchieveEventChange(Changes<Kivra::GoalAchieveEventChangeBase> changes) {
  using Event = Kivra::AvatarGoalAchieveEvent;
  auto& events = Me().AvatarGoalAchieveEventList;
  for (const auto& change : changes) {
    if (const auto& reset = change->GoalAchieveEventChangeReset()) {
      // A reset also serves as the start of an event the player has no entry for yet.
      auto event =
          FindOrAdd(events, &Event::GoalAchieveEventRef, &Event::SetGoalAchieveEventRef, reset->GoalAchieveEventRef());
      event->SetRewardStep(reset->RewardStep());
      event->SetActionValue(reset->ActionValue());
      // Only a reset sets the end time. Actions and rewards leave it as it is.
      event->SetExpireAt(reset->ExpireAt());
    } else if (const auto& action = change->GoalAchieveEventChangeAction()) {
      if (auto event = FindBy(events, &Event::GoalAchieveEventRef, action->GoalAchieveEventRef()))
        event->SetActionValue(action->ActionValue());
    } else if (const auto& reward = change->GoalAchieveEventChangeReward()) {
      if (auto event = FindBy(events, &Event::GoalAchieveEventRef, reward->GoalAchieveEventRef()))
        event->SetRewardStep(reward->RewardStep());
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplySpecialItemEventChange(Changes<Kivra::SpecialItemEventChangeBase> changes) {
  using Slot = Kivra::AvatarSpecialItemEventSlot;
  using Event = Kivra::AvatarSpecialItemEvent;
  auto& events = Me().AvatarSpecialItemEventList;
  for (const auto& change : changes) {
    if (const auto& add = change->SpecialItemEventChangeAdd()) {
      auto event =
          FindOrAdd(events, &Event::SpecialItemEventRef, &Event::SetSpecialItemEventRef, add->SpecialItemEventRef());
      // The counts are kept on two levels, first by event and then by slot, and either may be
      // created here. The count is the new total and isn't added up: a change with 2 followed by
      // one with 3 leaves 3, not 5.
      FindOrAdd(event->SlotList(), &Slot::Slot, &Slot::SetSlot, add->Slot())->SetBuyCount(add->BuyCount());
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyPaymentFirstEventChanges(Changes<Kivra::PaymentFirstEventChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& state = change->PaymentFirstEventChangeState()) {
      // If the list holds several states, the last one stays.
      Me().PaymentFirst = state->PaymentFirst();
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyPeriodItemEventChange(Changes<Kivra::PeriodItemEventChangeBase> changes) {
  using Event = Kivra::AvatarPeriodItemEvent;
  auto& events = Me().AvatarPeriodItemEventList;
  for (const auto& change : changes) {
    if (const auto& add = change->PeriodItemEventChangeAdd()) {
      const auto& told = add->AvatarPeriodItemEvent();
      // Without the progress there is no reference to look up, so the change is skipped.
      if (!told) continue;
      auto event = FindOrAdd(events, &Event::SaleItemRef, &Event::SetSaleItemRef, told->SaleItemRef());
      event->SetLastRewardTurn(told->LastRewardTurn());
      event->SetTurnStartAt(told->TurnStartAt());
    } else if (const auto& reward = change->PeriodItemEventChangeReward()) {
      // A reward only moves the last rewarded turn. The start of the turn stays as the add has set
      // it.
      if (auto event = FindBy(events, &Event::SaleItemRef, reward->SaleItemRef()))
        event->SetLastRewardTurn(reward->LastRewardTurn());
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyWorldActionEventChanges(Changes<Kivra::WorldActionEventChangeBase> changes) {
  auto event = Me().AvatarWorldActionEvent;
  // There is a single event of this kind and no change creates it. Without it the whole list is
  // ignored.
  if (!event) co_return;
  for (const auto& change : changes) {
    if (const auto& reward = change->WorldActionEventChangeReward()) {
      event->SetRewardStep(reward->RewardStep());
      event->SetRewardRank(reward->RewardRank());
      event->SetRewardGoal(reward->RewardGoal());
    } else if (const auto& score = change->WorldActionEventChangeScore()) {
      // The score is kept in 32 bits, so it has to fit into that range.
      event->SetMyScore(static_cast<std::int32_t>(score->MyScore()));
    }
  }
  co_return;
}

engine::Routine ApplyLimitedItemEventChanges(Changes<Kivra::LimitedItemEventChangeBase> changes) {
  using Event = Kivra::AvatarLimitedItemEvent;
  auto& events = Me().AvatarLimitedItemEventList;
  for (const auto& change : changes) {
    if (const auto& collect = change->LimitedItemEventChangeCollect()) {
      auto event = FindOrAdd(events, &Event::SaleItemRef, &Event::SetSaleItemRef, collect->SaleItemRef());
      // The player's own count belongs to the progress, which is created on the first purchase
      // told.
      event->SetBuyCount(collect->BuyCount());
    } else if (const auto& total = change->LimitedItemEventChangeTotal()) {
      // The total belongs to the offer and not to the player's progress, hence the other list. The
      // sale item reference of the change is matched with the event reference of the offer.
      // Unknown offers are skipped.
      auto offer =
          FindBy(Me().LimitedItemEventList, &Kivra::LimitedItemEvent::LimitedItemEventRef, total->SaleItemRef());
      if (offer) offer->SetTotalBuyCount(total->TotalBuyCount());
    }
  }
  // Marks the limited items as changed once for the whole list, even if no entry matched.
  Me().LimitedItemsChangedAt.Touch();
  co_return;
}

engine::Routine ApplyLuckyBagEventChanges(Changes<Kivra::LuckyBagEventChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& collect = change->LuckyBagEventChangeCollect()) {
      // Finds the event first and then the set within it. If the event is unknown, the set is null
      // as well.
      auto event = FindBy(Me().LuckyBagEventList, &Kivra::LuckyBagEvent::LuckyBagEventRef, collect->SaleItemRef());
      auto set = event ? FindBy(event->SetList(), &Kivra::LuckyBagEventSet::LuckyBagEventSetRef,
                                collect->LuckyBagEventSetRef())
                       : nullptr;
      // A set is only found through its event, so the title can be read here without another
      // check.
      if (set) LuckyBagNews::Collected.Send({event->Title(), set});
    }
  }
  co_return;
}

}  // namespace Jobs
