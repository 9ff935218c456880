using Engine;

namespace BobbleRally;

/// <summary>The lamps of the only red sign, which stands where players have to brake. They blink in turn.</summary>
internal sealed class StopLamps : Component
{
    /// <summary>The model of that sign.</summary>
    public const string k_sign = "signstop";

    private const float k_blink = 0.4f, k_aside = 1.5f, k_height = 7.4f;
    private const float k_before = -0.6f, k_back = -0.28f;      // nearer to the camera, which looks from the left: the lamps would hide half of their light

    private ParticleSystem m_left = null!, m_right = null!;

    public static StopLamps AddTo(SceneObject sign)
    {
        var lamps = sign.World.Create("Lamps", sign).Add<StopLamps>();
        lamps.m_left = lamps.AddLight(-k_aside);
        lamps.m_right = lamps.AddLight(k_aside);
        return lamps;
    }

    protected override void OnFrame()
    {
        bool isLeft = Time.Now % (2 * k_blink) < k_blink;
        m_left.IsEmitting = isLeft;
        m_right.IsEmitting = !isLeft;
    }

    private ParticleSystem AddLight(float x) =>
        World.Create("Light", _ => { }, Owner, Pose.At(x + k_back, k_height, k_before)).AddEffect(EffectData.Of(World).StopLight);
}
