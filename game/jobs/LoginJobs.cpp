/*
 * Turns the bag received at login into the player's data and asks the servers for what the bag
 * lacks. ApplyMyData() creates the avatar's object, lets Fill() spread the bag over it and over
 * the managers for packing and quests, and then queues follow-up jobs. Those jobs rely on the
 * finished data, so they are pushed and not called directly. The small jobs at the end only send
 * requests and don't wait for the answers.
 */
#include "game/jobs/LoginJobs.h"

#include "game/characters/masters/MasterHireDurationTimer.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/BattleTicketJobs.h"
#include "game/jobs/buildings/WorshipStatueJobs.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/net/requests/IndividualRankingRequests.h"
#include "game/net/requests/RankingRequests.h"
#include "game/services/PackingManager.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/screens/invitation/InvitationCodeLogic.h"
#include "game/wallet/WalletABI.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/BattleTicket.h"
#include "schema/wire/IndividualRanking.h"

static void Fill(MyAvatarData& me, const Kivra::AvatarBag& bag, std::int64_t townID) {
  // Used if the bag has no outfit, since Set() is given an outfit and not a pointer. It is static,
  // so one empty outfit serves all logins.
  static const Kivra::AvatarOutfit naked;
  PackingManager::Instance().SetPackingDataList(true, bag.ElfParseList(), bag.MasterParseList(), bag.LandParseList(),
                                                bag.BoxParseList(), bag.SBTParseList());
  PackingManager::Instance().KickOffGame_Sell = false;
  me.Set(townID, bag.Nickname(), bag.Gender(), bag.Outfit() ? *bag.Outfit() : naked, bag.AvatarLevel(), "", 0);
  me.SetMyData(bag);
  // These are jobs, so that they run after all of the player's data has been set.
  JobHelper::Push(Jobs::ApplyBattleTicketDataChange(bag.BattleTicketInfo()));
  // Calls Me() when the job runs instead of capturing `me`, so it works on the avatar that is
  // current then.
  JobHelper::Push([] { Me().SendChanceShopEvenOpen(); });
  if (auto* timer = MasterHireDurationTimer::Instance()) timer->CheckExpiredMasterAndSendRequest();
  me.SetSkillData(bag.SkillList());
  me.SetMyAssetData(bag);
  me.SetMyEventData(bag);
  me.PondFishing = bag.AvatarPondFishing();
  QuestManager& quests = QuestManager::Instance();
  // Empties the manager first, so that quests from an earlier login don't remain beside those of
  // this bag.
  quests.ClearQuests();
  quests.SetQuestData(bag.MainQuest(), bag.SideQuest(), bag.TimeOrder(), bag.EventQuestList(), bag.WillowOrder(),
                      bag.CanEventQuestSyncAt());
  me.SetMasterAppearence();
}

// Takes the bag as a shared_ptr by value, so that the routine keeps it alive for as long as it
// runs.
engine::Routine Jobs::ApplyMyData(std::shared_ptr<Kivra::AvatarBag> po, std::int64_t townID) {
  DataManager& data = DataManager::Instance();
  auto me = data.NewMyAvatar(GameManager::Account->AvatarID());
  if (!me || !po) co_return;
  Fill(*me, *po, townID);
  bool isClosedTest = GameManager::EntryMeta->CBT;
  // A closed test starts no rewarded adverts, nor does a build or device for which Find() returns
  // nullptr.
  if (!isClosedTest && RewardAds::Find()) RewardAds::Find()->Initialize();
  InvitationCodeLogic::ActivityStartTime = po->TutorialFinishTime();
  const auto& ticket = po->BattleTicketInfo();
  // A default EndAt() means that no end has been set. The pass is open only if there is a ticket
  // with a real end, so a missing ticket closes it too.
  data.BattleTicketData->TicketIsOpen = ticket && ticket->EndAt() != engine::DateTime();
  // Fill() has already queued the job that applies the bag's own ticket, so this request for newer
  // data is queued behind it.
  JobHelper::Push(BattleTicketAddJob());
  JobHelper::Push(WorShipStatueSbtReqJob());
  JobHelper::Push(GameWallet::WalletABI::AskForBurned);
}

engine::Routine Jobs::ActivityBagDataJob() {
  NetworkHelper::SeedActivityData();
  co_return;
}

// Sets the delivery contest that is running, or else the last one.
static void SetIndividualRanking(const std::shared_ptr<Kivra::IndividualRankingBagAck>& ack) {
  auto ranking = ack->IndividualRanking();
  // The front entry counts as the last contest. If none is running and the list is empty,
  // `ranking` stays nullptr and clears the stored contest.
  if (!ranking && !ack->PastIndividualRankingsAll().empty()) ranking = ack->PastIndividualRankingsAll().front();
  DataManager::Instance().CurrentIndividualRanking = ranking;
  HudNews::View = true;  // the HUD has a sign for the contest
}

engine::Routine Jobs::IndividualRankingJob() {
  // The job is over once the request is sent. SetIndividualRanking() stores the result when the
  // answer arrives.
  IndividualRankingMatch::NetworkHelper::SendIndividualRanking(SetIndividualRanking);
  co_return;
}

engine::Routine Jobs::NoticeDataJob() {
  NetworkHelper::NoticeReq();
  co_return;
}

engine::Routine Jobs::BattleTicketAddJob() {
  NetworkHelper::SendGetBattleTicketInfoReq();
  co_return;
}
