/*
 * Writes records as bytes and reads them back by walking through the fields that their RecordType
 * lists. Encoder and Decoder hold the logic common to the binary protocols, while their Format
 * parameter, Compact or Binary, decides how headers, numbers and lengths look. Both hand a
 * position from call to call: each method takes the place to start at and returns the place behind
 * what it has handled. Record::Write() and Record::Read() choose the format, start at the position
 * kept in the Writer or Reader and move it on only when the whole record is done. The JSON
 * protocol is left to JsonProtocol.h.
 */
#include "engine/thrift/Record.h"

#include "engine/thrift/Formats.h"
#include "engine/thrift/JsonProtocol.h"
#include "engine/thrift/Memory.h"

#include <algorithm>

namespace engine::thrift {

namespace {

// Counts how deep the current record is nested in others. Throws at kDepthLimit.
class Level {
 public:
  explicit Level(int& depth) : depth_(depth) {
    // Checked before counting, because the destructor does not run if the constructor throws, and
    // the count would stay too high.
    if (depth >= kDepthLimit) throw ProtocolError(ProtocolError::DepthLimit, "Depth limit exceeded");
    ++depth_;
  }
  ~Level() { --depth_; }

 private:
  int& depth_;
};

// -- writing -------------------------------------------------------------------------------------

template <class Format>
class Encoder {
 public:
  // Begins with the memory that the writer already has, which may be none at all; Room() then gets
  // the first piece.
  Encoder(Writer& writer, std::uint8_t* begin, std::size_t capacity)
      : writer_(writer), begin_(begin), end_(begin + capacity) {}

  const std::uint8_t* Begin() const { return begin_; }

  // Makes room for all numbers of the record at once, so that they are written without further
  // checks. Fields that are not set or are empty leave no trace in the bytes.
  std::uint8_t* Write(std::uint8_t* at, const Record& record) {
    Level level(depth_);
    const RecordType& type = record.GetRecordType();
    auto base = reinterpret_cast<const std::byte*>(&record);
    auto flags = reinterpret_cast<const bool*>(base + type.flags);
    // Counts on kMostBytes covering a field's header together with its number. The one extra byte
    // is for the end mark.
    std::size_t room = type.fields.size() * kMostBytes + 1;
    at = Room(at, room);
    std::int16_t last = 0;
    for (std::size_t i = 0; i < type.fields.size(); ++i) {
      const Field& field = type.fields[i];
      const std::byte* value = base + field.offset;
      // Relies on the order of Kind: everything before String is a number and needs its flag,
      // everything from String on is judged by whether it is empty.
      if (field.type.kind < Kind::String) {
        if (!flags[i]) continue;
        if (Format::kBoolInHeader && field.type.kind == Kind::Bool) {
          // The header's code is the value itself, 1 for true and 2 for false, and no byte
          // follows.
          at = Format::PutHeader(at, Load<bool>(value) ? 1 : 2, field.id, last);
        } else {
          at = Format::PutHeader(at, Format::CodeOf(WireOf(field.type.kind)), field.id, last);
          at = Scalar(at, field.type.kind, value);
        }
      } else {
        if (IsAbsent(field.type, value)) continue;
        at = Format::PutHeader(at, Format::CodeOf(WireOf(field.type.kind)), field.id, last);
        // The value may have used up the room reserved above, so the full amount is reserved again
        // for the fields that remain and the end mark.
        at = Room(Value(at, field.type, value), room);
      }
      // Changes only for fields that are written, as the reader sees no others.
      last = field.id;
    }
    // A code of 0 in place of a header tells Decoder::Read() that the record is over.
    return Format::PutByte(at, 0);
  }

