/*
 * Replaces the shown town scene step by step, in a routine that yields between the steps so that
 * the work is spread over several frames. With a town bag, it creates a new TownData and fills it
 * from the bag. Without one, it keeps the present TownData and changes only the land. Do() fixes
 * the order: announce the leaving, set the current scene, rebuild the world, prepare the data,
 * spawn the objects and announce the arrival. Later steps read what earlier ones have left in
 * DataManager and GameManager, so they cannot be swapped freely.
 */
#include "game/jobs/town/ConfigureTownJob.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/core/events/EventBase.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/log/EventLogNames.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/SocialData.h"
#include "game/data/social/VisitListData.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/NpcTown.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/GuildJobs.h"
#include "game/jobs/MailJobs.h"
#include "game/jobs/MasterJobs.h"
#include "game/jobs/MissionJobs.h"
#include "game/jobs/NoticeJobs.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/SocialJobs.h"
#include "game/jobs/field/LetterJobs.h"
#include "game/jobs/field/TreasureBoxJobs.h"
#include "game/jobs/games/LadderGameJobs.h"
#include "game/jobs/games/LemurGameJobs.h"
#include "game/jobs/games/PondFishingJobs.h"
#include "game/jobs/people/PeerJobs.h"
#include "game/jobs/production/ArtifactMixerJobs.h"
#include "game/jobs/production/RanchJobs.h"
#include "game/jobs/town/SceneChange.h"
#include "game/jobs/town/TownFilling.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/net/requests/SessionRequests.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/PackingManager.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/log/EventLogManager.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/markers/AnimalSlot.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Building.h"
#include "schema/design/Land.h"
#include "schema/design/Town.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"

#include <stdexcept>
#include <utility>

using GameConfig::Contents::TownRefID_Default;

static constexpr double kSecondsBeforeRoadShop = 0.5;

namespace {

void Record(EventKeys key, std::string_view value) { EventLogManager::Instance().SetSceneData(key, value); }

// Fills `slots` with the numbered places of the town's scene.
template <class Slot>
void RegisterSlots(engine::OrderedMap<std::int32_t, engine::Ref<Slot>>& slots) {
  // The old entries refer to objects of the last scene, so they go first. If the new scene has no
  // FieldSlot, the map stays empty.
  slots.clear();
  if (!GameManager::Scene->FieldSlot) return;
  // The key is the slot's own index, so if two slots share an index, the later one in the list
  // replaces the earlier.
  for (Slot* slot : GameManager::Scene->FieldSlot->GetComponentsInChildren<Slot>(true)) slots[slot->slotIndex] = slot;
}

// Tries three cases in order. The default land has its map in the Town table, the guild's town has
// none, and other lands are looked up in LandRelation by TownCfgRefID, not by TownRefID. The
// default land is tested first, so a guild town that shows it still gets a map. A missing design
// gives -1, just as the guild's town does.
std::int32_t FindMap(const TownData& town) {
  const auto& tables = Designs();
  if (town.TownRefID == TownRefID_Default) {
    auto page = tables.Town->Item(TownRefID_Default);
    return page ? page->MapNo() : -1;
  }
  if (town.ID == Guild().AssociationId()) return -1;
  auto land = tables.LandRelation->Item(town.TownCfgRefID);
  return land ? land->MapNo() : -1;
}

// Updates what was already known of the town's owner.
void UpdateOwner(const Kivra::TownBag& bag) {
  // Needs a bag with a resident, and must run after NewTown() and NewResident(), because the
  // avatar preview below is built from the resident and the favor values in DataManager, not from
  // the bag.
  DataManager& data = DataManager::Instance();
  const Kivra::Resident& resident = *bag.Resident();
  if (auto friendly = data.Friend->FindFriend(resident.AvatarId())) {
    friendly->SetRelation(bag.AvatarRelation());
    friendly->SetLevelPoint(resident.LevelPoint());
    friendly->SetNickname(resident.Nickname());
  }
  if (auto social = GetOrNull(data.SocialInfos, resident.AvatarId())) {
    social->SetAvatarPreview(data.Resident, data.GetHouse(), data.Town->FavorRef, data.Town->FavorPoint);
  }
  // Some things in the town may be only for the owner's guild.
  if (!data.IsInMyTown()) Guild().SyncMembers();
}

// Called when the new town has come into view.
void OnArrived() {
  auto& warp = Me().WarpCtx;
  if (std::dynamic_pointer_cast<WarpToOpenRoadShop>(warp)) {
    // `warp` is a reference to the player's own pointer, so this clears the context itself.
    // Otherwise the next arrival would open the road shop again.
    warp = nullptr;
    // The timer lets the rest of this function run first. If the view were opened right here, the
    // change to the basic state below would come after it.
    TimerManager::Instance().RunAfter(kSecondsBeforeRoadShop, [] {
      UIManager::Instance().ChangeToGUIView("RoadShop Widget", GUIViewOption::Default, {});
    });
  }
  CutsceneManager::Instance().StartNextTutorial();
  // The basic state is set only if InstallLemurGame() returns false. If it returns true, the state
  // of the UI is left as the game has it.
  if (!Jobs::InstallLemurGame()) UIManager::Instance().ChangeToBasicState();
  QuestManager::Instance().MainQuestNpcSetting();
}

}  // namespace

