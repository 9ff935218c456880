/*
 * Builds two state machines, one for a stunt chest and one for a gift, from a shared set of clips.
 * A box arrives, idles until a press or the idle clip itself calls OpenBox, opens on a trigger,
 * and then waits for another trigger to collect the prize and leave. The clips fade and move parts
 * of the popup by name and call back into it through IPrizeShow; the popup steers them in turn by
 * setting triggers. Only the gift can loop, through Gift_Next to another box.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The timelines for opening a chest or a gift, from the falling box to the last collected coin.</summary>
internal static class PrizeMotion
{
    public const string Amounts = "Amounts", Source = "Source", Continue = "Continue", Offers = "Offers", Purse = "Purse", Finger = "Finger";

    /// <summary>
    /// All in seconds. k_revealed is 0.25 + 0.9 = 1.15, counted from the start of Opening.
    /// </summary>
    private const float k_arrival = 0.95f, k_patience = 1.2f, k_revealed = PrizeStage.k_breath + 0.9f, k_collecting = 1;

    /// <summary>
    /// States and triggers are matched as text, so the popup's IdleState and its SetTrigger calls
    /// must use exactly these words.
    /// </summary>
    public static readonly AnimationController Chest = new(
        new AnimationState("Stunt_Intro", Arriving()).Then("Stunt_Idle"),
        new AnimationState("Stunt_Idle", Waiting()),
        new AnimationState("Stunt_Cash", Opening()).On("CashReward"),
        new AnimationState("Stunt_Premium", Opening()).On("PremiumReward"),
        new AnimationState("Stunt_CashCollected", Leaving()).On("CashCollected"),
        new AnimationState("Stunt_PremiumCollected", Leaving()).On("PremiumCollected"));

    /// <summary>
    /// ShowNextBox runs at second 1, where Collecting ends, so the old box stays until its prize
    /// has had time to fly. Gift_Intro2 then hides the purse again.
    /// </summary>
    public static readonly AnimationController Gift = new(
        new AnimationState("Gift_Intro", Arriving()).Then("Gift_Idle"),
        new AnimationState("Gift_Idle", Waiting()),
        new AnimationState("Gift_Reward", Opening()).On("RewardClaimed"),
        new AnimationState("Gift_Next", Collecting().Call<UIGiftPopup>(k_collecting, static popup => popup.ShowNextBox())).On("NextBox").Then("Gift_Intro2"),
        new AnimationState("Gift_Intro2", Arriving()).Then("Gift_Idle"),
        new AnimationState("Gift_Outro", Leaving()).On("Outro"));

    // Only the box is visible, and shakes harder and harder.
    private static AnimationClip Arriving() => new AnimationClip()
        .Fade(Amounts, 0, 0, from: 0).Fade(Source, 0, 0, from: 0).Fade(Continue, 0, 0, from: 0).Fade(Offers, 0, 0, from: 0).Fade(Purse, 0, 0, from: 0)
        .Fade(Finger, 0, 0, from: 0)
        .Call<IPrizeShow>(0.4f, static show => show.Shake(0.2f))
        .Call<IPrizeShow>(0.6f, static show => show.Shake(0.55f))
        .Call<IPrizeShow>(0.8f, static show => show.Shake(1)).Lasting(k_arrival);

    // The box opens by itself, but who presses it now needn't wait.
    private static AnimationClip Waiting() => new AnimationClip()
        .Fade(Finger, 1, 0.1f, from: 0)
        .Call<IPrizeShow>(0.7f, static show => show.Shake(0.6f))
        .Call<IPrizeShow>(k_patience, static show => show.OpenBox());

    /// <summary>
    /// The prize bursts out at 0.25 s, the amounts follow at 0.33 and the source at 0.45. The main
    /// button starts to appear at 0.95 but accepts presses only from 1.15.
    /// </summary>
    private static AnimationClip Opening() => new AnimationClip()
        .Fade(Finger, 0, 0.1f)
        .Call<IPrizeShow>(0, static show => show.HoldBreath())
        .Call<IPrizeShow>(PrizeStage.k_breath, static show => show.Reveal())
        .Fade(Amounts, 1, 0.08f, from: 0, at: PrizeStage.k_breath + 0.08f).Scale(Amounts, 1, 0.25f, Ease.BackOut, from: 1.6f, at: PrizeStage.k_breath + 0.08f)
        .Fade(Source, 1, 0.15f, from: 0, at: PrizeStage.k_breath + 0.2f)
        .Fade(Continue, 1, 0.1f, from: 0, at: k_revealed - 0.2f).Scale(Continue, 1, 0.28f, Ease.BackOut, from: 0.6f, at: k_revealed - 0.2f)
        .Fade(Offers, 1, 0.2f, from: 0, at: k_revealed).Move(Offers, Vector2.Zero, 0.25f, Ease.CubicOut, from: new(0, -90), at: k_revealed)
        .Call<IPrizeShow>(k_revealed, static show => show.EnableContinueButton(true));

    /// <summary>
    /// Lasts a full second although its fades end after 0.12, which leaves time for the flight to
    /// the purse.
    /// </summary>
    private static AnimationClip Collecting() => new AnimationClip()
        .Call<IPrizeShow>(0, static show => show.Collect())
        .Fade(Continue, 0, 0.12f).Fade(Offers, 0, 0.12f).Fade(Amounts, 0, 0.12f).Fade(Source, 0, 0.12f).Fade(Purse, 1, 0.1f, from: 0).Lasting(k_collecting);

    /// <summary>
    /// Leave comes at second 1, once that time is over.
    /// </summary>
    private static AnimationClip Leaving() => Collecting().Call<IPrizeShow>(k_collecting, static show => show.Leave());
}
