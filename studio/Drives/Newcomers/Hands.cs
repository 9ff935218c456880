using System.Collections;
using Engine;

namespace BobbleRally.Studio;

/// <summary>One device, and what a player does with it.</summary>
internal abstract class Hands(World world)
{
    private const float k_reach = 0.3f, k_click = 0.1f;

    public static Hands Of(string device, World world) => device switch
    {
        "mouse" => new Mouse(world),
        "keys" => new Keys(world, Key.Right, Key.Left, Key.Enter),
        "pad" => new Keys(world, Key.PadA, Key.PadX, Key.PadA),
        _ => throw new ArgumentException($"Nobody plays with \"{device}\": say mouse, keys or pad.", nameof(device)),
    };

    protected World World { get; } = world;

    /// <summary>What the game shows as chosen.</summary>
    public virtual SceneObject? FindAdvice(ScreenBase screen) => EventSystem.Current is { } events ? events.Selected ?? events.FirstSelected : null;

    /// <summary>Comes before a press: the mouse has a way to go.</summary>
    public virtual void Reach(SceneObject element) { }

    /// <summary>Whatever the hands have reached, or the game shows as chosen.</summary>
    public abstract void Press(bool isDown);

    public abstract void HoldGas(bool isDown);

    public abstract void HoldBrake(bool isDown);

    public IEnumerator Click(SceneObject element)
    {
        Reach(element);
        yield return Wait.RealSeconds(k_reach);
        Press(true);
        yield return Wait.RealSeconds(k_click);
        Press(false);
        yield return Wait.RealSeconds(k_reach);
    }

    private sealed class Keys(World world, Key gas, Key brake, Key accept) : Hands(world)
    {
        // The way there is tested elsewhere.
        public override void Reach(SceneObject element) => GamepadController.SetSelectedElement(element.Require<Selectable>());

        public override void Press(bool isDown) => World.Input.Feed(accept, isDown);

        public override void HoldGas(bool isDown) => World.Input.Feed(gas, isDown);

        public override void HoldBrake(bool isDown) => World.Input.Feed(brake, isDown);
    }

    private sealed class Mouse(World world) : Hands(world)
    {
        // Where the keys have something to choose first, the eye goes to the way on.
        public override SceneObject? FindAdvice(ScreenBase screen) => screen switch
        {
            UIAgeGateScreen gate => gate.m_playButton.Owner,
            UIChooseAvatarScreen faces => faces.m_confirmButton.Owner,
            UIMapScreen map => map.m_continueButton.Owner,
            _ => Game.GameController?.CurrentSelectable is { IsUsable: true } chosen ? chosen.Owner : base.FindAdvice(screen),
        };

        public override void Reach(SceneObject element)
        {
            var area = element.Require<Box>().AreaInWindow;
            World.Input.FeedPointer(area.Min + area.Size / 2);
        }

        public override void Press(bool isDown) => World.Input.Feed(Key.MouseLeft, isDown);

        public override void HoldGas(bool isDown)
        {
            Reach(World.Find<UIHudScreen>()!.m_gasPedal.Owner);
            Press(isDown);
        }

        public override void HoldBrake(bool isDown)
        {
            Reach(World.Find<UIHudScreen>()!.m_brakePedal.Owner);
            Press(isDown);
        }
    }
}
