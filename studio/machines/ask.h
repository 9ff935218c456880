// A program asks for the functions of its libraries by name. A library that includes this and is preloaded answers with others.
#define _GNU_SOURCE
#include <dlfcn.h>
#include <string.h>

// What the program gets for this name. "found" is what it has asked for, or NULL.
static void* replace(const char* name, void* found);

void* dlsym(void* library, const char* name)
{
    static void* (*find)(void*, const char*);
    if (!find) find = dlvsym(RTLD_NEXT, "dlsym", "GLIBC_2.34");
    if (!find) find = dlvsym(RTLD_NEXT, "dlsym", "GLIBC_2.2.5");
    return replace(name, find(library, name));
}
