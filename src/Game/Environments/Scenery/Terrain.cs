using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>The shapes that land can have. Each world chooses one.</summary>
[JsonConverter(typeof(NameText<HillShape>))]
public enum HillShape { Flat, Valley, Canyon }

/// <summary>The height of the land above its plain, which follows the track.</summary>
internal abstract class Terrain
{
    public static Terrain Of(HillShape shape) => shape switch
    {
        HillShape.Valley => new Valley(),
        HillShape.Canyon => new Canyon(),
        _ => new Flat(),
    };

    /// <param name="x">The place along the track, including the track's offset in the landscape.</param>
    /// <param name="depth">The distance behind the middle of the track.</param>
    public abstract float HeightAt(float x, float depth);

    /// <summary>False where the land is too steep for anything to stand on it.</summary>
    public virtual bool IsFirm(float x, float depth) => true;

    /// <summary>The round hills before the river. Each is a place for one large thing, and open otherwise.</summary>
    public virtual HillRow? Knolls => null;

    /// <summary>The middle of the river along the track, or null if there is none.</summary>
    public virtual float? RiverAt(float x) => null;

    /// <summary>How much lower this river lies than those beside the track, which flow down to it.</summary>
    public virtual float FallOf(float depth) => 0;

    protected static float Smooth(float from, float to, float at) => Country.Smooth(from, to, at);

    private sealed class Flat : Terrain
    {
        public override float HeightAt(float x, float depth) => 0;
    }
}
