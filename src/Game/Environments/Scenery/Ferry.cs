using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A boat that sails up and down a river which the track crosses.</summary>
internal sealed class Ferry : Traveller
{
    private const float k_near = 17, k_far = 52;    // where it turns round, as distances behind the middle of the track
    private const float k_swerve = 0.17f;           // how far it swerves to either side, as a share of the river's width
    private const float k_round = 50;               // seconds for both ways
    private const float k_nose = 0.03f, k_seen = 75;

    private Country m_country = null!;
    private (float From, float To) m_ravine;

    public static Ferry AddTo(SceneObject parent, Country country, (float From, float To) ravine, string model) => parent.World.Create("Ferry", owner =>
    {
        var ferry = owner.Add<Ferry>();
        ferry.m_country = country;
        ferry.m_ravine = ravine;
        ferry.AddCar(model, 1);
        owner.Children[0].Add<Ripples>();
    }, parent).Require<Ferry>();

    public override void Travel(float eye)
    {
        bool isSeen = MathF.Abs(eye - m_ravine.From) < k_seen;
        Owner.SetActive(isSeen);
        if (!isSeen) return;
        float turn = (float)((Time.Now + m_ravine.From) % k_round) * MathF.Tau / k_round;
        var boat = Owner.Children[0];
        Put(boat, PlaceAt(turn - k_nose), PlaceAt(turn + k_nose));
        boat.Require<Ripples>().Stir(boat.Position.Y);
    }

    private Vector3 PlaceAt(float turn)
    {
        float depth = (k_near + k_far + (k_far - k_near) * MathF.Cos(turn)) / 2;
        float x = m_country.MiddleOf(m_ravine, depth) + k_swerve * (m_ravine.To - m_ravine.From) * MathF.Sin(turn);
        return new Vector3(x, m_country.WaterAt(x, depth), depth);
    }
}
