#pragma once

#include "sandbox/Answers.h"
#include "sandbox/rules/Cells.h"

#include <string>

// Putting down, removing and building things, for every sort alike. The player must be at home.
namespace sandbox {

// Returns the thing that the request is about: by its number, else the one on the request's land, else the only one.
Json& AskedThing(Act& act, const Sort& sort);
// Returns how many things of the kind that the request names stand on the land that it names.
int CountAlike(Act& act, const Sort& sort);

// Adds a new thing at the place that the request names. Its fields are those of the request and `fields`.
Json& Place(Act& act, const Sort& sort, Json fields = Json::object(), const std::string& change = "ChangeAdd");
// Returns the fields of a thing that is finished after so many minutes.
Json UnderConstruction(int minutes);
// Moves the thing to the place that the request names, if there is room.
void Move(Act& act, const Sort& sort, Json& thing);
// Returns the removed thing.
Json Remove(Act& act, const Sort& sort, int no);
// Ends the construction of the thing that the request is about. Refuses the request if that still takes time, unless
// `isHurried`, which mostly costs crystals.
Json& Complete(Act& act, const Sort& sort, bool isHurried);

// Answers the requests that complete a thing of this sort, such as FactoryCompleteReq and FactoryCompleteNowReq.
void AddCompletion(Answers& answers, const Sort& sort);

}  // namespace sandbox
