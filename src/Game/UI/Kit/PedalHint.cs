using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A hand that points at a pedal or is lifted from it, with a few words.</summary>
public sealed class PedalHint : Component
{
    public const float Height = 52;

    public Label Text { get; internal set; } = null!;

    internal Box Hand { get; set; } = null!;

    /// <summary>How the hand is turned when it points at the pedal.</summary>
    internal Quaternion Towards { get; set; }

    /// <param name="isAway">The pedal is to be released.</param>
    public void Say(string text, bool isAway = false)
    {
        Text.Text = text;
        Hand.Owner.LocalRotation = isAway ? Pose.Turn(180) : Towards;
    }
}
