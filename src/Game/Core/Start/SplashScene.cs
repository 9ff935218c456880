/*
 * Builds the picture that covers the loading: sky, title, a truck and two rows of hills. Build
 * hangs them under a UISplashScreen, which loads the game and at the end fades out and destroys
 * the whole object. The truck keeps its place; RollingBy shifts both rows to the left, the near
 * one faster, so that it seems to drive.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The game's name over rolling hills, with the mascot already on its way.</summary>
internal static class SplashScene
{
    private const int k_aboveAll = 100, k_hills = 5;
    private const float k_hill = 460;

    /// <summary>
    /// The sky has to stay first: static fields are set in the order of the text, and the other two
    /// copy it.
    /// </summary>
    private static readonly PanelStyle
        s_sky = new(0x3d9df0, 0xd9f1fb, 0xd9f1fb, 0, Border: 0, Drop: 0, Blur: 0, Shadow: 0),
        s_far = s_sky with { Top = 0xa9d98a, Bottom = 0x86b83c, Radius = 300 },
        s_near = s_sky with { Top = 0x9ddc55, Bottom = 0x5c9e36, Radius = 340 };

    public static void Build(World world) => world.Create("Splash", splash =>
    {
        splash.Add<Canvas>().Order = k_aboveAll;
        splash.Add<Group>();
        var screen = splash.Add<UISplashScreen>();
        var truck = Kit.Icon("toy-truck", "Truck").At(Corner.Bottom, 0, 118, 250, 250);
        truck.Owner.Add<Animator>().Controller = ScreenMotion.Driving;
        screen.With(
            Kit.Panel("Sky", s_sky).Fill(),
            Hills("Far hills", s_far, height: 250, speed: 60),
            Title("BOBBLE", 150, 96),
            Title("RALLY", 118, 236),
            truck,
            Hills("Near hills", s_near, height: 160, speed: 260));
    });

    private static Label Title(string text, float size, float top) =>
        Kit.Title(text, size, new TextStyle(0xffffff, 0xffd23e, 0xb9440a, Outline: 0.09f, Drop: 0.07f)).At(Corner.Top, 0, top, 900, size * 1.2f);

    private static Box Hills(string name, PanelStyle style, float height, float speed)
    {
        var hills = Interface.New<Box>(name).At(Corner.Bottom, 0, 0, 0, height);
        // The hills sit at -920, -460, 0, 460 and 920. Each is 690 wide, so neighbours overlap by
        // 230 and leave no gap.
        for (int i = 0; i < k_hills; i++)
            Kit.Panel("Hill", style).In(hills).At(Corner.Bottom, (i - k_hills / 2) * k_hill, -height, k_hill * 1.5f, height * 2);
        (hills.Owner.Add<RollingBy>().Speed, hills.Owner.Require<RollingBy>().Width) = (speed, k_hill);
        return hills;
    }

    /// <summary>Moves to the left for ever; after each width everything looks as before.</summary>
    private sealed class RollingBy : Component
    {
        public float Speed { get; set; }
        public float Width { get; set; }

        /// <summary>
        /// Taken from the clock, not added up, so slow frames cause no drift. At speed 260 the way
        /// after 2 seconds is 520, and the remainder by 460 puts the row at -60. Width must not be
        /// 0, or the remainder isn't a number.
        /// </summary>
        protected override void OnAnimate() =>
            Owner.Require<Box>().AnchoredPosition = Owner.Require<Box>().AnchoredPosition with { X = -(float)(Time.RealNow * Speed % Width) };
    }
}
