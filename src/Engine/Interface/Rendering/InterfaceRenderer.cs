// Draws what the last frame captured. Graphics keep their corners until they change, and their place in the window until they move, so
// a picture costs one pass over them. Together they are a few draw calls: what rests, what moves, and what is clipped.
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

internal sealed class InterfaceRenderer
{
    private readonly Atlas m_atlas = new();
    private readonly MeshBuilder m_builder;
    private PieceList m_pieces = new(), m_shown = new();
    private PiecePainter m_painter = null!;
    private Surface m_surface;
    private int m_editionAhead;

    public InterfaceRenderer() => m_builder = new MeshBuilder(m_atlas);

    /// <summary>To be called when the window is there.</summary>
    public void Open(ShaderPair shaders)
    {
        m_painter = new PiecePainter(shaders, m_atlas);
        lock (m_atlas) m_atlas.Open();
    }

    /// <summary>A picture is ready for the window, and it still finds all it needs in the atlas.</summary>
    public bool HasPaintedAhead => m_editionAhead == m_atlas.Edition;

    /// <summary>What the first pictures will show, on any thread and before the window is there. It makes way for the window at once.</summary>
    public void PaintAhead(World world)
    {
        var graphics = world.Own<GraphicList>().Graphics;
        if (graphics.Count == 0) return;
        int edition;
        do
        {
            edition = m_atlas.Edition;
            foreach (var graphic in graphics)
                lock (m_atlas)
                {
                    if (m_atlas.IsOpen) return;
                    // Once only: in a second picture, a full atlas would ask the graphics card for what it held in the first.
                    if (m_surface.Window == default) Begin(world.Screen.Pixels);
                    BuildMesh(graphic);
                }
        }
        while (edition != m_atlas.Edition);
        lock (m_atlas)
        {
            if (m_atlas.IsOpen || HasPaintedAhead) return;
            m_editionAhead = m_atlas.Edition;
            Gather(graphics, blend: 1);
        }
    }

    /// <summary>The picture that was painted ahead, whatever the world does. It is stretched where the window has other pixels than foreseen.</summary>
    public void DrawAhead(PictureStatistics statistics)
    {
        statistics.Begin();
        m_painter.Draw(m_pieces, new Surface(new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight())), statistics);
    }

    /// <summary>Whether a new picture would look like the last one.</summary>
    /// <param name="blend">Where between the last two frames the picture lies, 0 to 1.</param>
    public bool IsStill(World world, float blend)
    {
        Gather(world, blend);
        return m_pieces.LooksLike(m_shown, m_surface.Window);
    }

    /// <summary>To be called before the picture begins: what it sends to the graphics card would cut it in two.</summary>
    /// <param name="blend">Where between the last two frames the picture lies, 0 to 1.</param>
    public void Gather(World world, float blend)
    {
        var graphics = world.Own<GraphicList>().Graphics;
        BuildMeshes(graphics, world.Screen.Pixels);
        Gather(graphics, blend);
    }

    /// <summary>What has been gathered.</summary>
    public void Draw(World world)
    {
        // Moved to a display with finer pixels, a window has more of them, and raylib hears of no new size.
        Rlgl.Viewport(0, 0, (int)m_surface.Window.X, (int)m_surface.Window.Y);
        m_painter.Draw(m_pieces, m_surface, world.Screen.Statistics);
        (m_pieces, m_shown) = (m_shown, m_pieces);
    }

    private void Begin(Vector2 window)
    {
        m_surface = new Surface(window);
        m_atlas.BeginPicture(window);
    }

    private void Gather(List<Graphic> graphics, float blend)
    {
        m_pieces.Clear();
        foreach (var graphic in graphics) Add(graphic, blend);
    }

    // Again from the start when the atlas had to start anew: then the first ones have lost their place.
    private void BuildMeshes(List<Graphic> graphics, Vector2 window)
    {
        Begin(window);
        int edition;
        do
        {
            edition = m_atlas.Edition;
            foreach (var graphic in graphics) BuildMesh(graphic);
        }
        while (edition != m_atlas.Edition);
    }

    // What rests at another size is made for that size. What moves is stretched: the eye doesn't see it sharply anyway. But it may move for
    // as long as it is there, so it is made anew for a window of another size, and if it began smaller.
    private void BuildMesh(Graphic graphic)
    {
        const float Least = 0.25f, Most = 3;
        var mesh = graphic.Mesh;
        var look = graphic.Trail.Now;
        float grown = look.Up.Length(), scale = m_surface.Scale;
        bool isKept = mesh.IsBuilt && mesh.Edition == m_atlas.Edition && mesh.WindowScale == m_surface.Scale;
        bool isMade = graphic.Trail.IsAtRest && grown is >= Least and <= Most;
        if (isMade) scale *= grown;
        else if (isKept) scale = MathF.Max(scale, mesh.Scale);
        bool isSharp = isMade && look.Right == new Vector2(grown, 0);
        if (isKept && mesh.Scale == scale && mesh.IsSharp == isSharp && mesh.BuiltFor == graphic.Box.Size) return;
        m_builder.Build(graphic, scale, isSharp);
        mesh.WindowScale = m_surface.Scale;
    }

    private void Add(Graphic graphic, float blend)
    {
        var mesh = graphic.Mesh;
        ref readonly var trail = ref graphic.Trail;
        if (mesh.Corners.Count == 0) return;
        var look = trail.IsAtRest ? trail.Now : GraphicLook.Blend(trail.Before, trail.Now, blend);
        if (trail.PlacedIn != m_surface.Window) Place(graphic, look);
        m_pieces.Add(new PieceLook(mesh.Texture, mesh.IsSharp, look.Clip), CollectionsMarshal.AsSpan(mesh.Placed));
    }

    private void Place(Graphic graphic, in GraphicLook look)
    {
        bool isAtRest = graphic.Trail.IsAtRest;
        var corners = CollectionsMarshal.AsSpan(graphic.Mesh.Corners);
        var shift = isAtRest ? FindShift(corners[0].Position, look) : Vector2.Zero;
        CollectionsMarshal.SetCount(graphic.Mesh.Placed, corners.Length);
        var placed = CollectionsMarshal.AsSpan(graphic.Mesh.Placed);
        for (int i = 0; i < placed.Length; i++) placed[i] = ToWindow(corners[i], look, shift);
        graphic.Trail.PlacedIn = isAtRest ? m_surface.Window : default;
    }

    private PieceCorner ToWindow(in MeshCorner corner, in GraphicLook look, Vector2 shift)
    {
        var color = corner.Color * look.Tint;
        var place = (ToWindow(corner.Position, look) + shift) / m_surface.Window * 2 - Vector2.One;
        return new PieceCorner(new Vector2(place.X, -place.Y), corner.Texture,
            ToByte(color.R * color.A) | ToByte(color.G * color.A) << 8 | ToByte(color.B * color.A) << 16 | ToByte(color.A) << 24);
    }

    private Vector2 ToWindow(Vector2 corner, in GraphicLook look) =>
        m_surface.ToWindow(look.Position + look.Right * corner.X + look.Up * corner.Y);

    // All corners of a graphic lie on whole pixels once one of them does. Many lie just between two, and mustn't part there.
    private Vector2 FindShift(Vector2 corner, in GraphicLook look)
    {
        const float JustOverHalf = 0.51f;
        var place = ToWindow(corner, look);
        return new Vector2(MathF.Floor(place.X + JustOverHalf), MathF.Floor(place.Y + JustOverHalf)) - place;
    }

    private static uint ToByte(float share) => (uint)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
