/*
 * Builds the town of a non-player character from a preset in the game's data.
 * DataHelper::GetNpcTown() loads the preset, enters the owner in the bag, and passes each
 * collection of objects to the function that kKinds holds for its key. These functions turn the
 * objects into the wire records of a town. The order of the collections in the preset matters: the
 * house has to come before its decorations and coverings, because they are added to the house that
 * is already in the bag.
 */
#include "game/data/town/NpcTown.h"

#include "engine/scene/TextAsset.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Npc.h"
#include "schema/design/Specialty.h"
#include "schema/map/Preset.h"
#include "schema/text/World.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Farm.h"
#include "schema/wire/FieldDeco.h"
#include "schema/wire/House.h"
#include "schema/wire/Interior.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/NamePlate.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/Shop.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"
#include "schema/wire/Tree.h"
#include "schema/wire/WareHouse.h"

#include <algorithm>
#include <stdexcept>

namespace {

using Object = CData::TownObjectData;
using Collection = CData::TownObjectCollection;
template <class T>
using List = std::vector<std::shared_ptr<T>>;

constexpr const char* kPreset = "Presets/NpcTownData.bytes";
// Used as the finishing time of products and animals, so that this time does not arrive while the
// town is shown.
constexpr engine::DateTime kNever = engine::DateTime::MaxValue();

// The town's data that is being filled, and the objects for it.
struct Furnishing {
  // Being a reference, the bag can be filled through a const Furnishing&. The bag and the
  // collection have to outlive this object.
  Kivra::TownBag& bag;
  const Collection& collection;
  List<Object> livestock;  // the animals of all ranches

