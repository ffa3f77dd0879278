#pragma once

#include <cstdint>
#include <memory>

class ShellfishController;

// Functions that lead the player to the best thing for a task, mostly one of their own. Things that are ready come
// first, and among equal ones those on the shown land. A design number of 0 stands for any design. ShortCutGuides.h
// explains the return values.
namespace ShortCutHelper {

// Leads to where the item is produced or found, or to where the player can buy what produces it.
bool Stuff(std::int32_t itemRefID, bool dryRun);

// Leads to a factory of this kind that is under construction, because a player who is to build one has no use for the
// finished ones. With 0, leads to any factory.
bool Factory(std::int32_t factoryRefID);
bool Tree(std::int32_t treeRefID, bool dryRun);
// Farm() leads to an empty plot if there is one, otherwise to any plot. Without plots, it opens the catalogue.
bool Farm(bool dryRun);
bool UiFarm(bool dryRun);
bool Crop(std::int32_t cropRefID, bool dryRun);
// Like Factory(): leads to a ranch of this kind that is under construction or, with 0, to any ranch.
bool Ranch(std::int32_t ranchRefID);
bool Livestock(std::int32_t livestockRefID, bool dryRun);
// Leads to a ranch and opens the catalogue, where the player can buy another animal. If there is no ranch for it,
// points to one in the catalogue.
bool UiLivestock(std::int32_t livestockRefID, bool dryRun);

bool Facility(std::int32_t facilityRefID);
bool BuildFacility(std::int32_t facilityRefID);
bool UseFacility(std::int32_t facilityRefID);
bool MoveFacility(std::int32_t facilityRefID);
bool SpecialtyMaker(std::int32_t stuffRefID, bool dryRun);
bool SpecialtyMaker();

// Animal() returns false in a dry run outdoors, because wild animals come and go.
bool Animal(std::int32_t animalRefID, bool dryRun);
bool WildObject();
bool Shellfish(const std::shared_ptr<ShellfishController>& ctrl, bool dryRun);

}  // namespace ShortCutHelper
