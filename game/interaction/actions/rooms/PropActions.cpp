// The actions for furniture, decorations, facilities and the goods on display in a shop.
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/CoPlayStates.h"
#include "game/characters/states/PlayStates.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/actions/DecorationActions.h"
#include "game/interaction/actions/ShopActions.h"
#include "game/interaction/states/UIStateDisplayFurniture.h"
#include "game/net/requests/PeerRequests.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/avatar/TryOnWidget.h"
#include "game/ui/screens/placing/TooltipFurnitureItem.h"
#include "game/ui/screens/placing/TooltipOutdoorProp.h"
#include "game/ui/screens/rooms/DisplayFurnitureWidget.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/decorations/FieldDecoObject.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "game/world/play/TraitPropActionPointLie.h"
#include "game/world/play/TraitPropActionPointPlay.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "game/world/play/effects/TraitPropFXAnimSeqTouch.h"
#include "game/world/play/effects/TraitPropFXAnimTouch.h"
#include "game/world/play/effects/TraitPropFXDice.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/ShopDisplay.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "game/world/workshops/FacilityObject.h"
#include "schema/design/Artifact.h"
#include "schema/design/Furniture.h"
#include "schema/design/Quest.h"
#include "schema/wire/Facility.h"

namespace {

namespace P2P = NetworkHelper::P2P;

// The values index the send array of kPostureRoutes, so kSit, kLie and kPlay have to stay 0, 1 and
// 2, in the order in which the functions are listed there.
enum Posture { kSit, kLie, kPlay };

// The functions that tell other players in the town about each posture.
constexpr struct {
  IdentifierType type;
  void (*send[3])(std::int64_t syncID, std::int64_t propID);
} kPostureRoutes[] = {
    {IdentifierType::FieldDeco, {P2P::SendFieldDecoSit, P2P::SendFieldDecoLie, P2P::SendFieldDecoPlay}},
    {IdentifierType::Facility, {P2P::SendFacilitySit, P2P::SendFacilityLie, P2P::SendFacilityPlay}},
    {IdentifierType::Furniture, {P2P::SendFurnitureSit, P2P::SendFurnitureLie, P2P::SendFurniturePlay}},
};

// Decides whether a tap on the target may select it. A prop that is absent from the data or the
// design tables is refused, as is a target of a type not listed here.
bool IsForProp(const InputTarget& target) {
  // Another prop can be chosen until the player's character has reached the first one.
  const PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // Without a player character this is false too, which leaves mannequins as the one kind that can
  // still be accepted.
  bool isFree = player && !CharacterHelper::IsPropAttachedState(player->GetCurrentCharacterState());
  switch (target.idType()) {
    case IdentifierType::FieldDeco: {
      using enum Kivra::Blueprint::ArtifactType;
      auto deco = GetOrNull(DataManager::Instance().FieldDecos, target.identity->ID().No());
      if (!isFree || !deco || !deco->ArtifactRef) return false;
      auto type = deco->ArtifactRef->Type();
      // These three types do not count as props here, so a tap on one of them is not offered.
      return type != FloorTile && type != Fence && type != Waterway;
    }
    case IdentifierType::Furniture:
    case IdentifierType::Mannequin: {
      auto design = Designs().Furniture->Item(target.identity->refID);
      bool isCarpet = design && static_cast<FurniturePlacement>(design->Placement()) == FurniturePlacement::Carpet;
      // A mannequin is accepted even while the character is attached to a prop. That does not
      // disturb the character, since Run() returns for a mannequin before any walk begins.
      return design && !isCarpet && (isFree || target.idType() == IdentifierType::Mannequin);
    }
    case IdentifierType::Facility: {
      auto facility = GetOrNull(DataManager::Instance().Facilities, target.identity->ID().No());
      // A facility in WaitForBuild is refused; one in another state is accepted.
      return isFree && facility && facility->FacilityState != Kivra::FacilityState::WaitForBuild;
    }
    default:
      return false;
  }
}

// Looks for a touch effect on the prop in a fixed order: dice, then a touch animation, then a
// sequence of animations. The first one found is played, so a prop with both dice and an animation
// rolls the dice. If there is none, the general selection effect is played once.
void PlayPropTouch(engine::SceneObject* target) {
  UIManager::Instance().DeselectObject();
  TraitPropFX* effect = target->GetComponentInChildren<TraitPropFXDice>();
  if (!effect) effect = target->GetComponentInChildren<TraitPropFXAnimTouch>();
  if (!effect) effect = target->GetComponentInChildren<TraitPropFXAnimSeqTouch>();
  effect ? effect->Play() : SceneHelper::SelectVFX::PlayOnce(target);
}

template <class Tooltip>
Tooltip* ShowPropTooltip(std::string_view widgetID) {
  // The tooltip may still be open for the prop tapped before, so it is closed first.
  WidgetManager::Instance().Hide(widgetID);
  return WidgetManager::Instance().Show<Tooltip>(widgetID);
}

template <class Controller>
TraitPropActionPoint* PlacesOn(const std::shared_ptr<Controller>& prop) {
  // The action points are read from the prop's object, so the model has to be loaded first. A
  // missing controller, a missing object and an object without action points all give nullptr.
  if (prop) prop->EnsureModelLoaded();
  return prop && prop->Object ? prop->Object->GetTraitPropActionPoint() : nullptr;
}

// Shows that the prop was touched, and usually its description. Returns the places where characters can sit, lie or
// play on it, or nullptr.
TraitPropActionPoint* PresentProp(engine::SceneObject* target, InstanceID id, std::int32_t refID) {
  bool isAtHome = DataManager::Instance().IsInMyTown();
  if (id.Type() == IdentifierType::Furniture) {
    auto piece = FurnitureManager::Instance().Ctrls.Find(id);
    TraitPropActionPoint* places = PlacesOn(piece);
    PlayPropTouch(target);
    if (!piece || !piece->Object) return nullptr;
    // At home, a piece whose model name contains "closet" gets no tooltip; in another town it
    // does. The search is case-sensitive: "closet_01" would match, "Closet_01" would not.
    if (!isAtHome || piece->Object->modelName.find("closet") == std::string::npos) {
      if (auto* tooltip = ShowPropTooltip<TooltipFurnitureItem>(TooltipFurnitureItem::kID))
        tooltip->UpdateView(refID, target);
    }
    // With nullptr, Run() ends after the tooltip and the character does not walk to the piece.
    return piece->IsLoadedCtrlMyself() ? nullptr : places;
  }
  bool isFacility = id.Type() == IdentifierType::Facility;
  // Facilities and decorations are looked up by the number alone, whereas furniture above is
  // looked up by the whole InstanceID.
  TraitPropActionPoint* places = isFacility ? PlacesOn(FacilityManager::Instance().Ctrls.Find(id.No()))
                                            : PlacesOn(FieldDecoManager::Instance().Ctrls.Find(id.No()));
  PlayPropTouch(target);
  if (auto* tooltip = ShowPropTooltip<TooltipOutdoorProp>(TooltipOutdoorProp::kID))
    tooltip->UpdateView(refID, target, id.Type());
  // In the player's own town the tap is reported to the main quest whether or not the facility has
  // places for a character.
  if (isFacility && isAtHome) {
    QuestManager::Instance().SendFacilityMainQuestAction(id.No(), refID,
                                                         Kivra::Blueprint::MainQuestActionType::FacilityAction);
  }
  return places;
}

// Returns the state in which a character begins to use the prop, nullptr if it cannot be used now.
std::shared_ptr<CharacterState> FirstStateOn(TraitPropActionPoint& places, engine::SceneObject* start,
                                             Posture& posture) {
  // Whatever is neither a sit nor a lie point becomes kPlay here, even if it is no play point; the
  // cast below turns that case into nullptr. The caller should therefore use posture only together
  // with a state that is not null.
  posture = dynamic_cast<TraitPropActionPointSit*>(&places)   ? kSit
            : dynamic_cast<TraitPropActionPointLie*>(&places) ? kLie
                                                              : kPlay;
  if (posture == kSit) return std::make_shared<CharacterStateSitStart>(&places, start);
  if (posture == kLie) return std::make_shared<CharacterStateLieStart>(&places, start);
  if (!dynamic_cast<TraitPropActionPointPlay*>(&places)) return nullptr;
  // The order matters if a prop has several of these components: TraitPropFXActorPlay wins over
  // TraitPropFXActorNPlay, and that one over TraitPropFXActorCoPlay.
  if (auto* alone = places.GetComponent<TraitPropFXActorPlay>())
    return std::make_shared<CharacterStatePlayStart>(alone);
  if (auto* each = places.GetComponent<TraitPropFXActorNPlay>())
    return std::make_shared<CharacterStateNPlayStart>(each);
  auto* together = places.GetComponent<TraitPropFXActorCoPlay>();
  // Has to run before CanJoin(), so that the question is asked after the clearing. If the
  // character cannot join, the result is nullptr and Run() just plays the touch effect.
  if (together) together->ClearNoActorPlay();
  return together && together->CanJoin() ? std::make_shared<CharacterStateCoPlayReady>(together) : nullptr;
}

// Sends the message that fits both the prop's type and the posture. For a facility and kLie, the
// second row matches and send[1] is SendFacilityLie. Nothing is sent outside multiplayer mode,
// without a sync component, or for a type that has no row.
void TellOfPosture(const CharacterBase& player, InstanceID prop, Posture posture) {
  auto* sync = player.GetComponent<CharacterNetSync>();
  if (!sync || GameManager::NetSync.Value() != NetSyncMode::Multi) return;
  for (const auto& routes : kPostureRoutes) {
    if (routes.type == prop.Type()) routes.send[posture](sync->GetCurrentSyncID(), prop.No());
  }
}

}  // namespace

ActionState FurnitureAndFieldDecoActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(IsForProp(target)));
}

// Presents the prop, then reserves a place on it and sends the character there. The place is
// occupied before the walk starts, so each way out after that must either enter the first state or
// release it: arrive does the former, giveUp the latter.
void FurnitureAndFieldDecoActionSelect::Run() {
  engine::SceneObject* target = context->target();
  if (!target || context->inputTarget.idType() == IdentifierType::Mannequin) return;
  InstanceID id = context->identity()->ID();
  // The callbacks below run after the walk, when the prop or the character may be gone. They
  // capture these references and test them again before use.
  engine::Ref<TraitPropActionPoint> places = PresentProp(target, id, context->identity()->refID);
  engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter();
  if (!places || !player) return;
  if (player->occupyingProp.Get() == places.Get()) return;  // after a second tap the character just walks on

  player->EnsurePartsLoaded();
  engine::SceneObject* start = places->GetStartPoint(player->object->Position());
  Posture posture = kSit;
  auto firstState = start ? FirstStateOn(*places, start, posture) : nullptr;
  // OccupyProp() is tried last, so a prop without a start point or a usable state is not reserved.
  // If the place cannot be had, the player just sees the touch effect.
  if (!firstState || !player->OccupyProp(places.Get(), start)) return PlayPropTouch(target);

  // The player may have opened the menu of another thing on the way, which stays open.
  auto deselect = [prop = engine::Ref(target)] { UIManager::Instance().DeselectTarget(prop.Get()); };
  // Serves as the failure callback of the walk and as the way out of arrive. If the prop has
  // vanished, the place is released without comparing it.
  Core::Action<> giveUp = [player, places, deselect] {
    deselect();
    // If the character has started to walk to another prop, it already occupies that one, which must stay so.
    if (player && (!places || player->occupyingProp.Get() == places.Get())) player->UnoccupyProp();
  };
  Core::Action<> arrive = [=] {
    // The prop can be removed or hidden during the walk. The first state was built with pointers
    // to its places, so it must not be entered then.
    if (!player || !places || !places->object->IsActive()) return giveUp();
    TellOfPosture(*player, id, posture);
    deselect();
    player->ChangeState(firstState);
  };
  SceneHelper::SelectVFX::Play(target);
  player->MoveToTransform(start, false, arrive, giveUp);
}

