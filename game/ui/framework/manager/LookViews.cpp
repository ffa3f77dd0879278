/*
 * Spawns rigs, each a prefab with a camera and a mount for the model, and connects their cameras
 * to render textures. A portrait needs its rig for one drawing only, while a live view keeps its
 * rig until the matching Stop function runs. Single views have one field each, the hall of fame is
 * keyed by index, and workers and elves are keyed by the widget that shows them. These last two
 * also share a pool of textures: Stop puts a texture back and ShowIn takes it out. Starting a view
 * first clears whatever would stand in its way.
 */
#include "game/ui/framework/manager/LookViews.h"

#include "engine/animation/SpringBones.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/displays/ElfPetDisplay.h"
#include "game/characters/displays/PetDisplay.h"
#include "game/characters/displays/PropDisplay.h"
#include "game/characters/looks/EquipParts.h"
#include "game/characters/looks/SetupAnimation.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/avatar/AvatarLookView.h"
#include "game/ui/screens/farm/StarSeedCollectAnim.h"
#include "game/ui/screens/people/SocialInfoWidget.h"

#include <algorithm>
#include <utility>

using engine::SceneObject;
using engine::TextureWidget;
using engine::Vector3;

constexpr int kViewSize = 512, kPortraitSize = 128;
constexpr Vector3 kStage{0, 5000, 0};
constexpr Vector3 kPortraitStage{0, 4500, 0};  // apart from kStage, where another model may stand
// Starting points of the two rows that LineUp builds, far enough apart for workers and elves not
// to meet.
constexpr Vector3 kMasterRow{500, 2, 0}, kElfPetRow{1000, 0, 0};
constexpr float kRowDistance = 5;

LookViews::LookViews() = default;
LookViews::~LookViews() = default;

static LookViews::Picture NewPicture(int size) { return std::make_shared<engine::RenderTexture>(size, size); }

static engine::Camera* CameraOf(SceneObject* rig) { return rig->At("Camera")->GetComponent<engine::Camera>(); }

// Clears the reference as well as the object, so the `if (rig)` checks in the Turn and Stop
// functions see that the view is closed. Calling it for an empty reference changes nothing.
static void Remove(engine::Ref<SceneObject>& rig) {
  if (rig) rig->Destroy();
  rig = nullptr;
}

// The rig gets no parent. Callers must check for nullptr before they use it.
SceneObject* LookViews::Spawn(const char* rigName, const Vector3& place) {
  SceneObject* rig = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::UtilityObject, rigName, nullptr);
  if (rig) {
    rig->SetPosition(place);
  } else {
    DCon::LogError("There is no {}.", rigName);
  }
  return rig;
}

// ---- Portraits

void LookViews::TakePicture(const char* rigName, const char* mount, const CharacterAppearenceData& appearance,
                            Picture& picture) {
  // Drawing into the existing picture updates everyone who already holds it. The picture is made
  // before the rig, so the caller gets one even if the rig is missing, though nothing is drawn
  // into it then.
  if (!picture) picture = NewPicture(kPortraitSize);
  SceneObject* rig = Spawn(rigName, kPortraitStage);
  if (!rig) return;
  CharacterHelper::LoadEquip(rig->At(mount)->GetComponent<EquipParts>(), appearance, false);
  auto* camera = rig->GetComponentInChildren<engine::Camera>(true);
  camera->target = picture;
  camera->Draw();
  // Every portrait uses the same stage, so this rig must be gone at once. Otherwise the next
  // portrait, perhaps taken in the same frame, could show this model too.
  rig->DestroyNow();
}

void LookViews::TakeAvatarPicture(const CharacterAppearenceData& appearance, Picture& picture) {
  TakePicture("Profile Camera", "Character", appearance, picture);
}

void LookViews::TakeMegaphonePicture(const CharacterAppearenceData& appearance) {
  TakePicture("Megaphone Camera", "Equip", appearance, specialMegaphoneAvatarRT);
}

