/*
 * Answers requests with successful but almost empty records, to see that nothing breaks and that
 * no part of an answer is silently ignored. Once the town is loaded, a hook takes each request in
 * place of the servers and queues its type and context. Try then sends each request four times,
 * answering with records nested one level deeper each time, and counts who still holds the parts
 * of the answer. At the end the parts that nobody held must equal kLeftOut, and the contexts must
 * all be gone.
 */
#include "engine/thrift/Json.h"
#include "engine/thrift/Memory.h"
#include "engine/thrift/RecordType.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/AdvertRequests.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/ArtifactMixerRequests.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/net/requests/BarnRequests.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/net/requests/BeautyShopRequests.h"
#include "game/net/requests/BoardOrderRequests.h"
#include "game/net/requests/BoatRequests.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/net/requests/ChatRequests.h"
#include "game/net/requests/CraftShopRequests.h"
#include "game/net/requests/EquipmentRequests.h"
#include "game/net/requests/EventRequests.h"
#include "game/net/requests/FacilityRequests.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/FieldDecoRequests.h"
#include "game/net/requests/FriendGiftRequests.h"
#include "game/net/requests/FriendRequests.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/net/requests/GiftBagRequests.h"
#include "game/net/requests/GuildPuzzleRequests.h"
#include "game/net/requests/HouseRequests.h"
#include "game/net/requests/IndividualRankingRequests.h"
#include "game/net/requests/LadderGameRequests.h"
#include "game/net/requests/LemurGameRequests.h"
#include "game/net/requests/LevelRequests.h"
#include "game/net/requests/LivestockRequests.h"
#include "game/net/requests/LuckRequests.h"
#include "game/net/requests/MailRequests.h"
#include "game/net/requests/MailboxRequests.h"
#include "game/net/requests/MasterRequests.h"
#include "game/net/requests/MissionRequests.h"
#include "game/net/requests/OutfitRequests.h"
#include "game/net/requests/PackageRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/net/requests/PondFishingRequests.h"
#include "game/net/requests/QuestRequests.h"
#include "game/net/requests/RanchRequests.h"
#include "game/net/requests/RankingRequests.h"
#include "game/net/requests/RequestFrame.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/net/requests/RouletteRequests.h"
#include "game/net/requests/SessionRequests.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/net/requests/ShopRequests.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/net/requests/TokenRequests.h"
#include "game/net/requests/TreasureBoxRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/net/requests/TutorialRequests.h"
#include "game/net/requests/WareHouseRequests.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "game/world/animals/AnimalController.h"
#include "sandbox/Answers.h"
#include "schema/wire/Animal.h"
#include "schema/wire/OrderBoard.h"
#include "schema/wire/Roles.h"
#include "schema/wire/WillowOrder.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <deque>
#include <set>

