// A Mac with a fine display: the window has twice as many pixels as points. The game asks its window library by name for each function, and
// here gets some that answer as they do there.
#define _GNU_SOURCE
#include <dlfcn.h>
#include <string.h>

typedef struct { float x, y; } Vector2;

static void *(*find)(void *, const char *);
static void *library;

static int half(const char *name) { return ((int (*)(void))find(library, name))() / 2; }

static int screen_width(void) { return half("GetScreenWidth"); }
static int screen_height(void) { return half("GetScreenHeight"); }
static Vector2 scale(void) { return (Vector2) { 2, 2 }; }

static Vector2 mouse(void) {
    Vector2 place = ((Vector2 (*)(void))find(library, "GetMousePosition"))();
    return (Vector2) { place.x / 2, place.y / 2 };
}

static void scissor(int x, int y, int width, int height) {
    ((void (*)(int, int, int, int))find(library, "BeginScissorMode"))(2 * x, 2 * y, 2 * width, 2 * height);
}

static const struct { const char *name; void *function; } theirs[] = {
    { "GetScreenWidth", screen_width }, { "GetScreenHeight", screen_height }, { "GetMousePosition", mouse },
    { "GetWindowScaleDPI", scale }, { "BeginScissorMode", scissor },
};

void *dlsym(void *from, const char *name) {
    if (!find && !(find = dlvsym(RTLD_NEXT, "dlsym", "GLIBC_2.34"))) find = dlvsym(RTLD_NEXT, "dlsym", "GLIBC_2.2.5");
    for (unsigned i = 0; i < sizeof theirs / sizeof *theirs; i++)
        if (!strcmp(name, theirs[i].name)) { library = from; return theirs[i].function; }
    return find(from, name);
}
