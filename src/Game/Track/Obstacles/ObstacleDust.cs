using System.Numerics;
using Engine;

namespace BobbleRally;

internal static class ObstacleDust
{
    /// <summary>A puff of what lies on the ground of this world. None at the plainest quality.</summary>
    public static ParticleSystem? AddDust(this SceneObject part, TrackTheme theme, Pose place)
    {
        if (theme.World.Quality == 0 || theme.World.Templates.Find($"{theme.Environment}Landing") is not { } template) return null;
        return theme.World.Create(template, part, place with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) }).Get<ParticleSystem>();
    }
}
