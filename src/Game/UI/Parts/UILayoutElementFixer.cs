using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Gives its box this size on its first frame, whatever it was made with.</summary>
public sealed class UILayoutElementFixer : Component
{
    public Vector2 ClampSizeDelta { get; set; }

    protected override void OnStarted() => Owner.Require<Box>().SizeDelta = ClampSizeDelta;
}