namespace {

using engine::thrift::Kind;
using engine::thrift::RecordType;

// Parts of answers that no job has to apply: a field of all answers, a field of one answer, or a whole answer.
const std::set<std::string> kLeftOut = {
    // The game has no bingo, no race between guilds and no store for tokens.
    "BingoChangeList", "GuildRaceOrderChangeList", "NftItemChangeList",
    // A worker who stops keeps the bag until the player collects it.
    "MasterStopWorkAck",
    // Gifts are left in other players' towns, and the missions are read again on the way home. No screen sends
    // invitations.
    "FriendGiftAddAck.DailyMissionChangeList", "SnsInvitationAddAck",
    // A fish that gets away does not change the contest.
    "PondFishingPlayEndAck.PondFishingContestChangeList",
    // The client asks in a separate request how many packs have been bought.
    "BillingCollectAck.DailyItemEventChangeList", "BillingCollectAck.MonthItemEventChangeList",
    // The request reads these parts as soon as the answer comes.
    "ActivityBagAck", "DailyItemEventQueryAck", "MonthItemEventQueryAck", "RefreshLandAck",
    "SnsInvitationRewardCollectAck.SnsInvitationChangeList", "UseLuckyPowderAck.CurrProbability",
    "UseLuckyPowderAck.NextProbabilityBuff",
    // The caller of the request reads these parts.
    "AvatarEnergyFeedAck.EnergyInfo", "BlockAvatarListAck", "FameRankingRankerAck", "FriendRecommendationListAck",
    "FriendSearchAck", "FriendSearchNicknameAck", "IndividualRankingBagAck", "IndividualRankingGetDeliverableAck",
    "LemurGameResultInfoAck", "MasteHireInfoAck", "RankingRankerAck", "RankingResultRecordAck",
    "ShellfishCollectAck.LevelChangeList", "ShellfishCollectAck.ShellfishChangeList",
    "TreeFruitCollectAck.TreeChangeList", "WorshipStatueRewardQueryAck"};

// Returns a successful answer with nested records down to `depth`. Each list has one item, and all numbers are 0.
nlohmann::ordered_json Hollow(const RecordType& type, int depth) {
  // With SiloItemBuyNowAck, depth 0 gives {}, and depth 1 gives its lists one blank item each,
  // such as "MoneyChangeList": [{}]. Depth 2 also fills that item, with
  // "AvatarMoneyChangeCrystal": {}. Numbers, texts and lists of plain values are not written at
  // any depth and so keep their defaults.
  auto fields = nlohmann::ordered_json::object();
  // The depth also ends the recursion for a record type that contains itself.
  if (depth == 0) return fields;
  for (const auto& field : type.fields) {
    if (field.type.kind == Kind::Record) fields[field.name] = Hollow(field.type.Record(), depth - 1);
    // push_back turns the new null field into an array, so the list has exactly one item. NoteLost
    // relies on this when it takes the front of the list.
    if (field.type.kind == Kind::List && field.type.element == Kind::Record)
      fields[field.name].push_back(Hollow(field.type.Record(), depth - 1));
  }
  return fields;
}

// The state shared by the steps is the queue of unanswered requests, filled by the hook and
// emptied by AnswerAt and DropUnanswered, and the two public results, contexts and lost, which the
// test checks after all requests have been tried.
class HollowAnswers : public PlayedTown {
 protected:
  // The hook is global and captures this fixture, so it must go before the fixture's members do.
  // This body runs ahead of the base class's destructor, so a request sent while the town is torn
  // down no longer reaches the queue.
  ~HollowAnswers() override { NetworkHelper::SendInstead = nullptr; }

  void StandInForTheServers() {
    // The hook must return a context just as a real send does, because the request functions
    // attach their handlers to it. Nothing is answered here: the context waits in the queue until
    // AnswerAt runs it or DropUnanswered disposes of it.
    NetworkHelper::SendInstead = [this](std::shared_ptr<Kivra::ReqBase> request) {
      auto context = std::make_shared<NetMessageContext>();
      contexts.push_back(context);
      // Only the type of the request is queued, by address, because that is enough to find the
      // type of the answer. The request itself may be gone by then, so the type must outlive it.
      return unanswered_.emplace_back(&request->GetRecordType(), context).second;
    };
  }

  void DropUnanswered() {
    // The queue is emptied before the first Dispose. If disposing of a context causes another
    // request, that one goes into the new, empty queue and does not disturb the loop over the old
    // one.
    for (const auto& [request, context] : std::exchange(unanswered_, {})) context->Dispose();
  }

  // Takes plain functions and lambdas alike and tries them from left to right. An overloaded
  // function cannot be named here, because its type could not be deduced; wrap it in a lambda that
  // makes the call.
  template <class... Request>
  void Try(Request... requests) {
    (TryOne(requests), ...);
  }

  // Weak pointers, so that this list does not itself keep a context alive and the check at the end
  // of the test can tell whether something else does.
  std::vector<std::weak_ptr<NetMessageContext>> contexts;
  // Names of the parts that nobody held, written in the same three forms as the entries of
  // kLeftOut so that the two sets can be compared directly.
  std::set<std::string> lost;

 private:
  // Chosen for plain functions, even those without parameters, because it matches a function
  // pointer exactly. Lambdas do not match it and go to the overload that takes a std::function.
  template <class Returned, class... Parameters>
  void TryOne(Returned (*send)(Parameters...)) {
    // Each parameter gets the empty value of its type, so numbers are 0, pointers null and strings
    // empty. References are stripped first because they have no empty value, and default arguments
    // do not apply through a function pointer. What the function returns is discarded, so no
    // caller's handlers are attached, and parts meant for the caller count as lost.
    TryOne([send] { send(std::decay_t<Parameters>()...); });
  }

