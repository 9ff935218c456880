using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Announces a new medal: it drops into the sky, sparkles and disappears. The player doesn't have to press anything, and can go on playing. While a
/// popup is open or the mascot explains something, and for a moment afterwards, the notice waits. If it couldn't be read before that, it comes again.
/// </summary>
public sealed class MedalNotice : Component
{
    private const int k_sparks = 7, k_mostAtOnce = 3;
    private const float k_widest = 396, k_height = 78, k_medal = 98, k_beside = k_medal + 36, k_stay = 2.4f, k_drop = 0.35f, k_spark = 0.6f, k_reach = 92;
    private const float k_read = 1.5f, k_breath = 0.7f, k_aside = 22, k_fromTop = 122;

    private static readonly Vector2 s_above = new(0, 200);

    private readonly Queue<(string Achievement, Action Read)> m_waiting = new();
    private Panel? m_shown;
    private int m_told;         // how many of the waiting medals the present notice announces
    private double m_next, m_dropped;
    private bool m_isOnMap;     // where the middle belongs to the sign of the next world

    public static MedalNotice Of(World world) => world.Find<MedalNotice>() ?? world.Create(nameof(MedalNotice), static owner =>
    {
        owner.IsKept = true;
        owner.Add<Canvas>().Order = ScreenManager.kScreenSpaceCameraParentSortingOrder;
        owner.Add<Group>().IsInteractable = false;
        owner.Require<Group>().BlocksPointer = false;
        owner.Add<MedalNotice>();
    }).Require<MedalNotice>();

    /// <param name="read">Called when the player has had time to read the notice.</param>
    public void Show(string achievement, Action read)
    {
        if (m_waiting.Any(waiting => waiting.Achievement == achievement)) return;
        m_next = Math.Max(m_next, Time.RealNow + k_breath);
        m_waiting.Enqueue((achievement, read));
    }

    protected override void OnFrame()
    {
        var screens = World.Find<ScreenManager>();
        bool isCovered = screens is { IsPopupShowing: true } or { TopScreen.IsExplaining: true };
        if (isCovered || screens is not { TopScreen.IsParentScreen: false }) m_next = Time.RealNow + k_breath;
        bool isOnMap = screens is { TopScreen: UIMapScreen };
        if (m_shown != null)
        {
            if (isCovered || isOnMap != m_isOnMap) End(isRead: Time.RealNow >= m_dropped + k_read);
            return;
        }
        m_isOnMap = isOnMap;
        if (m_waiting.Count == 0 || Time.RealNow < m_next) return;
        // Many medals at once, as from an old saved game, are announced together.
        m_told = m_waiting.Count > k_mostAtOnce ? m_waiting.Count : 1;
        if (m_told > 1) Drop(new Achievement(""), "MEDALS_NEW", BraskCore.LocaliseFormat("MEDALS_MANY", m_told));
        else if (Achievement.All.FirstOrDefault(known => known.Name == m_waiting.Peek().Achievement) is { } achievement)
            Drop(achievement, "MEDAL_NEW", achievement.Title);
        else m_waiting.Dequeue();
    }

    private void Drop(Achievement achievement, string news, string title)
    {
        var pill = m_shown = Kit.Panel("Notice", Styles.Glass with { Radius = k_height / 2, Alpha = 0.95f, Border = 4, Edge = 0xffc23c }).In(this)
            .At(m_isOnMap ? Corner.TopLeft : Corner.Top, k_aside, k_fromTop, k_widest, k_height);
        var line = Kit.Text(BraskCore.Localise(news), Styles.SmallSize, Styles.LightQuiet, "News").In(pill);
        var name = Kit.Title(title, 28, Styles.Title, "Name").In(pill);
        // Only as wide as necessary, to leave room for other texts.
        float room = MathF.Min(MathF.Max(line.Width, name.Width) + 4, k_widest - k_beside);
        pill.Size(room + k_beside, k_height);
        line.At(Corner.TopLeft, k_medal + 6, 10, room, 22).Align = Align.Start;
        name.At(Corner.TopLeft, k_medal + 6, 32, room, 36).Align = Align.Start;
        var medal = Medal.Build(achievement, k_medal, isReached: true).In(pill).At(Corner.Left, -10, 0, k_medal, k_medal);
        var place = pill.Box.AnchoredPosition;
        pill.MoveTo(place, k_drop, Ease.BackOut, from: place + s_above, then: () => Sparkle(medal));
        medal.ScaleTo(1, 0.4f, Ease.BackOut, from: 0.4f, wait: k_drop * 0.6f);
        pill.FadeTo(1, 0.1f, from: 0, then: () => pill.FadeTo(0, 0.25f, wait: k_stay + k_drop, then: () => End(isRead: true)));
        m_dropped = Time.RealNow;
        Game.FrontEndAudio.MedalWon.Play();
    }

    private static void Sparkle(Box medal)
    {
        for (int i = 0; i < k_sparks; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / k_sparks);
            var star = Kit.Icon("star", "Spark").In(medal).At(Corner.Middle, 0, 0, 26, 26);
            star.MoveTo(k_reach * new Vector2(sine, cosine), k_spark, Ease.CubicOut).FadeTo(0, k_spark, Ease.QuadIn, from: 1).TurnTo(140, k_spark);
        }
    }

    private void End(bool isRead)
    {
        for (; isRead && m_told > 0; m_told--) m_waiting.Dequeue().Read();
        var pill = m_shown!;
        m_shown = null;
        pill.FadeTo(0, 0.1f, then: () => pill.Owner.Destroy());
    }
}
