// What a character wears and holds, and its facial expressions.

#include "engine/animation/Animation.h"
#include "engine/render/renderers/Renderer.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/CharacterBoneProxy.h"
#include "game/characters/looks/CharacterFace.h"
#include "game/characters/looks/CharacterPartProxy.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/characters/looks/PartRules.h"
#include "game/characters/props/Fishingrod.h"
#include "game/characters/states/ActionStates.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/traits/TraitVisibility.h"
#include "schema/design/Avatar.h"
#include "schema/design/Clothing.h"

#include <algorithm>

using engine::SceneObject;
using EquipmentExtensionMethods::GetSocket;

namespace {

constexpr std::string_view kRodAnimSet = "fishrod";

// Returns true for tools that have to be in the hand when the work begins.
bool IsLoadedAtOnce(std::int32_t equipmentID) {
  using namespace GameConfig::Contents;
  constexpr std::int32_t kTools[] = {ItemRefID_Clamhoe, ItemRefID_Ax,     ItemRefID_Stick,
                                     ItemRefID_Fishrod, ItemRefID_Pot,    ItemRefID_PondFishingrod,
                                     ItemRefID_Saw,     ItemRefID_Trowel, ItemRefID_Slingshot};
  return std::ranges::count(kTools, equipmentID) > 0;
}

bool IsInOneHand(EquipmentSocket socket) {
  return socket == EquipmentSocket::LeftHand || socket == EquipmentSocket::RightHand;
}

CharacterPartProxy* ProxyOf(const EquipmentResource& resource) {
  return resource.HolderObject ? resource.HolderObject->GetComponent<CharacterPartProxy>() : nullptr;
}

SceneObject* ModelOf(const EquipmentResource& resource) {
  CharacterPartProxy* proxy = ProxyOf(resource);
  return proxy ? proxy->GetModelObject() : nullptr;
}

std::shared_ptr<CharacterState> StateOfChanging(EquipmentSocket socket, bool equip) {
  if (!IsInOneHand(socket)) return std::make_shared<CharacterStateChangePart>();
  if (equip) return std::make_shared<CharacterStateEquip>();
  return std::make_shared<CharacterStateEquipRelease>();
}

}  // namespace

// Decides between changing at once and waiting for the loader. A change is made at once if its
// socket has been loaded before, or if something worn is taken off. Other equipment to put on goes
// into the queue, where `playAnim` has no effect, because OnLoadScheduledResource() changes
// without animation. Taking off something that only waits for a socket not loaded yet just removes
// it from the queue.
void CharacterBase::ChangeEquipment(EquipmentPointer equipment, bool equip, bool playAnim) {
  EquipmentSocket socket = equipment ? GetSocket(*equipment) : EquipmentSocket::Undefined;
  if (socket == EquipmentSocket::Undefined) return;
  // Equipment that still waits for the loader must not undo this change when it is loaded.
  std::erase_if(pendingEquipments_, [&](const EquipmentPointer& waiting) {
    // Putting on clears the queue of all that shares a socket with the new thing, while taking off
    // removes just the same ID: taking off one hat leaves another waiting hat in the queue.
    return equip ? Overlaps(GetSocket(*waiting), socket) : waiting->ID() == equipment->ID();
  });
  if (Overlaps(socket, LoadedSockets) || (!equip && equippedResources.Contains(equipment->ID()))) {
    ChangeEquipmentNow(equipment, equip, playAnim);
  } else if (equip) {
    using Policy = DelayLoaderManager::SchedulePolicy;
    // Has to be in the queue before the scheduler knows it, because OnLoadScheduledResource()
    // ignores what it does not find there.
    pendingEquipments_.push_back(equipment);
    DelayLoaderManager::Instance().AddToScheduler(*this, object, traitVisible.Get(), equipment,
                                                  ImmediatePartsLoading ? Policy::None : Policy::Default);
  }
}

