/*
 * Turns the changes that an action caused into log lines under a sequence number and a source.
 * OnEventLogArgs and the two methods below it hand each kind of change to its handler and pass the
 * caller's sequence number on, so that the lines can be matched up. Handlers for countable things
 * gather rows of reference, delta and total into one line, and write none when no row came up.
 * Quest and order handlers use the changes to decide whether there is something to log, but read
 * the logged values from QuestManager. The short overloads at the end fill in empty tags or a new
 * sequence number.
 */
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/player/AssetChanges.h"
#include "game/data/player/EventLogArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/services/log/LoggedAction.h"
#include "game/services/quests/QuestManager.h"
#include "game/text/NameText.h"
#include "schema/design/Skill.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Common.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Guild.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Pet.h"
#include "schema/wire/Quest.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Skill.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/WillowOrder.h"

#include <algorithm>

// The log lines that tell what an action has changed.

namespace {

// Builds one row with the thing's reference under the key of its kind. Counted(kind, 12, 5, 30)
// reads as item 12 of that kind, changed by 5, now 30. The helpers here stand outside the class,
// so they spell out EventKeys and EventSources where the members write Key and Source.
EventLog::Values Counted(EventKeys kind, std::int32_t ref, std::int64_t delta, std::int64_t total) {
  return {{kind, ref}, {EventKeys::Delta, delta}, {EventKeys::Total, total}};
}

// Puts all removed numbers in one line, with a row for each: numbers 3 and 8 give two rows. An
// empty list gives no line, so callers can pass a removal on without looking into it first.
void LogRemoved(const LoggedAction& action, EventSources change, const EventLog& tags,
                const std::vector<std::int32_t>& mailNos) {
  LoggedAction::Sets mails;
  for (std::int32_t no : mailNos) mails.push_back({{EventKeys::MailNo, no}});
  if (!mails.empty()) action.Change(change, {}, tags, mails);
}

}  // namespace

// Possessions come first, then mail, quests and orders, both halves under the same seqID. The tags
// go to both halves, though the quest and order lines drop them further down.
void EventLogManager::OnEventLogArgs(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                     const EventLogArgs& logArgs) {
  OnAssetChanged(seqID, source, sourceData, logArgs.Asset);
  OnNonAssetChanged(seqID, source, sourceData, logArgs.NonAsset);
}

// The order of these calls is the order in which the handlers run for one action. Lists are passed
// on even when empty, since the handlers cope with that themselves. A new kind of possession needs
// a handler and a call here, or its changes pass without a line.
void EventLogManager::OnAssetChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                     const AssetArgs& assets) {
  OnExpChanged(seqID, source, sourceData, assets.Level);
  OnMoneyChanged(seqID, source, sourceData, assets.Money);
  OnBarnChanged(seqID, source, sourceData, assets.Barns);
  OnSiloChanged(seqID, source, sourceData, assets.Silos);
  // The argument type picks the overload. Bag and cabinet changes have separate handlers that both
  // write EquipmentChanged, so an action that touches both stores can give two such lines.
  OnEquipmentChanged(seqID, source, sourceData, assets.ClothBags);
  OnEquipmentChanged(seqID, source, sourceData, assets.ClothCabinets);
  OnFurnitureChanged(seqID, source, sourceData, assets.Furnitures);
  OnArtifactChanged(seqID, source, sourceData, assets.Artifacts);
  OnSpecialtyChanged(seqID, source, sourceData, assets.Specialties);
  OnTicketChanged(seqID, source, sourceData, assets.Tickets);
  OnSkillChanged(seqID, source, sourceData, assets.Skills);
  OnPetItemChanged(seqID, source, sourceData, assets.PetItems);
  OnGuildChanged(seqID, source, sourceData, assets.Guilds);
}

