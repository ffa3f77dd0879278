#pragma once

namespace engine {
class Label;
}

// Opens the page whose address stands in the label where it was touched last, if one does.
void OpenTouchedLink(const engine::Label& label);
