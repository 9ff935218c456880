// A road in the rain.
#define WET
#include toy.fs
