/*
 * Checks what stands along the road against the rules for its place and height. One test creates
 * every stage in turn in a single world and collects its mistakes as text, so that one run reports
 * them all. The other goes through the models of all environments without any level. Places are
 * compared by x alone, which is the distance along the road.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class TracksideTests
{
    /// <summary>
    /// Distances are in units of the world. Less than 5 counts as beside a sign or prop, and the
    /// same outing has to be at least 40 from its next copy.
    /// </summary>
    private const float k_speed = 17, k_besideSign = 5, k_picture = 40, k_mascot = 1.75f;

    /// <summary>Checks every stage: something is always a short drive away, but never beside what players have to look at, and never twice in a picture.</summary>
    [Fact]
    public void Things_of_the_race_stand_along_every_stage_but_not_beside_obstacles_and_signs()
    {
        using var game = HeadlessGame.Open();
        var mistakes = new List<string>();
        foreach (string stage in game.World.Resources.Find<SetLibraryData>("sets")!.Sets.SelectMany(set => set.Stages))
            mistakes.AddRange(MistakesOn(game.World, stage).Select(mistake => $"{stage}: {mistake}"));
        Assert.Empty(mistakes);
    }

    /// <summary>A vehicle passes before everything beside the road, and nothing may grow out of its mascot's head. Only goals on crests have to be seen from afar.</summary>
    [Fact]
    public void What_stands_right_beside_the_road_ends_below_the_mascot()
    {
        using var game = HeadlessGame.Open();
        var view = game.World.Create("Thing").Add<ModelView>();
        foreach (string world in EnvironmentData.AllNames(game.World))
            foreach (var kind in EnvironmentData.Find(game.World, world)!.Trackside.Where(kind => kind.Stands != TracksidePlace.Crest))
                foreach (string model in kind.Models)
                {
                    view.Model = $"models/{model}";
                    // The top of the mesh times the scale of its kind: a model 3.5 high passes at
                    // a scale of 0.5, as that gives exactly 1.75.
                    float height = view.FindMesh()!.Bounds.Max.Y * kind.Scale;
                    Assert.True(height <= k_mascot, $"{world}: {model} is {height:F1} high");
                }
    }

    /// <summary>
    /// The mistakes are produced while the caller reads them. The caller has to read to the end,
    /// because the level is destroyed after the last one and the next stage uses the same world.
    /// </summary>
    private static IEnumerable<string> MistakesOn(World world, string stage)
    {
        const float Furthest = 320;
        var level = Level.Create(world, stage)!;
        world.Frame();
        level.Track.PlayerSpeed = k_speed;
        var data = EnvironmentData.Find(world, level.m_environmentType.Name)!;
        var line = level.Track.Line;
        var country = new Country(line, data.Land);
        // The things are worked out anew from the line, the land and the environment's data, and
        // not looked up among the objects of the level.
        var trackside = new Trackside(country, line, data.Trackside).Between(0, line.End).ToArray();
        float[] things = [.. trackside.Select(thing => thing.Place.Position.X)];
        float[] signs = [.. level.Owner.FindAllBelow<WarningSign>().Select(sign => sign.Owner.Position.X)];
        // A prop's position counts from the start of its section: 12 in a section that starts at
        // 100 means 112.
        float[] props = [.. level.m_levelSections.SelectMany(section => section.m_props, (section, prop) => section.m_startPos.X + prop.m_position.X)];
        float last = 0;
        foreach (float x in things)
        {
            // The first section that ends beyond x is the one below it, so a thing exactly on a
            // join belongs to the section that follows.
            var ground = level.m_levelSections.Find(section => section.m_endPos.X > x)!;
            if (ground.m_type != LevelSectionType.Hill) yield return $"something stands beside the {ground.m_type} at {x:F0}";
            if (signs.Any(sign => MathF.Abs(sign - x) < k_besideSign)) yield return $"something stands beside the sign at {x:F0}";
            if (props.Any(prop => MathF.Abs(prop - x) < k_besideSign)) yield return $"something stands beside a thing on the road at {x:F0}";
        }
        // The rule about repeats holds for models of kinds with guests; other things may stand
        // close to their like.
        var outings = trackside.Where(thing => data.Trackside.Any(kind => kind.HasGuests && kind.Models.Contains(thing.Model)));
        foreach (var alike in outings.GroupBy(thing => thing.Model))
            foreach (var (one, next) in alike.Zip(alike.Skip(1)))
                if (next.Place.Position.X - one.Place.Position.X < k_picture) yield return $"{alike.Key} is twice in the picture at {next.Place.Position.X:F0}";
        // The first gap is measured from the start of the track, as last begins at 0. The things
        // have to come in the order of x for the gaps to mean anything.
        foreach (float x in things)
        {
            if (x - last > Furthest) yield return $"there is nothing between {last:F0} and {x:F0}";
            last = x;
        }
        level.Owner.Destroy();
        world.Frame();
    }
}
