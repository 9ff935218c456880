using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>A row of a stage's leaderboard.</summary>
public sealed class UILeaderboardEntry : UIElement, IPressHandler
{
    internal BoardRow m_row = null!;

    /// <summary>Shared by all rows.</summary>
    internal LeaderboardCard? m_holdDownPopup;

    private Animator m_animator = null!;

    public enum Animation { Lift, Place, Increase, Decrease }

    /// <summary>Null until the row has been used.</summary>
    public Leaderboard.LeaderboardEntry? Entry { get; private set; }

    public bool IsPlayer => Entry is { IsPlayer: true };
    public bool IsBraskGhost => Entry is { IsBraskGhost: true };

    /// <summary>The rank that the row shows at the moment.</summary>
    public int RankTextInteger { get; private set; }

    /// <summary>Such as "1st" in English. In other languages, it is only the number.</summary>
    internal string RankText =>
        RankTextInteger.ToString(CultureInfo.InvariantCulture) + (BraskCore.GetSystemLanguageCode() == LanguageCode.EN ? SuffixOf(RankTextInteger) : "");

    /// <summary>Hides the row if this player hasn't driven yet.</summary>
    /// <param name="isBeaten">The player has beaten this ghost and has its star.</param>
    public void SetData(Leaderboard.LeaderboardEntry entry, bool isBeaten = false)
    {
        Entry = entry;
        Owner.SetActive(entry.Distance > 0);
        if (entry.Distance <= 0) return;
        SetRank(entry.Rank);
        m_row.IsOwn = entry.IsPlayer;
        m_row.Name.Text = NameOf(entry);
        m_row.Face.Sprite = AvatarOf(entry);
        if (!entry.IsPlayer) FetchPicture(entry);
        m_row.Result.Text = entry.IsFinished ? Kit.ExactTime(entry.TimeInSeconds) : Kit.Distance(entry.Distance);
        m_row.Mark(entry.IsBraskGhost ? isBeaten : null);
    }

    public void SetRank(int rank)
    {
        RankTextInteger = rank;
        m_row.Place.Text = rank.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Lets the player's row climb past the one above it. The two rows exchange their entries, and stay where they are.</summary>
    public void SwapData(UILeaderboardEntry upper)
    {
        if (Entry is not { } own || upper.Entry is not { } passed) return;
        int rank = RankTextInteger;
        int upperRank = upper.RankTextInteger;
        SetData(passed, isBeaten: true);
        SetRank(rank);
        upper.SetData(own);
        upper.SetRank(upperRank);
        upper.m_row.Mark(isWon: null, hasRisen: true);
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

    /// <summary>Rows that were hidden reappear without animation.</summary>
    protected override void OnEnableCallback()
    {
        base.OnEnableCallback();
        PlayAnimation(Animation.Place, 1);
    }

    // Saved names may be in another language, so they are looked up again.
    private static string NameOf(Leaderboard.LeaderboardEntry entry) =>
        entry.IsPlayer ? BraskCore.Localise("LEADERBOARD_YOU") : Game.GhostName(entry.BraskGhostIndex) ?? entry.Name;

    // The row may show another entry by the time the picture arrives.
    private void FetchPicture(Leaderboard.LeaderboardEntry entry) => FriendFace.Fetch(entry.AvatarInfo, picture =>
    {
        if (this.IsAlive() && Entry == entry) m_row.Face.Sprite = picture;
    });

    private static Sprite? AvatarOf(Leaderboard.LeaderboardEntry entry) =>
        entry.IsBraskGhost ? Game.GhostAvatar(entry.BraskGhostIndex)
        : entry.IsPlayer ? Game.Player.AvatarTexture
        : Game.AvatarSprite(entry.AvatarInfo);
}
