/*
 * Gives the silo its own type while WareHouseProp supplies all behaviour.
 */
#pragma once

#include "game/world/props/BuildingProp.h"

class Silo final : public WareHouseProp {};
