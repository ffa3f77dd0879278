/*
 * Declares the calls through which game code reports actions, changes and errors as events. An
 * action takes a number from NewSeqID(), builds events with NewEvent() and passes them to
 * Commit(), which writes them and remembers the number. Methods that take a seqID let several
 * calls describe one action, while the methods for what the player does take just the facts of
 * that action. Scene facts are kept apart from the numbering, in a locked map that is read when a
 * packet warning is reported.
 */
#pragma once

#include "game/foundation/ManagerBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <exception>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

// EventLog and the argument types are just declared here, which is enough for references and for a
// return type. Code that calls NewEvent() needs the full definition of EventLog.
class AssetArgs;
class EventLog;
class NonAssetArgs;
struct EventLogArgs;
// The underlying type is given so that the enum is complete at this point and can be passed by
// value and used as a map key. It has to match the type in the definition.
enum class EventKeys : std::int32_t;
enum class EventSources : std::int32_t;

// Logs what the player does, what changes by it, and errors, each as a line of JSON. All lines of one action have the
// same sequence number. Nothing is written unless GameConfig::Logging::UserLogToDebug is set.
class EventLogManager final : public ManagerBase<EventLogManager> {
 public:
  using Key = EventKeys;
  using Source = EventSources;
  // Lists hold shared pointers to a base type, so entries of different derived types fit in one
  // list. A vector of pointers to a derived type does not convert to it, so the caller has to
  // build the list with the base type. The const in the parameters below protects the list, not
  // the objects it points to.
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;
  using MoneyChanges = List<Kivra::AvatarMoneyChangeBase>;

  // Takes the first sequence number from the clock, so that each scene has numbers of its own.
  void Awake() override;
  // Increments first, so the value set by Awake() is not given out itself: with seqNo at 41 the
  // call returns 42 and keeps 42. After 4294967295 comes 0, so compare numbers for equality and
  // not for order. Call it once for each action and pass the result on, as a second call starts a
  // new group of lines.
  std::uint32_t NewSeqID() { return ++seqNo; }
  // Just pairs a number with a source. It does not take a new number or write anything, so several
  // events can be made with the same seqID, and each has to go through Commit() to reach the log.
  EventLog NewEvent(std::uint32_t seqID, Source source) const;
  // Remembers the number of the line passed last, which need not be the highest: committing 8 and
  // then 7 leaves 7.
  void Commit(const EventLog& log);

  // Sets a fact about the scene. OnPacketWarning() adds all facts to its report. Can be called from any thread.
  void SetSceneData(Key key, std::string_view value);
  // Prints one console line for each fact, ordered by key and not by time, and leaves the facts in
  // place. The lock is held for the whole loop, so nothing called from it may set a fact on the
  // same thread.
  void PrintSceneData();
  // Reports the text of e.what() with the origin, the app version and the device. `data` is
  // optional: when it is empty, the line gets no Data pair at all instead of an empty one.
  void OnDotNetException(const std::exception& e, std::string_view originatedFrom, std::string_view data = {});
  // The error text comes first and the origin second. Both are string views, so the compiler does
  // not notice when they are exchanged. The report has the same pairs as that of
  // OnDotNetException(), without Data.
  void OnServerException(std::string_view e, std::string_view originatedFrom);
  // Called when the server has refused something for an unknown reason.
  void OnPacketWarning(std::string_view warningMsg, std::string_view packetAck);
  // Called when a new player has reached this step. Does nothing at present.
  void FirstTimeExperience(std::string_view /*step*/) {}
  // Logs the points of the town and of the house, at most once a day.
  void SnapshotLog();
  // Logs the total at once. The daily limit is in SnapshotLog(), so a direct call is neither held
  // back by it nor counted for it.
  void OnFieldPointSnapshot(std::int32_t total);
  // Has the same single Total pair as the field snapshot; the source tells the two apart.
  void OnInteriorPointSnapshot(std::int32_t total);

