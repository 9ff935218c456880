using System.Globalization;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Different ways to play are on the left, the next race is in the lower right corner, and the middle is free for the vehicle.</summary>
internal static class HomeLayout
{
    private const float k_margin = 26, k_tile = 116;

    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        "Tiles", ("Logo", new(0, 260)), ("Player", new(-260, 0)), ("Purse", new(0, 110)), ("Map", new(-220, 0)), ("Race", new(0, -260)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIHomeScreen>(s_motion);
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.Quit;
        owner.Add<Breeze>();
        screen.With(Logo(screen), Player(screen), Purse(screen), Tiles(screen), Map(screen), Promotion(screen), Race(screen));
    }

    /// <summary>In the sky between the mascot's ears and the audience.</summary>
    private static Picture Logo(UIHomeScreen screen)
    {
        screen.Logo = Interface.New<Picture>("Logo").At(Corner.Top, 42, 8, 400, 242);
        screen.Logo.IsHitTarget = false;
        screen.Logo.Owner.Add<Animator>().Controller = ScreenMotion.Swaying;
        return screen.Logo;
    }

    private static Box Player(UIHomeScreen screen)
    {
        var player = Interface.New<Box>("Player").At(Corner.TopLeft, 22, 18, 300, 62);
        screen.FaceButton = Kit.IconButton("Avatar", Styles.Yellow with { Edge = 0xffffff }, "face-mascot", 50).In(player).At(Corner.Left, 0, 0, 66, 62);
        screen.FaceButton.Owner.FindBelow<Picture>()!.Owner.Add<PlayerFace>();
        screen.FaceButton.Clicked += screen.OnFaceClicked;
        screen.Stars = Kit.Counter("Stars", "star", 46).In(player).At(Corner.Left, 84, 0, 164, 46);
        screen.Stars.Format = static stars => string.Create(CultureInfo.InvariantCulture, $"{stars} / {Game.SetLibrary.TotalStarCount}");
        return player;
    }

    private static Stack Purse(UIHomeScreen screen)
    {
        screen.Premium = TopBarLayout.Gems(screen.OnStoreClicked);
        screen.OptionsButton = Kit.IconButton("Options", Styles.Blue, "gear").Size(66, 62);
        screen.OptionsButton.Clicked += screen.OnSettingsClicked;
        screen.AchievementsButton = Kit.IconButton("Achievements", Styles.Blue, "medal").Size(66, 62);
        screen.AchievementsButton.Clicked += screen.OnGPGSClicked;
        screen.SoundButton = Kit.IconButton("Sound", Styles.Blue, "speaker").Size(66, 62);
        screen.SoundIcon = screen.SoundButton.Owner.FindBelow<Picture>()!;
        screen.SoundButton.Clicked += screen.OnSoundClicked;
        var purse = Kit.Line(24, screen.Premium, screen.AchievementsButton, screen.SoundButton, screen.OptionsButton)
            .At(Corner.TopRight, k_margin, 18, 600, 62);
        purse.Owner.Name = "Purse";
        purse.Align = Align.End;
        return purse;
    }

    private static Stack Tiles(UIHomeScreen screen)
    {
        screen.DailyButton = Tile("Daily", Styles.Red, "calendar", "HOME_DAILY", screen.OnDailyChallengeClicked);
        screen.DailyButton.Owner.Add<UIDailyChallengeButton>();
        screen.DailyTimer = Kit.Panel("Timer", Styles.Glass with { Radius = 12 }).In(screen.DailyButton).At(Corner.Bottom, 0, -25, 114, 28);
        screen.DailyBadge = Kit.Badge(0).In(screen.DailyButton);
        screen.DailyWon = Kit.Tag("Won", "trophy").In(screen.DailyButton).At(Corner.Top, 0, -12, 0, 30);
        screen.DailyWon.Text = "HOME_DAILY_WON";
        screen.DailyPointer = Interface.New<Box>("Daily pointer").In(screen.DailyButton).At(Corner.Right, -118, 0, 104, 104);
        screen.DailyPointer.Owner.LocalRotation = Pose.Turn(-90);
        Kit.Icon("pointer", "Pointer").In(screen.DailyPointer).Fill().Owner.Add<Animator>().Controller = ScreenMotion.Pointing;
        screen.DailyCountdown = new Countdown(Kit.Title("", Styles.SmallTitle, Styles.Display, "Left").In(screen.DailyTimer).Fill(3));
        screen.VersusButton = Tile("Versus", Styles.Purple, "swords", "HOME_VERSUS", screen.OnPVPClicked);
        screen.VersusButton.Owner.Add<UIMultiplayerButton>();
        screen.VersusBadge = Kit.Badge(0).In(screen.VersusButton);
        screen.CollectionButton = Tile("Vehicles", Styles.Blue, "car", "HOME_VEHICLES", screen.OnCollectionClicked);
        OfferSign.AddTo(screen.CollectionButton, Corner.Bottom, 0, -27, static () => null);
        var tiles = Kit.Column(34, screen.DailyButton, screen.VersusButton, screen.CollectionButton).At(Corner.TopLeft, k_margin, 116, k_tile, 430);
        tiles.Owner.Name = "Tiles";
        return tiles;
    }

