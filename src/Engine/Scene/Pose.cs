using System.Numerics;

namespace Engine;

/// <summary>
/// Where a thing is: x along the track, y up, z away from the camera. An angle about z is counter-clockwise on the screen.
/// </summary>
public readonly record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static readonly Pose Identity = new(Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>The angle about z in degrees, for what turns only on the screen.</summary>
    public float Angle => float.RadiansToDegrees(2 * Exact.Atan2(Rotation.Z, Rotation.W));

    public static Pose At(float x, float y, float z = 0, float degrees = 0) => At(new Vector3(x, y, z), degrees);

    public static Pose At(Vector3 position, float degrees = 0) => new(position, Turn(degrees), Vector3.One);

    /// <summary>Its z points at the target, its y up: how a camera stands.</summary>
    public static Pose Looking(Vector3 from, Vector3 target)
    {
        var way = target - from;
        float side = Exact.Atan2(way.X, way.Z), down = -Exact.Atan2(way.Y, new Vector2(way.X, way.Z).Length());
        return new Pose(from, Exact.Turn(down, side, 0), Vector3.One);
    }

    /// <summary>Points the z axis in a direction and the y axis as nearly up as that allows.</summary>
    public static Quaternion Facing(Vector3 direction, Vector3 up)
    {
        var z = Vector3.Normalize(direction);
        var x = Vector3.Normalize(Vector3.Cross(up, z));
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest turn that takes one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Vector3.Normalize(from);
        to = Vector3.Normalize(to);
        float cosine = Vector3.Dot(from, to);
        if (cosine > -0.9999f) return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + cosine));
        var across = Vector3.Cross(from, MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY);
        return new Quaternion(Vector3.Normalize(across), 0);
    }

    /// <summary>Turns about the z axis: as seen on the screen.</summary>
    public static Quaternion Turn(float degrees) => Exact.Turn(Vector3.UnitZ, float.DegreesToRadians(degrees));

    /// <summary>In degrees: about z first, then about x, which lowers the view, then about y, which takes it to the right.</summary>
    public static Quaternion Turn(float x, float y, float z = 0) => Exact.Turn(
        float.DegreesToRadians(x), float.DegreesToRadians(y), float.DegreesToRadians(z));

    public static Pose Blend(in Pose from, in Pose to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Lerp(from.Rotation, to.Rotation, share),
        Vector3.Lerp(from.Scale, to.Scale, share));

    /// <summary>A point given in this pose's own space.</summary>
    public Vector3 ToWorld(Vector3 point) => Position + Exact.Transform(Scale * point, Rotation);

    public Vector3 ToLocal(Vector3 point) => Divide(Exact.Transform(point - Position, Quaternion.Conjugate(Rotation)), Scale);

    /// <summary>This pose, given in the parent's space, as the world sees it.</summary>
    public Pose From(in Pose parent) => new(parent.ToWorld(Position), Exact.Join(parent.Rotation, Rotation), parent.Scale * Scale);

    /// <summary>This pose of the world in the parent's space.</summary>
    public Pose SeenFrom(in Pose parent) =>
        new(parent.ToLocal(Position), Exact.Join(Quaternion.Conjugate(parent.Rotation), Rotation), Divide(Scale, parent.Scale));

    // A parent scaled to nothing hides its children; it mustn't fill them with numbers that never recover.
    private static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
