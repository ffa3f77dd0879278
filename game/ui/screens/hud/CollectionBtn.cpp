/*
 * Keeps the red dot of the collection button current: Start only subscribes to changes, so
 * RefreshRedPoint is needed to show the state that the save data already has.
 */
#include "game/ui/screens/hud/CollectionBtn.h"

#include "engine/scene/Declare.h"
#include "game/data/local/HostSaveData.h"

static const engine::Declares<CollectionBtn> declaredCollectionBtn("CollectionBtn", [](auto& type) {
  type.Field("RedPointGo", &CollectionBtn::RedPointGo);
});

void CollectionBtn::Start() {
  HostSaveData::OnHasNewCollectionChanged.Subscribe([this](bool hasNew) { RedPointGo->SetActive(hasNew); })
      .EndWith(this);
}

void CollectionBtn::RefreshRedPoint() {
  RedPointGo->SetActive(HostSaveDataManager::Instance().HostSaveData()->HasNewCollection());
}
