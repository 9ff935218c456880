using System.Collections;

namespace BobbleRally;

/// <summary>Lets a routine wait for an event: <c>yield return waiter.WaitForValues(UIEventCode.Popup_Closed);</c></summary>
public sealed class EventWaiter : IDisposable
{
    private RouterSubscription? m_subscription;

    /// <summary>The value that came; none while it waits.</summary>
    public Enum? Resut { get; private set; }

    /// <summary>What came with it.</summary>
    public object? Parameter { get; private set; }

    [ForPhones] public IEnumerator WaitForType(Type type) => WaitForType(EventRouter.Global, type);

    public IEnumerator WaitForType(EventRouter router, Type type) => Wait(() => router.Subscribe(React, type));

    [ForPhones] public IEnumerator WaitForValues(params Enum[] values) => WaitForValues(EventRouter.Global, values);

    public IEnumerator WaitForValues(EventRouter router, params Enum[] values) => Wait(() => router.Subscribe(React, values));

    public void React(Enum value, object? parameter)
    {
        Resut = value;
        Parameter = parameter;
    }

    /// <summary>For a waiter whose routine was stopped before its event came.</summary>
    public void Dispose() => m_subscription?.Dispose();

    private IEnumerator Wait(Func<RouterSubscription> subscribe)
    {
        Dispose();
        Resut = null;
        m_subscription = subscribe();
        while (Resut == null) yield return null;
        Dispose();
    }
}
