/*
 * Turns player actions into log entries, with one method for each action. A method builds a
 * temporary LoggedAction from its Source value and chains Own(), Changes() or both on it. Own()
 * takes pairs that describe the action itself; Changes() takes the money, asset or other changes,
 * with further pairs if needed. The temporary lives until the end of the statement, so the calls
 * have to stay in one chain. The methods share no state and do not call each other, so they need
 * no order among themselves.
 */
#include "game/data/player/EventLogArgs.h"
#include "game/services/log/LoggedAction.h"

// The actions whose log lines contain only what the caller passes.

void EventLogManager::OnAchievementRewardCollect(std::int32_t achievementRef, const EventLogArgs& logArgs) {
  // The pair goes along with the changes instead of into Own(): achievement 12 is passed as
  // {AchievementRef, 12} next to logArgs.
  LoggedAction(Source::AchievementRewardCollect).Changes(logArgs, {{Key::AchievementRef, achievementRef}});
}

// There is no parameter for the animal, so whatever identifies it has to be in logArgs already.
void EventLogManager::OnAnimalCollect(const EventLogArgs& logArgs) {
  LoggedAction(Source::AnimalCollect).Changes(logArgs);
}

// The fish is named in Own(), and only non-asset changes can be passed. A caller with a full
// EventLogArgs has to pick out that part.
void EventLogManager::OnAquariumFishAdd(std::int32_t fishRef, const NonAssetArgs& nonAssets) {
  LoggedAction(Source::AquariumFishAdd).Own({{Key::FishRef, fishRef}}).Changes(nonAssets);
}

// One list may mix widths: the resident's ID has 64 bits and the habitat 32. Do not narrow the ID
// to match its neighbour.
void EventLogManager::OnAquariumFishFeed(std::int64_t residentID, std::int32_t fishHabitat, const AssetArgs& assets) {
  LoggedAction(Source::AquariumFishFeed)
      .Changes(assets, {{Key::ResidentID, residentID}, {Key::FishHabitat, fishHabitat}});
}

// Accepts money alone, so a reward that holds items cannot be logged through this signature.
void EventLogManager::OnAquariumFishRewardCollect(const MoneyChanges& money) {
  LoggedAction(Source::AquariumFishRewardCollect).Changes(money);
}

void EventLogManager::OnAquariumFishSell(std::int32_t fishRef) {
  // The enumerator is spelled with a small "f" in "fish", unlike its neighbours. There is no
  // Changes() call, so the entry says which fish was sold but not what it brought.
  LoggedAction(Source::AquariumfishSell).Own({{Key::FishRef, fishRef}});
}

// The bought item has no pair of its own; it can be seen only from the assets.
void EventLogManager::OnArtifactItemBuy(const AssetArgs& assets) {
  LoggedAction(Source::ArtifactItemBuy).Changes(assets);
}

// This and the next three mixer actions pass the same kind of data, so the Source value alone
// tells them apart. A wrong one would compile and file the entry under another action.
void EventLogManager::OnArtifactMixerFinishNow(const AssetArgs& assets) {
  LoggedAction(Source::ArtifactMixerFinishNow).Changes(assets);
}

void EventLogManager::OnArtifactMixerItemAdd(const AssetArgs& assets) {
  LoggedAction(Source::ArtifactMixerItemAdd).Changes(assets);
}

void EventLogManager::OnArtifactMixerItemRewardCollect(const AssetArgs& assets) {
  LoggedAction(Source::ArtifactMixerItemRewardCollect).Changes(assets);
}

// The new slot has no number here; the entry holds only the assets that changed with it.
void EventLogManager::OnArtifactMixerSlotAdd(const AssetArgs& assets) {
  LoggedAction(Source::ArtifactMixerSlotAdd).Changes(assets);
}

void EventLogManager::OnAvatarGuildRaceOrderTokenAdd(const AssetArgs& assets) {
  LoggedAction(Source::AvatarGuildRaceOrderTokenAdd).Changes(assets);
}

// Both names are references and are read during this call. Keep a copy of the old name before
// changing the avatar, or a change from "A" to "B" would be logged as "B" to "B".
void EventLogManager::OnAvatarNicknameChange(const std::string& oldName, const std::string& newName,
                                             const MoneyChanges& money) {
  LoggedAction(Source::AvatarNicknameChange).Own({{Key::Old, oldName}, {Key::New, newName}}).Changes(money);
}

// Shares the WarehouseRef key with OnSiloCapacityIncrease(), so an evaluation has to look at the
// Source as well as the key.
void EventLogManager::OnBarnCapacityIncrease(std::int32_t warehouseRef, const AssetArgs& assets) {
  LoggedAction(Source::BarnCapacityIncrease).Changes(assets, {{Key::WarehouseRef, warehouseRef}});
}

void EventLogManager::OnBarnItemBuyNow(const AssetArgs& assets) {
  LoggedAction(Source::BarnItemBuyNow).Changes(assets);
}

// Uses the same key as OnBlockAvatarRemove(), which lets the blocking and unblocking of one avatar
// be matched by its ID.
void EventLogManager::OnBlockAvatarAdd(std::int64_t avatarID) {
  LoggedAction(Source::BlockAvatarAdd).Own({{Key::AvatarID, avatarID}});
}

void EventLogManager::OnBlockAvatarRemove(std::int64_t avatarID) {
  LoggedAction(Source::BlockAvatarRemove).Own({{Key::AvatarID, avatarID}});
}

// Slot 3 is passed as {SlotNo, 3} beside the assets. The number is not checked or shifted, so the
// caller decides whether counting starts at 0 or 1.
void EventLogManager::OnBoardOrderItemCollect(std::int32_t slotNo, const AssetArgs& assets) {
  LoggedAction(Source::BoardOrderItemCollect).Changes(assets, {{Key::SlotNo, slotNo}});
}

// Takes money where the collecting above takes assets, because the two overloads of Changes()
// accept different types.
void EventLogManager::OnBoardOrderItemSkipCoolTime(std::int32_t slotNo, const MoneyChanges& money) {
  LoggedAction(Source::BoardOrderItemSkipCoolTime).Changes(money, {{Key::SlotNo, slotNo}});
}

void EventLogManager::OnBoardOrderItemSupply(std::int32_t slotNo, const EventLogArgs& logArgs) {
  // Here the slot is in Own(), while the two board actions above send it with the changes. Keep
  // this difference if the methods are ever merged, or the layout of the entries changes.
  LoggedAction(Source::BoardOrderItemSupply).Own({{Key::SlotNo, slotNo}}).Changes(logArgs);
}

void EventLogManager::OnBoatAdd(std::int32_t boatRef, const AssetArgs& assets) {
  LoggedAction(Source::BoatAdd).Changes(assets, {{Key::BoatRef, boatRef}});
}

// The boat and the box are needed together, as a box number alone does not say which boat it
// belongs to. Both are 32-bit integers, so the compiler would not notice if a caller swapped them.
void EventLogManager::OnBoatBoxHelpClose(std::int32_t boatRef, std::int32_t boxNo, const EventLogArgs& logArgs) {
  LoggedAction(Source::BoatBoxHelpClose).Own({{Key::BoatRef, boatRef}, {Key::BoxNo, boxNo}}).Changes(logArgs);
}

// Carries no changes at all; asking for help is logged by its place alone.
void EventLogManager::OnBoatBoxNeedHelp(std::int32_t boatRef, std::int32_t boxNo) {
  LoggedAction(Source::BoatBoxNeedHelp).Own({{Key::BoatRef, boatRef}, {Key::BoxNo, boxNo}});
}