// Only mail takes the tags here. The quest and order handlers have no sourceData parameter, so
// what the caller attached to the action is absent from their lines.
void EventLogManager::OnNonAssetChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                        const NonAssetArgs& nonAssets) {
  OnMailChanged(seqID, source, sourceData, nonAssets.Mail);
  OnMainQuestChanged(seqID, source, nonAssets.MainQuest);
  OnEventQuestChanged(seqID, source, nonAssets.EventQuest);
  OnSideQuestChanged(seqID, source, nonAssets.SideQuest);
  OnTimeOrderChanged(seqID, source, nonAssets.TimeOrder);
  OnWillowOrderChanged(seqID, source, nonAssets.WillowOrder);
}

// ---- Possessions

void EventLogManager::OnExpChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                   const List<Kivra::AvatarLevelChangeBase>& changes) {
  // An empty list has to stop here, because the line below has no rows to test and would be
  // written with no change to report.
  if (changes.empty()) return;
  // One line covers the whole list. The delta is worked out from the changes, while the total is
  // the experience held in Me() at this moment, so it includes the delta only if the changes were
  // applied to the avatar's data before this call.
  LoggedAction(seqID, source)
      .Change(Source::ExpChanged, {{Key::Delta, DataHelper::GetExpDelta(changes)}, {Key::Total, Me().Stat->Exp()}},
              sourceData);
}

// Runs the same steps for coin, crystal and heart. Gain and loss are kept apart and get a line
// each, so an action that both pays and earns is not reduced to its net effect. A coin gain of 50
// with a loss of 0 gives one coin line with delta 50.
void EventLogManager::OnMoneyChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                     const MoneyChanges& changes) {
  // Each entry ties a change source to the function that splits the changes into gain and loss,
  // and to the getter for the balance. A further currency needs just one more entry.
  constexpr struct {
    Source change;
    void (*sum)(const MoneyChanges&, std::int32_t& gain, std::int32_t& loss);
    std::int32_t (AvatarMoneyData::*total)() const;
  } kCurrencies[] = {{Source::CoinChanged, DataHelper::GetCoinDelta, &AvatarMoneyData::Coin},
                     {Source::DiaChanged, DataHelper::GetCrystalDelta, &AvatarMoneyData::Crystal},
                     {Source::HeartChanged, DataHelper::GetHeartDelta, &AvatarMoneyData::Heart}};
  for (const auto& currency : kCurrencies) {
    std::int32_t gain = 0, loss = 0;
    currency.sum(changes, gain, loss);
    for (std::int32_t delta : {gain, loss}) {
      // Zero means that this side did not occur, so a currency that the action left alone gets no
      // line at all.
      if (delta == 0) continue;
      // The outer parentheses are needed because a call binds tighter than the member pointer
      // operator. The balance is the current one, so a gain line and a loss line of the same
      // currency show the same total and not a step in between.
      std::int32_t total = (*Me().Money.*currency.total)();
      LoggedAction(seqID, source).Change(currency.change, {{Key::Delta, delta}, {Key::Total, total}}, sourceData);
    }
  }
}

// Gathers a row for each count change and writes them together in one line. Nothing is merged: two
// changes to the same item stay two rows, each with its own delta and new count.
void EventLogManager::OnBarnChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                    const List<Kivra::BarnChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    // A null part means that the change is not about an item count, so the entry is passed over.
    if (const auto& item = change->BarnItemChangeCount()) {
      // Delta and total both come from the change itself, so the row does not depend on whether
      // the local barn data have been updated yet.
      items.push_back(Counted(Key::StuffRef, item->BarnItemRef(), item->DeltaItemCount(), item->NewItemCount()));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::BarnChanged, {}, sourceData, items);
}

// Works as OnBarnChanged does, and silo items are logged under StuffRef as well. A reader can tell
// the two stores apart only by the change source, not by the rows.
void EventLogManager::OnSiloChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                    const List<Kivra::SiloChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    if (const auto& item = change->SiloItemChangeCount()) {
      items.push_back(Counted(Key::StuffRef, item->SiloItemRef(), item->DeltaItemCount(), item->NewItemCount()));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::SiloChanged, {}, sourceData, items);
}

