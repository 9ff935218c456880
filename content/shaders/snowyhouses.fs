// The same with caps of snow on roofs and ledges.
#define SNOWY
#include houses.fs
