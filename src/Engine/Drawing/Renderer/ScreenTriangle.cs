using Raylib_cs;

namespace Engine;

/// <summary>One triangle over the whole picture, for shaders that look at each pixel once. It needs no corners: <c>screen.vs</c> counts them.</summary>
internal sealed class ScreenTriangle : IDisposable
{
    private readonly uint m_nothing = Rlgl.LoadVertexArray();

    /// <summary>Nothing is drawn between this and <see cref="End"/> that needs depths or other corners.</summary>
    public void Begin()
    {
        Rlgl.DisableDepthTest();
        Rlgl.EnableVertexArray(m_nothing);
    }

    public void Draw() => Rlgl.DrawVertexArray(0, 3);

    public void End() => Rlgl.EnableDepthTest();

    public void Dispose() => Rlgl.UnloadVertexArray(m_nothing);
}
