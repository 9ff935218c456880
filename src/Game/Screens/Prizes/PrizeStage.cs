using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A box on a stand, in a setting of its own high above the track.</summary>
public sealed class PrizeStage : Component
{
    /// <summary>Seconds between <see cref="HoldBreath"/> and the prize.</summary>
    public const float k_breath = 0.25f;

    private const float k_stand = 0.88f;

    /// <summary>The land behind the prize is out of focus, as in a photo of a toy.</summary>
    private static readonly Blur s_behind = new(Start: 17, End: 31, Size: 2.2f);

    private static readonly Vector3 s_place = new(0, 2100, 0);

    private static readonly View s_near = new(new(0, 3.5f, -13.4f), new(0, 2.35f, 0), 38);

    private Camera m_lens = null!;
    private View m_view = s_near;
    private ParticleSystem m_glints = null!;

    public readonly record struct View(Vector3 Eye, Vector3 Target, float FieldOfView);

    public ModelView Stand { get; private set; } = null!;

    /// <summary>The box on the stand.</summary>
    public PrizeBox Box { get; private set; } = null!;

    public Loot Loot { get; private set; } = null!;

    /// <param name="pedestal">The model of the stand, whose top is at height 0. The default is round.</param>
    /// <param name="floor">How far the floor is below that top.</param>
    /// <param name="view">None: only the stand.</param>
    public static PrizeStage Open(World world, ISetting setting, string pedestal = "stand", float floor = 0.65f * k_stand, View? view = null)
    {
        var stage = world.Create("Prize", owner =>
        {
            var stage = owner.Add<PrizeStage>();
            owner.LocalPosition = s_place;
            owner.IsKept = true;
            stage.Furnish(pedestal);
            stage.m_view = view ?? s_near;
            stage.m_lens = world.Create("Camera", camera =>
            {
                camera.LocalPose = Pose.Looking(stage.m_view.Eye, stage.m_view.Target);
                var lens = camera.Add<Camera>();
                lens.Order = 3;
                lens.HasSmoothEdges = true;
                float further = s_near.Eye.Z - stage.m_view.Eye.Z;
                lens.Blur = s_behind with { Start = s_behind.Start + further, End = s_behind.End + further };
            }, owner).Require<Camera>();
        }).Require<PrizeStage>();
        setting.Build(stage.Owner, stage.m_lens, -floor);
        return stage;
    }

    /// <summary>Makes the music softer for a moment, so that the opening box is heard.</summary>
    public void HoldBreath() => World.Audio.Duck(AudioGroup.Music, to: 0.2f, fall: 0.08f, hold: 1, rise: 1.5f);

    /// <summary>Replaces the previous box.</summary>
    public void Put(Func<SceneObject, PrizeBox> build)
    {
        if (Box.IsAlive()) Box.Owner.Destroy();
        if (Loot.IsAlive()) Loot.Owner.Destroy();
        World.Create("Box", box => Box = build(box), Owner);
        Loot = World.Create("Loot", loot => loot.Add<Loot>(), Owner).Require<Loot>();
        Box.Drop();
        m_glints.Stop();
    }

    /// <summary>Opens the box in a flash of light.</summary>
    public void Reveal()
    {
        Box.Open();
        m_glints.Play();
    }

    /// <summary>Lets everything fly to its counters.</summary>
    public void Collect(PrizePurse purse) => Loot.Collect(() => Before(purse.PlaceOfCoins), () => Before(purse.PlaceOfGems));

    /// <summary>A point in front of everything on this stage, behind these pixels of the window. In world space.</summary>
    public Vector3 Before(Vector2 pixels) => m_lens.FromScreen(pixels, -m_lens.Owner.LocalPosition.Z * 0.8f);

    public void Close() => Owner.Destroy();

    protected override void OnFrame() => m_lens.KeepWidth(m_view.FieldOfView);

    private void Furnish(string pedestal)
    {
        Stand = VehicleModel.AddPart(Owner, "Stand", pedestal, Vector3.Zero, k_stand).Require<ModelView>();
        (Stand.Tint, Stand.Look) = (Color.Rgb(0xe2dccf), Look.Toy with { Lift = 0.45f });        // white would be brighter than any prize
        if (World.Quality > 0) AddGlow(Owner, new Vector3(0, 2.6f, 3), 9);
        m_glints = AddGlints(Owner, new Vector3(0, 2.6f, -1.2f));
    }

    /// <summary>Warm light behind something.</summary>
    public static LightDisc AddGlow(SceneObject stage, Vector3 place, float size)
    {
        var glow = stage.World.Create("Glow", _ => { }, stage, Pose.At(place)).Add<LightDisc>();
        (glow.Width, glow.Color, glow.Hardness) = (size, Color.Rgb(0xffe9a8, 0.5f), 0);
        return glow;
    }

    /// <summary>They flash up on treasure, and are gone.</summary>
    public static ParticleSystem AddGlints(SceneObject stage, Vector3 place) =>
        stage.World.Create("Glints", _ => { }, stage, Pose.At(place)).AddEffect(EffectData.Of(stage.World).Glints);
}
