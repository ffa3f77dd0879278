/*
 * Floats a player's picture over a target. SetData() stores whom and what the icon stands for,
 * places the DRT child, starts loading the picture and marks the view dirty, upon which
 * FloatingSign::ShowWhile() judges whether it is seen. LateUpdate() keeps the icon at the target,
 * and OnClick() acts on the stored helperID or farmNo.
 */
#include "game/world/effects/icons/UIPropProfile.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/icons/FloatingSign.h"

static const engine::Declares<UIPropProfile> declaredUIPropProfile("UIPropProfile", [](auto& type) {
  type.Field("profile", &UIPropProfile::profile);
  type.Field("icon", &UIPropProfile::icon);
});

UIPropProfile* UIPropProfile::Spawn() {
  auto* made = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "ICON_3D_Profile", GameManager::Scene->FXGroup.Get());
  return made ? made->GetComponent<UIPropProfile>() : nullptr;
}

void UIPropProfile::Awake() {
  drt_ = object->Find("DRT");
  FloatingSign::ShowWhile(this, ViewIsDirty, [this] { return FloatingSign::IsInView(isOutdoor); });
}

void UIPropProfile::SetData(std::int64_t avatarID, engine::SceneObject* newTarget, float height, bool outdoor,
                            float side, bool isWaiting, bool isWorking) {
  target = newTarget;
  helperID = avatarID;
  isOutdoor = outdoor;
  // Comes after helperID is set, because LoadPicture() captures it to recognise late pictures.
  LoadPicture();
  if (drt_) {
    drt_->SetLocalPosition({side, height, 0});
    if (auto* mark = drt_->Find("m/mm_Done")) mark->SetActive(isWaiting);
    if (auto* mark = drt_->Find("m/mm_Ing")) mark->SetActive(isWorking);
  }
  // isOutdoor may have changed, so visibility has to be judged again.
  ViewIsDirty = true;
}

void UIPropProfile::SetData(std::int32_t number, std::int64_t avatarID, engine::SceneObject* newTarget, float height,
                            bool outdoor, float side, bool isWaiting, bool isWorking) {
  // The other overloads leave farmNo alone, so OnClick() in the alliance town relies on this one.
  farmNo = number;
  SetData(avatarID, newTarget, height, outdoor, side, isWaiting, isWorking);
}

void UIPropProfile::SetData(std::int64_t avatarID, engine::SceneObject* newTarget, bool outdoor, bool isWaiting,
                            bool isWorking) {
  SetData(avatarID, newTarget, 0, outdoor, 0, isWaiting, isWorking);
}

void UIPropProfile::LoadPicture() {
  using Picture = std::shared_ptr<engine::Texture>;
  // If the icon passes from player 5 to 7 during a download, whose is 5 and helperID 7, and the
  // late picture is dropped. The reference self covers an icon that is gone.
  auto show = [self = engine::Ref(this), whose = helperID](Picture picture) {
    // The icon may show another player by the time the picture arrives.
    if (!picture || !self || self->helperID != whose || !self->icon) return;
    if (auto material = self->icon->Material()) material->Set("_SecondaryTex", picture);
  };
  // Takes the former player's picture away at once; the blank one stays if no download arrives.
  show(ResourceHelper::GetMiscTexture("BlankProfile"));
  if (GameManager::Tools) {
    GameManager::Tools->DownloadProfileThumbnail(
        helperID, GOAction<Picture>::New(profile ? profile->object : object)->OnLive(show));
  }
}

void UIPropProfile::LateUpdate() {
  // An icon with its DRT child switched off isn't moved; it catches up once the child is on again.
  if (drt_ && drt_->IsActiveSelf() && target && object->LocalPosition() != target->Position()) {
    object->SetLocalPosition(target->Position());
  }
}

void UIPropProfile::OnClick() {
  DataManager& data = DataManager::Instance();
  if (!data.IsInAllianceTown()) {
    UIManager::Instance().ShowAvatarInfo(helperID);
  } else if (data.AssoicationData) {
    NetworkHelper::SendGuildFarmCropWaterRecordReq(farmNo, data.AssoicationData->AssociationId());
  }
}
