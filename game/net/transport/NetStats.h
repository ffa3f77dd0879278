#pragma once

#include <cstdint>

namespace engine::thrift {
struct RecordType;
}

// Counts the messages of each type, and estimates how many bytes they take on the network with all headers. Only
// developers use the figures.
namespace NetStats {

struct PacketStats {
  const engine::thrift::RecordType* packetType = nullptr;
  std::int32_t count = 0;
  // The bytes of the messages: without and with the network's headers.
  std::int64_t payloadSize = 0;
  std::int64_t packetSize = 0;
  // The number of TCP segments: of the longest message, and of all messages.
  std::int32_t maxSegCount = 0;
  std::int32_t totalSegCount = 0;
};

// Call RegisterType() once for each type. It throws for a type that is registered already; LogSend() and LogReceive()
// throw for one that is not.
void RegisterType(const engine::thrift::RecordType& type);
void LogSend(const engine::thrift::RecordType& type, std::int32_t payloadSize);
void LogReceive(const engine::thrift::RecordType& type, std::int32_t payloadSize);

void FillPacketEstimation(PacketStats& stats, std::int32_t payloadSize);
void Clear();
// Prints a table on the developers' console, with the most frequent types first.
void Print();

}  // namespace NetStats
