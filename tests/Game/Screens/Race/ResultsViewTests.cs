/*
 * Checks the picture behind the results: where truck, wreck and mascot come to rest, and whether
 * the camera shows them in the space that the card leaves free. The tests end a race, let the view
 * settle for some seconds and project places in the world onto the screen, mostly through
 * AssertIsFree. Obstacles made of bare bounds test how the view deals with things in front of a
 * wreck. A new try must undo what the view has changed.
 */
using System.Numerics;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class ResultsViewTests
{
    [Fact]
    public void The_winner_stops_before_the_audience_and_stands_beside_the_card()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        var truck = Game.Player.Truck!.TruckController!;
        var race = Game.GameCamera!.Owner.LocalRotation;
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Results });
        game.Release(Key.Right);
        Assert.InRange(truck.PlayerPosition, 65, 69);
        Assert.Equal(0, truck.RigidBodyNear.Velocity.X, 0.1f);
        AssertIsFree(game, truck.m_artShell!.Position, width: 2.2f);
        game.Tap(Key.Q);
        game.Run(0.5);
        // A rotation and its negative turn things the same way, so the absolute value of the dot
        // product is compared with 1.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(race, Game.GameCamera!.Owner.LocalRotation)), 0.0001f);
    }

    [Theory]
    [InlineData("Vossik")]
    [InlineData("BigRig")]
    [InlineData("Bouncer")]
    public void The_headline_covers_no_ears(string vehicle)
    {
        const float FootOfHeadline = 98;
        using var game = Races.Open();
        Game.Player.LoadTruck(vehicle, saveAsLastLoadedTruck: true);
        // Fetched after LoadTruck, which puts another truck in place of the first.
        var truck = Game.Player.Truck!.TruckController!;
        game.Run(1);
        game.Find<ResultsView>().Enter(truck, isWinner: true, isBack: false, static () => 0.7f);
        game.Run(1.5);
        // The tips of the ears are taken to be 1.15 above the mascot's place. Screen Y grows
        // downwards, so they must lie below the foot of the headline, but not far below it.
        Assert.InRange(Camera.Main!.ToScreen(truck.PlaceOfMascot!.Value + new Vector3(0, 1.15f, 0)).Y, FootOfHeadline, 160);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(30)]
    public void Wreck_and_mascot_stay_beside_the_card(float metres)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(metres);
        game.Run(4);
        var truck = Game.Player.Truck!.TruckController!;
        AssertIsFree(game, truck.m_trackOnDeath[0].Owner.Position, width: 1);
        AssertIsFree(game, truck.Owner.FindAllBelow<MascotToy>()[0].Owner.Position, width: 0.4f);
    }

    [Fact]
    public void What_fell_into_a_river_comes_up_again_and_floats_beside_the_card()
    {
        using var game = OpenAtRiver();
        Races.SkipTutorials();
        var truck = Game.Player.Truck!.TruckController!;
        game.Hold(Key.Right);
        game.RunUntil(() => truck.IsDead);
        game.Release(Key.Right);
        game.Run(5);
        Assert.Equal("Fell", truck.CauseOfDeath);
        var place = truck.m_artShell!.Position;
        // WaterAt has no value away from water, so the test also fails if the truck ends up on
        // land.
        Assert.Equal(Game.Course!.WaterAt(place.X)!.Value, place.Y, 1.5f);
        AssertIsFree(game, place, width: 1.5f);
    }

    /// <summary>The mascot falls off above the water and must not stop in the air.</summary>
    [Fact]
    public void A_mascot_thrown_off_over_a_river_falls_in_and_floats_beside_the_card()
    {
        using var game = OpenAtRiver();
        Races.SkipTutorials();
        var truck = Game.Player.Truck!.TruckController!;
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Level!.HasRaceStarted);
        game.Release(Key.Right);
        // The river begins after 20 m and is 30 m wide, so 34 m is well above it. The bodies all
        // get the same velocity, or the truck would be torn by its own joints.
        truck.ResetPosition(34, Game.Course!.Line.HeightAt(34) + 6, isReplay: false);
        foreach (var body in truck.AllRigidbodies) body.Velocity = new(0, 12);
        truck.ForceAntennaBreak(1);
        game.Run(9);
        var place = truck.Owner.FindAllBelow<MascotToy>()[0].Owner.Position;
        Assert.Equal(Game.Course!.WaterAt(place.X)!.Value, place.Y, 1f);
        AssertIsFree(game, place, width: 0.5f);
    }

    [Fact]
    public void What_stands_before_a_wreck_does_not_hide_it()
    {
        const float Depth = -6.5f, Height = 0.9f;
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(30);
        game.Run(3);
        var truck = Game.Player.Truck!.TruckController!;
        var wall = new Mesh();
        wall.Announce(vertices: 8, indices: 36, new Bounds(new(-12, -9, 0), new(12, Height, 0.2f)));
        // The wall's top is 0.9 above the wreck, while the point looked at is just 0.4 above it. A
        // level view would be blocked, so the camera has to rise.
        game.World.Create("Wall", thing => thing.Add<ModelView>().Mesh = wall, localPose: Pose.At(truck.SeenBody.Position with { Z = Depth }));
        game.Run(3);
        var eye = Camera.Main!.Owner.Position;
        var wreck = truck.SeenBody.Position + new Vector3(0, 0.4f, 0);
        // Finds how high the line of sight is where it crosses the wall. With the eye at Z -20 and
        // the wreck at 0, that is 13.5 / 20 = 0.675 of the way.
        Assert.True(Vector3.Lerp(eye, wreck, (Depth - eye.Z) / (wreck.Z - eye.Z)).Y > game.World.FindObject("Wall")!.Position.Y + Height);
    }

    [Fact]
    public void What_stands_around_a_wreck_is_glass_until_the_next_try()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.DriveAndDie(30);
        game.Run(3);
        var ring = new Mesh();
        // The box encloses the wreck and is too high to look over, so it has to turn translucent.
        ring.Announce(vertices: 8, indices: 36, new Bounds(new(-6, -1, -2), new(6, 12, 2)));
        var wreck = Game.Player.Truck!.TruckController!.SeenBody.Position;
        var view = game.World.Create("Ring", thing => thing.Add<ModelView>().Mesh = ring, localPose: Pose.At(wreck)).Require<ModelView>();
        game.Run(3);
        Assert.InRange(view.Tint.A, 0.1f, 0.5f);
        game.Tap(Key.Q);
        game.Run(0.5);
        Assert.Equal(1, view.Tint.A);
    }

    /// <summary>
    /// Runs after the usual track has been added and replaces it: 20 m of land, 30 m of river, 20 m
    /// of land.
    /// </summary>
    private static HeadlessGame OpenAtRiver() => Races.Open(world => world.Resources.Add("tracks/Forest1", new LevelData("")
    {
        Environment = EnvironmentType.Forest,
        Sections =
        [
            new(LevelSectionType.Hill) { Curve = [new(0, 0), new(20, 0)] }, new(LevelSectionType.Ravine) { Width = 30 },
            new(LevelSectionType.Hill) { Curve = [new(0, 0), new(20, 0)] }, new(LevelSectionType.Checkpoint),
        ],
    }));

    /// <summary>
    /// The width reaches to either side of the place, so a width of 1 covers 2 m. Both ends must
    /// lie between the left edge of the screen and the card.
    /// </summary>
    private static void AssertIsFree(HeadlessGame game, Vector3 place, float width)
    {
        var card = game.Find<UIEndOfRunScreen>().Card.m_panel.Box.AreaInWindow;
        foreach (float side in (ReadOnlySpan<float>)[-width, width])
        {
            var seen = Camera.Main!.ToScreen(place + new Vector3(side, 0, 0));
            Assert.InRange(seen.X, 0, card.Min.X);
            Assert.InRange(seen.Y, 0, game.World.Screen.Size.Y);
        }
    }
}
