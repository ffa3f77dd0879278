// The cost of encoding and decoding two records, compared with the standard Thrift run-time: the answer that brings a
// whole town at login, and a large table. Both sides hold the same data and make the same bytes.
#include "engine/platform/time/DateTime.h"
#include "engine/thrift/OrderedMap.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "schema/design/Crop.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Login.h"
#include "schema/wire/Ticket.h"
#include "schema/wire/TownBag.h"
#include "schema/wire/Tree.h"

#include "Records_types.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <thrift/protocol/TCompactProtocol.h>
#include <thrift/transport/TBufferTransports.h>

#include <cstdio>
#include <cstdlib>
#include <random>
#include <thread>

using apache::thrift::protocol::TCompactProtocol;
using apache::thrift::transport::TMemoryBuffer;

namespace {

constexpr std::int64_t kNow = 638'400'000'000'000'000;

// Makes the random values of the records.
class Town {
 public:
  // Works for any position type with SetX and SetY. Both values lie between 0 and 399 and so fit
  // into 16 bits.
  template <class Position>
  void Place(Position& position) {
    position.SetX(static_cast<std::int16_t>(Random(400)));
    position.SetY(static_cast<std::int16_t>(Random(400)));
  }
  // Returns a number from 0 to below - 1; `below` must be positive, since 0 would divide by zero.
  // The remainder is taken without a sign, so it cannot be negative.
  int Random(int below) { return static_cast<int>(random_() % static_cast<unsigned>(below)); }
  // The suffix makes the product 64 bits wide: the random factor can exceed a thousand million,
  // and an int would overflow when it is multiplied by 10,000,000.
  std::int64_t Date() { return kNow + Random(1 << 30) * 10'000'000ll; }

