#pragma once

#include <cstdint>
#include <cstdlib>
#include <memory>
#include <vector>

namespace engine {

// The first touch of a page takes a while: on some virtual machines all those of a window's pictures take
// longer than a frame. So large pictures lie in large pages, where the system has them.
inline constexpr std::size_t kLargePage = 2 << 20;  // bytes
void* LargePages(std::size_t bytes);                // for std::free

template <typename T>
struct PixelMemory : std::allocator<T> {
  T* allocate(std::size_t count) {
    return count * sizeof(T) < kLargePage ? std::allocator<T>::allocate(count)
                                          : static_cast<T*>(LargePages(count * sizeof(T)));
  }
  void deallocate(T* pixels, std::size_t count) {
    count * sizeof(T) < kLargePage ? std::allocator<T>::deallocate(pixels, count) : std::free(pixels);
  }
};

using Pixels = std::vector<std::uint32_t, PixelMemory<std::uint32_t>>;

}  // namespace engine