void CharacterBase::OnLoadScheduledResource(const std::any& userData) {
  auto equipment = std::any_cast<EquipmentPointer>(userData);
  // Not found means that it was replaced, taken off or forgotten while it was loading.
  if (std::erase(pendingEquipments_, equipment) == 0) return;
  LoadedSockets = LoadedSockets | GetSocket(*equipment);
  ChangeEquipmentNow(equipment, true, false);
  if (humanAnim) humanAnim->SetCulling(engine::Animation::Culling::BasedOnRenderers, object);
}

// Takes off what is in the way, puts on the new thing, fills empty slots with default parts and
// only then works out visibility and the set effect, since both go through all that is worn.
void CharacterBase::ChangeEquipmentNow(const EquipmentPointer& equipment, bool equip, bool playAnim) {
  EquipmentSocket socket = GetSocket(*equipment);
  if (equip) {
    // EquippedIDs() returns a copy of the IDs, which is needed because UnequipResource() removes
    // entries from the map they were read from. Something that covers two sockets replaces the
    // things in both.
    for (std::int32_t id : EquippedIDs(socket)) UnequipResource(id);
    EquipResource(equipment);
  } else {
    UnequipResource(equipment->ID());
  }
  for (EquipmentSocket slot : PartRules::kDefaultSlots) {
    // Things that cover several sockets count for each of them, so no default part is added there.
    if (TryGetEquippedResourceBySocket(slot)) continue;
    EquipResource(PartRules::FindEquipment(PartRules::DefaultPartID(slot, Gender)));
  }
  UpdateVisible();
  if (playAnim) ChangeState(StateOfChanging(socket, equip));
  SetEquipEffect();
}

std::vector<std::int32_t> CharacterBase::EquippedIDs(EquipmentSocket sockets) const {
  std::vector<std::int32_t> ids;
  for (auto& [id, resource] : equippedResources) {
    if (Overlaps(resource->Socket, sockets)) ids.push_back(id);
  }
  return ids;
}

void CharacterBase::ClearEquipments() {
  pendingEquipments_.clear();
  DelayLoaderManager::Instance().RemoveFromScheduler(*this);
  // Goes past ChangeEquipmentNow(), so no default parts are put on in place of those removed.
  for (std::int32_t id : EquippedIDs(EquipmentSocket::All)) UnequipResource(id);
}

void CharacterBase::EquipResource(EquipmentPointer equipment) {
  if (!equipment || equippedResources.Contains(equipment->ID())) return;
  auto resource = std::make_shared<EquipmentResource>(equipment);
  ChangeEquipmentAnimSet(*resource, false);
  // Things for a hand hang on its bone. Others are placed below the character, and their meshes
  // follow the skeleton through ShareBones().
  SceneObject* hand = characterBoneProxy ? characterBoneProxy->GetSocketAcc(resource->Socket) : nullptr;
  SceneObject* holder = SceneObject::New("ItemProxy_" + equipment->Name(), hand ? hand : object);
  resource->HolderObject = holder;
  resource->EquipCount = 1;
  resource->LinkedHairType = LinkedHairType;
  // Must be entered before Load(): if the model is set up during that call, UpdateLinkedHairType()
  // finds a new hat only in this map.
  equippedResources[equipment->ID()] = resource;
  holder->AddComponent<CharacterPartProxy>()->Load(resource, !IsLoadedAtOnce(equipment->ID()));
}

void CharacterBase::UnequipResource(std::int32_t equipmentID) {
  auto* found = equippedResources.Find(equipmentID);
  if (!found) return;
  // The copy keeps the resource alive after Remove(), when `found` is no longer valid.
  std::shared_ptr<EquipmentResource> resource = *found;
  // With an EquipCount of 2, the first call lowers it to 1 and the thing stays in the hand; the
  // next one removes it.
  if (IsInOneHand(resource->Socket) && resource->EquipCount > 1) {
    --resource->EquipCount;
    return;
  }
  equippedResources.Remove(equipmentID);
  ChangeEquipmentAnimSet(*resource, true);
  if (resource->AnimSet() == kRodAnimSet) RodWithCork::FreeRodsOf(*this);
  if (CharacterPartProxy* proxy = ProxyOf(*resource)) {
    // Forgets the model, because another character may use it next.
    if (traitVisible && traitVisible->object->IsChildOf(proxy->object)) traitVisible = nullptr;
    proxy->OnFreeResource();
    resource->HolderObject->Destroy();
    if (humanAnim) humanAnim->SetCulling(engine::Animation::Culling::BasedOnRenderers, object);
  }
  // Comes after the removal, so that this hat is no longer counted.
  if (resource->Socket == EquipmentSocket::HeadAcc) UpdateLinkedHairType();
}

