using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Over the ghost beside the player: who it is, and what there is to beat. When the ghost leaves the picture, its name waits at the
/// edge and says how far away it is.
/// </summary>
[Order(TouchLook.k_order + 50)]      // where the camera sees it now, not a frame ago
public sealed class UIGhostLabel : UIElement
{
    private const string k_ownBest = "PB", k_starAvatar = "star";
    private const float k_heldSeconds = 2;

    // Room for the displays around it.
    private const float k_side = 12, k_above = 150, k_below = 236;

    private readonly NumberTexts m_gapTexts = new(Kit.Distance);

    /// <summary>Above the vehicle, as a share of the picture's height: clear of the player's own mascot.</summary>
    internal float m_heightOffset = 0.25f;

    internal Box m_tag = null!;
    internal Component m_behind = null!, m_ahead = null!;
    internal Label m_gap = null!;

    internal Picture m_image = null!;
    internal Label m_name = null!, m_score = null!;
    internal Animator? m_animator;

    /// <summary>Fills it from the level's opponent, and puts it in its place.</summary>
    public void SetupData()
    {
        if (Game.Level is { OpponentReplayDesc: { } ghost, StageInfo: { } stage })
        {
            bool isMatch = Game.MultiplayerManager is { IsInChallenge: true };
            m_name.Text = isMatch ? Game.MultiplayerManager!.AliasName : NameOf(ghost);
            m_score.Text = isMatch ? "" : ghost.DistanceCovered < stage.Data.Distance ? Kit.Distance(ghost.DistanceCovered) : Kit.ExactTime(ghost.TimeTaken);
            m_image.Sprite = AvatarOf(ghost);
            if (m_animator != null) m_animator.IsEnabled = true;
        }
        Follow();
    }

    public static string NameOf(ReplayDescription ghost) =>
        ghost.DisplayName == k_ownBest ? BraskCore.Localise(k_ownBest) : ghost.DisplayName;

    protected override void LateUpdateCallback() => Follow();

    private static Sprite? AvatarOf(ReplayDescription ghost) =>
        ghost.ReplayType == ReplayManager.ReplayType.Brask ? Kit.Sprite(k_starAvatar)
        : ghost.DisplayName == k_ownBest ? Game.Player.AvatarTexture : Game.AvatarSprite(Game.MultiplayerManager?.OpponentAvatar ?? 0);

    private void Follow()
    {
        if (Game.Level is not { } level || Camera.Main is not { } camera || Owner.FindAbove<Canvas>() is not { } canvas) return;
        if (level.OpponentTruckController is { m_artShell: { } body })
        {
            var seen = camera.ToScreen(body.Position);
            var (place, size) = (canvas.FromWindow(new(seen.X, seen.Y)), canvas.Box.Size);
            ShowGap(level, isBehind: place.X < 0, isAhead: place.X > size.X);
            float side = k_side + m_tag.Size.X / 2;
            Owner.Require<Box>().AnchoredPosition = new(
                Math.Clamp(place.X, side, size.X - side), Math.Clamp(place.Y + m_heightOffset * size.Y, k_below, size.Y - k_above));
        }
        else Owner.SetActive(false);        // a vehicle that this game doesn't have
        if (level.RaceTime < k_heldSeconds && m_animator != null) m_animator.PlaybackTime = 0;
    }

    /// <summary>Of a ghost that can't be seen. One whose run is over isn't worth a look, and the name blows away with the vehicle.</summary>
    private void ShowGap(Level level, bool isBehind, bool isAhead)
    {
        bool isAway = isBehind || isAhead;
        Show(m_tag, !level.OpponentIsDead && (!isAway || !level.OpponentRaceRecorder.IsFinished));
        Show(m_behind, isBehind);
        Show(m_ahead, isAhead);
        Show(m_gap, isAway);
        if (isAway) m_gap.Text = m_gapTexts[(int)MathF.Abs(level.OpponentPosition - level.m_playerPosition)];
    }

    private static void Show(Component part, bool isShown)
    {
        if (part.Owner.IsSwitchedOn != isShown) part.Owner.SetActive(isShown);
    }
}
