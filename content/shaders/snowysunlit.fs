// The same where no shadow can reach, and nobody sees it glitter.
#define SNOWY
#include sunlit.fs
