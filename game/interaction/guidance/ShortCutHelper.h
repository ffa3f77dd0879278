#pragma once

#include <cstdint>
#include <memory>

class ShellfishController;

// The ways to the best of the player's own things for a task: one that has something ready before one that has not,
// and one in this town before its like in another. A design of 0 stands for any. See ShortCutGuides.h for the answers.
namespace ShortCutHelper {

// To where a stuff comes from, or to where its source can be had.
bool Stuff(std::int32_t itemRefID, bool dryRun);

// Of a kind, one that is being built: whoever wants another has no use for those that stand. With 0, any.
bool Factory(std::int32_t factoryRefID);
bool Tree(std::int32_t treeRefID, bool dryRun);
// An empty plot, if there is one.
bool Farm(bool dryRun);
bool UiFarm(bool dryRun);
bool Crop(std::int32_t cropRefID, bool dryRun);
// The same.
bool Ranch(std::int32_t ranchRefID);
bool Livestock(std::int32_t livestockRefID, bool dryRun);
// To where one more can be bought, or to its ranch in the catalogue.
bool UiLivestock(std::int32_t livestockRefID, bool dryRun);

bool Facility(std::int32_t facilityRefID);
bool BuildFacility(std::int32_t facilityRefID);
bool UseFacility(std::int32_t facilityRefID);
bool MoveFacility(std::int32_t facilityRefID);
bool SpecialtyMaker(std::int32_t stuffRefID, bool dryRun);
bool SpecialtyMaker();

// Wild ones come and go: a dry run promises nothing.
bool Animal(std::int32_t animalRefID, bool dryRun);
bool WildObject();
bool Shellfish(const std::shared_ptr<ShellfishController>& ctrl, bool dryRun);

}  // namespace ShortCutHelper
