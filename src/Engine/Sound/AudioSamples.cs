using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A decoded sound; the samples of its channels alternate. A tune takes 20 MB, and no garbage is collected in a race. So it is freed as soon as neither
/// its clip nor the mixer needs it.
/// </summary>
internal sealed unsafe class AudioSamples
{
    private short* m_start;
    private int m_users = 1;

    public AudioSamples(ReadOnlySpan<short> samples)
    {
        Length = samples.Length;
        m_start = (short*)NativeMemory.Alloc((nuint)Length, sizeof(short));
        samples.CopyTo(new Span<short>(m_start, Length));
    }

    // Its clip or its mixer has been forgotten.
    ~AudioSamples() => NativeMemory.Free(m_start);

    public int Length { get; }

    public ReadOnlySpan<short> All => new(m_start, Length);

    /// <summary>For one more user, on any thread. It may just have been freed.</summary>
    public bool TryTake()
    {
        int users = m_users;
        while (users > 0)
        {
            int before = Interlocked.CompareExchange(ref m_users, users + 1, users);
            if (before == users) return true;
            users = before;
        }
        return false;
    }

    public void LetGo()
    {
        if (Interlocked.Decrement(ref m_users) > 0) return;
        NativeMemory.Free(m_start);
        m_start = null;
    }
}
