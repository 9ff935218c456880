using Engine;

namespace BobbleRally;

/// <summary>Carries a share of its body's weight, as a wing does.</summary>
internal sealed class Lift : Component
{
    public float Share { get; set; }

    /// <summary>The share of the weight that an awning carries besides. It fills only while its vehicle comes down through the air.</summary>
    public float AwningShare { get; set; }

    /// <summary>The vehicle below the awning.</summary>
    public TruckController? Vehicle { get; set; }

    protected override void OnPhysicsStep(float seconds)
    {
        var body = Owner.Require<Body>();
        bool isFilled = Vehicle is { AreWheelsGrounded: false } && body.Velocity.Y < 0;
        body.AddForce(World.Physics.Gravity * (-(Share + (isFilled ? AwningShare : 0)) * body.Mass));
    }
}
