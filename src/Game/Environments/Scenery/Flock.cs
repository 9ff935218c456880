using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Birds that fly along the track in a wedge, each with a beat of its own. Only the flock nearest to the camera exists.</summary>
internal sealed class Flock : Traveller
{
    private const float k_ahead = 5;            // the middle of the picture lies this far ahead of the camera
    private const float k_raised = 0.35f, k_beat = 0.65f;       // the average height of the wings, and how far they beat
    private const float k_bob = 0.08f, k_after = 0.17f;         // how far the body sinks then, and how much later the next one beats, as a share of a beat
    private const int k_fewest = 3;             // at quality 0

    // Where each one is, seen from the first. One side of the wedge is higher, or players would see a line.
    private static readonly Vector3[] s_places =
        [Vector3.Zero, new(-2.1f, 0.7f, 1.4f), new(-3.3f, -0.9f, -1.4f), new(-4.5f, 1.5f, 2.8f), new(-6.5f, -1.7f, -2.8f)];

    private Country m_country = null!;
    private FlockData m_data = null!;
    private long? m_number;

    public static Flock AddTo(SceneObject parent, Country country, FlockData data) => parent.World.Create("Flock", owner =>
    {
        var flock = owner.Add<Flock>();
        flock.m_country = country;
        flock.m_data = data;
        int birds = parent.World.Quality == 0 ? k_fewest : s_places.Length;
        for (int i = 0; i < birds; i++)
        {
            flock.AddCar(data.Bird, data.Scale, isHighUp: true);
            flock.AddCar(data.Wings, data.Scale, isHighUp: true);
        }
    }, parent).Require<Flock>();

    public override void Travel(float eye)
    {
        double way = Time.Now * m_data.Speed;
        long number = (long)Math.Round((eye + k_ahead - way) / m_data.Spacing);
        float x = (float)(way + number * m_data.Spacing);
        var first = new Vector3(x, m_country.PlainAt(x, m_data.Depth) + m_data.Height, m_data.Depth);
        for (int i = 0; 2 * i < Owner.Children.Count; i++)
            Beat(Owner.Children[2 * i], Owner.Children[2 * i + 1], first + s_places[i] * m_data.Scale, i * k_after);
        if (number != m_number) Owner.Jump();
        m_number = number;
    }

    private void Beat(SceneObject body, SceneObject wings, Vector3 place, float after)
    {
        float beat = MathF.Sin((float)((Time.Now * m_data.Beats - after) % 1) * MathF.Tau);
        body.Position = wings.Position = place - Vector3.UnitY * (k_bob * beat * m_data.Scale);
        wings.LocalScale = new Vector3(1, k_raised + k_beat * beat, 1) * m_data.Scale;
    }
}
