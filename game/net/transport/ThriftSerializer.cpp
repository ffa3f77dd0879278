/*
 * Turns records into bytes and back, with the reader and the writer both taking the protocol that
 * the serializer was made with.
 */
#include "game/net/transport/ThriftSerializer.h"

#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"

using engine::thrift::Protocol;
using engine::thrift::Record;

// Indexed by the value of ThriftProtocols, so the order must follow that enum: Json is 2 and picks
// the third entry.
static constexpr Protocol kProtocols[] = {Protocol::Compact, Protocol::Binary, Protocol::Json};

void ThriftSerializer::Serialize(std::string& stream, const Record& value) {
  engine::thrift::Writer writer(kProtocols[static_cast<int>(protocolType_)]);
  value.Write(writer);
  stream += writer.Bytes();
}

std::shared_ptr<Record> ThriftSerializer::Deserialize(const engine::thrift::RecordType& type,
                                                      std::string_view& stream) {
  engine::thrift::Reader reader(stream, kProtocols[static_cast<int>(protocolType_)]);
  std::shared_ptr<Record> value = type.Make();
  value->Read(reader);
  // Reached only if Read() did not throw, so after broken bytes the caller's view is unchanged.
  stream.remove_prefix(reader.Position());
  return value;
}

std::unique_ptr<ISerializer> ProtocolSerializerFactory::Create() {
  return std::make_unique<ThriftSerializer>(ThriftProtocols::Compact);
}

std::unique_ptr<ISerializer> ProtocolSerializerFactory::CreateForNpcTownData() {
  return std::make_unique<ThriftSerializer>(ThriftProtocols::Binary);
}