// The delta is the bag's alone, but the total covers bag and cabinet together. If the bag now has
// 2 of a piece and the cabinet 3, the row has a total of 5.
void EventLogManager::OnEquipmentChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                         const List<Kivra::ClothBagChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    if (const auto& item = change->ClothBagChangeItemCount()) {
      // The bag's share of the total comes from the change and the cabinet's from Me(), so the
      // cabinet data have to be up to date when this runs.
      items.push_back(Counted(Key::EquipmentRef, item->EquipmentRef(), item->DeltaItemCount(),
                              item->NewItemCount() + Me().GetEquipmentCountInClothCabinet(item->EquipmentRef())));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::EquipmentChanged, {}, sourceData, items);
}

// The mirror of the bag version: the cabinet's new count comes from the change, and the count in
// the bag is added to it. Adding the cabinet's own stored count here would count the same pieces
// twice.
void EventLogManager::OnEquipmentChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                         const List<Kivra::ClothCabinetChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    if (const auto& item = change->ClothCabinetChangeItemCount()) {
      items.push_back(Counted(Key::EquipmentRef, item->EquipmentRef(), item->DeltaItemCount(),
                              item->NewItemCount() + Me().GetEquipmentCountInClothBag(item->EquipmentRef())));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::EquipmentChanged, {}, sourceData, items);
}

// Rows are gathered as for the barn, under FurnitureRef. The total is the new count in the change,
// with no second store added as there is for equipment.
void EventLogManager::OnFurnitureChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                         const List<Kivra::FurnitureChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    if (const auto& item = change->FurnitureItemChangeCount()) {
      items.push_back(Counted(Key::FurnitureRef, item->FurnitureRef(), item->DeltaItemCount(), item->NewItemCount()));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::FurnitureChanged, {}, sourceData, items);
}

// Changes without a count part leave no row, so a list made up of such changes ends without a
// line, just as an empty one does.
void EventLogManager::OnArtifactChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                        const List<Kivra::ArtifactChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    if (const auto& item = change->ArtifactItemChangeCount()) {
      items.push_back(Counted(Key::ArtifactRef, item->ArtifactRef(), item->DeltaItemCount(), item->NewItemCount()));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::ArtifactChanged, {}, sourceData, items);
}

// The specialties of one action share a line, so the tags are passed once for all rows and not
// once per item.
void EventLogManager::OnSpecialtyChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                         const List<Kivra::SpecialtyChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    if (const auto& item = change->SpecialtyItemChangeCount()) {
      items.push_back(Counted(Key::SpecialtyRef, item->SpecialtyRef(), item->DeltaItemCount(), item->NewItemCount()));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::SpecialtyChanged, {}, sourceData, items);
}

// Ticket changes call their counts DeltaCount and NewCount, but the row gets the same delta and
// total layout as the other possessions.
void EventLogManager::OnTicketChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                      const List<Kivra::TicketChangeBase>& changes) {
  LoggedAction::Sets items;
  for (const auto& change : changes) {
    if (const auto& item = change->TicketItemChangeCount()) {
      items.push_back(Counted(Key::TicketRef, item->TicketRef(), item->DeltaCount(), item->NewCount()));
    }
  }
  if (!items.empty()) LoggedAction(seqID, source).Change(Source::TicketChanged, {}, sourceData, items);
}

// Writes a line per change instead of one line with rows, as level and experience changes differ
// in change source and keys. They all go through one LoggedAction and so share its seqID and
// source.
void EventLogManager::OnSkillChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                     const List<Kivra::SkillChangeBase>& changes) {
  LoggedAction action(seqID, source);
  for (const auto& change : changes) {
    // The level part is tested first, so a change with both parts would be logged as a level
    // change only. That line gives the experience and level reached but no delta; the experience
    // line gives delta and total.
    if (const auto& level = change->SkillChangeLevel()) {
      action.Change(
          Source::SkillLevelChanged,
          {{Key::Type, NameText(level->SkillType())}, {Key::Exp, level->NewExp()}, {Key::Level, level->NewLevel()}},
          sourceData);
    } else if (const auto& exp = change->SkillChangeExp()) {
      action.Change(
          Source::SkillExpChanged,
          {{Key::Type, NameText(exp->SkillType())}, {Key::Delta, exp->DeltaExp()}, {Key::Total, exp->NewExp()}},
          sourceData);
    }
  }
}