void EventLogManager::OnBoatBoxSupply(std::int32_t boatRef, std::int32_t boxNo, const EventLogArgs& logArgs) {
  // Supplying a box sends the pair with the changes, whereas closing the help request above puts
  // the same two keys into Own().
  LoggedAction(Source::BoatBoxSupply).Changes(logArgs, {{Key::BoatRef, boatRef}, {Key::BoxNo, boxNo}});
}

// Adds the resident to the pair used for an ordinary supply, and has a Source of its own, so
// helped boxes can be counted separately.
void EventLogManager::OnBoatBoxSupplyHelp(std::int64_t residentID, std::int32_t boatRef, std::int32_t boxNo,
                                          const AssetArgs& assets) {
  LoggedAction(Source::BoatBoxSupplyHelp)
      .Changes(assets, {{Key::ResidentID, residentID}, {Key::BoatRef, boatRef}, {Key::BoxNo, boxNo}});
}

void EventLogManager::OnBoatRewardCollect(std::int32_t boatRef, const AssetArgs& assets) {
  LoggedAction(Source::BoatRewardCollect).Changes(assets, {{Key::BoatRef, boatRef}});
}

// No boatRef is passed, unlike for the other boat actions, so this entry cannot be tied to a boat
// by key.
void EventLogManager::OnBoatRewardCoolTimeSkip(const AssetArgs& assets) {
  LoggedAction(Source::BoatRewardCoolTimeSkip).Changes(assets);
}

void EventLogManager::OnBoatSkipByAD(std::int32_t boatRef) {
  // The enumerator is BoatSkipAd, without the "By" of the method. Nothing is passed as a change,
  // which sets this apart from the skip above that takes assets.
  LoggedAction(Source::BoatSkipAd).Own({{Key::BoatRef, boatRef}});
}

// Only one boat is named. The method does not say whether it is the boat before or after the
// switch, so callers must agree on one meaning.
void EventLogManager::OnBoatSwitch(std::int32_t boatRef, const AssetArgs& assets) {
  LoggedAction(Source::BoatSwitch).Changes(assets, {{Key::BoatRef, boatRef}});
}

// Passes the whole EventLogArgs, so asset and non-asset changes both reach the entry.
void EventLogManager::OnBrandShopItemBuy(std::int32_t brandShopRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::BrandShopItemBuy).Changes(logArgs, {{Key::BrandShopRef, brandShopRef}});
}

// The pick comes before the shop in the parameters and in the pairs. Both are 32-bit integers, so
// check the order at each call.
void EventLogManager::OnBrandThemeShopBuy(std::int32_t brandThemeShopPickRef, std::int32_t brandShopRef,
                                          const AssetArgs& assets) {
  LoggedAction(Source::BrandThemeShopBuy)
      .Changes(assets, {{Key::BrandThemeShopPickRef, brandThemeShopPickRef}, {Key::BrandShopRef, brandShopRef}});
}

// An exchange is identified by its own reference; the shop is not passed, as it is for a purchase.
void EventLogManager::OnBrandThemeShopExchange(std::int32_t brandThemeShopExchangeRef, const AssetArgs& assets) {
  LoggedAction(Source::BrandThemeShopExchange)
      .Changes(assets, {{Key::BrandThemeShopExchangeRef, brandThemeShopExchangeRef}});
}

// Shares SaleItemRef with OnChanceShopOpen() below, so for one sale item the openings can be
// compared with the purchases.
void EventLogManager::OnChanceShopBuy(std::int32_t saleItemRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::ChanceShopBuy).Changes(logArgs, {{Key::SaleItemRef, saleItemRef}});
}

void EventLogManager::OnChanceShopOpen(std::int32_t saleItemRef) {
  LoggedAction(Source::ChanceShopOpen).Own({{Key::SaleItemRef, saleItemRef}});
}

// The text is passed on unshortened and unfiltered. It uses the key Msg, while the guild methods
// further down use Message, so a search for chat texts has to cover both.
void EventLogManager::OnChatChannel(const std::string& message) {
  LoggedAction(Source::ChatChannel).Own({{Key::Msg, message}});
}

// The group is identified by a resident's ID, but the one-to-one chat below by an avatar's ID. The
// two keys are not interchangeable.
void EventLogManager::OnChatGroup(std::int64_t residentID, const std::string& message) {
  LoggedAction(Source::ChatGroup).Own({{Key::ResidentID, residentID}, {Key::Msg, message}});
}

// Unlike plain chat, a megaphone message comes with assets, so the text goes to Own() and the
// assets go to Changes().
void EventLogManager::OnChatMegaphone(const std::string& message, const AssetArgs& assets) {
  LoggedAction(Source::ChatMegaphone).Own({{Key::Msg, message}}).Changes(assets);
}

void EventLogManager::OnChatOneToOne(std::int64_t avatarID, const std::string& message) {
  LoggedAction(Source::ChatOneToOne).Own({{Key::AvatarID, avatarID}, {Key::Msg, message}});
}

// Same layout as the ordinary megaphone; the separate Source keeps the two kinds countable.
void EventLogManager::OnChatSpecialMegaphone(const std::string& message, const AssetArgs& assets) {
  LoggedAction(Source::ChatSpecialMegaphone).Own({{Key::Msg, message}}).Changes(assets);
}

// Logs which bag was expanded but not its new size, since no capacity is passed.
void EventLogManager::OnClothBagCapacityExpand(std::int32_t clothBagRef, const AssetArgs& assets) {
  LoggedAction(Source::ClothBagCapacityExpand).Changes(assets, {{Key::ClothBagRef, clothBagRef}});
}

// CollectionRef is also the key for furniture collections. Number 5 may therefore mean two
// different collections, and the Source decides which.
void EventLogManager::OnClothCollectionRewardCollect(std::int32_t collectionRef, const AssetArgs& assets) {
  LoggedAction(Source::ClothCollectionRewardCollect).Changes(assets, {{Key::CollectionRef, collectionRef}});
}

// The code is logged exactly as the caller passes it; upper and lower case are not made equal
// here.
void EventLogManager::OnCouponRewardCollect(const std::string& code, const NonAssetArgs& nonAssets) {
  LoggedAction(Source::CouponRewardCollect).Changes(nonAssets, {{Key::Code, code}});
}

// Names no craft shop, so the assets are the only detail in this entry.
void EventLogManager::OnCraftShopCompleteNow(const AssetArgs& assets) {
  LoggedAction(Source::CraftShopCompleteNow).Changes(assets);
}

// The shop is named in Own(), while the two purchases below send their design along with the
// assets.
void EventLogManager::OnCraftShopConstruct(std::int32_t craftShopRef, const AssetArgs& assets) {
  LoggedAction(Source::CraftShopConstruct).Own({{Key::CraftShopRef, craftShopRef}}).Changes(assets);
}

void EventLogManager::OnCraftShopDesignBuy(std::int32_t craftDesignRef, const AssetArgs& assets) {
  LoggedAction(Source::CraftShopDesignBuy).Changes(assets, {{Key::CraftDesignRef, craftDesignRef}});
}

// Takes the same arguments as OnCraftShopDesignBuy(): buying a design and buying the item made
// from it differ only in the Source.
void EventLogManager::OnCraftShopItemBuy(std::int32_t craftDesignRef, const AssetArgs& assets) {
  LoggedAction(Source::CraftShopItemBuy).Changes(assets, {{Key::CraftDesignRef, craftDesignRef}});
}

// The reference is that of a step, not of a single daily mission, so an entry marks one stage of
// the day's reward.
void EventLogManager::OnDailyMissionStepRewardCollect(std::int32_t dailyMissionStepRef, const AssetArgs& assets) {
  LoggedAction(Source::DailyMissionStepRewardCollect)
      .Changes(assets, {{Key::DailyMissionStepRef, dailyMissionStepRef}});
}