// Redraws the player's portrait after a change of outfit. In the player's own town the owner's
// portrait is the same shared picture, not a copy. The event is sent even if there was no
// appearance to draw.
void LookViews::TakeMyAvatarPicture() {
  const DataManager& data = DataManager::Instance();
  if (data.MyAvatar && data.MyAvatar->Appearence) TakeAvatarPicture(*data.MyAvatar->Appearence, myAvatarRT);
  if (data.IsInMyTown()) residentAvatarRT = myAvatarRT;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::TOWN_OWNER_OUTFIT_CHANGED);
}

// Draws only the portraits that are still missing. An owner's portrait that is already set is
// kept, so it has to be cleared when the town changes, as ForgetResidentPicture does.
void LookViews::PrepareResidentAvatarPicture() {
  const DataManager& data = DataManager::Instance();
  if (!myAvatarRT && data.MyAvatar && data.MyAvatar->Appearence) {
    TakeAvatarPicture(*Me().Appearence, myAvatarRT);
  }
  if (data.IsInMyTown() || data.IsInAllianceTown()) {
    residentAvatarRT = myAvatarRT;
  } else if (!residentAvatarRT && data.Resident && data.Resident->Appearence) {
    // Reached only when residentAvatarRT is null, so TakePicture makes a new picture. That matters
    // because the field may have pointed to myAvatarRT before, and drawing into it would overwrite
    // the player's own portrait.
    TakeAvatarPicture(*data.Resident->Appearence, residentAvatarRT);
  }
  currentAvatarRT = residentAvatarRT;
}

void LookViews::DownloadResidentPicture(std::int64_t avatarID) {
  if (!GameManager::Tools) return;
  // The download can finish after the player has moved on. The callback therefore keeps only the
  // ID and checks town, resident and open profile again when the picture arrives.
  auto show = [avatarID](const std::shared_ptr<engine::Texture>& picture) {
    const DataManager& data = DataManager::Instance();
    bool isResident = data.Resident && data.Resident->ID == avatarID;
    if (!picture || !GameManager::IsTownScene() || !data.IsInMyTown() || !isResident) return;
    WidgetManager::Instance().TryWith<SocialInfoWidget>([&](SocialInfoWidget* profile) {
      if (profile->avatarID == avatarID) profile->UpdateMyProfileThumbnail(picture);
    });
  };
  auto answer = GOAction<std::shared_ptr<engine::Texture>>::New(GameManager::Tools->object)->OnLive(show);
  GameManager::Tools->DownloadProfileThumbnail(avatarID, answer);
}

// ---- Avatars

SceneObject* LookViews::SpawnAvatar(const char* rigName, const Vector3& place,
                                    const CharacterAppearenceData& appearance, bool hasGradeEffects, Picture& picture) {
  // A new picture for each avatar, set before the rig is spawned. If the spawn fails, the caller's
  // picture is still not null and does not show the previous avatar.
  picture = NewPicture(kViewSize);
  SceneObject* rig = Spawn(rigName, place);
  if (!rig) return nullptr;
  SceneObject* mount = rig->Find("Equip");
  CharacterHelper::LoadEquip(mount->GetComponent<EquipParts>(), appearance, hasGradeEffects);
  CharacterHelper::SetupAnimation(mount->GetComponent<SetupAnimation>(), -1, "AnimSet_human", appearance.Gender);
  CameraOf(rig)->target = picture;
  return rig;
}

// Covers only the ranker, avatar and pet views. The hall of fame, the shop things and the views
// tied to widgets stay open and have their own functions.
void LookViews::ClearCams() {
  StopRankerLookView();
  StopAvatarLookView();
  StopPetLookView();
}

void LookViews::StartAvatarLookView(const CharacterAppearenceData& appearance, float viewportSize) {
  // The avatar and ranker rigs both stand at kStage, so an earlier one must go before this one is
  // spawned.
  ClearCams();
  SceneObject* rig = SpawnAvatar("Social Avatar Camera", kStage, appearance, true, characterViewRT);
  socialInfoCam = rig;
  if (!rig) return;
  // Centres the used part of the picture. A viewportSize of 0.8 gives a margin of 0.1 on each
  // side, and 1 gives no margin.
  float margin = (1 - viewportSize) / 2;
  CameraOf(rig)->viewport = {margin, margin, viewportSize, viewportSize};
  rig->At("Equip")->SetLocalPosition({0, -0.95f, -10});
  AvatarLookView::Model = rig->At("Equip");
}
void LookViews::StopAvatarLookView() { Remove(socialInfoCam); }

