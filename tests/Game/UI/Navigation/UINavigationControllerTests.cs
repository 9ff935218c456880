/*
 * Checks how UINavigationController links elements, moves the focus along the links and reacts to
 * events. New builds an element under a shared canvas, and Sends and Recieves make the two kinds
 * of handler that find each other through the text in k_link. The links end up in
 * Selectable.Navigation, where the tests read them. Where keys are tapped, Tab comes before the
 * starting element is selected, as Tab can move the focus itself.
 */
using Engine;
using static BobbleRally.UINavigationController;

namespace BobbleRally.Tests;

public sealed class UINavigationControllerTests
{
    private const string k_link = "BackButtonDown";

    private static Selectable New(string name, Action<UINavigationController>? configure = null)
    {
        var canvas = World.Current.Find<Canvas>() ?? Interface.New<Canvas>("Canvas");
        return World.Current.Create(name, owner =>
        {
            owner.Add<Box>();
            // With explicit navigation, the focus has only the links that handlers or tests set,
            // so a neighbour can't be reached just because it is near.
            owner.Add<Selectable>().Navigation = new Navigation(NavigationMode.Explicit);
            // If configure is null, its argument isn't evaluated either, and the element gets no
            // controller. Tests that want a controller without handlers pass an empty lambda.
            configure?.Invoke(owner.Add<UINavigationController>());
        }, canvas.Owner).Require<Selectable>();
    }

    /// <summary>
    /// The sender calls out when it is enabled, but only if it can be pressed. Its links say which
    /// side the call connects, and None leaves that to the reciever.
    /// </summary>
    private static NavigationHandler Sends(NavigationConnectionType links, int priority = 0) => new()
    {
        EventString = k_link, TransmissionType = NavigationTransmissionType.SendOnEnable, ConnectionType = links, Priority = priority,
        InteractabilityType = NavigationInteractabilityType.InteractableOnly,
    };

    private static NavigationHandler Recieves(NavigationConnectionType links) => new()
    {
        EventString = k_link, TransmissionType = NavigationTransmissionType.Recieve, ConnectionType = links,
    };

    /// <summary>
    /// The key is pressed and released before the next frame, so even the shortest tap must count.
    /// </summary>
    private static void Tap(in HeadlessGame game, Key key)
    {
        game.Hold(key);
        game.Release(key);
        game.Run(seconds: 0.1);
    }

    /// <summary>
    /// Self links only the side whose handler has it, Both on either side links the two, and None
    /// adds nothing. In the first row, Down of Back becomes Play, while Up of Play stays null.
    /// </summary>
    [Theory]
    [InlineData(NavigationConnectionType.Self, NavigationConnectionType.None, true, false)]
    [InlineData(NavigationConnectionType.None, NavigationConnectionType.Self, false, true)]
    [InlineData(NavigationConnectionType.None, NavigationConnectionType.Both, true, true)]
    [InlineData(NavigationConnectionType.Both, NavigationConnectionType.None, true, true)]
    [InlineData(NavigationConnectionType.None, NavigationConnectionType.None, false, false)]
    public void Elements_that_never_met_link_up_by_name(
        NavigationConnectionType recieverLinks, NavigationConnectionType senderLinks, bool linksReciever, bool linksSender)
    {
        using var game = HeadlessGame.Open();
        var sender = New("Play", element => element.UpHandlers = [Sends(senderLinks)]);
        var reciever = New("Back", element => element.DownHandlers = [Recieves(recieverLinks)]);
        game.Run(seconds: 0.1);
        Assert.Equal((linksReciever ? sender : null, linksSender ? reciever : null), (reciever.Navigation.Down, sender.Navigation.Up));

        reciever.Owner.SetActive(false);
        // No frame runs in between, so the link must go at the moment the reciever is hidden.
        Assert.Null(reciever.Navigation.Down);
    }

    /// <summary>
    /// With equal priorities the later call wins, so 1 and 1 give Second.
    /// </summary>
    [Theory]
    [InlineData(5, 1, "Second")]
    [InlineData(1, 5, "First")]
    [InlineData(1, 1, "Second")]
    public void Of_several_senders_the_smallest_priority_wins(int first, int second, string winner)
    {
        using var game = HeadlessGame.Open();
        var reciever = New("Back", element => element.DownHandlers = [Recieves(NavigationConnectionType.Self)]);
        foreach (var (name, priority) in ((string, int)[])[("First", first), ("Second", second)])
        {
            New(name, element => element.UpHandlers = [Sends(NavigationConnectionType.None, priority)]);
            // Running after each sender lets First call out before Second exists, which settles
            // who is later.
            game.Run(seconds: 0.1);
        }
        Assert.Equal(winner, reciever.Navigation.Down?.Owner.Name);
    }