// Pet items are logged one by one under their own number, so a line has neither delta nor total,
// and two added items give two lines.
void EventLogManager::OnPetItemChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                       const List<Kivra::PetItemChangeBase>& changes) {
  LoggedAction action(seqID, source);
  for (const auto& change : changes) {
    if (const auto& add = change->PetItemChangeAdd()) {
      const auto& item = add->PetItem();
      // Without the item there is no number or reference to log, so the entry is skipped and the
      // loop goes on with the rest.
      if (!item) continue;
      action.Change(Source::PetItemAdded, {{Key::PetItemNo, item->PetItemNo()}, {Key::PetRef, item->PetRef()}},
                    sourceData);
    } else if (const auto& remove = change->PetItemChangeRemove()) {
      // The removal line has no PetRef. To learn which pet it was, a reader has to match PetItemNo
      // with the line that added the item.
      action.Change(Source::PetItemRemoved, {{Key::PetItemNo, remove->PetItemNo()}}, sourceData);
    }
  }
}

// Follows the pattern of the skills, except that the level line has the delta too, so the
// experience gained stays visible when it brings a new level. The new experience stands under Exp
// in the level line and under Total in the experience line.
void EventLogManager::OnGuildChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                     const List<Kivra::GuildChangeBase>& changes) {
  LoggedAction action(seqID, source);
  for (const auto& change : changes) {
    if (const auto& level = change->GuildChangeLevel()) {
      action.Change(Source::GuildLevelChanged,
                    {{Key::Exp, level->NewExp()}, {Key::Level, level->NewLevel()}, {Key::Delta, level->DeltaExp()}},
                    sourceData);
    } else if (const auto& exp = change->GuildChangeExp()) {
      action.Change(Source::GuildExpChanged, {{Key::Delta, exp->DeltaExp()}, {Key::Total, exp->NewExp()}}, sourceData);
    }
  }
}

// ---- Mail

void EventLogManager::OnMailChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                    const List<Kivra::MailChangeBase>& changes) {
  // Each change is logged by itself, so two removal changes give two lines, although the numbers
  // within one removal share a line.
  for (const auto& change : changes) {
    if (const auto& add = change->MailChangeAdd()) {
      // An addition that does not carry its mail has nothing to describe and is dropped.
      if (add->NewMail()) OnMailAdded(seqID, source, sourceData, *add->NewMail());
    } else if (const auto& remove = change->MailChangeRemove()) {
      // The type of the part selects the overload that logs MailRemoved, whatever the method's
      // name suggests.
      OnSocialMailRemoved(seqID, source, sourceData, *remove);
    }
  }
}

// Describes the whole mail in one line: its own data and the attached money as values, the
// attached goods as rows. The line is written even when nothing is attached, because the arrival
// itself is the change.
void EventLogManager::OnMailAdded(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                  const Kivra::Mail& mail) {
  EventLog::Values values = {{Key::MailNo, mail.MailNo()},
                             {Key::MailRef, mail.MailRef()},
                             {Key::Message, mail.Message()},
                             {Key::ExpireAt, TimeText(mail.ExpireAt())}};
  const std::pair<Key, std::int32_t> money[] = {{Key::Coin, mail.Coin()},
                                                {Key::Dia, mail.Crystal()},
                                                {Key::OtherPaymentDia, mail.OtherPaymentCrystal()},
                                                {Key::Heart, mail.Heart()}};
  for (auto [key, amount] : money) {
    // Amounts that are not positive are left out, so a missing key means none. A mail with 100
    // coins and 0 hearts gets Coin but no Heart.
    if (amount > 0) values.emplace_back(key, amount);
  }
  // The pairs hold references to the lists, so the lists have to live until the loops below are
  // done. A further kind of goods needs only its key and its list here.
  const std::pair<Key, const List<Kivra::RewardItem>&> goods[] = {
      {Key::StuffRef, mail.Stuff()},       {Key::EquipmentRef, mail.Equipment()}, {Key::FurnitureRef, mail.Furniture()},
      {Key::ArtifactRef, mail.Artifact()}, {Key::SpecialtyRef, mail.Specialty()}, {Key::TicketRef, mail.Ticket()}};
  LoggedAction::Sets items;
  for (const auto& [key, list] : goods) {
    // The count goes under Delta, but there is no Total, since the row tells what the mail holds
    // and not what the avatar owns.
    for (const auto& item : list) items.push_back({{key, item->ItemRef()}, {Key::Delta, item->Count()}});
  }
  LoggedAction(seqID, source).Change(Source::MailAdded, values, sourceData, items);
}

