/*
 * Checks where Downfall puts its drops as the camera moves, and which Atmosphere decides whether
 * they fall. The first test asks PlaceOf for each drop in each picture; the second gathers a whole
 * picture and looks at whether the air mesh is empty.
 */
using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class DownfallTests
{
    // The camera follows a vehicle at 20 units a second for a minute, uphill.
    [Theory]
    [InlineData(false, -26)]
    [InlineData(true, -2.2f)]
    public void Drops_are_always_around_the_camera_and_none_jumps_in_sight(bool isSnow, float fall)
    {
        using var world = new World(new WorldSetup());
        var downfall = world.Create("Rain").Add<Downfall>();
        (downfall.IsSnow, downfall.Speed, downfall.Count) = (isSnow, new Vector3(-2, fall, 0), 40);
        var before = new Vector3[downfall.Count];
        for (int picture = 0; picture < 3600; picture++)
        {
            double now = 1000 + picture / 60.0;
            var eye = new Vector3((float)(now - 1000) * 20, (float)(now - 1000) * 6, -22);
            var view = new View(new Pose(eye, Pose.Turn(0, 24), Vector3.One), new Vector2(1280, 720), fieldOfView: 36, near: 1, far: 100, isFlipped: false);
            for (int drop = 0; drop < downfall.Count; drop++)
            {
                var place = downfall.PlaceOf(drop, view, now);
                // Rain falls 26 / 60 = 0.43 units from one picture to the next, so a distance over
                // 1 is a jump. It is allowed only if neither the old nor the new place is in the
                // present view.
                bool hasJumped = picture > 0 && Vector3.Distance(place, before[drop]) > 1;
                Assert.False(hasJumped && (view.Shows(place, 0, out _) || view.Shows(before[drop], 0, out _)), $"{drop} jumped to {place} before {eye}.");
                before[drop] = place;
            }
        }
    }

    [Fact]
    public void It_stays_dry_in_a_room_while_it_rains_outside()
    {
        using var world = new World(new WorldSetup());
        world.Create("Track", track => track.Add<Atmosphere>().Weather = Weather.Rain).Add<Downfall>();
        SoftMesh ground = new(), air = new();
        var view = new View(Pose.At(0, 0, -22), new Vector2(1280, 720), fieldOfView: 36, near: 1, far: 100, isFlipped: false);
        // The same two meshes are filled each time, so a dry result also needs Gather to remove
        // the earlier drops.
        bool Falls()
        {
            new SoftGathering(world).Gather(ground, air, view, LayerMask.All, blend: 1, shadows: null);
            return !air.IsEmpty;
        }
        Assert.True(Falls());

        var room = world.Create("Room", room => room.Add<Atmosphere>());
        Assert.False(Falls());

        room.SetActive(false);
        Assert.True(Falls());
    }
}
