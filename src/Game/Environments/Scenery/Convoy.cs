using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Trains and boats that follow one another at even distances. Only the one nearest to the camera exists.</summary>
internal sealed class Convoy : Traveller
{
    private const float k_ahead = 5;            // the middle of the picture lies this far ahead of the camera
    private const float k_nose = 1, k_axles = 0.3f;         // distance from its middle to the points that carry it; for railway cars, a share of their length

    private Country m_country = null!;
    private Railway? m_railway;
    private TravellerData m_data = null!;
    private long? m_number;

    public static Convoy AddTo(SceneObject parent, Country country, TravellerData data, Railway? railway = null) => parent.World.Create("Convoy", owner =>
    {
        var convoy = owner.Add<Convoy>();
        convoy.m_country = country;
        convoy.m_railway = railway;
        convoy.m_data = data;
        foreach (string car in data.Cars) convoy.AddCar(car, data.Scale);
    }, parent).Require<Convoy>();

    public override void Travel(float eye)
    {
        double way = Time.Now * m_data.Speed;
        long number = (long)Math.Round((eye + k_ahead - way) / m_data.Spacing);
        float first = (float)(way + number * m_data.Spacing) + m_data.Length * (m_data.Cars.Length - 1) / 2;
        float nose = m_railway == null ? k_nose : m_data.Length * k_axles;
        for (int i = 0; i < m_data.Cars.Length; i++)
        {
            float x = first - i * m_data.Length;
            Put(Owner.Children[i], PlaceAt(x - nose), PlaceAt(x + nose));
        }
        if (number != m_number) Owner.Jump();
        m_number = number;
    }

    private Vector3 PlaceAt(float x)
    {
        if (m_railway != null) return new Vector3(x, m_railway.HeightAt(x), m_railway.Data.Depth);
        return m_data.IsAfloat && m_country.RiverAt(x) is { } river
            ? new Vector3(x, m_country.WaterAt(x, river) + m_data.Height, river)
            : new Vector3(x, m_country.PlainAt(x, m_data.Depth) + m_data.Height, m_data.Depth);
    }
}
