// What no shadow can reach. Where the processor draws, it would look for one all the same: it works out both sides of each "if".
#define SUNLIT
#include toy.fs
