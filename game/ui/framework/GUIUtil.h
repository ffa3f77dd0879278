#pragma once

namespace engine {
class SceneObject;
}

// Small helpers around the interface. (The beginning of them.)
namespace GUIUtil {

void ClearGrayByNode(engine::SceneObject* node);

}  // namespace GUIUtil