std::shared_ptr<EquipmentResource> CharacterBase::TryGetEquippedResourceBySocket(EquipmentSocket socket) const {
  for (auto& [id, resource] : equippedResources) {
    if (Overlaps(resource->Socket, socket)) return resource;
  }
  return nullptr;
}

std::shared_ptr<EquipmentResource> CharacterBase::GetEquipment(EquipmentSocket socket, bool noScheduledLoading) {
  // Loads waiting things early, but only if the socket was loaded before. Otherwise the result may
  // be nullptr though something is waiting for the socket.
  if (!noScheduledLoading && Overlaps(socket, LoadedSockets)) EnsurePartsLoaded();
  return TryGetEquippedResourceBySocket(socket);
}

std::shared_ptr<EquipmentResource> CharacterBase::GetEquippedTool() {
  if (Overlaps(LoadedSockets, EquipmentSocket::LeftHand | EquipmentSocket::RightHand)) EnsurePartsLoaded();
  auto left = TryGetEquippedResourceBySocket(EquipmentSocket::LeftHand);
  return left ? left : TryGetEquippedResourceBySocket(EquipmentSocket::RightHand);
}

void CharacterBase::EnsurePartsLoaded() {
  if (pendingEquipments_.empty() || LoadedSockets == EquipmentSocket::Undefined) return;
  DelayLoaderManager::Instance().LoadImmediately(*this);
}

void CharacterBase::ForgetWaitingTools() {
  // The scheduler is not told. If it still delivers such a tool, OnLoadScheduledResource() drops
  // it.
  std::erase_if(pendingEquipments_, [](const EquipmentPointer& waiting) {
    return Overlaps(GetSocket(*waiting), EquipmentSocket::LeftHand | EquipmentSocket::RightHand);
  });
}

void CharacterBase::OnSetupPartResource(CharacterPartProxy& proxy, EquipmentResource& resource) {
  SceneObject* model = proxy.GetModelObject();
  if (!model) return;
  if (characterBoneProxy) {
    CharacterBoneProxy::Bones grafted;
    characterBoneProxy->ReplaceBones(*model, grafted);
    proxy.SetReplaceBones(std::move(grafted));
    characterBoneProxy->ShareBones(*model);
  }
  EquipmentSocket socket = resource.Socket;
  PartRules::Tint(*model, socket, HairColorRefID, SkinColorRefID);
  PartRules::Fit(*model, *proxy.object, socket);
  if (socket == EquipmentSocket::Face) {
    auto* face = GOHelper::GetOrAddComponent<CharacterFace>(object);
    face->SetFacePart(*model, resource.EquipmentRef->BundleNumber(), resource.ModelName());
  }
  if (Overlaps(socket, EquipmentSocket::UpperBody)) {
    FreeDefaultPart();
    if (auto* mesh = model->GetComponentInChildren<engine::SkinnedMeshRenderer>(true)) {
      traitVisible = GOHelper::GetOrAddComponent<TraitVisibility>(mesh->object);
    }
  }
  if (socket == EquipmentSocket::Hair || socket == EquipmentSocket::HeadAcc) UpdateLinkedHairType();
  // UpdateLinkedHairType() passes on only changes of the level. If a hat had already set it to 1,
  // the hair that arrives now would not be told, so it is set here directly.
  if (socket == EquipmentSocket::Hair) CharacterHelper::SetLinkedHairType(model, LinkedHairType);
  ResetAnim();
  if (resource.AnimSet() != kRodAnimSet) return;
  if (resource.ModelName() == "fishrod2") {
    pondFishingrod = GOHelper::GetOrAddComponent<PondFishingrod>(proxy.object);
    pondFishingrod->actor = this;
  } else {
    fishingrod = GOHelper::GetOrAddComponent<Fishingrod>(proxy.object);
    fishingrod->actor = this;
  }
}

