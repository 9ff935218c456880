using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Lets parts of an open screen appear and disappear. A part that is disappearing can't be pressed any more.</summary>
public static class Appearing
{
    private const float k_in = 0.28f, k_fadeIn = 0.1f, k_out = 0.14f, k_small = 0.7f, k_smaller = 0.9f;

    public static bool IsThere(this Component part) => part.Owner.IsSwitchedOn && part.Owner.Get<Group>() is not { IsInteractable: false };

    public static void Appear(this Component part)
    {
        if (part.IsThere()) return;
        part.Switch(true);
        part.FadeTo(1, k_fadeIn, from: 0).ScaleTo(1, k_in, Ease.BackOut, from: k_small);
    }

    public static void Vanish(this Component part)
    {
        if (!part.Owner.IsSwitchedOn) return;
        if (!part.Owner.IsActive || HasFaded(part)) part.Switch(false);        // it isn't visible, so there is nothing to animate
        else if (part.IsThere()) Leave(part);
    }

    /// <summary>Shows or hides the part without animation, and stops any that is running. For the state in which a screen opens.</summary>
    public static void Switch(this Component part, bool isOn)
    {
        part.Owner.SetActive(false);
        part.Owner.LocalScale = Vector3.One;
        if (part.Owner.Get<Group>() is { } group)
        {
            group.Alpha = 1;
            group.IsInteractable = true;
            group.BlocksPointer = true;
        }
        part.Owner.SetActive(isOn);
    }

    // The screen was closed while the part was disappearing.
    private static bool HasFaded(Component part) => part.Owner.Get<Group>() is { Alpha: <= 0, IsInteractable: false };

    private static void Leave(Component part)
    {
        var group = part.Owner.GetOrAdd<Group>();
        group.IsInteractable = group.BlocksPointer = false;
        part.ScaleTo(k_smaller, k_out, Ease.QuadIn).FadeTo(0, k_out, then: () => part.Switch(false));
    }
}
