using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Moves the picture beside it for ever, during a pause too.</summary>
public sealed class RawImageUVScroll : Component
{
    /// <summary>Pictures a second.</summary>
    internal Vector2 m_speed;

    private RawPicture m_image = null!;

    protected override void OnStarted() => m_image = Owner.Require<RawPicture>();

    protected override void OnFrame() => m_image.Shown = new Rect(m_image.Shown.Min + m_speed * Time.RealDelta, m_image.Shown.Size);
}
