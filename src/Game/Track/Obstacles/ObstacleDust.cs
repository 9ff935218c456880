using System.Numerics;
using Engine;

namespace BobbleRally;

internal static class ObstacleDust
{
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
        var effects = EffectData.Of(theme.World);
        var cloud = theme.World.Create("Burst", _ => { }, part, ahead).AddEffect(effects.Break);
        theme.World.Create("Splinters", cloud.Owner).AddEffect(effects.Splinters).Data.Model = theme.ModelOf(piece);
        return cloud;
    }
}
