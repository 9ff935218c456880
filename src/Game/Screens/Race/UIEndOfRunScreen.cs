using Engine;

namespace BobbleRally;

/// <summary>How the run ended, how far and how fast it went, and another one.</summary>
public sealed class UIEndOfRunScreen : ScreenBase
{
    private static readonly AnimationController s_motion = ScreenMotion.Screen(null, ("Result", new(0, 500)), ("Again", new(0, -220)));

    private Label m_title = null!, m_distance = null!, m_time = null!, m_best = null!;
    private Counter m_coins = null!;
    private StarRow m_stars = null!;

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIEndOfRunScreen>(s_motion);
        var result = Kit.Window("Result").In(screen).At(Corner.Middle, 0, 40, 620, 400);
        screen.m_title = Kit.Title("", 46).In(result).At(Corner.Top, 0, 26, 580, 56);
        screen.m_stars = Kit.Stars("Stars", 84).In(result).At(Corner.Top, 0, 96, 300, 100);
        screen.m_distance = Kit.Title("", 54, Styles.Display, "Distance").In(result).At(Corner.Left, 40, -20, 260, 64);
        screen.m_time = Kit.Title("", 40, Styles.Display, "Time").In(result).At(Corner.Right, 40, -20, 260, 64);
        screen.m_best = Kit.Text("", 24, name: "Best").In(result).At(Corner.BottomLeft, 40, 40, 300, 40);
        screen.m_coins = Kit.Counter("Coins", "coin").In(result).At(Corner.BottomRight, 40, 40, 170, 44);
        var again = Kit.MainButton("Again", "RACE_AGAIN", sign: Sign.Forward).In(screen).At(Corner.Bottom, 0, 30, 420, 110);
        again.Clicked += Restart;
        Kit.IconButton("Home", Styles.Blue, "house").In(screen).At(Corner.TopLeft, 22, 18, 70, 62).Clicked += GoHome;
        screen.FirstSelectedUIObject = again;
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        if (Game.Level is not { StageInfo: { } stage } level || Game.Player.Truck is not { } truck) return;
        var run = RunRecords.Save(level, stage, truck);
        m_title.Text = BraskCore.LocaliseFormat(TitleOf((Player.CauseOfDeath)parameter), truck.LocalisedName);
        m_distance.Text = $"{run.Distance} m";
        m_time.Text = Kit.Time(run.Time);
        m_best.Text = run.IsStageRecord ? BraskCore.Localise("RESULT_NEW_BEST") : BraskCore.LocaliseFormat("RESULT_BEST", stage.BestDistance);
        m_coins.Show(0);
        m_coins.Value = level.NormalCurrencyCollected;
        m_stars.Show(stage.NumStars);
        EventRouter.Global.RouteEvent(run.HasFinished ? AudioEventCode.RaceWon : AudioEventCode.RaceLost);
    }

    public override bool OnBackButton()
    {
        GoHome();
        return true;
    }

    private static string TitleOf(Player.CauseOfDeath cause) => cause switch
    {
        Player.CauseOfDeath.Mascot => "RESULT_LOST_MASCOT",
        Player.CauseOfDeath.NoFuel => "RESULT_OUT_OF_FUEL",
        Player.CauseOfDeath.Fell => "RESULT_FELL_OUT",
        Player.CauseOfDeath.Exploded => "RESULT_EXPLODED",
        _ => "RESULT_COURSE_COMPLETE",
    };

    // A finished stage is followed by the next one.
    private static void GoHome()
    {
        if (Game.Level is { StageInfo: { IsCompleted: true } stage }) Game.Player.NextLevelInfo = Game.SetLibrary.GetNextStage(stage);
        Game.Level?.Reset();
        Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
    }

    private static void Restart()
    {
        Game.Level?.Reset();
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
    }
}