// Adding takes the full EventLogArgs, but removing below takes only assets. Callers of the two
// cannot simply share one argument.
void EventLogManager::OnDecoItemAdd(const EventLogArgs& logArgs) { LoggedAction(Source::DecoItemAdd).Changes(logArgs); }

void EventLogManager::OnDecoItemRemove(const AssetArgs& assets) {
  LoggedAction(Source::DecoItemRemove).Changes(assets);
}

// The event, main and side quests all use the key QuestRef. Quest 7 can appear in each family, so
// always read the number together with the Source.
void EventLogManager::OnEventQuestAccept(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::EventQuestAccept).Changes(logArgs, {{Key::QuestRef, questRef}});
}

void EventLogManager::OnEventQuestClose(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::EventQuestClose).Changes(logArgs, {{Key::QuestRef, questRef}});
}

void EventLogManager::OnEventQuestNpcOrderSupply(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::EventQuestNpcOrderSupply).Changes(logArgs, {{Key::QuestRef, questRef}});
}

// Has no questRef, unlike the other event quest actions, so what was synchronised can be read only
// from logArgs.
void EventLogManager::OnEventQuestSync(const EventLogArgs& logArgs) {
  LoggedAction(Source::EventQuestSync).Changes(logArgs);
}

// Building is logged with its price and the facility in Own(). Completion below sends the facility
// with the changes instead.
void EventLogManager::OnFacilityAdd(std::int32_t facilityRef, const MoneyChanges& money) {
  LoggedAction(Source::FacilityAdd).Own({{Key::FacilityRef, facilityRef}}).Changes(money);
}

void EventLogManager::OnFacilityComplete(std::int32_t facilityRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::FacilityComplete).Changes(logArgs, {{Key::FacilityRef, facilityRef}});
}

// Putting a facility into the inventory records no change, while taking it out below also passes
// non-asset changes. Expect entries of different length for the two directions.
void EventLogManager::OnFacilityInvenAdd(std::int32_t facilityRef) {
  LoggedAction(Source::FacilityInvenAdd).Own({{Key::FacilityRef, facilityRef}});
}

void EventLogManager::OnFacilityInvenRemove(std::int32_t facilityRef, const NonAssetArgs& nonAssets) {
  LoggedAction(Source::FacilityInvenRemove).Own({{Key::FacilityRef, facilityRef}}).Changes(nonAssets);
}

// Takes no facilityRef, so the moved facility must be described by the non-asset changes.
void EventLogManager::OnFacilityMove(const NonAssetArgs& nonAssets) {
  LoggedAction(Source::FacilityMove).Changes(nonAssets);
}

// Same layout as OnFacilityAdd(), but under FactoryRef; facilities and factories are numbered by
// separate keys.
void EventLogManager::OnFactoryAdd(std::int32_t factoryRef, const MoneyChanges& money) {
  LoggedAction(Source::FactoryAdd).Own({{Key::FactoryRef, factoryRef}}).Changes(money);
}

// The factory goes with the money here rather than into Own(). The new capacity is not passed.
void EventLogManager::OnFactoryCapacityUpgrade(std::int32_t factoryRef, const MoneyChanges& money) {
  LoggedAction(Source::FactoryCapacityUpgrade).Changes(money, {{Key::FactoryRef, factoryRef}});
}

// Ordinary completion names no factory; the immediate one below does. An evaluation by FactoryRef
// therefore finds only the latter.
void EventLogManager::OnFactoryComplete(const NonAssetArgs& nonAssets) {
  LoggedAction(Source::FactoryComplete).Changes(nonAssets);
}

void EventLogManager::OnFactoryCompleteNow(std::int32_t factoryRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::FactoryCompleteNow).Changes(logArgs, {{Key::FactoryRef, factoryRef}});
}

void EventLogManager::OnFactoryProductAdd(const EventLogArgs& logArgs) {
  // Only the NonAsset part of logArgs is passed on. If the caller also filled in assets, they do
  // not reach this entry. Passing logArgs itself would compile too, but it would widen the entry.
  LoggedAction(Source::FactoryProductAdd).Changes(logArgs.NonAsset);
}

void EventLogManager::OnFactoryProductCollect(const EventLogArgs& logArgs) {
  // Collecting follows the same rule as adding a product: asset changes in logArgs are left out.
  LoggedAction(Source::FactoryProductCollect).Changes(logArgs.NonAsset);
}

// Paying with a ticket has its own Source, which keeps it apart from OnFactoryProductTimeSkip(),
// whose arguments are the same.
void EventLogManager::OnFactoryProductFinishNowByTicket(std::int32_t factoryRef, const AssetArgs& assets) {
  LoggedAction(Source::FactoryProductFinishNowByTicket).Changes(assets, {{Key::FactoryRef, factoryRef}});
}

// The assets are accepted but not logged, as the unnamed parameter shows. The entry tells which
// stuff was removed, not what was returned for it.
void EventLogManager::OnFactoryProductRemove(std::int32_t stuffRef, const AssetArgs& /*assets*/) {
  LoggedAction(Source::FactoryProductRemove).Own({{Key::StuffRef, stuffRef}});
}

void EventLogManager::OnFactoryProductTimeSkip(std::int32_t factoryRef, const AssetArgs& assets) {
  LoggedAction(Source::FactoryProductTimeSkip).Changes(assets, {{Key::FactoryRef, factoryRef}});
}

void EventLogManager::OnFactoryRemove(std::int32_t factoryRef) {
  LoggedAction(Source::FactoryRemove).Own({{Key::FactoryRef, factoryRef}});
}

// Names the skill only. The factory that received it is not among the parameters.
void EventLogManager::OnFactorySkillAdd(std::int32_t factorySkillRef, const AssetArgs& assets) {
  LoggedAction(Source::FactorySkillAdd).Changes(assets, {{Key::FactorySkillRef, factorySkillRef}});
}

// Applying a skin passes no changes, whereas buying it below passes assets. The shared key lets
// both be followed for one skin.
void EventLogManager::OnFactorySkinApply(std::int32_t factorySkinRef) {
  LoggedAction(Source::FactorySkinApply).Own({{Key::FactorySkinRef, factorySkinRef}});
}

void EventLogManager::OnFactorySkinBuy(std::int32_t factorySkinRef, const AssetArgs& assets) {
  LoggedAction(Source::FactorySkinBuy).Changes(assets, {{Key::FactorySkinRef, factorySkinRef}});
}

void EventLogManager::OnFameHallCommentAdd(const std::string& message) {
  LoggedAction(Source::FameHallCommentAdd).Own({{Key::Msg, message}});
}

// Own() is called without pairs, followed by the complete logArgs. OnFarmRemove() uses the same
// empty call, so both ends of a farm's life have that part in common.
void EventLogManager::OnFarmAdd(const EventLogArgs& logArgs) { LoggedAction(Source::FarmAdd).Own().Changes(logArgs); }

// Passes on the non-asset part only, as do the next two crop actions. Seeds or coins recorded as
// assets in logArgs would not be seen in these three entries.
void EventLogManager::OnFarmCropAdd(const EventLogArgs& logArgs) {
  LoggedAction(Source::FarmCropAdd).Changes(logArgs.NonAsset);
}

// Separate from ordinary planting by its Source alone, since both forward the same part of
// logArgs.
void EventLogManager::OnFarmCropAddNow(const EventLogArgs& logArgs) {
  LoggedAction(Source::FarmCropAddNow).Changes(logArgs.NonAsset);
}

void EventLogManager::OnFarmCropCollect(const EventLogArgs& logArgs) {
  LoggedAction(Source::FarmCropCollect).Changes(logArgs.NonAsset);
}

