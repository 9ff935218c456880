// What is looked at in peace.
#define GENTLE
#include toy.fs
