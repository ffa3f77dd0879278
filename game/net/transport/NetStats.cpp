/*
 * Keeps one PacketStats per registered record type in a map guarded by syncRoot. Each type must
 * pass through RegisterType() first; then LogSend() and LogReceive() both go through Count(),
 * which adds the payload and its estimated network size to the same entry, so the two directions
 * are not told apart. Print() works on a copy of the entries, and Clear() sets them back to zero
 * without unregistering them.
 */
#include "game/net/transport/NetStats.h"

#include "engine/thrift/RecordType.h"
#include "game/core/config/GameConfig.h"
#include "game/foundation/Debug.h"
#include "game/text/NumberExtensions.h"

#include <algorithm>
#include <array>
#include <mutex>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

namespace Network = GameConfig::Network;
using engine::thrift::RecordType;

namespace NetStats {
namespace {

// The Ethernet headers of the message and of its acknowledgement, and the acknowledgement itself.
constexpr int kOverhead = 2 * Network::EthernetHeaderSize + Network::TcpAckSize;
constexpr int kFullSegment = Network::TcpMTUSize + kOverhead;

std::mutex syncRoot;
std::unordered_map<const RecordType*, PacketStats>& Packets() {
  // Created on first use and never destroyed, so it is usable while other static objects are being
  // built or torn down.
  static auto& packets = *new std::unordered_map<const RecordType*, PacketStats>;
  return packets;
}

void Count(const RecordType& type, std::int32_t payloadSize) {
  std::lock_guard guard(syncRoot);
  // at() throws std::out_of_range for an unregistered type instead of adding an entry.
  PacketStats& stats = Packets().at(&type);
  stats.count++;
  stats.payloadSize += payloadSize;
  FillPacketEstimation(stats, payloadSize);
}

void PrintRow(const std::array<std::string, 7>& row) {
  DevCon::Log("{:<30} | {:>6} | {:>10} | {:>10} | {:>7} | {:>7} | {:>7} | ", row[0], row[1], row[2], row[3], row[4],
              row[5], row[6]);
}

void PrintRule() {
  DevCon::Log("{:->30} | {:->6} | {:->10} | {:->10} | {:->7} | {:->7} | {:->7} | ", "", "", "", "", "", "", "");
}

}  // namespace

void RegisterType(const RecordType& type) {
  std::lock_guard guard(syncRoot);
  if (!Packets().try_emplace(&type, PacketStats{&type}).second) {
    throw std::invalid_argument("Counted already: " + std::string(type.name));
  }
}

void LogSend(const RecordType& type, std::int32_t payloadSize) { Count(type, payloadSize); }
void LogReceive(const RecordType& type, std::int32_t payloadSize) { Count(type, payloadSize); }

// Adds one message to the running totals and takes no lock; Count() holds it. The message is cut
// into segments of TcpMSSSize: a size of two and a half times that gives two full segments and a
// rest, so three in all, while exactly twice gives two and no rest.
void FillPacketEstimation(PacketStats& stats, std::int32_t payloadSize) {
  int size = payloadSize + Network::PayloadHeaderSize;
  int full = size / Network::TcpMSSSize, rest = size % Network::TcpMSSSize;
  stats.packetSize += std::int64_t{full} * kFullSegment;
  if (rest > 0) {
    // A short last segment is raised to Ethernet's minimum payload before the overhead is added.
    stats.packetSize += std::max(rest + Network::TcpIpHeaderSize, Network::EthernetMinPayloadSize) + kOverhead;
  }
  int segments = full + (rest > 0);
  stats.maxSegCount = std::max(stats.maxSegCount, segments);
  stats.totalSegCount += segments;
}

void Clear() {
  {
    std::lock_guard guard(syncRoot);
    // The keys stay, so Count() still finds every registered type.
    for (auto& [type, stats] : Packets()) stats = {type};
  }
  DevCon::Log("Cleared.");
}

void Print() {
  std::vector<PacketStats> counted;
  std::int64_t total = 0;
  {
    std::lock_guard guard(syncRoot);
    for (auto& [type, stats] : Packets()) {
      // Also keeps the division by stats.count below from dividing by zero.
      if (stats.count < 1) continue;
      counted.push_back(stats);
      total += stats.packetSize;
    }
  }
  std::ranges::sort(counted, std::greater(), &PacketStats::count);
  PrintRow({"Packet", "#", "Total Pld", "Total Pck", "Pld/Pck", "AveSeg#", "MaxSeg#"});
  PrintRule();
  for (const PacketStats& stats : counted) {
    // In hundredths of a percent: 50 payload bytes in 150 network bytes give 3333, printed as
    // 33.33%.
    std::int64_t share = stats.packetSize ? stats.payloadSize * 10000 / stats.packetSize : 0;
    // Tenths of a segment, rounded half up when printed: 5 segments in 2 messages give 25 tenths
    // and print as 3; 7 in 3 give 23 and print as 2.
    std::int64_t tenths = std::int64_t{stats.totalSegCount} * 10 / stats.count;
    // Cuts off as many characters as the prefix has without comparing them, so a name must be at
    // least that long.
    PrintRow({std::string(stats.packetType->name.substr(std::string_view("Kivra.").size())),
              ToNumberString(stats.count), ToNumberString(stats.payloadSize), ToNumberString(stats.packetSize),
              fmt::format("{}%", static_cast<double>(share) / 100), ToNumberString((tenths + 5) / 10),
              ToNumberString(stats.maxSegCount)});
  }
  PrintRule();
  DevCon::Log("Estimated Snd/Rcv data via network : {} bytes", ToNumberString(total));
}

}  // namespace NetStats
