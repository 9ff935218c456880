using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Rays in two tones of a colour that turn slowly, behind something that the whole screen is about.</summary>
public sealed class Burst : Component
{
    private const int k_rays = 15;
    private const float k_reach = 40, k_pace = 2;

    /// <param name="colour">The brighter tone. The darker one is derived from it.</param>
    public void Paint(Color colour)
    {
        Add(colour, isDark: false);
        Add(Color.Blend(colour, Color.Black, 0.17f), isDark: true);
    }

    protected override void OnFrame() => Owner.LocalRotation = Pose.Turn((float)(Time.RealNow * k_pace % 360));

    private void Add(Color colour, bool isDark)
    {
        var mesh = new Mesh(3 * k_rays, 3 * k_rays);
        for (int ray = 0; ray < k_rays; ray++)
            for (int corner = 0; corner < 3; corner++)
            {
                int vertex = 3 * ray + corner;
                float angle = MathF.PI * (2 * ray + (isDark ? 1 : 0) + (corner == 1 ? 1 : 0)) / k_rays;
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
