using Engine;

namespace BobbleRally;

/// <summary>The look of the offers that come after a race: the vehicles, and beside them one card with all that the player gets, saves and pays.</summary>
internal static class UpsellLayout
{
    private const float k_card = 480, k_height = 576, k_room = 420;

    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.1f, from: 0)
            .Fade("Offer", 1, 0.1f, from: 0, at: 0.3f).Scale("Offer", 1, 0.25f, Ease.BackOut, from: 0.7f, at: 0.3f),
        new AnimationClip().Fade("", 0, 0.12f));

    public static void AddTo(World world)
    {
        world.Templates.Add(UIUpsellPopup.k_name, static owner => Build(owner.AddScreen<UIUpsellPopup>(s_motion)));
        world.Templates.Add(UIUpsellSetPopup.k_name, static owner => Build(owner.AddScreen<UIUpsellSetPopup>(s_motion)));
    }

    /// <summary>What is new to the player, as large as it can be.</summary>
    public static void AddVehicle(Stack goods, Truck truck, Products.Product offer, bool isAlone)
    {
        Kit.Title(truck.LocalisedName.ToUpper(Localisation.Here.Culture), isAlone ? 96 : 54, Styles.Shout, "Vehicle").Size(k_room, isAlone ? 106 : 58).In(goods);
        PrizeAmounts.Build(isAlone ? 84 : 50).Size(k_room, isAlone ? 94 : 60).In(goods).Show(offer, truck);
    }

    /// <summary>The player has the vehicle, so only its coins come.</summary>
    public static void AddCoins(Stack goods, Truck truck, Products.Product offer)
    {
        var note = Kit.Panel(truck.Name, Styles.Note).Size(k_room, 66).In(goods);
        var picture = Kit.Icon("toy-truck", "Vehicle").Size(92, 92);
        picture.Sprite = truck.Picture;
        var coins = PrizeAmounts.Build(38, 1, Styles.Dark).Size(180, 48);
        Kit.Line(10, picture, Kit.Sign(Sign.Tick, Color.Rgb(0x3fae2c)).Size(34, 34), coins).In(note).Fill();
        coins.Show(offer, truck);
    }

    private static void Build<T>(UpsellPopup<T> popup) where T : UpsellPopup<T>.OfferData
    {
        const float Saving = 124;
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        TurningHand.Build(popup.Turn).In(popup);
        var card = Interface.New<Box>("Offer").In(popup).At(Corner.Right, 44, -16, k_card, k_height);
        Kit.AddPaper(card, Corner.Left, -9, 10);
        var plate = Kit.Panel("Plate", Styles.Purple with { Edge = 0xd3bcff, Radius = 26, Border = 4, Lip = 0, Gloss = 0.45f }).In(card).At(Corner.Top, 0, -36, 400, 72);
        plate.IsHitTarget = false;
        popup.TitleText = Kit.Title("UPSELL_TITLE", 36).In(plate).Fill(12);
        popup.m_goods = Kit.Column(8).In(card).At(Corner.Top, 0, 44, k_room, 290);
        popup.m_goods.Align = Align.Middle;
        popup.m_buyButton = Kit.Button("Buy", GarageLayout.UnlockStyle with { Radius = 36 }, "", 64).In(card).At(Corner.Bottom, 0, 104, k_room, 116);
        popup.m_buyButton.Clicked += popup.OnPurchaseClicked;
        var saving = Kit.Panel("Saving", Styles.BadgeRed with { Radius = Saving / 2, Border = 5 }).In(popup.m_buyButton).At(Corner.TopRight, -40, -26, Saving, Saving);
        saving.IsHitTarget = false;
        saving.Owner.LocalRotation = Pose.Turn(-10);
        popup.m_saving = Kit.Title("", 46, Styles.On(Styles.Red), "Share").In(saving).Fill(8);
        var no = Kit.Button("No", Styles.Blue, "UPSELL_NO", 28).In(card).At(Corner.Bottom, 0, 22, 230, 66);
        no.Clicked += popup.OnClose;
        popup.FirstSelectedUIObject = no;       // who just keeps pressing goes on to the next race
    }
}
