// Reads any bytes as any record. A record that could be read must give the same bytes each time it is written and read
// again. One that could not must fail with one of the errors that callers catch.
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "schema/Registry.h"

#include <cstdlib>
#include <stdexcept>
#include <string>

using namespace engine::thrift;

static std::string Bytes(const Record& record, Protocol protocol) {
  Writer writer(protocol);
  record.Write(writer);
  return std::string(writer.Bytes());
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  if (size < 3) return 0;
  // The first bytes choose the record's type and the protocol.
  auto types = Kivra::AllRecordTypes();
  const RecordType& type = *types[(data[0] | data[1] << 8) % types.size()];
  auto protocol = static_cast<Protocol>(data[2] % 8 == 7 ? 2 : data[2] % 8 / 4);
  std::shared_ptr<Record> record = type.Make();
  try {
    Reader reader({reinterpret_cast<const char*>(data) + 3, size - 3}, protocol);
    record->Read(reader);
  } catch (const ProtocolError&) {
  } catch (const TransportError&) {
  } catch (const std::out_of_range&) {      // an invalid date
  } catch (const std::invalid_argument&) {  // a map that has a key twice
  }
  // The part that was read before an error must be a valid record, too.
  std::string bytes = Bytes(*record, protocol);
  std::shared_ptr<Record> again = type.Make();
  Reader reader(bytes, protocol);
  again->Read(reader);
  if (reader.Position() != bytes.size() || Bytes(*again, protocol) != bytes) std::abort();
  return 0;
}
