#pragma once

class UIReuseGrid;

// Keeps how far the catalogues of the town and of the rooms are scrolled. Both share one offset, which the UIManager
// stores.
namespace CatalogueScroll {

void Save(const UIReuseGrid& cards);
// Scrolls a list that has just been filled to the saved offset, or to its end if it is shorter. Draws the cards.
void Restore(UIReuseGrid& cards);

}  // namespace CatalogueScroll
