#pragma once

// Headers that many files include.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <deque>
#include <exception>
#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <variant>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/thrift/OrderedMap.h"
#include "engine/thrift/RecordType.h"
