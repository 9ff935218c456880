using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The lamps of the only red sign, which stands where players have to brake. They blink in turn.</summary>
internal sealed class StopLamps : Component
{
    /// <summary>The model of that sign.</summary>
    public const string k_sign = "signstop";

    private const float k_blink = 0.4f, k_aside = 1.3f, k_height = 6.05f;

    private ParticleSystem m_left = null!, m_right = null!;

    public static StopLamps AddTo(SceneObject sign)
    {
        var lamps = sign.World.Create("Lamps", sign).Add<StopLamps>();
        lamps.m_left = PropEffects.AddWarningLight(lamps.Owner, new Vector3(-k_aside, k_height, -0.3f));
        lamps.m_right = PropEffects.AddWarningLight(lamps.Owner, new Vector3(k_aside, k_height, -0.3f));
        return lamps;
    }

    protected override void OnFrame()
    {
        bool isLeft = Time.Now % (2 * k_blink) < k_blink;
        m_left.IsEmitting = isLeft;
        m_right.IsEmitting = !isLeft;
    }
}
