using Raylib_cs;

namespace Engine;

/// <summary>Covers a picture from below, where nothing of what is painted next would be seen: there not even its depth is looked at.</summary>
internal sealed class Blind
{
    private const int k_step = 8;      // pixels: moving it costs something, too

    private int m_width, m_height, m_rows;

    /// <summary>Open, for a new picture.</summary>
    public void Hang(int width, int height)
    {
        m_width = width;
        m_height = height;
        m_rows = 0;
    }

    /// <param name="height">Up to there, from -1 to 1.</param>
    public void Pull(float height)
    {
        int rows = Math.Clamp((int)((height + 1) / 2 * m_height) / k_step * k_step, 0, m_height);
        if (rows == m_rows) return;
        if (m_rows == 0) Rlgl.EnableScissorTest();
        if (rows == 0) Rlgl.DisableScissorTest();
        else Rlgl.Scissor(0, rows, m_width, m_height - rows);
        m_rows = rows;
    }

    public void Open() => Pull(-1);
}
