#pragma once

#include <cstddef>

// Memory for scene objects and components, which come and go by the thousand: pieces of one size are kept and given out
// again. Main thread only.
namespace engine::Pool {

void* Take(std::size_t size);
void GiveBack(void* place, std::size_t size);

}  // namespace engine::Pool