 private:
  // The fixed seed gives the same data in every run, so that times can be compared. The login
  // answer and the table each start with their own generator; changing the order of draws in one
  // changes its data but not the other's.
  std::mt19937 random_{7};
};

std::shared_ptr<Kivra::GrPos> Position(Town& town) {
  auto position = std::make_shared<Kivra::GrPos>();
  town.Place(*position);
  return position;
}

// Returns an answer with 700 trees, 700 fields and 700 buildings with their places, 300 tickets and 500 achievements.
std::shared_ptr<Kivra::AvatarTownLoginVisitAck> LoginAnswer() {
  Town town;
  auto answer = std::make_shared<Kivra::AvatarTownLoginVisitAck>();
  answer->SetResult({});
  auto avatar = std::make_shared<Kivra::AvatarBag>();
  avatar->SetNickname("Gardener of the hill");
  avatar->SetGameFriendCount(31);
  avatar->SetOutfitOriginReplaced(true);
  for (int i = 0; i < 300; ++i) {
    // The list shares ownership of the record through its pointer, so the reference stays valid
    // while the list grows. The lists below are filled in the same way.
    auto& ticket = *avatar->TicketList().emplace_back(std::make_shared<Kivra::TicketItem>());
    ticket.SetTicketRef(1000 + i);
    ticket.SetCount(town.Random(50));
    ticket.SetCreatedAt(engine::DateTime(town.Date()));
  }
  for (int i = 0; i < 500; ++i) {
    auto& achievement = *avatar->AchievementList().emplace_back(std::make_shared<Kivra::Achievement>());
    // Five achievements in a row share a group: 0 to 4 are in group 0, and 499 is in group 99.
    achievement.SetGroupRef(i / 5);
    achievement.SetAchivementRef(20000 + i);
    achievement.SetValue(town.Random(1000000));
    achievement.SetState(static_cast<Kivra::AchievementState>(town.Random(3)));
  }
  answer->SetAvatarBag(avatar);

  auto bag = std::make_shared<Kivra::TownBag>();
  bag->SetTownName("Windmill Hill");
  bag->SetTownCreatedAt(engine::DateTime(town.Date()));
  for (int i = 0; i < 700; ++i) {
    auto& tree = *bag->TreeList().emplace_back(std::make_shared<Kivra::Tree>());
    tree.SetTreeNo(i + 1);
    tree.SetTreeRef(3000 + town.Random(40));
    tree.SetTownRef(1);
    tree.SetPos(Position(town));
    tree.SetState(static_cast<Kivra::TreeState>(town.Random(2)));
    tree.SetFruitAt(engine::DateTime(town.Date()));
    tree.SetRemainCount(static_cast<std::int16_t>(town.Random(9)));
    tree.SetElement(town.Random(5));
  }
  for (int i = 0; i < 700; ++i) {
    auto& farm = *bag->FarmList().emplace_back(std::make_shared<Kivra::Farm>());
    farm.SetFarmNo(i + 1);
    farm.SetFarmRef(100 + town.Random(9));
    farm.SetTownRef(1);
    farm.SetPos(Position(town));
    farm.SetCropRef(2000 + town.Random(80));
    farm.SetGrowAt(engine::DateTime(town.Date()));
    // Either 0 or a number too large for 32 bits, so that short and long integers both occur. The
    // compact protocol doubles 7,000,000,000 to 14,000,000,000, which needs 34 bits and so 5
    // bytes; a zero needs one.
    farm.SetHelperId(town.Random(2) * 7'000'000'000ll);
    farm.SetElement(town.Random(5));
    farm.SetEffectLevel(town.Random(4));
  }
  for (int i = 0; i < 700; ++i) {
    auto& facility = *bag->FacilityList().emplace_back(std::make_shared<Kivra::Facility>());
    facility.SetFacilityNo(i + 1);
    facility.SetFacilityRef(500 + town.Random(300));
    facility.SetTownRef(1);
    facility.SetPos(Position(town));
    // Shifting gives 1, 2, 4 or 8: a direction is a single bit, not a running number.
    facility.SetDirection(static_cast<Kivra::Blueprint::Direction>(1 << town.Random(4)));
    facility.SetState(static_cast<Kivra::FacilityState>(town.Random(2)));
    facility.SetBuildAt(engine::DateTime(town.Date()));
  }
  answer->SetTownBag(bag);
  return answer;
}

// Returns a table of 100,000 crops with IDs from 1 on, many small records in contrast to the
// nested login answer.
std::shared_ptr<Kivra::Blueprint::CropTable> CropTable() {
  Town town;
  auto table = std::make_shared<Kivra::Blueprint::CropTable>();
  for (int i = 0; i < 100'000; ++i) {
    auto crop = std::make_shared<Kivra::Blueprint::Crop>();
    crop->SetID(i + 1);
    crop->SetName("crop_" + std::to_string(i));
    crop->SetSeedType(static_cast<Kivra::Blueprint::SeedType>(town.Random(3)));
    crop->SetIsNFT(town.Random(2) == 0);
    crop->SetCoolTime(static_cast<std::int16_t>(town.Random(3000)));
    crop->SetFruitQty(static_cast<std::int16_t>(town.Random(20)));
    crop->SetCrystal(town.Random(100));
    crop->SetPlantVit(static_cast<std::int16_t>(town.Random(10)));
    crop->SetPlantEnergy(static_cast<std::int16_t>(town.Random(10)));
    crop->SetBattleTicketExp(static_cast<std::int16_t>(town.Random(200)));
    // The cast comes before the division, so tenths survive: 37 gives 3.7, where whole numbers
    // would give 3.
    crop->SetSeedOutputCorrection(static_cast<float>(town.Random(100)) / 10);
    crop->SetIsBothLand(town.Random(2) == 0);
    // The key repeats the crop's ID. Keys are added in ascending order, which is also how a
    // std::map, Thrift's usual map in C++, writes them; another order here could make the bytes of
    // the two sides differ.
    table->Records().Add(i + 1, crop);
  }
  return table;
}

// Returns a copy, because the writer and its buffer end with this function.
std::string Bytes(const engine::thrift::Record& record) {
  engine::thrift::Writer writer;
  record.Write(writer);
  return std::string(writer.Bytes());
}

// Decodes with the standard run-time. The memory buffer only observes the given bytes and does not
// copy them, so they must outlive the read; its constructor wants a pointer to bytes that are not
// const, hence the plain reference.
template <class Peer>
void ReadPeer(Peer& peer, std::string& bytes) {
  auto memory = std::make_shared<TMemoryBuffer>(reinterpret_cast<std::uint8_t*>(bytes.data()), bytes.size());
  TCompactProtocol protocol(memory);
  peer.read(&protocol);
}

// A record and its copy in the standard run-time, which must give the same bytes.
template <class Peer>
struct Case {
  // The parameter has been moved from by the time the bytes are made, so they are encoded from the
  // member Record.
  explicit Case(std::shared_ptr<engine::thrift::Record> record) : Record(std::move(record)), Encoded(Bytes(*Record)) {
    // The copy is filled by decoding our own bytes, so no second set of code has to build the same
    // data. Writing it out again then checks both directions.
    ReadPeer(Same, Encoded);
    auto memory = std::make_shared<TMemoryBuffer>();
    TCompactProtocol protocol(memory);
    Same.write(&protocol);
    // The comma puts both calls under the condition: a difference ends the program with status 1
    // before this record is measured.
    if (memory->getBufferAsString() != Encoded) std::puts("The two sides differ"), std::exit(1);
  }

  // Must stay declared before Encoded, since members are initialised in the order of their
  // declaration and Encoded is made from it.
  std::shared_ptr<engine::thrift::Record> Record;
  std::string Encoded;
  Peer Same;
};

// Makes the case at the first call and keeps it for all later benchmarks. As the benchmarks are
// registered with a pointer to this function, nothing is built before main has made its settings,
// nor for benchmarks that a filter leaves out.
const Case<peer::AvatarTownLoginVisitAck>& Login() {
  static const Case<peer::AvatarTownLoginVisitAck> login(LoginAnswer());
  return login;
}
const Case<peer::CropTable>& Table() {
  static const Case<peer::CropTable> table(CropTable());
  return table;
}

// The compiler derives the case's type from the function that is passed. Calling it before the
// loop keeps the making of the data out of the time.
template <class Case>
void Encode(benchmark::State& state, const Case& (*get)()) {
  const Case& data = get();
  engine::thrift::Writer writer;
  for (auto _ : state) {
    // One writer serves all iterations, so it must be emptied first; otherwise the records would
    // pile up behind each other.
    writer.Clear();
    data.Record->Write(writer);
    benchmark::DoNotOptimize(writer.Bytes().data());
  }
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(data.Encoded.size()));
}

template <class Case>
void EncodeStandard(benchmark::State& state, const Case& (*get)()) {
  const Case& data = get();
  // Shared by all iterations like the writer in Encode. Resetting it drops the content but keeps
  // the memory, so growing the buffer hardly counts.
  auto memory = std::make_shared<TMemoryBuffer>();
  TCompactProtocol protocol(memory);
  for (auto _ : state) {
    memory->resetBuffer();
    data.Same.write(&protocol);
    std::uint8_t* bytes;
    std::uint32_t size;
    // Gives a pointer into the buffer, whereas getBufferAsString would add the cost of a copy to
    // the time.
    memory->getBuffer(&bytes, &size);
    benchmark::DoNotOptimize(bytes);
  }
  // The size of our own encoding is right here too, since Case has checked that both are equal.
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(data.Encoded.size()));
}

