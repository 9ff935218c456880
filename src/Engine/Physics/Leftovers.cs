using System.Runtime.CompilerServices;
using nkast.Aether.Physics2D.Dynamics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;
using AetherJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;
using AetherWorld = nkast.Aether.Physics2D.Dynamics.World;

namespace Engine;

/// <summary>
/// What Aether has solved stays in its work lists until something else takes the same place, and would keep destroyed bodies and all that is
/// tied to them in memory.
/// </summary>
internal static class Leftovers
{
    /// <summary>Between two steps, when nothing is in work.</summary>
    public static void Clear(AetherWorld world)
    {
        Array.Clear(world.Island.Bodies);
        Array.Clear(JointsOf(world.Island));
        Array.Clear(ContactsOf(world.Island));
        Array.Clear(StackOf(world));
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_joints")]
    private static extern ref AetherJoint[] JointsOf(Island island);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_contacts")]
    private static extern ref AetherContact[] ContactsOf(Island island);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_stack")]
    private static extern ref AetherBody[] StackOf(AetherWorld world);
}