void LookViews::StartRankerLookView(const CharacterAppearenceData& appearance) {
  ClearCams();
  SceneObject* rig = SpawnAvatar("Ranker Camera", kStage, appearance, false, rankerViewRT);
  rankerCam = rig;
  if (!rig) return;
  CameraOf(rig)->orthographicSize = 1;
  rig->At("Equip")->SetLocalPosition({0, -1, -10});
}
void LookViews::StopRankerLookView() { Remove(rankerCam); }
void LookViews::TurnRankerLookView(float degrees) {
  if (rankerCam) rankerCam->At("Equip")->Rotate({0, degrees, 0});
}

void LookViews::StartFameHallLookView(const CharacterAppearenceData& appearance, int index) {
  StopFameHallLookView(index);
  Picture picture;
  // The index sets the height, which keeps several avatars out of each other's pictures: index 0
  // stands at 5000, index 2 at 15000.
  SceneObject* rig = SpawnAvatar("Ranker Camera", kStage * static_cast<float>(index + 1), appearance, false, picture);
  fameHallRenderTexDic[index] = picture;
  // Stored even when the rig is null. An entry in the map therefore does not prove that there is a
  // model, and the functions that turn or animate one check both.
  fameHallCamDic[index] = rig;
  if (!rig) return;
  CameraOf(rig)->orthographicSize = 1.15f;
  rig->At("Equip")->SetLocalPosition({0, -1, -10});
}

// Forgets the rig and the picture together, so the two maps keep the same indices. An index
// without a view is ignored.
void LookViews::StopFameHallLookView(int index) {
  if (auto found = fameHallCamDic.find(index); found != fameHallCamDic.end()) {
    Remove(found->second);
    fameHallCamDic.erase(found);
  }
  fameHallRenderTexDic.erase(index);
}

void LookViews::TurnFameHallLookView(int index, float degrees) {
  auto found = fameHallCamDic.find(index);
  if (found != fameHallCamDic.end() && found->second) found->second->At("Equip")->Rotate({0, degrees, 0});
}

// Also closes the single views through ClearCams.
void LookViews::ClearAllFameHallLookView() {
  for (auto& [index, rig] : fameHallCamDic) Remove(rig);
  fameHallCamDic.clear();
  fameHallRenderTexDic.clear();
  ClearCams();
}

void LookViews::StartFameHallAnim(int index, const std::string& clip) {
  auto found = fameHallCamDic.find(index);
  if (found == fameHallCamDic.end() || !found->second) return;
  found->second->At<SetupAnimation>("Equip")->PlayOnce(clip);
}

// ---- Models that a widget shows

void LookViews::ShowIn(TextureWidget& widget, SceneObject* rig, WidgetViews& views) {
  // Takes the picture that was returned last, if there is one, and makes a new one only when the
  // pool is empty.
  Picture picture = unused_.empty() ? NewPicture(kViewSize) : unused_.back();
  if (!unused_.empty()) unused_.pop_back();
  CameraOf(rig)->target = picture;
  widget.texture = picture;
  views.push_back({&widget, rig, picture});
}

void LookViews::Stop(const TextureWidget* widget, WidgetViews& views) {
  auto view = std::ranges::find_if(views, [widget](auto& each) { return each.widget == widget; });
  if (view == views.end()) return;
  // The picture goes back to the pool and may soon show another model, so the widget must let go
  // of it first.
  if (view->widget) view->widget->texture = nullptr;
  Remove(view->Obj);
  // Must come before the erase, which destroys the view and its hold on the picture.
  unused_.push_back(view->RT);
  views.erase(view);
}

