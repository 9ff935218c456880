using System.Numerics;

namespace Engine;

/// <summary>A part of a texture, in its pixels from the top left.</summary>
public sealed record Sprite(Texture Texture, Vector2 Corner, Vector2 Size)
{
    public Sprite(Texture texture) : this(texture, Vector2.Zero, texture.Size) { }
}
