/*
 * Goes through the gallery's pages and tries each control that the agent lists as clickable, once
 * by pointer and once by gamepad. Both tests open a page by its tab, let it settle, fetch the
 * paths of its controls and compare what happens with the control's IsUsable. One button opens a
 * popup over the page, which has to be closed before the loop can go on. A third test checks the
 * visible results of clicking, typing and dragging.
 */
namespace BobbleRally.Play;

/// <summary>Uses everything in the gallery, only with the agent's protocol.</summary>
public sealed class GalleryTests
{
    /// <summary>
    /// Each name serves twice: "Lists" leads to the object "Lists tab" and to the path
    /// "/Gallery/Lists".
    /// </summary>
    private static readonly string[] s_pages = ["Buttons", "Gauges", "Lists", "Windows", "Race"];

    // This button opens a popup.
    private const string k_popupButton = "/Gallery/Windows/Ask";

    [Fact]
    public void The_pointer_presses_every_button()
    {
        using var game = OpenGallery(out var agent);
        using var done = agent;
        foreach (string page in s_pages)
        {
            agent.Click(agent.Find($"{page} tab"));
            agent.Wait(frames: 15);
            // The list is fetched once per page, after the page has come in, so a popup opened
            // later adds nothing to it.
            foreach (string path in agent.Clickables($"/Gallery/{page}"))
            {
                string element = agent.Find("xpath", $"{path}:Selectable");
                if (path.Contains("/Rows/")) BringIntoView(agent, element);
                // IsUsable is read before the press, which could change it. The path stands on
                // both sides only so that a failure names the button.
                Assert.Equal((path, IsUsable(agent, element) ? "Pressed" : "Disabled"), (path, StateWhilePressed(agent, element)));
                if (path == k_popupButton) LeavePopup(agent, covered: element);
            }
        }
    }

    [Fact]
    public void A_gamepad_alone_reaches_and_presses_every_button()
    {
        using var game = OpenGallery(out var agent);
        using var done = agent;
        var walk = new GamepadWalk(agent);
        foreach (string page in s_pages)
        {
            Assert.True(walk.GoTo($"/Gallery/Line/{page} tab"));
            agent.Press("PadA");
            agent.Wait(frames: 15);
            walk = new GamepadWalk(agent);
            foreach (string path in agent.Clickables($"/Gallery/{page}"))
            {
                string element = agent.Find("xpath", $"{path}:Selectable");
                // This checks both directions: the walk must reach usable buttons and must not
                // reach disabled ones.
                Assert.Equal((path, IsUsable(agent, element)), (path, walk.GoTo(path)));
                // Without this, PadA would press whatever has the focus instead of the button that
                // couldn't be reached.
                if (!agent.IsSelected(element)) continue;
                agent.Press("PadA");
                if (agent.TypeOf(element) == "TextField") agent.Press("PadB");      // or it keeps the directions for itself
                if (path == k_popupButton) LeavePopupByGamepad(agent);
            }
        }
    }

    [Fact]
    public void What_the_player_does_shows()
    {
        using var game = OpenGallery(out var agent);
        using var done = agent;
        agent.Click(agent.Find("Gauges tab"));
        agent.Wait(frames: 15);
        agent.Click(agent.Find("xpath", "/Gallery/Gauges/Coins/Plus"));
        Assert.Equal("12730", agent.Read(agent.Find("Coins:Counter"), "Value"));

        agent.Click(agent.Find("Name"));
        agent.Wait(frames: 1);
        agent.Ask("Key", new { text = "Pip" });
        agent.Press("Backspace");
        Assert.Equal("Pi", agent.TextOf(agent.Find("Name")));

        agent.Click(agent.Find("Lists tab"));
        agent.Wait(frames: 15);
        string row = agent.Find("Part");
        var (x, y) = agent.CentreOf(row);
        agent.Point((x, y), "down");
        // The pointer climbs in steps of 20 up to 100. From y = 400, the row must then be between
        // 300 and 315.
        for (int moved = 0; moved <= 100; moved += 20) agent.Point((x, y - moved), "move");
        Assert.InRange(agent.CentreOf(row).Y, y - 100, y - 85);      // a list begins to move only after a short distance
        agent.Point((x, y - 100), "up");
    }

    /// <summary>
    /// Callers dispose of both the game and the agent. As the agent is declared second, it goes
    /// first.
    /// </summary>
    private static GameProcess OpenGallery(out Agent agent)
    {
        var game = GameProcess.WithAgent("--headless --dev --scene Gallery", out agent);
        agent.Ask("Clock", new { step = true });
        return game;
    }

    private static bool IsUsable(Agent agent, string element) => agent.Read(element, "IsUsable") == "True";

    /// <summary>
    /// The state has to be read between press and release. The place is taken once, so the release
    /// hits the same point even if the element moves, and the button is really clicked.
    /// </summary>
    private static string StateWhilePressed(Agent agent, string element)
    {
        var place = agent.CentreOf(element);
        agent.Point(place, "down");
        string state = agent.Read(element, "State");
        agent.Point(place, "up");
        return state;
    }

    /// <summary>
    /// Drags the list up if the row's centre is at 560 or lower, where a press might miss it. For a
    /// row at 600, the pointer goes from 300 to 240: 40 for the distance and 20 more, because a
    /// list ignores the beginning of a drag.
    /// </summary>
    private static void BringIntoView(Agent agent, string element)
    {
        const int Bottom = 560;
        var (x, y) = agent.CentreOf(element);
        if (y < Bottom) return;
        agent.Point((x, 300), "down");
        agent.Point((x, 300 - (y - Bottom) - 20), "move");
        agent.Point((x, 300 - (y - Bottom) - 20), "up");
        // The list has to come to rest before the row's centre is read again.
        agent.Wait(frames: 30);
    }

    // When the popup closes, the focus returns, so the walk can go on.
    private static void LeavePopupByGamepad(Agent agent)
    {
        agent.Wait(frames: 15);
        // A new walk starts from the focus inside the popup. Single also fails if there isn't
        // exactly one such button.
        Assert.True(new GamepadWalk(agent).GoTo(agent.Clickables("/Popup/Question").Single(path => path.EndsWith("/Leave", StringComparison.Ordinal))));
        agent.Press("PadA");
        agent.Wait(frames: 15);
        Assert.Equal("False", agent.Read(agent.Find("Question"), "IsActive"));
    }

    private static void LeavePopup(Agent agent, string covered)
    {
        agent.Wait(frames: 15);
        // The open popup must keep the pointer from the button that opened it.
        Assert.NotEqual("Pressed", StateWhilePressed(agent, covered));
        // The gamepad test closes the popup with "Leave", so the two tests together cover both
        // answers.
        agent.Click(agent.Find("Stay"));
        agent.Wait(frames: 15);
        Assert.Equal("False", agent.Read(agent.Find("Question"), "IsActive"));
    }
}
