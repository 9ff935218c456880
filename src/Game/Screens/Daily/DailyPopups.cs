using Engine;

namespace BobbleRally;

/// <summary>The popups of the daily race, except those for prizes.</summary>
internal static class DailyPopups
{
    private const float k_width = 544;

    public static void BuildInfo(SceneObject owner, string icon)
    {
        var popup = owner.AddPopup<UIDailyChallengeInfoPopup>(k_width, 490, out var frame);
        popup.TitleText = frame.Title;
        frame.Poster(icon);
        popup.BodyText = frame.AddBody(above: 56);
        var timer = Kit.Panel("Timer", Styles.Glass with { Radius = 22 }).In(frame.Content).At(Corner.Bottom, 6, ScreenBuilding.Foot + 4, 180, 44);
        Kit.Icon("hourglass").In(timer).At(Corner.Left, -10, 0, 54, 54);
        popup.m_timerText = Kit.Title("", 27, Styles.Display, "Left").In(timer).At(Corner.Right, 12, 0, 130, 36);
        frame.AddAnswer(popup, popup.OnConfirmButtonClicked);
    }

    public static void BuildNoLives(SceneObject owner)
    {
        var popup = owner.AddPopup<UIDailyChallengeNoLivesPopup>(k_width, 470, out var frame);
        frame.Poster("broken");
        popup.TitleText = frame.Title;
        popup.m_lifes = DailyParts.Hearts(Kit.Panel("Lives", Styles.Note with { Radius = 44 }).In(frame.Content).At(Corner.Top, 0, 50, 300, 88), 72);
        popup.BodyText = Kit.Text("", 32, Styles.Dark, "Body").In(frame.Content).At(Corner.Top, 0, 140, frame.Room - 60, 82);
        AddDay(popup, frame);
        AddButtons(popup, frame);
    }

    /// <summary>Below the window, what the player could lose: the races won so far, and the prizes.</summary>
    private static void AddDay(UIDailyChallengeNoLivesPopup popup, Frame frame)
    {
        var day = popup.m_day = Kit.Panel("Day", Styles.Glass with { Radius = 28 }).In(frame.Window).At(Corner.Bottom, 0, -156, frame.Window.Box.SizeDelta.X, 138);
        popup.m_challenges = new UIDailyChallengeRace[DailyChallengeManager.k_maxChallengesPerSet];
        var races = Kit.Line(4).In(day).At(Corner.Top, 0, 12, k_width + Poster.Width, 42);
        for (int i = 0; i < popup.m_challenges.Length; i++)
        {
            var plate = popup.m_challenges[i] = DailyParts.Plate().In(races);
            plate.m_nextSize = 1;       // there is no room for a larger one in this row
        }
        popup.m_rewards = DailyParts.Rewards(
            Kit.Panel("Rewards", Styles.Glass with { Alpha = 0, Border = 0, Shadow = 0 }).In(day).At(Corner.Bottom, 0, 4, 400, 74));
        popup.m_premiumCurrencyText = Kit.Counter("Gems", "gem").In(day).At(Corner.BottomRight, 18, 20, 170, 44);
    }

    private static void AddButtons(UIDailyChallengeNoLivesPopup popup, Frame frame)
    {
        popup.m_cancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 28).In(frame.Content).At(Corner.Bottom, 0, 20, 260, 62);
        popup.m_cancelButtonText = popup.m_cancelButton.Owner.Require<ButtonLook>().Caption!;
        popup.m_watchAdButton = Kit.Button("Watch", Styles.Purple, "~+1", 36, "tv", 50).Size(230, 84);
        Kit.Icon("heart").Size(46, 46).In(popup.m_watchAdButton.Owner.Require<ButtonLook>().Caption!.Owner.Parent!.Require<Box>());
        popup.m_continueButton = Kit.Button("Refill", GarageLayout.UnlockStyle with { Radius = 28 }, "0", 36, "gem", 46).Size(270, 84);
        var look = popup.m_continueButton.Owner.Require<ButtonLook>();
        popup.m_refillLivesCostText = look.Caption!;
        popup.m_refillLivesText = Kit.Title("", 36, Styles.Display, "Lives").Size(0, 44);
        popup.m_refillLivesText.FitsText = true;
        var content = look.Caption!.Owner.Parent!.Require<Box>();
        popup.m_refillLivesText.In(content).Owner.SetSiblingIndex(0);
        Kit.Icon("heart").Size(46, 46).In(content).Owner.SetSiblingIndex(1);
        Kit.Line(20, popup.m_watchAdButton, popup.m_continueButton).In(frame.Content).At(Corner.Bottom, 0, 96, frame.Room, 84);
        popup.m_cancelButton.Clicked += popup.OnCancelButtonClicked;
        popup.m_watchAdButton.Clicked += popup.OnWatchAdForLife;
        popup.m_continueButton.Clicked += popup.OnConfirmButtonClicked;
    }
}
