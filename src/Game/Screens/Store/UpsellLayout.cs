using Engine;

namespace BobbleRally;

/// <summary>The look of the offers that come after a race: the vehicles, and beside them one card with all that the player gets, saves and pays.</summary>
internal static class UpsellLayout
{
    private const float k_card = 480, k_height = 576, k_room = 420, k_ground = 224;

    /// <summary>They lie on each other in four towers, the tallest of them behind. In shares of a coin's size.</summary>
    private static readonly (float X, float Y)[] s_coins = [.. (((float X, float Y, int Coins)[])[(0, 0.1f, 6), (-0.78f, -0.06f, 4), (0.76f, -0.1f, 3), (-0.06f, -0.24f, 2)])
        .SelectMany(static tower => Enumerable.Range(0, tower.Coins).Select(i => (tower.X + 0.02f * (i % 2), tower.Y + 0.13f * i)))];

    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.1f, from: 0)
            .Fade("Offer", 1, 0.1f, from: 0, at: 0.3f).Scale("Offer", 1, 0.25f, Ease.BackOut, from: 0.7f, at: 0.3f),
        new AnimationClip().Fade("", 0, 0.12f));

    public static void AddTo(World world)
    {
        world.Templates.Add(UIUpsellPopup.k_name, static owner => Build(owner.AddScreen<UIUpsellPopup>(s_motion)));
        world.Templates.Add(UIUpsellSetPopup.k_name, static owner => Build(owner.AddScreen<UIUpsellSetPopup>(s_motion)));
    }

    /// <summary>What is new to the player, and below it the coins, a heap for each vehicle.</summary>
    public static void Show(Stack goods, Truck[] news, Truck[] own, Products.Product offer)
    {
        string names = string.Join(" + ", news.Select(static truck => truck.LocalisedName.ToUpper(Localisation.Here.Culture)));
        Kit.Title(names, news.Length == 1 ? 62 : 42, Styles.Dark, "Vehicle").Size(k_room, 64).In(goods).Wraps = true;
        var ground = Kit.Panel("Coins", PanelStyle.Flat(0x7f8cff, 26) with { Bottom = 0x4c53d8 }).Size(k_room, k_ground).In(goods);
        Kit.Line(0, [.. news.Concat(own).Select(truck => Coins(truck, offer, k_room / (news.Length + own.Length)))]).In(ground).Fill();
    }

    /// <summary>Says that the player has this vehicle.</summary>
    public static Panel Own()
    {
        var sign = Kit.Panel("Own", Styles.Green with { Radius = 21, Lip = 3, Border = 3, Edge = 0xffffff, Drop = 4, Blur = 8 }).Size(0, 42);
        sign.IsHitTarget = false;
        var words = Kit.Title(BraskCore.Localise("UPSELL_OWN"), Styles.SmallTitle, Styles.On(Styles.Green)).Size(0, 30);
        words.FitsText = true;
        Kit.Wrap(sign, 8, 14).With(Kit.Sign(Sign.Tick).Size(26, 26), words);
        return sign;
    }

    private static Stack Coins(Truck truck, Products.Product offer, float width)
    {
        const float Most = 86, MostHigh = 72;
        float size = MathF.Min(0.36f * width, Most), high = MathF.Min(width / (offer.BundlePremium > 0 ? 5.8f : 4.5f), MostHigh);
        var heap = Interface.New<Box>("Heap").Size(width, 1.5f * size);
        foreach (var (x, y) in s_coins)
        {
            var coin = CoinIcon.Build("Coin", size).In(heap).At(Corner.Bottom, size * x, size * y, size, size);
            (coin.Colours, coin.Owner.LocalScale) = (truck.CoinColours, new(1, 0.5f, 1));
        }
        var amount = PrizeAmounts.Build(high).Size(width, high);
        amount.Show(offer, truck);
        return Kit.Column(0, heap, amount).Size(width, 1.5f * size + high);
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
        popup.m_goods = Kit.Column(8).In(card).At(Corner.Top, 0, 46, k_room, 296);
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
