#pragma once

class TraitPropActionPoint;

// Makes characters get off a prop that disappears before they could get off by themselves. `places` may be nullptr.
namespace Occupants {

// Call this before the prop's model is given back. Otherwise characters would go on sitting without a seat, or wait for
// ever for a seesaw to stop.
void PutAllOff(const TraitPropActionPoint* places);
// Call this before the prop is switched off. Characters who hang on a moving part, such as a swing, would be switched
// off with it.
void PutRidersOff(const TraitPropActionPoint* places);

}  // namespace Occupants