// The braces build a temporary LoggedAction, which lives until LogRemoved has returned and so
// outlasts the reference parameter that is bound to it.
void EventLogManager::OnSocialMailRemoved(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                          const Kivra::MailChangeRemove& removal) {
  LogRemoved({seqID, source}, Source::MailRemoved, sourceData, removal.RemovedMailNoList());
}

// The same for social mail, with its own change source and number list. The rows use MailNo in
// both cases, so the change source has to tell which kind of mail a number belongs to.
void EventLogManager::OnSocialMailRemoved(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                          const Kivra::SocialMailChangeRemove& removal) {
  LogRemoved({seqID, source}, Source::SocialMailRemoved, sourceData, removal.RemovedSocialMailNoList());
}

// Only removals are logged; other changes are passed over. OnNonAssetChanged does not come here,
// so social mail changes have to be handed to this method directly.
void EventLogManager::OnSocialMailChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                                          const List<Kivra::SocialMailChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& remove = change->SocialMailChangeRemove()) OnSocialMailRemoved(seqID, source, sourceData, *remove);
  }
}

// ---- Quests and orders: the lines have their current state

void EventLogManager::OnMainQuestChanged(std::uint32_t seqID, Source source,
                                         const List<Kivra::MainQuestChangeBase>& changes) {
  // The quest is read at the time of the call, so QuestManager must already have taken in the
  // changes, or the line shows the state before them.
  auto quest = QuestManager::Instance().MainQuestData;
  if (!quest) return;
  // Accepts a part only if it is present and names the quest held now. The null test has to come
  // first, as the right side follows the pointer. With quest 7 held, a change to quest 6 does not
  // count.
  auto names = [&](const auto& part) { return part && part->MainQuestRef() == quest->refId; };
  auto isAbout = [&](const auto& change) {
    return names(change->MainQuestChangeAdd()) || names(change->MainQuestChangeState());
  };
  // none_of is also true for an empty list, so no changes means no line. Several changes to the
  // quest still give a single line.
  if (std::ranges::none_of(changes, isAbout)) return;
  LoggedAction(seqID, source)
      .Change(Source::MainQuestChanged, {{Key::QuestRef, quest->refId},
                                         {Key::State, NameText(quest->state)},
                                         {Key::Cond1, quest->value1},
                                         {Key::Cond2, quest->value2},
                                         {Key::Cond3, quest->value3}});
}

void EventLogManager::OnSideQuestChanged(std::uint32_t seqID, Source source,
                                         const List<Kivra::SideQuestChangeBase>& changes) {
  // The test is the one for the main quest: an addition or a state change must name the side quest
  // held now. Only the first condition value is logged.
  auto quest = QuestManager::Instance().SideQuestData;
  if (!quest) return;
  auto names = [&](const auto& part) { return part && part->SideQuestRef() == quest->refId; };
  auto isAbout = [&](const auto& change) {
    return names(change->SideQuestChangeAdd()) || names(change->SideQuestChangeState());
  };
  if (std::ranges::none_of(changes, isAbout)) return;
  LoggedAction(seqID, source)
      .Change(Source::SideQuestChanged,
              {{Key::QuestRef, quest->refId}, {Key::State, NameText(quest->state)}, {Key::Cond1, quest->value1}});
}

