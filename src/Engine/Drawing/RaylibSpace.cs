// The one place where game space becomes raylib's. The game has z away from the camera, raylib towards the viewer.
// Poses are turned, never the view: models keep their faces.
using System.Numerics;
using Raylib_cs;

namespace Engine;

internal static class RaylibSpace
{
    /// <summary>
    /// Positions, normals, directions of light; the same turn leads back. Triangles keep their order, which is
    /// counter-clockwise seen from the front in both spaces. Only a normal made by a cross product changes its sign.
    /// </summary>
    public static Vector3 Turn(Vector3 v) => new(v.X, v.Y, -v.Z);

    public static Quaternion Turn(Quaternion q) => new(-q.X, -q.Y, q.Z, q.W);

    /// <summary>For DrawMesh, which wants columns where .NET has rows. With a scale below 0, cull the front faces instead.</summary>
    public static Matrix4x4 Matrix(in Pose pose)
    {
        var matrix = Matrix4x4.CreateScale(pose.Scale) * Matrix4x4.CreateFromQuaternion(Turn(pose.Rotation));
        matrix.Translation = Turn(pose.Position);
        return Matrix4x4.Transpose(matrix);
    }

    public static Camera3D Camera(in Pose eye, float fieldOfView)
    {
        var target = eye.Position + Vector3.Transform(Vector3.UnitZ, eye.Rotation);
        var up = Vector3.Transform(Vector3.UnitY, eye.Rotation);
        return new Camera3D(Turn(eye.Position), Turn(target), Turn(up), fieldOfView, CameraProjection.Perspective);
    }
}