// Watering forwards all of logArgs, not just the non-asset part, and adds the resident as a 64-bit
// ID.
void EventLogManager::OnFarmCropWater(std::int64_t residentID, const EventLogArgs& logArgs) {
  LoggedAction(Source::FarmCropWater).Changes(logArgs, {{Key::ResidentID, residentID}});
}

// There is nothing to pass, so the entry cannot say which farm was removed.
void EventLogManager::OnFarmRemove() { LoggedAction(Source::FarmRemove).Own(); }

void EventLogManager::OnFieldDecoAdd(const EventLogArgs& logArgs) {
  LoggedAction(Source::FieldDecoAdd).Changes(logArgs);
}

// One of three ways to remove field decorations, each with its own Source. This one and the
// removal by reference pass assets; removing all of them passes nothing.
void EventLogManager::OnFieldDecoRemove(const AssetArgs& assets) {
  LoggedAction(Source::FieldDecoRemove).Changes(assets);
}

void EventLogManager::OnFieldDecoRemoveAll() { LoggedAction(Source::FieldDecoRemoveAll).Own(); }

// Despite its name it receives no reference, so the kind of decoration has to be read from the
// assets.
void EventLogManager::OnFieldDecoRemoveByRef(const AssetArgs& assets) {
  LoggedAction(Source::FieldDecoRemoveByRef).Changes(assets);
}

// The capacity is logged as given. Whether 12 means the new total or the added places is up to the
// caller, so keep all callers consistent.
void EventLogManager::OnFieldPetCapacityExpand(std::int32_t capacity, const AssetArgs& assets) {
  LoggedAction(Source::FieldPetCapacityExpand).Changes(assets, {{Key::Capacity, capacity}});
}

// The pet comes before the resident in the parameters. Because the pet has 32 bits and the
// resident 64, swapped arguments may narrow an ID without an error.
void EventLogManager::OnFieldPetCare(std::int32_t petRef, std::int64_t residentID, const AssetArgs& assets) {
  LoggedAction(Source::FieldPetCare).Changes(assets, {{Key::PetRef, petRef}, {Key::ResidentID, residentID}});
}

// The reward names only the pet. The resident passed when caring for it is not repeated here.
void EventLogManager::OnFieldPetCareRewardCollect(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::FieldPetCareRewardCollect).Changes(assets, {{Key::PetRef, petRef}});
}

// Passes no changes, so collecting the finished product has to be logged elsewhere, as
// OnFieldPetSelectItemCollect() does for chosen items.
void EventLogManager::OnFieldPetFactoryProductFinish(std::int32_t petRef) {
  LoggedAction(Source::FieldPetFactoryProductFinish).Own({{Key::PetRef, petRef}});
}

void EventLogManager::OnFieldPetFeedPut(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::FieldPetFeedPut).Changes(assets, {{Key::PetRef, petRef}});
}

// The level reached is not a parameter; the entry holds the pet and the assets that changed.
void EventLogManager::OnFieldPetLevelUp(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::FieldPetLevelUp).Changes(assets, {{Key::PetRef, petRef}});
}

void EventLogManager::OnFieldPetSelectItemCollect(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::FieldPetSelectItemCollect).Changes(assets, {{Key::PetRef, petRef}});
}

// Two pairs travel with the assets: resident 900 and fish 4 become {ResidentID, 900} and {FishRef,
// 4}.
void EventLogManager::OnFishingFillet(std::int64_t residentID, std::int32_t fishRef, const AssetArgs& assets) {
  LoggedAction(Source::FishingFillet).Changes(assets, {{Key::ResidentID, residentID}, {Key::FishRef, fishRef}});
}

// Adding a friend can carry non-asset changes; removing one below cannot. Both use AvatarID, so a
// friendship can be followed from start to end.
void EventLogManager::OnFriendAdd(std::int64_t avatarID, const NonAssetArgs& nonAssets) {
  LoggedAction(Source::FriendAdd).Own({{Key::AvatarID, avatarID}}).Changes(nonAssets);
}

void EventLogManager::OnFriendGiftCollect(std::int64_t senderID, std::int32_t giftNo, const AssetArgs& assets) {
  // The gift number is logged under PackageNo, with the same two keys as OnPackageCollect(). Only
  // the Source separates a friend's gift from a package. The pairs also stand in the opposite
  // order to the parameters.
  LoggedAction(Source::FriendGiftCollect).Changes(assets, {{Key::PackageNo, giftNo}, {Key::SenderID, senderID}});
}

void EventLogManager::OnFriendRemove(std::int64_t avatarID) {
  LoggedAction(Source::FriendRemove).Own({{Key::AvatarID, avatarID}});
}

// The Source ends in "RewardCollect" although the method's name stops at "Reward"; search the log
// for the longer form.
void EventLogManager::OnFurnitureCollectionReward(std::int32_t collectionRef, const AssetArgs& assets) {
  LoggedAction(Source::FurnitureCollectionRewardCollect).Changes(assets, {{Key::CollectionRef, collectionRef}});
}

void EventLogManager::OnFurnitureItemBuy(const EventLogArgs& logArgs) {
  LoggedAction(Source::FurnitureItemBuy).Changes(logArgs);
}

// The event alone is not enough, because it has several steps. Event 8 with step 2 is passed as
// {GoalAchieveEventRef, 8}, {Step, 2}.
void EventLogManager::OnGoalAchieveEventRewardCollect(std::int32_t goalAchieveEventRef, std::int32_t step,
                                                      const EventLogArgs& logArgs) {
  LoggedAction(Source::GoalAchieveEventRewardCollect)
      .Changes(logArgs, {{Key::GoalAchieveEventRef, goalAchieveEventRef}, {Key::Step, step}});
}

// The event is identified by its sale item, and OnGoalItemEventRewardCollect() uses the same key,
// so purchases and later rewards can be joined on it.
void EventLogManager::OnGoalItemEventBuy(std::int32_t saleItemRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::GoalItemEventBuy).Changes(logArgs, {{Key::SaleItemRef, saleItemRef}});
}

void EventLogManager::OnGoalItemEventRewardCollect(std::int32_t saleItemRef, std::int32_t step,
                                                   const EventLogArgs& logArgs) {
  LoggedAction(Source::GoalItemEventRewardCollect)
      .Changes(logArgs, {{Key::SaleItemRef, saleItemRef}, {Key::Step, step}});
}

// Name and message are stored as they are at founding. They are strings next to each other, so the
// compiler cannot notice if they are swapped.
void EventLogManager::OnGuildAdd(std::int64_t guildID, const std::string& name, const std::string& message,
                                 const AssetArgs& assets) {
  LoggedAction(Source::GuildAdd)
      .Own({{Key::GuildID, guildID}, {Key::Name, name}, {Key::Message, message}})
      .Changes(assets);
}

// Uses the key Message, as the founding of a guild does, and not Msg as in the other chat methods.
// Renaming either one would split existing evaluations.
void EventLogManager::OnGuildChat(std::int64_t guildID, const std::string& message) {
  LoggedAction(Source::GuildChat).Own({{Key::GuildID, guildID}, {Key::Message, message}});
}

// Joining, cancelling and leaving pass an identical pair. What happened to the membership is told
// by the Source alone.
void EventLogManager::OnGuildJoin(std::int64_t guildID) {
  LoggedAction(Source::GuildJoin).Own({{Key::GuildID, guildID}});
}

void EventLogManager::OnGuildJoinCancel(std::int64_t guildID) {
  LoggedAction(Source::GuildJoinCancel).Own({{Key::GuildID, guildID}});
}

// Guild first, member second; both have 64 bits, so a swapped call compiles and logs plausible but
// false numbers. The entry has no pair for who did the kicking.
void EventLogManager::OnGuildKick(std::int64_t guildID, std::int64_t memberID) {
  LoggedAction(Source::GuildKick).Own({{Key::GuildID, guildID}, {Key::MemberID, memberID}});
}

