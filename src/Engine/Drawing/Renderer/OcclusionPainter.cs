/*
 * Darkens a painted picture in three passes over the whole screen. The first works from the depths
 * into a half-size film, the second turns that film, with the depths at hand again, into another,
 * and the third blends a shade over the canvas at full size. Draw must keep this order, because
 * each pass reads what the one before it left. One triangle serves them all, begun before the
 * first and ended after the last.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Ambient occlusion: less light of the sky reaches corners, so things are seen to stand on the ground and not over it.</summary>
internal sealed class OcclusionPainter(Resources resources, int quality) : IDisposable
{
    /// <summary>Without it corners are as bright as the rest.</summary>
    public const string Shader = "occlusion";

    private const int k_smaller = 2;
    private static readonly Vector4 s_shade = new(0.09f, 0.05f, 0.2f, 0.9f), s_gentleShade = new(0.2f, 0.12f, 0.34f, 0.7f);

    private readonly ShaderProgram m_look = new(resources, "screen.vs", $"{Shader}.fs", quality), m_smooth = new(resources, "screen.vs", "evened.fs", quality),
        m_lay = new(resources, "screen.vs", "occluded.fs", quality);
    private readonly Film m_hidden = new(isOfDepths: false), m_smoothed = new(isOfDepths: false);
    private readonly ScreenTriangle m_triangle = new();

    /// <summary>Changes what has been painted on the canvas so far.</summary>
    /// <param name="fade">From where to where the shade ends.</param>
    public void Draw(in View view, Vector2 fade, WorldCanvas canvas, Film depths, PictureStatistics statistics)
    {
        int width = (int)canvas.Size.X, height = (int)canvas.Size.Y;
        m_triangle.Begin();
        m_look.Use();
        m_look.Set("slope", view.Slope);
        m_look.Set("fade", fade);
        // Turns the way to the subject into the viewer's own axes: the conjugate of a unit
        // rotation undoes it.
        m_look.Set("subject", Vector3.Transform(view.ToSubject, Quaternion.Conjugate(view.Rotation)));
        Work(m_look, m_hidden, depths, view.Lens, width, height);
        m_smooth.Use();
        m_smooth.SetTexture("hidden", 1, m_hidden.Texture);
        Work(m_smooth, m_smoothed, depths, view.Lens, width, height);
        // Work has left a half-size film as the target, so the canvas has to take over again.
        canvas.Begin(width, height);
        Lay(Vector4.Lerp(s_shade, s_gentleShade, view.Gentleness));
        m_triangle.End();
        statistics.CountWhole(3);
    }

    public void Dispose()
    {
        foreach (var part in (ReadOnlySpan<IDisposable>)[m_look, m_smooth, m_lay, m_hidden, m_smoothed, m_triangle]) part.Dispose();
    }

    /// <summary>
    /// Expects the shader to be in use already, as settings go to the current program. The depths
    /// take slot 0 here, which is why the second pass has its other input in slot 1.
    /// </summary>
    private void Work(ShaderProgram shader, Film film, Film depths, Vector2 lens, int width, int height)
    {
        film.Fit(width / k_smaller, height / k_smaller);
        film.Begin();
        shader.SetTexture("depths", 0, depths.Texture);
        shader.Set("lens", lens);
        m_triangle.Draw();
    }

    private void Lay(Vector4 shade)
    {
        m_lay.Use();
        m_lay.SetTexture("hidden", 0, m_smoothed.Texture);
        m_lay.Set("shade", [shade]);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        m_triangle.Draw();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthMask();
    }
}
