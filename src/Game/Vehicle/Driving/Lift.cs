using Engine;

namespace BobbleRally;

/// <summary>Carries a share of its body's weight, as a wing does.</summary>
internal sealed class Lift : Component
{
    public float Share { get; set; }

    protected override void OnPhysicsStep(float seconds)
    {
        var body = Owner.Require<Body>();
        body.AddForce(World.Physics.Gravity * (-Share * body.Mass));
    }
}
