using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A label above the ghost with its name and result. As long as a ghost that has left the picture is near, the label waits at the edge and tells how
/// far away it is, with the sign that the ghost also has on the way to the finish. Of one that is further away, that way shows enough.
/// </summary>
[Order(TouchLook.k_order + 50)]      // after the camera, or the label would lag a frame behind
public sealed class UIGhostLabel : UIElement
{
    private const string k_starAvatar = "star";
    private const int k_longestName = 24;
    private const float k_heldSeconds = 2;

    // Room for the instruments at the edges of the screen.
    private const float k_side = 20, k_above = 150;

    private const float k_rounded = 22;                     // as near to the end of the tag its pointer may come

    private const float k_clear = 242;                      // above the middle of the player's vehicle, with its mascot
    private const float k_ears = 1.7f;                      // metres from the middle of the mascot
    private const float k_sway = 1.4f;                      // metres from the antenna to the edge of a mascot that sways
    private const float k_wayToCorner = 0.3f, k_wayAcross = 0.25f;      // seconds
    private const int k_near = 100;                 // metres: a few seconds

    private readonly NumberTexts m_gapTexts = new(Kit.Distance);

    /// <summary>The height above the ghost, as a share of the picture.</summary>
    internal float m_heightOffset = 0.25f;

    internal Box m_tag = null!;
    internal Panel m_pointer = null!;
    internal Component m_behind = null!, m_ahead = null!;
    internal Label m_gap = null!;

    /// <summary>0 when the label is above the ghost, and 1 when it is in the corner.</summary>
    private float m_cornered;

    /// <summary>Whether it belongs right of the player's mascot, and how far it is on its way there, from 0 to 1.</summary>
    private bool m_isRight;
    private float m_right;

    /// <summary>The ghost's own face, and the sign of any ghost.</summary>
    internal Picture m_image = null!, m_sign = null!;

    internal Label m_name = null!, m_score = null!;
    internal Animator? m_animator;
    internal Announcement? m_news;

    /// <summary>Shows the data of the ghost, and moves the label to its place.</summary>
    public void SetupData()
    {
        if (Game.Level is { OpponentReplayDesc: { } ghost, StageInfo: { } stage })
        {
            string? name = Game.RaceMode.OpponentName;
            m_name.Text = name == null ? NameOf(ghost) : Shorten(name);
            m_score.Text = name != null ? ""
                : ghost.DistanceCovered < stage.Data.Distance ? Kit.Distance(ghost.DistanceCovered)
                : Kit.ExactTime(ghost.TimeTaken);
            m_image.Sprite = AvatarOf(ghost);
            FriendFace.Fetch(ghost.AvatarInfo, picture =>
            {
                if (this.IsAlive() && Game.Level?.OpponentReplayDesc == ghost) m_image.Sprite = picture;
            });
            if (m_animator != null) m_animator.IsEnabled = true;
            m_gapTexts.Prepare(k_near);
        }
        Follow();
    }

    public static string NameOf(ReplayDescription ghost) =>
        IsOwnBest(ghost) ? BraskCore.Localise(ReplayDescription.k_ownBest) : Shorten(ghost.DisplayName);

    /// <summary>Long names are cut, as players can choose any name.</summary>
    internal static string Shorten(string name)
    {
        name = Kit.DisplayFont?.Spell(name) ?? name;
        return name.Length <= k_longestName ? name : name[..(char.IsHighSurrogate(name[k_longestName - 1]) ? k_longestName - 1 : k_longestName)] + "…";
    }

    protected override void LateUpdateCallback() => Follow();

    private static bool IsOwnBest(ReplayDescription ghost) => ghost.DisplayName == ReplayDescription.k_ownBest;

    private static Sprite? AvatarOf(ReplayDescription ghost) =>
        ghost.ReplayType == ReplayManager.ReplayType.Brask ? Kit.Sprite(k_starAvatar)
        : IsOwnBest(ghost) ? Game.Player.AvatarTexture
        : ghost.ReplayType == ReplayManager.ReplayType.Replay ? Game.AvatarSprite(Math.Max(0, Game.MultiplayerManager.OpponentAvatar))
        : Game.AvatarSprite(ghost.AvatarInfo);

    private void Follow()
    {
        if (Game.Level is not { } level || Camera.Main is not { } camera || Owner.FindAbove<Canvas>() is not { } canvas) return;
        if (level.OpponentTruckController is { m_artShell: { } ghost }) Owner.Require<Box>().AnchoredPosition = PlaceOver(ghost, level, camera, canvas);
        else Owner.SetActive(false);        // the ghost's vehicle doesn't exist in this version of the game
        if (level.RaceTime < k_heldSeconds && m_animator != null) m_animator.PlaybackTime = 0;
    }

