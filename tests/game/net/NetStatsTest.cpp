/*
 * Checks the estimate of a message's size on the wire, and that a record type must be registered,
 * once only, before it can be counted.
 */
#include "game/net/transport/NetStats.h"

#include "schema/wire/Login.h"

#include <gtest/gtest.h>

TEST(NetStats, EstimatesWhatAMessageCosts) {
  struct {
    // One more byte can open a new segment: from 1438 to 1439 the cost grows by 134 bytes instead
    // of one, and again from 2898 to 2899.
    int payload, segments, bytes;
  } cases[] = {{0, 1, 150}, {1, 1, 151}, {1438, 1, 1588}, {1439, 2, 1722}, {2898, 2, 3176}, {2899, 3, 3310}};
  for (auto& c : cases) {
    NetStats::PacketStats stats;
    NetStats::FillPacketEstimation(stats, c.payload);
    EXPECT_EQ(stats.totalSegCount, c.segments) << c.payload;
    EXPECT_EQ(stats.maxSegCount, c.segments) << c.payload;
    EXPECT_EQ(stats.packetSize, c.bytes) << c.payload;
  }
}

TEST(NetStats, CountsRegisteredTypesOnly) {
  // The registered types are shared by the whole process, so this needs one in which nobody has
  // registered ClientVersion before.
  EXPECT_THROW(NetStats::LogSend(Kivra::ClientVersion::kRecordType, 10), std::out_of_range);
  NetStats::RegisterType(Kivra::ClientVersion::kRecordType);
  EXPECT_THROW(NetStats::RegisterType(Kivra::ClientVersion::kRecordType), std::invalid_argument);
  NetStats::LogSend(Kivra::ClientVersion::kRecordType, 10);
  NetStats::Print();
  NetStats::Clear();
}
