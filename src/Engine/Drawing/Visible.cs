using System.Numerics;

namespace Engine;

/// <summary>What stands in the world and may be in a picture.</summary>
public abstract class Visible : Component
{
    /// <summary>Its place among the <see cref="Sights"/>.</summary>
    internal int Number { get; set; }

    /// <summary>Where its copies were gathered for the last picture that showed it.</summary>
    internal DrawBatch? Batch { get; set; }

    /// <summary>In all pictures until the next frame.</summary>
    internal abstract Whereabouts Whereabouts { get; }

    /// <summary>What it shows has been made for it, and may be made anew at any time.</summary>
    internal virtual bool HasOwnMesh => false;

    /// <summary>What it shows at this quality.</summary>
    public abstract Mesh? FindMesh();

    protected override void OnEnabled() => Renew();

    /// <summary>It shows another mesh, or has been put elsewhere between two frames.</summary>
    private protected void Renew() => World.Own<Sights>().Forget();
}

/// <summary>Of copies of one model.</summary>
/// <param name="Reach">How far from the middle the furthest stands.</param>
/// <param name="Scale">Of the largest.</param>
internal readonly record struct Whereabouts(Vector3 Middle, float Reach, float Scale);
