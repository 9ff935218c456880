// The player's vehicle and mascot, looked at in peace.
#define GENTLE
#include heroic.fs