 private:
  // Makes sure that `size` bytes fit behind `at`. The memory may move, so callers must go on with
  // the returned pointer and drop the old one.
  std::uint8_t* Room(std::uint8_t* at, std::size_t size) {
    if (static_cast<std::size_t>(end_ - at) >= size) return at;
    auto used = static_cast<std::size_t>(at - begin_);
    // At least doubles the memory, so that many small additions cause few copies: with 100 bytes
    // used, 10 free and 30 needed, `more` is 100 and the capacity becomes 200.
    std::size_t more = std::max(size, used);
    begin_ = writer_.Grow(used, more);
    end_ = begin_ + used + more;
    return begin_ + used;
  }

  // Does not check for room; the caller has made it. The 64-bit kinds, dates among them, end up in
  // the default case.
  static std::uint8_t* Scalar(std::uint8_t* at, Kind kind, const std::byte* value) {
    switch (kind) {
      case Kind::Bool:
        return Format::Put(at, Load<bool>(value));
      case Kind::Byte:
      case Kind::UByte:
        return Format::PutByte(at, Load<std::uint8_t>(value));
      case Kind::I16:
        return Format::Put(at, Load<std::int16_t>(value));
      case Kind::I32:
      case Kind::U32:
      case Kind::Float:
      case Kind::Enum:
        return Format::Put(at, Load<std::int32_t>(value));
      case Kind::Double:
        return Format::Put(at, Load<double>(value));
      default:
        return Format::Put(at, Load<std::int64_t>(value));
    }
  }

  // Writes any value. For a single number the caller has to make room.
  std::uint8_t* Value(std::uint8_t* at, const ValueType& type, const std::byte* value) {
    switch (type.kind) {
      case Kind::String: {
        const std::string& text = *reinterpret_cast<const std::string*>(value);
        at = Format::PutLength(Room(at, kMostBytes + text.size()), Sized(text.size()));
        std::memcpy(at, text.data(), text.size());
        return at + text.size();
      }
      case Kind::Record:
        return Write(at, *As<Pointer>(value));
      case Kind::List: {
        ValueType element = type.Element();
        Items items = Container(type, const_cast<std::byte*>(value)).All();
        at = Format::PutList(Room(at, kMostBytes), WireOf(element.kind), Sized(items.count));
        // Numbers do not make room for themselves, so it is made for the whole list at once.
        // Texts, records, lists and maps each see to their own.
        if (element.kind < Kind::String) at = Room(at, items.count * kMostBytes);
        for (; items.count > 0; --items.count, items.first += items.stride) at = Value(at, element, items.first);
        return at;
      }
      case Kind::Map: {
        const MapType& map = type.Map();
        Items items = Container(type, const_cast<std::byte*>(value)).All();
        at = Format::PutMap(Room(at, kMostBytes), WireOf(map.key.kind), WireOf(map.value.kind), Sized(items.count));
        for (; items.count > 0; --items.count, items.first += items.stride) {
          // Key and value may both be numbers, so each gets its room beforehand.
          at = Value(Room(at, kMostBytes), map.key, items.first);
          at = Value(Room(at, kMostBytes), map.value, items.first + items.value);
        }
        return at;
      }
      default:
        return Scalar(at, type.kind, value);
    }
  }

  static std::size_t Sized(std::size_t size) {
    // The limit is the largest signed 32-bit number.
    if (size > 0x7FFFFFFF) throw ProtocolError(ProtocolError::InvalidData, "A text or a list is too long");
    return size;
  }

  Writer& writer_;
  std::uint8_t* begin_;
  std::uint8_t* end_;
  int depth_ = 0;
};

// -- reading -------------------------------------------------------------------------------------

template <class Format>
class Decoder {
 public:
  using Bytes = const std::uint8_t*;

  explicit Decoder(Bytes end) : end_(end) {}

