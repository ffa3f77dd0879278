#pragma once

#include "sandbox/Answers.h"
#include "sandbox/rules/Cells.h"

#include <string>

// Putting things down, taking them away and building them, for every sort of thing alike. The player must be at home.
namespace sandbox {

// The thing that the request is about: by its number, else the one on the request's land, else the only one.
Json& AskedThing(Act& act, const Sort& sort);
// How many things of the row that the request names stand on its land.
int CountAlike(Act& act, const Sort& sort);

// A new thing, with the row and the place that the request names and these fields besides.
Json& Place(Act& act, const Sort& sort, Json fields = Json::object(), const std::string& change = "ChangeAdd");
// The fields of what is finished after so many minutes.
Json UnderConstruction(int minutes);
// Puts the thing where the request says, if there is room.
void Move(Act& act, const Sort& sort, Json& thing);
// Gives the thing back.
Json Remove(Act& act, const Sort& sort, int no);
// Ends the construction of the thing that the request is about: when its time is over, or now for crystals.
Json& Complete(Act& act, const Sort& sort, bool isHurried);

// Answers SORTCompleteReq and SORTCompleteNowReq.
void AddCompletion(Answers& answers, const Sort& sort);

}  // namespace sandbox
