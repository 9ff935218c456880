using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Over the ghost beside the player: who it is, and what there is to beat.</summary>
[Order(TouchLook.k_order + 50)]      // where the camera sees it now, not a frame ago
public sealed class UIGhostLabel : UIElement
{
    private const string k_ownBest = "PB", k_starAvatar = "star";
    private const float k_heldSeconds = 2;

    /// <summary>Above the vehicle, as a share of the picture's height.</summary>
    internal float m_heightOffset = 0.2f;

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
            var place = camera.ToScreen(body.Position);
            Owner.Require<Box>().AnchoredPosition = canvas.FromWindow(new(place.X, place.Y)) + new Vector2(0, m_heightOffset * canvas.Box.Size.Y);
        }
        if (level.RaceTime < k_heldSeconds && m_animator != null) m_animator.PlaybackTime = 0;
    }
}
