#pragma once

namespace style {

class Sheet;

// What the stalls by the road pay with and how they advertise, and the paper that tells of them.
void AddStallPictures(Sheet& sheet);

}  // namespace style
