/*
 * Runs both prize popups as chains of states, whose clips call the popups' methods at fixed times.
 * Control goes back and forth: a clip calls a method, and where there is a choice, the method sets
 * the trigger that selects the next state. The names of states and triggers are therefore repeated
 * as text in the popups and must match. The clips also fix the order in which prizes are
 * presented, counted and finished.
 */
using Engine;

namespace BobbleRally;

/// <summary>The timelines of both prize popups. Each state leads to the next by itself, without any input.</summary>
internal static class DailyPrizeMotion
{
    /// <summary>
    /// These name the boxes that DailyPrizeLayout builds. Box is different: it is a state and its
    /// trigger, and UIDailyRacePrizes compares the current state with it.
    /// </summary>
    public const string Box = "Box", Amount = "Amount", Bar = "Bar", Vehicle = "Vehicle", Ready = "Ready";

    private const float k_cupLands = 0.45f, k_partsBegin = 0.55f, k_partsApart = 0.18f, k_counted = 1.25f, k_boxOpens = 1.75f;

    /// <summary>
    /// "Next" follows itself when one cup prize comes after another, and follows Box when the box
    /// is opened. In Box the shaking grows from 0.2 to 1 before the clip presses the button at
    /// 1.75, the same path as a press by the player.
    /// </summary>
    public static readonly AnimationController Prizes = new(
        new AnimationState("First", Prize(k_cupLands)),
        new AnimationState("Next", Prize(0.05f)).On("NextPrize"),
        new AnimationState(Box, new AnimationClip().Fade(Amount, 0, 0, from: 0)
            .Fade(Ready, 1, 0.1f, from: 0).Scale(Ready, 1, 0.25f, Ease.BackOut, from: 0.6f)
            .Call<UIDailyRacePrizes>(0.45f, static popup => popup.Shake(0.2f))
            .Call<UIDailyRacePrizes>(0.95f, static popup => popup.Shake(0.55f))
            .Call<UIDailyRacePrizes>(1.4f, static popup => popup.Shake(1))
            .Call<UIDailyRacePrizes>(k_boxOpens, static popup => popup.Press())).On(Box));

    /// <summary>
    /// Tokens are thrown at 0.45, the bar fills at 1.05, and at 2.25 OnBarAnimationEnded chooses
    /// between "Won" and "Kept". Presses count only in the two idle states, so "Won" and "Opened"
    /// play to their end before "Then" leads on. In "Collected" the last part is counted at 0.9,
    /// ahead of the closing at 1.6.
    /// </summary>
    public static readonly AnimationController Tokens = new(
        new AnimationState("Tokens", new AnimationClip()
            .Fade(Amount, 0, 0, from: 0).Fade(Vehicle, 0, 0, from: 0).Fade(Ready, 0, 0, from: 0)
            .Call<UIDailyQuellonReward>(k_cupLands - PrizeStage.k_breath, static popup => popup.HoldBreath())
            .Call<UIDailyQuellonReward>(k_cupLands, static popup => popup.Present())
            .Fade(Amount, 1, 0.1f, from: 0, at: k_cupLands).Scale(Amount, 1, 0.25f, Ease.BackOut, from: 1.6f, at: k_cupLands)
            .Call<UIDailyQuellonReward>(k_cupLands + 0.6f, static popup => popup.OnCoinEnteredIntoBox())
            .Call<UIDailyQuellonReward>(k_cupLands + 1.8f, static popup => popup.OnBarAnimationEnded())),
        new AnimationState("Kept", new AnimationClip().Call<UIDailyQuellonReward>(0.8f, static popup => popup.OnClosePopup())).On("TokensKept"),
        new AnimationState("Won", new AnimationClip()
            .Call<UIDailyQuellonReward>(0, static popup => popup.PutBox())
            .Fade(Amount, 0, 0.12f).Fade(Bar, 0, 0.12f)
            .Fade(Ready, 1, 0.1f, from: 0).Scale(Ready, 1, 0.25f, Ease.BackOut, from: 0.6f).Lasting(0.6f))
            .On("CoinAwarded").Then("QLReward_Idle"),
        new AnimationState("QLReward_Idle", new AnimationClip()
            .Call<UIDailyQuellonReward>(0.1f, static popup => popup.Shake(0.3f))
            .Call<UIDailyQuellonReward>(0.6f, static popup => popup.Shake(0.6f))
            .Call<UIDailyQuellonReward>(1.1f, static popup => popup.Shake(1))
            .Call<UIDailyQuellonReward>(1.5f, static popup => popup.OpenBox())),
        new AnimationState("Opened", new AnimationClip()
            .Call<UIDailyQuellonReward>(0, static popup => popup.Reveal()).Fade(Ready, 0, 0.1f)
            .Fade(Vehicle, 1, 0.1f, from: 0, at: 0.15f).Scale(Vehicle, 1, 0.3f, Ease.BackOut, from: 1.5f, at: 0.15f).Lasting(0.8f))
            .On("CarReward").Then("Reward_Idle"),
        new AnimationState("Reward_Idle", new AnimationClip().Call<UIDailyQuellonReward>(3, static popup => popup.Collect())),
        new AnimationState("Collected", Count<UIDailyQuellonReward>(new AnimationClip(), 0, static popup => popup.OnAddCurrencyPart())
            .Call<UIDailyQuellonReward>(1.6f, static popup => popup.OnClosePopup())).On("CarCollected"));

    /// <summary>
    /// With begin at 0.45, the six parts are counted from 1.0 to 1.9 and OnNextPrize follows at
    /// 3.33. It must come after the last part, because it resets the counting for the next prize.
    /// The breath is held before begin, but not earlier than 0.
    /// </summary>
    private static AnimationClip Prize(float begin) =>
        Count<UIDailyRacePrizes>(new AnimationClip(), begin + k_partsBegin, static popup => popup.OnAddCurrencyPart())
        .Fade(Amount, 0, 0, from: 0).Fade(Ready, 0, 0, from: 0)
        .Call<UIDailyRacePrizes>(MathF.Max(begin - PrizeStage.k_breath, 0), static popup => popup.HoldBreath())
        .Call<UIDailyRacePrizes>(begin, static popup => popup.Present())
        .Fade(Amount, 1, 0.1f, from: 0, at: begin).Scale(Amount, 1, 0.25f, Ease.BackOut, from: 1.6f, at: begin)
        .Call<UIDailyRacePrizes>(begin + k_partsBegin + UIDailyRacePrizes.k_currencyPrizeParts * k_partsApart + k_counted, static popup => popup.OnNextPrize());

    /// <summary>
    /// PartOf gives the remainder to the part with the last index, so with fewer calls than
    /// k_currencyPrizeParts some of the prize would stay uncounted.
    /// </summary>
    private static AnimationClip Count<T>(AnimationClip clip, float begin, Action<T> countPart) where T : class
    {
        for (int part = 0; part < UIDailyRacePrizes.k_currencyPrizeParts; part++) clip.Call(begin + part * k_partsApart, countPart);
        return clip;
    }
}
