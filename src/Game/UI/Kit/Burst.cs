using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Rays in two tones of a colour, behind something that the whole screen is about.</summary>
public sealed class Burst : Component
{
    private const int k_rays = 15;
    private const float k_reach = 40;

    /// <param name="colour">The brighter tone. The darker one is derived from it.</param>
    /// <param name="from">Where the rays begin, in degrees clockwise from the top.</param>
    public void Paint(Color colour, float from = 0, float to = 360)
    {
        Add(colour, isDark: false, from, to);
        Add(Color.Blend(colour, Color.Black, 0.17f), isDark: true, from, to);
    }

    private void Add(Color colour, bool isDark, float from, float to)
    {
        int rays = (int)MathF.Round(k_rays * (to - from) / 360);
        var mesh = new Mesh(3 * rays, 3 * rays);
        for (int ray = 0; ray < rays; ray++)
            for (int corner = 0; corner < 3; corner++)
            {
                int vertex = 3 * ray + corner;
                float angle = float.DegreesToRadians(from + (2 * ray + (isDark ? 1 : 0) + (corner == 1 ? 1 : 0)) * (to - from) / (2 * rays));
                mesh.Positions[vertex] = corner == 0 ? Vector3.Zero : k_reach * new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0);
                mesh.Normals[vertex] = -Vector3.UnitZ;
                mesh.Uv[vertex] = new Vector2(Palette.Of(World).PlaceOf("cloud"), 0.5f);
                mesh.Colors[vertex] = new Rgba(0, 0, 255, 0);
                mesh.Indices[vertex] = (ushort)(3 * ray + corner);
            }
        mesh.Changed();
        var view = World.Create("Rays", Owner).Add<ModelView>();
        view.Mesh = mesh;
        view.Tint = colour;
        view.CastsShadow = false;
    }
}
