// A picture from the content folder. Its size is known from the file's head, so a game without a window reads a few bytes. The
// pixels are decoded on the thread that reads the file for a window, and go to the graphics card when first drawn.
using System.Buffers.Binary;
using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

public sealed class Texture
{
    private const int k_pngHead = 24, k_mostFromOutside = 4096;

    // The part with the size comes first, though some decoders also take files in which another one does.
    private static readonly byte[] s_pngStart = [0x89, .. "PNG\r\n\x1a\n\0\0\0\rIHDR"u8];

    private readonly byte[]? m_file;
    private readonly string? m_path;
    private readonly (Texture Below, Texture Above, Color Tint)? m_layers;
    private Image m_image;
    private Texture2D m_texture;
    private int m_window;

    /// <summary>Empty, to be drawn into.</summary>
    internal Texture(int width, int height)
    {
        Width = width;
        Height = height;
    }

    /// <summary>Two of the same size, one on the other, which is tinted.</summary>
    public Texture(Texture below, Texture above, Color tint) : this(below.Width, below.Height) => m_layers = (below, above, tint);

    private Texture(string? path, byte[]? file, ReadOnlySpan<byte> head)
    {
        if (head.Length < k_pngHead || !head.StartsWith(s_pngStart)) throw new InvalidDataException("This is no PNG picture.");
        m_path = path;
        m_file = file;
        Width = BinaryPrimitives.ReadInt32BigEndian(head[16..]);
        Height = BinaryPrimitives.ReadInt32BigEndian(head[20..]);
    }

    ~Texture()
    {
        LeaveCard();
        ForgetPixels();
    }

    public int Width { get; }
    public int Height { get; }
    public Vector2 Size => new(Width, Height);

    /// <summary>In memory, here or on the graphics card.</summary>
    public long Bytes => 4L * Width * Height;

    /// <summary>A camera draws it, again and again.</summary>
    internal bool IsLive => m_path == null && m_file == null && m_layers == null;

    /// <summary>Beyond its edges it begins again, instead of going on with its last colours. Before it is first drawn.</summary>
    internal bool Repeats { get; set; }

    /// <summary>Its colours stand for themselves and are never mixed with those far beside them. Before it is first drawn.</summary>
    internal bool IsTable { get; set; }

    /// <summary>The interface draws it, which multiplies no colour with its cover any more. Before it is first drawn.</summary>
    internal bool IsMultiplied { get; set; }

    private unsafe bool HasPixels => m_image.Data != null;

    public static Texture Read(string path)
    {
        Span<byte> head = stackalloc byte[k_pngHead];
        using var file = File.OpenRead(path);
        return new Texture(path, null, head[..file.ReadAtLeast(head, k_pngHead, throwOnEndOfStream: false)]);
    }

    /// <summary>A picture that was downloaded or taken, as the bytes of a PNG file.</summary>
    public static Texture From(byte[] file) => new(null, file, file);

    /// <summary>The same for a picture that may be anything at all: on any thread, and with all its pixels read, so that drawing it can't fail.</summary>
    /// <returns>None when it is damaged, or larger than a screen.</returns>
    public static Texture? FromOutside(byte[] file)
    {
        try
        {
            return From(file) is { Width: > 0 and <= k_mostFromOutside, Height: > 0 and <= k_mostFromOutside } picture
                && PngCheck.IsHonest(file, picture.Width, picture.Height) ? picture.Decode() : null;
        }
        catch (InvalidDataException) { return null; }
    }

    /// <summary>Any thread may call it.</summary>
    internal Texture Decode()
    {
        if (HasPixels) return this;
        m_image = Load();
        if (m_image.Width != Width || m_image.Height != Height)
        {
            ForgetPixels();
            throw new InvalidDataException("This PNG picture is damaged.");
        }
        ImageFormat(ref m_image, PixelFormat.UncompressedR8G8B8A8);
        return this;
    }

    /// <summary>To make another picture of it. The array stays the texture's.</summary>
    internal Image Pixels
    {
        get
        {
            HasBeenUsed = true;
            return Decode().m_image;
        }
    }

    /// <summary>Another picture was made of its pixels, and most likely nobody needs them again.</summary>
    internal bool HasBeenUsed { get; private set; }

    /// <summary>They take more room than the file, which is read again when they are needed.</summary>
    internal void ForgetPixels()
    {
        if (HasPixels) UnloadImage(m_image);
        m_image = default;
    }

    /// <summary>Only the window's thread may call it.</summary>
    internal Texture2D ForDrawing()
    {
        if (m_texture.Id == 0) Upload();
        return m_texture;
    }

    /// <summary>Without waiting for the garbage collector. If it is drawn again, it returns, though what a camera drew is lost.</summary>
    internal void LeaveCard()
    {
        if (m_texture.Id != 0) GpuGarbage.AddTexture(m_texture.Id, m_window);
        m_texture = default;
    }

    private Image Load() =>
        m_layers is { } layers ? Combine(layers.Below.Load(), layers.Above.Load(), layers.Tint)
            : LoadImageFromMemory(".png", m_file ?? File.ReadAllBytes(m_path!));

    private static Image Combine(Image below, Image above, Color tint)
    {
        var all = new Rectangle(0, 0, below.Width, below.Height);
        ImageDraw(ref below, above, new Rectangle(0, 0, above.Width, above.Height), all, new Raylib_cs.Color(tint.R, tint.G, tint.B, tint.A));
        UnloadImage(above);
        return below;
    }

    private void Upload()
    {
        if (IsLive) m_image = GenImageColor(Width, Height, Raylib_cs.Color.Blank);
        Decode();
        if (IsMultiplied) ImageAlphaPremultiply(ref m_image);
        GraphicsCard.Calm?.Invoke();
        m_texture = LoadTextureFromImage(m_image);
        m_window = GpuGarbage.Window;
        ForgetPixels();
        bool shrinks = !IsLive && !IsTable;
        if (shrinks) GenTextureMipmaps(ref m_texture);
        SetTextureFilter(m_texture, shrinks ? TextureFilter.Trilinear : TextureFilter.Bilinear);
        SetTextureWrap(m_texture, Repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
    }
}
