// Stands between the game and its window library, and answers as on a Mac with a fine display: the window has twice as many pixels as points.
#include "ask.h"

typedef struct { float x, y; } Vector2;

static int (*s_width)(void), (*s_height)(void);
static Vector2 (*s_mouse)(void);

static int width(void) { return s_width() / 2; }

static int height(void) { return s_height() / 2; }

static Vector2 mouse(void) { return (Vector2){ s_mouse().x / 2, s_mouse().y / 2 }; }

static void* replace(const char* name, void* found)
{
    if (!strcmp(name, "GetScreenWidth")) return s_width = found, width;
    if (!strcmp(name, "GetScreenHeight")) return s_height = found, height;
    if (!strcmp(name, "GetMousePosition")) return s_mouse = found, mouse;
    return found;
}
