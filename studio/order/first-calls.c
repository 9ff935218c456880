// Notes which functions of the game run at all, in the order of their first calls. Loaded with LD_PRELOAD into the native program, built with its
// symbols. FIRST_CALLS names two files: the functions ("offset name" in each line) and the one to write.
#define _GNU_SOURCE
#include <link.h>
#include <signal.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>
#include <sys/mman.h>
#include <ucontext.h>
#include <unistd.h>
#include <fcntl.h>

enum { k_most = 1 << 17, k_trap = 0xCC };
static unsigned char *s_base, s_first[k_most];
static unsigned s_offsets[k_most];
static char *s_names[k_most];
static int s_count, s_out;

static int FindBase(struct dl_phdr_info *info, size_t size, void *data) { s_base = (unsigned char *)info->dlpi_addr; return 1; }

static int Find(unsigned offset)
{
    int from = 0, to = s_count - 1;
    while (from <= to)
    {
        int middle = (from + to) / 2;
        if (s_offsets[middle] == offset) return middle;
        if (s_offsets[middle] < offset) from = middle + 1; else to = middle - 1;
    }
    return -1;
}

static void Note(int signal, siginfo_t *info, void *context)
{
    greg_t *next = &((ucontext_t *)context)->uc_mcontext.gregs[REG_RIP];
    unsigned char *place = (unsigned char *)(*next - 1);
    int found = Find((unsigned)(place - s_base));
    if (found < 0) return;
    *next = (greg_t)place;
    if (__atomic_exchange_n(place, s_first[found], __ATOMIC_SEQ_CST) != k_trap) return;
    char line[4096];
    int length = (int)strnlen(s_names[found], sizeof line - 1);
    memcpy(line, s_names[found], length);
    line[length] = '\n';
    if (write(s_out, line, length + 1) < 0) abort();
}

__attribute__((constructor)) static void Begin(void)
{
    char *files = getenv("FIRST_CALLS"), *split = files ? strchr(files, ':') : NULL;
    if (!split) return;
    *split = 0;
    FILE *list = fopen(files, "r");
    s_out = open(split + 1, O_WRONLY | O_CREAT | O_APPEND, 0644);
    dl_iterate_phdr(FindBase, NULL);
    char name[8192];
    while (s_count < k_most && fscanf(list, "%x %8191s", &s_offsets[s_count], name) == 2) s_names[s_count++] = strdup(name);
    size_t page = 4096;
    unsigned char *from = (unsigned char *)((size_t)(s_base + s_offsets[0]) & ~(page - 1)), *to = s_base + s_offsets[s_count - 1] + 1;
    if (mprotect(from, to - from, PROT_READ | PROT_WRITE | PROT_EXEC)) { perror("mprotect"); exit(1); }
    struct sigaction action = { .sa_sigaction = Note, .sa_flags = SA_SIGINFO | SA_ONSTACK | SA_RESTART };
    sigaction(SIGTRAP, &action, NULL);
    for (int i = 0; i < s_count; i++)
    {
        s_first[i] = s_base[s_offsets[i]];
        s_base[s_offsets[i]] = k_trap;
    }
    unsetenv("FIRST_CALLS");
    unsetenv("LD_PRELOAD");
}
