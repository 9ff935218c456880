/*
 * Builds a program for the graphics card from two shader texts and passes values to it by name.
 * ShaderPair first puts the texts together, with their includes and a common head, and the
 * constructor then compiles them. Use must come before Set and SetTexture, because the values go
 * to whichever program is current. Both Use and At, through which each value passes, raise the
 * shared count in GraphicsCard.Settings.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>A pair of shaders from the content folder.</summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    private readonly uint m_program;
    private readonly Dictionary<string, int> m_places = [];

    /// <param name="quality">The shaders know it as QUALITY.</param>
    public ShaderProgram(Resources resources, string vertices, string pixels, int quality) : this(ShaderPair.Read(resources, vertices, pixels, quality)) { }

    public ShaderProgram(ShaderPair shaders)
    {
        m_program = Raylib.LoadShaderFromMemory(shaders.Vertices, shaders.Pixels).Id;
        // Raylib falls back to its default shader when compiling or linking fails, so getting that
        // id means failure.
        if (m_program == Rlgl.GetShaderIdDefault()) throw new InvalidDataException($"The shaders {shaders.Names} can't be used here.");
    }

    public void Use()
    {
        GraphicsCard.Settings++;
        Rlgl.EnableShader(m_program);
    }

    public void Set(string name, float value) => Rlgl.SetUniform(At(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, int value) => Rlgl.SetUniform(At(name), &value, (int)ShaderUniformDataType.Int, 1);
    public void Set(string name, Vector2 value) => Rlgl.SetUniform(At(name), &value, (int)ShaderUniformDataType.Vec2, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(At(name), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string name, ReadOnlySpan<float> values)
    {
        fixed (float* first = values) Rlgl.SetUniform(At(name), first, (int)ShaderUniformDataType.Float, values.Length);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) Rlgl.SetUniform(At(name), first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>
    /// Sends Paints.Most vectors however many paints are in use, so the array in the shader needs
    /// room for that many.
    /// </summary>
    public void Set(string name, Paints paints)
    {
        Span<Vector4> values = stackalloc Vector4[Paints.Most];
        paints.CopyTo(values);
        Set(name, values);
    }

    /// <summary>
    /// System.Numerics keeps a translation in the last row and Raylib expects it in the last
    /// column, hence the transposing.
    /// </summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(At(name), Matrix4x4.Transpose(value));

    /// <summary>Leaves out the colour's alpha.</summary>
    public void Set(string name, Color value) => Set(name, new Vector3(value.R, value.G, value.B));

    /// <summary>
    /// The texture stays bound to its slot, also for programs used later, until another takes its
    /// place. Slot 0 is made active again so that binding elsewhere doesn't land in this one.
    /// </summary>
    public void SetTexture(string name, int slot, uint texture)
    {
        Set(name, slot);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(m_program);

    /// <summary>
    /// Asks the driver once for each name and remembers the answer, even the -1 for a name that the
    /// program lacks. OpenGL ignores values set at -1.
    /// </summary>
    private int At(string name)
    {
        GraphicsCard.Settings++;
        if (m_places.TryGetValue(name, out int place)) return place;
        nint text = Marshal.StringToCoTaskMemUTF8(name);
        place = m_places[name] = Rlgl.GetLocationUniform(m_program, (sbyte*)text);
        Marshal.FreeCoTaskMem(text);
        return place;
    }
}

/// <summary>The text of two shaders, with all that they include.</summary>
internal sealed record ShaderPair(string Names, string Vertices, string Pixels)
{
    private const string k_include = "#include ";

    public static ShaderPair Read(Resources resources, string vertices, string pixels, int quality) =>
        new($"{vertices} and {pixels}", Read(resources, vertices, quality), Read(resources, pixels, quality));

    /// <summary>
    /// GLSL wants the version ahead of all other code, so the head is added only here and not to
    /// included files. QUALITY is thereby known to them too.
    /// </summary>
    private static string Read(Resources resources, string file, int quality) =>
        $"#version 330\n#define QUALITY {quality}\n{Read(resources, file)}";

    /// <summary>
    /// Replaces an include line by the lines of that file, at any depth. The directive must start
    /// the line, and the rest of it is the bare file name without quotes. Files that include each
    /// other in a circle would never end.
    /// </summary>
    private static string Read(Resources resources, string file) => string.Join('\n', resources.Require<ShaderText>($"shaders/{file}").Lines
        .Select(line => line.StartsWith(k_include, StringComparison.Ordinal) ? Read(resources, line[k_include.Length..]) : line));
}

internal sealed record ShaderText(string[] Lines);
