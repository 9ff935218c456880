using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class VehicleTemplate
{
    private const float k_poleLength = 0.42f;

    private void AddArtShell() => m_controller.m_artShell = m_root.World.Create("ArtShell", shell =>
    {
        // Coins feel it, as they feel the antenna, but the vehicle's own wheels don't.
        (shell.Layer, shell.Tag) = (CollisionLayers.Antenna(CollisionLayers.k_player), Tags.k_truckShell);
        shell.Add<CircleCollider>().IsTrigger = true;
        shell.Add<SoftShadow>();
        AddModel(shell, "Body", m_data.Art.Body, new Vector3(m_data.Art.Origin, 0), m_data.Art.Scale);
        TruckAudioTemplate.AddTo(shell, m_data.EngineSound);
    }, m_root);

    private void AddVisibleWheels(TruckController.Axle axle, AxleData data)
    {
        axle.m_axleTransform!.LocalPosition = new Vector3(data.Mount, 0);
        axle.m_right.m_wheel = AddVisibleWheel(axle.m_axleTransform, "WheelRight", -m_data.Art.HalfWidth);
        axle.m_left.m_wheel = AddVisibleWheel(axle.m_axleTransform, "WheelLeft", m_data.Art.HalfWidth);
    }

    private SceneObject AddVisibleWheel(SceneObject parent, string name, float depth) =>
        AddModel(parent, name, m_data.Art.Wheel, new Vector3(0, 0, depth), m_data.Art.Scale);

    private SceneObject[] AddPoles(SceneObject antenna, in Pose foot)
    {
        var poles = new SceneObject[(int)MathF.Round(m_data.Antenna.Height / k_poleLength)];
        for (int i = 0; i < poles.Length; i++)
            poles[i] = AddModel(antenna, $"Pole{i + 1}", "pole", foot.Position + new Vector3(0, i * k_poleLength, 0), 1);
        return poles;
    }

    /// <summary>What an explosion throws out: the body, which the camera follows, and the wheels.</summary>
    private void AddDebris()
    {
        m_controller.m_debrisGroup = m_root.World.Create("Debris", m_root);
        var wreck = AddPiece("Wreck", Vector3.Zero, 0.7f, AddOutline);
        AddModel(wreck, "Body", m_data.Art.Body, new Vector3(m_data.Art.Origin, 0), m_data.Art.Scale);
        m_controller.m_trackOnDeath.Add(wreck.Require<Body>());
        foreach (var axle in m_data.Axles)
            for (int side = -1; side <= 1; side += 2)
            {
                var place = new Vector3(axle.Mount, side * m_data.Art.HalfWidth);
                var wheel = AddPiece("Wheel", place, 0.5f, piece => piece.Add<CircleCollider>().Radius = axle.WheelRadius);
                AddModel(wheel, "Model", m_data.Art.Wheel, Vector3.Zero, m_data.Art.Scale);
            }
    }

    private SceneObject AddPiece(string name, Vector3 place, float mass, Action<SceneObject> addCollider) => m_root.World.Create(name, piece =>
    {
        piece.Layer = CollisionLayers.Only(CollisionLayers.k_player);
        piece.Add<Body>().Mass = mass;
        addCollider(piece);
    }, m_controller.m_debrisGroup, Pose.At(place));

    private static SceneObject AddModel(SceneObject parent, string name, string model, Vector3 place, float scale)
    {
        var part = parent.World.Create(name, parent);
        part.LocalPose = new Pose(place, Quaternion.Identity, new Vector3(scale));
        part.Add<ModelView>().Model = $"models/{model}";
        return part;
    }
}