  // Reads fields until the end mark. Fields that do not occur in the data keep their values and
  // flags, so a record that is used again is not cleared here.
  Bytes Read(Bytes at, const RecordType& type, Record& record) {
    Level level(depth_);
    auto base = reinterpret_cast<std::byte*>(&record);
    auto flags = reinterpret_cast<bool*>(base + type.flags);
    // Copies, because the compiler has to assume that the writes below could change the originals.
    const std::span<const Field> fields = type.fields;
    const Bytes end = end_;
    FieldHeader header;
    std::size_t next = 0;
    for (;;) {
      at = Format::TakeHeader(at, end, header);
      if (header.code == 0) return at;
      std::size_t i = next;
      // Fields usually arrive in the order of their declaration.
      if (i >= fields.size() || fields[i].id != header.id) i = IndexOf(fields, header.id, next);
      // For an unknown field, any kind except Bool would do: it only has to keep `isInHeader`
      // false, and the next condition does not look at it.
      Kind kind = i == kNone ? Kind::Map : fields[i].type.kind;
      // Two codes, 1 and 2, stand for a Bool in the header, but kCodes holds only one per kind,
      // hence the separate test.
      bool isInHeader = Format::kBoolInHeader && kind == Kind::Bool && header.code <= 2;
      // A field whose type differs from the declared one is skipped like an unknown one, so its
      // bytes are not misread as something else.
      if (i == kNone || (header.code != kCodes[static_cast<int>(kind)] && !isInHeader)) {
        at = Skip(at, Format::WireOf(header.code), Format::kBoolInHeader);
        continue;
      }
      std::byte* value = base + fields[i].offset;
      if (isInHeader) {
        Store(value, header.code == 1);
      } else if (kind < Kind::String) {
        at = Scalar(at, end, kind, value);
      } else {
        // A list, a map or a record counts as set even if the bytes end inside it. A number or a text counts only after
        // it is read.
        if (kind != Kind::String) flags[i] = true;
        at = Value(at, fields[i].type, value);
      }
      flags[i] = true;
      // An unknown field leaves `next` alone, so the guess still holds for the known field behind
      // it.
      next = i + 1;
    }
  }

 private:
  static constexpr std::size_t kNone = ~std::size_t{0};
  // The code expected for each kind, computed at compile time. It is indexed by Kind, so kWireOf
  // must have the same order as that enumeration.
  static constexpr auto kCodes = [] {
    std::array<std::uint8_t, std::size(kWireOf)> codes{};
    for (std::size_t i = 0; i < codes.size(); ++i) codes[i] = Format::CodeOf(kWireOf[i]);
    return codes;
  }();

  // Searches from the expected field to the end and only then the fields before it, because fields
  // that were left out are the usual reason for a wrong guess. With the ids 1, 2, 3, 5 and `next`
  // at 1, id 5 is found at index 3 after three comparisons.
  static std::size_t IndexOf(std::span<const Field> fields, std::int16_t id, std::size_t next) {
    std::size_t count = fields.size();
    for (std::size_t i = next; i < count; ++i) {
      if (fields[i].id == id) return i;
    }
    for (std::size_t i = 0; i < std::min(next, count); ++i) {
      if (fields[i].id == id) return i;
    }
    return kNone;
  }

  template <class T>
  static Bytes Number(Bytes at, Bytes end, std::byte* to) {
    T value;
    // Reads into a local variable first: if Take() throws, the field keeps its old value.
    at = Format::Take(at, end, value);
    Store(to, value);
    return at;
  }

  [[gnu::always_inline]] static Bytes Scalar(Bytes at, Bytes end, Kind kind, std::byte* to) {
    switch (kind) {
      case Kind::Bool:
        return Number<bool>(at, end, to);
      case Kind::Byte:
      case Kind::UByte:
        Store(to, *Need(at, end, 1));
        return at + 1;
      case Kind::I16:
        return Number<std::int16_t>(at, end, to);
      case Kind::I32:
      case Kind::U32:
      case Kind::Float:
      case Kind::Enum:
        return Number<std::int32_t>(at, end, to);
      case Kind::Double:
        return Number<double>(at, end, to);
      case Kind::DateTime: {
        std::int64_t ticks;
        at = Format::Take(at, end, ticks);
        // Checked before storing, so that a refused date does not get into the record.
        CheckDate(ticks);
        Store(to, ticks);
        return at;
      }
      default:
        return Number<std::int64_t>(at, end, to);
    }
  }