void EventLogManager::OnGuildLeave(std::int64_t guildID) {
  LoggedAction(Source::GuildLeave).Own({{Key::GuildID, guildID}});
}

// The member is passed without a role, so the caller has to make sure that it is the one meant by
// the change of master.
void EventLogManager::OnGuildMasterModify(std::int64_t guildID, std::int64_t memberID) {
  LoggedAction(Source::GuildMasterModify).Own({{Key::GuildID, guildID}, {Key::MemberID, memberID}});
}

// Placing a block uses assets, so the guild and puzzle go with them. Puzzle numbers are read
// together with the guild, which is why both are passed.
void EventLogManager::OnGuildPuzzleBlockAdd(std::int64_t guildID, std::int32_t puzzleNo, const AssetArgs& assets) {
  LoggedAction(Source::GuildPuzzleBlockAdd).Changes(assets, {{Key::GuildID, guildID}, {Key::PuzzleNo, puzzleNo}});
}

void EventLogManager::OnGuildPuzzleJoin(std::int64_t guildID, std::int32_t puzzleNo) {
  LoggedAction(Source::GuildPuzzleJoin).Own({{Key::GuildID, guildID}, {Key::PuzzleNo, puzzleNo}});
}

// The same two pairs are given to Own() and to Changes(), unlike for joining, where Own() alone
// has them. If a key is added or renamed, change both lists so that they stay equal.
void EventLogManager::OnGuildPuzzleLeave(std::int64_t guildID, std::int32_t puzzleNo, const AssetArgs& assets) {
  LoggedAction(Source::GuildPuzzleLeave)
      .Own({{Key::GuildID, guildID}, {Key::PuzzleNo, puzzleNo}})
      .Changes(assets, {{Key::GuildID, guildID}, {Key::PuzzleNo, puzzleNo}});
}

void EventLogManager::OnGuildPuzzleTokenAdd(const AssetArgs& assets) {
  LoggedAction(Source::GuildPuzzleTokenAdd).Changes(assets);
}

// The guild, turn and race always come in this order in the race methods. All three are 64-bit
// IDs, so a mix-up is not caught by the compiler.
void EventLogManager::OnGuildRaceOpen(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID) {
  LoggedAction(Source::GuildRaceOpen).Own({{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}});
}

// The box number extends the three race IDs. Opening a box below has the same layout, so the two
// can be paired by comparing all four values.
void EventLogManager::OnGuildRaceOrderBoxClose(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                               std::int32_t boxNo) {
  LoggedAction(Source::GuildRaceOrderBoxClose)
      .Own({{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}, {Key::BoxNo, boxNo}});
}

// Skipping the wait involves assets, so the four pairs go to Changes(); opening and closing have
// none and use Own().
void EventLogManager::OnGuildRaceOrderBoxCoolTimeSkip(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                                      std::int32_t boxNo, const AssetArgs& assets) {
  LoggedAction(Source::GuildRaceOrderBoxCoolTimeSkip)
      .Changes(assets, {{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}, {Key::BoxNo, boxNo}});
}

void EventLogManager::OnGuildRaceOrderBoxOpen(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                              std::int32_t boxNo) {
  LoggedAction(Source::GuildRaceOrderBoxOpen)
      .Own({{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}, {Key::BoxNo, boxNo}});
}

// The last key is TaskNo, not BoxNo. A task number must not be compared with the box numbers of
// the methods above.
void EventLogManager::OnGuildRaceOrderTaskDrop(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                               std::int32_t taskNo) {
  LoggedAction(Source::GuildRaceOrderTaskDrop)
      .Own({{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}, {Key::TaskNo, taskNo}});
}

// The rank itself is not passed. To learn it, the entry has to be joined with other data by guild,
// turn and race.
void EventLogManager::OnGuildRaceRankRewardCollect(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                                   const AssetArgs& assets) {
  LoggedAction(Source::GuildRaceRankRewardCollect)
      .Changes(assets, {{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}});
}

// Recording a result changes nothing the caller could pass, so this logs only the three IDs; the
// reward below adds assets.
void EventLogManager::OnGuildRaceResultRecord(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID) {
  LoggedAction(Source::GuildRaceResultRecord)
      .Own({{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}});
}

void EventLogManager::OnGuildRaceResultRewardCollect(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                                     const AssetArgs& assets) {
  LoggedAction(Source::GuildRaceResultRewardCollect)
      .Changes(assets, {{Key::GuildID, guildID}, {Key::TurnID, turnID}, {Key::RaceID, raceID}});
}

// Only the ID remains in the entry. The guild's name is to be found in the entry of its founding.
void EventLogManager::OnGuildRemove(std::int64_t guildID) {
  LoggedAction(Source::GuildRemove).Own({{Key::GuildID, guildID}});
}

void EventLogManager::OnHeartBuy(std::int32_t heartShopRef, const AssetArgs& assets) {
  LoggedAction(Source::HeartBuy).Changes(assets, {{Key::HeartShopRef, heartShopRef}});
}

// The house is given twice, in Own() and with the assets, so each part names it independently.
// OnCraftShopConstruct() does this only once.
void EventLogManager::OnHouseConstruct(std::int32_t houseRef, const AssetArgs& assets) {
  LoggedAction(Source::HouseConstruct).Own({{Key::HouseRef, houseRef}}).Changes(assets, {{Key::HouseRef, houseRef}});
}

// Keeps a key of its own instead of CollectionRef, so item counts do not mix with cloth or
// furniture collections.
void EventLogManager::OnItemCountCollectionRewardCollect(std::int32_t itemCountCollectionRef, const AssetArgs& assets) {
  LoggedAction(Source::ItemCountCollectionRewardCollect)
      .Changes(assets, {{Key::ItemCountCollectionRef, itemCountCollectionRef}});
}

// A landmark is identified by the town it stands for; there is no separate landmark number.
void EventLogManager::OnLandmarkConstruct(std::int32_t townRef, const AssetArgs& assets) {
  LoggedAction(Source::LandmarkConstruct).Changes(assets, {{Key::TownRef, townRef}});
}

// Resident and text describe the letter itself and go to Own(). Only non-asset changes can be
// added.
void EventLogManager::OnLetterAdd(std::int64_t residentID, const std::string& message, const NonAssetArgs& nonAssets) {
  LoggedAction(Source::LetterAdd).Own({{Key::ResidentID, residentID}, {Key::Msg, message}}).Changes(nonAssets);
}

void EventLogManager::OnLevelGuideRewardCollect(std::int32_t levelGuideRef, const AssetArgs& assets) {
  LoggedAction(Source::LevelGuideRewardCollect).Changes(assets, {{Key::LevelGuideRef, levelGuideRef}});
}

// Buying forwards all of logArgs, while feeding and collecting below forward just its non-asset
// part. The asset side of an animal's upkeep is therefore absent from those two entries.
void EventLogManager::OnLivestockBuy(std::int32_t livestockRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::LivestockBuy).Changes(logArgs, {{Key::LivestockRef, livestockRef}});
}

void EventLogManager::OnLivestockFeed(const EventLogArgs& logArgs) {
  LoggedAction(Source::LivestockFeed).Changes(logArgs.NonAsset);
}

void EventLogManager::OnLivestockProductCollect(const EventLogArgs& logArgs) {
  LoggedAction(Source::LivestockProductCollect).Changes(logArgs.NonAsset);
}

// Both the sale item and the set are passed, because neither key can be derived from the other
// here. They are adjacent 32-bit integers, so watch their order.
void EventLogManager::OnLuckyBagEventBuy(std::int32_t saleItemRef, std::int32_t luckyBagEventSetRef,
                                         const EventLogArgs& logArgs) {
  LoggedAction(Source::LuckyBagEventBuy)
      .Changes(logArgs, {{Key::SaleItemRef, saleItemRef}, {Key::LuckyBagEventSetRef, luckyBagEventSetRef}});
}

