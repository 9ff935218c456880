/*
 * Lets a world run its frames before there is a window, while a component asks for the name of the
 * graphics card. A card remembered in the preferences is the answer at first; the one that is told
 * later replaces it, there as well. Without a remembered card the question stays open until the
 * head start ends.
 */
namespace Engine.Tests;

public sealed class HeadStartTests
{
    [Theory]
    [InlineData("", "llvmpipe")]
    [InlineData("", "")]                        // no window has opened
    [InlineData("llvmpipe", "llvmpipe")]
    [InlineData("llvmpipe", "Radeon")]
    public void A_game_begins_without_its_window_and_trusts_that_the_graphics_card_is_the_one_of_last_time(string last, string card)
    {
        using var world = new World(new WorldSetup());
        world.IsStarting = true;
        if (last != "") world.Preferences.SetString("Graphics card", last);
        var asking = world.Create("Asking").Add<Asking>();

        using (var start = new HeadStart(world, new InterfaceRenderer()))
        {
            Patience.Await(() => last == "" ? asking.HasBegun : asking.Answer == last);
            if (last == "") Assert.Null(asking.Answer);
            if (card != "") start.Tell(card);
        }
        // This frame asks again, so a guess like "llvmpipe" must now have given way to "Radeon".
        world.Frame();

        Assert.Equal(card, asking.Answer);
        Assert.Equal(card, world.Preferences.GetString("Graphics card"));
    }

    private sealed class Asking : Component
    {
        /// <summary>
        /// Volatile, because the test polls both fields while the head start runs the frames.
        /// </summary>
        private volatile bool m_hasBegun;
        private volatile string? m_answer;

        public bool HasBegun => m_hasBegun;
        public string? Answer => m_answer;

        protected override void OnFrame()
        {
            // Set before the question, so that the test can tell a frame that has no answer yet
            // from one that hasn't begun.
            m_hasBegun = true;
            m_answer = World.Screen.GraphicsCard;
        }
    }
}