  Bytes Value(Bytes at, const ValueType& type, std::byte* to) {
    switch (type.kind) {
      case Kind::String: {
        std::uint32_t size;
        at = Format::TakeLength(at, end_, size);
        // Must come before the copy, since the size is taken from the data and may exceed what is
        // left.
        Need(at, end_, size);
        As<std::string>(to).assign(reinterpret_cast<const char*>(at), size);
        return at + size;
      }
      case Kind::Record: {
        const RecordType& record = type.Record();
        // The new record is attached before it is read, so if the data ends inside it, the fields
        // read up to then remain reachable.
        return Read(at, record, *(As<Pointer>(to) = arena_.Make(record)));
      }
      case Kind::List:
        return List(at, type, to);
      case Kind::Map:
        return Map(at, type, to);
      default:
        return Scalar(at, end_, type.kind, to);
    }
  }

  // Limits a count in the data to the number of bytes that are left, because every element takes at least one byte.
  std::size_t Credible(Bytes at, std::size_t count) const {
    // With 12 bytes left, a count of 1000 yields 12, so a wrong count cannot claim much memory.
    // List() and Map() compare with the original count afterwards.
    return std::min<std::size_t>(count, static_cast<std::size_t>(end_ - at));
  }

  Bytes List(Bytes at, const ValueType& type, std::byte* to) {
    Container list(type, to);
    // Removes the old elements, so that nothing of them shows through in the new ones.
    list.Resize(0);
    Wire wire;
    std::uint32_t count;
    at = Format::TakeList(at, end_, wire, count);
    Items items = list.Resize(Credible(at, count));
    ValueType element = type.Element();
    std::size_t done = 0;
    if (element.kind == Kind::Byte || element.kind == Kind::UByte) {  // copied at once, as there may be 100,000
      // Stays within the data, because Credible() has limited the count to the bytes that are
      // left.
      std::copy_n(at, items.count, reinterpret_cast<std::uint8_t*>(items.first));
      done = items.count;
      at += done;
    }
    try {
      for (std::byte* item = items.first; done < items.count; ++done, item += items.stride) {
        at = Value(at, element, item);
      }
      // Reached if the count was larger than the bytes left: the elements that could be there are
      // read, but some are missing.
      if (done < count) throw TransportError();
    } catch (...) {
      // Keeps only the complete elements: if the third of five fails, two remain.
      list.Resize(done);
      throw;
    }
    return at;
  }

  Bytes Map(Bytes at, const ValueType& type, std::byte* to) {
    Container map(type, to);
    map.Resize(0);
    Wire keys, values;
    std::uint32_t count;
    at = Format::TakeMap(at, end_, keys, values, count);
    Items items = map.Resize(Credible(at, count));
    const auto& [key, value] = type.Map();
    std::size_t done = 0;
    try {
      for (std::byte* item = items.first; done < items.count; ++done, item += items.stride) {
        at = Value(at, key, item);
        at = Value(at, value, item + items.value);
        // Needs the key in place. If the key is a duplicate, this throws before `done` is raised,
        // so the second entry is cut off below.
        map.Index(done);
      }
      if (done < count) throw TransportError();
    } catch (...) {
      // Removes entries that were never filled; otherwise they would remain in the map with empty
      // keys.
      map.Resize(done);
      throw;
    }
    return at;
  }

