using System.Runtime.CompilerServices;
using Engine;

namespace BobbleRally;

/// <summary>
/// The event bus for loosely coupled news: values of any enumeration, or texts, with one parameter. A value goes to its own
/// handlers first, then to those of its enumeration, then to those of everything, each in the order of subscription.
/// </summary>
public sealed class EventRouter
{
    private readonly Dictionary<Type, HandlerList> m_typeHandlers = [];
    private readonly Dictionary<Enum, HandlerList> m_valueHandlers = [];
    private readonly Dictionary<string, HandlerList> m_stringHandlers = [];
    private readonly HandlerList m_everythingHandler = new();
    private readonly Queue<RemovalData> m_removalList = new();
    private int m_handlingDepth;

    /// <summary>The one that the whole game shares.</summary>
    public static EventRouter Global => World.Current.Own<EventRouter>();

    public void RouteEvent<T>(T value, object? parameter = null) where T : struct, Enum => RouteEvent(Boxes<T>.Of(value), parameter);

    public void RouteEvent(Enum value, object? parameter = null)
    {
        if (m_valueHandlers.TryGetValue(value, out var ofValue)) CallHandlers(ofValue, value, parameter);
        if (m_typeHandlers.TryGetValue(value.GetType(), out var ofType)) CallHandlers(ofType, value, parameter);
        CallHandlers(m_everythingHandler, value, parameter);
    }

    public void RouteEvent(string text, object? parameter = null)
    {
        if (m_stringHandlers.TryGetValue(text, out var ofText)) CallHandlers(ofText, text, parameter);
        CallHandlers(m_everythingHandler, text, parameter);
    }

    // Subscribe finds the kind of a handler; a bare method given to these would have none.
    internal void AddHandlerForAll(Delegate handler) => m_everythingHandler.Add(handler);

    internal void AddHandlerForType(Delegate handler, Type type) => ListOf(m_typeHandlers, type).Add(handler);

    internal void AddHandlerForValues(Delegate handler, Enum[] values)
    {
        foreach (var value in values) ListOf(m_valueHandlers, value).Add(handler);
    }

    internal void AddHandlerForStrings(Delegate handler, string[] texts)
    {
        foreach (string text in texts) ListOf(m_stringHandlers, text).Add(handler);
    }

    internal void RemoveHandlerForAll(Delegate handler) => RemoveDelegate(m_everythingHandler, handler);

    internal void RemoveHandlerForType(Delegate handler, Type type) => RemoveDelegate(ListOf(m_typeHandlers, type), handler);

    internal void RemoveHandlerForValues(Delegate handler, Enum[] values)
    {
        foreach (var value in values) RemoveDelegate(ListOf(m_valueHandlers, value), handler);
    }

    internal void RemoveHandlerForStrings(Delegate handler, string[] texts)
    {
        foreach (string text in texts) RemoveDelegate(ListOf(m_stringHandlers, text), handler);
    }

    private static HandlerList ListOf<T>(Dictionary<T, HandlerList> lists, T key) where T : notnull
    {
        if (!lists.TryGetValue(key, out var list)) lists[key] = list = new HandlerList();
        return list;
    }

    private void RemoveDelegate(HandlerList list, Delegate handler)
    {
        if (m_handlingDepth == 0) list.Remove(handler);
        else m_removalList.Enqueue(new RemovalData(handler, list));
    }

    private void CallHandlers(HandlerList list, object code, object? parameter)
    {
        m_handlingDepth++;
        foreach (var handler in list.Handlers)
        {
            try { Call(handler, code, parameter); }
            catch (Exception error) { World.Current.ReportFailure($"EventRouter: {code}", error); }
        }
        m_handlingDepth--;
        EmptyRemovalList();
    }

    private static void Call(Delegate handler, object code, object? parameter)
    {
        switch (handler)
        {
            case Handler0 call: call(); break;
            case Handler1 call when code is Enum value: call(value); break;
            case Handler2 call when code is Enum value: call(value, parameter); break;
            case HandlerString1 call when code is string text: call(text); break;
            case HandlerString2 call when code is string text: call(text, parameter); break;
        }
    }

    private void EmptyRemovalList()
    {
        while (m_removalList.TryDequeue(out var removal)) removal.DelegateList.Remove(removal.HandlerToRemove);
    }

    private readonly record struct RemovalData(Delegate HandlerToRemove, HandlerList DelegateList);

    // The array is replaced, never changed: an event reaches the handlers that were there when it came, and costs no copy.
    private sealed class HandlerList
    {
        public Delegate[] Handlers { get; private set; } = [];

        public void Add(Delegate handler) => Handlers = [.. Handlers, handler];

        public void Remove(Delegate handler)
        {
            int place = Array.IndexOf(Handlers, handler);
            if (place >= 0) Handlers = [.. Handlers[..place], .. Handlers[(place + 1)..]];
        }
    }

    // Some values are routed in every frame, and a new object for each would be garbage. Plain arrays, for .NET would translate a
    // whole dictionary for each enumeration, and the player would feel it with the first coin.
    private static class Boxes<T> where T : struct, Enum
    {
        private static readonly int[] s_values = Enum.GetValuesAsUnderlyingType<T>() as int[] ?? [];
        private static readonly Enum[] s_boxes = Array.ConvertAll(s_values, static value => (Enum)Enum.ToObject(typeof(T), value));

        public static Enum Of(T value) =>
            Unsafe.SizeOf<T>() == sizeof(int) && Array.IndexOf(s_values, Unsafe.BitCast<T, int>(value)) is >= 0 and var place ? s_boxes[place] : value;
    }
}