// Carries no mail number. Social mail has a separate method and Source, although its arguments are
// the same.
void EventLogManager::OnMailRead(const EventLogArgs& logArgs) { LoggedAction(Source::MailRead).Changes(logArgs); }

// The five main quest methods have one layout. For quest 31, accepting, acting, supplying, talking
// and closing all pass {QuestRef, 31}, so its course can be put together from their Sources.
void EventLogManager::OnMainQuestAccept(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::MainQuestAccept).Changes(logArgs, {{Key::QuestRef, questRef}});
}

void EventLogManager::OnMainQuestClose(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::MainQuestClose).Changes(logArgs, {{Key::QuestRef, questRef}});
}

void EventLogManager::OnMainQuestFacilityAction(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::MainQuestFacilityAction).Changes(logArgs, {{Key::QuestRef, questRef}});
}

// Names the quest but not the character who gets the goods, so a quest with several orders gives
// entries with equal pairs.
void EventLogManager::OnMainQuestFixedNpcOrderSupply(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::MainQuestFixedNpcOrderSupply).Changes(logArgs, {{Key::QuestRef, questRef}});
}

void EventLogManager::OnMainQuestNpcTalk(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::MainQuestNpcTalk).Changes(logArgs, {{Key::QuestRef, questRef}});
}

// The step has 16 bits here, while the other event methods use 32. A caller with a larger type has
// to make sure that the value fits. Unlike for the goal events, the pairs go to Own().
void EventLogManager::OnMoneyAchieveEventRewardCollect(std::int32_t moneyAchieveEventRef, std::int16_t step,
                                                       const EventLogArgs& logArgs) {
  LoggedAction(Source::MoneyAchieveEventRewardCollect)
      .Own({{Key::MoneyAchieveEventRef, moneyAchieveEventRef}, {Key::Step, step}})
      .Changes(logArgs);
}

void EventLogManager::OnMultiCollectBuy(std::int32_t multiCollectRef, const AssetArgs& assets) {
  LoggedAction(Source::MultiCollectBuy).Changes(assets, {{Key::MultiCollectRef, multiCollectRef}});
}

// My pets have methods and Sources separate from the field pets, but share the key PetRef. An
// evaluation of one pet kind must therefore filter by Source.
void EventLogManager::OnMyPetFactoryProductFinish(std::int32_t petRef) {
  LoggedAction(Source::MyPetFactoryProductFinish).Own({{Key::PetRef, petRef}});
}

void EventLogManager::OnMyPetFeedPut(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::MyPetFeedPut).Changes(assets, {{Key::PetRef, petRef}});
}

void EventLogManager::OnMyPetLevelUp(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::MyPetLevelUp).Changes(assets, {{Key::PetRef, petRef}});
}

void EventLogManager::OnMyPetSelectItemCollect(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::MyPetSelectItemCollect).Changes(assets, {{Key::PetRef, petRef}});
}

// No town is passed, so slot 2 in one town cannot be told from slot 2 in another by this pair.
void EventLogManager::OnNpcTownRoadShopItemBuy(std::int32_t slotNo, const AssetArgs& assets) {
  LoggedAction(Source::NpcTownRoadShopItemBuy).Changes(assets, {{Key::SlotNo, slotNo}});
}

// The order number is a string, not an integer, so leading zeros and letters in it are kept.
void EventLogManager::OnOfferwallRewardCollect(const std::string& orderID, const AssetArgs& assets) {
  LoggedAction(Source::OfferwallRewardCollect).Changes(assets, {{Key::OrderID, orderID}});
}

// All four parts of the look are logged, even if only one was changed, because nothing is compared
// with the former look. Four 32-bit integers in a row make the order of arguments important: hair,
// hair colour, face, skin colour.
void EventLogManager::OnOutfitBeautyReplace(std::int32_t hairRef, std::int32_t hairColorRef, std::int32_t faceRef,
                                            std::int32_t skinColorRef, const MoneyChanges& money) {
  LoggedAction(Source::OutfitBeautyReplace)
      .Own({{Key::HairRef, hairRef},
            {Key::HairColorRef, hairColorRef},
            {Key::FaceRef, faceRef},
            {Key::SkinColorRef, skinColorRef}})
      .Changes(money);
}

void EventLogManager::OnPackageCollect(std::int64_t senderID, std::int32_t packageNo, const AssetArgs& assets) {
  // The Source says PackageItemCollect, one word more than the method. The package number is put
  // before the sender, the reverse of the parameters.
  LoggedAction(Source::PackageItemCollect).Changes(assets, {{Key::PackageNo, packageNo}, {Key::SenderID, senderID}});
}

// Removing a package passes no sender and no assets, so its contents are not recorded here.
void EventLogManager::OnPackageRemove(std::int32_t packageNo) {
  LoggedAction(Source::PackageRemove).Own({{Key::PackageNo, packageNo}});
}

void EventLogManager::OnPetItemRemove(std::int32_t petRef, const AssetArgs& assets) {
  LoggedAction(Source::PetItemRemove).Changes(assets, {{Key::PetRef, petRef}});
}

// Uses PetShopEventRef, while the tutorial purchase below uses PetShopRef. The numbers come from
// different keys and must not be mixed.
void EventLogManager::OnPetShopEventBuy(std::int32_t petShopEventRef, const AssetArgs& assets) {
  LoggedAction(Source::PetShopEventBuy).Changes(assets, {{Key::PetShopEventRef, petShopEventRef}});
}

void EventLogManager::OnPetShopTutorialBuy(std::int32_t petShopRef, const AssetArgs& assets) {
  LoggedAction(Source::PetShopTutorialBuy).Changes(assets, {{Key::PetShopRef, petShopRef}});
}

// Contest actions differ in what identifies them: joining names a resident, while opening passes
// no pairs at all.
void EventLogManager::OnPondFishingContestJoin(std::int64_t residentID, const NonAssetArgs& nonAssets) {
  LoggedAction(Source::PondFishingContestJoin).Own({{Key::ResidentID, residentID}}).Changes(nonAssets);
}

void EventLogManager::OnPondFishingContestOpen(const NonAssetArgs& nonAssets) {
  LoggedAction(Source::PondFishingContestOpen).Own().Changes(nonAssets);
}

// Resident and rank both go with the assets. Rank 1 is passed as 1, without any shift.
void EventLogManager::OnPondFishingContestRewardCollect(std::int64_t residentID, std::int32_t rank,
                                                        const AssetArgs& assets) {
  LoggedAction(Source::PondFishingContestRewardCollect)
      .Changes(assets, {{Key::ResidentID, residentID}, {Key::Rank, rank}});
}

// Logs one play with weight and result as plain integers. No unit is attached and the result is
// not interpreted, so their meaning has to be kept stable by the caller.
void EventLogManager::OnPondFishingPlay(std::int64_t residentID, std::int32_t fishRef, std::int32_t weight,
                                        std::int32_t result, const AssetArgs& assets) {
  LoggedAction(Source::PondFishingPlay)
      .Own({{Key::ResidentID, residentID}, {Key::FishRef, fishRef}, {Key::Weight, weight}, {Key::Result, result}})
      .Changes(assets);
}

void EventLogManager::OnRanchAdd(std::int32_t ranchRef, const MoneyChanges& money) {
  // The ranch is sent with the money, whereas facilities and factories are named in Own() when
  // they are added.
  LoggedAction(Source::RanchAdd).Changes(money, {{Key::RanchRef, ranchRef}});
}

