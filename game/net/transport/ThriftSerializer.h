#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine::thrift {
class Record;
struct RecordType;
}  // namespace engine::thrift

enum class ThriftProtocols { Compact = 0, Binary = 1, Json = 2 };

// Turns records into bytes and back.
class ISerializer {
 public:
  virtual ~ISerializer() = default;

  // Appends the record to the bytes.
  virtual void Serialize(std::string& stream, const engine::thrift::Record& value) = 0;

  // Reads one record from the start of `stream`, and removes the bytes that were read. Throws if they are broken.
  virtual std::shared_ptr<engine::thrift::Record> Deserialize(const engine::thrift::RecordType& type,
                                                              std::string_view& stream) = 0;
  template <class T>
  std::shared_ptr<T> Deserialize(std::string_view& stream) {
    return std::static_pointer_cast<T>(Deserialize(T::kRecordType, stream));
  }
  template <class T>
  std::shared_ptr<T> Deserialize(std::string_view&& stream) {
    return Deserialize<T>(stream);
  }
};

class ThriftSerializer final : public ISerializer {
 public:
  explicit ThriftSerializer(ThriftProtocols protocolType) : protocolType_(protocolType) {}

  using ISerializer::Deserialize;
  void Serialize(std::string& stream, const engine::thrift::Record& value) override;
  std::shared_ptr<engine::thrift::Record> Deserialize(const engine::thrift::RecordType& type,
                                                      std::string_view& stream) override;

 private:
  ThriftProtocols protocolType_;
};

namespace ProtocolSerializerFactory {

// Returns the serializer for messages and files. Nothing uses CreateForNpcTownData().
std::unique_ptr<ISerializer> Create();
std::unique_ptr<ISerializer> CreateForNpcTownData();

}  // namespace ProtocolSerializerFactory