  // -- Log what an action has changed. The pairs of `sourceData` are added to each line.
  void OnEventLogArgs(std::uint32_t seqID, Source source, const EventLog& sourceData, const EventLogArgs& logArgs);
  // For callers that have no pairs of their own to add.
  void OnEventLogArgs(std::uint32_t seqID, Source source, const EventLogArgs& logArgs);
  // Takes the asset part of a change alone, for callers that have no complete EventLogArgs. The
  // seqID is the caller's, so this can follow other lines of the same action.
  void OnAssetChanged(std::uint32_t seqID, Source source, const EventLog& sourceData, const AssetArgs& assets);
  void OnAssetChanged(std::uint32_t seqID, Source source, const AssetArgs& assets);
  // The counterpart for changes that are not assets. An action that has both kinds passes the same
  // seqID to both calls.
  void OnNonAssetChanged(std::uint32_t seqID, Source source, const EventLog& sourceData, const NonAssetArgs& nonAssets);
  void OnNonAssetChanged(std::uint32_t seqID, Source source, const NonAssetArgs& nonAssets);
  // Experience is reported from level change records, so this takes the whole list.
  // OnLevelChanged() below takes a level number instead.
  void OnExpChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                    const List<Kivra::AvatarLevelChangeBase>& changes);
  void OnExpChanged(std::uint32_t seqID, Source source, const List<Kivra::AvatarLevelChangeBase>& changes);
  // The overloads with three arguments differ in what comes first: a number first means the
  // caller's action, a source first means a new number. EventSources is a scoped enum, so an
  // integer is not taken for a source by accident.
  void OnMoneyChanged(std::uint32_t seqID, Source source, const EventLog& sourceData, const MoneyChanges& changes);
  void OnMoneyChanged(std::uint32_t seqID, Source source, const MoneyChanges& changes);
  // Barn and silo have separate record types and separate methods, so an action that touches both
  // needs two calls with one seqID.
  void OnBarnChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                     const List<Kivra::BarnChangeBase>& changes);
  void OnBarnChanged(std::uint32_t seqID, Source source, const List<Kivra::BarnChangeBase>& changes);
  void OnSiloChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                     const List<Kivra::SiloChangeBase>& changes);
  void OnSiloChanged(std::uint32_t seqID, Source source, const List<Kivra::SiloChangeBase>& changes);
  void OnFurnitureChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                          const List<Kivra::FurnitureChangeBase>& changes);
  void OnFurnitureChanged(std::uint32_t seqID, Source source, const List<Kivra::FurnitureChangeBase>& changes);
  void OnArtifactChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                         const List<Kivra::ArtifactChangeBase>& changes);
  void OnArtifactChanged(std::uint32_t seqID, Source source, const List<Kivra::ArtifactChangeBase>& changes);
  void OnSpecialtyChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                          const List<Kivra::SpecialtyChangeBase>& changes);
  void OnSpecialtyChanged(std::uint32_t seqID, Source source, const List<Kivra::SpecialtyChangeBase>& changes);
  // Use this form to add pairs to a ticket line. The form that takes its own number has no place
  // for them, so call NewSeqID() first and pass the result here.
  void OnTicketChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                       const List<Kivra::TicketChangeBase>& changes);
  void OnTicketChanged(std::uint32_t seqID, Source source, const List<Kivra::TicketChangeBase>& changes);
  // The element type of the list selects between this and the next overload, one for the bag and
  // one for the cabinet. Pass a typed list: a bare {} fits both and does not compile.
  void OnEquipmentChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                          const List<Kivra::ClothBagChangeBase>& changes);
  void OnEquipmentChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                          const List<Kivra::ClothCabinetChangeBase>& changes);
  // From here to the mail removals sourceData is required. A caller without pairs of its own still
  // has to pass an event, which NewEvent() can make.
  void OnSkillChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                      const List<Kivra::SkillChangeBase>& changes);
  void OnPetItemChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                        const List<Kivra::PetItemChangeBase>& changes);
  void OnGuildChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                      const List<Kivra::GuildChangeBase>& changes);
  void OnMailChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                     const List<Kivra::MailChangeBase>& changes);
  void OnSocialMailChanged(std::uint32_t seqID, Source source, const EventLog& sourceData,
                           const List<Kivra::SocialMailChangeBase>& changes);
  // Takes the mail itself and not a list of changes, so adding several mails takes one call for
  // each, all with the same seqID.
  void OnMailAdded(std::uint32_t seqID, Source source, const EventLog& sourceData, const Kivra::Mail& mail);
  // Two kinds of removal record share this name, and the type of `removal` selects the overload.
  // Each call covers one record.
  void OnSocialMailRemoved(std::uint32_t seqID, Source source, const EventLog& sourceData,
                           const Kivra::MailChangeRemove& removal);
  void OnSocialMailRemoved(std::uint32_t seqID, Source source, const EventLog& sourceData,
                           const Kivra::SocialMailChangeRemove& removal);
  // The quest and order methods take no sourceData, so pairs that belong to the action have to go
  // on another line with the same seqID.
  void OnMainQuestChanged(std::uint32_t seqID, Source source, const List<Kivra::MainQuestChangeBase>& changes);
  void OnEventQuestChanged(std::uint32_t seqID, Source source, const List<Kivra::EventQuestChangeBase>& changes);
  void OnSideQuestChanged(std::uint32_t seqID, Source source, const List<Kivra::SideQuestChangeBase>& changes);
  void OnTimeOrderChanged(std::uint32_t seqID, Source source, const List<Kivra::TimeOrderChangeBase>& changes);
  void OnWillowOrderChanged(std::uint32_t seqID, Source source, const List<Kivra::WillowOrderChangeBase>& changes);

  // -- The same with a new sequence number
  void OnMoneyChanged(Source source, const EventLog& sourceData, const MoneyChanges& changes);
  // Use this when the change stands alone. If other lines describe the same action, use the form
  // with a seqID, or the lines can't be grouped by their number.
  void OnMoneyChanged(Source source, const MoneyChanges& changes);
  void OnTicketChanged(Source source, const List<Kivra::TicketChangeBase>& changes);
  // The caller gives no source here, unlike in the calls around it. `level` is a plain number and
  // the changes that came with it go in logArgs.
  void OnLevelChanged(std::int32_t level, const EventLogArgs& logArgs);
  // The removals take the id of the removed entry instead of a list of changes. The source is left
  // to the caller, so different reasons for a removal can be told apart.
  void OnEventQuestRemoved(Source source, std::int32_t questRefID);
  void OnTimeOrderRemoved(Source source, std::int32_t timeOrderRefID);
  void OnWillowOrderRemoved(Source source, std::int32_t willowOrderRefID);

  // -- What the player does
  void OnAchievementRewardCollect(std::int32_t achievementRef, const EventLogArgs& logArgs);
  // The methods of this group take neither a seqID nor a source and return nothing. Everything
  // that should be on record for the action therefore has to be in the arguments of the one call.
  void OnAnimalCollect(const EventLogArgs& logArgs);
  // Gets a list of changes where OnHouseConstruct() and OnCraftShopConstruct() get a reference
  // number. The two other methods of this shape are those for the beauty shop and the shop.
  void OnAquariumConstruct(const List<Kivra::AquariumChangeBase>& changes, const AssetArgs& assets);
  void OnAquariumFishAdd(std::int32_t fishRef, const NonAssetArgs& nonAssets);
  // The second number is a habitat and not a fishRef, unlike in the calls for adding and selling a
  // fish.
  void OnAquariumFishFeed(std::int64_t residentID, std::int32_t fishHabitat, const AssetArgs& assets);
  void OnAquariumFishRewardCollect(const MoneyChanges& money);
  // Has no argument for money or assets, so income from the sale can't be passed along here.
  void OnAquariumFishSell(std::int32_t fishRef);
  void OnArtifactItemBuy(const AssetArgs& assets);
  void OnArtifactMixerFinishNow(const AssetArgs& assets);
  void OnArtifactMixerItemAdd(const AssetArgs& assets);
  void OnArtifactMixerItemRewardCollect(const AssetArgs& assets);
  void OnArtifactMixerSlotAdd(const AssetArgs& assets);
  // The five references are all of one integer type, so only their order tells them apart: hair,
  // hair color, face, skin color, body. OnOutfitBeautyReplace() uses the same order for the first
  // four and has no body.
  void OnAvatarCreate(Kivra::Blueprint::Gender gender, std::int32_t hairRef, std::int32_t hairColorRef,
                      std::int32_t faceRef, std::int32_t skinColorRef, std::int32_t bodyRef, bool random);
  void OnAvatarGuildRaceOrderTokenAdd(const AssetArgs& assets);
  // The old name comes first. Both are strings, so an exchange compiles and reverses the meaning.
  void OnAvatarNicknameChange(const std::string& oldName, const std::string& newName, const MoneyChanges& money);
  void OnBarnCapacityIncrease(std::int32_t warehouseRef, const AssetArgs& assets);
  void OnBarnItemBuyNow(const AssetArgs& assets);
  void OnBeautyShopConstruct(const List<Kivra::BeautyShopChangeBase>& changes, const AssetArgs& assets);
  // The first-payment changes travel in a list of their own beside logArgs, so the caller has to
  // fill both.
  void OnBillingCollect(std::int32_t billingNo, std::int32_t saleItemRef, bool thirdParty,
                        const List<Kivra::PaymentFirstEventChangeBase>& paymentFirstChanges,
                        const EventLogArgs& logArgs);
  // Avatar and resident ids have 64 bits, while design references such as boatRef have 32. An id
  // passed in the place of a reference would keep just its low 32 bits: 4294967301 would become 5.
  void OnBlockAvatarAdd(std::int64_t avatarID);
  void OnBlockAvatarRemove(std::int64_t avatarID);
  void OnBoardOrderItemCollect(std::int32_t slotNo, const AssetArgs& assets);
  void OnBoardOrderItemSkipCoolTime(std::int32_t slotNo, const MoneyChanges& money);
  void OnBoardOrderItemSupply(std::int32_t slotNo, const EventLogArgs& logArgs);
  void OnBoatAdd(std::int32_t boatRef, const AssetArgs& assets);
  // The boat comes first and the box second in the box calls. OnBoatBoxSupplyHelp() puts the
  // resident before both.
  void OnBoatBoxHelpClose(std::int32_t boatRef, std::int32_t boxNo, const EventLogArgs& logArgs);
  void OnBoatBoxNeedHelp(std::int32_t boatRef, std::int32_t boxNo);
  void OnBoatBoxSupply(std::int32_t boatRef, std::int32_t boxNo, const EventLogArgs& logArgs);
  void OnBoatBoxSupplyHelp(std::int64_t residentID, std::int32_t boatRef, std::int32_t boxNo, const AssetArgs& assets);
  void OnBoatRewardCollect(std::int32_t boatRef, const AssetArgs& assets);
  void OnBoatRewardCoolTimeSkip(const AssetArgs& assets);
  void OnBoatSkipByAD(std::int32_t boatRef);
  void OnBoatSwitch(std::int32_t boatRef, const AssetArgs& assets);
  void OnBrandShopItemBuy(std::int32_t brandShopRef, const EventLogArgs& logArgs);
  // The pick reference comes before the shop here, while OnBrandShopItemBuy() starts with the
  // shop.
  void OnBrandThemeShopBuy(std::int32_t brandThemeShopPickRef, std::int32_t brandShopRef, const AssetArgs& assets);
  void OnBrandThemeShopExchange(std::int32_t brandThemeShopExchangeRef, const AssetArgs& assets);
  void OnChanceShopBuy(std::int32_t saleItemRef, const EventLogArgs& logArgs);
  void OnChanceShopOpen(std::int32_t saleItemRef);
  // The chat texts are taken as std::string, so a caller that holds a string view has to make a
  // string first. The group chat is identified by a residentID and the private chat by an
  // avatarID.
  void OnChatChannel(const std::string& message);
  void OnChatGroup(std::int64_t residentID, const std::string& message);
  void OnChatMegaphone(const std::string& message, const AssetArgs& assets);
  void OnChatOneToOne(std::int64_t avatarID, const std::string& message);
  void OnChatSpecialMegaphone(const std::string& message, const AssetArgs& assets);
  void OnClothBagCapacityExpand(std::int32_t clothBagRef, const AssetArgs& assets);
  void OnClothCollectionRewardCollect(std::int32_t collectionRef, const AssetArgs& assets);
  void OnCouponRewardCollect(const std::string& code, const NonAssetArgs& nonAssets);
  void OnCraftShopCompleteNow(const AssetArgs& assets);
  void OnCraftShopConstruct(std::int32_t craftShopRef, const AssetArgs& assets);
  void OnCraftShopDesignBuy(std::int32_t craftDesignRef, const AssetArgs& assets);
  void OnCraftShopItemBuy(std::int32_t craftDesignRef, const AssetArgs& assets);
  void OnDailyMissionAction(std::int32_t action, const NonAssetArgs& nonAssets);
  // The mission type follows the assets here, instead of standing with the other facts in front of
  // them.
  void OnDailyMissionLineRewardCollect(std::int32_t lineRef, const AssetArgs& assets, const std::string& missionType);
  void OnDailyMissionStepRewardCollect(std::int32_t dailyMissionStepRef, const AssetArgs& assets);
  void OnDecoItemAdd(const EventLogArgs& logArgs);
  void OnDecoItemRemove(const AssetArgs& assets);
  void OnEventQuestAccept(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnEventQuestClose(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnEventQuestNpcOrderSupply(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnEventQuestSync(const EventLogArgs& logArgs);
  void OnFacebookFriendRewardCollect(const MoneyChanges& money, const List<Kivra::TicketChangeBase>& tickets);
  void OnFacilityAdd(std::int32_t facilityRef, const MoneyChanges& money);
  void OnFacilityComplete(std::int32_t facilityRef, const EventLogArgs& logArgs);
  void OnFacilityInvenAdd(std::int32_t facilityRef);
  void OnFacilityInvenRemove(std::int32_t facilityRef, const NonAssetArgs& nonAssets);
  void OnFacilityMove(const NonAssetArgs& nonAssets);
  void OnFactoryAdd(std::int32_t factoryRef, const MoneyChanges& money);
  void OnFactoryCapacityUpgrade(std::int32_t factoryRef, const MoneyChanges& money);
  // Takes no factoryRef, so the factory can't be named apart from nonAssets.
  // OnFactoryCompleteNow() takes it as an argument, and the two ranch methods differ in the same
  // way.
  void OnFactoryComplete(const NonAssetArgs& nonAssets);
  void OnFactoryCompleteNow(std::int32_t factoryRef, const EventLogArgs& logArgs);
  void OnFactoryProductAdd(const EventLogArgs& logArgs);
  void OnFactoryProductCollect(const EventLogArgs& logArgs);
  void OnFactoryProductFinishNowByTicket(std::int32_t factoryRef, const AssetArgs& assets);
  // Expects the stuffRef of the product, where the neighbouring calls for finishing and skipping
  // time expect a factoryRef. Both are 32-bit integers, so the compiler does not tell them apart.
  void OnFactoryProductRemove(std::int32_t stuffRef, const AssetArgs& assets);
  void OnFactoryProductTimeSkip(std::int32_t factoryRef, const AssetArgs& assets);
  void OnFactoryRemove(std::int32_t factoryRef);
  void OnFactorySkillAdd(std::int32_t factorySkillRef, const AssetArgs& assets);
  void OnFactorySkinApply(std::int32_t factorySkinRef);
  void OnFactorySkinBuy(std::int32_t factorySkinRef, const AssetArgs& assets);
  void OnFameHallCommentAdd(const std::string& message);
  // `tickets` holds reward items and not ticket changes, so a list made for OnTicketChanged() does
  // not fit. The bonus is a float, so it can carry a fraction.
  void OnFameReward(std::int32_t fameRef, float diaBonusForPayment, const List<Kivra::RewardItem>& tickets);
  void OnFarmAdd(const EventLogArgs& logArgs);
  void OnFarmCropAdd(const EventLogArgs& logArgs);
  void OnFarmCropAddNow(const EventLogArgs& logArgs);
  void OnFarmCropCollect(const EventLogArgs& logArgs);
  void OnFarmCropWater(std::int64_t residentID, const EventLogArgs& logArgs);
  void OnFarmRemove();
  void OnFieldDecoAdd(const EventLogArgs& logArgs);
  void OnFieldDecoRemove(const AssetArgs& assets);
  void OnFieldDecoRemoveAll();
  // Despite the name there is no reference argument; what was removed can be given only through
  // `assets`. OnFieldDecoRemoveAll() takes nothing at all.
  void OnFieldDecoRemoveByRef(const AssetArgs& assets);
  void OnFieldPetCapacityExpand(std::int32_t capacity, const AssetArgs& assets);
  // The pet comes before the resident here. The fishing calls below start with the resident, so
  // check the order when copying a call.
  void OnFieldPetCare(std::int32_t petRef, std::int64_t residentID, const AssetArgs& assets);
  void OnFieldPetCareRewardCollect(std::int32_t petRef, const AssetArgs& assets);
  void OnFieldPetFactoryProductFinish(std::int32_t petRef);
  void OnFieldPetFeedPut(std::int32_t petRef, const AssetArgs& assets);
  void OnFieldPetLevelUp(std::int32_t petRef, const AssetArgs& assets);
  void OnFieldPetSelectItemCollect(std::int32_t petRef, const AssetArgs& assets);
  void OnFishingFillet(std::int64_t residentID, std::int32_t fishRef, const AssetArgs& assets);
  void OnFishingPlay(std::int64_t residentID, const EventLogArgs& logArgs);
  void OnFriendAdd(std::int64_t avatarID, const NonAssetArgs& nonAssets);
  // Adding takes the list of gift changes with the assets. Collecting identifies a single gift by
  // its sender and its number.
  void OnFriendGiftAdd(std::int64_t residentID, const List<Kivra::FriendGiftChangeBase>& changes,
                       const AssetArgs& assets);
  void OnFriendGiftCollect(std::int64_t senderID, std::int32_t giftNo, const AssetArgs& assets);
  void OnFriendRemove(std::int64_t avatarID);
  void OnFurnitureCollectionReward(std::int32_t collectionRef, const AssetArgs& assets);
  void OnFurnitureItemBuy(const EventLogArgs& logArgs);
  void OnGoalAchieveEventRewardCollect(std::int32_t goalAchieveEventRef, std::int32_t step,
                                       const EventLogArgs& logArgs);
  void OnGoalItemEventBuy(std::int32_t saleItemRef, const EventLogArgs& logArgs);
  void OnGoalItemEventRewardCollect(std::int32_t saleItemRef, std::int32_t step, const EventLogArgs& logArgs);
  void OnGuildAdd(std::int64_t guildID, const std::string& name, const std::string& message, const AssetArgs& assets);
  void OnGuildChat(std::int64_t guildID, const std::string& message);
  void OnGuildJoin(std::int64_t guildID);
  void OnGuildJoinCancel(std::int64_t guildID);
  // The guild comes first and the member second, both as 64-bit ids, here and in the kick and
  // master calls. The reply is a plain integer, so the compiler accepts any value.
  void OnGuildJoinReply(std::int64_t guildID, std::int64_t memberID, std::int32_t replyType);
  void OnGuildKick(std::int64_t guildID, std::int64_t memberID);
  void OnGuildLeave(std::int64_t guildID);
  void OnGuildMasterModify(std::int64_t guildID, std::int64_t memberID);
  void OnGuildPuzzleBlockAdd(std::int64_t guildID, std::int32_t puzzleNo, const AssetArgs& assets);
  void OnGuildPuzzleJoin(std::int64_t guildID, std::int32_t puzzleNo);
  void OnGuildPuzzleLeave(std::int64_t guildID, std::int32_t puzzleNo, const AssetArgs& assets);
  void OnGuildPuzzleTokenAdd(const AssetArgs& assets);
  // The race calls begin with the guild, the turn and the race, in this order. All three are
  // 64-bit ids, so keep the order when adding another call of this family.
  void OnGuildRaceOpen(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID);
  void OnGuildRaceOrderBoxClose(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID, std::int32_t boxNo);
  void OnGuildRaceOrderBoxCoolTimeSkip(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                       std::int32_t boxNo, const AssetArgs& assets);
  void OnGuildRaceOrderBoxOpen(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID, std::int32_t boxNo);
  // The order box calls count with boxNo and the task calls with taskNo. Closing a task also takes
  // the race changes, which dropping one does not.
  void OnGuildRaceOrderTaskClose(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID, std::int32_t taskNo,
                                 const List<Kivra::GuildRaceChangeBase>& changes, const AssetArgs& assets);
  void OnGuildRaceOrderTaskDrop(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID, std::int32_t taskNo);
  void OnGuildRaceRankRewardCollect(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                    const AssetArgs& assets);
  void OnGuildRaceResultRecord(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID);
  void OnGuildRaceResultRewardCollect(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                      const AssetArgs& assets);
  void OnGuildRemove(std::int64_t guildID);
  void OnHeartBuy(std::int32_t heartShopRef, const AssetArgs& assets);
  void OnHouseConstruct(std::int32_t houseRef, const AssetArgs& assets);
  void OnItemCountCollectionRewardCollect(std::int32_t itemCountCollectionRef, const AssetArgs& assets);
  void OnLadderGameClose();
  void OnLadderGameCommissionCollect(const AssetArgs& assets);
  void OnLadderGameCoolTimeSkip(const AssetArgs& assets);
  void OnLadderGameJoin(std::int32_t slotNo, const AssetArgs& assets);
  void OnLadderGameOpen();
  void OnLadderGameRewardCollect(std::int32_t slotNo, const AssetArgs& assets);
  void OnLadderGameSlotAdd(const AssetArgs& assets);
  void OnLandmarkConstruct(std::int32_t townRef, const AssetArgs& assets);
  void OnLemurGameAdd();
  // gemNo comes before gemRef. The calls for adding, joining and starting a game take no
  // arguments, so they record just that the step happened.
  void OnLemurGamePlayerHit(std::int32_t gemNo, std::int32_t gemRef);
  void OnLemurGamePlayerJoin();
  void OnLemurGameResultInfo(const List<Kivra::LemurGamePlayer>& players);
  void OnLemurGameRewardCollect(const AssetArgs& assets);
  void OnLemurGameStart();
  void OnLetterAdd(std::int64_t residentID, const std::string& message, const NonAssetArgs& nonAssets);
  void OnLevelGuideRewardCollect(std::int32_t levelGuideRef, const AssetArgs& assets);
  void OnLivestockBuy(std::int32_t livestockRef, const EventLogArgs& logArgs);
  void OnLivestockFeed(const EventLogArgs& logArgs);
  void OnLivestockProductCollect(const EventLogArgs& logArgs);
  void OnLuckyBagEventBuy(std::int32_t saleItemRef, std::int32_t luckyBagEventSetRef, const EventLogArgs& logArgs);
  void OnMailRead(const EventLogArgs& logArgs);
  void OnMainQuestAccept(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnMainQuestClose(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnMainQuestFacilityAction(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnMainQuestFixedNpcOrderSupply(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnMainQuestNpcTalk(std::int32_t questRef, const EventLogArgs& logArgs);
  // This step has 16 bits, while the other step arguments in this class have 32. Values above
  // 32767 do not fit: 65537 would arrive as 1.
  void OnMoneyAchieveEventRewardCollect(std::int32_t moneyAchieveEventRef, std::int16_t step,
                                        const EventLogArgs& logArgs);
  void OnMultiCollectBuy(std::int32_t multiCollectRef, const AssetArgs& assets);
  // Pets of this group are reported apart from field pets, through methods with matching names.
  // Choose by the kind of pet, as petRef has the same type in both.
  void OnMyPetFactoryProductFinish(std::int32_t petRef);
  void OnMyPetFeedPut(std::int32_t petRef, const AssetArgs& assets);
  void OnMyPetLevelUp(std::int32_t petRef, const AssetArgs& assets);
  void OnMyPetSelectItemCollect(std::int32_t petRef, const AssetArgs& assets);
  void OnNpcTownRoadShopItemBuy(std::int32_t slotNo, const AssetArgs& assets);
  // The order id is text here, so it has to be passed on as it is and not turned into a number.
  void OnOfferwallRewardCollect(const std::string& orderID, const AssetArgs& assets);
  void OnOutfitBeautyReplace(std::int32_t hairRef, std::int32_t hairColorRef, std::int32_t faceRef,
                             std::int32_t skinColorRef, const MoneyChanges& money);
  void OnOutfitOriginReplace(const MoneyChanges& money);
  // Adding takes the receiver's side as residentID, the package changes and the message.
  // Collecting takes senderID and packageNo instead, and removing takes packageNo alone.
  void OnPackageAdd(std::int64_t residentID, const List<Kivra::PackageChangeBase>& changes, const std::string& message,
                    const AssetArgs& assets);
  void OnPackageCollect(std::int64_t senderID, std::int32_t packageNo, const AssetArgs& assets);
  void OnPackageRemove(std::int32_t packageNo);
  void OnPetItemRemove(std::int32_t petRef, const AssetArgs& assets);
  void OnPetShopEventBuy(std::int32_t petShopEventRef, const AssetArgs& assets);
  void OnPetShopTutorialBuy(std::int32_t petShopRef, const AssetArgs& assets);
  void OnPondFishingContestJoin(std::int64_t residentID, const NonAssetArgs& nonAssets);
  void OnPondFishingContestOpen(const NonAssetArgs& nonAssets);
  void OnPondFishingContestRewardCollect(std::int64_t residentID, std::int32_t rank, const AssetArgs& assets);
  // The last three numbers are fishRef, weight and result, in this order. The result is an integer
  // and not a bool, so it can tell more than two outcomes apart.
  void OnPondFishingPlay(std::int64_t residentID, std::int32_t fishRef, std::int32_t weight, std::int32_t result,
                         const AssetArgs& assets);
  void OnRanchAdd(std::int32_t ranchRef, const MoneyChanges& money);
  void OnRanchComplete(const NonAssetArgs& nonAssets);
  void OnRanchCompleteNow(std::int32_t ranchRef, const EventLogArgs& logArgs);
  void OnRanchRemove(std::int32_t ranchRef);
  void OnRankingRewardCollect(std::int32_t category, const EventLogArgs& logArgs);
  void OnRoadShopCapacityIncrease(std::int32_t capacity, const MoneyChanges& money);
  void OnRoadShopItemBuy(std::int64_t residentID, const EventLogArgs& logArgs);
  // The order is stuffRef, count, totalPrice, slotNo, all with 32 bits, and then the avatar.
  // OnRoadShopItemSell() takes just the price and the slot, with the price first.
  void OnRoadShopItemIncomeCollect(std::int32_t stuffRef, std::int32_t count, std::int32_t totalPrice,
                                   std::int32_t slotNo, std::int64_t avatarID, const AssetArgs& assets);
  void OnRoadShopItemRemove(std::int32_t slotNo, const AssetArgs& assets);
  void OnRoadShopItemSell(std::int32_t totalPrice, std::int32_t slotNo, const EventLogArgs& logArgs);
  void OnRoadShopItemTradeBuy(std::int64_t residentID, const EventLogArgs& logArgs);
  // The slot comes before the trader here, but in OnRoadShopItemTradeSell() the trader comes first
  // and the slot last of the numbers.
  void OnRoadShopItemTradeCollect(std::int32_t slotNo, std::int64_t traderID, const AssetArgs& assets);
  void OnRoadShopItemTradeRemove(std::int32_t slotNo, const AssetArgs& assets);
  void OnRoadShopItemTradeSell(std::int64_t traderID, std::int32_t stuffRef, std::int32_t count, std::int32_t slotNo,
                               const EventLogArgs& logArgs);
  void OnRoadShopNoticeModify(const std::string& message);
  void OnShellfishCollect(const EventLogArgs& logArgs);
  void OnShopConstruct(const List<Kivra::ShopChangeBase>& changes, const AssetArgs& assets);
  void OnShopItemBuy(std::int64_t residentID, const EventLogArgs& logArgs);
  // buildingNo has 64 bits, unlike slotNo or boxNo, so don't store it in a 32-bit variable on the
  // way here.
  void OnShopItemRewardCollect(std::int64_t buildingNo, const MoneyChanges& money);
  void OnShopItemUpdateNow(std::int64_t buildingNo, const MoneyChanges& money);
  void OnSideQuestAccept(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnSideQuestClose(std::int32_t questRef, const EventLogArgs& logArgs);
  void OnSiloCapacityIncrease(std::int32_t warehouseRef, const AssetArgs& assets);
  void OnSiloItemBuyNow(const AssetArgs& assets);
  void OnSiteOpen(std::int32_t slotNo, const AssetArgs& assets);
  void OnSocialMailRead(const EventLogArgs& logArgs);
  void OnSpecialtyMakerAdd(std::int32_t specialtyRef, const AssetArgs& assets);
  void OnSpecialtyMakerCollect(std::int32_t specialtyRef, const AssetArgs& assets);
  void OnSpecialtyMakerHand(std::int32_t specialtyRef, std::int64_t residentID, const EventLogArgs& logArgs);
  void OnSpecialtyMakerHandCoolTimeSkip(const MoneyChanges& money);
  // Both answers go through this call and `accept` tells them apart. An integer converts to bool,
  // so an id passed in its place would compile and count as true unless it is 0.
  void OnSpecialtyMakerHanderConfirm(std::int32_t specialtyRef, std::int64_t handerID, bool accept,
                                     const AssetArgs& assets);
  void OnSpecialtyMakerLevelUp(std::int32_t specialtyRef, const AssetArgs& assets);
  void OnSpecialtyMakerRemove(std::int32_t specialtyRef, const AssetArgs& assets);
  void OnSpecialtyMakerUpgrade(std::int32_t specialtyRef, const AssetArgs& assets);
  void OnTicketShopItemBuy(const EventLogArgs& logArgs);
  void OnTimeOrderAccept(std::int32_t timeOrderRef, const EventLogArgs& logArgs);
  // Adding takes no timeOrderRef; the other time order calls of this group do. Buying a willow
  // order is the same kind of exception among the willow order calls.
  void OnTimeOrderAdd(const EventLogArgs& logArgs);
  void OnTimeOrderClose(std::int32_t timeOrderRef, const EventLogArgs& logArgs);
  void OnTimeOrderDrop(std::int32_t timeOrderRef, const EventLogArgs& logArgs);
  void OnTimeOrderExtend(std::int32_t timeOrderRef, const EventLogArgs& logArgs);
  void OnTimeOrderSupply(std::int32_t timeOrderRef, const EventLogArgs& logArgs);
  void OnTimeOrderSwitch(std::int32_t timeOrderRef, const EventLogArgs& logArgs);
  void OnTownAdd(std::int32_t townRef, const AssetArgs& assets);
  void OnTownVisit(std::int64_t residentID);
  void OnTreeAdd(std::int32_t treeRef, const MoneyChanges& money);
  void OnTreeFruitCollect(const EventLogArgs& logArgs);
  void OnTreeFruitWater(std::int64_t residentID, const EventLogArgs& logArgs);
  // Covers several trees in one call, as a vector of plain numbers and not of shared pointers. The
  // only changes it takes are those of the barn.
  void OnTreeRemove(const std::vector<std::int32_t>& treeRefs, const List<Kivra::BarnChangeBase>& barn);
  void OnTreeRevive(std::int32_t treeRef, const MoneyChanges& money);
  void OnTresureBoxCollect(std::int32_t treasureBoxRef, const AssetArgs& assets);
  void OnTresureBoxOpen(std::int32_t treasureBoxRef);
  void OnTutorialSave(std::int32_t tutorialRef, Kivra::TutorialState state, const EventLogArgs& logArgs);
  void OnWillowOrderBuy(const EventLogArgs& logArgs);
  void OnWillowOrderClose(std::int32_t willowOrderRef, const EventLogArgs& logArgs);
  void OnWillowOrderDrop(std::int32_t willowOrderRef, const EventLogArgs& logArgs);
  void OnWillowOrderExtend(std::int32_t willowOrderRef, const EventLogArgs& logArgs);
  void OnWillowOrderSupply(std::int32_t willowOrderRef, const EventLogArgs& logArgs);
  void OnWorldActionEventGoalRewardCollect(std::int32_t eventRef, const EventLogArgs& logArgs);
  // Rank and step have the same type and the same place in the ranking and the step call, so only
  // the method name says which of them the number is.
  void OnWorldActionEventRankingRewardCollect(std::int32_t eventRef, std::int32_t rank, const EventLogArgs& logArgs);
  void OnWorldActionEventStepRewardCollect(std::int32_t eventRef, std::int32_t step, const EventLogArgs& logArgs);
  void OnWorldActionEventStuffSupply(std::int32_t eventRef, const AssetArgs& assets);

  // Is 0 until Awake() replaces it, so a number taken earlier does not belong to the later series.
  // sceneDataLock does not cover it.
  std::uint32_t seqNo = 0;  // the last number that was given out
  // Stays 0 until the first Commit(). A number that was given out but not committed does not show
  // up here.
  std::uint32_t lastCommitedSeqNo = 0;

 private:
  // Both fields are written under sceneDataLock, so a reader that holds it sees a value together
  // with its own time. The value is a copy, as the caller's view may end after SetSceneData()
  // returns.
  struct SceneFact {
    std::string value;
    // Steps get coarser as the time grows: from 131072 seconds, about 36 hours, neighbouring float
    // values are 1/64 second apart.
    float time = 0;  // seconds since the program started
  };

  // Has to be held for each read or write of sceneData, including a whole loop over it, as another
  // thread may insert meanwhile. It is not recursive, so code that holds it must not call a method
  // that takes it.
  std::mutex sceneDataLock;
  // Keeps one fact for each key, so setting a key again replaces both value and time and no
  // history remains. Loops go through it in the numeric order of the keys.
  std::map<Key, SceneFact> sceneData;
};