  void TryOne(const std::function<void()>& send) {
    // Each depth catches something else: depth 0 has no parts at all, depth 1 has blank ones, and
    // depths 2 and 3 lead the jobs further into nested records. Each round sends the request
    // again, because a context is answered once.
    for (int depth = 0; depth <= 3; depth++) AnswerAt(depth, send);
    // Shared with the job, so the flag still exists if the job runs after this function has given
    // up waiting.
    auto isDone = std::make_shared<bool>();
    JobHelper::Push([isDone] { *isDone = true; });
    // The job was pushed after those of the four answers, so waiting for it gives them their turn
    // before the next request is tried. Trouble in a job then shows up near the request that
    // caused it.
    WaitUntil([isDone] { return *isDone; });
  }

  // Sends a request and answers it with records down to `depth`. Requests that the answer's jobs send are dropped.
  void AnswerAt(int depth, const std::function<void()>& send) {
    // Jobs of earlier answers may have sent requests of their own. Without this, the front of the
    // queue could be one of those and would be answered in place of the request under test.
    DropUnanswered();
    send();
    // A function that sends nothing when given empty arguments fails here. The assertion leaves
    // just this round; the other depths are still tried.
    ASSERT_FALSE(unanswered_.empty());
    // Copies of the type's address and of the context, not references into the queue, because the
    // entry is removed on the next line. If one call sends several requests, the first is answered
    // and the others are dropped in the next round.
    auto [request, context] = unanswered_.front();
    unanswered_.pop_front();
    // Logged once per request and before its first answer, so that after a crash the last such
    // line names the request concerned.
    if (depth == 0) engine::Log("hollow: {}", request->name);
    const RecordType& type = sandbox::AnswerTypeOf(*request);
    auto answer = type.Make();
    // FromJson looks fields up by name, and Hollow takes the names from the same type, so the two
    // always match.
    engine::thrift::FromJson(*answer, Hollow(type, depth));
    context->Run(answer);
    // This must follow Run at once, with no wait between them. The jobs are still queued and hold
    // their records; after they have run they let go, and the parts that they applied would look
    // lost.
    NoteLost(answer);
  }

  // Notes the parts of the answer that no job applies: jobs hold the records that they apply, or the whole answer.
  void NoteLost(const std::shared_ptr<engine::thrift::Record>& answer) {
    // The answer is passed by reference and so is not counted again here. A third holder means
    // that a job has kept the whole answer and can reach all its parts, so none of them is noted.
    constexpr int kHolders = 2;  // this test and the request's context
    if (answer.use_count() > kHolders) return;
    // At depth 0 no part is given and nothing can be noted. From depth 1 on, the given fields are
    // those that Hollow wrote, each either a record or a list of records, and the casts below
    // depend on that.
    engine::thrift::ForEachGiven(*answer, [&](const engine::thrift::Field& field, const std::byte* value) {
      using namespace engine::thrift;
      // Bound by reference on purpose: a copy would raise the count to 2, and no part would ever
      // seem lost.
      const Pointer& record = field.type.kind == Kind::List ? As<Records>(value).front() : As<Pointer>(value);
      // A count of 1 means that the answer alone holds the record. A job that copied the list also
      // counts, since copying a list of pointers adds a holder to each record.
      if (record.use_count() > 1) return;
      std::string of(answer->GetRecordType().ShortName()), name = field.name;
      // The broadest entry that fits is used. A lost BingoChangeList is noted under that name
      // whatever the answer, and a part of MasterStopWorkAck under the name of the answer.
      // DailyMissionChangeList in FriendGiftAddAck matches neither form, so it becomes
      // "FriendGiftAddAck.DailyMissionChangeList".
      lost.insert(kLeftOut.contains(name) ? name : kLeftOut.contains(of) ? of : of + "." + name);
    });
  }

