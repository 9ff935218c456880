using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The running components that override one callback, in their order. Objects may come, go, switch off and on while it runs;
/// nothing is copied and nothing allocated.
/// </summary>
internal sealed class CallbackList(Callbacks callback, Action<Component> call)
{
    private readonly List<Component> m_members = [];
    private readonly List<Component> m_newcomers = [];
    private bool m_hasLeavers;

    /// <summary>Takes part from the next run on. Off and on again within one frame keeps the old place.</summary>
    public void Add(Component component)
    {
        if ((component.Kind.Overridden & callback) == 0 || (component.Joined & callback) != 0) return;
        component.Joined |= callback;
        m_newcomers.Add(component);
    }

    /// <param name="world">Knows which components rest. None: all of them are called.</param>
    public void Run(World? world)
    {
        AdmitNewcomers();
        foreach (var component in CollectionsMarshal.AsSpan(m_members))
        {
            if (!TakesPart(component)) { m_hasLeavers = true; continue; }
            if (world?.StandsStill(component) == true) continue;
            try { call(component); }
            catch (Exception error) { component.Report(error); }
        }
        if (m_hasLeavers) DropLeavers();
    }

    private bool TakesPart(Component component) => component.IsRunning && !(component.IsResting && (callback & Callbacks.InFrames) != 0);

    private void AdmitNewcomers()
    {
        foreach (var component in m_newcomers) m_members.Insert(~m_members.BinarySearch(component, Component.InOrder), component);
        m_newcomers.Clear();
    }

    private void DropLeavers()
    {
        m_hasLeavers = false;
        int left = 0;
        for (int i = 0; i < m_members.Count; i++)
        {
            var component = m_members[i];
            if (!TakesPart(component))
            {
                component.Joined &= ~callback;
                continue;
            }
            if (left < i) m_members[left] = component;
            left++;
        }
        m_members.RemoveRange(left, m_members.Count - left);
    }
}
