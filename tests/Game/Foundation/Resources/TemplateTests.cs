/*
 * Checks two components that build children from named templates while their own object is being
 * created. TemplateLoader obeys a minimum quality and can switch layers for the opponent's side;
 * TemplateInstantiator gives way if another one already exists. Templates have to be added before
 * the object that uses them is created.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class TemplateTests
{
    [Theory]
    [InlineData(1, false, new string[0])]       // this detail is only for better machines
    [InlineData(2, false, new[] { "Player Only", "Scenery" })]
    [InlineData(2, true, new[] { "Opponent Only", "Scenery" })]
    public void Detail_is_built_where_the_machine_is_good_enough_and_touches_what_its_side_touches(int quality, bool isGhost, string[] layers)
    {
        using var world = new World(new WorldSetup { Quality = quality });
        using var visit = world.Enter();
        AddDoor("Door", "Player Only");
        AddDoor("Fence", "Scenery");
        var loader = world.Create("Section", section =>
        {
            var loader = section.Add<TemplateLoader>();
            // The empty name and the unknown one make no child, but they must not keep "Fence"
            // from being built.
            loader.TemplatesToLoad = ["Door", "", "Nothing", "Fence"];
            // Only "Player Only" is exchanged for "Opponent Only"; "Scenery" keeps its layer on
            // both sides.
            loader.SwitchToOpponentLayer = isGhost;
            loader.MinQualitySetting = 2;
        });
        Assert.Equal(layers, loader.Children.Select(child => child.Layer));

        void AddDoor(string name, string layer) => world.Templates.Add(name, door =>
        {
            door.Layer = layer;
            door.Add<BoxCollider>();
        });
    }

    [Fact]
    public void A_second_list_of_templates_at_the_same_place_gives_way()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Templates.Add("Service", _ => { });
        // ToArray creates both objects here, one after the other. The first names "Service" twice
        // but gets one child, and the second gets none.
        var objects = Enumerable.Range(0, 2).Select(_ => world.Create("Services", services =>
            services.Add<TemplateInstantiator>().Templates = ["Service", "Service"])).ToArray();
        Assert.Equal([1, 0], objects.Select(made => made.Children.Count));
        Assert.Single(TemplateInstantiator.AllInstances());
    }
}