// Places the whole row again by position in the list. With workers at heights 2, 7 and 12,
// stopping the first leaves the others at 7 and 12. The next start moves them to 2 and 7 and puts
// the newcomer at 12, where it would otherwise have met the last one.
void LookViews::LineUp(WidgetViews& views, const Vector3& first) {
  for (std::size_t i = 0; i < views.size(); i++) {
    if (views[i].Obj) views[i].Obj->SetPosition(first + Vector3(0, kRowDistance * static_cast<float>(i)));
  }
}

// Removes the models whose widgets were destroyed without a call of Stop.
void LookViews::ForgetLost(WidgetViews& views) {
  while (std::ranges::any_of(views, [](auto& each) { return !each.widget; })) Stop(nullptr, views);
}

static bool IsShownIn(const TextureWidget* widget, const auto& views) {
  return std::ranges::any_of(views, [widget](auto& each) { return each.widget == widget; });
}

void LookViews::StartMasterLookView(TextureWidget* widget, const CharacterAppearenceData& appearance,
                                    bool isUpdatingSpringBones) {
  ForgetLost(masterViewCams);
  // A widget that already shows a worker is left as it is, even if the appearance differs. To show
  // another worker, call StopMasterLookView first.
  if (!widget || IsShownIn(widget, masterViewCams)) return;
  SceneObject* rig = Spawn("Master Camera", kStage);
  if (!rig) return;
  SceneObject* mount = rig->Find("Equip");
  CharacterHelper::LoadEquip(mount->GetComponent<EquipParts>(), appearance, false);
  CharacterHelper::SetupAnimation(mount->GetComponent<SetupAnimation>(), -1, "AnimSet_human", appearance.Gender);
  // The rig was spawned at kStage and joins the list here, so that LineUp can move it to its place
  // in the row.
  ShowIn(*widget, rig, masterViewCams);
  LineUp(masterViewCams, kMasterRow);
  for (auto* springs : rig->GetComponentsInChildren<engine::SpringManager>(true))
    springs->SetEnabled(isUpdatingSpringBones);
}
void LookViews::StopMasterLookView(const TextureWidget* widget) {
  // A null widget is refused because Stop would match it with a view whose widget was destroyed.
  // Only ForgetLost asks for that on purpose.
  if (widget) Stop(widget, masterViewCams);
}

void LookViews::TurnLookView(const TextureWidget* widget, float degrees) {
  // Searches both lists, since the caller passes only the widget. The model hangs under a
  // different name in each kind of rig.
  for (auto [views, mount] : {std::pair(&masterViewCams, "Equip"), std::pair(&elfPetViewCams, "ElfPet")}) {
    for (Camera3DViewData& view : *views) {
      if (widget && view.widget == widget && view.Obj) view.Obj->At(mount)->Rotate({0, degrees, 0});
    }
  }
}

void LookViews::StartElfPetLookView(TextureWidget* widget, const ElfPetData& elf, float size) {
  ForgetLost(elfPetViewCams);
  if (!widget || IsShownIn(widget, elfPetViewCams)) return;
  SceneObject* rig = Spawn("ElfPet Camera", kStage);
  if (!rig) return;
  // The elf is loaded before the view is listed. As with workers, a widget that already has an elf
  // keeps it.
  rig->At<ElfPetDisplay>("ElfPet")->SetData(elf, size);
  ShowIn(*widget, rig, elfPetViewCams);
  LineUp(elfPetViewCams, kElfPetRow);
}
void LookViews::StopElfPetLookView(const TextureWidget* widget) {
  auto view = std::ranges::find_if(elfPetViewCams, [widget](auto& each) { return each.widget == widget; });
  if (!widget || view == elfPetViewCams.end()) return;
  // The display has to release its pet while the rig still exists, because Stop removes the rig.
  if (view->Obj) view->Obj->At<ElfPetDisplay>("ElfPet")->DestoryPet();
  Stop(widget, elfPetViewCams);
}
void LookViews::ClearElfPetLookView() {
  // StopElfPetLookView ignores null widgets, so a view whose widget was destroyed would stay at
  // the front of the list and the loop below would never end.
  ForgetLost(elfPetViewCams);
  while (!elfPetViewCams.empty()) StopElfPetLookView(elfPetViewCams.front().widget.Get());
}