  const List<Object>& Objects() const { return collection.Objects(); }
  template <class Make>
  auto MakeAll(Make make) const;
};

engine::DateTime Now() { return ServerNow(); }

std::int32_t NumberOf(const Object& object) { return static_cast<std::int32_t>(object.Id()); }

// Creates a record with the position and direction of the object.
template <class Record>
std::shared_ptr<Record> Place(const Object& object) {
  auto record = std::make_shared<Record>();
  auto pos = std::make_shared<Kivra::GrPos>();
  // An object without a position is put at (0, 0).
  pos->SetX(object.Pos() ? object.Pos()->X() : 0);
  pos->SetY(object.Pos() ? object.Pos()->Y() : 0);
  record->SetPos(pos);
  record->SetTownRef(GameConfig::Contents::TownRefID_Default);
  // Decided at compile time, so this template also works for record types that have no
  // Direction().
  if constexpr (requires { record->Direction(); }) {
    record->SetDirection(static_cast<Kivra::Blueprint::Direction>(object.Direction()));
  }
  return record;
}

// Returns the records that `make` creates for the objects. Objects for which it returns nullptr are left out.
template <class Make>
auto Furnishing::MakeAll(Make make) const {
  // Objects()[0] stands inside decltype and is not evaluated, so an empty list does no harm here.
  // It only yields the pointer type that `make` returns.
  std::vector<decltype(make(*Objects()[0]))> all;
  for (const auto& object : Objects()) {
    if (auto record = make(*object)) all.push_back(record);
  }
  return all;
}

void FillRanches(const Furnishing& f) {
  f.bag.SetRanchList(f.MakeAll([&](const Object& object) {
    auto ranch = Place<Kivra::Ranch>(object);
    ranch->SetRanchNo(NumberOf(object));
    ranch->SetRanchRef(object.Ref());
    ranch->SetState(Kivra::RanchState::Normal);
    List<Kivra::Livestock> animals;
    for (const auto& animal : f.livestock) {
      // The SubData() of an animal is the id of its ranch: an animal with SubData() 3 goes to the
      // ranch with id 3. Animals that name no ranch of the preset do not appear in the town.
      if (animal->SubData() != object.Id()) continue;
      auto& livestock = animals.emplace_back(std::make_shared<Kivra::Livestock>());
      // Animal numbers have 16 bits on the wire, so ids in the preset have to stay within 32767.
      livestock->SetLivestockNo(static_cast<std::int16_t>(animal->Id()));
      livestock->SetLivestockRef(animal->Ref());
      livestock->SetRanchNo(NumberOf(object));
      livestock->SetProduceAt(kNever);
    }
    ranch->SetLivestockList(std::move(animals));
    return ranch;
  }));
}

void FillFactories(const Furnishing& f) {
  f.bag.SetFactoryList(f.MakeAll([](const Object& object) {
    auto factory = Place<Kivra::Factory>(object);
    factory->SetFactoryNo(NumberOf(object));
    factory->SetFactoryRef(object.Ref());
    factory->SetState(Kivra::FactoryState::Normal);
    // Each factory gets exactly one product, number 0. For factories, SubData() is the item that
    // is being made.
    auto product = std::make_shared<Kivra::FactoryProduct>();
    product->SetProductNo(0);
    product->SetItemRef(static_cast<std::int32_t>(object.SubData()));
    product->SetFinishAt(kNever);
    product->SetState(Kivra::FactoryProductState::Hold);
    factory->SetProductList({product});
    return factory;
  }));
}

void FillHouse(const Furnishing& f) {
  // Only the first object is used, since the town has one house. Without objects, the bag's house
  // list stays as it was.
  if (f.Objects().empty()) return;
  auto house = Place<Kivra::House>(*f.Objects()[0]);
  house->SetHouseRef(f.Objects()[0]->Ref());
  f.bag.SetHouse({house});
}

// Returns the town's house, or nullptr. Call this after FillHouse().
Kivra::House* FindHouse(const Furnishing& f) {
  if (!f.bag.House().empty()) return f.bag.House()[0].get();
  DCon::LogWarning("The town has no house for its {}", f.collection.Key());
  return nullptr;
}

void FillHouseDecos(const Furnishing& f) {
  auto* house = FindHouse(f);
  if (!house) return;
  // This is a copy of the list. It is extended and then put back, so decorations that the house
  // already has are kept.
  auto decos = house->DecoItemList();
  for (const auto& object : f.Objects()) {
    auto pos = std::make_shared<Kivra::GrPos3>();
    pos->SetX(object->Pos() ? object->Pos()->X() : 0);
    pos->SetY(object->Pos() ? object->Pos()->Y() : 0);
    // Decorations have three coordinates, and the preset keeps the third one in SubData().
    pos->SetZ(static_cast<std::int16_t>(object->SubData()));
    auto& deco = decos.emplace_back(std::make_shared<Kivra::DecoItem>());
    deco->SetItemNo(NumberOf(*object));
    deco->SetItemRef(object->Ref());
    deco->SetPos(pos);
    deco->SetDirection(static_cast<Kivra::Blueprint::Direction>(object->Direction()));
  }
  house->SetDecoItemList(std::move(decos));
}

// Shared by floors, wallpapers and partitions, whose records all have a slot number and a
// furniture number. The present list comes in by value, gets one entry for each object, and is
// returned for the caller to store.
template <class Covering>
List<Covering> Cover(List<Covering> slots, const Furnishing& f) {
  for (const auto& object : f.Objects()) {
    auto& slot = slots.emplace_back(std::make_shared<Covering>());
    slot->SetSlotNo(static_cast<std::int16_t>(object->Id()));
    slot->SetFurnitureRef(object->Ref());
  }
  return slots;
}

void FillLinoleums(const Furnishing& f) {
  if (auto* house = FindHouse(f)) house->SetLinoleumList(Cover(house->LinoleumList(), f));
}
void FillWallPapers(const Furnishing& f) {
  if (auto* house = FindHouse(f)) house->SetWallPaperList(Cover(house->WallPaperList(), f));
}
void FillPartitions(const Furnishing& f) {
  if (auto* house = FindHouse(f)) house->SetPartitionList(Cover(house->PartitionList(), f));
}

void FillFieldDecos(const Furnishing& f) {
  // The return type is written out because the lambda returns both nullptr and a shared_ptr, from
  // which the compiler could not deduce one type.
  f.bag.SetFieldDecoList(f.MakeAll([](const Object& object) -> std::shared_ptr<Kivra::FieldDeco> {
    // A decoration without a design is left out silently, while FillNamePlates() logs the same
    // case.
    if (!Designs().Artifact->Item(object.Ref())) return nullptr;
    auto deco = Place<Kivra::FieldDeco>(object);
    deco->SetFieldDecoNo(NumberOf(object));
    deco->SetArtifactRef(object.Ref());
    return deco;
  }));
}

void FillFacilities(const Furnishing& f) {
  f.bag.SetFacilityList(f.MakeAll([](const Object& object) -> std::shared_ptr<Kivra::Facility> {
    if (!Designs().Facility->Item(object.Ref())) return nullptr;
    auto facility = Place<Kivra::Facility>(object);
    facility->SetFacilityNo(NumberOf(object));
    facility->SetFacilityRef(object.Ref());
    // The building time ended a minute ago, so the facility is already finished when the town is
    // shown.
    facility->SetBuildAt(Now().AddMinutes(-1));
    facility->SetState(Kivra::FacilityState::Normal);
    return facility;
  }));
}

void FillTrees(const Furnishing& f) {
  f.bag.SetTreeList(f.MakeAll([](const Object& object) {
    auto tree = Place<Kivra::Tree>(object);
    tree->SetTreeNo(NumberOf(object));
    tree->SetTreeRef(object.Ref());
    tree->SetState(Kivra::TreeState::Growing);
    // A day in the past, so the time for the fruit has come although the state is Growing.
    tree->SetFruitAt(Now().AddDays(-1));
    return tree;
  }));
}

void FillShops(const Furnishing& f) {
  f.bag.SetShopList(f.MakeAll([](const Object& object) -> std::shared_ptr<Kivra::Shop> {
    // Checked first, so that no record refers to a shop that the design data does not know.
    if (!Designs().Shop->Item(object.Ref())) return nullptr;
    auto shop = Place<Kivra::Shop>(object);
    shop->SetShopNo(NumberOf(object));
    shop->SetShopRef(object.Ref());
    return shop;
  }));
}

// Takes only the first object. If there is none, or if its design is missing, the bag's beauty
// shop is not touched.
void FillBeautyShop(const Furnishing& f) {
  if (f.Objects().empty()) return;
  const Object& object = *f.Objects()[0];
  if (!Designs().BeautyShop->Item(object.Ref())) {
    return DCon::LogWarning("ShopRef is invalid. ShopRef:{}", object.Ref());
  }
  auto shop = Place<Kivra::BeautyShop>(object);
  shop->SetBeautyShopRef(object.Ref());
  shop->SetState(Kivra::BeautyShopState::Normal);
  f.bag.SetBeautyShop(shop);
}

// Warehouses are taken over without a lookup in the design data, as are ranches, factories, trees
// and farms.
void FillWareHouses(const Furnishing& f) {
  f.bag.SetWareHouseList(f.MakeAll([](const Object& object) {
    auto wareHouse = Place<Kivra::WareHouse>(object);
    wareHouse->SetWareHouseNo(NumberOf(object));
    wareHouse->SetWareHouseRef(object.Ref());
    return wareHouse;
  }));
}

void FillSpecialtyMakers(const Furnishing& f) {
  f.bag.SetSpecialtyMakerList(f.MakeAll([](const Object& object) -> std::shared_ptr<Kivra::SpecialtyMaker> {
    if (!Designs().Specialty->Item(object.Ref())) {
      DCon::LogWarning("Specialty is invalid. SpecialtyRef:{}", object.Ref());
      // MakeAll() skips the nullptr, so one bad object costs only itself and the others are still
      // placed.
      return nullptr;
    }
    auto maker = Place<Kivra::SpecialtyMaker>(object);
    maker->SetSpecialtyMakerNo(NumberOf(object));
    maker->SetSpecialtyRef(object.Ref());
    return maker;
  }));
}

void FillNamePlates(const Furnishing& f) {
  f.bag.SetNamePlateList(f.MakeAll([](const Object& object) -> std::shared_ptr<Kivra::NamePlate> {
    if (!Designs().Artifact->Item(object.Ref())) {
      DCon::LogWarning("ArtifactRef is invalid. ArtifactRef :{}", object.Ref());
      return nullptr;
    }
    auto plate = Place<Kivra::NamePlate>(object);
    plate->SetNamePlateNo(NumberOf(object));
    plate->SetArtifactRef(object.Ref());
    return plate;
  }));
}

void FillFarms(const Furnishing& f) {
  f.bag.SetFarmList(f.MakeAll([](const Object& object) {
    auto farm = Place<Kivra::Farm>(object);
    farm->SetFarmNo(NumberOf(object));
    farm->SetFarmRef(object.Ref());
    // For farms, SubData() is the crop. Together with a growing time that ended yesterday, this
    // gives a field that is ripe.
    farm->SetCropRef(static_cast<std::int32_t>(object.SubData()));
    farm->SetGrowAt(Now().AddDays(-1));
    return farm;
  }));
}

// As with the house, only the first object counts, and without one the bag stays unchanged.
void FillAquarium(const Furnishing& f) {
  if (f.Objects().empty()) return;
  auto aquarium = Place<Kivra::Aquarium>(*f.Objects()[0]);
  aquarium->SetAquariumRef(f.Objects()[0]->Ref());
  aquarium->SetState(Kivra::AquariumState::Normal);
  f.bag.SetAquarium(aquarium);
}

// Sites are not objects with a position. Their dictionary is passed on as it is and replaces the
// one in the bag.
void FillSites(const Furnishing& f) { f.bag.SetSiteDic(f.collection.OpenedSiteDic()); }

// Maps the key of a collection to the function that fills the bag from it. A new kind needs a line
// here, or its collection is ignored. The order of the lines has no effect, because the
// collections are handled in the order of the preset. "Livestock" is absent on purpose:
// FillRanches() places the animals.
constexpr struct {
  std::string_view key;
  void (*fill)(const Furnishing& furnishing);
} kKinds[] = {
    {"Ranch", FillRanches},        {"Factory", FillFactories},
    {"House", FillHouse},          {"HouseDeco", FillHouseDecos},
    {"Linoleum", FillLinoleums},   {"WallPaper", FillWallPapers},
    {"Partition", FillPartitions}, {"FieldDeco", FillFieldDecos},
    {"Facility", FillFacilities},  {"Tree", FillTrees},
    {"Shop", FillShops},           {"BeautyShop", FillBeautyShop},
    {"WareHouse", FillWareHouses}, {"SpecialtyMaker", FillSpecialtyMakers},
    {"NamePlate", FillNamePlates}, {"Farm", FillFarms},
    {"Aquarium", FillAquarium},    {"Site", FillSites},
};

std::shared_ptr<CData::NpcTownData> LoadPreset() {
  auto file = ResourceHelper::Load<engine::TextAsset>(E_BUNDLE_TYPE::GameData, -1, kPreset);
  // The town cannot be built without the preset, so the caller gets an exception instead of an
  // empty town.
  if (!file) throw std::runtime_error(fmt::format("There is no {}", kPreset));
  // The view points into the file's bytes, which `file` keeps alive until the data has been read.
  return ProtocolSerializerFactory::Create()->Deserialize<CData::NpcTownData>(std::string_view(*file->Bytes));
}

void SetOwner(Kivra::TownBag& bag) {
  // A resident that is already in the bag is kept, and only its id, level points and nickname are
  // overwritten.
  if (!bag.Resident()) bag.SetResident(std::make_shared<Kivra::Resident>());
  bag.Resident()->SetAvatarId(GameConfig::Contents::NpcTownID);
  bag.Resident()->SetLevelPoint(GameConfig::Contents::NpcTownOwnerLevel);
  bag.Resident()->SetNickname(
      BlueprintExtensions::L10N(Designs().Npc->Item(GameConfig::Contents::NpcTownOwnerRefID))->ExtName());
  bag.SetRelation(Kivra::TownRelation::NpcTown);
}

}  // namespace

// The preset is loaded and parsed anew in each call. A list in the bag is replaced only if the
// preset has a collection for it, so other contents of a bag that is not empty remain.
void DataHelper::GetNpcTown(Kivra::TownBag& townBag) {
  auto preset = LoadPreset();
  SetOwner(townBag);
  const auto& collections = preset->ObjectCollections();
  // Looked up before the loop, because the ranches need the animals wherever their collection
  // stands in the preset.
  auto livestock = std::ranges::find(collections, "Livestock", [](const auto& c) { return c->Key(); });
  for (const auto& collection : collections) {
    // Skip collections without data. An empty list may be missing in the file; sites are stored in another list.
    if (!collection->isset.Objects && collection->OpenedSiteDic().empty()) continue;
    auto kind = std::ranges::find(kKinds, collection->Key(), [](const auto& k) { return k.key; });
    // Unknown keys are passed over without a message; "Livestock" ends here too.
    if (kind == std::end(kKinds)) continue;
    // The Furnishing is a temporary that lives until the call returns, so a fill function must not
    // keep a reference to it. Without a livestock collection, the ranches get an empty list and
    // stay without animals.
    kind->fill({townBag, *collection, livestock == collections.end() ? List<Object>() : (*livestock)->Objects()});
  }
}
