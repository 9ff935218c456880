using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A world behind toys, in the place of a plain ground. It fills its box, whatever its shape.</summary>
public sealed class Landscape : Component
{
    private RawPicture m_picture = null!;
    private Loading<Texture>? m_loading;
    private string? m_next;
    private (Vector2 Room, Texture? Land) m_shown;

    /// <param name="radius">Of its corners.</param>
    public static Landscape Build(Topic topic, float radius)
    {
        var picture = Interface.New<RawPicture>("Land");
        picture.IsHitTarget = false;
        picture.Owner.Add<RoundCorners>().Radius = radius;
        var land = picture.Owner.Add<Landscape>();
        land.m_picture = picture;
        land.Show(topic);
        return land;
    }

    /// <summary>
    /// The popup doesn't wait for the picture, which is there before the player has looked at it. Before the frame is over, the topic may still change.
    /// </summary>
    public void Show(Topic topic) => m_next = topic.Land;

    protected override void OnAfterFrame()
    {
        Take();
        var room = m_picture.Box.Size;
        if (m_shown == (room, m_picture.Texture) || room.X <= 0 || room.Y <= 0 || m_picture.Texture is not { } land) return;
        m_shown = (room, land);
        var share = room / land.Size;
        share *= (1 - 1 / land.Size.Y) / MathF.Max(share.X, share.Y);       // at its very edge, a picture would mix with the opposite one
        m_picture.Shown = new Rect((1 - share.X) / 2, 0.5f / land.Size.Y, share.X, share.Y);
    }

    private void Take()
    {
        if (m_next != null) m_loading = World.Resources.Load<Texture>(m_next);
        m_next = null;
        if (m_loading is not { IsOver: true }) return;
        m_picture.Texture = m_loading.Asset;
        m_loading = null;
    }
}
