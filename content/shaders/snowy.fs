// All that stands outside in winter.
#define SNOWY
#include toy.fs