// As with factories, ordinary completion names no ranch, but immediate completion below does.
void EventLogManager::OnRanchComplete(const NonAssetArgs& nonAssets) {
  LoggedAction(Source::RanchComplete).Changes(nonAssets);
}

void EventLogManager::OnRanchCompleteNow(std::int32_t ranchRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::RanchCompleteNow).Changes(logArgs, {{Key::RanchRef, ranchRef}});
}

void EventLogManager::OnRanchRemove(std::int32_t ranchRef) {
  LoggedAction(Source::RanchRemove).Own({{Key::RanchRef, ranchRef}});
}

// Logs the capacity next to the money, which OnFactoryCapacityUpgrade() does not. The value is not
// compared with the former one.
void EventLogManager::OnRoadShopCapacityIncrease(std::int32_t capacity, const MoneyChanges& money) {
  LoggedAction(Source::RoadShopCapacityIncrease).Changes(money, {{Key::Capacity, capacity}});
}

// The resident identifies the other side of the purchase only by ID; what was bought has to be in
// logArgs.
void EventLogManager::OnRoadShopItemBuy(std::int64_t residentID, const EventLogArgs& logArgs) {
  LoggedAction(Source::RoadShopItemBuy).Changes(logArgs, {{Key::ResidentID, residentID}});
}

// The total price is accepted but not logged; the income can be seen only from the assets. Stuff,
// count, slot and avatar are all sent with them.
void EventLogManager::OnRoadShopItemIncomeCollect(std::int32_t stuffRef, std::int32_t count,
                                                  std::int32_t /*totalPrice*/, std::int32_t slotNo,
                                                  std::int64_t avatarID, const AssetArgs& assets) {
  LoggedAction(Source::RoadShopItemIncomeCollect)
      .Changes(assets,
               {{Key::StuffRef, stuffRef}, {Key::Count, count}, {Key::SlotNo, slotNo}, {Key::AvatarID, avatarID}});
}

void EventLogManager::OnRoadShopItemRemove(std::int32_t slotNo, const AssetArgs& assets) {
  LoggedAction(Source::RoadShopItemRemove).Changes(assets, {{Key::SlotNo, slotNo}});
}

// Here the total price is logged. For 10 pieces at 30 each the caller should pass 300, as the
// method does not multiply. The count is not a parameter.
void EventLogManager::OnRoadShopItemSell(std::int32_t totalPrice, std::int32_t slotNo, const EventLogArgs& logArgs) {
  LoggedAction(Source::RoadShopItemSell).Changes(logArgs, {{Key::TotalPrice, totalPrice}, {Key::SlotNo, slotNo}});
}

void EventLogManager::OnRoadShopItemTradeBuy(std::int64_t residentID, const EventLogArgs& logArgs) {
  // In a trade the resident is put into Own(), while the ordinary purchase sends the same key with
  // the changes.
  LoggedAction(Source::RoadShopItemTradeBuy).Own({{Key::ResidentID, residentID}}).Changes(logArgs);
}

void EventLogManager::OnRoadShopItemTradeCollect(std::int32_t slotNo, std::int64_t traderID, const AssetArgs& assets) {
  // The slot and the trader together describe whose trade was completed. The trader's ID has 64
  // bits and the slot number 32.
  LoggedAction(Source::RoadShopItemTradeCollect)
      .Own({{Key::SlotNo, slotNo}, {Key::TraderID, traderID}})
      .Changes(assets);
}

void EventLogManager::OnRoadShopItemTradeRemove(std::int32_t slotNo, const AssetArgs& assets) {
  LoggedAction(Source::RoadShopItemTradeRemove).Changes(assets, {{Key::SlotNo, slotNo}});
}

// The pairs begin with the slot and trader, as they do for collecting, although the parameters
// have another order. The values are matched by name, so take care when adding one.
void EventLogManager::OnRoadShopItemTradeSell(std::int64_t traderID, std::int32_t stuffRef, std::int32_t count,
                                              std::int32_t slotNo, const EventLogArgs& logArgs) {
  LoggedAction(Source::RoadShopItemTradeSell)
      .Own({{Key::SlotNo, slotNo}, {Key::TraderID, traderID}, {Key::StuffRef, stuffRef}, {Key::Count, count}})
      .Changes(logArgs);
}

// Stores the new text only. The former notice is not passed and cannot be restored from this
// entry.
void EventLogManager::OnRoadShopNoticeModify(const std::string& message) {
  LoggedAction(Source::RoadShopNoticeModify).Own({{Key::Msg, message}});
}

void EventLogManager::OnShellfishCollect(const EventLogArgs& logArgs) {
  LoggedAction(Source::ShellfishCollect).Changes(logArgs);
}

void EventLogManager::OnShopItemBuy(std::int64_t residentID, const EventLogArgs& logArgs) {
  LoggedAction(Source::ShopItemBuy).Changes(logArgs, {{Key::ResidentID, residentID}});
}

// Side quests log just their start and end, in the same layout as the main quests.
void EventLogManager::OnSideQuestAccept(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::SideQuestAccept).Changes(logArgs, {{Key::QuestRef, questRef}});
}

void EventLogManager::OnSideQuestClose(std::int32_t questRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::SideQuestClose).Changes(logArgs, {{Key::QuestRef, questRef}});
}

void EventLogManager::OnSiloCapacityIncrease(std::int32_t warehouseRef, const AssetArgs& assets) {
  LoggedAction(Source::SiloCapacityIncrease).Changes(assets, {{Key::WarehouseRef, warehouseRef}});
}

// Mirrors OnBarnItemBuyNow(). Neither passes a WarehouseRef, so the Source is what tells silo and
// barn apart.
void EventLogManager::OnSiloItemBuyNow(const AssetArgs& assets) {
  LoggedAction(Source::SiloItemBuyNow).Changes(assets);
}

// A site is named by SlotNo, the key also used for the order board and road shop. Slot 4 is
// meaningful only together with the Source.
void EventLogManager::OnSiteOpen(std::int32_t slotNo, const AssetArgs& assets) {
  LoggedAction(Source::SiteOpen).Changes(assets, {{Key::SlotNo, slotNo}});
}

void EventLogManager::OnSocialMailRead(const EventLogArgs& logArgs) {
  LoggedAction(Source::SocialMailRead).Changes(logArgs);
}

// The maker is identified by its specialty, and this key stays the same through collecting,
// upgrading and removing.
void EventLogManager::OnSpecialtyMakerAdd(std::int32_t specialtyRef, const AssetArgs& assets) {
  LoggedAction(Source::SpecialtyMakerAdd).Changes(assets, {{Key::SpecialtyRef, specialtyRef}});
}

void EventLogManager::OnSpecialtyMakerCollect(std::int32_t specialtyRef, const AssetArgs& assets) {
  LoggedAction(Source::SpecialtyMakerCollect).Changes(assets, {{Key::SpecialtyRef, specialtyRef}});
}

// Names both the specialty and the resident in Own(), since one specialty can be worked on in more
// than one town.
void EventLogManager::OnSpecialtyMakerHand(std::int32_t specialtyRef, std::int64_t residentID,
                                           const EventLogArgs& logArgs) {
  LoggedAction(Source::SpecialtyMakerHand)
      .Own({{Key::SpecialtyRef, specialtyRef}, {Key::ResidentID, residentID}})
      .Changes(logArgs);
}

// Logs only the money, so neither the specialty nor the resident of the skipped wait is known
// here.
void EventLogManager::OnSpecialtyMakerHandCoolTimeSkip(const MoneyChanges& money) {
  LoggedAction(Source::SpecialtyMakerHandCoolTimeSkip).Changes(money);
}

