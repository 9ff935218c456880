/*
 * Tests UIUtils on real elements in a headless game: paths, moving a box onto one with another
 * parent, finding what is under the pointer, and callbacks for pointer events.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class UIUtilsTests
{
    [Fact]
    public void A_box_can_be_put_over_another_in_another_parent()
    {
        using var game = HeadlessGame.Open();
        var canvas = Interface.New<Canvas>("Canvas");
        var card = Interface.New<Picture>("Card").In(Interface.New<Box>("Row").In(canvas).At(Corner.TopLeft, 40, 30, 500, 100));
        var coin = Interface.New<Box>("Coin").In(Interface.New<Box>("Corner").In(canvas).At(Corner.BottomRight, 10, 10, 80, 80));
        card.At(Corner.Right, 20, 0, 60, 60);
        Assert.Equal("/Canvas/Row/Card", UIUtils.GetComponentPath(card));

        // The two parents hang on opposite corners, so copying the anchored position would miss.
        // The result is the position, seen from the coin's own parent, that puts it on the card.
        coin.AnchoredPosition = UIUtils.SwitchToRectTransform(card.Box, coin);
        Assert.Equal(card.Owner.Position, coin.Owner.Position);
        Assert.Equal(coin.AnchoredPosition, UIUtils.SwitchToRectTransform(coin, coin));

        // Element positions count from the bottom and the pointer from the top, hence 720 minus y.
        var inWindow = new System.Numerics.Vector2(card.Owner.Position.X, 720 - card.Owner.Position.Y);
        Assert.True(UIUtils.IsPointerOverUIElement(inWindow, card.Owner));
        Assert.False(UIUtils.IsPointerOverUIElement(new(1270, 10)));
    }

    [Fact]
    public void Callbacks_hear_what_happens_to_an_element()
    {
        using var game = HeadlessGame.Open();
        var heard = new List<string>();
        var button = Interface.New<Button>("Button").In(Interface.New<Canvas>("Canvas")).At(Corner.Middle, 0, 0, 100, 100);
        button.Owner.Add<Picture>();
        button.Clicked += () => heard.Add("clicked");
        var entered = UIUtils.CreateEventTriggerDelegate(EventTriggerType.PointerEnter, () => heard.Add("entered"));
        // The cast holds because a PointerDown trigger passes a PointerEvent.
        var pressed = UIUtils.CreateEventTriggerDelegate(EventTriggerType.PointerDown, pointer => heard.Add($"pressed {((PointerEvent)pointer).TapCount}"));
        button.Owner.Add<EventTrigger>().Triggers.AddRange([entered, pressed]);
        game.Click(button.Owner);
        // The order matters too: the pointer enters before it presses, and the click comes last.
        Assert.Equal(["entered", "pressed 1", "clicked"], heard);
    }
}
