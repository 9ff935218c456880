using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Takes the place of an advertisement: covers the game for a few seconds, and then waits to be closed. It can also be closed early, or break off.
/// The game is paused meanwhile, so this class reads the player's input itself.
/// </summary>
public sealed class MockAd : Component
{
    public const float k_seconds = 5;

    // Ignores the second click of a double click that has opened the advertisement.
    private const float k_deafSeconds = 0.6f;

    private const float k_road = 760, k_truck = 110;

    private static readonly Color s_top = Color.Rgb(0x4b2a86), s_bottom = Color.Rgb(0x140a2e);

    private Label m_adType = null!, m_placementName = null!, m_news = null!;
    private Bar m_time = null!;
    private Picture m_truck = null!;
    private Button m_close = null!, m_break = null!;
    private double m_watched;

    /// <summary>The advertisement has been shown to its end, but not been closed yet.</summary>
    public event Action? Watched;

    /// <summary>The advertisement has closed. True if it broke off.</summary>
    public event Action<bool>? Gone;

    public bool IsOver => m_watched >= k_seconds;

    public static MockAd Show(World world, BraskAds.AdType type, string placement)
    {
        var ad = world.Create(nameof(MockAd), Build).Require<MockAd>();
        bool pays = type == BraskAds.AdType.k_rewardedVideo;
        ad.m_adType.Text = pays ? "For a reward" : "Between two screens";
        ad.m_placementName.Text = placement;
        ad.m_news.Text = pays ? "Who closes it now gets nothing for it." : "";
        world.Interlude = ad.Owner;
        return ad;
    }

    protected override void OnFrame()
    {
        bool wasOver = IsOver;
        m_watched += Time.RealDelta;
        if (IsOver && !wasOver)
        {
            m_news.Text = "That was it. Close it with any key.";
            Watched?.Invoke();
        }
        m_time.Show(MathF.Min((float)m_watched / k_seconds, 1));
        m_truck.Box.AnchoredPosition = new Vector2(k_road * m_time.Value - k_truck * 0.8f, 10);
        if (m_watched < k_deafSeconds) return;
        if (IsPressed(m_break, Key.F)) Leave(isBroken: true);
        else if (IsPressed(m_close, Key.Escape, Key.PadB) || IsOver && IsPressed(m_close, Key.Enter, Key.Space, Key.PadA)) Leave(isBroken: false);
    }

    private void Leave(bool isBroken)
    {
        Owner.Destroy();
        Gone?.Invoke(isBroken);
    }

    private bool IsPressed(Button button, params ReadOnlySpan<Key> keys)
    {
        var input = World.Input;
        foreach (var key in keys)
            if (input.WentDown(key)) return true;
        return input.WentDown(Key.MouseLeft) && button.Owner.Require<Box>().AreaInWindow.Contains(input.Pointer);
    }

    private static void Build(SceneObject owner)
    {
        const int AboveAll = 100;
        owner.Add<Canvas>().Order = AboveAll;
        var ad = owner.Add<MockAd>();
        var screen = Interface.New<Picture>("Screen").In(ad).Fill();
        var dusk = screen.Owner.Add<Gradient>();
        dusk.topColor = s_top;
        dusk.bottomColor = s_bottom;
        Kit.Icon("tv").In(screen).At(Corner.Middle, 0, 130, 190, 190);
        Kit.Title("ADVERT", 72, Styles.Shout).In(screen).At(Corner.Middle, 0, -8, 800, 90);
        ad.m_adType = Kit.Title("", 30, name: "Type").In(screen).At(Corner.Middle, 0, -72, 800, 40);
        ad.m_placementName = Kit.Text("", 24, name: "Placement").In(screen).At(Corner.Middle, 0, -110, 800, 32);
        ad.m_time = Kit.Bar("Time", Kit.GreenFill).In(screen).At(Corner.Bottom, 0, 120, k_road, 22).Owner.Require<Bar>();
        ad.m_truck = Kit.Icon("toy-truck", "Truck").In(ad.m_time).At(Corner.BottomLeft, 0, 10, k_truck, k_truck);
        ad.m_news = Kit.Text("", 22, Styles.LightQuiet, "News").In(screen).At(Corner.Bottom, 0, 70, 900, 32);
        ad.m_close = Kit.Button("Close", Styles.Blue, "Close", 28).In(screen).At(Corner.TopRight, 30, 30, 170, 66);
        ad.m_break = Kit.Button("Break off", Styles.Red, "Break off (F)", 24).In(screen).At(Corner.TopLeft, 30, 30, 230, 60);
    }
}
