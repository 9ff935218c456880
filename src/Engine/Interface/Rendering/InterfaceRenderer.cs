// Draws what the last frame captured. Graphics keep their corners until they change, so a picture costs one pass over them,
// and all of them together are one draw call, or a few where something is clipped.
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

internal sealed class InterfaceRenderer
{
    private readonly Resources m_resources;
    private readonly Atlas m_atlas = new();
    private readonly MeshBuilder m_builder;
    private Shader m_shader;
    private Surface m_surface;
    private Rect? m_clip;
    private uint m_texture;
    private int m_calls;
    private bool m_hasPainted;

    public InterfaceRenderer(Resources resources) => (m_resources, m_builder) = (resources, new MeshBuilder(m_atlas));

    /// <summary>The window is there.</summary>
    public void Open()
    {
        m_shader = LoadShaderFromMemory(Read("interface.vs"), Read("interface.fs"));
        if (m_shader.Id == Rlgl.GetShaderIdDefault()) throw new InvalidDataException("The interface's shaders can't be used here.");
        m_atlas.Open();
    }

    /// <summary>What the first picture will show, on any thread and before the window is there.</summary>
    public void PaintAhead(World world)
    {
        var graphics = world.Own<GraphicList>().Graphics;
        if (m_hasPainted || graphics.Count == 0) return;
        m_hasPainted = true;
        m_surface = new Surface(world.Screen.Size);
        m_atlas.BeginPicture(world.Screen.Size);
        BuildMeshes(graphics);
    }

    /// <param name="blend">Where between the last two frames the picture lies, 0 to 1.</param>
    public void Draw(World world, float blend)
    {
        m_surface = new Surface(world.Screen.Size);
        var graphics = world.Own<GraphicList>().Graphics;
        m_atlas.BeginPicture(world.Screen.Size);
        BuildMeshes(graphics);
        BeginShaderMode(m_shader);
        BeginBlendMode(BlendMode.AlphaPremultiply);
        (m_texture, m_calls) = (0, 0);
        foreach (var graphic in graphics) Draw(graphic, blend);
        world.Screen.Statistics.DrawCalls += m_calls;
        Rlgl.SetTexture(0);
        Clip(null);
        EndBlendMode();
        EndShaderMode();
    }

    // Again from the start when the atlas had to start anew: then the first ones have lost their place.
    private void BuildMeshes(List<Graphic> graphics)
    {
        int edition;
        do
        {
            edition = m_atlas.Edition;
            foreach (var graphic in graphics) BuildMesh(graphic);
        }
        while (edition != m_atlas.Edition);
    }

    private void BuildMesh(Graphic graphic)
    {
        var mesh = graphic.Mesh;
        float scale = FindScale(graphic);
        if (mesh.IsBuilt && mesh.Scale == scale && mesh.Edition == m_atlas.Edition && mesh.BuiltFor == graphic.Box.Size) return;
        m_builder.Build(graphic, scale);
    }

    // What rests at another size is made for that size. What moves is stretched: nobody sees it sharply anyway.
    private float FindScale(Graphic graphic)
    {
        const float Least = 0.25f, Most = 3;
        float grown = graphic.Trail.Now.Up.Length();
        bool isUsual = !graphic.Trail.IsAtRest || grown < Least || grown > Most;
        if (!isUsual) return m_surface.Scale * grown;
        return graphic.Mesh.IsBuilt && graphic.Mesh.Edition == m_atlas.Edition && graphic.Mesh.Scale > 0 ? graphic.Mesh.Scale : m_surface.Scale;
    }

    private void Draw(Graphic graphic, float blend)
    {
        var corners = graphic.Mesh.Corners;
        if (corners.Count == 0) return;
        ref var trail = ref graphic.Trail;
        var look = trail.IsAtRest ? trail.Now : GraphicLook.Blend(trail.Before, trail.Now, blend);
        uint texture = graphic.Mesh.Texture != 0 ? graphic.Mesh.Texture : m_atlas.Texture;
        if (look.Clip != m_clip || texture != m_texture) m_calls++;
        if (look.Clip != m_clip) Clip(look.Clip);
        Rlgl.SetTexture(m_texture = texture);
        var shift = trail.IsAtRest ? FindShift(corners[0].Position, look) : Vector2.Zero;
        Rlgl.Begin(DrawMode.Quads);
        foreach (ref readonly var corner in CollectionsMarshal.AsSpan(corners))
        {
            var color = corner.Color * look.Tint;
            Rlgl.Color4ub(ToByte(color.R * color.A), ToByte(color.G * color.A), ToByte(color.B * color.A), ToByte(color.A));
            Rlgl.TexCoord2f(corner.Texture.X, corner.Texture.Y);
            var place = ToWindow(corner.Position, look) + shift;
            Rlgl.Vertex2f(place.X, place.Y);
        }
        Rlgl.End();
    }

    private Vector2 ToWindow(Vector2 corner, in GraphicLook look) =>
        m_surface.ToWindow(look.Position + look.Right * corner.X + look.Up * corner.Y);

    // All corners of a graphic lie on whole pixels once one of them does.
    private Vector2 FindShift(Vector2 corner, in GraphicLook look)
    {
        var place = ToWindow(corner, look);
        return new Vector2(MathF.Round(place.X), MathF.Round(place.Y)) - place;
    }

    private void Clip(Rect? clip)
    {
        if (m_clip != null) EndScissorMode();
        m_clip = clip;
        if (clip is not { } area) return;
        var (min, max) = (m_surface.ToWindow(new Vector2(area.Min.X, area.Max.Y)), m_surface.ToWindow(new Vector2(area.Max.X, area.Min.Y)));
        BeginScissorMode((int)MathF.Round(min.X), (int)MathF.Round(min.Y),
            (int)MathF.Round(max.X - min.X), (int)MathF.Round(max.Y - min.Y));
    }

    private string Read(string shader) => $"#version 330\n{File.ReadAllText(m_resources.FileOf($"shaders/{shader}"))}";

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
