using System.Numerics;
using Engine;

namespace BobbleRally;

internal static class ObstacleDust
{
    private static readonly Curve s_cloud = Curve.Straight((0, 0.6f), (0.25f, 1.3f), (1, 2));

    /// <summary>Adds a puff of this world's dust. Null at quality 0.</summary>
    public static ParticleSystem? AddDust(this SceneObject part, TrackTheme theme, Pose place)
    {
        if (theme.World.Quality == 0 || theme.World.Templates.Find($"{theme.Environment}Landing") is not { } template) return null;
        return theme.World.Create(template, part, place with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) }).Get<ParticleSystem>();
    }

    /// <summary>
    /// Adds the effect for something that breaks: a cloud, and splinters of the given model that fly the way the vehicle drives. Null at quality 0.
    /// </summary>
    public static ParticleSystem? AddBreak(this SceneObject part, TrackTheme theme, string piece, Pose place)
    {
        if (theme.World.Quality == 0) return null;
        var ahead = place with { Rotation = Pose.Facing(Vector3.UnitX, Vector3.UnitY) };
        var cloud = AddBurst(part, ahead, count: 18, spread: 110, size: 1.9f, speed: 7, life: 0.75f);
        cloud.Width = 3;
        cloud.Drag = 0.9f;
        cloud.Growth = s_cloud;
        cloud.StartColor = Color.Rgb(0xfff4dc, 0.95f);
        cloud.EndColor = Color.Rgb(0xe8dcc8, 0);
        var splinters = AddBurst(cloud.Owner, Pose.Identity, count: 26, spread: 65, size: 0.26f, speed: 13, life: 1.1f);
        splinters.Model = theme.ModelOf(piece);
        splinters.Width = 3;
        splinters.Drag = 0.4f;
        splinters.Weight = 0.9f;
        splinters.Spin = 600;
        return cloud;
    }

    private static ParticleSystem AddBurst(SceneObject part, Pose place, int count, float spread, float size, float speed, float life)
    {
        var burst = part.World.Create("Burst", _ => { }, part, place).Add<ParticleSystem>();
        burst.PlaysWhenEnabled = false;
        burst.Rate = 0;
        burst.Burst = count;
        burst.Spread = spread;
        burst.StartSize = size;
        burst.StartSpeed = speed;
        burst.Lifetime = life;
        return burst;
    }
}