    // The label must never cover the player's mascot, so it stays above it. If the ghost isn't visible, the label moves to the corner.
    private Vector2 PlaceOver(SceneObject ghost, Level level, Camera camera, Canvas canvas)
    {
        var place = PlaceOf(ghost.Position, camera, canvas);
        var size = canvas.Box.Size;
        bool isBehind = place.X < 0, isAhead = place.X > size.X;
        ShowGap(level, isBehind, isAhead);
        m_cornered = Math.Clamp(m_cornered + (isBehind || isAhead ? Time.Delta : -Time.Delta) / k_wayToCorner, 0, 1);
        float side = k_side + m_tag.Size.X / 2, top = size.Y - k_above;
        float height = MathF.Min(MathF.Max(place.Y + m_heightOffset * size.Y, TopOfPlayer(camera, canvas)), top);
        float x = Math.Clamp(BesidePlayer(place.X, camera, canvas), side, size.X - side), most = m_tag.Size.X / 2 - k_rounded;
        m_pointer.Box.AnchoredPosition = m_pointer.Box.AnchoredPosition with { X = Math.Clamp(place.X - x, -most, most) };
        return new(x, float.Lerp(height, top, Ease.SineInOut(m_cornered)));
    }

    /// <summary>
    /// Above the player's mascot, as at the start, it would seem to be that one's name. While the two drive side by side, it stays left or right of it until
    /// the ghost is clearly on the other side.
    /// </summary>
    private float BesidePlayer(float x, Camera camera, Canvas canvas)
    {
        if (Game.Player.Truck?.TruckController is not { PlaceOfAntenna: { } antenna, m_artShell: { } body }) return x;
        float middle = PlaceOf(antenna, camera, canvas).X;
        float room = PlaceOf(antenna + Vector3.UnitX * k_sway, camera, canvas).X - middle + m_tag.Size.X / 2;
        if (Game.Level!.RaceTime == 0 || MathF.Abs(x - middle) > room) m_isRight = x > PlaceOf(body.Position, camera, canvas).X;
        m_right = Math.Clamp(m_right + (m_isRight ? Time.Delta : -Time.Delta) / k_wayAcross, 0, 1);
        return float.Lerp(MathF.Min(x, middle - room), MathF.Max(x, middle + room), Ease.SineInOut(m_right));
    }

    private static float TopOfPlayer(Camera camera, Canvas canvas)
    {
        if (Game.Player.Truck?.TruckController is not { m_artShell: { } body } player) return 0;
        float usual = PlaceOf(body.Position, camera, canvas).Y + k_clear;
        // At the start the viewer is near, and everything is larger.
        return player.PlaceOfMascot is { } mascot ? MathF.Max(usual, PlaceOf(mascot + Vector3.UnitY * k_ears, camera, canvas).Y) : usual;
    }

    private static Vector2 PlaceOf(Vector3 body, Camera camera, Canvas canvas)
    {
        var seen = camera.ToScreen(body);
        float width = camera.World.Screen.Size.X;
        // A point behind the camera is projected to the wrong side, so it is corrected here.
        if (seen.Z <= 0) seen.X = seen.X > width / 2 ? -1 : width + 1;
        return canvas.FromWindow(new(seen.X, seen.Y));
    }

    /// <summary>
    /// Shows the distance to a ghost outside of the picture. If that is too far, its run has ended or the player looks for the way, the label is
    /// hidden.
    /// </summary>
    private void ShowGap(Level level, bool isBehind, bool isAhead)
    {
        bool isAway = isBehind || isAhead;
        int gap = (int)MathF.Abs(level.OpponentPosition - level.m_playerPosition);
        bool isFree = !Game.ScreenManager.IsPopupShowing && m_news is not { IsShown: true };       // or the label would stick out behind them
        Show(m_score, isFree);
        Show(m_tag, isFree && !level.OpponentIsDead && !level.IsPlayerPuzzled && (!isAway || gap <= k_near && !level.OpponentRaceRecorder.IsFinished));
        Show(m_pointer, !isAway && m_tag.Owner.IsSwitchedOn);
        Show(m_behind, isBehind);
        Show(m_ahead, isAhead);
        Show(m_gap, isAway);
        Show(m_sign, isAway);
        Show(m_name, !isAway);
        Show(m_image, !isAway);
        if (isAway) m_gap.Text = m_gapTexts[gap];
    }

    private static void Show(Component part, bool isShown) => part.Owner.SetActive(isShown);
}
