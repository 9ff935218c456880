/*
 * Builds the template for a stretch of parked cars and ties a section's data to it. AddTemplates
 * puts all of s_arrangements into one template: Build lays the ground and fills both lanes,
 * BuildCar makes one car, and AddZone each of its sinking zones. SetUp then shows the arrangement
 * with the section's m_configID, so the order of s_arrangements is the numbering that tracks use.
 * Track reads the names and lengths back from the template, and MistakesIn checks sections against
 * them.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Parked cars to drive over.</summary>
internal sealed class CarCrushingKind() : SectionKind(LevelSection.LevelSectionType.CarCrushing, "car crushing tile")
{
    /// <summary>
    /// The models are car0 to car2, each in the parts r, m and f, so another kind needs three more
    /// models.
    /// </summary>
    private const int k_kinds = 3;
    /// <summary>
    /// The motors in CarCrushController are tuned to the mass of a zone. Change them together, or
    /// whole zones may sink by themselves.
    /// </summary>
    private const float k_mass = 1, k_side = 0.9f;          // from the middle of a car to its corners

    // All zones slope, so that a vehicle without gas slides off instead of getting stuck between two cars. The middle zone continues below the
    // outer ones, so it is still a ramp when those have been flattened.
    private static readonly (char Name, Vector2 Corner, Vector2[] Outline)[] s_zones =
    [
        ('R', new(-1.7f, 0.4f), [new(-2.2f, 0), new(-0.95f, 0), new(-0.95f, 0.66f), new(-2, 0.53f), new(-2.2f, 0.33f)]),
        ('M', new(0, 0.8f), [new(-2.1f, 0), new(2.1f, 0), new(0.4f, 1.2f), new(-0.4f, 1.2f)]),
        ('F', new(1.7f, 0.4f), [new(0.95f, 0), new(2.2f, 0), new(2.2f, 0.33f), new(2, 0.53f), new(0.95f, 0.66f)]),
    ];

    /// <summary>
    /// Cars are 4.4 long and stand 7 apart, which leaves gaps of 2.6. The first begins at 4.4 - 2.2
    /// = 2.2, and the last ends 2.4 before the end: at 27.6 of 30, or at 13.6 of 16.
    /// </summary>
    private static readonly (float Length, float[] Cars)[] s_arrangements = [(30, [4.4f, 11.4f, 18.4f, 25.4f]), (16, [4.4f, 11.4f])];

    public override Curve LineOf(LevelSection section) => Level(section.m_carCrushingLength);

    public override void Read(SectionData data, LevelSection section)
    {
        section.m_configID = data.Cars;
        section.m_carCrushingLength = data.CarsLength;
    }

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        var lengths = track.ConfigurationLengths;
        // The range comes first, because the other test uses the number as an index. A section
        // that picks arrangement 1 but keeps the default length of 30 fails the second test, as
        // that arrangement takes 16.
        if (section.m_configID < 0 || section.m_configID >= lengths.Count)
            yield return $"there is no arrangement {section.m_configID} of parked cars. \"cars\" is 0 to {lengths.Count - 1}.";
        else if (section.m_carCrushingLength != lengths[section.m_configID])
            yield return $"its parked cars take {lengths[section.m_configID]}, so \"carsLength\" must be {lengths[section.m_configID]}.";
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, crushing =>
    {
        WarningSign.AddTo(crushing, theme, "signbreaks");
        crushing.Add<CarCrushingSection>().m_configurations =
        [
            .. s_arrangements.Select(arrangement => new CarCrushingSection.Configuration(
                theme.World.Create($"{arrangement.Cars.Length} cars", cars => Build(cars, arrangement.Length, arrangement.Cars, theme), crushing),
                arrangement.Length)),
        ];
    });

    protected override void SetUp(SceneObject instance, LevelSection section) => instance.Require<CarCrushingSection>().SetConfiguration(section.m_configID);

    private static void Build(SceneObject cars, float length, float[] places, TrackTheme theme)
    {
        theme.AddGround(cars, from: 0, length);
        cars.AddFloor(Vector2.Zero, new(length, 0));
        foreach (var lane in Lane.Both)
            for (int i = 0; i < places.Length; i++)
            {
                // Cars side by side differ: at i = 2 one lane gets kind 2, and the other (2 + 1) %
                // 3 = 0.
                int kind = (i + (lane.Depth > 0 ? 1 : 0)) % k_kinds;
                lane.AddTo(cars, half => BuildCar(half, places[i], kind, lane, theme));
            }
    }

    private static void BuildCar(SceneObject half, float place, int kind, Lane lane, TrackTheme theme) => theme.World.Create("Car", car =>
    {
        car.Layer = CollisionLayers.Soft(lane.Side);
        // The fixed end of the sliders that AddZone adds to the car.
        var ground = car.Add<Body>();
        ground.Motion = BodyMotion.Static;
        var control = car.Add<CarCrushController>();
        control.m_zones = Array.ConvertAll(
            s_zones, zone => AddZone(car, ground, zone, theme.AddModel(car, $"car{kind}{char.ToLowerInvariant(zone.Name)}").Owner, lane));
        control.m_audioSource = car.AddNearSound("car-crush");
        control.m_dust = car.AddDust(theme, Pose.At(0, 0.4f));
        // Gives the kinds pitches of 0.93, 1 and 1.07.
        control.m_audioSource.Pitch = 1 + 0.07f * (kind - 1);
    }, half, Pose.At(place, 0));

    private static CarCrushController.Zone AddZone(
        SceneObject car, Body ground, (char Name, Vector2 Corner, Vector2[] Outline) shape, SceneObject shell, Lane lane)
    {
        // A zone has to start at the car's origin: the controller reads its local height as the
        // depth pressed, and repairs it by setting the identity pose.
        var body = lane.AddPart(car, "Zone", Pose.Identity, zone =>
        {
            zone.Add<Body>().Mass = k_mass;
            var tin = zone.Add<PolygonCollider>();
            tin.Friction = TrackFloor.k_friction;
            tin.SetOutline(shape.Outline);
        }).Require<Body>();
        var slider = car.Add<SliderJoint>();
        slider.Connected = body;
        // The zone slides upright, from its rest down to k_travel. Fully pressed, the middle one
        // still stands 1.2 - 0.8 = 0.4 high, while the outer ones end at 0.66 - 0.8 = -0.14, below
        // the road.
        slider.Angle = 90;
        slider.Limits = (-CarCrushController.k_travel, 0);
        // The shell hangs on the car and not on the zone's body, so it doesn't sink: the
        // controller flattens it by its scale.
        return new CarCrushController.Zone($"_CarCrushing{shape.Name}", body, slider, shell, new Vector3(shape.Corner, k_side));
    }
}