// ---- Things and pets

template <class Show>
void LookViews::ShowProp(const Show& show) {
  // Only one thing is shown at a time, and the old one stands on the same stage as the new.
  StopPropStoreLookView();
  propStoreViewRT = NewPicture(kViewSize);
  SceneObject* rig = Spawn("PropStore Camera", kStage);
  // Stored before the check, so after a failed spawn the field is null and callers can test it.
  propStoreCam = rig;
  if (!rig) return;
  // The display returns the size that the camera needs.
  CameraOf(rig)->orthographicSize = show(*rig->At("Prop")->GetComponent<PropDisplay>());
  CameraOf(rig)->target = propStoreViewRT;
}

void LookViews::StartPropStoreLookView(const Kivra::Blueprint::Artifact& artifact, bool isBlockView) {
  // ShowProp calls the lambda before it returns, so capturing the artifact by reference is enough.
  ShowProp([&](PropDisplay& display) { return display.SetPropData(artifact); });
  if (propStoreCam) propStoreCam->At("Camera/BackGroundPannel")->SetActive(!isBlockView);
}
void LookViews::StartSpecialtyStoreLookView(const Kivra::Blueprint::Specialty& specialty) {
  ShowProp([&](PropDisplay& display) { return display.SetSpecialtyData(specialty); });
}
void LookViews::StartFurnitureLookView(const Kivra::Blueprint::Furniture& furniture) {
  ShowProp([&](PropDisplay& display) { return display.SetFurnitureData(furniture); });
}
void LookViews::StartFactorySkinLookView(const Kivra::Blueprint::FactorySkin& skin) {
  ShowProp([&](PropDisplay& display) { return display.SetFactorySkinData(skin); });
}

void LookViews::OnDragPropStoreLookView(bool rotate) {
  if (propStoreCam) propStoreCam->At<PropDisplay>("Prop")->AutoRotate(rotate);
}

void LookViews::TurnPropStoreLookView(float degrees) {
  if (propStoreCam) propStoreCam->At("Prop")->Rotate({0, degrees, 0});
}

void LookViews::StopPropStoreLookView() {
  // The display drops its thing first, while the rig can still be reached.
  if (propStoreCam) propStoreCam->At<PropDisplay>("Prop")->DestoryProp();
  Remove(propStoreCam);
}

void LookViews::StartPetLookView(const Kivra::Blueprint::Pet& pet) {
  // Pets have a stage of their own, away from the avatars and shop things.
  constexpr Vector3 kPetStage{0, 200, 0};
  StopPetLookView();
  petViewRT = NewPicture(kViewSize);
  SceneObject* rig = Spawn("Pet Camera", kPetStage);
  petViewCam = rig;
  if (!rig) return;
  // As in ShowProp, the display returns the camera size that suits the model, so the pet is loaded
  // before the camera is set up.
  CameraOf(rig)->orthographicSize = rig->At<PetDisplay>("Pet")->SetPetData(pet);
  CameraOf(rig)->target = petViewRT;
}

void LookViews::StopPetLookView() {
  if (petViewCam) petViewCam->At<PetDisplay>("Pet")->DestoryPet();
  Remove(petViewCam);
}

void LookViews::StartStarSeedCollectAnim(TextureWidget* widget, std::vector<std::int32_t> products) {
  if (!widget) return;
  ResourceHelper::SpawnPrefabAsync(E_BUNDLE_TYPE::UtilityObject, -1, "StarSeedCollectEffect", nullptr,
                                   [products = std::move(products)](SceneObject* effect) {
                                     if (!effect) return;
                                     effect->SetPosition(kStage);
                                     auto* anim = effect->GetComponentInChildren<StarSeedCollectAnim>(true);
                                     if (anim) anim->SetViewData(products);
                                   });
}
