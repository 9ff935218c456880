using Engine;

namespace BobbleRally;

/// <summary>The screen belongs to the vehicle. Its name is at the upper left, and its price at the lower right.</summary>
internal static class CloseupLayout
{
    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.1f, from: 0)
            .Fade("Name", 1, 0.08f, from: 0, at: 0.15f).Scale("Name", 1, 0.18f, Ease.BackOut, from: 1.3f, at: 0.15f)
            .Fade("Values", 1, 0.15f, from: 0, at: 0.3f)
            .Fade("How", 1, 0.15f, from: 0, at: 0.6f)
            .Fade("Buy", 1, 0.1f, from: 0, at: 0.45f).Scale("Buy", 1, 0.25f, Ease.BackOut, from: 0.7f, at: 0.45f)
            .Fade("Offer", 1, 0.1f, from: 0, at: 0.45f).Scale("Offer", 1, 0.25f, Ease.BackOut, from: 0.7f, at: 0.45f)
            .Fade("Garage", 1, 0.1f, from: 0, at: 0.45f).Scale("Garage", 1, 0.25f, Ease.BackOut, from: 0.7f, at: 0.45f),
        new AnimationClip().Fade("", 0, 0.12f));

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddScreen<UIVehicleCloseupPopup>(s_motion);
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        TurningHand.Build(popup.Turn).In(popup);
        popup.m_backButton = CollectionLayout.BackButton(popup.OnBackClicked).In(popup);
        popup.m_backButton.Owner.Add<TurningKeys>().Popup = popup;
        BesideMascot.Place(Name(popup).In(popup), 112, 10, 900, 96);
        popup.m_setSign = BesideMascot.Place(Kit.WorldSign("World").In(popup), 116, 104, 900, 44);
        popup.m_setPurchaseUnlockMessage = BesideMascot.Place(Kit.Tag("Closed", "lock").In(popup), 120, 158, 900, 32);
        popup.m_setPurchaseUnlockMessage.Owner.Require<Tag>().Text = "CLOSEUP_WITH_WORLD";
        var values = Kit.Panel("Values", Styles.Board).In(popup).At(Corner.TopLeft, 30, 212, 380, 300);
        popup.m_praise = Kit.Text("", 30, Styles.Light, "Praise").In(values).At(Corner.Top, 0, 14, 340, 84);
        popup.m_values = VehicleValues.Build(346, Styles.Light).In(values).At(Corner.TopLeft, 16, 110, 346, 180);
        popup.m_howPanel = Kit.Panel("How", Styles.Glass with { Radius = 26 }).In(popup).At(Corner.BottomLeft, 30, 26, 372, 164);
        popup.m_how = Kit.Text("", name: "Text").In(popup.m_howPanel).Fill(12);
        popup.m_premiumCurrency = Kit.Counter("Gems", "gem", 46).In(popup).At(Corner.TopRight, 26, 26, 170, 46);
        popup.m_purchaseButton = Kit.Button("Buy", GarageLayout.UnlockStyle with { Radius = 40 }, "0", 60, "gem", 72).In(popup)
            .At(Corner.BottomRight, 30, 26, 372, 120);
        popup.m_purchaseButton.Clicked += popup.OnBuyTruck;
        popup.m_offerButton = Kit.Button("Offer", GarageLayout.UnlockStyle with { Radius = 40 }, "", 58).In(popup).At(Corner.BottomRight, 30, 26, 372, 120);
        popup.m_offerButton.Clicked += popup.OnPurchaseClicked;
        OfferSign.AddTo(popup.m_offerButton, Corner.TopLeft, 24, -12, () => popup.Truck);
        popup.m_bundle = PrizeAmounts.Build(44, 1, Styles.Display).In(popup.m_offerButton).At(Corner.Top, 0, -70, 404, 48);
        popup.m_garageButton = Kit.MainButton("Garage", "CLOSEUP_GARAGE", 44, icon: "wrench").In(popup).At(Corner.BottomRight, 30, 26, 404, 120);
        popup.m_garageButton.Clicked += popup.OnGarageClicked;
        foreach (var button in (ReadOnlySpan<Button>)[popup.m_purchaseButton, popup.m_offerButton, popup.m_garageButton])
        {
            button.Owner.Add<TurningKeys>().Popup = popup;
            button.Navigation = new Navigation(NavigationMode.Explicit, Up: popup.m_backButton);
        }
    }

    private static Stack Name(UIVehicleCloseupPopup popup)
    {
        var name = Kit.Title("", 60, Styles.Shout, "Title").Size(0, 72);
        name.FitsText = true;
        popup.TitleText = name;
        popup.m_coin = CoinIcon.Build("Coin", 54);
        popup.m_superchargeIcon = Kit.Icon("bolt", "Supercharged").Size(54, 54);
        var line = Kit.Line(10, name, popup.m_coin, popup.m_superchargeIcon);
        line.Owner.Name = "Name";
        line.Align = Align.Start;
        return line;
    }

    /// <summary>Turns the vehicle with the left and right keys.</summary>
    private sealed class TurningKeys : Component, IMoveHandler
    {
        public UIVehicleCloseupPopup Popup { get; set; } = null!;

        public void OnMove(MoveEvent move)
        {
            if (move.Direction is MoveDirection.Left or MoveDirection.Right) Popup.TurnBy(move.Direction == MoveDirection.Left ? 1 : -1);
        }
    }
}
