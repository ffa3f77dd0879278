#pragma once

namespace engine {
class SceneObject;
}
class PackingBoxItemData;

// Shows the token's picture on `picture`, which needs a URLTexture. Long lists pass false for `isKept`, so that their
// pictures are not cached.
void ShowTokenPicture(engine::SceneObject& picture, const PackingBoxItemData& token, bool isKept);
