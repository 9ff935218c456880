using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The moment in which the player gets a medal: it drops into the sky, sparkles, and is gone. Nothing has to be pressed, and nothing can't be
/// pressed for it. Where a popup has the player's attention, it waits.
/// </summary>
public sealed class MedalNotice : Component
{
    private const int k_onTop = 900, k_sparks = 7, k_mostAtOnce = 3;
    private const float k_width = 396, k_height = 78, k_medal = 98, k_stay = 2.4f, k_drop = 0.35f, k_spark = 0.6f, k_reach = 92, k_breath = 0.7f;

    private static readonly Vector2 s_above = new(0, 200);

    private readonly Queue<string> m_waiting = new();
    private Panel? m_shown;
    private double m_next;

    public static MedalNotice Of(World world) => world.Find<MedalNotice>() ?? world.Create(nameof(MedalNotice), static owner =>
    {
        owner.IsKept = true;
        owner.Add<Canvas>().Order = k_onTop;
        (owner.Add<Group>().IsInteractable, owner.Require<Group>().BlocksPointer) = (false, false);
        owner.Add<MedalNotice>();
    }).Require<MedalNotice>();

    public void Show(string achievement)
    {
        m_next = Math.Max(m_next, Time.RealNow + k_breath);
        m_waiting.Enqueue(achievement);
    }

    protected override void OnFrame()
    {
        if (m_waiting.Count == 0 || m_shown != null || Time.RealNow < m_next || Game.ScreenManager is not { IsPopupShowing: false, TopScreen.IsParentScreen: false }) return;
        // Who gets a whole collection at once, as with an old saved game, needn't watch all of it.
        if (m_waiting.Count > k_mostAtOnce) ShowMany();
        else if (Achievement.All.FirstOrDefault(known => known.Name == m_waiting.Peek()) is { } achievement) ShowOne(achievement);
        m_waiting.TryDequeue(out _);
    }

    private void ShowMany()
    {
        Drop(new Achievement(""), BraskCore.LocaliseFormat("MEDALS_MANY", m_waiting.Count));
        m_waiting.Clear();
    }

    private void ShowOne(Achievement achievement) => Drop(achievement, achievement.Title);

    private void Drop(Achievement achievement, string title)
    {
        var pill = m_shown = Kit.Panel("Notice", Styles.Glass with { Radius = k_height / 2, Alpha = 0.95f, Border = 4, Edge = 0xffc23c }).In(this).At(Corner.Top, -50, 104, k_width, k_height);
        Kit.Text(BraskCore.Localise("MEDAL_NEW"), 17, Styles.LightQuiet, "News").In(pill).At(Corner.TopLeft, k_medal + 6, 10, k_width - k_medal - 30, 22).Align = Align.Start;
        Kit.Title(title, 28, Styles.Title, "Name").In(pill).At(Corner.TopLeft, k_medal + 6, 32, k_width - k_medal - 30, 36).Align = Align.Start;
        var medal = Medal.Build(achievement, k_medal, isReached: true).In(pill).At(Corner.Left, -10, 0, k_medal, k_medal);
        var place = pill.Box.AnchoredPosition;
        pill.MoveTo(place, k_drop, Ease.BackOut, from: place + s_above, then: () => Sparkle(medal));
        medal.ScaleTo(1, 0.4f, Ease.BackOut, from: 0.4f, wait: k_drop * 0.6f);
        pill.FadeTo(1, 0.1f, from: 0, then: () => pill.FadeTo(0, 0.25f, wait: k_stay + k_drop, then: End));
        Game.FrontEndAudio.StarWon.Play();
    }

    private static void Sparkle(Panel medal)
    {
        for (int i = 0; i < k_sparks; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / k_sparks);
            var star = Kit.Icon("star", "Spark").In(medal).At(Corner.Middle, 0, 0, 26, 26);
            star.MoveTo(k_reach * new Vector2(sine, cosine), k_spark, Ease.CubicOut).FadeTo(0, k_spark, Ease.QuadIn, from: 1).TurnTo(140, k_spark);
        }
    }

    private void End()
    {
        m_shown?.Owner.Destroy();
        m_shown = null;
    }
}
