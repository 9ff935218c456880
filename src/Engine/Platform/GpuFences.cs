namespace Engine;

/// <summary>Sync objects of OpenGL: marks behind everything that the graphics card has been given so far. Made when the window is open.</summary>
internal sealed unsafe class GpuFences
{
    private const uint k_allCommands = 0x9117, k_sendsFirst = 1, k_wasReached = 0x911A, k_isReached = 0x911C;
    private const ulong k_patience = 100_000_000, k_moment = 15_000_000;        // nanoseconds
    private const int k_mostMoments = 60;

    private readonly delegate* unmanaged<uint, uint, nint> m_mark = (delegate* unmanaged<uint, uint, nint>)GraphicsCard.Find("glFenceSync");
    private readonly delegate* unmanaged<nint, uint, ulong, uint> m_wait = (delegate* unmanaged<nint, uint, ulong, uint>)GraphicsCard.Find("glClientWaitSync");
    private readonly delegate* unmanaged<nint, void> m_delete = (delegate* unmanaged<nint, void>)GraphicsCard.Find("glDeleteSync");

    /// <summary>0 where the driver has none.</summary>
    public nint Mark() => m_mark == null || m_wait == null || m_delete == null ? 0 : m_mark(k_allCommands, 0);

    /// <summary>Whether the card has come there. Then the mark is gone.</summary>
    public bool Reach(nint mark, bool isPatient) => Reach(mark, isPatient ? k_patience : 0);

    /// <summary>Waits until the card has done all that it was given, and lets the game do something every moment meanwhile.</summary>
    public void Wait(Action meanwhile)
    {
        nint mark = Mark();
        if (mark == 0) return;
        for (int moments = 0; !Reach(mark, k_moment); moments++)
        {
            if (moments == k_mostMoments)
            {
                m_delete(mark);
                return;
            }
            meanwhile();
        }
    }

    private bool Reach(nint mark, ulong patience)
    {
        bool isReached = m_wait(mark, k_sendsFirst, patience) is k_wasReached or k_isReached;
        if (isReached) m_delete(mark);
        return isReached;
    }
}
