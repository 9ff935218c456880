using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>In pixels.</summary>
internal readonly record struct SpriteKey(Sprite Sprite, int Width, int Height);

internal static unsafe class SpritePainter
{
    /// <summary>The sprite at exactly this size, with nothing left to a quick filter while drawing.</summary>
    public static AtlasPicture Paint(SpriteKey key)
    {
        var corner = key.Sprite.Corner;
        var size = key.Sprite.Size;
        var picture = ImageFromImage(key.Sprite.Texture.Pixels, new Rectangle(corner.X, corner.Y, size.X, size.Y));
        ImageResize(ref picture, key.Width, key.Height);
        ImageAlphaPremultiply(ref picture);
        byte[] pixels = new Span<byte>(picture.Data, key.Width * key.Height * 4).ToArray();
        UnloadImage(picture);
        return new AtlasPicture(key.Width, key.Height, pixels);
    }
}
