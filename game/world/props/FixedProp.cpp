/*
 * Carries the life cycle that the props share. Start() prepares the prop once and then listens for
 * loaded towns and level-ups; both reach the subclasses through virtual methods. Data changes take
 * a second path: Watch() raises ViewIsDirty, which leads to CheckActionMark(). The watchers live
 * in whileInTown_, which is emptied for every loaded town and when the prop is switched off, so
 * OnTownLoaded() has to set them up anew.
 */
#include "game/world/props/FixedProp.h"

#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/services/TipIconManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/Identity.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/wire/Common.h"

#include <algorithm>

void FixedProp::SetIdentity(engine::SceneObject* object, IdentifierType type) {
  GOHelper::GetOrAddComponent<Identity>(object)->Set(InstanceID{type}, 0);
}

void FixedProp::Start() {
  // A prop that is not meant for the map tool stops here with isRunning_ still false, so
  // OnEnable() does not subscribe it later either.
  if (GameManager::IsMapToolMode() && !kind_.runsInMapTool) return;
  isRunning_ = true;
  birdNest = GetComponent<CueBirdNest>();
  if (kind_.identity != IdentifierType::Undefined) SetIdentity(object, kind_.identity);
  ViewIsDirty.Where([](bool isDirty) { return isDirty; })
      .SampleFrame()
      .Subscribe([this] {
        // Reset before the check, so that a change during the check can raise the flag again and
        // is not overwritten.
        ViewIsDirty = false;
        if (GameManager::IsTownActive()) CheckActionMark();
      })
      .EndWith(this);
  // Has to precede Listen(), which can call OnTownLoaded() at once if the town is already loaded.
  OnStart();
  Listen();
}

void FixedProp::OnEnable() {
  if (levLock) levLock->SetActive(true);
  // The first subscription is left to Start(). After that, each switching on subscribes again,
  // because EndWhenDisabled() has ended the earlier ones.
  if (isRunning_) Listen();
}

void FixedProp::OnDisable() {
  whileInTown_.Clear();
  if (levLock) levLock->SetActive(false);
}

void FixedProp::Listen() {
  GameManager::TownScenePhase
      .Subscribe([this](TownScenePhase phase) {
        if (phase != TownScenePhase::Loaded) return;
        // Without this, every town visited would add another set of watchers to the old ones.
        whileInTown_.Clear();
        OnTownLoaded();
      })
      .EndWhenDisabled(this);
  WorldEventManager::Instance().OnLevelUpAsObservable().Subscribe([this] { OnLevelUp(); }).EndWhenDisabled(this);
}

void FixedProp::WatchStorages() {
  const MyAvatarData& me = Me();
  Watch(me.Stuff->ChangedAt);
  Watch(me.Seed->ChangedAt);
}

// Reads kind_.lock unchecked, so it may only be called for a prop that has a lock.
bool FixedProp::IsLocked() const { return IsInMyTown() && IsResidentBelow(kind_.lock->permit); }

void FixedProp::UpdateLevelLock() {
  if (!kind_.lock) return;
  if (IsLocked()) {
    PlacePadlock(kind_.lock->padlock, kind_.lock->offset);
  } else {
    DestroyLevelLock();
  }
}

void FixedProp::PlacePadlock(std::string_view name, const engine::Vector3& offset) {
  if (!levLock) levLock = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, object);
  if (!levLock) return;
  levLock->SetPosition(object->Position() + offset);
  // A padlock placed on an inactive prop stays hidden until OnEnable() shows it.
  levLock->SetActive(object->IsActive());
}

void FixedProp::DestroyLevelLock() { Discard(levLock); }

void FixedProp::UpdateTipIcon(TipIconType type, bool show) {
  if (show) {
    TipIconManager::Instance().Show(type, object);
  } else {
    TipIconManager::Instance().Hide(type);
  }
}

void FixedProp::UpdateBird(bool show) {
  if (birdNest && show != birdNest->HasBird()) birdNest->DisappearBird();
}

void FixedProp::ShowFollowWidget(engine::Ref<engine::SceneObject>& widget, std::string_view name,
                                 std::optional<float> height) {
  if (!widget) widget = WidgetManager::Instance().Spawn(name);
  auto* follow = widget ? widget->GetComponent<TFollowObject>() : nullptr;
  if (!follow) return;
  follow->SetTarget(object);
  if (!height) return;
  follow->selfTarget = widget;
  follow->height = *height;
}

bool FixedProp::IsInMyTown() { return DataManager::Instance().IsInMyTown(); }

bool FixedProp::IsResidentBelow(Permit permit) { return !Ground::IsOpenToResident(permit); }

int FixedProp::GetResidentLevel() {
  const DataManager& data = DataManager::Instance();
  if (data.IsInMyTown()) return Me().Level;
  // Without data on the owner the level is 0, which is below any positive level that a prop asks
  // for.
  return data.Resident ? data.Resident->Level : 0;
}

bool FixedProp::IsInNpcTown() {
  const auto& town = DataManager::Instance().Town;
  return !town || town->ID == GameConfig::Contents::NpcTownID;
}

// Null entries count as held, and so does an empty list.
bool FixedProp::BarnHolds(const std::vector<std::shared_ptr<Kivra::MaterialItem>>& materials) {
  const StorageStuffData& barn = *Me().Stuff;
  return std::ranges::all_of(materials,
                             [&](const auto& item) { return !item || barn.HasItem(item->ItemRef(), item->Count()); });
}
