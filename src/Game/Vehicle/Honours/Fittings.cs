using System.Numerics;
using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

/// <summary>
/// What grows on a vehicle as its parts get better: pipes, lamps, a wing. All pieces that it can have are one model. Of those that it has,
/// another is made, so that they are drawn in one go.
/// </summary>
internal sealed class Fittings : Component
{
    private static readonly string[] s_sisters = ["", "_low"];

    private string m_model = "";

    public Growth Growth
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Show();
        }
    }

    public static Fittings AddTo(SceneObject body, VehicleArt art)
    {
        string all = $"{art.Body}_fittings";
        var pieces = VehicleModel.AddPart(body, "Fittings", all, Vector3.Zero, 1);
        pieces.Require<ModelView>().KeepsDetail = false;
        VehiclePaint.AddTo(pieces, art, art.ModelledIn);
        VehicleTrim.AddTo(pieces, art.Trim);
        var fittings = pieces.Add<Fittings>();
        fittings.m_model = $"models/{all}";
        pieces.SetActive(false);
        return fittings;
    }

    /// <summary>A copy of the pieces that have come since then, to show them off: it lies over them, about its own middle. None when no piece is new.</summary>
    public SceneObject? CopyNewest(Growth before)
    {
        if (before == Growth) return null;
        string model = Assemble(before, Growth);
        if (World.Resources.Find<Mesh>(model) is not { IndexCount: > 0 } mesh) return null;
        var middle = mesh.Bounds.Center;
        return World.Create("Newest", newest =>
        {
            var copy = VehicleModel.AddPart(newest, "Pieces", "", -middle, 1).Require<ModelView>();
            copy.Model = model;
            copy.Look = Owner.Require<ModelView>().Look;
        }, Owner, Pose.At(middle));
    }

    private void Show()
    {
        bool hasAny = (Growth with { Tyres = 0 }) != default;
        if (hasAny) Owner.Require<ModelView>().Model = Assemble(default, Growth);
        Owner.SetActive(hasAny);
    }

    /// <summary>The model of all pieces that come between two states of the vehicle.</summary>
    private string Assemble(Growth from, Growth to)
    {
        string name = $"{m_model}_{from.Engine}{from.Suspension}{from.Tilt}_{to.Engine}{to.Suspension}{to.Tilt}";
        foreach (string sister in s_sisters)
            if (!World.Resources.Has<Mesh>(name + sister) && World.Resources.Find<Mesh>(m_model + sister) is { } all)
                World.Resources.Add(name + sister, Pick(all, from, to));
        return name;
    }

    // Red and green of a corner say to which part its piece belongs, and with which step it comes.
    private static Mesh Pick(Mesh all, Growth from, Growth to)
    {
        Span<Rgba> colors = all.Colors;
        Span<ushort> indices = all.Indices;
        var places = new ushort[all.VertexCount];
        var corners = new List<int>();
        var triangles = new List<ushort>();
        for (int i = 0; i < indices.Length; i++)
        {
            int corner = indices[i];
            var part = (Part)colors[corner].R;
            byte step = colors[corner].G;
            if (step <= from.Of(part) || step > to.Of(part)) continue;
            if (places[corner] == 0)
            {
                corners.Add(corner);
                places[corner] = (ushort)corners.Count;
            }
            triangles.Add((ushort)(places[corner] - 1));
        }
        var mesh = new Mesh(corners.Count, triangles.Count);
        for (int i = 0; i < corners.Count; i++)
        {
            int corner = corners[i];
            mesh.Positions[i] = all.Positions[corner];
            mesh.Normals[i] = all.Normals[corner];
            mesh.Uv[i] = all.Uv[corner];
            mesh.Colors[i] = colors[corner];
        }
        triangles.CopyTo(mesh.Indices);
        mesh.Changed();
        return mesh;
    }
}