void EventLogManager::OnSpecialtyMakerLevelUp(std::int32_t specialtyRef, const AssetArgs& assets) {
  LoggedAction(Source::SpecialtyMakerLevelUp).Changes(assets, {{Key::SpecialtyRef, specialtyRef}});
}

void EventLogManager::OnSpecialtyMakerRemove(std::int32_t specialtyRef, const AssetArgs& assets) {
  LoggedAction(Source::SpecialtyMakerRemove).Changes(assets, {{Key::SpecialtyRef, specialtyRef}});
}

// Levelling up and upgrading are two actions with equal arguments. Choose the method with care,
// because a wrong choice shows up only in the Source.
void EventLogManager::OnSpecialtyMakerUpgrade(std::int32_t specialtyRef, const AssetArgs& assets) {
  LoggedAction(Source::SpecialtyMakerUpgrade).Changes(assets, {{Key::SpecialtyRef, specialtyRef}});
}

void EventLogManager::OnTicketShopItemBuy(const EventLogArgs& logArgs) {
  LoggedAction(Source::TicketShopItemBuy).Changes(logArgs);
}

// From here the time order actions follow one layout: the reference goes with the full logArgs.
// The exception is OnTimeOrderAdd(), which has no reference to pass.
void EventLogManager::OnTimeOrderAccept(std::int32_t timeOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::TimeOrderAccept).Changes(logArgs, {{Key::TimeOrderRef, timeOrderRef}});
}

void EventLogManager::OnTimeOrderAdd(const EventLogArgs& logArgs) {
  LoggedAction(Source::TimeOrderAdd).Changes(logArgs);
}

void EventLogManager::OnTimeOrderClose(std::int32_t timeOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::TimeOrderClose).Changes(logArgs, {{Key::TimeOrderRef, timeOrderRef}});
}

// Dropping is kept apart from closing by its Source, so abandoned orders can be counted even
// though both pass the same pair.
void EventLogManager::OnTimeOrderDrop(std::int32_t timeOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::TimeOrderDrop).Changes(logArgs, {{Key::TimeOrderRef, timeOrderRef}});
}

void EventLogManager::OnTimeOrderExtend(std::int32_t timeOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::TimeOrderExtend).Changes(logArgs, {{Key::TimeOrderRef, timeOrderRef}});
}

void EventLogManager::OnTimeOrderSupply(std::int32_t timeOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::TimeOrderSupply).Changes(logArgs, {{Key::TimeOrderRef, timeOrderRef}});
}

// A switch passes a single reference, so the entry cannot show both the old and the new order.
void EventLogManager::OnTimeOrderSwitch(std::int32_t timeOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::TimeOrderSwitch).Changes(logArgs, {{Key::TimeOrderRef, timeOrderRef}});
}

void EventLogManager::OnTownAdd(std::int32_t townRef, const AssetArgs& assets) {
  LoggedAction(Source::TownAdd).Changes(assets, {{Key::TownRef, townRef}});
}

// A visit changes nothing that is passed here, so the resident's ID is the whole content of the
// entry.
void EventLogManager::OnTownVisit(std::int64_t residentID) {
  LoggedAction(Source::TownVisit).Own({{Key::ResidentID, residentID}});
}

// Planting and reviving both take money and TreeRef, which allows the cost of one kind of tree to
// be added up over both Sources.
void EventLogManager::OnTreeAdd(std::int32_t treeRef, const MoneyChanges& money) {
  LoggedAction(Source::TreeAdd).Changes(money, {{Key::TreeRef, treeRef}});
}

// Unlike the crop harvest, this forwards the complete logArgs, so asset changes from fruit are
// passed on too.
void EventLogManager::OnTreeFruitCollect(const EventLogArgs& logArgs) {
  LoggedAction(Source::TreeFruitCollect).Changes(logArgs);
}

void EventLogManager::OnTreeFruitWater(std::int64_t residentID, const EventLogArgs& logArgs) {
  LoggedAction(Source::TreeFruitWater).Changes(logArgs, {{Key::ResidentID, residentID}});
}

void EventLogManager::OnTreeRevive(std::int32_t treeRef, const MoneyChanges& money) {
  LoggedAction(Source::TreeRevive).Changes(money, {{Key::TreeRef, treeRef}});
}

// The method names are spelled "Tresure", but the Source and the key "Treasure". Use the latter
// when searching the log.
void EventLogManager::OnTresureBoxCollect(std::int32_t treasureBoxRef, const AssetArgs& assets) {
  LoggedAction(Source::TreasureBoxCollect).Changes(assets, {{Key::TreasureBoxRef, treasureBoxRef}});
}

void EventLogManager::OnTresureBoxOpen(std::int32_t treasureBoxRef) {
  LoggedAction(Source::TreasureBoxOpen).Own({{Key::TreasureBoxRef, treasureBoxRef}});
}

// The state is accepted but not logged. Saving tutorial 3 in two different states therefore gives
// the same {TutorialRef, 3} pair both times.
void EventLogManager::OnTutorialSave(std::int32_t tutorialRef, Kivra::TutorialState /*state*/,
                                     const EventLogArgs& logArgs) {
  LoggedAction(Source::TutorialSave).Own({{Key::TutorialRef, tutorialRef}}).Changes(logArgs);
}

// Buying names no order, whereas the four willow actions below pass WillowOrderRef beside logArgs.
void EventLogManager::OnWillowOrderBuy(const EventLogArgs& logArgs) {
  LoggedAction(Source::WillowOrderBuy).Changes(logArgs);
}

void EventLogManager::OnWillowOrderClose(std::int32_t willowOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::WillowOrderClose).Changes(logArgs, {{Key::WillowOrderRef, willowOrderRef}});
}

void EventLogManager::OnWillowOrderDrop(std::int32_t willowOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::WillowOrderDrop).Changes(logArgs, {{Key::WillowOrderRef, willowOrderRef}});
}

void EventLogManager::OnWillowOrderExtend(std::int32_t willowOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::WillowOrderExtend).Changes(logArgs, {{Key::WillowOrderRef, willowOrderRef}});
}

void EventLogManager::OnWillowOrderSupply(std::int32_t willowOrderRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::WillowOrderSupply).Changes(logArgs, {{Key::WillowOrderRef, willowOrderRef}});
}

// The three reward methods share EventRef and differ in the second value: none for the goal, the
// rank for the ranking, and the step for the steps.
void EventLogManager::OnWorldActionEventGoalRewardCollect(std::int32_t eventRef, const EventLogArgs& logArgs) {
  LoggedAction(Source::WorldActionEventGoalRewardCollect).Changes(logArgs, {{Key::EventRef, eventRef}});
}

// Rank and event are both 32-bit integers. Rank 2 in event 15 is passed as {EventRef, 15}, {Rank,
// 2}; swapped arguments would still compile.
void EventLogManager::OnWorldActionEventRankingRewardCollect(std::int32_t eventRef, std::int32_t rank,
                                                             const EventLogArgs& logArgs) {
  LoggedAction(Source::WorldActionEventRankingRewardCollect)
      .Changes(logArgs, {{Key::EventRef, eventRef}, {Key::Rank, rank}});
}

void EventLogManager::OnWorldActionEventStepRewardCollect(std::int32_t eventRef, std::int32_t step,
                                                          const EventLogArgs& logArgs) {
  LoggedAction(Source::WorldActionEventStepRewardCollect)
      .Changes(logArgs, {{Key::EventRef, eventRef}, {Key::Step, step}});
}

// Takes assets only, whereas the rewards of the same event take a full EventLogArgs. The supplied
// stuff is to be read from those assets.
void EventLogManager::OnWorldActionEventStuffSupply(std::int32_t eventRef, const AssetArgs& assets) {
  LoggedAction(Source::WorldActionEventStuffSupply).Changes(assets, {{Key::EventRef, eventRef}});
}
