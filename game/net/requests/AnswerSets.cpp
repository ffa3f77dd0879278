/*
 * Picks the change lists out of an answer of any record type and gathers them in one set, either
 * of assets or of non-assets. Gather() walks the fields that the record type describes at run
 * time, compares the name of each list's record with a table, and lets the matching Put() hand the
 * list to the set.
 */
#include "engine/thrift/RecordType.h"
#include "game/net/requests/RequestFrame.h"

namespace NetworkHelper {
namespace {

// The lists are found by the names of their records, so that this file need not include the headers of them all.
template <class Set>
struct Gatherer {
  std::string_view change;
  void (*put)(Set& set, const void* list);
};

template <class Change, class Set>
void Put(Set& set, const void* list) {
  // The cast is unchecked. It is right only if the name and the type in the table's row belong
  // together, which the compiler cannot test.
  set.Set(*static_cast<const Changes<Change>*>(list));
}

// A list whose record has no row is passed over silently, so a new kind of asset needs a row here.
constexpr Gatherer<AssetArgs> kAssetLists[] = {
    {"AvatarLevelChangeBase", Put<Kivra::AvatarLevelChangeBase>},
    {"AvatarMoneyChangeBase", Put<Kivra::AvatarMoneyChangeBase>},
    {"FameChangeBase", Put<Kivra::FameChangeBase>},
    {"SiloChangeBase", Put<Kivra::SiloChangeBase>},
    {"BarnChangeBase", Put<Kivra::BarnChangeBase>},
    {"ClothCabinetChangeBase", Put<Kivra::ClothCabinetChangeBase>},
    {"FurnitureChangeBase", Put<Kivra::FurnitureChangeBase>},
    {"ArtifactChangeBase", Put<Kivra::ArtifactChangeBase>},
    {"SpecialtyChangeBase", Put<Kivra::SpecialtyChangeBase>},
    {"TicketChangeBase", Put<Kivra::TicketChangeBase>},
    {"SkillChangeBase", Put<Kivra::SkillChangeBase>},
    {"ClothBagChangeBase", Put<Kivra::ClothBagChangeBase>},
    {"PetItemChangeBase", Put<Kivra::PetItemChangeBase>},
};

constexpr Gatherer<NonAssetArgs> kNonAssetLists[] = {
    {"MailChangeBase", Put<Kivra::MailChangeBase>},
    {"SocialMailChangeBase", Put<Kivra::SocialMailChangeBase>},
    {"MainQuestChangeBase", Put<Kivra::MainQuestChangeBase>},
    {"EventQuestChangeBase", Put<Kivra::EventQuestChangeBase>},
    {"SideQuestChangeBase", Put<Kivra::SideQuestChangeBase>},
    {"TimeOrderChangeBase", Put<Kivra::TimeOrderChangeBase>},
    {"WillowOrderChangeBase", Put<Kivra::WillowOrderChangeBase>},
    {"DailyMissionChangeBase", Put<Kivra::DailyMissionChangeBase>},
};

template <class Set, std::size_t kCount>
Set Gather(const Record& ack, const Gatherer<Set> (&gatherers)[kCount]) {
  using engine::thrift::Kind;
  Set set;
  for (const auto& field : ack.GetRecordType().fields) {
    if (field.type.kind != Kind::List || field.type.element != Kind::Record) continue;
    std::string_view change = field.type.Record().ShortName();
    for (const auto& gatherer : gatherers) {
      // The offset counts bytes from the start of the record, hence the char pointer. If a list of
      // TicketChangeBase lies at offset 48, its Put() gets the address 48 bytes past the answer's.
      // Two lists of the same record are both put, in the order of the fields.
      if (gatherer.change == change) gatherer.put(set, reinterpret_cast<const char*>(&ack) + field.offset);
    }
  }
  return set;
}

}  // namespace

AssetArgs AssetsOf(const Record& ack) { return Gather(ack, kAssetLists); }
NonAssetArgs NonAssetsOf(const Record& ack) { return Gather(ack, kNonAssetLists); }

}  // namespace NetworkHelper
