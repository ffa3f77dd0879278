#pragma once

class TraitPropActionPoint;

// For a prop that goes before those on it have got off in good form. It may have no places.
namespace Occupants {

// Before its model is given back: nobody stays sitting on nothing, or waits for a seesaw to stop.
void PutAllOff(const TraitPropActionPoint* places);
// Before it is switched off: who hangs on a swing would be switched off with it.
void PutRidersOff(const TraitPropActionPoint* places);

}  // namespace Occupants
