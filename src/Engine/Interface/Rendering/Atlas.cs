// One texture for all that interfaces draw, so that a whole screen is a few draw calls. Everything in it was made at exactly the
// size at which it is shown: it is as sharp as the window, and drawing it costs a plain copy. When it is full it starts anew
// with what is still in use, which is copied and not painted again.
using System.Collections;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <param name="Left">Clear columns before it that were left out.</param>
/// <param name="Top">Clear rows above it that were left out.</param>
internal readonly record struct AtlasPlace(int X, int Y, int Width, int Height, int Left, int Top);

internal sealed unsafe class Atlas
{
    // It grows with what is shown, up to twice the size of the window: there is room for some six screens then. Only one that needs more gets more.
    private const int k_width = 2048, k_firstHeight = 768, k_usualLeast = 1024, k_usualMost = 4096, k_mostHeight = 8192, k_windows = 2;

    // Keeps neighbours apart when a picture is drawn between two pixels.
    private const int k_gap = 2;

    // They are sorted by the type of their keys: looking one up leaves no garbage then.
    private Dictionary<Type, IDictionary> m_places = [], m_placesBefore = [];
    private readonly Skyline m_skyline = new(k_width - k_gap);
    private readonly List<(AtlasPicture Picture, AtlasPlace Place)> m_waiting = [];      // until the window is open
    private void* m_pixelsBefore;       // none but in the picture in which it starts anew
    private int m_height, m_usualHeight;
    private bool m_isFresh, m_isSharp;

    /// <summary>There is a graphics card to keep it. Before that, pictures can be painted already.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Another one, and all places handed out before are void.</summary>
    public int Edition { get; private set; } = 1;

    public uint Texture { get; private set; }
    public Vector2 Size => new(k_width, m_height);

    public void Open()
    {
        IsOpen = true;
        if (m_height > 0) MakeTexture(m_height);
        foreach (var (picture, place) in m_waiting) Upload(picture, place);
        m_waiting.Clear();
    }

    /// <summary>For what is drawn next: whether its pixels lie exactly on the window's, and needn't be blended with their neighbours.</summary>
    public void Sharpen(bool isSharp)
    {
        if (isSharp != m_isSharp) SetFilter(isSharp);
    }

    /// <summary>What was made for earlier pictures may go from now on.</summary>
    public void BeginPicture(Vector2 window)
    {
        m_usualHeight = Math.Clamp((int)(k_windows * window.X * window.Y / k_width), k_usualLeast, k_usualMost);
        m_isFresh = false;
        if (m_pixelsBefore == null) return;
        Raylib.MemFree(m_pixelsBefore);
        m_pixelsBefore = null;
        m_placesBefore = [];
    }

    /// <summary>Where the picture with this key lies; it is painted if it doesn't yet.</summary>
    public AtlasPlace Find<TKey>(TKey key, Func<TKey, AtlasPicture> paint) where TKey : struct
    {
        if (PlacesOf<TKey>().TryGetValue(key, out var place)) return place;
        var picture = FindBefore(key) ?? paint(key);
        while (!TryPlace(picture, out place))
            if (!Grow() && !StartAnew()) return default;
        PlacesOf<TKey>()[key] = place;
        if (picture.Width > 0) Upload(picture, place);
        return place;
    }

    /// <summary>As it was painted before the atlas started anew.</summary>
    private AtlasPicture? FindBefore<TKey>(TKey key) where TKey : struct
    {
        if (m_pixelsBefore == null || !m_placesBefore.TryGetValue(typeof(TKey), out var places)) return null;
        if (!((Dictionary<TKey, AtlasPlace>)places).TryGetValue(key, out var place)) return null;
        int row = place.Width * 4;
        byte[] pixels = new byte[place.Height * row];
        for (int y = 0; y < place.Height; y++)
            new Span<byte>((byte*)m_pixelsBefore + ((place.Y + y) * k_width + place.X) * 4, row).CopyTo(pixels.AsSpan(y * row));
        return new AtlasPicture(place.Width, place.Height, pixels) { Left = place.Left, Top = place.Top };
    }

    private Dictionary<TKey, AtlasPlace> PlacesOf<TKey>() where TKey : struct
    {
        if (!m_places.TryGetValue(typeof(TKey), out var places)) m_places[typeof(TKey)] = places = new Dictionary<TKey, AtlasPlace>();
        return (Dictionary<TKey, AtlasPlace>)places;
    }

    // With the gap all around it, because the texture isn't cleared: what lay there before the atlas started anew would show at
    // the edges of everything that is drawn a little larger.
    private void Upload(AtlasPicture picture, AtlasPlace place)
    {
        if (!IsOpen)
        {
            m_waiting.Add((picture, place));
            return;
        }
        int width = place.Width + 2 * k_gap, height = place.Height + 2 * k_gap, row = place.Width * 4;
        byte* framed = (byte*)NativeMemory.AllocZeroed((nuint)(width * height * 4));
        for (int y = 0; y < place.Height; y++)
            picture.Pixels.AsSpan(y * row, row).CopyTo(new Span<byte>(framed + ((y + k_gap) * width + k_gap) * 4, row));
        GraphicsCard.Calm?.Invoke();
        Rlgl.UpdateTexture(Texture, place.X - k_gap, place.Y - k_gap, width, height, PixelFormat.UncompressedR8G8B8A8, framed);
        NativeMemory.Free(framed);
    }

    private bool TryPlace(AtlasPicture picture, out AtlasPlace place)
    {
        bool hasRoom = m_skyline.TryPlace(picture.Width + k_gap, picture.Height + k_gap, m_height - k_gap, out var corner);
        place = new AtlasPlace(corner.X + k_gap, corner.Y + k_gap, picture.Width, picture.Height, picture.Left, picture.Top);
        return hasRoom;
    }

    /// <summary>Doubles its height and keeps all that is in it, as long as that isn't more than usual.</summary>
    private bool Grow()
    {
        if (m_height == 0 || m_height >= m_usualHeight) return false;
        Edition++;
        GraphicsCard.Calm?.Invoke();
        int height = m_height;
        void* pixels = IsOpen ? Rlgl.ReadTexturePixels(Texture, k_width, height, PixelFormat.UncompressedR8G8B8A8) : null;
        MakeTexture(Math.Min(2 * height, m_usualHeight));
        if (pixels == null) return true;
        Rlgl.UpdateTexture(Texture, 0, 0, k_width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
        Raylib.MemFree(pixels);
        return true;
    }

    // Full twice within one picture: all of it is in use, and needs more room.
    private bool StartAnew()
    {
        int height = m_height == 0 ? k_firstHeight : m_isFresh ? m_height * 2 : m_height;
        if (height > k_mostHeight) return false;
        if (m_height > 0 && !m_isFresh)
        {
            GraphicsCard.Calm?.Invoke();
            m_pixelsBefore = Rlgl.ReadTexturePixels(Texture, k_width, m_height, PixelFormat.UncompressedR8G8B8A8);
            m_placesBefore = m_places;
        }
        m_places = [];
        m_waiting.Clear();
        if (height != m_height) MakeTexture(height);
        m_isFresh = true;
        m_skyline.Clear();
        Edition++;
        return true;
    }

    private void MakeTexture(int height)
    {
        m_height = height;
        if (!IsOpen) return;
        if (Texture != 0) Rlgl.UnloadTexture(Texture);
        Texture = Rlgl.LoadTexture(null, k_width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        SetFilter(m_isSharp);
    }

    private void SetFilter(bool isSharp)
    {
        int filter = isSharp ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, filter);
        m_isSharp = isSharp;
    }
}
