using Engine;

namespace BobbleRally;

/// <summary>Holds events back and routes them, in their order, once the frame's work is done.</summary>
public sealed class EventBuffer : Component
{
    private readonly Queue<(object Code, object? Parameter)> m_eventQueue = new();

    public bool RouteOnUpdate { get; set; }
    public bool RouteOnLateUpdate { get; set; } = true;

    [ForPhones] public void BufferEvent(Enum value, object? parameter = null) => m_eventQueue.Enqueue((value, parameter));

    [ForPhones] public void BufferEvent(string text, object? parameter = null) => m_eventQueue.Enqueue((text, parameter));

    /// <summary>What the handlers buffer meanwhile goes out as well.</summary>
    public void SendEvents()
    {
        while (m_eventQueue.TryDequeue(out var routed))
        {
            if (routed.Code is Enum value) EventRouter.Global.RouteEvent(value, routed.Parameter);
            else EventRouter.Global.RouteEvent((string)routed.Code, routed.Parameter);
        }
    }

    protected override void OnFrame()
    {
        if (RouteOnUpdate) SendEvents();
    }

    protected override void OnAfterFrame()
    {
        if (RouteOnLateUpdate) SendEvents();
    }
}
