#pragma once

#include <cstdint>
#include <string>

// The weight of a catch in kilograms, from grams; a dash when there is none.
std::string GetCatchWeight(std::int32_t grams);
