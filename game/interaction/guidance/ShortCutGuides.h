#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

#include <cstdint>

namespace engine {
class SceneObject;
}

// Functions that show the player the way to something: they turn the camera to it and select it, open a menu, or point
// an arrow at it. Those with a bool result return whether there is something to show. With `dryRun` they show nothing.
//
// ShortCutHelper.h has the functions that search among the player's own things, such as trees and factories.
namespace ShortCutHelper {

// -- Pointing at things. With nullptr, these functions do nothing.
void ShowArrowOnUI(engine::SceneObject* arrowTarget, int rotate);
bool Focus(engine::SceneObject* thing);
bool FocusAndSelect(engine::SceneObject* thing);
bool FocusAndPoint(engine::SceneObject* thing, float seconds = 3);
// Points to the button that leads to another land. Returns true even if that button is hidden now and no arrow is
// shown.
bool UiMultiTown(std::int32_t townRefID, bool dryRun);
// Points to the door that leads outdoors.
bool ShowArrowAtWarp(bool dryRun);
// Called when the player is in another player's town, where nothing belongs to them: points to the button that leads
// home.
bool PointHome();

// -- The catalogue of things to place.
enum class CatalogueTab : std::int32_t { FarmAndTree, Ranch, Factory, Building, Facility, Artifact };
// Opens the catalogue and points to the entry `itemRef`. If that is 0, there is no arrow.
void OpenCatalogue(CatalogueTab tab, std::int32_t itemRef);
// Opens the catalogue and turns the camera to the land's place for new objects. In another player's town, calls
// PointHome().
bool OfferToPlace(CatalogueTab tab, std::int32_t itemRef);
engine::Routine ShowArrowOnShopMenu(std::int32_t itemRef);
// MoveCameraForInstall() turns the camera to the spot that this land suggests for new objects.
void MoveCameraForInstall();
bool UiFactory(std::int32_t factoryRefID, bool dryRun);
bool UiTree(std::int32_t treeRefID, bool dryRun);
bool UiRanch(std::int32_t ranchRefID);
bool UiFacility(std::int32_t facilityRefID);
bool UiArtifact(std::int32_t artifactRefID);
bool UiAquarium();
inline bool UiSpecialtyMaker(std::int32_t /*stuffRefID*/, bool /*dryRun*/) { return false; }

// -- Moving a facility: first the edit button, then the facility, then the gesture.
engine::Routine ShowArrowOnEdit(engine::Ref<engine::SceneObject> facilityObj);
void NextEditStep(engine::SceneObject* facilityObj);
void NextEditSelectStep(engine::SceneObject* facilityObj);

// -- Places and people.
bool Npc(std::int32_t npcRefID);
bool Site();
bool Pond();
bool BoardOrder();
bool RoadShop();
bool BoatOrder();
bool DeliveryPot(bool dryRun);
bool Fishing(bool dryRun);
bool House();
bool FurnitureShop();
bool EquipmentShop();
bool BeautyShop();
bool Aquarium();
bool Achievement();
inline bool ClothBook() { return Achievement(); }
inline bool FurnitureBook() { return Achievement(); }
bool GuildHouse();

// -- Screens and buttons.
bool UiSocial();
bool UiSocialHelp();
bool UiSocialHand();
bool UiChat();
bool UiQuest(bool isTimeQuest);
bool UiPond();
bool UiEvent();
bool ShowAD();
bool UIFAQ(std::int32_t param);
bool DailyMission();
bool MissionInviteFriend();

}  // namespace ShortCutHelper
