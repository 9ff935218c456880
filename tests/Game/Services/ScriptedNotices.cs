namespace BobbleRally.Tests;

/// <summary>A system that shows notifications. It remembers those that are planned and not cancelled.</summary>
internal sealed class ScriptedNotices : ILocalNotifications
{
    private int m_lastId = 40;

    public bool IsAvailable { get; set; } = true;

    public SortedDictionary<int, string> Planned { get; } = [];

    public int Schedule(long secondsFromNow, string title, string body)
    {
        Planned[++m_lastId] = $"{secondsFromNow}: {title} {body}";
        return m_lastId;
    }

    public void Cancel(int id) => Planned.Remove(id);
}
