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

        coin.AnchoredPosition = UIUtils.SwitchToRectTransform(card.Box, coin);
        Assert.Equal(card.Owner.Position, coin.Owner.Position);
        Assert.Equal(coin.AnchoredPosition, UIUtils.SwitchToRectTransform(coin, coin));

        var inWindow = new System.Numerics.Vector2(card.Owner.Position.X, 720 - card.Owner.Position.Y);
        Assert.True(UIUtils.IsPointerOverUIElement(inWindow, card.Owner));
        Assert.False(UIUtils.IsPointerOverUIElement(new(1270, 10)));
    }
}
