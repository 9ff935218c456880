using System.Numerics;

namespace Engine;

/// <summary>
/// The last touch on a finished picture: what is lighter or darker than all around it becomes more so, and edges get crisp. So a vehicle stands
/// clear of its land in any light, without more contrast in the picture as a whole.
/// </summary>
internal sealed class RetouchPainter(Resources resources, int quality) : IDisposable
{
    /// <summary>Without it pictures are shown as they were painted.</summary>
    public const string Shader = "retouch";

    private const float k_relief = 0.3f, k_edges = 0.5f;
    private const int k_step = 4;                   // each time the picture is made smaller
    private const float k_reach = 1.6f;             // how far "all around" goes, in pixels of the smallest picture from dot to dot

    private readonly ShaderProgram m_shrink = new(resources, "screen.vs", "shrink.fs", quality), m_spread = new(resources, "screen.vs", "spread.fs", quality),
        m_finish = new(resources, "screen.vs", $"{Shader}.fs", quality);
    private readonly Film m_picture = new(isOfDepths: false), m_smaller = new(isOfDepths: false);
    private readonly Film m_around = new(isOfDepths: false), m_between = new(isOfDepths: false);
    private readonly ScreenTriangle m_triangle = new();
    private Mirror? m_mirror;

    /// <summary>What it has shown last.</summary>
    public Mirror Mirror => m_mirror ??= new Mirror(m_smaller);

    /// <param name="share">Of all that it can do.</param>
    /// <param name="framebuffer">What takes the picture, with the room that it fills there.</param>
    public void Show(WorldCanvas canvas, in View view, float share, uint framebuffer, (int Width, int Height) room, PictureStatistics statistics)
    {
        LookAround(canvas);
        Mirror.Matrix = view.Matrix;
        Easel.Aim(framebuffer, room);
        m_finish.Use();
        m_finish.SetTexture("image", 0, m_picture.Texture);
        m_finish.SetTexture("around", 1, m_around.Texture);
        m_finish.Set("relief", k_relief * share);
        m_finish.Set("edges", k_edges * share);
        m_triangle.Draw();
        m_triangle.End();
        statistics.CountWhole(5);
    }

    public void Dispose()
    {
        foreach (var part in (ReadOnlySpan<IDisposable>)[m_shrink, m_spread, m_finish, m_picture, m_smaller, m_around, m_between, m_triangle]) part.Dispose();
    }

    private void LookAround(WorldCanvas canvas)
    {
        int width = (int)canvas.Size.X, height = (int)canvas.Size.Y;
        m_picture.Fit(width, height);
        m_smaller.Fit(width / k_step, height / k_step);
        foreach (var film in (ReadOnlySpan<Film>)[m_around, m_between]) film.Fit(width / k_step / k_step, height / k_step / k_step);
        canvas.CopyTo(m_picture);
        m_triangle.Begin();
        m_shrink.Use();
        Draw(m_shrink, m_picture, m_smaller, Vector2.One);
        Draw(m_shrink, m_smaller, m_around, Vector2.One);
        m_spread.Use();
        Draw(m_spread, m_around, m_between, new Vector2(k_reach, 0));
        Draw(m_spread, m_between, m_around, new Vector2(0, k_reach));
    }

    /// <param name="way">From dot to dot, in pixels.</param>
    private void Draw(ShaderProgram shader, Film from, Film to, Vector2 way)
    {
        to.Begin();
        shader.SetTexture("image", 0, from.Texture);
        shader.Set("way", way / from.Size);
        m_triangle.Draw();
    }
}
