using Engine;

namespace BobbleRally;

/// <summary>The look of the offers that come after a race.</summary>
internal static class UpsellLayout
{
    private const float k_card = 356, k_cardHeight = 50;

    private static readonly PanelStyle s_buy = GarageLayout.UnlockStyle with { Radius = 40 };

    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.1f, from: 0)
            .Fade("Name", 1, 0.08f, from: 0, at: 0.15f).Scale("Name", 1, 0.18f, Ease.BackOut, from: 1.3f, at: 0.15f)
            .Fade("Offer", 1, 0.1f, from: 0, at: 0.45f).Scale("Offer", 1, 0.25f, Ease.BackOut, from: 0.7f, at: 0.45f),
        new AnimationClip().Fade("", 0, 0.12f));

    public static void AddTo(World world)
    {
        world.Templates.Add(UIUpsellPopup.k_name, BuildVehicle);
        world.Templates.Add(UIUpsellSetPopup.k_name, BuildSet);
    }

    /// <summary>The name and the coins of one of the vehicles in the offer for a set, below its stand.</summary>
    public static Panel Vehicle(Truck truck, int coins)
    {
        var card = Kit.Panel(truck.Name, Styles.Board).Size(k_card, k_cardHeight);
        var name = Kit.Title(truck.LocalisedName, 28, Styles.Display, "Name").Size(0, 36);
        name.FitsText = true;
        var tick = truck.IsUnlocked ? Kit.Sign(Sign.Tick, Color.Rgb(0x6fe04a)).Size(32, 32) : null;
        var coin = CoinIcon.Build("Coin", 36);
        coin.Colours = truck.CoinColours;
        var amount = Kit.Title("+" + Kit.Number(coins), 28, Styles.Title, "Coins").Size(0, 36);
        amount.FitsText = true;
        Kit.Line(8, name, tick, coin, amount).In(card).At(Corner.Middle, 0, 0, k_card - 24, 40);
        return card;
    }

    /// <summary>A red sign over the corner of a button.</summary>
    public static Label Value(Button button)
    {
        var sign = Kit.Panel("Value", Styles.BadgeRed).In(button).At(Corner.TopRight, -8, -12, 78, 34);
        sign.IsHitTarget = false;
        return Kit.Title("", Styles.SmallTitle, Styles.Light, "Times").In(sign).Fill(4);
    }

    /// <summary>Shows how many times its price the offer is worth, if that is worth mentioning.</summary>
    public static void ShowValue(Label sign, Products.Product offer)
    {
        sign.Text = offer.ValueText;
        sign.Owner.Parent!.SetActive(offer.ValueText != "");
    }

    private static void BuildVehicle(SceneObject owner)
    {
        var popup = owner.AddScreen<UIUpsellPopup>(s_motion);
        var offer = AddOffer(popup);
        var what = Kit.Title("UPSELL_TITLE", 34, Styles.Display, "What").Size(0, 44);
        popup.m_truckName = Kit.Title("", 84, Styles.Shout, "Vehicle").Size(0, 100);
        what.Align = popup.m_truckName.Align = popup.m_truckName.AlignAlong = Align.Start;
        var name = Interface.New<Stack>("Name").With(what, popup.m_truckName).In(popup);
        name.AlignAcross = Align.Fill;
        BesideMascot.Place(name, 60, 30, 900, 144);
        popup.m_extras = Kit.Panel("Extras", Styles.Board).In(offer);
        popup.m_picture = Kit.Icon("toy-truck", "Vehicle").Size(92, 92);
        popup.m_bundle = Bundle.Build(54, 12).In(popup.m_extras).At(Corner.Top, 0, 12, 404, 60);
        popup.m_worth = Kit.Title("", 34, Styles.Display with { Top = 0xb9c8ee, Bottom = 0xb9c8ee }, "Worth").Size(0, 44);
        popup.m_worth.FitsText = true;
        var stroke = Kit.Panel("Stroke", PanelStyle.Flat(Styles.Red.Top, 3)).In(popup.m_worth).Fill();
        stroke.Box.SizeDelta = new(12, -38);
        popup.m_value = Kit.Line(14, popup.m_picture, Kit.Icon("gem").Size(46, 46), popup.m_worth).In(popup.m_extras).At(Corner.Bottom, 0, 12, 404, 50);
    }

    /// <summary>What all of it costs in gems otherwise.</summary>
    public static void ShowWorth(UIUpsellPopup popup, Products.Product offer)
    {
        bool isGood = offer.ValueText != "";
        popup.m_worth.Text = Kit.Number(offer.Worth);
        popup.m_value.Owner.SetActive(isGood);
        popup.m_extras.At(Corner.BottomRight, 449, 26, 404, isGood ? 138 : 84);
    }

    private static void BuildSet(SceneObject owner)
    {
        var popup = owner.AddScreen<UIUpsellSetPopup>(s_motion);
        var offer = AddOffer(popup);
        var name = Interface.New<Box>("Name").In(popup).At(Corner.Top, 0, 6, 1200, 140);
        popup.TitleText = Kit.Title("", 84, Styles.Shout, "World").In(name).At(Corner.Top, 0, 0, 1200, 96);
        Kit.Title("UPSELL_SET_BODY", 30, Styles.Display, "Explanation").In(name).At(Corner.Top, 0, 94, 1100, 36);
        popup.m_trucks = Interface.New<Box>("Vehicles").In(offer).Fill();
    }

    /// <summary>What both offers have: vehicles that a hand can turn, and the two answers.</summary>
    private static Box AddOffer<T>(UpsellPopup<T> popup) where T : UpsellPopup<T>.OfferData
    {
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        TurningHand.Build(popup.Turn).In(popup);
        var offer = Interface.New<Box>("Offer").In(popup).Fill();
        popup.m_buyButton = Kit.Button("Buy", s_buy, "", 58).In(offer).At(Corner.BottomRight, 30, 26, 404, 120);
        popup.m_buyButton.Clicked += popup.OnPurchaseClicked;
        var no = Kit.Button("No", Styles.Blue with { Radius = 28 }, "UPSELL_NO", 30).In(offer).At(Corner.BottomLeft, 60, 40, 260, 84);
        no.Clicked += popup.OnClose;
        popup.FirstSelectedUIObject = no;       // who just keeps pressing goes on to the next race
        return offer;
    }
}
