#pragma once

#include <cstdint>
#include <string>

// Returns the weight of a catch as text in kilograms, or a dash if there is no catch.
std::string GetCatchWeight(std::int32_t grams);
