using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The running components that override one callback, in their order. Objects may come, go, switch off and on while it runs;
/// nothing is copied and nothing allocated. Who has left is let go at the end of the frame, as the next run may never come.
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

    /// <summary>Destroyed, switched off or resting.</summary>
    public void Leave(Component component) => m_hasLeavers |= (component.Joined & callback) != 0;

    /// <param name="world">Knows which components rest. None: all of them are called.</param>
    public void Run(World? world)
    {
        AdmitNewcomers();
        foreach (var component in CollectionsMarshal.AsSpan(m_members))
        {
            if (!TakesPart(component) || world?.StandsStill(component) == true) continue;
            try { call(component); }
            catch (Exception error) { component.Report(error); }
        }
    }

    public void LetLeaversGo()
    {
        if (!m_hasLeavers) return;
        m_hasLeavers = false;
        DropLeavers(m_newcomers);
        DropLeavers(m_members);
    }

    private bool TakesPart(Component component) => component.IsRunning && !(component.IsResting && (callback & Callbacks.InFrames) != 0);

    private void AdmitNewcomers()
    {
        foreach (var component in m_newcomers) m_members.Insert(~m_members.BinarySearch(component, Component.InOrder), component);
        m_newcomers.Clear();
    }

    private void DropLeavers(List<Component> components)
    {
        int left = 0;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!TakesPart(component))
            {
                component.Joined &= ~callback;
                continue;
            }
            if (left < i) components[left] = component;
            left++;
        }
        components.RemoveRange(left, components.Count - left);
    }
}