ConfigureTownJob::ConfigureTownJob(std::int64_t townID, std::int32_t townRefID, std::shared_ptr<Kivra::TownBag> townBag,
                                   bool visitIndoor, std::shared_ptr<WarpContext> warpCtx)
    : townID(townID), townRefID(townRefID), townBag(townBag), visitIndoor(visitIndoor), warpCtx(warpCtx) {
  // Happens when the job is created, not when it runs. A change of land brings no bag and skips
  // this, even in the NPC town.
  if (townBag && townID == GameConfig::Contents::NpcTownID) DataHelper::GetNpcTown(*townBag);
}

engine::Routine ConfigureTownJob::Do() {
  // Without a bag the job goes on with the existing TownData, and SwitchToNewSceneContext()
  // dereferences it. Failing here is better than failing later, when the old land has already been
  // unloaded.
  if (IsTownSwitching() && !DataManager::Instance().Town) throw std::runtime_error("There is no town to go on in");
  // The server may answer before the old town is hidden. This waits, because the new town only fades in if the old one
  // was hidden.
  while (UISceneTransition::IsFadingOut) co_yield nullptr;
  LeaveLastScene();
  co_yield nullptr;
  SwitchToNewSceneContext();
  co_yield nullptr;
  RebuildWorld();
  co_yield nullptr;
  PrepareDataFromTownBag();
  SetupTownScene();
  co_yield nullptr;
  UIManager::Instance().PrepareResidentAvatarPicture();
  co_yield nullptr;
  ApplyLivestocks();
  co_yield nullptr;
  // On the way into a building, the outdoor scene is a mere passage: the preparing and changed
  // events, the configured mark, the pets of peers and the fade-in are all left out. Finish() runs
  // on both ways out.
  if (visitIndoor) {
    Finish();
    co_return;
  }
  GameManager::OnSceneEvent(E_WORLD_EVENT::SCENE_PREPARING, "SCENE_PREPARING (@ConfigureTownJob)",
                            SceneChange::MakeArgs<OutdoorSceneChangedEventArgs>(*prevSceneInfo));
  for (const auto& peer : DataManager::Instance().PeerLocations) Jobs::SpawnPeersPets(*peer);
  co_yield nullptr;
  // Comes before SCENE_CHANGED, so that the listeners of that event already find the town
  // configured.
  SceneChange::SetTownConfigured("TOWN_CONFIGURED (@ConfigureTownJob)");
  GameManager::OnSceneEvent(E_WORLD_EVENT::SCENE_CHANGED, "SCENE_CHANGED (@ConfigureTownJob)",
                            SceneChange::MakeArgs<OutdoorSceneChangedEventArgs>(*prevSceneInfo));
  co_yield nullptr;
  EnterTown();
  Finish();
}

