using System.Numerics;

namespace Engine;

/// <summary>A vertex of what a graphic draws. The colour is taken times the texture's, and may be changed before it is drawn.</summary>
public record struct MeshCorner(Vector2 Position, Vector2 Texture, Color Color)
{
    /// <summary>For shaders that take the whole graphic as one surface, whatever pieces it is drawn in.</summary>
    public Vector2 SecondTexture { get; set; }

    /// <summary>All that a graphic covers.</summary>
    public static Rect AreaOf(List<MeshCorner> corners)
    {
        if (corners.Count == 0) return default;
        var min = corners[0].Position;
        var max = corners[0].Position;
        foreach (var corner in corners)
        {
            min = Vector2.Min(min, corner.Position);
            max = Vector2.Max(max, corner.Position);
        }
        return new Rect(min, max - min);
    }
}

/// <summary>What a graphic draws, four corners for each piece, seen from its pivot in units of the canvas.</summary>
internal sealed class GraphicMesh
{
    public List<MeshCorner> Corners { get; } = [];

    /// <summary>The same as the last picture showed them.</summary>
    public List<PieceCorner> Placed { get; } = [];

    /// <summary>The picture that it is cut out of; none for the atlas.</summary>
    public Texture? Texture { get; set; }

    public bool IsBuilt { get; set; }
    public Vector2 BuiltFor { get; set; }

    /// <summary>Pixels for each unit. At this scale the pieces lie exactly on the pixels.</summary>
    public float Scale { get; set; }

    /// <summary>The scale of the window in which it was built.</summary>
    public float WindowScale { get; set; }

    /// <summary>Built to lie exactly on the pixels; otherwise to move between them.</summary>
    public bool IsSharp { get; set; }

    public int Edition { get; set; }
}

/// <summary>Beside a graphic, it may change the corners whenever they have been worked out anew.</summary>
public interface IMeshEffect
{
    void ModifyMesh(List<MeshCorner> corners);
}