  // Moves past a value without storing it. Each call is a level of its own, so lists within lists
  // also run into the depth limit, which keeps the recursion bounded.
  Bytes Skip(Bytes at, Wire wire, bool inHeader = false) {
    Level level(depth_);
    switch (wire) {
      case Wire::Bool:
        // Only a field's own Bool lies in its header. Within a list or a map it takes a byte,
        // which is why `inHeader` is false by default.
        if (inHeader) return at;
        [[fallthrough]];
      case Wire::Byte:
        return Need(at, end_, 1) + 1;
      case Wire::I16:
        return SkipNumber<std::int16_t>(at);
      case Wire::I32:
        return SkipNumber<std::int32_t>(at);
      case Wire::I64:
        return SkipNumber<std::int64_t>(at);
      case Wire::Double:
        return Need(at, end_, 8) + 8;
      case Wire::String: {
        std::uint32_t size;
        at = Format::TakeLength(at, end_, size);
        return Need(at, end_, size) + size;
      }
      case Wire::Struct:
        for (FieldHeader header{};;) {
          at = Format::TakeHeader(at, end_, header);
          if (header.code == 0) return at;
          at = Skip(at, Format::WireOf(header.code), Format::kBoolInHeader);
        }
      case Wire::Set:
      case Wire::List: {
        Wire element;
        std::uint32_t count;
        at = Format::TakeList(at, end_, element, count);
        // The count needs no limit here: nothing is allocated, and the loop ends with an exception
        // when the data runs out.
        for (; count > 0; --count) at = Skip(at, element);
        return at;
      }
      case Wire::Map: {
        Wire key, value;
        std::uint32_t count;
        at = Format::TakeMap(at, end_, key, value, count);
        // The inner call runs first and passes the key; the outer one goes on from there with the
        // value.
        for (; count > 0; --count) at = Skip(Skip(at, key), value);
        return at;
      }
      default:
        throw ProtocolError(ProtocolError::InvalidData, "Unknown type of value");
    }
  }

  // Decodes the number and drops it, because its length can depend on the format and on the value.
  template <class T>
  Bytes SkipNumber(Bytes at) {
    T value;
    return Format::Take(at, end_, value);
  }

  Bytes end_;
  int depth_ = 0;
  // Shared by all records that this decoder creates, at any depth.
  RecordArena arena_;
};

}  // namespace

// Copies only the first `used` bytes; pointers into the old memory are invalid afterwards. It
// allocates just what is asked for, so growing in larger steps is up to the caller, as in
// Encoder::Room().
std::uint8_t* Writer::Grow(std::size_t used, std::size_t more) {
  if (capacity_ - used < more) {
    auto buffer = std::make_unique_for_overwrite<std::uint8_t[]>(used + more);
    if (used > 0) std::memcpy(buffer.get(), buffer_.get(), used);
    buffer_ = std::move(buffer);
    capacity_ = used + more;
  }
  return buffer_.get();
}

// Appends the record to those already in the writer. If it throws, the size stays as it was, and
// the next record overwrites the unfinished bytes.
void Record::Write(Writer& writer) const {
  auto write = [&]<class Format>(Format) {
    Encoder<Format> encoder(writer, writer.buffer_.get(), writer.capacity_);
    std::uint8_t* end = encoder.Write(writer.buffer_.get() + writer.size_, *this);
    // Measured from the encoder's start, because the memory may have moved while writing.
    writer.size_ = static_cast<std::size_t>(end - encoder.Begin());
  };
  switch (writer.protocol_) {
    case Protocol::Compact:
      return write(Compact());
    case Protocol::Binary:
      return write(Binary());
    case Protocol::Json: {
      std::string text = WriteJsonProtocol(*this);
      std::memcpy(writer.Grow(writer.size_, text.size()) + writer.size_, text.data(), text.size());
      writer.size_ += text.size();
    }
  }
}

// If this throws, the reader still stands at the start of the record, while the record itself may
// already hold some of the new fields.
void Record::Read(Reader& reader) {
  switch (reader.protocol_) {
    case Protocol::Compact:
      reader.at_ = Decoder<Compact>(reader.end_).Read(reader.at_, GetRecordType(), *this);
      break;
    case Protocol::Binary:
      reader.at_ = Decoder<Binary>(reader.end_).Read(reader.at_, GetRecordType(), *this);
      break;
    case Protocol::Json: {
      auto size = static_cast<std::size_t>(reader.end_ - reader.at_);
      reader.at_ += ReadJsonProtocol(*this, {reinterpret_cast<const char*>(reader.at_), size});
    }
  }
}

}  // namespace engine::thrift
