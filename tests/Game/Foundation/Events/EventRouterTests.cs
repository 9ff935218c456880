/*
 * Checks whom an EventRouter calls for an event, in what order, and what happens when handlers
 * fail or change during the call. Handlers write into m_heard, and the tests compare that list
 * with the expected calls. The test framework makes a new object for each test, so the router and
 * the list start empty. The test of buffered events uses the global router instead, through an
 * EventBuffer that sends when a frame runs.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class EventRouterTests
{
    private readonly List<string> m_heard = [];
    private readonly EventRouter m_router = new();

    [Fact]
    public void An_event_reaches_those_of_its_value_then_of_its_enumeration_then_of_everything()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        m_router.Subscribe(() => m_heard.Add("everything"));
        m_router.Subscribe((Enum code) => m_heard.Add($"every value: {code}"));
        m_router.Subscribe((string text, object? with) => m_heard.Add($"every text: {text} with {with}"));
        m_router.Subscribe((Enum code) => m_heard.Add($"type: {code}"), typeof(GameEventCode));
        m_router.Subscribe((Enum code, object? with) => m_heard.Add($"value: {code} with {with}"), GameEventCode.Level_Quit);
        m_router.Subscribe(() => m_heard.Add("the same number in another enumeration"), UIEventCode.Screen_HasTransitionedIn);
        m_router.Subscribe((string text) => m_heard.Add($"text: {text}"), "Back");

        m_router.RouteEvent(GameEventCode.Level_Quit, 7);
        // The order goes by how narrow the subscription is, not by when it was made. "everything"
        // was first to subscribe but comes third. Handlers for texts hear nothing of an
        // enumeration's value.
        Assert.Equal(["value: Level_Quit with 7", "type: Level_Quit", "everything", "every value: Level_Quit"], m_heard);

        m_heard.Clear();
        m_router.RouteEvent("Back", 8);
        m_router.RouteEvent("back");
        // Texts are compared with their case, so "back" misses the handler of "Back". Without a
        // parameter the handler gets null, which prints as nothing.
        Assert.Equal(["text: Back", "everything", "every text: Back with 8", "everything", "every text: back with "], m_heard);
    }

    [Fact]
    public void Handlers_may_leave_and_join_while_they_are_called()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        RouterSubscription? leaver = null, later = null;
        leaver = m_router.Subscribe(Leave, GameEventCode.Level_Reset);
        later = m_router.Subscribe(() => m_heard.Add("later"), GameEventCode.Level_Reset);

        m_router.RouteEvent(GameEventCode.Level_Reset);
        // A call goes to those who were there when it began: "later" is still heard although it
        // has just been disposed of, and the newcomer has to wait for the next event.
        Assert.Equal(["leaver", "later"], m_heard);
        m_router.RouteEvent(GameEventCode.Level_Reset);
        Assert.Equal(["leaver", "later", "newcomer"], m_heard);

        void Leave()
        {
            m_heard.Add("leaver");
            // The variable is filled by the time this runs, because subscribing doesn't call the
            // handler.
            leaver!.Dispose();
            later!.Dispose();
            m_router.Subscribe(() => m_heard.Add("newcomer"), GameEventCode.Level_Reset);
        }
    }

    [Fact]
    public void A_broken_handler_is_logged_and_stops_nobody()
    {
        var log = new List<string>();
        using var world = new World(new WorldSetup { Log = (kind, text) => log.Add($"{kind}: {text}") });
        using var visit = world.Enter();
        using var broken = m_router.Subscribe(() => throw new InvalidOperationException("Broken on purpose"));
        var twice = m_router.Subscribe(Hear);
        m_router.Subscribe(Hear);

        m_router.RouteEvent(UIEventCode.StuntStart);
        Assert.Contains("Broken on purpose", Assert.Single(log));
        Assert.StartsWith("Exception", log[0]);
        Assert.Equal(2, m_heard.Count);

        // The same method is subscribed twice, and each subscription ends for itself. Disposing of
        // one twice must not take the other away: 2 calls before and 1 more now make 3.
        twice.Dispose();
        twice.Dispose();
        m_router.RouteEvent(UIEventCode.StuntStart);
        Assert.Equal(3, m_heard.Count);

        void Hear() => m_heard.Add("heard");
    }

    [Fact]
    public void Buffered_events_go_out_after_the_frame_and_a_routine_can_wait_for_one()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var buffer = world.Create("Buffer").Add<EventBuffer>();
        using var waiter = new EventWaiter();
        var waiting = buffer.Run(waiter.WaitForValues(UIEventCode.Popup_Closed));
        // Buffers a second event while the first is being sent, and the single frame below must
        // deliver both.
        using var chain = EventRouter.Global.Subscribe(() => buffer.BufferEvent(UIEventCode.Popup_Closed, "the second"), "first");

        buffer.BufferEvent("first");
        Assert.Null(waiter.Resut);
        world.Frame();
        Assert.Equal((UIEventCode.Popup_Closed, "the second"), (waiter.Resut, waiter.Parameter));
        // The result is there after one frame, but the routine gets another one in which to notice
        // it and end.
        world.Frame();
        Assert.True(waiting.IsOver);
    }

    [Fact]
    public void Routing_makes_no_garbage()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        int heard = 0;
        m_router.Subscribe(() => heard++, AudioEventCode.BigAirLoop);
        // The first call is made outside the measurement, so that what is set up just once doesn't
        // count as garbage.
        m_router.RouteEvent(AudioEventCode.BigAirLoop);
        Assert.Equal(0, Garbage.Of(() => m_router.RouteEvent(AudioEventCode.BigAirLoop)));
        // One call above and at least one in the measurement; how often that repeats the action is
        // left open.
        Assert.InRange(heard, 2, int.MaxValue);
    }
}