// The times of both sides include making and destroying the record.
template <class Case>
void Decode(benchmark::State& state, const Case& (*get)()) {
  const Case& data = get();
  for (auto _ : state) {
    // A new reader for every iteration, so that each starts at the first byte.
    engine::thrift::Reader reader(data.Encoded);
    // The case knows its record only by the base class, so the record's type has to make the empty
    // object. It is destroyed at the end of the iteration, within the measured time.
    auto record = data.Record->GetRecordType().Make();
    record->Read(reader);
    benchmark::DoNotOptimize(record.get());
  }
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(data.Encoded.size()));
}

template <class Case>
void DecodeStandard(benchmark::State& state, const Case& (*get)()) {
  // A copy, because the case is const and ReadPeer takes a string that is not. It is made once,
  // before the loop.
  std::string bytes = get().Encoded;
  for (auto _ : state) {
    // Made on the heap anew for each iteration, as in Decode, so that both sides pay for creating
    // and destroying a record.
    auto record = std::make_unique<std::remove_const_t<decltype(get().Same)>>();
    ReadPeer(*record, bytes);
    benchmark::DoNotOptimize(record.get());
  }
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(bytes.size()));
}

// For each record the standard run-time comes just before our own, so that the two times stand
// next to each other in the results. The second argument is only the name shown; the third is the
// function passed as `get`.
BENCHMARK_CAPTURE(EncodeStandard, login, Login)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Encode, login, Login)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(DecodeStandard, login, Login)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Decode, login, Login)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(EncodeStandard, table, Table)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Encode, table, Table)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(DecodeStandard, table, Table)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Decode, table, Table)->Unit(benchmark::kMicrosecond);

}  // namespace

// Written out instead of BENCHMARK_MAIN because the two settings below must be made before any
// record is built or measured.
int main(int count, char** arguments) {
  // Once a thread has been started, shared pointers are counted for several threads, as in the game.
  std::thread([] {}).join();
  // Keeps freed memory in the process, so that the times do not include the system's page faults.
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
