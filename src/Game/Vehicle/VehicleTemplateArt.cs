/*
 * Builds the visible side of a vehicle from m_data.Art: body, axles with wheels, suspension rods,
 * undercarriage and antenna poles. AddArtShell comes first, because it sets m_body, to which
 * AddChassis attaches its parts. The axles must also be in their places before AddChassis runs,
 * since AddRod measures each rod from the poses that body and axle have at that moment. Nearly all
 * models pass through AddModel, which places and scales them below their parent.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class VehicleTemplate
{
    private const float k_poleLength = 0.42f;

    /// <summary>
    /// Null until AddArtShell has run. It carries the art's scale, so places given relative to it
    /// are in the model's own units.
    /// </summary>
    private SceneObject m_body = null!;

    private void AddArtShell() => m_controller.m_artShell = m_root.World.Create("ArtShell", shell =>
    {
        // Coins feel it, as they feel the antenna, but the vehicle's own wheels don't.
        (shell.Layer, shell.Tag) = (CollisionLayers.Antenna(CollisionLayers.k_player), Tags.k_truckShell);
        shell.Add<CircleCollider>().IsTrigger = true;
        shell.Add<SoftShadow>();
        m_body = AddBodyModel(shell);
        foreach (var place in m_data.Art.Exhausts) ExhaustTemplates.AddExhaust(m_body, place);
        TruckAudioTemplate.AddTo(shell, m_data.EngineSound);
    }, m_root);

    private SceneObject AddBodyModel(SceneObject parent)
    {
        var body = AddModel(parent, "Body", m_data.Art.Body, new Vector3(m_data.Art.Origin, 0), m_data.Art.Scale);
        Paint(body, m_data.Art.ModelledIn);
        return body;
    }

    private void Paint(SceneObject part, string modelledIn)
    {
        var paint = part.Add<VehiclePaint>();
        (paint.ModelledIn, paint.Normal, paint.Supercharged) = (modelledIn, m_data.Art.Paint, m_data.Art.SuperchargedPaint);
    }

    private void AddVisibleAxle(TruckController.Axle axle, AxleData data)
    {
        var bar = axle.m_axleTransform!;
        bar.LocalPosition = new Vector3(data.Mount, 0);
        AddModel(bar, "Bar", m_data.Art.Axle, Vector3.Zero, m_data.Art.Scale);
        // The right wheel lies towards negative Z and the left one towards positive Z, each half a
        // width from the middle of the axle.
        axle.m_right.m_wheel = AddModel(bar, "WheelRight", m_data.Art.Wheel, new Vector3(0, 0, -m_data.Art.HalfWidth), m_data.Art.Scale);
        axle.m_left.m_wheel = AddModel(bar, "WheelLeft", m_data.Art.Wheel, new Vector3(0, 0, m_data.Art.HalfWidth), m_data.Art.Scale);
    }

    /// <summary>What moves between the body and its axles.</summary>
    private void AddChassis()
    {
        // First and last axle, whatever lies between them. With a single axle both are the same
        // one.
        SceneObject front = m_controller.m_axles[0].m_axleTransform!, rear = m_controller.m_axles[^1].m_axleTransform!;
        foreach (var rod in m_data.Art.Rods)
            for (int side = -1; side <= 1; side += 2)
            {
                // A rod is described once, for the front at positive Z. The corner's signs mirror
                // it, so each entry gives four rods: X is turned round for the rear, Z for the
                // other side.
                AddRod(rod, front, new Vector3(1, 1, side));
                AddRod(rod, rear, new Vector3(-1, 1, side));
            }
        // Leaves the method, so steps that every vehicle needs must come before this line.
        if (m_data.Art.UnderCarriage is not { } model) return;
        m_root.World.Create("UnderCarriage", part =>
        {
            part.Add<ModelView>().Model = $"models/{model}";
            var shafts = part.Add<UnderCarriageController>();
            (shafts.m_frontAxle, shafts.m_rearAxle) = (front, rear);
        }, m_body);
    }

    private void AddRod(RodData data, SceneObject axle, Vector3 corner)
    {
        // Both ends are needed in the body's space. The top already is; the foot is given at the
        // axle, which has no scale, so it is scaled first and then taken through the world into
        // the body.
        Vector3 top = data.Top * corner, foot = m_body.Pose.ToLocal(axle.Pose.ToWorld(data.Foot * corner * m_data.Art.Scale));
        var rotation = Pose.Between(-Vector3.UnitY, foot - top);
        float length = Vector3.Distance(top, foot);
        m_root.World.Create("Rod", rod =>
        {
            rod.Add<SuspensionRodController>().m_axle = axle;
            AddModel(rod, "Upper", data.Upper, Vector3.Zero, 1).LocalScale = new Vector3(1, length, 1);
            m_root.World.Create("Anchor", anchor =>
            {
                // The anchor sits at the rod's foot. The length was measured in the body's units,
                // so it is multiplied by the scale: 2 at a scale of 0.5 becomes 1.
                var end = anchor.Add<SuspensionRodAnchor>();
                (end.m_length, end.m_bHasVisualMesh, end.m_bUseLengthScaling) = (length * m_data.Art.Scale, data.Lower != null, data.Lower != null);
                // The axle, to which it will belong, has no scale of its own.
                if (data.Lower != null) AddModel(anchor, "Lower", data.Lower, Vector3.Zero, 1).LocalScale = new Vector3(1, length, 1) * m_data.Art.Scale;
            }, rod, Pose.At(0, -length));
        }, m_body, new Pose(top, rotation, Vector3.One));
    }

    private SceneObject[] AddPoles(SceneObject antenna, in Pose foot)
    {
        // Rounds to whole poles: a height of 1.5 is 3.57 poles, so 4 are stacked, at 0, 0.42, 0.84
        // and 1.26 above the foot. Under half a pole the array is empty.
        var poles = new SceneObject[(int)MathF.Round(m_data.Antenna.Height / k_poleLength)];
        for (int i = 0; i < poles.Length; i++)
            poles[i] = AddModel(antenna, $"Pole{i + 1}", "pole", foot.Position + new Vector3(0, i * k_poleLength, 0), 1);
        return poles;
    }

    /// <summary>
    /// The scale is the same in all directions; AddRod replaces it afterwards to stretch a rod
    /// along Y only.
    /// </summary>
    private static SceneObject AddModel(SceneObject parent, string name, string model, Vector3 place, float scale)
    {
        var part = parent.World.Create(name, parent);
        part.LocalPose = new Pose(place, Quaternion.Identity, new Vector3(scale));
        var view = part.Add<ModelView>();
        (view.Model, view.KeepsDetail) = ($"models/{model}", true);
        return part;
    }
}
