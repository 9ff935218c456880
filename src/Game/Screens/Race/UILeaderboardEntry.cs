using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>One row of a stage's board: place, who and in what, and the result.</summary>
public sealed class UILeaderboardEntry : UIElement, IPressHandler
{
    private static readonly PanelStyle
        s_player = new(0xffe04a, 0xf5c22c, 0xffffff, 18, Border: 3, Gloss: 0.6f, Drop: 4, Blur: 8),
        s_others = new(0x2490ea, 0x0067c4, 0x4fb0ff, 18, Border: 2, Gloss: 0.4f, Drop: 3, Blur: 6);

    private static readonly TextStyle s_playerText = new(0x000000, 0x000000), s_othersText = TextStyle.White;

    // A star that the player would win here, and one that this ghost doesn't stand for.
    private static readonly Color s_noStar = new(0.5f, 0.5f, 0.5f, 0.45f);

    internal Label m_positionLabel = null!, m_positionLabelSuffix = null!, m_scoreLabel = null!, m_avatarName = null!;
    internal Label? m_metreLabel;
    internal Panel m_backgroundImage = null!;
    internal Picture m_avatarImage = null!, m_vehicleImage = null!;
    internal Picture[] m_stars = [];

    /// <summary>One for all rows.</summary>
    internal LeaderboardCard? m_holdDownPopup;

    private const float k_appear = 0.25f;

    private Animator m_animator = null!;

    public enum Animation { Lift, Place, Increase, Decrease }

    /// <summary>None before the first.</summary>
    public Leaderboard.LeaderboardEntry? Entry { get; private set; }

    public bool IsPlayer => Entry is { IsPlayer: true };
    public bool IsBraskGhost => Entry is { IsBraskGhost: true };

    /// <summary>As it reads.</summary>
    public int RankTextInteger { get; private set; }

    /// <summary>Somebody who has driven nowhere has no row.</summary>
    public void SetData(Leaderboard.LeaderboardEntry entry)
    {
        bool isNew = entry is { IsPlayer: true, Distance: > 0 } && !Owner.IsSwitchedOn;
        Entry = entry;
        Owner.SetActive(entry.Distance > 0);
        if (isNew) this.FadeTo(1, k_appear, from: 0);
        if (entry.Distance <= 0) return;
        SetRank(entry.Rank);
        m_scoreLabel.Text = entry.IsFinished ? Kit.ExactTime(entry.TimeInSeconds) : entry.Distance.ToString(CultureInfo.InvariantCulture);
        m_metreLabel?.Owner.SetActive(!entry.IsFinished);
        m_avatarName.Text = NameOf(entry);
        m_avatarImage.Sprite = AvatarOf(entry);
        m_vehicleImage.Sprite = entry.Item?.Picture;
        m_vehicleImage.Owner.SetActive(m_vehicleImage.Sprite != null);
        for (int i = 0; i < m_stars.Length; i++)
        {
            m_stars[i].Owner.SetActive(entry.IsBraskGhost);
            m_stars[i].Tint = i <= entry.BraskGhostIndex ? Color.White : s_noStar;
        }
        Colour(entry.IsPlayer);
    }

    // Saved names are in the language of their day.
    private static string NameOf(Leaderboard.LeaderboardEntry entry) =>
        entry.IsPlayer ? BraskCore.Localise("LEADERBOARD_YOU") : Game.GhostName(entry.BraskGhostIndex) ?? entry.Name;

    /// <summary>"1st" in English, elsewhere only the number.</summary>
    public void SetRank(int rank)
    {
        RankTextInteger = rank;
        m_positionLabel.Text = rank.ToString(CultureInfo.InvariantCulture);
        bool isEnglish = BraskCore.GetSystemLanguageCode() == LanguageCode.EN;
        m_positionLabelSuffix.Owner.SetActive(isEnglish);
        if (isEnglish) m_positionLabelSuffix.Text = SuffixOf(rank);
    }

    /// <summary>Each shows the other's entry, and the places stay where they are.</summary>
    public void SwapData(UILeaderboardEntry other)
    {
        if (Entry is not { } own || other.Entry is not { } theirs) return;
        int rank = RankTextInteger, otherRank = other.RankTextInteger;
        SetData(theirs);
        SetRank(rank);
        other.SetData(own);
        other.SetRank(otherRank);
    }

    public void TriggerAnimation(Animation animation) => m_animator.SetTrigger(animation.ToString());

    public void PlayAnimation(Animation animation, float normalisedTime) => m_animator.Play(animation.ToString(), 0, normalisedTime);

    public void OnPointerDown(PointerEvent pointer) => m_holdDownPopup?.Show(this);

    public void OnPointerUp(PointerEvent pointer) => m_holdDownPopup?.Vanish();

    internal static string SuffixOf(int rank) => (rank % 100, rank % 10) switch
    {
        (11 or 12 or 13, _) => "th",
        (_, 1) => "st",
        (_, 2) => "nd",
        (_, 3) => "rd",
        _ => "th",
    };

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_animator = Owner.Require<Animator>();
    }

    /// <summary>What has been hidden comes back at rest.</summary>
    protected override void OnEnableCallback()
    {
        base.OnEnableCallback();
        PlayAnimation(Animation.Place, 1);
    }

    // "AV:2" is the third of the game's own pictures. Numbers come from other players, so none is taken on trust.
    private static Sprite? AvatarOf(Leaderboard.LeaderboardEntry entry) =>
        entry.IsBraskGhost ? Kit.Sprite("ghost")
        : entry.IsPlayer ? Game.Player.AvatarTexture
        : entry.AvatarInfo.StartsWith("AV:", StringComparison.Ordinal) && int.TryParse(entry.AvatarInfo.AsSpan(3), CultureInfo.InvariantCulture, out int number)
            ? Game.AvatarSprite(number)
            : Game.DefaultAvatarSprite;

    private void Colour(bool isPlayer)
    {
        m_backgroundImage.Style = isPlayer ? s_player : s_others;
        var style = isPlayer ? s_playerText : s_othersText;
        m_positionLabel.Style = m_positionLabelSuffix.Style = m_scoreLabel.Style = m_avatarName.Style = style;
        if (m_metreLabel != null) m_metreLabel.Style = style;
    }
}
