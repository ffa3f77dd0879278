#pragma once

class UIReuseGrid;

// How far the catalogues of the town and of the rooms are scrolled. The UIManager keeps one offset for both.
namespace CatalogueScroll {

void Save(const UIReuseGrid& cards);
// For a list that has just been filled, which may be shorter than the one that was saved. Draws the cards.
void Restore(UIReuseGrid& cards);

}  // namespace CatalogueScroll
