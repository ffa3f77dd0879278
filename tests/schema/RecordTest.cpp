#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "schema/Registry.h"
#include "schema/text/World.h"

#include <gtest/gtest.h>

using namespace engine::thrift;

TEST(Records, AreFoundByName) {
  const RecordType* type = Kivra::FindRecordType("Kivra.FarmCropAddReq");
  ASSERT_TRUE(type);
  EXPECT_EQ(type->messageId, -1617435525);
  EXPECT_EQ(Kivra::FindRecordType("Kivra.Farm"), nullptr);
}