void EventLogManager::OnEventQuestChanged(std::uint32_t seqID, Source source,
                                          const List<Kivra::EventQuestChangeBase>& changes) {
  // The quest is looked up by the reference in the change, not compared with a current one. A
  // later lookup replaces an earlier one, so changes for quest 4 and then quest 9 give one line,
  // for what the lookup of 9 returned.
  std::shared_ptr<EventQuestData> quest;
  // Tells whether the part was present, not whether a quest was found, so a change counts as dealt
  // with once one of its parts has been used.
  auto take = [&](const auto& part) {
    if (part) quest = QuestManager::Instance().FindQuestById(part->EventQuestRef());
    return part != nullptr;
  };
  for (const auto& change : changes) {
    // Evaluation stops at the first part that is present, so a change leads to one lookup at most,
    // in the order add, state, accept, remove.
    if (take(change->EventQuestChangeAdd()) || take(change->EventQuestChangeState())) continue;
    if (!take(change->EventQuestChangeAccept())) take(change->EventQuestChangeRemove());
  }
  if (!quest) return;
  LoggedAction(seqID, source)
      .Change(Source::EventQuestChanged, {{Key::QuestRef, quest->refId},
                                          {Key::State, NameText(quest->state)},
                                          {Key::Cond1, quest->value1},
                                          {Key::Cond2, quest->value2}});
}

void EventLogManager::OnTimeOrderChanged(std::uint32_t seqID, Source source,
                                         const List<Kivra::TimeOrderChangeBase>& changes) {
  auto data = QuestManager::Instance().TimeOrderData;
  // The order data may be there without an order in them, so both levels are tested before the
  // reference is read.
  if (!data || !data->TimeOrder) return;
  std::int32_t ref = data->TimeOrder->TimeOrderRef();
  auto names = [&](const auto& part) { return part && part->TimeOrderRef() == ref; };
  auto isAbout = [&](const auto& change) {
    // An addition carries a whole order, so the reference lies one level deeper than in the state
    // parts. If that order is missing, names answers false.
    if (const auto& added = change->TimeOrderChangeAdd()) return names(added->NewTimeOrder());
    return names(change->TimeOrderChangeState()) || names(change->TimeOrderChangeBoxState());
  };
  if (std::ranges::none_of(changes, isAbout)) return;
  // A change of the box state leads here too, but the line tells only the order's reference and
  // its current order state.
  LoggedAction(seqID, source)
      .Change(Source::TimeOrderChanged,
              {{Key::TimeOrderRef, ref}, {Key::State, NameText(data->TimeOrder->TimeOrderState())}});
}

void EventLogManager::OnWillowOrderChanged(std::uint32_t seqID, Source source,
                                           const List<Kivra::WillowOrderChangeBase>& changes) {
  auto data = QuestManager::Instance().WillowOrderData;
  if (!data || !data->WillowOrder) return;
  std::int32_t ref = data->WillowOrder->WillowOrderRef();
  auto names = [&](const auto& part) { return part && part->WillowOrderRef() == ref; };
  auto isAbout = [&](const auto& change) {
    // The Buy part plays the role that Add has for time orders, and it too wraps a whole new
    // order. When it is present, the state parts are not looked at.
    if (const auto& added = change->WillowOrderChangeBuy()) return names(added->NewWillowOrder());
    return names(change->WillowOrderChangeState()) || names(change->WillowOrderChangeBoxState());
  };
  if (std::ranges::none_of(changes, isAbout)) return;
  LoggedAction(seqID, source)
      .Change(Source::WillowOrderChanged,
              {{Key::WillowOrderRef, ref}, {Key::State, NameText(data->WillowOrder->WillowOrderState())}});
}

// Logs the reference it is given and asks QuestManager nothing, so it works whether or not the
// quest is still held there. The same goes for the two order versions below.
void EventLogManager::OnEventQuestRemoved(Source source, std::int32_t questRefID) {
  LoggedAction(source).Change(Source::EventQuestRemoved, {{Key::QuestRef, questRefID}});
}

