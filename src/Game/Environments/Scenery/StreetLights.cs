using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What the lamps of a row do in the dark: each has a small glow, and lights the road below it.</summary>
public sealed class StreetLights
{
    /// <summary>The value of the air's lamps from which they are lit.</summary>
    public const float k_dark = 0.9f;

    private const float k_glow = 2.2f;          // the width of the light around a bulb
    private const float k_ahead = 2.8f;         // so far towards the viewer the lamps shine: onto the road, not onto the houses
    private const float k_shops = 13;           // the fronts of the houses

    private static readonly Color s_glow = Color.Rgb(0xffa040) with { A = 0.75f };

    private readonly Vector3 m_bulb;
    private readonly float m_apart;
    private readonly int m_count;
    private readonly LampRow m_row;

    /// <param name="bulb">Seen from the foot of its lamp, as the model stands in the world.</param>
    /// <param name="count">How many lamps a piece of the row can have.</param>
    public StreetLights(Atmosphere atmosphere, float depth, Vector3 bulb, float pieceWidth, int count)
    {
        m_bulb = bulb;
        m_count = count;
        m_apart = pieceWidth / count;
        atmosphere.Lamps = m_row = new LampRow(m_apart, depth + bulb.Z - k_ahead, k_shops);
    }

    /// <summary>Only the full quality has glows.</summary>
    public void AddGlows(SceneObject piece) => piece.World.Create("Glows", glows =>
    {
        if (piece.World.Quality < 2) return;
        for (int i = 0; i < m_count; i++)
        {
            var glow = piece.World.Create("Glow", glows).Add<LightDisc>();
            glow.Color = s_glow;
            glow.Hardness = 0;
            glow.IsAdded = true;
            glow.Nearer = 0.5f;
        }
    }, piece);

    /// <summary>Lights the lamps that stand on the piece that begins at left.</summary>
    public void Light(List<Pose> lamps, SceneObject glows, float left)
    {
        for (int i = 0; i < m_count; i++) m_row.Hang(left + (i + 0.5f) * m_apart, null);
        foreach (var lamp in lamps) m_row.Hang(lamp.Position.X, lamp.Position.Y + m_bulb.Y);
        for (int i = 0; i < glows.Children.Count; i++)
        {
            var glow = glows.Children[i];
            glow.Require<LightDisc>().Width = i < lamps.Count ? k_glow : 0;
            if (i < lamps.Count) glow.Position = lamps[i].Position + m_bulb;
        }
    }
}
