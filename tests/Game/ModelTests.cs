/*
 * Checks the model files against each other and keeps two views of one model apart. The first two
 * tests each open a bare World, pair the files in its models folder by the endings _low and _side,
 * and compare their bounds. The last paints one of two coins and reads the colours of both.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class ModelTests
{
    /// <summary>Otherwise, things would jump when the quality changes. Their far side isn't seen, and some plain ones have none.</summary>
    [Fact]
    public void Every_plain_model_fills_the_place_of_the_full_one()
    {
        using var world = new World(new WorldSetup());
        var models = Directory.GetFiles(world.Resources.FileOf("models"), "*.glb").Select(file => $"models/{Path.GetFileNameWithoutExtension(file)}").ToList();

        foreach (string plain in models.Where(model => model.EndsWith("_low", StringComparison.Ordinal)))
        {
            Bounds low = world.Resources.Find<Mesh>(plain)!.Bounds, full = world.Resources.Find<Mesh>(plain[..^"_low".Length])!.Bounds;
            // The plain model's far Z is taken from the full one, so a missing far side costs
            // nothing.
            var far = low.Max with { Z = full.Max.Z };
            // The distances between both pairs of corners are added up. With a diagonal of 4, the
            // sum must stay below 1.
            float size = full.Size.Length(), difference = (low.Min - full.Min).Length() + (far - full.Max).Length();
            Assert.True(difference < size * 0.25f, $"{plain}: {low} instead of {full}");
        }
    }

    /// <summary>If this fails, only one of the two models was made again after a change.</summary>
    [Fact]
    public void What_shows_from_the_side_is_the_same_model()
    {
        const float Overlap = 0.01f;
        using var world = new World(new WorldSetup());
        foreach (string file in Directory.GetFiles(world.Resources.FileOf("models"), "*_side.glb"))
        {
            string side = $"models/{Path.GetFileNameWithoutExtension(file)}";
            Bounds shown = world.Resources.Find<Mesh>(side)!.Bounds, all = world.Resources.Find<Mesh>(side[..^"_side".Length])!.Bounds;
            // Positive gaps mean that the side model lies within the whole one. It may stick out
            // by less than 0.01, and fall short by less than 0.1 in X and Y, but by any amount in
            // Z.
            foreach (var gap in (Vector3[])[shown.Min - all.Min, all.Max - shown.Max])
                Assert.True(gap is { X: > -Overlap and < 0.1f, Y: > -Overlap and < 0.1f, Z: > -Overlap }, $"{side}: {shown} of {all}");
        }
    }

    [Fact]
    public void A_painted_copy_keeps_its_colours_to_itself()
    {
        using var world = new World(new WorldSetup());
        ModelView painted = world.Create("Coin").Add<ModelView>(), other = world.Create("Coin").Add<ModelView>();
        foreach (var coin in (ModelView[])[painted, other]) coin.NameColor("_RingColor", "gold");
        var blue = Color.Rgb(0x2c6fd6);

        painted.SetColor("_RingColor", Color.Black);
        painted.SetColor("_RingColor", blue);
        // Writing _Color is what changes Tint, which is read below.
        painted.SetColor("_Color", Color.Clear);

        Assert.Equal((blue, Color.Clear), (painted.GetColor("_RingColor"), painted.Tint));
        Assert.Equal((Color.White, Color.White), (other.GetColor("_RingColor"), other.Tint));
        Assert.False(other.HasColor("_FlameColor"));
    }
}
