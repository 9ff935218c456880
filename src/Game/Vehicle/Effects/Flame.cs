using Engine;

namespace BobbleRally;

/// <param name="Length">In metres, at full gas.</param>
/// <param name="Rim">Around the middle, and the middle around its white heart.</param>
public sealed record FlameData(float Length, Color Rim, Color Middle);

/// <summary>
/// A flame at the end of a pipe, which its object's z axis leaves. It flickers, is the longer the faster its vehicle is, and shines on
/// bodywork and road.
/// </summary>
internal sealed class Flame : Component
{
    private const float k_beats = 13;       // a second
    private const float k_slow = 0.8f, k_pushed = 1.9f, k_mostPushed = 1.6f;        // its length at rest and far above the top speed, and how far that is
    private const float k_shine = 1.9f;     // of its length
    private const float k_ghost = 0.25f;    // how much a ghost's covers

    private readonly List<(ParticleSystem Tongues, float Size, float Speed)> m_fire = [];
    private FlameData m_data = null!;
    private LightDisc m_shine = null!;
    private SoftShadow m_lightOnRoad = null!;
    private TruckController? m_truck;
    private bool m_shines = true;

    /// <param name="isPainted">It is in a large picture of a vehicle: in several layers, with sparks, and with a light that is no haze before nothing.</param>
    public static void AddTo(SceneObject owner, FlameData data, bool isPainted = false)
    {
        var flame = owner.Add<Flame>();
        flame.m_data = data;
        flame.m_shine = owner.Add<LightDisc>();
        flame.m_shine.Hardness = 0;
        flame.m_shine.Nearer = 1.2f;
        flame.m_shine.IsAdded = isPainted;
        flame.m_shine.Color = Color.Blend(data.Rim, data.Middle, 0.5f) with { A = 0.32f };
        flame.m_lightOnRoad = owner.Add<SoftShadow>();
        flame.m_lightOnRoad.Color = Color.Blend(data.Rim, data.Middle, 0.5f);
        flame.m_lightOnRoad.Length = 4.2f;
        flame.m_lightOnRoad.Width = 3.6f;
        flame.m_lightOnRoad.Hardness = 0;
        flame.m_lightOnRoad.Strength = 0.6f;
        flame.m_lightOnRoad.BesideSun = 1;
        flame.m_lightOnRoad.Reach = 4;
        var effects = EffectData.Of(owner.World);
        owner.AddEffect(isPainted ? effects.PaintedFlame : effects.Flame);
        foreach (var tongues in owner.FindAllBelow<ParticleSystem>())
        {
            flame.m_fire.Add((tongues, tongues.Data.Size, tongues.Data.Speed));
            bool isHeart = tongues.Data.Heart != null;
            tongues.Data.Heart ??= data.Middle;
            tongues.StartColor = (isHeart ? Color.Blend(data.Middle, Color.White, 0.6f) : data.Rim) with { A = tongues.StartColor.A };
            tongues.EndColor = (isHeart ? data.Middle : data.Rim) with { A = tongues.EndColor.A };
        }
        flame.Flicker();
    }

    protected override void OnCreated() => m_truck = Owner.FindAbove<TruckController>();

    // A ghost burns as pale as it is, and lights nothing.
    protected override void OnStarted()
    {
        if (m_truck is not { IsPlayer: false }) return;
        m_shines = false;
        foreach (var (tongues, _, _) in m_fire)
        {
            tongues.Data.Heart = null;
            tongues.StartColor = tongues.EndColor = GhostLook.Color with { A = k_ghost };
        }
    }

    protected override void OnFrame() => Flicker();

    private void Flicker()
    {
        float beat = (float)(Time.RealNow % 1000) * k_beats;
        float length = m_data.Length * Owner.LocalScale.Z * Push() * float.Lerp(0.8f, 1.2f, Noise.At(beat, Owner.Id));
        foreach (var (tongues, size, speed) in m_fire)
        {
            tongues.Data.Size = size * length;
            tongues.Data.Speed = speed * length;
        }
        // Soft light over a large part of the picture is dear where the processor draws it.
        m_shine.IsEnabled = m_lightOnRoad.IsEnabled = m_shines && World.Quality > 0;
        m_shine.Width = k_shine * length;
    }

    private float Push()
    {
        if (m_truck is not { TopSpeed: > 0 } truck) return 1;
        float speed = truck.RigidBodyNear.Velocity.Length() / truck.TopSpeed;
        return speed < 1 ? float.Lerp(k_slow, 1, speed) : float.Lerp(1, k_pushed, MathF.Min((speed - 1) / (k_mostPushed - 1), 1));
    }
}