void CharacterBase::UpdateVisible() {
  InvisibleSockets = EquipmentSocket::Undefined;
  // A pass of its own, because a thing may hide others that come before it in the map.
  for (auto& [id, resource] : equippedResources) {
    InvisibleSockets = InvisibleSockets | static_cast<EquipmentSocket>(resource->EquipmentRef->ClearParts());
  }
  for (auto& [id, resource] : equippedResources) {
    // Hidden only if all its sockets are cleared. With a socket value of 6 and InvisibleSockets at
    // 2, 6 & 2 is 2, so it stays visible; with 7 the result is 6 and it is hidden.
    if (auto* proxy = ProxyOf(*resource)) proxy->Visible = (resource->Socket & InvisibleSockets) != resource->Socket;
  }
}

void CharacterBase::SetEquipEffect() {
  if (IsNPC()) return;
  std::size_t slots = 0;
  for (auto& [id, resource] : equippedResources) {
    // Counts sockets, not things: one that covers two sockets adds 2.
    if (resource->EquipmentRef->Rarity() == PartRules::kSetRarity) slots += resource->EquipmentRef->Sockets().size();
  }
  SetBoostFX(slots == PartRules::kSetSize ? PartRules::SpawnSetEffect(object) : nullptr);
}

void CharacterBase::SetBoostFX(SceneObject* effect) {
  if (boostFX) boostFX->Destroy();
  boostFX = effect;
  if (!effect) return;
  SceneObject* hips = characterBoneProxy ? characterBoneProxy->GetHips() : nullptr;
  effect->SetParent(hips ? hips : object);
  TransformExtensions::ResetLocal(effect);
}

// Adds up the types of the hats each time, because a hat may be removed before its model is loaded, or together with
// the whole skeleton.
void CharacterBase::UpdateLinkedHairType() {
  std::int32_t level = 0;
  for (auto& [id, resource] : equippedResources) {
    // A hat counts from the moment its model is there, so the hair keeps its shape while the hat
    // is still loading.
    bool isHatOn = resource->Socket == EquipmentSocket::HeadAcc && ModelOf(*resource);
    if (isHatOn) level += resource->EquipmentRef->LinkedHairType();
  }
  SetLinkedHairType(level);
}

void CharacterBase::SetLinkedHairType(std::int32_t level) {
  std::int32_t before = std::exchange(LinkedHairType, level);
  // A level that goes from 0 to 1, or from 1 or 2 back to 0, updates the hair. From 1 to 2 or from
  // 2 to 1 it stays as it is.
  bool changesHair = (level == 0 && before >= 1) || (level == 1 && before < 1);
  auto hair = changesHair ? TryGetEquippedResourceBySocket(EquipmentSocket::Hair) : nullptr;
  if (hair) CharacterHelper::SetLinkedHairType(ModelOf(*hair), level);
}

void CharacterBase::ExpressEmotion(E_EMOTION_STATE emotion, Kivra::Blueprint::FacialExpressions expression) {
  // Relies on the order of the enum. A value outside this range leaves the current emotion alone,
  // and the expression is still handled.
  if (emotion >= E_EMOTION_STATE::SMILE && emotion <= E_EMOTION_STATE::GO) {
    emotionManager.ChangeState(std::make_shared<EmotionState>(emotion, E_EMOTION_LOOP_TYPE::ONCE, 0));
  }
  if (expression == Kivra::Blueprint::FacialExpressions::Undefined) {
    StopFacialExpression();
  } else {
    ChangeFacialExpression(expression);
  }
}

void CharacterBase::ChangeFacialExpression(Kivra::Blueprint::FacialExpressions expression) {
  // The component is added when the first face part is set up. Until then nothing happens.
  if (auto* face = GetComponent<CharacterFace>()) face->Express(expression);
}

void CharacterBase::StopFacialExpression() {
  if (auto* face = GetComponent<CharacterFace>()) face->StopExpression();
}
