#pragma once

#include <cstdint>

namespace engine::thrift {
struct RecordType;
}

// Counts the messages of each type, and estimates what they cost on the network, with all that goes around them. For
// developers; nothing in the game goes by it.
namespace NetStats {

struct PacketStats {
  const engine::thrift::RecordType* packetType = nullptr;
  std::int32_t count = 0;
  // Their own bytes, and those on the network.
  std::int64_t payloadSize = 0;
  std::int64_t packetSize = 0;
  // TCP segments, of the longest message and of all.
  std::int32_t maxSegCount = 0;
  std::int32_t totalSegCount = 0;
};

// A type is registered once, before it is counted; otherwise both throw.
void RegisterType(const engine::thrift::RecordType& type);
void LogSend(const engine::thrift::RecordType& type, std::int32_t payloadSize);
void LogReceive(const engine::thrift::RecordType& type, std::int32_t payloadSize);

void FillPacketEstimation(PacketStats& stats, std::int32_t payloadSize);
void Clear();
// A table on the developers' console, the most frequent first.
void Print();

}  // namespace NetStats
