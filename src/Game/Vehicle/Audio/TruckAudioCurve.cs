using Engine;

namespace BobbleRally;

/// <summary>How an engine's volume and pitch move from one moment on, over a time from 0 to 1 that stands for its length.</summary>
public sealed class TruckAudioCurve
{
    public Curve Volume { get; set; } = new();

    /// <summary>On top of the engine's own.</summary>
    public Curve Pitch { get; set; } = new();

    /// <summary>Seconds.</summary>
    public float Length { get; set; } = 1;

    /// <summary>Strengthens both.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Seconds in which it takes over from another one.</summary>
    public float CrossFadeTime { get; init; }

    /// <summary>Never finishes.</summary>
    public bool Loop { get; init; }

    public float TotalCurveLength => MathF.Max(EndOf(Volume), EndOf(Pitch)) * Scale;

    public float GetVolume(float time) => Volume.At(Share(time)) * Scale;

    public float GetPitch(float time) => Pitch.At(Share(time)) * Scale;

    private static float EndOf(Curve curve) => curve.Keys.Count > 0 ? curve.Keys[^1].Time : 0;

    private float Share(float time)
    {
        float share = time / Length;
        return Loop ? share - MathF.Floor(share) : share;
    }
}
