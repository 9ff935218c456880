namespace BobbleRally;

/// <summary>The shapes that land can have. Each world chooses one.</summary>
public enum HillShape { Flat, Meadows, Mesas }

/// <summary>How far the land rises at a place above the plain that follows the track.</summary>
internal abstract class Terrain
{
    public static Terrain Of(HillShape shape) => shape switch
    {
        HillShape.Meadows => new Meadows(),
        HillShape.Mesas => new Mesas(),
        _ => new Flat(),
    };

    /// <param name="x">In the landscape.</param>
    /// <param name="depth">Behind the middle of the track.</param>
    public abstract float HeightAt(float x, float depth);

    /// <summary>Not so steep that nothing could stand on it.</summary>
    public virtual bool IsFirm(float x, float depth) => true;

    protected static float Smooth(float from, float to, float at) => Country.Smooth(from, to, at);

    private sealed class Flat : Terrain
    {
        public override float HeightAt(float x, float depth) => 0;
    }
}
