using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// What is seen of a vehicle: the body on its axles, and all that moves between them. The class that drives or shows the vehicle moves the axles.
/// </summary>
internal sealed class VehicleModel
{
    internal const float k_farSide = 0.2f;

    private const float k_poleLength = 0.42f;

    private readonly SceneObject m_shell;
    private readonly VehicleData m_data;
    private readonly List<ModelView> m_covered = [], m_farRods = [];

    public VehicleModel(SceneObject shell, VehicleData data)
    {
        m_shell = shell;
        m_data = data;
        Covered = new CoveredParts(shell, m_covered, m_farRods, Tracks);
        Body = AddBody(shell, data);
        Jets.AddTo(Body, data.Art);
        Fittings = Fittings.AddTo(Body, data.Art);
    }

    public SceneObject Body { get; }

    /// <summary>What has grown on it.</summary>
    public Fittings Fittings { get; }

    public CoveredParts Covered { get; }

    /// <summary>The front one first.</summary>
    public List<Axle> Axles { get; } = [];

    /// <summary>Around the wheels, if it has any; they run once they know a wheel's body.</summary>
    public List<TankTrackController> Tracks { get; } = [];

    public sealed record Axle(SceneObject Bar, SceneObject Right, SceneObject Left);

    public static SceneObject AddBody(SceneObject parent, VehicleData data)
    {
        var body = AddPart(parent, "Body", data.Art.Body, new Vector3(data.Art.Origin, 0), data.Art.Scale);
        VehiclePaint.AddTo(body, data.Art, data.Art.ModelledIn);
        VehicleTrim.AddTo(body, data.Art.Trim);
        return body;
    }

    /// <param name="isInside">Little is ever seen of it.</param>
    public static SceneObject AddPart(SceneObject parent, string name, string model, Vector3 place, float scale, bool isInside = false)
    {
        var part = parent.World.Create(name, parent);
        part.LocalPose = new Pose(place, Quaternion.Identity, new Vector3(scale));
        var view = part.Add<ModelView>();
        view.Model = $"models/{model}";
        view.KeepsDetail = !isInside;
        return part;
    }

    /// <summary>As long as the vehicle, and dark enough for its wheels to stand on the ground.</summary>
    public static SoftShadow AddShadow(SceneObject shell, VehicleData data)
    {
        const float Around = 0.7f;
        var shadow = shell.Add<SoftShadow>();
        shadow.Length = data.Shell.Outline.Max(static corner => corner.X) - data.Shell.Outline.Min(static corner => corner.X) + Around;
        shadow.Width = 3.1f;
        shadow.Strength = 0.8f;
        shadow.BesideSun = 0.6f;
        shadow.Hardness = 0.35f;
        return shadow;
    }

    /// <summary>The tight dark spot where an axle's tyres press on the ground: without it, a vehicle seems to hover. It vanishes when they leave.</summary>
    public static void AddFootprint(SceneObject bar, float wheelRadius, float halfWidth)
    {
        const float AboveAxle = 0.5f, Highest = 0.6f, Tyre = 0.35f;
        var shadow = bar.Add<SoftShadow>();
        shadow.Length = wheelRadius * 1.7f;
        shadow.Width = 2 * (halfWidth + Tyre);
        shadow.Strength = 2;
        shadow.BesideSun = 1;
        shadow.Hardness = 0.45f;
        shadow.Reach = wheelRadius + AboveAxle + Highest;
    }

    public Axle AddAxle(AxleData data)
    {
        var bar = m_shell.World.Create(Axles.Count == 0 ? "FrontAxle" : "RearAxle", m_shell);
        bar.LocalPosition = new Vector3(data.Mount, 0);
        bar.Add<AxleController>();
        var seen = AddPart(bar, "Bar", m_data.Art.Axle, Vector3.Zero, m_data.Art.Scale, isInside: true);
        seen.Add<AxleMarker>();
        if (!m_data.Art.ShowsAxles) m_covered.Add(seen.Require<ModelView>());
        var axle = new Axle(bar, WheelModel.AddTo(bar, WheelPivot.Side.Right, data, m_data.Art), WheelModel.AddTo(bar, WheelPivot.Side.Left, data, m_data.Art));
        bool isBehindTrack = m_data.Art.Track != null && Axles.Count > 0;       // the first wheel looks out at the front
        if (isBehindTrack) m_covered.Add(axle.Left.Require<ModelView>());
        Axles.Add(axle);
        return axle;
    }

