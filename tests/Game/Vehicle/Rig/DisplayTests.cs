using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class DisplayTests
{
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(1, 1, true)]
    [InlineData(1, 2, false)]
    public void Weak_machines_do_without_decoration(int quality, int minimum, bool stays)
    {
        using var game = HeadlessGame.Open(setup: new WorldSetup { Quality = quality });
        foreach (bool isDestroyed in (bool[])[true, false])
        {
            var decoration = game.World.Create("Decoration", thing =>
            {
                var part = thing.Add<DeactivateOnLowQuality>();
                part.m_qualityMinimum = minimum;
                part.m_destroy = isDestroyed;
            });
            Assert.Equal((stays, stays || !isDestroyed), (decoration.IsActive, decoration.IsAlive()));
        }
    }

    [Fact]
    public void A_pattern_wanders_during_a_pause_too()
    {
        using var game = HeadlessGame.Open();
        var picture = Interface.New<RawPicture>("Pattern");
        picture.Owner.Add<RawImageUVScroll>().m_speed = new Vector2(0.1f, 0);
        game.World.Time.Scale = 0;
        game.Run(2);
        Assert.Equal(0.2f, picture.Shown.Min.X, 0.001f);
    }
}
