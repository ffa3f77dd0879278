#pragma once

namespace engine::thrift {

class Reader;
class Writer;
struct RecordType;

// Anything that travels or is stored as one Thrift struct. The classes are made from the declarations in schema/: a
// record has for each field a getter, a setter and a flag in `isset` that tells whether it was given.
class Record {
 public:
  virtual ~Record() = default;

  virtual const RecordType& GetRecordType() const = 0;

  // Fills the record from one struct; what it does not hold stays as it was.
  void Read(Reader& reader);
  void Write(Writer& writer) const;

 protected:
  Record() = default;
  Record(const Record&) = default;
  Record& operator=(const Record&) = default;
};

}  // namespace engine::thrift
