#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string_view>

namespace engine::thrift {

enum class Protocol { Compact, Binary, Json };

// Thrown for bytes or records that the protocol does not allow.
class ProtocolError : public std::runtime_error {
 public:
  enum Kind { InvalidData, NegativeSize, DepthLimit };

  ProtocolError(Kind kind, const char* message) : std::runtime_error(message), Reason(kind) {}

  const Kind Reason;
};

// Thrown if the bytes end inside a record.
class TransportError : public std::runtime_error {
 public:
  TransportError() : std::runtime_error("The data ends inside a record") {}
};

// How deep records may be nested in one another. Every value that is skipped counts as a level, too.
constexpr int kDepthLimit = 64;

// Reads records that lie one behind the other. The bytes must outlive the reader.
class Reader {
 public:
  explicit Reader(std::string_view bytes, Protocol protocol = Protocol::Compact)
      : protocol_(protocol),
        begin_(reinterpret_cast<const std::uint8_t*>(bytes.data())),
        at_(begin_),
        end_(begin_ + bytes.size()) {}

  // Returns how many bytes have been read.
  std::size_t Position() const { return static_cast<std::size_t>(at_ - begin_); }

 private:
  friend class Record;

  Protocol protocol_;
  const std::uint8_t* begin_;
  const std::uint8_t* at_;
  const std::uint8_t* end_;
};

// Writes records one behind the other into its own memory.
class Writer {
 public:
  explicit Writer(Protocol protocol = Protocol::Compact) : protocol_(protocol) {}

  std::string_view Bytes() const { return {reinterpret_cast<const char*>(buffer_.get()), size_}; }
  // Removes the written bytes but keeps the memory.
  void Clear() { size_ = 0; }

  // For the encoders: makes room for `more` bytes behind the first `used` ones, which are kept. Returns the start of
  // the memory, which may have moved.
  std::uint8_t* Grow(std::size_t used, std::size_t more);

 private:
  friend class Record;

  Protocol protocol_;
  std::unique_ptr<std::uint8_t[]> buffer_;
  std::size_t size_ = 0;
  std::size_t capacity_ = 0;
};

}  // namespace engine::thrift