    private static Button Map(UIHomeScreen screen)
    {
        var style = Styles.Green with { Radius = 30, Lip = 9, Border = 4 };
        screen.MapButton = Kit.Button("Map", style, "HOME_MAP", 38, "map", 56).WithLock().At(Corner.BottomLeft, k_margin, 30, 204, 88);
        screen.MapButton.Clicked += screen.OnCampaignClicked;
        return screen.MapButton;
    }

    // Slightly tilted like a photo on a wall, as it belongs to another game.
    private static Button Promotion(UIHomeScreen screen)
    {
        var photo = screen.m_xpromoButton = Kit.Photo("Promotion", 6, out var picture).At(Corner.TopRight, 34, 108, 172, 102);
        photo.Owner.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -0.05f);
        screen.m_xpromoPlayer = photo.Owner.Add<BraskMediaPlayer>();
        screen.m_xpromoPlayer.RenderTarget = picture;
        screen.m_xpromoButtonNewRegion = Kit.Panel("New", Styles.BadgeRed).In(photo).At(Corner.TopLeft, -16, -12, 62, 32);
        Kit.Title("PROMO_NEW", Styles.SmallTitle, Styles.Light).In(screen.m_xpromoButtonNewRegion).Fill(3);
        photo.Clicked += screen.OnPromotionClicked;
        return photo;
    }

    private static Box Race(UIHomeScreen screen)
    {
        var race = Interface.New<Box>("Race").At(Corner.BottomRight, 36, 30, 424, 250);
        screen.PlayInfo = Info(screen).In(race).At(Corner.Bottom, 0, 116, 384, 122);
        screen.PlayButton = Kit.MainButton("Play", "HOME_PLAY", 88, sign: Sign.Play).In(race).At(Corner.Bottom, 0, 0, 424, 142);
        screen.PlayButton.Clicked += screen.OnQuickPlayClicked;
        screen.Pointer = Kit.Icon("pointer", "Pointer").In(race).At(Corner.Bottom, 0, 138, 104, 104);
        screen.Pointer.Owner.Add<Animator>().Controller = ScreenMotion.Pointing;
        return race;
    }

    private static Panel Info(UIHomeScreen screen)
    {
        var info = Kit.Panel("Stage", Styles.Glass with { Radius = 30, Alpha = 0.92f });
        screen.SetPicture = Kit.Icon("tree", "Set").In(info).At(Corner.TopLeft, 12, 18, 50, 58);
        screen.SetNameText = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "World").In(info).At(Corner.TopLeft, 64, 11, 170, 24);
        screen.LevelNameText = Kit.Title("", 34, name: "Name").In(info).At(Corner.TopLeft, 62, 36, 174, 42);
        screen.SetNameText.Align = Align.Start;
        screen.LevelNameText.Align = Align.Start;
        screen.LevelStars = Kit.Stars("Stars", 34).In(info).At(Corner.TopRight, 30, 22, 108, 50);
        screen.NextWorld = Kit.Tag("Next world", "lock").In(info).At(Corner.TopRight, 0, -20, 0, 30);
        return info;
    }

    private static Button Tile(string name, PanelStyle style, string icon, string text, Action act)
    {
        var tile = Kit.Tile(name, style, icon, text).Size(k_tile, 112).WithLock();
        tile.Clicked += act;
        return tile;
    }
}
