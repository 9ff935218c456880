using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>The shapes that land can have. Each world chooses one.</summary>
[JsonConverter(typeof(NameText<HillShape>))]
public enum HillShape { Flat, Valley, Canyon }

/// <summary>How far the land lies above the plain that follows the track.</summary>
internal abstract class Terrain
{
    public static Terrain Of(HillShape shape) => shape switch
    {
        HillShape.Valley => new Valley(),
        HillShape.Canyon => new Canyon(),
        _ => new Flat(),
    };

    /// <param name="x">In the landscape.</param>
    /// <param name="depth">Behind the middle of the track.</param>
    public abstract float HeightAt(float x, float depth);

    /// <summary>Not so steep that nothing could stand on it.</summary>
    public virtual bool IsFirm(float x, float depth) => true;

    /// <summary>Where the river along the track has its middle; none without one.</summary>
    public virtual float? RiverAt(float x) => null;

    /// <summary>How much lower its water is than that of the rivers beside the track, which run down to it.</summary>
    public virtual float FallOf(float depth) => 0;

    protected static float Smooth(float from, float to, float at) => Country.Smooth(from, to, at);

    private sealed class Flat : Terrain
    {
        public override float HeightAt(float x, float depth) => 0;
    }
}
