#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

#include <cstdint>

namespace engine {
class SceneObject;
}

// Shows the player the way: the camera turns to something and it is selected, a menu opens, an arrow points. Each way
// answers whether the player was given something to follow. A dry run only tells whether they would be.
//
// This file has the ways to what is always in the same place; ShortCutHelper.h searches among the player's things.
namespace ShortCutHelper {

// -- Pointing. Nothing happens for what is not there.
void ShowArrowOnUI(engine::SceneObject* arrowTarget, int rotate);
bool Focus(engine::SceneObject* thing);
bool FocusAndSelect(engine::SceneObject* thing);
bool FocusAndPoint(engine::SceneObject* thing, float seconds = 3);
// To the button of another town, whether or not that can be seen.
bool UiMultiTown(std::int32_t townRefID, bool dryRun);
// To the door that leads out.
bool ShowArrowAtWarp(bool dryRun);
// For who is in somebody else's town: whatever grows, works or can be built there is not theirs.
bool PointHome();

// -- The catalogue of things to place.
enum class CatalogueTab : std::int32_t { FarmAndTree, Ranch, Factory, Building, Facility, Artifact };
// With an arrow at that entry; none for 0.
void OpenCatalogue(CatalogueTab tab, std::int32_t itemRef);
// The camera turns to where there is room for it.
bool OfferToPlace(CatalogueTab tab, std::int32_t itemRef);
engine::Routine ShowArrowOnShopMenu(std::int32_t itemRef);
// To where there is room for something new.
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
