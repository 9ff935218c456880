// What no shadow can reach, looked at in peace.
#define GENTLE
#include sunlit.fs
