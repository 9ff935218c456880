using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Rays in two tones of a colour that turn slowly and are brightest in their middle, behind something that the whole screen is about.</summary>
public sealed class Burst : Component
{
    private const int k_rays = 15;
    private const float k_reach = 40, k_glow = 11, k_pace = 2;

    private bool m_isHalved;

    /// <param name="colour">The brighter tone. The darker one is derived from it.</param>
    public void Paint(Color colour) => Paint(colour, 0, 2 * k_rays);

    /// <summary>Two sides that stand against each other. The border between them keeps its place.</summary>
    public void Paint(Color left, Color right)
    {
        m_isHalved = true;
        Paint(right, 0, k_rays);
        Paint(left, k_rays, k_rays);
    }

    protected override void OnFrame()
    {
        if (!m_isHalved) Owner.LocalRotation = Pose.Turn((float)(Time.RealNow * k_pace % 360));
    }

    private void Paint(Color colour, int first, int count)
    {
        Add(colour, first, (count + 1) / 2);
        Add(Color.Blend(colour, Color.Black, 0.17f), first + 1, count / 2);
    }

    /// <summary>Every second ray, clockwise from the top.</summary>
    private void Add(Color colour, int first, int count)
    {
        const int Corners = 5;
        ReadOnlySpan<(float Reach, int Edge, float Light)> corners = [(0, 0, 1), (k_glow, 0, 0.4f), (k_glow, 1, 0.4f), (k_reach, 0, 0), (k_reach, 1, 0)];
        ReadOnlySpan<int> faces = [0, 2, 1, 1, 2, 3, 2, 4, 3];
        var mesh = new Mesh(Corners * count, faces.Length * count);
        for (int ray = 0; ray < count; ray++)
        {
            for (int corner = 0; corner < Corners; corner++)
            {
                var (reach, edge, light) = corners[corner];
                int vertex = Corners * ray + corner;
                float angle = MathF.PI * (first + 2 * ray + edge) / k_rays;
                mesh.Positions[vertex] = reach * new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0);
                mesh.Normals[vertex] = -Vector3.UnitZ;
                mesh.Uv[vertex] = new Vector2(Palette.Of(World).PlaceOf("cloud"), 1 - light);
                mesh.Colors[vertex] = new Rgba(0, 0, 255, 0);
            }
            for (int i = 0; i < faces.Length; i++) mesh.Indices[faces.Length * ray + i] = (ushort)(Corners * ray + faces[i]);
        }
        mesh.Changed();
        var view = World.Create("Rays", Owner).Add<ModelView>();
        view.Mesh = mesh;
        view.Tint = colour;
        view.CastsShadow = false;
    }
}
