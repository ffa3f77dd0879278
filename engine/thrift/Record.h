#pragma once

namespace engine::thrift {

class Reader;
class Writer;
struct RecordType;

// Base of everything that is sent or stored as a Thrift struct. The classes are generated from the declarations in
// schema/. For each field, a record has a getter, a setter and a flag in `isset` that tells whether the field was set.
class Record {
 public:
  virtual ~Record() = default;

  virtual const RecordType& GetRecordType() const = 0;

  // Reads one struct into the record. Fields that the struct does not contain keep their values.
  void Read(Reader& reader);
  void Write(Writer& writer) const;

 protected:
  Record() = default;
  Record(const Record&) = default;
  Record& operator=(const Record&) = default;
};

}  // namespace engine::thrift
