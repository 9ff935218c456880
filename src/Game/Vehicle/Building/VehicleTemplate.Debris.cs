using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What an explosion throws out: the burnt body, which the camera follows, the wheels, and what was screwed to it.</summary>
public sealed partial class VehicleTemplate
{
    private static readonly Color s_burnt = new(0.46f, 0.42f, 0.44f);

    private void AddDebris()
    {
        m_controller.m_debrisGroup = m_root.World.Create("Debris", m_root);
        var wreck = AddPiece("Wreck", Vector3.Zero, 0.7f, AddOutline);
        VehicleModel.AddBody(wreck, m_data).Require<ModelView>().Tint = s_burnt;
        ExplosionTemplates.AddWreckSmoke(wreck);
        m_controller.m_trackOnDeath.Add(wreck.Require<Body>());
        foreach (var axle in m_data.Axles)
            for (int side = -1; side <= 1; side += 2) AddWheelPiece(axle, side);
        foreach (var piece in m_data.Art.Pieces) AddSmallPiece(piece);
    }

    private void AddWheelPiece(AxleData axle, int side)
    {
        var place = new Vector3(axle.Mount, side * m_data.Art.HalfWidth);
        var wheel = AddPiece("Wheel", place, 0.5f, piece => piece.Add<CircleCollider>().Radius = axle.WheelRadius);
        VehicleModel.AddPart(wheel, "Model", WheelModel.WholeOf(axle.Wheel ?? m_data.Art.Wheel), Vector3.Zero, m_data.Art.Scale);
    }

    private void AddSmallPiece(PieceData data)
    {
        var place = new Vector3(m_data.Art.Origin, 0) + data.Place * m_data.Art.Scale;
        var part = AddPiece("Piece", place, 0.2f, piece => piece.Add<BoxCollider>().Size = new Vector2(0.6f, 0.3f));
        VehiclePaint.AddTo(VehicleModel.AddPart(part, "Model", data.Model, Vector3.Zero, m_data.Art.Scale), m_data.Art, "red");
    }

    private SceneObject AddPiece(string name, Vector3 place, float mass, Action<SceneObject> addCollider) => m_root.World.Create(name, piece =>
    {
        piece.Layer = CollisionLayers.Only(CollisionLayers.k_player);
        piece.Add<Body>().Mass = mass;
        addCollider(piece);
    }, m_controller.m_debrisGroup, Pose.At(place));
}
