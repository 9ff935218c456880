/*
 * Turns a handler and what it listens to into a RouterSubscription, whose constructor registers it
 * at once. The overloads exist because the router tells handlers apart by their delegate type when
 * it calls them, so each handler has to arrive as one of these types.
 */
namespace BobbleRally;

/// <summary>
/// Every way to listen: to everything, to an enumeration, to some of its values, or to texts. Keep what is returned and
/// dispose it.
/// </summary>
public static class RouterSubscriptionEventRouterExtensions
{
    extension(EventRouter router)
    {
        // A Handler0 hears values and texts alike; the others are passed over when an event is of
        // the other kind.
        [ForPhones] public RouterSubscription Subscribe(Handler0 handler) => new(router, handler);
        [ForPhones] public RouterSubscription Subscribe(Handler1 handler) => new(router, handler);
        [ForPhones] public RouterSubscription Subscribe(Handler2 handler) => new(router, handler);
        [ForPhones] public RouterSubscription Subscribe(HandlerString1 handler) => new(router, handler);
        [ForPhones] public RouterSubscription Subscribe(HandlerString2 handler) => new(router, handler);

        // The type must be the enumeration itself, for the router looks up the exact type of the
        // value.
        [ForPhones] public RouterSubscription Subscribe(Handler0 handler, Type type) => new(router, handler, type);
        [ForPhones] public RouterSubscription Subscribe(Handler1 handler, Type type) => new(router, handler, type);
        public RouterSubscription Subscribe(Handler2 handler, Type type) => new(router, handler, type);

        // The handler is added once for each value given. Without any values, the overload for
        // everything is chosen instead.
        public RouterSubscription Subscribe(Handler0 handler, params Enum[] values) => new(router, handler, values);
        public RouterSubscription Subscribe(Handler1 handler, params Enum[] values) => new(router, handler, values);
        public RouterSubscription Subscribe(Handler2 handler, params Enum[] values) => new(router, handler, values);

        [ForPhones] public RouterSubscription Subscribe(Handler0 handler, params string[] texts) => new(router, handler, texts);
        [ForPhones] public RouterSubscription Subscribe(HandlerString1 handler, params string[] texts) => new(router, handler, texts);
        public RouterSubscription Subscribe(HandlerString2 handler, params string[] texts) => new(router, handler, texts);
    }
}
