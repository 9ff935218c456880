using System.Runtime.InteropServices;

namespace BobbleRally.Studio;

/// <summary>How far one copy of a race has come.</summary>
/// <param name="Manner">How it has driven last.</param>
internal readonly record struct Branch(int Process, int Manner, bool IsLost, bool HasFinished, float X, float Speed, float Angle, float Spin, float Time)
{
    public static void Tell(Stream reports, Branch branch) => reports.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<Branch>(in branch)));

    public static Branch Hear(Stream reports)
    {
        var branch = default(Branch);
        reports.ReadExactly(MemoryMarshal.AsBytes(new Span<Branch>(ref branch)));
        return branch;
    }
}
