/*
 * Builds the start information and the command line by hand, lets CreateProcess start the program,
 * then waits for its end and returns its exit code.
 */
#:property PublishAot=false
// Starts a Windows program as from the monitor at this place: StartAt.exe X Y PROGRAM [OPTION ...]
using System.ComponentModel;
using System.Globalization;
using System.Runtime.InteropServices;

// The numbers fit the 64-bit layout, where a pointer fills two of them: 26 times 4 makes 104
// bytes.
const int Length = 26, Left = 8, Top = 9, Flags = 15, HasPlace = 4;        // of STARTUPINFO, in numbers of four bytes

int[] start = new int[Length];
start[0] = Length * sizeof(int);
start[Left] = int.Parse(args[0], CultureInfo.InvariantCulture);
start[Top] = int.Parse(args[1], CultureInfo.InvariantCulture);
start[Flags] = HasPlace;
// The quotes keep a word with spaces in one piece.
string line = string.Join(' ', args[2..].Select(word => $"\"{word}\""));
nint[] program = new nint[3];
// CreateProcessW may write into the line, hence an array, which needs its own closing zero.
if (!CreateProcess(0, [.. line, '\0'], 0, 0, true, 0, 0, 0, start, program)) throw new Win32Exception();
_ = WaitForSingleObject(program[0], uint.MaxValue);
return GetExitCodeProcess(program[0], out int code) ? code : 1;

[DllImport("kernel32", EntryPoint = "CreateProcessW", SetLastError = true, CharSet = CharSet.Unicode)]
static extern bool CreateProcess(nint name, char[] line, nint rights, nint threadRights, bool inherits, int flags, nint variables, nint folder,
    int[] start, [Out] nint[] program);

[DllImport("kernel32")] static extern int WaitForSingleObject(nint program, uint milliseconds);
[DllImport("kernel32")] static extern bool GetExitCodeProcess(nint program, out int code);
