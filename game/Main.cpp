#include <cstdio>

int main() {
  std::puts("Nothing to start yet.");
  return 0;
}
