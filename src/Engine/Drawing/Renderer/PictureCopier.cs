namespace Engine;

/// <summary>Copies what one framebuffer shows into another one, also of another size. 0 is the window.</summary>
internal sealed unsafe class PictureCopier
{
    private const uint k_framebuffer = 0x8D40, k_from = 0x8CA8, k_to = 0x8CA9;
    private const uint k_color = 0x4000, k_depth = 0x100, k_nearest = 0x2600, k_linear = 0x2601;

    private readonly delegate* unmanaged<uint, uint, void> m_bind =
        (delegate* unmanaged<uint, uint, void>)GraphicsCard.Find("glBindFramebuffer");
    private readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> m_copy =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)GraphicsCard.Find("glBlitFramebuffer");

    /// <summary>A driver has all functions for pictures of one's own, or none.</summary>
    public bool IsPossible => m_copy != null;

    /// <summary>The second one takes whatever is drawn next.</summary>
    /// <param name="isExact">Pixel by pixel, without blending neighbours.</param>
    /// <param name="isOfDepths">How far away everything is, instead of its colours.</param>
    public void Copy(uint from, (int Width, int Height) size, uint to, (int Width, int Height) newSize, bool isExact, bool isOfDepths = false)
    {
        m_bind(k_from, from);
        m_bind(k_to, to);
        m_copy(0, 0, size.Width, size.Height, 0, 0, newSize.Width, newSize.Height, isOfDepths ? k_depth : k_color, isExact ? k_nearest : k_linear);
        m_bind(k_framebuffer, to);
    }
}
