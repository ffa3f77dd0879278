#pragma once

namespace engine {
class Label;
}

// Opens the page of the link that was touched last in the label. Does nothing if no link was touched.
void OpenTouchedLink(const engine::Label& label);
