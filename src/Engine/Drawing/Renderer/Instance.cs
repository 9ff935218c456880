using System.Numerics;

namespace Engine;

/// <summary>One copy of a model, as the shaders read it.</summary>
internal readonly struct Instance
{
    public const int Rows = 4;

    private readonly Vector4 m_x, m_y, m_z, m_tint;

    public Instance(in Pose pose, Color tint)
    {
        var matrix = Matrix4x4.CreateScale(pose.Scale) * Matrix4x4.CreateFromQuaternion(pose.Rotation);
        m_x = new Vector4(matrix.M11, matrix.M21, matrix.M31, pose.Position.X);
        m_y = new Vector4(matrix.M12, matrix.M22, matrix.M32, pose.Position.Y);
        m_z = new Vector4(matrix.M13, matrix.M23, matrix.M33, pose.Position.Z);
        m_tint = new Vector4(tint.R, tint.G, tint.B, tint.A);
    }

    public float X => m_x.W;

    /// <summary>Where the model's axes lead, as long as it is scaled.</summary>
    public Vector3 Right => new(m_x.X, m_y.X, m_z.X);
    public Vector3 Up => new(m_x.Y, m_y.Y, m_z.Y);
    public Vector3 Ahead => new(m_x.Z, m_y.Z, m_z.Z);

    public Vector3 Position => new(m_x.W, m_y.W, m_z.W);

    /// <summary>Along its longest side: a rope is stretched in one direction only.</summary>
    public float Scale => MathF.Sqrt(MathF.Max(Right.LengthSquared(), MathF.Max(Up.LengthSquared(), Ahead.LengthSquared())));

    /// <summary>A place in the world, as the model sees it.</summary>
    public Vector3 ToLocal(Vector3 place)
    {
        var way = place - Position;
        float Along(Vector3 axis) => Vector3.Dot(way, axis) / MathF.Max(axis.LengthSquared(), float.Epsilon);
        return new Vector3(Along(Right), Along(Up), Along(Ahead));
    }

    public Vector3 ToWorld(Vector3 point)
    {
        var place = new Vector4(point, 1);
        return new Vector3(Vector4.Dot(m_x, place), Vector4.Dot(m_y, place), Vector4.Dot(m_z, place));
    }
}
