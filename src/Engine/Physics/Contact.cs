using System.Numerics;

namespace Engine;

/// <summary>
/// Two colliders that touch, seen from one of them. The velocities are those at the point before the step, when the contact hadn't
/// stopped anything yet.
/// </summary>
public readonly record struct Contact(Collider Own, Collider Other)
{
    /// <summary>Not touching in the step before, with any part of either collider.</summary>
    public bool IsNew { get; init; }

    public Vector2 Point { get; init; }

    /// <summary>The other end of a flat contact.</summary>
    public Vector2? SecondPoint { get; init; }

    /// <summary>Away from the other one: up for a wheel on the ground.</summary>
    public Vector2 Normal { get; init; }

    public Vector2 OwnVelocity { get; init; }
    public Vector2 OtherVelocity { get; init; }

    public Vector2 RelativeVelocity => OwnVelocity - OtherVelocity;

    /// <summary>How the surface slides over the other one.</summary>
    public Vector2 Slip => RelativeVelocity - Normal * Vector2.Dot(Normal, RelativeVelocity);

    internal Contact FromOtherSide => this with
    {
        Own = Other, Other = Own, Normal = -Normal, OwnVelocity = OtherVelocity, OtherVelocity = OwnVelocity,
    };
}

/// <summary>A trigger and something within it, seen from one of them.</summary>
public readonly record struct Overlap(Collider Own, Collider Other, bool IsNew)
{
    internal Overlap FromOtherSide => new(Other, Own, IsNew);
}
