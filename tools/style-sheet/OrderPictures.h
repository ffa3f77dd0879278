#pragma once

namespace style {

class Sheet;

// The cards of the order board, the boats, and the tips that lead to what waits in the town.
void AddOrderPictures(Sheet& sheet);

}  // namespace style