void ConfigureTownJob::LeaveLastScene() {
  // IsTownSwitching() is true if there is no bag, which means another land of the same town. For a
  // newly entered town it is false.
  if (IsTownSwitching()) GameManager::SetCurrentTownScenePhase(TownScenePhase::Unactivating);
  // This must be a copy taken now, because SetCurrentScene() will soon overwrite the world scene.
  // The event below gets it, and Do() builds the arguments of its two later events from it.
  prevSceneInfo = std::make_shared<WorldSceneData>(DataManager::Instance().GetWorldScene());
  GameManager::OnSceneEvent(E_WORLD_EVENT::SCENE_BEFORE_CHANGING, "SCENE_BEFORE_CHANGING (@ConfigureTownJob)",
                            prevSceneInfo);
  // The event goes out first, while the old land is still loaded.
  if (IsTownSwitching()) GameManager::UnloadTown(true);
}

void ConfigureTownJob::SwitchToNewSceneContext() {
  DataManager& data = DataManager::Instance();
  // Building and interior are invalid here even if `visitIndoor` is set. The scene counts as
  // outdoors until the job for the building takes over.
  GameManager::SetCurrentScene(townID, townRefID, InstanceID::InvalidID, 0, InstanceID::InvalidID, 0, 0);
  if (IsTownSwitching()) {
    data.Town->SetTownRefID(townRefID);
    // In the player's own town, the house on this land becomes DataManager::MyHouse.
    auto house = data.GetHouse();
    if (house && house->HouseRef) data.AddHouse(house->HouseRef->GroupID(), house->TownRefID);
  } else {
    TakeOverTown();
  }
  Record(EventKeys::TownRef, std::to_string(townRefID));
  AvatarManager::Instance().HasOnlineFriends() ? GameManager::SetMultiMode(false) : GameManager::SetSingleMode(false);
}

void ConfigureTownJob::TakeOverTown() {
  DataManager& data = DataManager::Instance();
  // Creates the TownData on which the rest of the job works, so it has to come before the news is
  // queued and the owner is updated.
  data.NewTown(townID, townRefID, *townBag);
  // Queues what has happened in the town since the servers described it, to be applied after this job.
  for (auto& news : std::exchange(JobManager::Instance().TownNews, {})) JobHelper::PushTown(std::move(news));
  if (data.IsInMyTown()) data.NewBlockedAvatars(townBag->BlockAvatarIdList());
  if (townBag->Resident()) {
    data.NewResident(*townBag->Resident());
    UpdateOwner(*townBag);
  }
  Record(EventKeys::TownRelation, NameOf(townBag->Relation()));
  Record(EventKeys::TownID, std::to_string(townID));
}

void ConfigureTownJob::RebuildWorld() const {
  // Reads the town that SwitchToNewSceneContext() has just created or moved to another land.
  // Before that step, FindMap() would still choose the map of the old place.
  const TownData& town = *DataManager::Instance().Town;
  GameManager::RebuildWorldScene(FindMap(town));
  if (town.TownRefID == TownRefID_Default) JobHelper::Push(Jobs::ChangeGuildIcon());
}

void ConfigureTownJob::PrepareDataFromTownBag() {
  MyAvatarData& me = Me();
  // On a change of land, the houses, farms and other data of the town stay as they are, and only
  // the player's own state is reset. The other branch may dereference the bag, because
  // IsTownSwitching() is false only if there is one.
  if (IsTownSwitching()) {
    me.ResetFromSwitchTown();
  } else {
    me.SetFromTownBag(*townBag);
    TownFilling::Fill(*townBag);
  }
  // The phase changes when the data is complete and before SetupTownScene() spawns objects from
  // it.
  GameManager::SetCurrentTownScenePhase(TownScenePhase::Prepare);
}

