/*
 * Checks when a BraskSingleton is built, found and refused, with a small Service as the example.
 * Get builds it on first use or finds one that already stands in the world, but gives null once it
 * has been destroyed. From then on Create has to be called. A template in the world named after
 * the class can take the place of the plain object.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class BraskSingletonTests
{
    [Fact]
    public void The_first_call_builds_it_and_after_its_end_only_create_does()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        Assert.False(Service.Exists);
        Assert.True(Service.Get.IsCreated);
        Assert.Equal("Service", Service.Get.Owner.Name);

        Service.Destroy();
        Assert.Null(Service.Get);
        Assert.True(Service.Create().IsAlive());
    }

    [Fact]
    public void One_that_lives_already_is_found_and_not_built_again()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var placed = world.Create("Placed").Add<Service>();
        Assert.Same(placed, Service.Get);
        placed.Owner.Destroy();
        Assert.Null(Service.Get);
    }

    [Fact]
    public void A_television_and_a_development_build_may_bring_their_own_variant()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        BraskCore.IsDeviceTV = true;
        BraskCore.IsDevelopmentBuild = true;
        foreach (string ending in (string[])["AndroidTV", "Android", ""])
            world.Templates.Add("Service" + ending, made => made.Add<Service>().Variant = ending);
        // All three templates exist, so this shows their rank: the television's comes before the
        // one for Android.
        Assert.Equal("AndroidTV", Service.Get.Variant);

        Service.Destroy();
        BraskCore.IsDeviceTV = false;
        Assert.Equal("Android", Service.Create().Variant);
    }

    private sealed class Service : BraskSingleton<Service>
    {
        /// <summary>
        /// Stays false if Get gives something other than this object while it is still being
        /// created.
        /// </summary>
        public bool IsCreated { get; private set; }
        public string? Variant { get; set; }

        // A singleton may use itself while it is being created.
        protected override void OnCreated() => IsCreated = Get == this;
    }
}
