/*
 * Builds two popups of the daily race: one that explains the races, in a plain and a supercharged
 * form, and one for a player without lives. Each builder adds the popup to the given object, fills
 * its frame and stores the parts that change in the popup's fields. BuildNoLives leaves the panel
 * with races and prizes to AddDay and the three answers to AddButtons. Clicks go to methods of the
 * popup itself.
 */
using Engine;

namespace BobbleRally;

/// <summary>The popups of the daily race, except those for prizes.</summary>
internal static class DailyPopups
{
    private const float k_width = 620;

    public static void BuildInfo(SceneObject owner, bool isSupercharged)
    {
        var popup = owner.AddPopup<UIDailyChallengeInfoPopup>(k_width, 500, out var frame);
        frame.Poster(isSupercharged ? "bolt" : "trophy");
        popup.BodyText = frame.AddBody(above: 166);
        popup.m_races = DailyParts.Vehicles();
        // Stands just above the row with the timer, which ends at Foot + 4 + 52 = Foot + 56, so 4
        // units are left between them.
        Kit.Line(DailyParts.k_vehicleGap, popup.m_races).In(frame.Content).At(Corner.Bottom, 0, ScreenBuilding.Foot + 60, frame.Room, DailyParts.k_vehicleHeight);
        var timer = Kit.Panel("Timer", Styles.Glass with { Radius = 22 }).Size(180, 44);
        // These are plain pictures that nobody keeps, unlike those of DailyParts.Hearts, as they
        // only tell how many lives there are. Without them the line below holds just the timer, in
        // the middle.
        Component[] hearts = isSupercharged ? [.. Enumerable.Range(0, DailyParts.k_mostHearts).Select(static _ => Kit.Icon("heart").Size(52, 52))] : [];
        Kit.Line(24, [.. hearts, timer]).In(frame.Content).At(Corner.Bottom, 6, ScreenBuilding.Foot + 4, frame.Room, 52);
        Kit.Icon("hourglass").In(timer).At(Corner.Left, -10, 0, 54, 54);
        popup.m_timerText = Kit.Title("", 27, Styles.Display, "Left").In(timer).At(Corner.Right, 12, 0, 130, 36);
        frame.AddAnswer(popup, popup.OnConfirmButtonClicked);
    }

    public static void BuildNoLives(SceneObject owner)
    {
        var popup = owner.AddPopup<UIDailyChallengeNoLivesPopup>(k_width, 540, out var frame);
        frame.Poster("broken");
        popup.m_lifes = DailyParts.Hearts(Interface.New<Box>("Lives").In(frame.Content).At(Corner.Top, 0, 42, 300, 64), 62, Color.Rgb(0xe5566c));
        popup.BodyText = Kit.Text("", 32, Styles.Dark, "Body").In(frame.Content).At(Corner.Top, 0, 106, frame.Room - 60, 50);
        // Belongs to the window and not to its content, and the negative offset lifts it over the
        // upper edge.
        popup.m_premiumCurrencyText = Kit.Counter("Gems", "gem").In(frame.Window).At(Corner.TopRight, 24, -56, 170, 44);
        AddDay(popup, frame);
        AddButtons(popup, frame);
    }

    /// <summary>What the player could lose: the races of the day, and the prizes behind them.</summary>
    private static void AddDay(UIDailyChallengeNoLivesPopup popup, Frame frame)
    {
        // The height of 182 is nearly used up: the caption's row takes 8 + 64 = 72 from the top
        // and the vehicles 10 + 96 = 106 from the bottom, which leaves 4.
        popup.m_day = Kit.Panel("Day", Styles.Note).In(frame.Content).At(Corner.Bottom, 0, ScreenBuilding.Foot, frame.Room - 24, 182);
        popup.m_challenges = DailyParts.Vehicles();
        Kit.Line(DailyParts.k_vehicleGap, popup.m_challenges).In(popup.m_day).At(Corner.Bottom, 0, 10, frame.Room, DailyParts.k_vehicleHeight);
        popup.m_rewards = [.. Enumerable.Range(0, DailyChallengeManager.k_maxRewards).Select(static _ => DailyParts.Reward(hasKind: false))];
        var caption = Kit.Text("DAILY_AT_STAKE", 28, Styles.Dark, "Caption").Size(0, 40);
        caption.FitsText = true;
        Kit.Line(18, [caption, .. popup.m_rewards]).In(popup.m_day).At(Corner.Top, 0, 8, frame.Room - 40, 64);
    }

    private static void AddButtons(UIDailyChallengeNoLivesPopup popup, Frame frame)
    {
        popup.m_cancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 28).Size(150, 76);
        popup.m_cancelButtonText = popup.m_cancelButton.Owner.Require<ButtonLook>().Caption!;
        popup.m_watchAdButton = Kit.Button("Watch", Styles.Purple, "~+1", 34, "tv", 44).Size(186, 76);
        // The caption's parent is the box that holds the button's content, so the heart joins the
        // same row, after the caption.
        Kit.Icon("heart").Size(40, 40).In(popup.m_watchAdButton.Owner.Require<ButtonLook>().Caption!.Owner.Parent!.Require<Box>());
        popup.m_continueButton = Kit.Button("Refill", GarageLayout.UnlockStyle with { Radius = 28 }, "0", 36, "gem", 40).Size(200, 76);
        var look = popup.m_continueButton.Owner.Require<ButtonLook>();
        popup.m_refillLivesCostText = look.Caption!;
        popup.m_refillLivesText = Kit.Title("", 36, Styles.Display, "Lives").Size(0, 44);
        popup.m_refillLivesText.FitsText = true;
        var content = look.Caption!.Owner.Parent!.Require<Box>();
        // The number of lives goes to the front and the heart right behind it, so the button reads
        // as lives first and then their price in gems. The order of the two calls matters: a heart
        // put at 1 first would be pushed to 2 by the number.
        popup.m_refillLivesText.In(content).Owner.SetSiblingIndex(0);
        Kit.Icon("heart").Size(40, 40).In(content).Owner.SetSiblingIndex(1);
        // Buttons and gaps take 150 + 186 + 200 + 2 * 34 = 604 of the popup's width of 620, so a
        // wider button needs a narrower neighbour or gap.
        Kit.Line(34, popup.m_cancelButton, popup.m_watchAdButton, popup.m_continueButton).In(frame.Content).At(Corner.Bottom, 0, 24, frame.Room, 76);
        popup.m_cancelButton.Clicked += popup.OnCancelButtonClicked;
        popup.m_watchAdButton.Clicked += popup.OnWatchAdForLife;
        popup.m_continueButton.Clicked += popup.OnConfirmButtonClicked;
    }
}
