namespace BobbleRally.Play;

/// <summary>Plays with a single device, and presses only what the game shows as selected.</summary>
internal sealed class Player(Agent agent, string device)
{
    private const int k_longestRace = 6000, k_mostSteps = 12;

    private static readonly Dictionary<string, (string[] Directions, string Accept)> s_devices = new()
    {
        ["keyboard"] = (["Right", "Left", "Down", "Up"], "Enter"),
        ["gamepad"] = (["PadRight", "PadLeft", "PadDown", "PadUp"], "PadA"),
    };

    private readonly string m_screens = agent.Await("ScreenManager:ScreenManager"), m_focus = agent.Await("EventSystem:EventSystem");
    private (int X, int Y) m_gas;

    /// <summary>The name of the screen, such as "UIHomeScreen", or of the popup above it.</summary>
    public string Sees => agent.Read(m_screens, "FocusedScreen").Split('.')[^1];

    public void WaitFor(string screen)
    {
        try { Patience.Await(() => Sees == screen, () => agent.Wait(frames: 5)); }
        catch (TimeoutException) { throw new InvalidOperationException($"Instead of {screen} the player sees {Sees}."); }
        agent.Wait(frames: 15);
    }

    /// <summary>Enters the year of birth and chooses a face.</summary>
    public void Introduce()
    {
        WaitFor("UIAgeGateScreen");
        if (device == "mouse")
        {
            var (x, y) = agent.CentreOf(agent.Find("Years"));
            agent.Point((x, y + (agent.CentreOf(agent.Find("Next")).Y - y) / 3), "press");         // one of those below the middle
            agent.Wait(frames: 15);
            Choose("Next");
        }
        else
        {
            var (directions, accept) = s_devices[device];
            agent.Press(directions[2]);
            agent.Wait(frames: 15);
            agent.Press(accept);
        }
        WaitFor("UIChooseAvatarScreen");
        Choose(device == "mouse" ? "Confirm" : "Face 3");
        WaitFor("UIHomeScreen");
    }

    public void Choose(string name)
    {
        if (device == "mouse")
        {
            agent.Click(Find(name));
            return;
        }
        var (directions, accept) = s_devices[device];
        string before = "";
        for (int step = 0; agent.Read(m_focus, "Selected") is var here && here != name; step++)
        {
            if (step == k_mostSteps) throw new InvalidOperationException($"On {Sees} no way leads from {here} to {name}.");
            agent.Press(directions[Towards(name, here, isStuck: here == before)]);
            before = here;
        }
        Assert.Equal((name, "True"), (name, agent.Read(m_focus, "ShowsSelection")));
        agent.Press(accept);
    }

    /// <summary>Returns the direction to the element: 0 right, 1 left, 2 down, 3 up. If the last one led nowhere, tries the other axis.</summary>
    private int Towards(string name, string here, bool isStuck)
    {
        if (string.IsNullOrEmpty(here)) return 0;      // any direction shows the focus
        var from = agent.AreaOf(agent.Find(here));
        var to = agent.AreaOf(Find(name));
        // From edge to edge: a wide button below a narrow one lies below it, wherever its middle is.
        int across = Math.Max(to.Left - from.Right, 0) + Math.Min(to.Right - from.Left, 0);
        int down = Math.Max(to.Top - from.Bottom, 0) + Math.Min(to.Bottom - from.Top, 0);
        return Math.Abs(across) > Math.Abs(down) != isStuck ? across > 0 ? 0 : 1 : down > 0 ? 2 : 3;
    }

    // Other things may have the same name as what can be pressed.
    private string Find(string name) =>
        agent.Find("xpath", agent.Clickables(below: "").Last(path => path.EndsWith("/" + name, StringComparison.Ordinal)));

    public void HoldGas(bool isDown)
    {
        if (device == "keyboard") agent.Ask("Key", new { key = "Right", phase = isDown ? "down" : "up" });
        if (device == "gamepad") agent.Ask("Axis", new { name = "RightTrigger", value = isDown ? 1 : 0 });
        if (device != "mouse") return;
        if (isDown) m_gas = agent.CentreOf(agent.Find("Gas"));
        agent.Point(m_gas, isDown ? "down" : "up");
    }

    /// <summary>Holds the gas until the race ends.</summary>
    public void Race()
    {
        WaitFor("UIHudScreen");
        HoldGas(true);
        for (int frames = 0; Sees == "UIHudScreen"; frames += 30)
        {
            if (frames > k_longestRace) throw new InvalidOperationException("The race never ends.");
            agent.Wait(frames: 30);
        }
        HoldGas(false);
        agent.Wait(frames: 15);
    }

    /// <summary>Closes popups that explain something.</summary>
    public void ReadTutorials()
    {
        while (Sees == "UITutorialPopup")
        {
            WaitFor("UITutorialPopup");      // it may just be on its way in
            Choose("Confirm");
            agent.Wait(frames: 15);
        }
    }
}
