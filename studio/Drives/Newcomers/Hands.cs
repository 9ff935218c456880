/*
 * Turns a player's decisions into key presses in the current world, so a world has to be entered
 * first. Beginner holds the pedals through it, and Newcomer finds and clicks the element that a
 * screen recommends.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>What a player does with the keys.</summary>
internal static class Hands
{
    private const float k_reach = 0.3f, k_click = 0.1f;

    /// <summary>What the game shows as chosen.</summary>
    public static SceneObject? FindAdvice() => EventSystem.Current is { } events ? events.Selected ?? events.FirstSelected : null;

    public static void Hold(Pedal pedal) => Hold((pedal == Pedal.Gas, pedal == Pedal.Brake));

    /// <summary>
    /// Both keys are fed every time, so changing pedals lets go of the other one, and Pedal.None
    /// releases both.
    /// </summary>
    public static void Hold((bool Gas, bool Brake) pedals)
    {
        World.Current.Input.Feed(Key.Right, pedals.Gas);
        World.Current.Input.Feed(Key.Left, pedals.Brake);
    }

    // The way there is tested elsewhere.
    public static IEnumerator Click(SceneObject element)
    {
        GamepadController.SetSelectedElement(element.Require<Selectable>());
        yield return Wait.RealSeconds(k_reach);
        World.Current.Input.Feed(Key.Enter, true);
        yield return Wait.RealSeconds(k_click);
        World.Current.Input.Feed(Key.Enter, false);
        yield return Wait.RealSeconds(k_reach);
    }
}
