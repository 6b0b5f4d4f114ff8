#include <cstdio>

int main() {
    std::puts("Tallow Road");
    return 0;
}