    [Fact]
    public void One_that_cant_be_pressed_calls_out_only_when_it_comes_back_usable()
    {
        using var game = HeadlessGame.Open();
        var reciever = New("Back", element => element.DownHandlers = [Recieves(NavigationConnectionType.Self)]);
        var sender = New("Play", element => element.UpHandlers = [Sends(NavigationConnectionType.None)]);
        // This comes before the game first runs, so the sender can't be pressed when its call
        // would go out.
        sender.IsInteractable = false;
        game.Run(seconds: 0.1);
        Assert.Null(reciever.Navigation.Down);
        sender.Owner.SetActive(false);
        // Changed while the element is hidden, so that its return in the next line is what calls
        // out. No frame follows, so the link must be there at once.
        sender.IsInteractable = true;
        sender.Owner.SetActive(true);
        Assert.Same(sender, reciever.Navigation.Down);
    }

    [Theory]
    [InlineData("BC", "C")]     // past one that is hidden
    [InlineData("B", "A")]      // nothing behind it
    [InlineData("BA", "A")]     // the links lead back
    [InlineData("BB", "A")]     // or round in a circle
    public void Moving_on_passes_what_is_hidden_and_never_gets_lost(string way, string reached)
    {
        using var game = HeadlessGame.Open();
        var elements = new Dictionary<char, Selectable>();
        foreach (char name in "ABC") elements[name] = New(name.ToString(), _ => { });
        var from = elements['A'];
        // Chains the elements in the order of the letters: BC leads from A to B to C, and BB makes
        // B lead to itself.
        foreach (char name in way)
        {
            from.Navigation = from.Navigation with { Right = elements[name] };
            from = elements[name];
        }
        elements['B'].Owner.SetActive(false);
        // Hiding an element can clear its links, so the way on from B is set again afterwards.
        // With a single letter there is none, and the focus has to stay on A.
        elements['B'].Navigation = elements['B'].Navigation with { Right = way.Length > 1 ? elements[way[1]] : null };
        Tap(game, Key.Tab);
        GamepadController.SetSelectedElement(elements['A']);
        Tap(game, Key.Right);
        Assert.Equal(reached, EventSystem.Current!.Selected?.Name);
    }

    [Fact]
    public void With_memory_the_way_back_is_the_way_that_led_there()
    {
        using var game = HeadlessGame.Open();
        var above = New("Above", _ => { });
        var other = New("Other", _ => { });
        var below = New("Below", element => element.AllowMemoryNavigation = true);
        above.Navigation = above.Navigation with { Down = below };
        // The plain link leads elsewhere on purpose: only the memory of coming from Above can make
        // Up return there.
        below.Navigation = below.Navigation with { Up = other };
        Tap(game, Key.Tab);
        GamepadController.SetSelectedElement(above);
        Tap(game, Key.Down);
        Assert.True(below.IsSelected);
        Tap(game, Key.Up);
        Assert.True(above.IsSelected);
    }

    [Fact]
    public void An_event_selects_the_element_as_soon_as_it_can_be_pressed_and_pressing_it_tells_another()
    {
        using var game = HeadlessGame.Open();
        string? pressed = null;
        using var listening = EventRouter.Global.Subscribe((HandlerString1)(text => pressed = text), "Confirmed");
        var button = New("Confirm", element =>
        {
            element.SelectionEvent = "ConfirmPlease";
            element.SetSubmissionEvent("Confirmed");
        });
        button.IsInteractable = false;
        Tap(game, Key.Tab);
        // The event comes once, while the button can't be pressed, so the controller must remember
        // it until it can.
        EventRouter.Global.RouteEvent("ConfirmPlease");
        game.Run(seconds: 0.1);
        Assert.False(button.IsSelected);
        button.IsInteractable = true;
        game.Run(seconds: 0.1);
        Assert.True(button.IsSelected);
        Tap(game, Key.Enter);
        Assert.Equal("Confirmed", pressed);
    }
}
