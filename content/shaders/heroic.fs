// The player's vehicle and mascot.
#define HEROIC
#include toy.fs
