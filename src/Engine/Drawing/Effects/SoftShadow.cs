using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A blob shadow: the dark spot on the ground below a vehicle. Where the sun throws shadows, it is only the dark of what is close to the ground, if
/// anything.
/// </summary>
public sealed class SoftShadow : Component
{
    internal const int Joints = 11;

    private Line m_before, m_now;
    private long m_frame;

    /// <summary>Along the track, or as its object stands where there is a <see cref="Floor"/>.</summary>
    public float Length { get; set; } = 5.4f;

    /// <summary>How far it reaches into the picture.</summary>
    public float Width { get; set; } = 2.6f;

    /// <summary>0 fades all the way from the middle, 1 ends suddenly.</summary>
    public float Hardness { get; set; } = 0.4f;

    public float Strength { get; set; } = 0.5f;

    /// <summary>A bright one is light that falls on the ground.</summary>
    public Color Color { get; set; } = Color.Black;

    /// <summary>Its share where the sun throws shadows.</summary>
    public float BesideSun { get; set; }

    /// <summary>The height at which it vanishes.</summary>
    public float Reach { get; set; } = 6;

    /// <summary>Where the ground has no collider, as in a garage.</summary>
    public float? Floor { get; set; }

    internal bool IsNeeded => Share > 0;

    /// <summary>The way of its length.</summary>
    internal Vector3 Ahead { get; private set; } = Vector3.UnitX;

    /// <summary>A place on the ground and, as its last part, how dark the shadow is there.</summary>
    internal Vector4 JointAt(int index, float blend) => m_before[index] + (m_now[index] - m_before[index]) * blend;

    /// <summary>From -1 to 1 along the shadow, closer together where its ends are round.</summary>
    internal static float PlaceOf(int joint) => -MathF.Cos(MathF.PI * joint / (Joints - 1));

    private float Share => World.Quality == 0 || !Atmosphere.Of(World).Shadows.IsShadowed ? 1 : BesideSun;

    private protected override void OnCapture()
    {
        if (!IsNeeded) return;
        bool hasMoved = m_frame == Time.Frame - 1 && Owner.JumpedIn != Time.Frame;
        m_before = m_now;
        if (Floor != null) Ahead = Vector3.Normalize(Vector3.Transform(Vector3.UnitX, Owner.Pose.Rotation) with { Y = 0 });
        FindGround();
        if (!hasMoved) m_before = m_now;
        m_frame = Time.Frame;
    }

    private void FindGround()
    {
        var middle = Owner.Position + new Vector3(0, 0.5f, 0);
        Span<float> places = stackalloc float[Joints], grounds = stackalloc float[Joints];
        for (int i = 0; i < Joints; i++) places[i] = middle.X + Ahead.X * (PlaceOf(i) * Length / 2);
        World.Physics.FindGround(middle.Y, places, Reach, World.Physics.Layers[SceneObject.DefaultLayer], grounds);
        float strength = Strength * Share;
        for (int i = 0; i < Joints; i++)
        {
            float ground = MathF.Max(Floor ?? float.NegativeInfinity, grounds[i]), height = middle.Y - ground;
            float z = middle.Z + Ahead.Z * (PlaceOf(i) * Length / 2);
            m_now[i] = height < Reach ? new Vector4(places[i], ground, z, strength * (1 - height / Reach)) : new Vector4(places[i], middle.Y, z, 0);
        }
    }

    [InlineArray(Joints)]
    private struct Line { private Vector4 m_first; }
}
