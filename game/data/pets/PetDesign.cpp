#include "game/data/pets/PetDesign.h"

#include "game/core/assets/Resources.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/TableReader.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/design/Pet.h"

using Kivra::Blueprint::PetTable;

// The table is read when a pet needs it, because the game can start without it, and again after the other tables have
// been reloaded.
static std::shared_ptr<PetTable> ReadPetTable() {
  std::string file = TableReader::FileNameOf(PetTable::kRecordType, "Blueprints");
  if (!BinaryResourceInBundle().Open(file)) return nullptr;
  TableReader reader(std::make_unique<BinaryResourceInBundle>(), ProtocolSerializerFactory::Create());
  try {
    return std::static_pointer_cast<PetTable>(reader.LoadTable(PetTable::kRecordType, file));
  } catch (const std::runtime_error&) {
    return nullptr;  // the reader has logged the error
  }
}

std::shared_ptr<Kivra::Blueprint::Pet> DataHelper::GetPetDesign(std::int32_t petRefID) {
  static std::shared_ptr<PetTable> table;
  static std::weak_ptr<const void> readWith;
  std::shared_ptr<const void> others = Designs().UserLevel;
  if (!table || readWith.lock() != others) table = ReadPetTable();
  readWith = others;
  if (auto known = table ? table->Item(petRefID) : nullptr) return known;
  auto design = std::make_shared<Kivra::Blueprint::Pet>();
  design->SetID(petRefID);
  return design;
}
