/*
 * Checks that the device's description and network state start out sensible and can be replaced.
 */
#include "engine/platform/device/Device.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Device, DescribesThisMachineUntilItIsToldOtherwise) {
  EXPECT_NE(Device::Describe().OperatingSystem, "");
  EXPECT_NE(Device::Describe().Model, "");
  EXPECT_GT(Device::AllocatedMemory(), 1 << 20);
  EXPECT_EQ(Device::NetworkState(), Device::Network::Wifi);
  Device::SetNetworkState(Device::Network::Mobile);
  EXPECT_EQ(Device::NetworkState(), Device::Network::Mobile);
  Device::SetNetworkState(Device::Network::Wifi);

  // Both settings hold for the whole program, so the test puts back what it found. The changed
  // description starts as a copy, which keeps its other fields real.
  Device::Description before = Device::Describe(), phone = before;
  phone.Model = "Phone 7";
  Device::SetDescription(phone);
  EXPECT_EQ(Device::Describe().Model, "Phone 7");
  Device::SetDescription(before);
}

}  // namespace
}  // namespace engine
