#pragma once

// What every test uses.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"
