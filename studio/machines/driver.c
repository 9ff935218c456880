// Stands between the game and its graphics driver, and makes that behave like another one.
#include "ask.h"
#include <stdio.h>
#include <stdlib.h>
#include <time.h>

// --- thirty-pictures: a limit, as drivers set one to save a battery; four-pictures: it is as slow as that

enum { k_second = 1000000000 };

static int isLike(const char* machine) { return !strcmp(getenv("MACHINE"), machine); }

static void waitForTurn(int pictures)
{
    static struct timespec next;
    struct timespec now;
    clock_nanosleep(CLOCK_MONOTONIC, TIMER_ABSTIME, &next, NULL);
    clock_gettime(CLOCK_MONOTONIC, &now);
    if (now.tv_sec > next.tv_sec + 1) next = now;       // the game was busy with something else
    next.tv_nsec += k_second / pictures;
    if (next.tv_nsec < k_second) return;
    next.tv_nsec -= k_second;
    next.tv_sec++;
}

// --- late-card: it draws some pictures later, and still needs their vertices then

enum { k_binding = 0x8894, k_vertices = 0x8892, k_remembered = 4096, k_late = 3, k_report = 100 };

static struct { int buffer, picture; long from, to; } s_writes[k_remembered];
static int s_count, s_picture, s_overwritten;
static void (*s_get)(unsigned, int*);
static void (*s_store)(unsigned, long, const void*, unsigned);
static void (*s_write)(unsigned, long, long, const void*);

static int bound(void)
{
    int buffer = 0;
    s_get(k_binding, &buffer);
    return buffer;
}

// New memory: what was there stays as it is for the pictures that need it.
static void store(unsigned kind, long size, const void* data, unsigned use)
{
    int buffer = kind == k_vertices ? bound() : 0;
    for (int i = 0; buffer && i < k_remembered; i++)
        if (s_writes[i].buffer == buffer) s_writes[i].buffer = 0;
    s_store(kind, size, data, use);
}

static void write(unsigned kind, long from, long size, const void* data)
{
    int buffer = kind == k_vertices ? bound() : 0, isNeeded = 0;
    for (int i = 0; buffer && i < k_remembered; i++)
        isNeeded |= s_writes[i].buffer == buffer && s_picture - s_writes[i].picture <= k_late && s_writes[i].from < from + size && from < s_writes[i].to;
    s_overwritten += isNeeded;
    if (buffer) s_writes[s_count++ % k_remembered] = (typeof(s_writes[0])){ buffer, s_picture, from, from + size };
    s_write(kind, from, size, data);
}

static void report(void)
{
    if (++s_picture % k_report) return;
    fprintf(stderr, "In the last %d pictures, vertices were overwritten %d times that a late card still needs.\n", k_report, s_overwritten);
    s_overwritten = 0;
}

// --- what the game gets when it asks for the functions of its driver

static void (*s_show)(void* display, unsigned long window);
static void* (*s_ask)(const char* name);

static void show(void* display, unsigned long window)
{
    if (isLike("thirty-pictures")) waitForTurn(30);
    else if (isLike("four-pictures")) waitForTurn(4);
    else report();
    s_show(display, window);
}

static void* ask(const char* name) { return replace(name, s_ask(name)); }

static void* replace(const char* name, void* found)
{
    if (!found) return found;
    if (!strncmp(name, "glXGetProcAddress", 17)) return s_ask = found, ask;
    if (!strcmp(name, "glXSwapBuffers")) return s_show = found, show;
    if (!isLike("late-card")) return found;
    if (!strcmp(name, "glGetIntegerv")) s_get = found;
    if (!strcmp(name, "glBufferData")) return s_store = found, store;
    if (!strcmp(name, "glBufferSubData")) return s_write = found, write;
    return found;
}
