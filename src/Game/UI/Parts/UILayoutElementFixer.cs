using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Sets the size of its box in the first frame.</summary>
public sealed class UILayoutElementFixer : Component
{
    public Vector2 ClampSizeDelta { get; set; }

    protected override void OnStarted() => Owner.Require<Box>().SizeDelta = ClampSizeDelta;
}
