#pragma once

#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class MyGacha;

// The player's card bags, from which prizes are drawn. (The beginning of it.)
namespace GachaController {

// A draw has been asked for.
inline bool IsLottery = false;

std::vector<std::shared_ptr<MyGacha>> NewMyGachaList(
    const std::vector<std::shared_ptr<Kivra::GachaNewChangeBase>>& gachaNewChangeList);

}  // namespace GachaController
