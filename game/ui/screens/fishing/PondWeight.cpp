/*
 * Writes fish weights in kilograms, dividing as float so 1250 grams keep their 1.25.
 */
#include "game/ui/screens/fishing/PondWeight.h"

#include "game/text/StringUtil.h"

std::string GetCatchWeight(std::int32_t grams) {
  return grams > 0 ? StringUtil::GetWeight(static_cast<float>(grams) / 1000)
                   : StringUtil::GetUIString("Unit_Kilogram", "- ");
}
