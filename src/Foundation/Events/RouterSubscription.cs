/*
 * Puts a handler on a router when constructed and takes it off when disposed. The constructor
 * decides which of m_type, m_values and m_strings is set, none meaning a handler for everything,
 * and Dispose chooses the matching removal by that.
 */
namespace BobbleRally;

/// <summary>
/// A handler's place on a router, until it is disposed. Screens drop theirs when they leave, components when they are destroyed.
/// </summary>
public sealed class RouterSubscription : IDisposable
{
    private readonly Delegate m_handler;
    private readonly Type? m_type;
    /// <summary>
    /// The caller's array itself, not a copy: it must stay unchanged, as Dispose removes the
    /// handler by these same values.
    /// </summary>
    private readonly Enum[]? m_values;
    private readonly string[]? m_strings;
    private EventRouter? m_router;

    internal RouterSubscription(EventRouter router, Delegate handler)
    {
        m_router = router;
        m_handler = handler;
        router.AddHandlerForAll(handler);
    }

    internal RouterSubscription(EventRouter router, Delegate handler, Type type)
    {
        m_router = router;
        m_handler = handler;
        m_type = type;
        router.AddHandlerForType(handler, type);
    }

    internal RouterSubscription(EventRouter router, Delegate handler, Enum[] values)
    {
        m_router = router;
        m_handler = handler;
        m_values = values;
        router.AddHandlerForValues(handler, values);
    }

    internal RouterSubscription(EventRouter router, Delegate handler, string[] strings)
    {
        m_router = router;
        m_handler = handler;
        m_strings = strings;
        router.AddHandlerForStrings(handler, strings);
    }

    public void Dispose()
    {
        if (m_type != null) m_router?.RemoveHandlerForType(m_handler, m_type);
        else if (m_values != null) m_router?.RemoveHandlerForValues(m_handler, m_values);
        else if (m_strings != null) m_router?.RemoveHandlerForStrings(m_handler, m_strings);
        else m_router?.RemoveHandlerForAll(m_handler);
        // Makes a second Dispose do nothing. While the router is calling handlers it delays the
        // removal, so the current event may still arrive.
        m_router = null;
    }
}
