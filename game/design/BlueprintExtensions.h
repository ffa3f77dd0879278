/*
 * Declares one L10N() overload per kind of design record, so that callers write the same call for
 * a crop, a shop or a town and get the matching text type. The compiler picks the overload from
 * the pointer's type, and the lookup then uses the record's key in the text table of that kind.
 * Nothing is remembered between calls. Code that reads the returned texts also needs the schema
 * header that defines their type.
 */
#pragma once

#include "schema/design/Forward.h"
#include "schema/text/Forward.h"

#include <memory>

// Finds the texts that belong to design records.
namespace BlueprintExtensions {

// Return the record's texts in the player's language. They are empty texts, never nullptr, if there are none or
// `record` is nullptr.
std::shared_ptr<Kivra::Blueprint::L10N::Achievement> L10N(const std::shared_ptr<Kivra::Blueprint::Achievement>& record);
// A bare nullptr fits every overload equally and doesn't compile; an empty pointer has to have a
// record type.
std::shared_ptr<Kivra::Blueprint::L10N::Animal> L10N(const std::shared_ptr<Kivra::Blueprint::Animal>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Aquarium> L10N(const std::shared_ptr<Kivra::Blueprint::Aquarium>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Artifact> L10N(const std::shared_ptr<Kivra::Blueprint::Artifact>& record);
std::shared_ptr<Kivra::Blueprint::L10N::BeautyShop> L10N(const std::shared_ptr<Kivra::Blueprint::BeautyShop>& record);
// Looked up by ChanceShopID instead of ID.
std::shared_ptr<Kivra::Blueprint::L10N::ChanceShop> L10N(const std::shared_ptr<Kivra::Blueprint::ChanceShop>& record);
std::shared_ptr<Kivra::Blueprint::L10N::ChatChannel> L10N(const std::shared_ptr<Kivra::Blueprint::ChatChannel>& record);
std::shared_ptr<Kivra::Blueprint::L10N::ClothCollection> L10N(
    const std::shared_ptr<Kivra::Blueprint::ClothCollection>& record);
// FarmData::CropRef can be passed as it is; for an empty plot the result is an empty text object.
std::shared_ptr<Kivra::Blueprint::L10N::Crop> L10N(const std::shared_ptr<Kivra::Blueprint::Crop>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Emotion> L10N(const std::shared_ptr<Kivra::Blueprint::Emotion>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Equipment> L10N(const std::shared_ptr<Kivra::Blueprint::Equipment>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Facility> L10N(const std::shared_ptr<Kivra::Blueprint::Facility>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Factory> L10N(const std::shared_ptr<Kivra::Blueprint::Factory>& record);
// A skin has texts of its own, found by the skin's ID and not by that of a factory.
std::shared_ptr<Kivra::Blueprint::L10N::FactorySkin> L10N(const std::shared_ptr<Kivra::Blueprint::FactorySkin>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Fame> L10N(const std::shared_ptr<Kivra::Blueprint::Fame>& record);
std::shared_ptr<Kivra::Blueprint::L10N::FAQ> L10N(const std::shared_ptr<Kivra::Blueprint::FAQ>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Farm> L10N(const std::shared_ptr<Kivra::Blueprint::Farm>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Fish> L10N(const std::shared_ptr<Kivra::Blueprint::Fish>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Furniture> L10N(const std::shared_ptr<Kivra::Blueprint::Furniture>& record);
// The collection's own texts, not those of the furniture in it.
std::shared_ptr<Kivra::Blueprint::L10N::FurnitureCollection> L10N(
    const std::shared_ptr<Kivra::Blueprint::FurnitureCollection>& record);
std::shared_ptr<Kivra::Blueprint::L10N::GameInfoImage> L10N(
    const std::shared_ptr<Kivra::Blueprint::GameInfoImage>& record);
std::shared_ptr<Kivra::Blueprint::L10N::House> L10N(const std::shared_ptr<Kivra::Blueprint::House>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Laboratory> L10N(const std::shared_ptr<Kivra::Blueprint::Laboratory>& record);
// Looked up by the landmark's ID. Its TownID, which BlueprintConstants uses to find the ladder
// game, plays no part here.
std::shared_ptr<Kivra::Blueprint::L10N::Landmark> L10N(const std::shared_ptr<Kivra::Blueprint::Landmark>& record);
// The key is LevelChanceShopLv, so the texts belong to a level and not to an ID.
std::shared_ptr<Kivra::Blueprint::L10N::LevelChanceShop> L10N(
    const std::shared_ptr<Kivra::Blueprint::LevelChanceShop>& record);
// Takes the design record, such as LivestockData::LivestockRef, as an animal's AnimalNo is just
// its number within the ranch.
std::shared_ptr<Kivra::Blueprint::L10N::Livestock> L10N(const std::shared_ptr<Kivra::Blueprint::Livestock>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Mail> L10N(const std::shared_ptr<Kivra::Blueprint::Mail>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Npc> L10N(const std::shared_ptr<Kivra::Blueprint::Npc>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Ranch> L10N(const std::shared_ptr<Kivra::Blueprint::Ranch>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Shellfish> L10N(const std::shared_ptr<Kivra::Blueprint::Shellfish>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Shop> L10N(const std::shared_ptr<Kivra::Blueprint::Shop>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Site> L10N(const std::shared_ptr<Kivra::Blueprint::Site>& record);
std::shared_ptr<Kivra::Blueprint::L10N::SlotBuilding> L10N(
    const std::shared_ptr<Kivra::Blueprint::SlotBuilding>& record);
// Separate from the Mail overload: a Mail and a SocialMail with the same ID get their texts from
// different tables.
std::shared_ptr<Kivra::Blueprint::L10N::SocialMail> L10N(const std::shared_ptr<Kivra::Blueprint::SocialMail>& record);
// Suits SpecialtyMakerData::SpecialtyMakerRef, even while that is still empty.
std::shared_ptr<Kivra::Blueprint::L10N::Specialty> L10N(const std::shared_ptr<Kivra::Blueprint::Specialty>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Stuff> L10N(const std::shared_ptr<Kivra::Blueprint::Stuff>& record);
std::shared_ptr<Kivra::Blueprint::L10N::TargetAction> L10N(
    const std::shared_ptr<Kivra::Blueprint::TargetAction>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Ticket> L10N(const std::shared_ptr<Kivra::Blueprint::Ticket>& record);
std::shared_ptr<Kivra::Blueprint::L10N::TimeOrder> L10N(const std::shared_ptr<Kivra::Blueprint::TimeOrder>& record);
// The texts depend on the design record alone, so two trees with the same TreeRef share them,
// whatever their state.
std::shared_ptr<Kivra::Blueprint::L10N::Tree> L10N(const std::shared_ptr<Kivra::Blueprint::Tree>& record);
std::shared_ptr<Kivra::Blueprint::L10N::WareHouse> L10N(const std::shared_ptr<Kivra::Blueprint::WareHouse>& record);
std::shared_ptr<Kivra::Blueprint::L10N::WillowOrder> L10N(const std::shared_ptr<Kivra::Blueprint::WillowOrder>& record);
std::shared_ptr<Kivra::Blueprint::L10N::DailyMissionLine> L10N(
    const std::shared_ptr<Kivra::Blueprint::DailyMissionLine>& record);
std::shared_ptr<Kivra::Blueprint::L10N::ContentShortCut> L10N(
    const std::shared_ptr<Kivra::Blueprint::ContentShortCut>& record);
std::shared_ptr<Kivra::Blueprint::L10N::CraftShop> L10N(const std::shared_ptr<Kivra::Blueprint::CraftShop>& record);
// Needs the town's record; a number such as TownRefID must first be turned into one.
std::shared_ptr<Kivra::Blueprint::L10N::Town> L10N(const std::shared_ptr<Kivra::Blueprint::Town>& record);
std::shared_ptr<Kivra::Blueprint::L10N::AttendanceStarter> L10N(
    const std::shared_ptr<Kivra::Blueprint::AttendanceStarter>& record);
std::shared_ptr<Kivra::Blueprint::L10N::SkillV2> L10N(const std::shared_ptr<Kivra::Blueprint::SkillV2>& record);
// A fragment's texts come from its own table, not from the Equipment table.
std::shared_ptr<Kivra::Blueprint::L10N::EquipmentFragment> L10N(
    const std::shared_ptr<Kivra::Blueprint::EquipmentFragment>& record);
std::shared_ptr<Kivra::Blueprint::L10N::UserEnergy> L10N(const std::shared_ptr<Kivra::Blueprint::UserEnergy>& record);
std::shared_ptr<Kivra::Blueprint::L10N::CardBag> L10N(const std::shared_ptr<Kivra::Blueprint::CardBag>& record);
std::shared_ptr<Kivra::Blueprint::L10N::Deck> L10N(const std::shared_ptr<Kivra::Blueprint::Deck>& record);
// This record's getter is spelled Id, unlike the ID of most others, which matters for its TEXTS_OF
// line.
std::shared_ptr<Kivra::Blueprint::L10N::ActivityBuilding> L10N(
    const std::shared_ptr<Kivra::Blueprint::ActivityBuilding>& record);

}  // namespace BlueprintExtensions
