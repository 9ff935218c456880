// Everything behind the track. Only the pieces that the camera can see exist, so a long stage costs no more than a short one.
using System.Numerics;
using Engine;

namespace BobbleRally;

[Order(900)]
public sealed class Scenery : Component
{
    private const float k_margin = 14;          // for trees just outside the picture whose crowns or shadows reach into it

    private const float k_valley = 80;          // the distance behind the track at which the height of the mist is measured

    private const float k_nearClear = 9, k_farClear = 30;           // the distances beyond which nothing may hide a near or a far sight

    private const float k_sights = 84, k_wayside = 56;              // from one to the next, if no track names them
    private const float k_horizon = 150;                            // on the horizon, one stands alone before the sky

    private const float k_sky = 300;

    private const float k_rain = -26, k_snow = -2.2f;               // units per second

    private readonly List<SceneryStrip> m_strips = [];
    private readonly List<Falling> m_falling = [];
    private readonly List<Traveller> m_travellers = [];
    private Country? m_country;
    private Downfall? m_downfall;
    private Splashes? m_splashes;

    /// <summary>What lies on the track's road; none before there is one.</summary>
    public RoadDirt? Dirt { get; private set; }

    /// <summary>Who looks at it. None: the main camera.</summary>
    public Camera? Viewer { get; set; }

    /// <summary>Builds the land of a world behind a track.</summary>
    public void Lay(string environment, IGroundLine line, MoodData? mood = null, Journey? journey = null)
    {
        Clear();
        if (EnvironmentData.Find(World, environment) is not { } data) return;
        var shadow = Owner.GetOrAdd<ProjectedShadow>();
        shadow.m_fShadowFocusDistance = 18.5f;
        shadow.m_fShadowSize = 22;
        var air = data.AirIn(mood);
        Owner.GetOrAdd<SceneLighting>().Show(air, mood?.Colours);
        Dirt = RoadDirt.Of(data.Ground, air, mood);
        Owner.Require<Atmosphere>().Lamps = null;
        Owner.Require<Atmosphere>().HasLamplight = true;
        Owner.Require<Atmosphere>().CornerFade = data.CornerFade;
        Owner.Require<Atmosphere>().Weather = mood?.Weather ?? Weather.Dry;
        var country = m_country = new Country(line, data.Land) { HasCloudSea = mood?.HasCloudSea == true, Lands = journey?.Lands ?? [] };
        foreach (var band in country.BandsAt(World.Quality)) m_strips.Add(new LandStrip(Owner, country, band, data.Land));
        var landmarks = FindLandmarks(country, data, journey);
        country.SightGround = new SightGround(landmarks);
        country.Fields = [.. data.Fields.Select(fields => new Fields(country, landmarks, fields))];
        foreach (var fields in country.Fields) m_strips.Add(new FieldStrip(Owner, country, fields, data.Land));
        bool isDark = air.Lamps >= StreetLights.k_dark;
        if (data.Trackside.Length > 0)
        {
            TracksideData[] kinds = [.. data.Trackside.Select(kind => isDark && kind.RopeAtNight != null ? kind with { Rope = kind.RopeAtNight } : kind)];
            country.Trackside = new Trackside(country, line, kinds);
            m_strips.Add(new TracksideStrip(Owner, country.Trackside, kinds));
        }
        if (World.Quality > 0) m_strips.Add(new ArrowStrip(Owner, country, line));
        bool hasLuxury = World.Quality > 0;
        for (int i = 0; i < data.Growth.Length; i++)
            if (hasLuxury || !data.Growth[i].IsLuxury) m_strips.Add(new GrowthStrip(Owner, country, landmarks, data.Growth[i], seed: i));
        for (int i = 0; i < data.Rows.Length; i++)
            if (hasLuxury || !data.Rows[i].IsLuxury) m_strips.Add(new RowStrip(Owner, country, landmarks, data.Rows[i], isDark, seed: i));
        if (data.Buried.Length > 0) m_strips.Add(new BuriedStrip(Owner, country, data.Buried, isDark));
        foreach (var sights in landmarks)
            if (sights.Far > 0) m_strips.Add(new LandmarkStrip(Owner, country, sights));
        if (data.Railway != null) AddRailway(new Railway(country, line, data.Railway), country);
        for (int i = 0; i < data.Onlookers.Length; i++) m_strips.Add(new OnlookerStrip(Owner, country, landmarks, data.Onlookers[i], seed: i));
        AddTravellers(country, data);
        m_strips.AddRange(SkylineStrip.AllIn(Owner, country, landmarks, data));
        if (country.HasCloudSea) m_strips.AddRange(CloudSeaStrip.AllIn(Owner, country));
        else if (data.Lilies != null && World.Quality > 0) m_strips.Add(new LilyStrip(Owner, country, data.Lilies));
        foreach (var falling in mood?.Falling ?? []) m_falling.Add(Falling.AddTo(Owner, falling));
        if (mood is { Downfall: { } downfall }) AddDownfall(downfall, mood.Weather == Weather.Snow, line);
        OnAfterFrame();
    }

