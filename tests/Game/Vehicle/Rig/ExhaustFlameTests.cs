using Engine;

namespace BobbleRally.Tests;

public sealed class ExhaustFlameTests
{
    [Theory]
    [InlineData(0.5f, false, "Small", 1.4f)]
    [InlineData(2, false, "Medium", 1.45f)]
    [InlineData(3, true, "LargeBoost", 1.1f)]
    [InlineData(3.5f, false, null, 1)]
    public void The_size_chooses_a_flame_and_its_length_and_a_burst_comes_before_it(float size, bool boost, string? shown, float length)
    {
        using var game = HeadlessGame.Open();
        var exhaust = AddExhaust(game.World, size, boost);
        game.World.Frame();
        Assert.Equal(["Burst" + (boost ? "Boost" : "")], Playing(exhaust));
        game.World.Frame();
        Assert.Equal(shown, Shown(exhaust)?.Name);
        if (shown != null) Assert.Equal(length, Shown(exhaust)!.LocalScale.Z, 0.001f);

        exhaust.Require<ExhaustFlameController>().UseBoost = !boost;
        game.World.Frame();
        if (shown != null) Assert.Equal(boost ? "Large" : shown + "Boost", Shown(exhaust)!.Name);
    }

    [Fact]
    public void Sparks_come_at_once_and_in_place_of_flames()
    {
        using var game = HeadlessGame.Open();
        var exhaust = AddExhaust(game.World, size: 3, boost: false);
        exhaust.Require<ExhaustFlameController>().m_useSparks = true;
        game.World.Frame();
        Assert.Equal("Sparks", Shown(exhaust)?.Name);
        Assert.Empty(Playing(exhaust));
    }

    [Fact]
    public void The_gas_of_a_strong_engine_lights_flames_and_its_release_puts_them_out()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var flame = truck.Owner.FindAllBelow<ExhaustFlameController>(withInactive: true)[0];
        truck.Apply(VehicleData.Find(game.World, "Vossik")!.Handling with { ForwardSpeed = 3000 });
        Assert.Equal(3, flame.m_fSize);
        game.Run(0.5);
        Assert.False(flame.Owner.IsActive);
        truck.RightInput = true;
        game.Run(0.2);
        Assert.True(flame.Owner.IsActive);
    }

    private static SceneObject AddExhaust(World world, float size, bool boost)
    {
        foreach (string kind in (string[])["", "Boost"])
        {
            foreach (string name in (string[])["Small", "Medium", "Large"]) world.Templates.Add(name + kind, _ => { });
            world.Templates.Add("Burst" + kind, burst =>
            {
                new ParticleData { Burst = 3 }.AddTo(burst);
            });
        }
        return world.Create("Exhaust", exhaust =>
        {
            var flame = exhaust.Add<ExhaustFlameController>();
            flame.m_flames = FlamesOf(world, "");
            flame.m_flamesBoost = FlamesOf(world, "Boost");
            flame.m_fSize = size;
            flame.UseBoost = boost;
            flame.m_continuous = true;
            flame.m_oExhaustSparks = new Template("Sparks", _ => { });
        });
    }

    private static ExhaustFlames FlamesOf(World world, string kind) => new(
        world.Templates.Find("Small" + kind), world.Templates.Find("Medium" + kind), world.Templates.Find("Large" + kind),
        world.Templates.Find("Burst" + kind));

    private static SceneObject? Shown(SceneObject exhaust) =>
        exhaust.Children.SingleOrDefault(child => child.IsActive && child.Get<ParticleSystem>() == null);

    private static string[] Playing(SceneObject exhaust) =>
        [.. exhaust.Children.Where(child => child.Get<ParticleSystem>() is { IsPlaying: true }).Select(child => child.Name)];
}