void EventLogManager::OnTimeOrderRemoved(Source source, std::int32_t timeOrderRefID) {
  LoggedAction(source).Change(Source::TimeOrderRemoved, {{Key::TimeOrderRef, timeOrderRefID}});
}

void EventLogManager::OnWillowOrderRemoved(Source source, std::int32_t willowOrderRefID) {
  LoggedAction(source).Change(Source::WillowOrderRemoved, {{Key::WillowOrderRef, willowOrderRefID}});
}

// ---- With a new sequence number, or without tags

void EventLogManager::OnLevelChanged(std::int32_t level, const EventLogArgs& logArgs) {
  // LevelChanged is the source of the action here, not a change beneath another action. The level
  // goes in as the action's own value before logArgs bring what came with it.
  LoggedAction(Source::LevelChanged).Own({{Key::Level, level}}).Changes(logArgs);
}
// For callers without a sequence number at hand. A money change that belongs with other lines
// should go through an overload that takes seqID, as a new number would separate it from them.
void EventLogManager::OnMoneyChanged(Source source, const EventLog& sourceData, const MoneyChanges& changes) {
  OnMoneyChanged(NewSeqID(), source, sourceData, changes);
}
// Gets its number here and its empty tags one overload further on, so the three short forms all
// end in the same loop over the currencies.
void EventLogManager::OnMoneyChanged(Source source, const MoneyChanges& changes) {
  OnMoneyChanged(NewSeqID(), source, changes);
}
void EventLogManager::OnTicketChanged(Source source, const List<Kivra::TicketChangeBase>& changes) {
  OnTicketChanged(NewSeqID(), source, changes);
}
// From here on the overloads put an empty EventLog in place of the tags. The temporary lives until
// the full version has returned, so the reference stays valid for the whole call.
void EventLogManager::OnEventLogArgs(std::uint32_t seqID, Source source, const EventLogArgs& logArgs) {
  OnEventLogArgs(seqID, source, EventLog(), logArgs);
}
void EventLogManager::OnAssetChanged(std::uint32_t seqID, Source source, const AssetArgs& assets) {
  OnAssetChanged(seqID, source, EventLog(), assets);
}
void EventLogManager::OnNonAssetChanged(std::uint32_t seqID, Source source, const NonAssetArgs& nonAssets) {
  OnNonAssetChanged(seqID, source, EventLog(), nonAssets);
}
void EventLogManager::OnExpChanged(std::uint32_t seqID, Source source,
                                   const List<Kivra::AvatarLevelChangeBase>& changes) {
  OnExpChanged(seqID, source, EventLog(), changes);
}
void EventLogManager::OnMoneyChanged(std::uint32_t seqID, Source source, const MoneyChanges& changes) {
  OnMoneyChanged(seqID, source, EventLog(), changes);
}
void EventLogManager::OnBarnChanged(std::uint32_t seqID, Source source, const List<Kivra::BarnChangeBase>& changes) {
  OnBarnChanged(seqID, source, EventLog(), changes);
}
void EventLogManager::OnSiloChanged(std::uint32_t seqID, Source source, const List<Kivra::SiloChangeBase>& changes) {
  OnSiloChanged(seqID, source, EventLog(), changes);
}
void EventLogManager::OnFurnitureChanged(std::uint32_t seqID, Source source,
                                         const List<Kivra::FurnitureChangeBase>& changes) {
  OnFurnitureChanged(seqID, source, EventLog(), changes);
}
void EventLogManager::OnArtifactChanged(std::uint32_t seqID, Source source,
                                        const List<Kivra::ArtifactChangeBase>& changes) {
  OnArtifactChanged(seqID, source, EventLog(), changes);
}
void EventLogManager::OnSpecialtyChanged(std::uint32_t seqID, Source source,
                                         const List<Kivra::SpecialtyChangeBase>& changes) {
  OnSpecialtyChanged(seqID, source, EventLog(), changes);
}
void EventLogManager::OnTicketChanged(std::uint32_t seqID, Source source,
                                      const List<Kivra::TicketChangeBase>& changes) {
  OnTicketChanged(seqID, source, EventLog(), changes);
}
