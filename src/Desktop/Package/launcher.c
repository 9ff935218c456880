// The Windows program that players open: it runs the game in the folder beside it. Windows lets them open it inside of the archive, too, and then
// unpacks nothing else. So this file alone can say what to do, in the player's language.
#include <windows.h>
#include <shellapi.h>

static const struct { const wchar_t *language, *text; } s_unpack[] = {
#include "unpack.h"
};

// The build writes the game's path over this text, which it finds by its letters.
static volatile char s_game[1024] = "c3ab8ff13720e8ad9047dd39466b3c8974e592c2fa383d4a3960714caef0c4f2";

enum { k_longest = 32768 };

// With these numbers, .NET says that it couldn't begin.
static const unsigned k_failures = 0x80008000, k_everyFailure = 0x800080FF;

typedef int (*Run)(int count, wchar_t** words, const wchar_t* program, const wchar_t* runtime, const wchar_t* game);

// By the whole name, else by the language alone: "pt-br" before "pt". Chinese has two ways of writing instead.
static const wchar_t* find(const wchar_t* wanted, int length)
{
    for (int i = 0; i < (int)ARRAYSIZE(s_unpack); i++)
        if (CompareStringOrdinal(s_unpack[i].language, -1, wanted, length, TRUE) == CSTR_EQUAL) return s_unpack[i].text;
    return NULL;
}

static const wchar_t* unpack(void)
{
    wchar_t languages[256] = L"";
    ULONG count, size = ARRAYSIZE(languages);
    GetUserPreferredUILanguages(MUI_LANGUAGE_NAME, &count, languages, &size);
    const wchar_t* text = find(languages, -1);
    if (!text) text = find(languages, (int)wcscspn(languages, L"-"));
    if (!text && !wcsncmp(languages, L"zh", 2)) text = find(wcsstr(languages, L"Hant") || wcsstr(languages, L"HK") ? L"zh-tw" : L"zh-cn", -1);
    return text ? text : find(L"en", -1);
}

// Without C's own start there is nothing in the program that isn't written here.
void begin(void)
{
    int count;
    wchar_t** words = CommandLineToArgvW(GetCommandLineW(), &count);
    static wchar_t program[k_longest], game[k_longest], folder[k_longest], library[k_longest];
    GetModuleFileNameW(NULL, program, k_longest);
    int length = (int)(wcsrchr(program, L'\\') + 1 - program);
    wcsncpy(game, program, length);
    MultiByteToWideChar(CP_UTF8, 0, (const char*)s_game, -1, game + length, k_longest - length);
    for (wchar_t* letter = game; *letter; letter++)
        if (*letter == L'/') *letter = L'\\';
    wcsncpy(folder, game, wcsrchr(game, L'\\') - game);
    wcscat(wcscpy(library, folder), L"\\hostfxr.dll");

    HMODULE runtime = LoadLibraryExW(library, NULL, LOAD_WITH_ALTERED_SEARCH_PATH);
    Run run = runtime ? (Run)(void*)GetProcAddress(runtime, "hostfxr_main_startupinfo") : NULL;
    unsigned end = run ? (unsigned)run(count, words, program, folder, game) : k_failures;
    if (end >= k_failures && end <= k_everyFailure) MessageBoxW(NULL, unpack(), L"Bobble Rally", MB_ICONINFORMATION);
    ExitProcess(end);
}
