using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A floor that tips around a hinge.</summary>
/// <param name="Hinge">The distance from the near end.</param>
/// <param name="Centre">The centre of mass, measured from the hinge. An empty board tips to that side.</param>
/// <param name="Slowness">A higher value makes the board swing less.</param>
/// <param name="Limits">The lowest and highest angle, in degrees.</param>
internal sealed record TippingBoard(float Length, float Thickness, float Hinge, float Mass, float Centre, float Slowness, (float, float) Limits)
{
    public void AddTo(SceneObject board, Body ground)
    {
        var body = board.Add<Body>();
        body.Mass = Mass;
        body.CentreOfMass = new Vector2(Centre, -Thickness / 2);
        body.AngularDamping = Slowness;
        var floor = board.Add<BoxCollider>();
        floor.Size = new Vector2(Length, Thickness);
        floor.Offset = new Vector2(Length / 2 - Hinge, -Thickness / 2);
        floor.Friction = TrackFloor.k_friction;
        var hinge = board.Add<HingeJoint>();
        hinge.Connected = ground;
        hinge.Limits = Limits;
    }
}
