using System.Numerics;

namespace Engine;

/// <summary>What stands in the world and may be in a picture.</summary>
public abstract class Visible : Component
{
    /// <summary>Where its copies were gathered for the last picture that showed it.</summary>
    internal DrawBatch? Batch { get; set; }

    /// <summary>What it shows has been made for it, and may be made anew at any time.</summary>
    internal virtual bool HasOwnMesh => false;

    /// <summary>Around all that it shows in pictures until the next frame.</summary>
    internal abstract Ball BallAround(Mesh mesh);

    /// <summary>What it shows at this quality.</summary>
    public abstract Mesh? FindMesh();

    protected override void OnEnabled() => Renew();

    protected override void OnDisabled() => Renew();

    /// <summary>It shows another mesh, or has been put elsewhere between two frames.</summary>
    private protected void Renew() => World.Own<Sights>().Move(this);
}

internal readonly record struct Ball(Vector3 Middle, float Radius);
