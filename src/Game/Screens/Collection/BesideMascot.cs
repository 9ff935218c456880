using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What stands at the upper left of a vehicle on show ends before the mascot, so that no name covers its face: the texts get smaller. Where the
/// window is so high that the mascot is further down, they have all the room.
/// </summary>
internal sealed class BesideMascot : Component
{
    private const float k_gap = 12;

    private CloseupStage? m_stage;
    private Vector2 m_corner, m_size;

    /// <param name="x">From the left edge of the window.</param>
    /// <param name="y">From its upper edge.</param>
    /// <param name="width">At most.</param>
    public static T Place<T>(T what, float x, float y, float width, float height) where T : Component
    {
        var place = what.At(Corner.TopLeft, x, y, width, height).Owner.Add<BesideMascot>();
        (place.m_corner, place.m_size) = (new(x, y), new(width, height));
        return what;
    }

    /// <summary>The vehicle is there, so everything of this popup heeds its mascot from now on.</summary>
    public static void Heed(CloseupStage stage, PopupBase popup)
    {
        foreach (var place in popup.Owner.FindAllBelow<BesideMascot>(withInactive: true)) place.m_stage = stage;
    }

    protected override void OnFrame()
    {
        if (!m_stage.IsAlive()) return;
        var canvas = Owner.FindAbove<Canvas>()!;
        var mascot = canvas.FromWindow(m_stage.MascotCorner);
        bool isClear = mascot.Y < canvas.Owner.Require<Box>().Size.Y - m_corner.Y - m_size.Y;
        float room = isClear ? m_size.X : MathF.Min(mascot.X - k_gap - m_corner.X, m_size.X);
        if (Owner.Get<Stack>() is { FitsContent: true } stack) stack.Longest = room;
        else Owner.Require<Box>().Resize(new(room, m_size.Y));
    }
}