void ConfigureTownJob::SetupTownScene() {
  DataManager& data = DataManager::Instance();
  SceneChange::PlaceAvatar(warpCtx.get(), InstanceID::InvalidID);
  GridSystem::Instance().LoadOutdoor(GameManager::GetMapType());
  if (data.IsInMyTown()) data.PropInfo->WaitForRefresh();
  TownFilling::SpawnObjects();
  // The order from SpawnObjects() to SpawnCreatures() matters. Shellfish and animals take free
  // slots, so the objects must have been spawned and the slots of the new scene registered and
  // loaded before.
  RegisterSlots(data.FieldSlots);
  SiteManager::Instance().LoadSlots();
  ShellfishManager::Instance().LoadSlots();
  RegisterSlots(data.AnimalSlots);
  AnimalManager::Instance().LoadSlots();
  TownFilling::SpawnCreatures();
  DialogManager::Instance().SpawnSystemTalk();
  AvatarManager::Instance().RemapAvatarID(data.MyAvatar);
  NPCManager::Instance().Load();
  NPCManager::Instance().RegisterAgents();

  JobHelper::Push(Jobs::ApplyPondFishingActionCue());
  JobHelper::Run(Jobs::TrackPondFishingContest());
  JobHelper::Push(QuestManager::Instance().UpdateQuestNpcs());
  JobHelper::Push(Jobs::ApplyRealTimeNotice);
  if (data.GameSession->Maintenance) JobHelper::Push(Jobs::ApplyMaintenance());
  JobHelper::Run(Jobs::DailyMissionAddJob());
  JobHelper::Run(Jobs::ApplyMail(nullptr));
  JobHelper::Run(Jobs::ApplySocialMail(nullptr));
  JobHelper::Run(Jobs::AddVisitData());
  Jobs::ApplyTreasureBox();
  ApplyAdvertLetter();
  JobHelper::Run(Jobs::PrepareLemurGame());
  JobHelper::Run(Jobs::PrepareLadderGame());
  JobHelper::Run(Jobs::PrepareArtifactMixer());
  if (data.IsInMyTown()) {
    // Belongs to WaitForRefresh() above: in the player's own town, the list is refreshed only
    // after SpawnObjects() has run.
    data.PropInfo->RefreshDataList();
    JobHelper::Push(Jobs::SpawnActiveMasters());
    Jobs::SpawnBrandPet();
  }
  PackingManager::Instance().StartWaitNextPackingCheck(false);
  data.Visit->LoadLocalData();
}

void ConfigureTownJob::ApplyAdvertLetter() {
  // If Find() returns nullptr, the letter counts as not ready. In other players' towns the first
  // condition fails, so the adverts are not even asked.
  bool isReady = DataManager::Instance().IsInMyTown() && RewardAds::Find() && RewardAds::Find()->IsReadyLetterAd();
  if (isReady) JobHelper::Run(Jobs::PlaceAdvertLetter());
}

void ConfigureTownJob::ApplyLivestocks() {
  // Livestock has a step of its own in Do(), after SpawnObjects() has already applied the ranches.
  RanchManager::Instance().EnsureModelLoaded();
  Jobs::ApplyLivestock();
  if (DataManager::Instance().IsInMyTown()) JobHelper::Push([] { UIManager::Instance().AddLevelGuidePopup(); });
}

void ConfigureTownJob::EnterTown() {
  // Without a visible transition there is nothing to fade in, so OnArrived() is not called and the
  // server gets no message from here.
  if (!UISceneTransition::IsVisible) return;
  SceneChange::QueueFadeIn(OnArrived);
  // QueueFadeIn() only queues jobs, so this message does not wait for the fade to end. It is left
  // out while the player is on a vehicle.
  if (!SceneChange::IsPlayerRiding()) NetworkHelper::SendTownLoadFinished();
}

void ConfigureTownJob::Finish() {
  BeginnerGuide::SpawnBeginnerGuide();
  EventLogManager::Instance().SnapshotLog();
  JobHelper::Push(Jobs::InstallEventNotifications());
  // Its timer has ended with the last land. In a new town it begins when the server knows that the town is loaded.
  if (IsTownSwitching()) JobHelper::Push(Jobs::UnloadUnusedAssets());
}