  // In the order of sending. The entries own their contexts, so one that is left here stays alive
  // until it is answered or dropped.
  std::deque<std::pair<const RecordType*, NetMessageContext::Pointer>> unanswered_;
};

// Many of these requests have no screen yet.
TEST_F(HollowAnswers, AreOfTheKindThatTheRequestExpectsAndBringNothingDown) {
  using namespace NetworkHelper;
  // Signing in and loading the town need real answers, so the hook is set after them. From then on
  // a request gets an answer only from AnswerAt.
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  StandInForTheServers();
  // Add a new request function to one of these lists. If its answer has a part that no job takes,
  // the comparison at the end prints the part's name; then either apply it or add it to kLeftOut
  // with the reason.
  Try(SendAvatarNicknameChange, SendAvatarGreetingChange, SendAvatarPreview, SendTownNameChange,
      SendAvatarPreferenceUpdate, SendTownDayNightStateChangeReq, SendFireNotiType, NoticeReq, SendVipRead,
      GetContractInfoReq, SendAdvertRewardCollect, SendAdvertAbandon, SendAdvertFailRewardCollect, SendAquariumAdd,
      SendAquariumMove, SendAquariumComplete, SendAquariumCompleteNow, SendAquariumUpgrade, SendAquariumFishAdd,
      SendAquariumFishSell, SendAquariumFishFeed, SendAquariumFishFeedRewardCollect, SendArtifactMixerItemAdd,
      SendArtifactMixerItemRewardCollect, SendArtifactMixerItemFinishNow, SendArtifactMixerSlotAdd,
      SendArtifactMixerHelp, SendBarnItemGet, SendBarnItemDetailGet, SendGetBattleTicketInfoReq,
      SendGetGetBattleTicketCfgReq, SendGetBattleTicketRewardReq, SendBeautyShopMove, SendBeautyShopUpgrade,
      SendBeautyShopComplete, SendChanceShopOpen, SendChanceShopOpenLogin, SendSpecialItemEventBuy,
      SendGoalItemEventBuy, SendChanceShopBuy, SendLevelChanceShopBuy, SendBillingCollect, SendOfferwallRewardCollect,
      SendPeriodItemEventRewardCollect, SendLuckyBagItemEventBuy, SendChatChannelSwitch, SendChatChannelSend,
      SendChatGroupSend, SendChatGroupUpdate, SendChatMegaphoneSend, SendChatSpecialMegaphoneSend,
      SendOneToOneChatPropose, SendOneToOneChatProposeReply, SendOneToOneChatSend, SendOneToOneChatClose,
      SendCraftShopItemBuy, SendCraftShopDesignBuy, SendEquipFragmentSynthesisReq, SendEquipUpdateAllReq);
  // All requests share this one town, and the jobs of each answer act on what earlier ones left
  // behind, so a failure may depend on the order of the lists.
  Try(SendEquipSellReq, SendEquipmentFragmentBuyReq, SendAttendanceBasicAttend, SendAttendanceBasicExtraAttend,
      SendAttendanceEventAttend, SendAttendanceEventReward, SendAttendanceComebackEventAttend,
      SendAttendanceComebackEventReward, SendAttendanceStarterAttend, SendAttendanceStarterReward,
      SendMoneyAchieveEventRewardCollect, SendGoalItemEventRewardCollect, SendGoalAchieveEventRewardCollect,
      SupplyWorldActionEventStuff, RequestWorldActionEventProgress, CollectWorldActionEventStepReward,
      CollectWorldActionEventGoalReward, CollectWorldActionEventRankingReward, SendFacilityAdd, SendFacilityMove,
      SendFacilityComplete, SendFacilityTimeSkip, SendFacilityInvenAdd, SendFacilityInvenRemove, SendFieldDecoAdd,
      SendFieldDecoMove, SendFieldDecoRemove, SendFieldDecoRemoveByRef, SendNamePlateAdd, SendNamePlateMove,
      SendNamePlateRemove, SendNamePlateTextChange, SendFriendGiftAdd, SendFriendGiftRead, SendFriendGiftCollect,
      SendFriendList, SendFriendFollowerList, SendFriendHelperList, SendFriendSupplyHelpNeederPaper,
      SendFriendHandHelpNeederPaper, SendFriendCareHelpNeederPaper, SendFriendRecommendationList, SendFriendSearch,
      SendFriendSearchNickname, SendFriendAdd, SendFriendRemove, SendBlockAvatarAdd, SendBlockAvatarRemove,
      SendBlockAvatarList, SendSnsInvitationRewardCollectReq, SendSnsInvitationAdd, SendShellfishCollect, SendFishing,
      SendFishFillet, SendDailyGiftBag, SendMonthGiftBag, SendGuildPuzzleJoin, SendGuildPuzzleLeave,
      SendAvatarGuildPuzzleTokenAdd, SendGuildPuzzleBlockAdd);
  Try(SendDecoItemAdd, SendDecoItemMove, SendDecoItemRemove, SendLinoleumReplace, SendWallpaperReplace,
      SendPartitionReplace, SendLinoleumAddAll, SendWallPaperAddAll, SendLinoleumRemoveByRef, SendWallPaperRemoveByRef,
      SendPartitionRemoveByRef, SendHouseInteriorRemoveAll, SendHouseMove, SendHouseUpgrade, SendLandmarkMove,
      SendLandmarkUpgrade, SendLadderGameSlotAdd, SendLadderGameOpen, SendLadderGameNotice, SendLadderGameJoin,
      SendLadderGameClose, SendLadderGameRewardCollect, SendLadderGameCommissionCollect, SendLadderGameCoolTimeSkip,
      SendLemurGameAdd, SendLemurGameStart, SendLemurGamePlayerJoin, SendLemurGameNoticeSend, SendLemurGamePlayerHit,
      SendLemurGameResultInfo, SendLemurGameRewardCollect, SendLevelGuideRewardCollectAck, SendAchievementRewardCollect,
      SendItemCountCollectionRewardCollect, SendFurnitureCollectionReward, SendMarketReviewRewardCollect, SendSiteOpen,
      SendUseLuckyPowderReq, GetStarProductProbability, SendStarProductLv, SendGetBlueStarDustCardId, SendLetterAdd,
      SendLetterRead, SendLetterRemove, SendLetterPaperAddNow, SendMail, SendSocialMail, SendMailRead, SendMailReadAll,
      SendSocialMailRead, SendSocialMailReadAll, SendDailyMissionAdd, SendDailyMissionAction,
      SendDailyMissionLineRewardCollect, SendDailyMissionStepRewardCollect, SendOutfitOriginReplace,
      SendOutfitOriginReplaceCrystal, SendOutfitBeautyReplace);
  Try(SendOutfitAdd, SendOutfitRemove, SendClothCabinetAddItem, SendClothBagAddItem, SendClothBagCapacityExpand,
      SendClothCollectionReward, SendPackageAdd, SendPackageRead, SendPackageRemove, SendPackageCollect,
      SendPetItemRemove, SendPetItemTransferFieldPet, SendPetItemTransferMyPet, SendFieldPetMove, SendFieldPetRemove,
      SendFieldPetTransferMyPet, SendMyPetRemove, SendMyPetLevelUp, SendFieldPetLevelUp, SendMyPetFeedPut,
      SendFieldPetCapacityExpand, SendFieldPetFeedPut, SendFieldPetCare, SendFieldPetCareRewardCollect,
      SendMyPetSelectItemCollect, SendFieldPetSelectItemCollect, SendMyPetFactoryProductTimeSkip,
      SendFieldPetFactoryProductTimeSkip, SendPetShopEventBuy, SendElfPetFollowReq, SendElfSelectItemCollectReq,
      SendElfFeedPutReq, SendPondFishingContestPaper, SendPondFishingContestOpen, SendPondFishingContestJoin,
      SendPondFishingContestRewardInfo, SendPondFishingContestRewardCollect, SendPondFishingTokenAdd,
      SendPondFishingGradeReward, SendPondFishingPlayBegin, SendPondFishingPlayEnd, SendPondFishingPlayMissed,
      SendMainQuestAccept, MainQuestSendNpcTalk, SendMainQuestNpcOrderSupply, SendMainQuestFacilityAction,
      SendMainQuestClose, SendSideQuestAccept, SendSideQuestClose, SendEventQuestSync, SendEventQuestAccept,
      SendEventQuestNpcOrderSupply, SendEventQuestClose, SendEventQuestRemove, SendRankingRecord, SendRankingRanker,
      SendRankingResultRecord, SendRankingRewardCollect, SendFameRankingRecord, SendFameRankingRanker);
  // Functions of IndividualRankingMatch are written with their full path, since the using
  // directive above opens just the outer NetworkHelper.
  Try(SendFameHallRecord, SendFameHallComment, SendFameHallRefreshComment, SeedActivityRank, SeedHistoryActivityRank,
      IndividualRankingMatch::NetworkHelper::SendIndividualRankingDeliver, SeedActivityData, SendRoadShopItemSell,
      SendRoadShopItemSellTrade, SendRoadShopItemBuy, SendRoadShopItemTradeBuy, SendNpcRoadShopItemBuy,
      SendRoadShopCapacityIncrease, SendRoadShopItemRemove, SendRoadShopItemTradeRemove, SendRoadShopItemIncomeCollect,
      SendRoadShopItemTradeCollect, SendRoadShopItemAdvert, SendRoadShopAdvertCoolTimeSkip, SendRoadShopAdvertPaper,
      SendRoadShopAdvertPaperNow, SendRoadShopNoticeModify, SendGachaRead, SendGachaPickRead, SendShopMove,
      SendShopUpgrade, SendShopItemUpdate, SendShopItemUpdateNow, SendShopItemBuy, SendShopItemRewardCollect,
      SendSiloMaterialItemBuy, SendBarnMaterialItemBuy, SendCoinBuy, SendHeartBuy, SendRoseTicketBuy,
      SendTicketShopItemBuy, SendCurrencyShopBuyItemBuy, SendCurrencyShopRefreshReq, SendExchangeBarnItem,
      SendRoseItemEventBuy, SendBrandThemeShopExchange, SendAvatarEnergyFeedReq, SendSpecialtyMakerAdd,
      SendSpecialtyMakerRemove, SendSpecialtyMakerMove, SendSpecialtyMakerHanderTarget, SendSpecialtyMakerHand,
      SendSpecialtyMakerHanderConfirm, SendAvatarSpecialtyMakerHandCoolTimeSkip, SendSpecialtyMakerCollect,
      SendSpecialtyMakerLevelUp, SendSpecialtyMakerUpgrade, SendTimeOrderAdd, SendTimeOrderSwitchReward,
      SendTimeOrderAccept, SendTimeOrderSupply, SendTimeOrderExtend, SendTimeOrderClose, SendTimeOrderDrop,
      SendWillowOrderBuy, SendWillowOrderSupply);
  // With all numbers 0, these calls and their answers refer to slot 0, ref 0 and count 0, so the
  // code behind them has to cope with rows and items that do not exist.
  Try(SendWillowOrderExtend, SendWillowOrderDrop, ItemUnPackReq, SendGetNFTTypeNumReq, SendRefreshLandReq,
      SendTreasureBoxInfoReq, SendTreasureBoxOpen, SendTreasureBoxCollect, SendTutorialSave, SendWareHouseMove,
      SendSiloCapacityIncrease, SendBarnCapacityIncrease, SendGetWorShipStatueSbtReq, SendActivityBuildingBuyReq,
      SendAvatarActivityBuildingAddReq, SendActivityBuildingMoveReq, SendActivityBuildingRemoveReq,
      SendGetWorShipStatueReq, SendAvatarWorshipStatueQueryReq, SendWorshipStatueRewardQueryReq);

  Try(SendAssociationDetailReq, SendAssociationQuitReq, SendAssociationDissolveReq, SendAssociationAutoApproveQueryReq,
      SendAssociationAutoApproveEditReq, SendAssociationPermissionQueryReq, SendAssociationPermissionEditReq,
      SendAssociationMemberGradeReq, AssociationMemberScoreQuery, AssociationChatReq, SeedAssociationStorage,
      AssociationStorageItemAdd, AssociationStorageItemRemove, AssociationStorageBarnItemDetail, AssociationLrLandQuery,
      CreateAssoication, SendGuildFarmCropWaterRecordReq, SendAssociationFarmCropAdd, SendGuildFarmCropCollect,
      SendGuildFarmCropWater, SendBoatAdd, SendBoatSwitch, SendBoatBoxSupply, SendBoatHelp, SendBoatHelpConfirm,
      SendBoatBoxSupplyItem, SendBoatRewardCoolTimeSkip, SendBoatRewardCoolTimeSkipByAd, SendBoatRewardCollectItem,
      SendFactoryAdd, SendFactoryMove, SendFactoryRemove, SendFactoryComplete, SendFactoryCompleteNow,
      SendFactoryCapacityUpgrade, SendFactorySkinBuy, SendFactorySkinApply, SendFactorySkillAdd, SendFactoryProductAdd,
      SendFactoryProductCollect, SendFactoryProductCollectMulti, SendFactoryProductTimeSkip,
      SendFactoryProductFinishNow, SendFactoryProductFinishNowByTicket, SendFactoryProductReorder, SendFarmAdd,
      SendFarmMove, SendFarmRemove, SendArtifactItemBuy, SendFarmCropAdd, SendFarmCropAddByDia, SendFarmCropFinishNow,
      SendFarmCropCollect, SendFarmCropCollectMulti, SendFarmCropWater, SendStarProductPreCaculate,
      SendMultiCollectBuy);
  Try(SendLivestockBuy, SendLivestockFeedPut, SendLivestockProductCollect, SendRanchAdd, SendRanchMove, SendRanchRemove,
      SendRanchComplete, SendRanchCompleteNow, SendTreeAdd, SendTreeMove, SendTreeRemove, SendTreePickFruit,
      SendTreeRevive, SendTreeFruitWater, SendMasterReadyWorkFlagReq, SendMasterWorkSlotDilatationReq,
      SendMasterChooseWorkTargetReq, SendMasterSendToWorkReq, SendMasterStopWorkReq, SendMasterCollectReq,
      SendMasterFeedReq, SendMasterSetAutoEatReq, SendMasterSetAutoFoodReq, SendMasterHireReq, SendMasterRenewReq,
      SendMasterRecoveryReq, SendBoardOrderOpen, SendWillowOrderClose, SendServerTime, SendTownSelectReq, SendTownAdd,
      IndividualRankingMatch::NetworkHelper::SendIndividualRanking,
      IndividualRankingMatch::NetworkHelper::SendIndividualRankingGetDeliverable);
  // These requests take an object that has to exist.
  auto order = std::make_shared<BoardOrderItemData>(Kivra::BoardOrderItem());
  // Called inside the lambdas below, so each of the four rounds locks a new object. The order, by
  // contrast, is one object shared by all the rounds of the four requests that use it.
  auto thing = [] { return std::make_shared<LockableBase>(); };
  // Lambdas supply what Try would have left null or empty: a controller around a blank animal, a
  // callback that can be called although it does nothing, and the levels 1 and 2 instead of two
  // zeros.
  Try([=] { SendBoardOrderRefuse(*order); }, [=] { SendBoardOrderSupply(order); },
      [=] { SendBoardOrderRewardCollect(*order, {}, 0); }, [=] { SendBoardOrderSkipCoolTime(*order); },
      [=] { SendLivestockProductFinishNow(0, 0, 0, thing(), {}); }, [=] { SendTreeFruitBearNow(0, 0, thing(), {}); },
      [] { SendAnimalKick(std::make_shared<AnimalController>(std::make_shared<AnimalData>(Kivra::Animal())), {}); },
      [] { SendFactoryProductRemove(FactoryData(), {1}, 0); }, [] { SendMasterHireInfoReq([](auto&) {}); },
      [] { SendLevelRewardCollect(1, 2); });

  // Equality works in both directions. A part that is lost but not listed fails, and so does an
  // entry of kLeftOut that is no longer lost, so the list cannot go stale. ContainerEq prints the
  // differences both ways.
  EXPECT_THAT(lost, testing::ContainerEq(kLeftOut))
      << "A request applies all that its answer brings, or it says why not";
  // Requests sent by the last jobs are still queued, and the queue owns their contexts. They have
  // to be dropped before the next check, or they would count as leaks.
  DropUnanswered();
  // A context that is still alive is held by something that outlasted its request, for instance a
  // handler that captured its own context.
  EXPECT_TRUE(std::ranges::all_of(contexts, [](auto& context) { return context.expired(); }));
  // Complaints about designs that have no row 0 are expected.
  for (const auto& complaint : TakeComplaints()) EXPECT_THAT(complaint, Not(testing::HasSubstr("another request")));
}

}  // namespace
