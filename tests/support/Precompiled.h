#pragma once

// Headers that every test uses.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"
