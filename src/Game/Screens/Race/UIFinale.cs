using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The player has finished the last stage of the game, or won the last star. A cup lands, all the player's vehicles gather around it one after the
/// other, and on the great chord the mascot leaps out of it. Who closes the game before the end sees it again at the next start.
/// </summary>
public sealed class UIFinale : CupPopup<UIFinale.FinaleData>
{
    public const string k_name = "Finale";

    private const string k_stagesKey = "StagesCelebrated", k_starsKey = "StarsCelebrated";

    /// <summary>In seconds: the cup has landed, the tune has reached its great chord, and a bar of it.</summary>
    internal const float k_landed = 0.4f, k_chord = 2.5f, k_bar = 2.5f;

    private const int k_stars = 20;
    private const float k_leap = 0.5f, k_fade = 1.5f, k_spark = 1.1f, k_reach = 620, k_starSize = 64, k_mascot = 1.9f;

    private static readonly Vector3 s_inCup = new(0, 1.9f, 0), s_onCup = new(0, 2.35f, 0);

    internal Button m_goOnButton = null!;

    private VehicleParade? m_parade;
    private AudioSource m_tune = null!;

    /// <param name="hasAllStars">The last star counts more than the last stage, so it has the greater cup and a crown.</param>
    public sealed class FinaleData(string title, string body, bool hasAllStars, Action then) : PopupData(title, body)
    {
        public bool HasAllStars { get; } = hasAllStars;
        public Action Then { get; } = then;
    }

    /// <summary>The player hasn't celebrated the last stage or the last star yet.</summary>
    public static bool IsDue => IsDueForStages || IsDueForStars;

    // Their numbers are kept, because an update may bring more: then there is another last one.
    private static bool IsDueForStages =>
        Game.SetLibrary.AreAllStagesCompleted && BraskPlayerPrefs.GetInt(k_stagesKey, 0) < Game.SetLibrary.TotalCompletedStages;

    private static bool IsDueForStars =>
        Game.SetLibrary.PlayerStarCount == Game.SetLibrary.TotalStarCount && BraskPlayerPrefs.GetInt(k_starsKey, 0) < Game.SetLibrary.TotalStarCount;

    /// <summary>One race may bring both. That is one celebration.</summary>
    /// <param name="then">Goes on to where the player was going.</param>
    /// <returns>False when there is nothing to celebrate.</returns>
    public static bool ShowIfDue(Action then)
    {
        if (!IsDue) return false;
        var sentences = new List<string>();
        if (IsDueForStages) sentences.Add("RESULT_ALL_STAGES_HOW");
        if (IsDueForStars) sentences.Add("RESULT_ALL_STARS_HOW");
        string title = IsDueForStars
            ? BraskCore.LocaliseFormat("RESULT_ALL_STARS", Game.SetLibrary.TotalStarCount)
            : BraskCore.LocaliseFormat("RESULT_ALL_STAGES", Game.SetLibrary.TotalCompletedStages);
        var finale = new FinaleData("~" + title, "~" + BraskCore.LocaliseSentences(sentences), IsDueForStars, then);
        return Game.ScreenManager.OpenPopup(k_name, finale) != null;
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        m_tune.Stop(k_fade);
    }

    public void OnGoOnClicked()
    {
        if (Game.SetLibrary.AreAllStagesCompleted) BraskPlayerPrefs.SetInt(k_stagesKey, Game.SetLibrary.TotalCompletedStages);
        if (Data!.HasAllStars) BraskPlayerPrefs.SetInt(k_starsKey, Game.SetLibrary.TotalStarCount);
        Answer(Data.Then);
    }

    public override bool OnBackButton()
    {
        if (m_goOnButton.IsThere()) OnGoOnClicked();
        return true;
    }

    /// <summary>The vehicles arrive in time for the great chord.</summary>
    public void Gather() => Run(Park());

    public void Present()
    {
        Stage.Reveal();
        Cheer();
        Run(Leap());
    }

    /// <summary>On the first note of each bar.</summary>
    public void Salute()
    {
        m_parade?.Salute();
        Cheer();
    }

    public void OfferToGoOn()
    {
        m_goOnButton.Appear();
        m_goOnButton.Select();
    }

    protected override void OnPopupDataRecieved(FinaleData popupData)
    {
        Open(popupData.HasAllStars, isGala: true);
        m_goOnButton.Switch(false);
        m_tune = popupData.HasAllStars ? Game.FrontEndAudio.LastStar : Game.FrontEndAudio.LastStage;
        m_tune.Play();
    }

    private IEnumerator Park()
    {
        m_parade = new VehicleParade(Stage.Owner);
        float apart = (k_chord - k_landed) / (m_parade.Length + 1);
        while (m_parade.Next()) yield return Wait.RealSeconds(apart);
    }

    private IEnumerator Leap()
    {
        var mascot = MascotToy.AddTo(Stage.Owner, s_inCup);
        if (Data!.HasAllStars) mascot.Require<MascotToy>().Crown = Color.Rgb(0xffd23e);
        Game.FrontEndAudio.MascotLeaps.Play();
        for (float time = 0; time < k_leap; time += Time.RealDelta)
        {
            float share = time / k_leap;
            mascot.LocalPose = new Pose(Vector3.Lerp(s_inCup, s_onCup, Ease.BackOut(share)), Pose.Turn(0, 90 + 360 * share), new Vector3(k_mascot * (0.4f + 0.6f * share)));
            yield return null;
        }
        mascot.LocalPose = new Pose(s_onCup, Pose.Turn(0, 90), new Vector3(k_mascot));
    }

    private void Cheer()
    {
        Celebrate();
        if (Data!.HasAllStars) ThrowStars();
    }

    private void ThrowStars()
    {
        for (int i = 0; i < k_stars; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / k_stars);
            float reach = k_reach * (0.7f + 0.15f * (i % 3));
            var star = Kit.Icon("star", "Star").In(this).At(Corner.Middle, 0, -20, k_starSize, k_starSize);
            star.Owner.SetSiblingIndex(0);
            star.MoveTo(reach * new Vector2(sine, 0.6f * cosine), k_spark, Ease.CubicOut).TurnTo(200, k_spark)
                .FadeTo(0, k_spark, Ease.QuadIn, from: 1, then: star.Owner.Destroy);
        }
    }
}
