using Engine;

namespace BobbleRally;

/// <summary>The game's name over rolling hills, with a truck already on its way.</summary>
internal static class SplashScene
{
    private const int k_aboveAll = 100, k_pieces = 5;
    private const float k_piece = 460;

    private static readonly PanelStyle
        s_sky = new(0x3d9df0, 0xd9f1fb, 0xd9f1fb, 0, Border: 0, Drop: 0, Blur: 0, Shadow: 0),
        s_far = s_sky with { Top = 0xb5dfa0, Bottom = 0x8cc46a, Radius = 330 },
        s_near = s_sky with { Top = 0x9ddc55, Bottom = 0x5c9e36, Edge = 0xc4f07a, Border = 7, Radius = 380 },
        s_road = s_sky with { Top = 0xd9a873, Bottom = 0xb27a48 },
        s_border = s_sky with { Top = 0xf0c795, Bottom = 0xe0b07c },
        s_pebble = s_sky with { Top = 0xc08b57, Bottom = 0x9a6a3e, Radius = 12 },
        s_shade = s_sky with { Top = 0x5a3418, Bottom = 0x5a3418, Radius = 22, Alpha = 0.4f },
        s_cloud = s_sky with { Top = 0xffffff, Bottom = 0xffffff, Radius = 40 };

    public static void Build(World world) => world.Create("Splash", splash =>
    {
        splash.Add<Canvas>().Order = k_aboveAll;
        splash.Add<Group>();
        var truck = Kit.Icon("toy-driver", "Truck").At(Corner.Bottom, -290, 34, 440, 440);
        truck.Owner.Add<Animator>().Controller = ScreenMotion.Driving;
        var logo = Interface.New<Picture>("Logo").At(Corner.Top, 0, 56, 528, 320);
        logo.Sprite = world.Resources.Find<Sprite>("pictures/logo", keeps: false);
        splash.Add<UISplashScreen>().With(
            Kit.Panel("Sky", s_sky).Fill(),
            Rolling("Clouds", 22, 560, Cloud),
            Rolling("Far hills", 50, 0, FarHill),
            logo,
            Rolling("Near hills", 130, 0, NearHill),
            Rolling("Road", 420, 0, Road),
            Kit.Panel("Shade", s_shade).At(Corner.Bottom, -290, 46, 390, 40),
            truck);
    });

    /// <summary>Equal pieces side by side that roll to the left for ever.</summary>
    private static Box Rolling(string name, float speed, float height, Func<int, Component> make)
    {
        var strip = Interface.New<Box>(name).At(Corner.Bottom, 0, height, 0, 0);
        for (int i = 0; i < k_pieces; i++)
        {
            var piece = Interface.New<Box>("Piece").In(strip).At(Corner.Middle, (i - k_pieces / 2) * k_piece, 0, 0, 0);
            make(i).In(piece);
        }
        strip.Owner.Add<RollingBy>().Speed = speed;
        return strip;
    }

    private static Panel Cloud(int place)
    {
        var cloud = Kit.Panel("Cloud", s_cloud).At(Corner.Middle, 0, 0, 190, 62);
        Kit.Panel("Puff", s_cloud with { Radius = 52 }).In(cloud).At(Corner.Bottom, -16, 14, 104, 96);
        return cloud;
    }

    private static Panel FarHill(int place) => Kit.Panel("Hill", s_far).At(Corner.Middle, 0, 0, k_piece * 1.6f, 560);

    private static Panel NearHill(int place)
    {
        var hill = Kit.Panel("Hill", s_near).At(Corner.Middle, 0, -100, k_piece * 1.7f, 600);
        Kit.Icon("tree", "Tree").In(hill).At(Corner.Top, -150, -96, 150, 150);
        Kit.Icon("tree", "Tree").In(hill).At(Corner.Top, 130, -70, 104, 104);
        return hill;
    }

    private static Panel Road(int place)
    {
        var road = Kit.Panel("Road", s_road).At(Corner.Middle, 0, 0, k_piece + 1, 240);
        Kit.Panel("Border", s_border).In(road).At(Corner.Top, 0, 0, k_piece + 1, 9);
        Kit.Panel("Pebble", s_pebble).In(road).At(Corner.Top, -140, 46, 54, 18);
        Kit.Panel("Pebble", s_pebble).In(road).At(Corner.Top, 30, 88, 76, 22);
        Kit.Panel("Pebble", s_pebble).In(road).At(Corner.Top, 176, 32, 30, 13);
        return road;
    }

    private sealed class RollingBy : Component
    {
        public float Speed { get; set; }

        protected override void OnAnimate()
        {
            var box = Owner.Require<Box>();
            box.AnchoredPosition = box.AnchoredPosition with { X = -(float)(Time.RealNow * Speed % k_piece) };
        }
    }
}
