/*
 * Compares the ray cast with a plain search through all boxes, over 2000 rounds in which one box
 * moves and one ray is cast. The fixed seed makes a failure repeatable.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class SearchTests
{
    // Most boxes are small and near; some are wide, and some are further away than any track is long.
    [Fact]
    public void A_ray_meets_the_highest_of_many_boxes_wherever_they_went_meanwhile()
    {
        using var world = new World(new WorldSetup());
        var random = new Random(1);
        var sizes = Enumerable.Range(0, 120).Select(i => new Vector2(i % 10 == 0 ? 500 : 1 + random.NextSingle() * 3, 1)).ToList();
        var boxes = sizes.ConvertAll(size => world.AddBox(0, 0, size.X, size.Y, box => box.Require<Body>().Motion = BodyMotion.Static));
        for (int round = 0; round < 2000; round++)
        {
            // No frame runs between this and the ray, so the new place must count at once.
            boxes[round % boxes.Count].Place(new Vector2(PlaceOf(random), random.NextSingle() * 50), 0);
            float x = PlaceOf(random), expected = float.NegativeInfinity;
            for (int i = 0; i < boxes.Count; i++)
                if (MathF.Abs(boxes[i].Position.X - x) < sizes[i].X / 2) expected = MathF.Max(expected, boxes[i].Position.Y + sizes[i].Y / 2);
            // Box tops reach 50.5 at most and the ray runs from 60 down to -40, so it can't miss a
            // box by its height.
            bool isHit = world.Physics.RayCast(new Vector2(x, 60), -Vector2.UnitY, 100, LayerMask.All, out var hit);
            Assert.Equal(expected, isHit ? hit.Point.Y : float.NegativeInfinity, 0.01f);
        }
    }

    /// <summary>
    /// One number in ten is spread over 20000 units, the others over 100 around zero.
    /// </summary>
    private static float PlaceOf(Random random) => (random.NextSingle() - 0.5f) * (random.Next(10) == 0 ? 20000 : 100);
}
