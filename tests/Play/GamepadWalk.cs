namespace BobbleRally.Play;

/// <summary>Finds the way to any element of a screen with the four directions of a gamepad, and remembers where each direction leads.</summary>
internal sealed class GamepadWalk
{
    private const int k_mostSteps = 200;

    private static readonly string[] s_directions = ["PadDown", "PadRight", "PadUp", "PadLeft"];

    private readonly Agent m_agent;
    private readonly string m_events;
    private readonly ILookup<string, (string Path, string Id)> m_named;
    private readonly Dictionary<(string From, string Direction), string> m_ways = [];
    private string m_here;

    public GamepadWalk(Agent agent)
    {
        m_agent = agent;
        m_events = agent.Find("Events:EventSystem");
        m_named = agent.Clickables(below: "").ToLookup(path => path.Split('/')[^1], path => (path, agent.Find("xpath", path)));
        // If nothing has the focus yet, the first press only shows it.
        agent.Press("PadDown");
        m_here = Look();
    }

    /// <summary>Returns false if no way leads to the element.</summary>
    public bool GoTo(string target)
    {
        for (int steps = 0; steps < k_mostSteps && m_here != target; steps++)
        {
            if ((FindWay(place => place == target) ?? FindWay(HasUntriedDirection)) is not { } way) return false;
            Move(way.Count > 0 ? way[0] : s_directions.First(direction => !m_ways.ContainsKey((m_here, direction))));
        }
        return m_here == target;
    }

    private bool HasUntriedDirection(string place) => s_directions.Any(direction => !m_ways.ContainsKey((place, direction)));

    // Returns the shortest known way. Scrolling may change some ways, so this is calculated again after each step.
    private List<string>? FindWay(Predicate<string> isGoal)
    {
        var waysTo = new Dictionary<string, List<string>> { [m_here] = [] };
        var open = new Queue<string>([m_here]);
        while (open.TryDequeue(out string? place))
        {
            if (isGoal(place)) return waysTo[place];
            foreach (string direction in s_directions)
                if (m_ways.TryGetValue((place, direction), out string? next) && waysTo.TryAdd(next, [.. waysTo[place], direction])) open.Enqueue(next);
        }
        return null;
    }

    private void Move(string direction)
    {
        m_agent.Press(direction);
        string before = m_here;
        m_here = Look();
        m_ways[(before, direction)] = m_here;
    }

    // Several elements may have the same name, for example in the rows of a list. Then the ids decide. Sliders are found only by their names.
    private string Look()
    {
        string name = m_agent.Read(m_events, "Selected");
        var namesakes = m_named[name].ToList();
        return namesakes.Count > 1 ? namesakes.First(element => m_agent.IsSelected(element.Id)).Path : namesakes.FirstOrDefault((name, "")).Item1;
    }
}
