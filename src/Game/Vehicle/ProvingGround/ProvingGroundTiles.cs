/*
 * Lays the scenery, the ground that is seen and the ground that is driven on, all along the height
 * of the level's line.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal static class ProvingGroundTiles
{
    public static void Lay(Level level)
    {
        var world = level.World;
        var line = level.Line!;
        world.Create("Scenery").Add<Scenery>().Lay("Forest", line);
        var tile = world.Resources.Find<Mesh>($"models/ground_forest{(world.Quality == 0 ? "_low" : "")}")!;
        for (float start = -48; start < line.End + 48; start += 16)
        {
            var view = world.Create("Ground").Add<ModelView>();
            (view.Mesh, view.Look, view.CastsShadow) = (GroundBend.Lay(tile, start, x => line.HeightAt(Math.Clamp(x, 0, line.End))), Look.Terrain, false);
        }
        var points = new List<Vector2>();
        // One point for each half unit. Past both ends the height is that of the nearest end, so
        // the ground runs on level there.
        for (float x = -60; x < line.End + 60; x += 0.5f) points.Add(new Vector2(x, line.HeightAt(Math.Clamp(x, 0, line.End))));
        world.Create("Ground line").Add<EdgeCollider>().SetPoints([.. points]);
    }
}
