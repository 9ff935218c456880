// Shows a program a gamepad that isn't there. Preloaded, it leads the program to the files in $PAD instead of the kernel's:
//   devices   what the kernel tells of the pad, as in /proc/bus/input/devices
//   event0    a pipe with what its buttons do
#include "ask.h"
#include <dirent.h>
#include <fcntl.h>
#include <linux/input.h>
#include <stdarg.h>
#include <stdio.h>
#include <stdlib.h>
#include <sys/inotify.h>
#include <sys/ioctl.h>
#include <sys/syscall.h>
#include <unistd.h>

#define REAL(name) ((__typeof__(&name))dlsym(RTLD_NEXT, #name))
#define DEVICES "/dev/input"

static char is_pad[1024];       // by file descriptor
static unsigned char heard[KEY_CNT / 8];
static char has_mask;

static const char *lead(const char *path, char *place)
{
    const char *pad = getenv("PAD"), *name = strcmp(path, "/proc/bus/input/devices") == 0 ? "/devices" : NULL;
    if (strncmp(path, DEVICES, strlen(DEVICES)) == 0) name = path + strlen(DEVICES);
    if (!pad || !name) return path;
    snprintf(place, PATH_MAX, "%s%s", pad, name);
    return place;
}

int open(const char *path, int flags, ...)
{
    char place[PATH_MAX];
    va_list rest;
    va_start(rest, flags);
    int mode = flags & O_CREAT ? va_arg(rest, int) : 0, device = strncmp(path, DEVICES "/event", strlen(DEVICES "/event")) == 0;
    va_end(rest);
    // Open for writing, too, a pipe never ends.
    int file = REAL(open)(lead(path, place), device ? O_RDWR | O_NONBLOCK | O_CLOEXEC : flags, mode);
    if (file >= 0 && file < (int)sizeof is_pad) is_pad[file] = device;
    return file;
}

int open64(const char *path, int flags, ...) __attribute__((alias("open")));

static char is_hidden(const struct input_event *event)
{
    return has_mask && event->type == EV_KEY && !(heard[event->code / 8] >> event->code % 8 & 1);
}

ssize_t read(int file, void *data, size_t size)
{
    ssize_t length;
    do length = REAL(read)(file, data, size);
    while (file >= 0 && file < (int)sizeof is_pad && is_pad[file] && length == sizeof(struct input_event) && is_hidden(data));
    return length;
}

DIR *opendir(const char *path)
{
    char place[PATH_MAX];
    return REAL(opendir)(lead(path, place));
}

int inotify_add_watch(int watch, const char *path, uint32_t events)
{
    char place[PATH_MAX];
    return REAL(inotify_add_watch)(watch, lead(path, place), events);
}

// The text after a key in the description.
static void tell(const char *key, char *value, size_t size)
{
    char path[PATH_MAX], line[1024];
    *value = 0;
    FILE *devices = fopen(lead("/proc/bus/input/devices", path), "r");
    while (devices && !*value && fgets(line, sizeof line, devices)) {
        char *found = strstr(line, key);
        if (found) snprintf(value, size, "%.*s", (int)strcspn(found + strlen(key), "\n"), found + strlen(key));
    }
    if (devices) fclose(devices);
}

static unsigned short number(const char *key)
{
    char value[256];
    tell(key, value, sizeof value);
    return strtoul(value, NULL, 16);
}

// The description has words of 64 bits, the highest first.
static void bits(const char *key, void *answer, size_t size)
{
    char value[1024];
    unsigned long mask[16] = { 0 };
    tell(key, value, sizeof value);
    for (int i = 0; i < 16 && *value; i++) {
        char *space = strrchr(value, ' ');
        mask[i] = strtoul(space ? space : value, NULL, 16);
        *(space ? space : value) = 0;
    }
    memcpy(answer, mask, size < sizeof mask ? size : sizeof mask);
}

static struct input_absinfo axis(int code)
{
    if (code >= ABS_HAT0X && code <= ABS_HAT3Y) return (struct input_absinfo){ .minimum = -1, .maximum = 1 };
    // Most pads have sticks in the middle of their way, and triggers at its beginning.
    char is_trigger = code == ABS_GAS || code == ABS_BRAKE;
    return (struct input_absinfo){ .value = is_trigger ? 0 : 32768, .maximum = is_trigger ? 1023 : 65535 };
}

int ioctl(int file, unsigned long request, ...)
{
    va_list rest;
    va_start(rest, request);
    void *answer = va_arg(rest, void *);
    va_end(rest);
    if (file < 0 || file >= (int)sizeof is_pad || !is_pad[file] || _IOC_TYPE(request) != 'E') return syscall(SYS_ioctl, file, request, answer);
    unsigned what = _IOC_NR(request);
    size_t size = _IOC_SIZE(request);
    if (what == _IOC_NR(EVIOCGID)) *(struct input_id *)answer = (struct input_id){ number("Bus="), number("Vendor="), number("Product="), number("Version=") };
    else if (what == _IOC_NR(EVIOCGNAME(0))) {
        char name[256];
        tell("Name=\"", name, sizeof name);
        name[strcspn(name, "\"")] = 0;
        snprintf(answer, size, "%s", name);
    }
    else if (what == _IOC_NR(EVIOCGBIT(0, 0))) bits(" EV=", answer, size);
    else if (what == _IOC_NR(EVIOCGBIT(EV_KEY, 0))) bits(" KEY=", answer, size);
    else if (what == _IOC_NR(EVIOCGBIT(EV_ABS, 0))) bits(" ABS=", answer, size);
    else if (what >= _IOC_NR(EVIOCGABS(0)) && what < _IOC_NR(EVIOCGABS(ABS_CNT))) *(struct input_absinfo *)answer = axis(what - _IOC_NR(EVIOCGABS(0)));
    else if (request == EVIOCSMASK) {
        const struct input_mask *mask = answer;
        memcpy(heard, (void *)mask->codes_ptr, mask->codes_size < sizeof heard ? mask->codes_size : sizeof heard);
        has_mask = 1;
    }
    else return -1;
    return 0;
}

// The game itself asks the kernel, too.
static void* replace(const char* name, void* found) { return strcmp(name, "ioctl") ? found : ioctl; }