ActionState DisplayActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Display));
}

// A tap on a display does one of three things, tested in this order: collect the reward for a sold
// item, open the furniture screen, or walk up and open the try-on screen. A sold item at home
// therefore comes before both screens, whatever the storage type.
void DisplayActionSelect::Run() {
  engine::SceneObject* target = context->target();
  if (!target) return;
  SceneHelper::SelectVFX::Play(target);
  engine::Ref<ShopDisplay> display = target->GetComponent<ShopDisplay>();
  if (!display) return;

  DataManager& data = DataManager::Instance();
  WidgetManager& widgets = WidgetManager::Instance();
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  // A buyerId other than 0 marks an item that has been bought. In another player's town it is
  // ignored, and the tap goes on to the screens.
  if (data.IsInMyTown() && display->buyerId != 0) {
    auto shop = data.GetInterior<ShopInteriorData>(data.GetWorldScene().InteriorID, 0);
    if (!shop) return;
    NetworkHelper::SendShopItemRewardCollect(static_cast<std::int32_t>(shop->BuildingId.No()), display->slotNo,
                                             target->Position(), {});
    // Reset right after the request is sent, without waiting for a reply, so a second tap does not
    // ask for the same reward again.
    display->buyerId = 0;
  } else if (display->storageType == StorageType::Furniture && !widgets.IsActive(DisplayFurnitureWidget::kID)) {
    UIManager::Instance().ChangeState(std::make_shared<UIStateDisplayFurniture>(display.Get()));
  } else if (display->storageType == StorageType::Equipment && !widgets.IsActive(TryOnWidget::kID) && player) {
    // The test is created at the tap but called on arrival, because the display or the player's
    // situation may have changed during the walk.
    Core::Action<> tryOn = [display, isStillHere = UIManager::Instance().StillHere()] {
      if (display && isStillHere()) UIManager::Instance().ChangeState(std::make_shared<UIStateTryOn>(display.Get()));
    };
    // Unlike the furniture screen, which opens at once, trying on needs the character near the
    // display. If the walk fails, nothing opens.
    player->MoveTo(target->Position(), 1, tryOn, Core::Action<>());
  }
}
