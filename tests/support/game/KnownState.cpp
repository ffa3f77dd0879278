/*
 * Turns the client's data into sorted lines of text, so that two states can be compared line by
 * line. KnownState() hands one StateLines to four functions in turn, which read the avatar, its
 * progress, production and the rest of the town, and add a line for each fact. What may differ
 * without harm is evened out on the way: zero counts are dropped, some past times are raised to
 * `now`, and things that the servers may remove unannounced are left out. A town and an avatar
 * have to be loaded, because both are used without a check.
 */
#include "tests/support/game/KnownState.h"

#include "engine/thrift/Json.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/events/MultiCollectData.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/pets/PetItemData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/data/social/LetterData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/NamePlateData.h"
#include "game/data/town/PackageData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/ShellfishData.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/data/town/production/TreeData.h"
#include "game/services/quests/QuestManager.h"
#include "schema/design/Animal.h"
#include "schema/design/Building.h"
#include "schema/design/Pet.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/ActivityBuilding.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Animal.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Boat.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "schema/wire/DailyMission.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Interior.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"
#include "schema/wire/Package.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/Shop.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/TreasureBox.h"
#include "schema/wire/WillowOrder.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>

namespace {

// Collects the lines. The Add... methods differ in what they skip or put in front, but all of them
// end in Add(), and Text() decides by type how a fact is written.
class StateLines {
 public:
  // Joins the name and the facts with spaces, in the order given: Add("ticket", 12, 3) gives
  // "ticket 12 3". With no facts, the line is the name alone.
  template <class... Facts>
  void Add(std::string_view what, const Facts&... facts) {
    std::string line(what);
    ((line += " " + Text(facts)), ...);
    lines.push_back(std::move(line));
  }

  // For things that stand on the town's grid. Number 5 at grid position 3, 4 of page 1 gives "plot
  // 5 on page 1 (3, 4)", followed by the other facts. A thing that was moved thus shows up as a
  // different line.
  template <class Thing, class... Facts>
  void AddPlaced(std::string_view what, std::int64_t number, const Thing& thing, const Facts&... facts) {
    Add(what, number, "on page", thing.TownRefID, thing.GridPos, facts...);
  }

  // Takes a map from IDs to pointers. An item that was used up may stay in the map with a count of
  // 0, while another state has no entry for it. Both have to look the same, so zeros give no line.
  template <class Items>
  void AddCounts(std::string_view what, const Items& items) {
    for (const auto& [id, item] : items) {
      if (item->Count != 0) Add(what, id, item->Count);
    }
  }

  // Writes each record whole, one to a line. The pointers must not be null; AddIf() is for a
  // record that may be missing.
  template <class Records>
  void AddRecords(std::string_view what, const Records& records) {
    for (const auto& record : records) Add(what, *record);
  }
  template <class Record>
  void AddIf(std::string_view what, const std::shared_ptr<Record>& record) {
    if (record) Add(what, *record);
  }

  // Public, so that KnownState() can sort the lines and move them out.
  std::vector<std::string> lines;

