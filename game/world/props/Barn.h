/*
 * Makes WareHouseProp a concrete class and adds nothing to it.
 */
#pragma once

#include "game/world/props/BuildingProp.h"

class Barn final : public WareHouseProp {};
