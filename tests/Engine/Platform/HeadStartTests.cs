namespace Engine.Tests;

public sealed class HeadStartTests
{
    [Theory]
    [InlineData("llvmpipe")]
    [InlineData("")]            // no window has opened
    public void A_game_in_a_hurry_begins_without_its_window_and_waits_only_for_the_graphics_cards_name(string card)
    {
        using var world = new World(new WorldSetup());
        world.Own<Pace>().IsInHurry = true;
        var asking = world.Create("Asking").Add<Asking>();

        using (new HeadStart(world, new InterfaceRenderer(world.Resources)))
        {
            Assert.True(SpinWait.SpinUntil(() => asking.HasBegun, millisecondsTimeout: 10_000));
            Assert.Null(asking.Answer);
            if (card != "") world.Screen.Card!.SetResult(card);
        }

        Assert.Equal(card, asking.Answer);
    }

    private sealed class Asking : Component
    {
        private volatile bool m_hasBegun;

        public bool HasBegun => m_hasBegun;
        public string? Answer { get; private set; }

        protected override void OnFrame()
        {
            m_hasBegun = true;
            Answer = World.Screen.GraphicsCard;
        }
    }
}