 private:
  // The branches are chosen at compile time and the first that fits wins, so the special forms
  // have to come before the general one at the end.
  template <class T>
  static std::string Text(const T& value) {
    if constexpr (std::is_enum_v<T>) {
      // A scoped enum has no text form of its own in fmt, so its number is written.
      return std::to_string(static_cast<int>(value));
    } else if constexpr (std::is_same_v<T, GridPos>) {
      return fmt::format("({}, {})", value.gridX, value.gridY);
    } else if constexpr (std::is_same_v<T, engine::DateTime>) {
      return std::to_string(value.ToUnixSeconds());
    } else if constexpr (std::is_base_of_v<engine::thrift::Record, T>) {
      // The text goes through a second JSON library, whose objects can be edited and keep their
      // keys sorted. The order in which a record writes its fields therefore does not matter.
      auto fields = nlohmann::json::parse(engine::thrift::ToJson(value).dump());
      // Removes fields that are 0 or empty, because records may as well leave them out.
      std::erase_if(fields.template get_ref<nlohmann::json::object_t&>(), [](const auto& field) {
        // This library holds 0 and false to be different values, so each needs its own test, and
        // empty() is true for null and for arrays and objects without elements. {"a": 0, "b": 3,
        // "c": []} becomes {"b": 3}. Only the outermost fields are looked at: a 0 within a nested
        // object stays.
        return field.second == 0 || field.second == false || field.second.empty();
      });
      return fields.dump();
    } else if constexpr (requires { value->ID(); }) {
      // Takes pointers to things with an ID. A null pointer is written as "none", so that the
      // facts after it keep their places in the line.
      return value ? std::to_string(value->ID()) : "none";
    } else {
      return fmt::format("{}", value);
    }
  }
};

// Adds what the player owns, carries and wears, with the masters and the order board.
void AddPossessions(StateLines& state, const MyAvatarData& me) {
  const AvatarMoneyData& money = *me.Money;
  state.Add("money", money.Coin(), money.Heart(), money.Crystal());
  // The numbers that the HUD shows are kept apart from the real ones. If an animation ends on the
  // wrong sum, this line differs although the line above agrees.
  state.Add("money shown", money.FxCoin.Value(), money.FxHeart.Value(), money.FxCrystal.Value());
  state.Add("level", me.Level, me.Stat->Exp(), "shown", me.FXLevel, me.Stat->FxExp);
  // Seeds are in the silo and stuff is in the barn. Both storages have the same type, so one loop
  // serves them, giving lines such as "silo 120 of 150 shown 120 locked false".
  for (auto [name, storage] : {std::pair("silo", me.Seed), std::pair("barn", me.Stuff)}) {
    state.Add(name, storage->TotalCount(), "of", storage->Capacity(), "shown", storage->FxTotalCount, "locked",
              storage->IsLocked());
    // AddCounts() does not fit here, because these items have Count() as a method and not as a
    // field.
    for (const auto& [id, item] : storage->Items) {
      if (item->Count() != 0) state.Add(name, "has", id, item->Count());
    }
  }
  state.AddCounts("furniture", me.Furniture->Items);
  state.AddCounts("decoration", me.Artifact->Items);
  state.AddCounts("specialty", me.Specialty->Items);
  state.AddCounts("stored facility", me.Facility->Items);
  // Tickets are a plain list without IDs as keys, so the zero test of AddCounts() is repeated for
  // them.
  for (const auto& ticket : me.Ticket->Items) {
    if (ticket->Count != 0) state.Add("ticket", ticket->RefID, ticket->Count);
  }
  for (const auto& piece : me.Equipment->GetEquipments(EquipmentSocket::Undefined)) state.Add("owns", piece->ID());
  for (const auto& piece : me.Equipment->GetMyEquipments()) state.Add("wears", piece->ID());
  for (const auto& master : me.MasterData->List) {
    state.Add("master", master->MasterID(), master->Level(), master->InWorkHouse(), master->IsWorking());
    // Each kind of item in the bag gets its own line, so a difference names the item and not just
    // the master.
    for (auto [item, count] : master->WorkBag()) state.Add("master", master->MasterID(), "carries", item, count);
  }
  for (const auto& room : me.MasterData->WorkHouseSlots()) {
    state.Add("master's room", room->SlotNo(), room->IsUnLock(), room->MasterId());
  }
  for (const auto& fish : me.Keepnet) state.Add("in the net", *fish);
  state.Add("board locked", me.BoardOrder->IsLocked());
  // Of an order, only the slot and the state are compared, not what it asks for.
  for (const auto& order : me.BoardOrder->Orders) state.Add("order", order->SlotNo, order->State);
}

// Adds what the player has achieved, received and begun, with the quests. `now` decides which
// mails, adverts and offers still count.
void AddProgress(StateLines& state, const MyAvatarData& me, engine::DateTime now) {
  state.AddRecords("achievement", me.Achievements);
  state.AddRecords("skill", me.AvatarSkills);
  // Mails that run out within the next minute are left out, because they may be gone after the next sign-in.
  auto addMail = [&state, until = now.AddMinutes(1)](std::string_view what, const auto& mails) {
    for (const auto& mail : mails) {
      // With `now` at 12:00:00, a mail that expires at 12:01:00 is left out and one that expires
      // at 12:01:01 is kept. The test uses the caller's `now` and not the clock, so two calls with
      // the same time draw the same line.
      if (mail->ExpireAt() > until) state.Add(what, *mail);
    }
  };
  addMail("mail", me.MailBox->Items);
  addMail("friend's mail", me.SocialMailBox->Items);
  state.AddRecords("clothes", me.ClothBagList);
  for (const auto& advert : me.LastAdverts) {
    // Leaves out adverts that never gave a reward and are not blocked. The client lists them after a refused reward,
    // the servers do not.
    engine::DateTime nextAt = std::max(advert->WillAdvertRewardAt(), now);
    // An advert that was blocked until an hour ago is written with `now` if its frequency is 2,
    // and left out if it is 0. One that is still blocked is written with its own time in both
    // cases.
    if (nextAt > now || advert->Frequency() > 0) state.Add("advert", advert->AdvertRef(), nextAt, advert->Frequency());
  }
  // These records may be null, which gives no line.
  state.AddIf("fishing", me.FishingGrade);
  state.AddIf("fish", me.FishGuidebook);
  state.AddIf("had clothes", me.ClothRecord);
  state.AddIf("had furniture", me.FurnitureRecord);
  state.AddIf("had decorations", me.ArtifactRecord);
  state.AddIf("box", me.TreasureBox);
  for (int look : me.OutfitBeautyBoughtList) state.Add("bought look", look);
  for (const auto& [type, mission] : me.MissionData->Missions) state.Add("missions", *mission);
  for (const auto& [no, pet] : me.PetItemList) state.Add("stored pet", no, pet->PetRef, pet->Exp);
  for (const auto& [no, elf] : me.ElfPetDic) state.Add("elf", *elf->elf);
  for (const auto& skill : me.FactorySkills) state.Add("factory skill", skill->FactorySkillRefID, skill->EndAt.Value());
  for (const auto& [type, endAt] : me.MultiCollects->multiCollects) state.Add("collects all", type, endAt);

  // The quests are held by QuestManager and not by the avatar's data. A main or side quest that is
  // not there is a null pointer and gives no line.
  const QuestManager& quests = QuestManager::Instance();
  if (const auto& quest = quests.MainQuestData)
    state.Add("quest", quest->refId, quest->state, quest->value1, quest->isLock);
  if (const auto& quest = quests.SideQuestData)
    state.Add("quest", quest->refId, quest->state, quest->value1, quest->isLock);
  for (const auto& quest : quests.EventQuestDataList) state.Add("quest", quest->refId, quest->state, quest->isLock);
  // The servers drop an offer that has run out before it was accepted, but tell the client only at the next sign-in.
  auto isLateOffer = [now](const Kivra::TimeOrder& order) {
    using enum Kivra::TimeOrderState;
    // Only these two states count as not yet accepted. An offer in one of them that expires
    // exactly at `now` is already late, while an order in another state is kept however old it is.
    bool isUnaccepted = order.TimeOrderState() == Added || order.TimeOrderState() == Dropped;
    return isUnaccepted && order.ExpireAt() <= now;
  };
  // The pointer is tested first, because isLateOffer() needs an order to look at.
  if (const auto& order = quests.TimeOrderData; order && !isLateOffer(*order->TimeOrder))
    state.Add("time order", *order->TimeOrder, order->IsLocked());
  if (const auto& order = quests.WillowOrderData) state.Add("willow order", *order->WillowOrder, order->IsLocked());
}

// Adds what grows, is being made or is under way in the town: plots, trees, ranches, factories,
// makers, mixers and boats.
void AddProduction(StateLines& state, const DataManager& data, engine::DateTime now) {
  for (const auto& [no, farm] : data.Farms) {
    // A plot without a crop writes a default time instead of GrowAt, so a value left there from an
    // earlier harvest makes no difference.
    state.AddPlaced("plot", no, *farm, farm->CropRef ? farm->GrowAt : engine::DateTime(), farm->LuckyPowderCount,
                    farm->HelperId);
  }
  for (const auto& [no, tree] : data.Trees)
    state.AddPlaced("tree", no, *tree, tree->FruitAt, tree->RemainCount, tree->IsWilted());
  for (const auto& [no, ranch] : data.Ranches) {
    state.AddPlaced("ranch", no, *ranch, ranch->Direction, ranch->RanchState, ranch->IsLocked());
  }
  for (const auto& animal : data.Livestocks)
    state.Add("livestock", animal->RanchNo, animal->AnimalNo, animal->ProduceAt);
  for (const auto& [no, factory] : data.Factories) {
    state.AddPlaced("factory", no, *factory, factory->Direction, factory->FactoryState, factory->Capacity,
                    factory->IsLocked());
  }
  // Each factory number has a queue. Its products and its locked product numbers become separate
  // lines, both starting from the number of the factory.
  for (const auto& [no, queue] : data.FactoryProducts) {
    for (const auto& product : queue->Products) {
      // A product that was finished at 11:58 is written as 12:00 if that is `now`. One that is
      // finished at 12:05 keeps its time, so a wrong duration is still noticed.
      state.Add("product", no, product->ProductNo(), std::max(product->FinishAt(), now));
    }
    for (std::int64_t product : queue->Locks) state.Add("product locked", no, product);
  }
  for (const auto& [no, maker] : data.SpecialtyMakers) {
    state.AddPlaced("maker", no, *maker, maker->FinishAt, maker->HanderTargetType, maker->HanderId, maker->HanderAccept,
                    maker->IsLocked());
  }
  // Only the number of helpers is written, not who they are.
  for (const auto& [no, mixer] : data.ArtifactMixers)
    state.Add("mixer", no, mixer->State, mixer->SlotCount, mixer->HelperIdList.size(), mixer->IsLocked());
  for (const auto& [no, boat] : data.Boats) {
    state.Add("boat", no, boat->BoatState.Value());
    // The boxes are written with the number of their boat in front, so that equal box numbers on
    // two boats can be told apart.
    for (const auto& box : boat->BoxList) state.Add("box", no, box->BoxNo(), box->BoxState());
  }
}

// Adds the town itself and what stands or lies in it, with letters, pets, the insides of buildings
// and the blocked players.
void AddBuildings(StateLines& state, const DataManager& data) {
  state.Add("town", data.Town->ID, data.Town->Name.Value(), data.Town->FieldPoint);
  state.AddIf("stall", data.Town->RoadShop);
  for (const auto& [type, props] : data.PropInfo->propInfoDataList) {
    if (type == IdentifierType::WorShipStatue) continue;  // placing counts these statues by itself, from other data
    // Both the number that may be placed and the number already in the field are written, so a
    // count that was not corrected after placing or removing something shows up.
    for (const auto& prop : props) state.Add("can place", type, prop->refId, prop->possibleCount, prop->inFieldCount);
  }
  // Letters and parcels that were opened are left out: they stay for a while, and the servers do not tell when they
  // remove them.
  for (const auto& [no, letter] : data.Letters) {
    // Just the number is written, so a letter appears here as long as its state is anything but
    // Read.
    if (letter->State != Kivra::LetterState::Read) state.Add("letter", no);
  }
  for (const auto& [no, parcel] : data.Packages) {
    if (parcel->State != Kivra::PackageState::Read) state.Add("parcel", no, parcel->ItemState);
  }
  for (const auto& [no, plate] : data.NamePlates) state.AddPlaced("plate", no, *plate, plate->NamePlateDesc);
  for (const auto& [no, shell] : data.Shellfishes) state.Add("shell", no, shell->CreatedAt);
  for (const auto& [no, animal] : data.Animals) state.Add("animal", no, animal->AnimalRef, animal->CreatedAt);
  for (const auto& [no, thing] : data.FieldDecos) state.AddPlaced("deco", no, *thing, thing->Direction);
  for (const auto& [no, thing] : data.Facilities) {
    state.AddPlaced("facility", no, *thing, thing->Direction, thing->FacilityState, thing->IsLocked());
  }
  for (const auto& [no, site] : data.Sites) {
    // Only locked sites give a line. A site that is not locked looks the same as one that is not
    // listed.
    if (site->IsLocked()) state.Add("site locked", no);
  }
  for (const auto& [page, opened] : data.Town->OpenedSiteDic) {
    // Each opened site has its own line, so the order in which the sites were opened does not
    // matter.
    for (std::int32_t site : opened->FieldSlotRefs()) state.Add("site", site, "is open on page", page);
  }
  for (const auto& [no, pet] : data.FieldPets)
    state.Add("pet", no, pet->Exp, pet->WillFeedPutAt, pet->WillItemCollectAt);
  // The player's own pet is held apart from the pets in the field and may be missing.
  if (const auto& pet = data.MyPet)
    state.Add("own pet", pet->PetRef, pet->Exp, pet->WillFeedPutAt, pet->WillItemCollectAt);
  for (const auto& [id, building] : data.Buildings) {
    // Of the building's ID, only the type is written. Two buildings of one type are told apart by
    // their page and position.
    state.Add("building", id.Type(), building->TownRefID, building->LocalGridPos, building->Direction,
              building->IsLocked());
    // The cast gives null for a building that is not a shop, which then has just the line above.
    if (auto* shop = dynamic_cast<const ShopData*>(building.get())) {
      state.Add("shop", shop->ShopRef, shop->DpExpireAt);
      state.AddRecords("shop has", shop->DpItems);
    }
  }
  state.AddRecords("has statue", data.WorShipStatueSaveData->avatarActBuildings);
  for (std::int64_t avatar : data.BlockedAvatars) state.Add("blocks", avatar);
  // The aquarium may not stand yet, or its inside may not be loaded. In both cases there are no
  // lines about fish. The house below is treated in the same way.
  if (auto aquarium = data.GetBuilding<AquariumData>(); aquarium && aquarium->InteriorData) {
    for (const auto& fish : aquarium->InteriorData->FishList) state.Add("in the aquarium", *fish);
  }
  if (data.MyHouse && data.MyHouse->InteriorData) {
    for (const auto& piece : data.MyHouse->InteriorData->DecoList) state.Add("in the house", *piece);
  }
}

}  // namespace

// Reads the state and changes nothing in it. To compare two states, pass the same `now` to both
// calls, or the times that are raised to it would differ.
std::vector<std::string> KnownState(engine::DateTime now) {
  const DataManager& data = DataManager::Instance();
  StateLines state;
  AddPossessions(state, *data.MyAvatar);
  AddProgress(state, *data.MyAvatar, now);
  AddProduction(state, data, now);
  AddBuildings(state, data);
  // After sorting, the order of the containers no longer matters, and the lines can go straight
  // into std::ranges::set_difference. Equal lines are kept, so having two of a thing differs from
  // having one.
  std::ranges::sort(state.lines);
  // A member of a local object is not moved by itself on return; without std::move the whole list
  // would be copied.
  return std::move(state.lines);
}