    /// <summary>What moves between the body and its axles, which must be there by now.</summary>
    public void AddChassis()
    {
        SceneObject front = Axles[0].Bar, rear = Axles[^1].Bar;
        foreach (var rod in m_data.Art.Rods)
            for (int side = -1; side <= 1; side += 2)
            {
                AddRod(rod, rod.Axle is { } only ? Axles[only].Bar : front, new Vector3(1, 1, side));
                if (rod.Axle is null) AddRod(rod, rear, new Vector3(-1, 1, side));
            }
        if (m_data.Art.Track is { } track)
            for (int side = -1; side <= 1; side += 2) AddTrack(track, side * m_data.Art.HalfWidth);
        if (m_data.Art.UnderCarriage is not { } model) return;
        m_shell.World.Create("UnderCarriage", part =>
        {
            part.Add<ModelView>().Model = $"models/{model}";
            var shafts = part.Add<UnderCarriageController>();
            shafts.m_frontAxle = front;
            shafts.m_rearAxle = rear;
        }, Body);
    }

    /// <summary>The antenna's, one above the other.</summary>
    public SceneObject[] AddPoles(SceneObject antenna, in Pose foot)
    {
        var poles = new SceneObject[(int)MathF.Round(m_data.Antenna.Height / k_poleLength)];
        for (int i = 0; i < poles.Length; i++)
            poles[i] = AddPart(antenna, $"Pole{i + 1}", "pole", foot.Position + new Vector3(0, i * k_poleLength, 0), 1);
        return poles;
    }

    /// <summary>For a vehicle that always shows the viewer its right side: of the wheels and springs on the other one little is seen.</summary>
    public void SimplifyFarSide()
    {
        foreach (var view in m_shell.FindAllBelow<ModelView>(withInactive: true))
            if (view.Owner.Pose.SeenFrom(m_shell.Pose).Position.Z > k_farSide) view.KeepsDetail = false;
    }

    // The wheels that carry the vehicle stand at height 0 of its model.
    private void AddTrack(string model, float depth)
    {
        var track = AddPart(m_shell, "Track", model, new Vector3(0, m_data.Axles.Min(axle => axle.Mount.Y), depth), m_data.Art.Scale);
        track.Add<TyreWidth>();
        Tracks.Add(track.Add<TankTrackController>());
        Tracks[^1].m_wheels = [.. Axles.Select(axle => axle.Bar)];
    }

    private void AddRod(RodData data, SceneObject axle, Vector3 corner)
    {
        Vector3 top = data.Top * corner, foot = Body.Pose.ToLocal(axle.Pose.ToWorld(data.Foot * corner * m_data.Art.Scale));
        var rotation = Pose.Between(-Vector3.UnitY, foot - top);
        float length = Vector3.Distance(top, foot);
        var made = m_shell.World.Create("Rod", rod =>
        {
            rod.Add<SuspensionRodController>().m_axle = axle;
            AddPart(rod, "Upper", data.Upper, Vector3.Zero, 1, isInside: !data.IsBare).LocalScale = new Vector3(1, length, 1);
            m_shell.World.Create("Anchor", anchor =>
            {
                var end = anchor.Add<SuspensionRodAnchor>();
                end.m_length = length * m_data.Art.Scale;
                end.m_bHasVisualMesh = data.Lower != null;
                end.m_bUseLengthScaling = data.Lower != null;
                // The axle, to which it will belong, has no scale of its own.
                if (data.Lower != null)
                    AddPart(anchor, "Lower", data.Lower, Vector3.Zero, 1, isInside: !data.IsBare).LocalScale = new Vector3(1, length, 1) * m_data.Art.Scale;
            }, rod, Pose.At(0, -length));
        }, Body, new Pose(top, rotation, Vector3.One));
        if (corner.Z > 0 && data is { Lower: not null, IsBare: false }) m_farRods.AddRange(made.FindAllBelow<ModelView>(withInactive: true));
    }
}
