#pragma once

namespace engine {
class SceneObject;
}
class PackingBoxItemData;

// On an object with a URLTexture. Long lists don't keep theirs.
void ShowTokenPicture(engine::SceneObject& picture, const PackingBoxItemData& token, bool isKept);