    /// <summary>The sights near the track, and those in the distance.</summary>
    private static Landmarks[] FindLandmarks(Country country, EnvironmentData data, Journey? journey)
    {
        if (journey is not { Sights.Length: > 0 })
            return [new LandmarksByTurns(country, data.Landmarks, k_nearClear, k_sights), new LandmarksByTurns(country, data.Sights, k_farClear, k_sights)];
        var sights = journey.Sights
            .Where(sight => data.Places.ContainsKey(sight.Place))
            .Select((sight, i) => (sight.X, Kind: data.Places[sight.Place].ByTurns(i + (int)country.Landscape)))
            .ToLookup(sight => sight.Kind.IsFarOff);
        Landmarks near = new LandmarksOnWay(country, [.. sights[false]], k_nearClear), far = new LandmarksOnWay(country, [.. sights[true]], k_farClear);
        var named = sights.SelectMany(static group => group).Select(static sight => sight.Kind.Model).ToHashSet();
        var wayside = data.Wayside.Where(kind => !named.Contains(kind.Model)).ToLookup(static kind => kind.IsFarOff);       // nothing stands there twice
        return
        [
            near, far,
            new LandmarksByTurns(country, [.. wayside[false]], k_nearClear, k_wayside, near, far),
            new LandmarksByTurns(country, [.. wayside[true]], k_farClear, k_horizon, near, far),
        ];
    }

    public void Clear()
    {
        foreach (var strip in m_strips) strip.Clear();
        foreach (var falling in m_falling) falling.Owner.Destroy();
        foreach (var traveller in m_travellers) traveller.Owner.Destroy();
        m_downfall?.Owner.Destroy();
        m_downfall = null;
        m_splashes = null;
        m_strips.Clear();
        m_falling.Clear();
        m_travellers.Clear();
        m_country = null;
    }

    /// <summary>To be called when warning signs have moved: nothing may draw the eye from them, and plants make way for what stands elsewhere now.</summary>
    public void ClearBesideSigns()
    {
        m_country?.Trackside?.Forget();
        foreach (var strip in m_strips)
            if (strip is TracksideStrip or GrowthStrip or OnlookerStrip) strip.TakeUp();
    }

    private void AddDownfall(DownfallData data, bool isSnow, IGroundLine line)
    {
        m_downfall = World.Create("Downfall", Owner).Add<Downfall>();
        m_downfall.IsSnow = isSnow;
        m_downfall.Count = World.Quality == 0 ? data.Count / 5 : data.Count;
        m_downfall.Speed = new Vector3(data.Wind, isSnow ? k_snow : k_rain, 0);
        m_downfall.Color = Color.White with { A = isSnow ? 0.9f : 0.5f };
        if (!isSnow && World.Quality > 0) m_splashes = Splashes.AddTo(m_downfall.Owner, line);
    }

    private void AddRailway(Railway railway, Country country)
    {
        m_strips.Add(new RailwayStrip(Owner, country, railway));
        m_travellers.Add(Convoy.AddTo(Owner, country, railway.Data.Train, railway));
    }

    private void AddTravellers(Country country, EnvironmentData data)
    {
        foreach (var kind in data.Travellers) m_travellers.Add(Convoy.AddTo(Owner, country, kind));
        if (data.Flock != null) m_travellers.Add(Flock.AddTo(Owner, country, data.Flock));
        if (data.Ferry == null) return;
        foreach (var ravine in country.Ravines) m_travellers.Add(Ferry.AddTo(Owner, country, ravine, data.Ferry));
    }

    /// <summary>The height of the river in a ravine at x; null where there is no ravine.</summary>
    public float? WaterAt(float x) => m_country?.RavineWithin(x, x) == null ? null : m_country.WaterAt(x, 0);

    /// <summary>Adds the pieces that a camera can see, and removes the others.</summary>
    internal void ShowTo(Camera camera)
    {
        var eye = camera.Owner.Position;
        if (m_country != null) Owner.Require<Atmosphere>().Ground = m_country.PlainAt(eye.X, k_valley);
        foreach (var falling in m_falling) falling.Follow(camera.Owner.Pose);
        m_splashes?.Follow(camera.Owner.Pose);
        foreach (var traveller in m_travellers) traveller.Travel(eye.X);
        float left = SlopeOf(camera, -camera.HalfWidth), right = SlopeOf(camera, camera.HalfWidth);
        foreach (var strip in m_strips)
        {
            float distance = strip.Far - eye.Z;
            strip.Cover(eye.X + MathF.Min(distance * left, 0) - k_margin, eye.X + MathF.Max(distance * right, 0) + k_margin);
        }
    }

    /// <summary>
    /// How far one edge of the picture moves along the track for each unit of distance from the camera. If the
    /// camera is turned, it sees further to one side.
    /// </summary>
    private static float SlopeOf(Camera camera, float side)
    {
        const float Least = 0.1f;
        var edge = Vector3.Transform(new Vector3(side, 0, 1), camera.Owner.Pose.Rotation);
        return edge.X / MathF.Max(edge.Z, Least);
    }

    // Without a window nothing has to be shown, and ghosts are recorded faster. The stages of screens are high above a track, and no business of its land.
    protected override void OnAfterFrame()
    {
        if (!World.Screen.HasWindow || (Viewer ?? Camera.Main) is not { } camera || m_country == null) return;
        var eye = camera.Owner.Position;
        if (MathF.Abs(eye.Y - m_country.HeightOfTrack(eye.X)) < k_sky) ShowTo(camera);
    }
}
