#pragma once

#include <cstddef>

// Memory for scene objects and components, of which thousands are created and destroyed. Freed memory is kept and
// reused for objects of the same size. Main thread only.
namespace engine::Pool {

void* Take(std::size_t size);
void GiveBack(void* place, std::size_t size);

}  // namespace engine::Pool
