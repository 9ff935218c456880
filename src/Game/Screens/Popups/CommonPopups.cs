using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that the whole game uses.</summary>
internal static class CommonPopups
{
    /// <summary>The confirmation popup with a picture of the stunt chest.</summary>
    public const string k_chestNews = "StuntChestNewsPopup";

    private const float k_width = 540, k_greatWidth = 500, k_height = 430, k_high = 500, k_flipWidth = 590;

    /// <summary>Where no picture tells more, the player's mascot speaks.</summary>
    private static Topic Mascot => new(Game.AvatarFigure(Game.Avatar), Styles.Blue);

    public static void AddTo(World world)
    {
        world.Templates.Add(Game.k_confirmationPopupName, popup => BuildQuestion(popup, Mascot));
        world.Templates.Add(Game.k_twoButtonConfirmationPopupName, popup => BuildQuestion(popup, Mascot));
        world.Templates.Add(k_chestNews, BuildChestNews);
        world.Templates.Add(ConsentQuestion.k_name, popup => BuildQuestion(popup, "shield", k_high, isOpen: true));
        world.Templates.Add(UIAddFriendPopup.k_invitationPopupName, popup => BuildQuestion(popup, "route", k_high, isOpen: true));
        world.Templates.Add("PurchasePopup", BuildPurchase);
        world.Templates.Add("GameFeedbackPopup", popup => BuildQuestion(popup, "heart"));
        world.Templates.Add(Game.k_notEnoughPopupScreenName, popup => BuildNotEnough(popup, isPremium: false));
        world.Templates.Add(Game.k_notEnoughPremiumPopupScreenName, popup => BuildNotEnough(popup, isPremium: true));
        world.Templates.Add(Game.k_loadingPopup, BuildLoading);
    }

    /// <param name="isOpen">Neither answer is preferable.</param>
    private static void BuildQuestion(SceneObject owner, Topic topic, float height = k_height, float broad = Poster.Width, bool isOpen = false, float above = 0)
    {
        var popup = owner.AddPopup<UIConfirmationPopup>(broad < Poster.GreatWidth ? k_width : k_greatWidth, height, out var frame);
        popup.Poster = frame.Poster(topic, broad);
        popup.BodyText = frame.AddBody(above);
        var confirm = Kit.Button("Confirm", isOpen ? Styles.Blue : Styles.Green, "BUTTON_OK", 32);
        popup.CancelButton = frame.AddAnswers(confirm, popup.OnConfirmButtonClicked, popup.OnCancelButtonClicked, areEqual: isOpen);
        popup.ConfirmText = confirm.Owner.Require<ButtonLook>().Caption;
        popup.CancelText = popup.CancelButton.Owner.Require<ButtonLook>().Caption;
        popup.FirstSelectedUIObject = confirm;
        popup.ConfirmNavigationController = confirm.Owner.Add<UINavigationController>();
    }

    /// <summary>With the bar of which it speaks, as it is during a race.</summary>
    private static void BuildChestNews(SceneObject owner)
    {
        BuildQuestion(owner, new Topic(null, Styles.Yellow, Foot: null) { Place = "SET_MINES" }, k_high, k_flipWidth, above: 74);
        AddFlip(owner.Require<UIConfirmationPopup>().Poster!);
        var bar = Kit.Gauge("Stunts", "chest", Kit.RedFill, height: 54, quarters: false);
        bar.Owner.Parent!.Require<Panel>().In(owner.FindBelow<Frame>()!.Content).At(Corner.Bottom, 0, ScreenBuilding.Foot + 6, 400, 54);
        bar.Show(0);
        bar.Value = 0.7f;
    }

    /// <summary>The player's vehicle does what fills the chest, to which it turns.</summary>
    private static void AddFlip(Poster poster)
    {
        const float Length = 276, Turn = 376, Chest = 560, Floor = 40;
        Vector2 chest = new(152, Floor + Snapshot.Foot * Chest), air = new(398, 334);
        var stage = poster.AddStage();
        Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(stage), Corner.BottomLeft, chest.X - 120, Floor - 6, 240);
        Snapshot.Show(Snapshot.Take("Stunt chest", AddChest, poster), stage, chest, Chest);
        TurnArrow.Build(-24, 160).In(poster).At(Corner.BottomLeft, air.X - Turn / 2, air.Y - Turn / 2, Turn, Turn);
        Snapshot.Show(Snapshot.TakeOwn(poster, dress: Snapshot.Lift), poster, air, Length / Snapshot.Share).Owner.Add<Animator>().Controller = ScreenMotion.Flipping;
    }

    private static void AddChest(SceneObject studio, Camera camera)
    {
        var coins = Level.PlayerTruck?.CoinColours ?? CoinColours.Default;
        studio.World.Create("Chest", chest => ChestBox.AddTo(chest, coins).Open(), studio);
        foreach (var ray in studio.FindAllBelow<LightBeam>()) ray.IsEnabled = false;        // the picture would end before them
        var loot = studio.World.Create("Loot", studio).Add<Loot>();
        loot.Spread = 0.42f;
        studio.World.Post(() => loot.ThrowCoins(5, coins));        // as soon as it is there
    }

    /// <summary>Has a price in gems on its button.</summary>
    private static void BuildPurchase(SceneObject owner)
    {
        BuildQuestion(owner, "cart", k_high, Poster.GreatWidth);
        var price = owner.Require<UIConfirmationPopup>().ConfirmText!.Owner.Parent!.Require<Box>();
        Kit.Icon("gem").Size(44, 44).In(price).Owner.SetSiblingIndex(0);
    }

    /// <summary>Shows what is missing, in large letters. If gems can replace a vehicle's coins, the button says how many.</summary>
    private static void BuildNotEnough(SceneObject owner, bool isPremium)
    {
        const float Amount = 92;
        var popup = owner.AddPopup<UINotEnoughPopup>(k_width, isPremium ? 466 : 366, out var frame);
        frame.Poster(isPremium ? "gem" : "piggy");
        var confirm = Kit.Button("Confirm", Styles.Green, "BUTTON_OK", 32);
        popup.CancelButton = frame.AddAnswers(confirm, popup.OnConfirmButtonClicked, popup.OnCancelButtonClicked);
        var amount = Kit.Title("", Amount * 0.86f, Styles.Shout, "Amount").Size(0, Amount);
        amount.FitsText = true;
        if (isPremium)
        {
            popup.PremiumCurrencyText = amount;
            popup.BodyText = frame.AddBody(Amount);
            popup.BodyText.Box.AnchoredPosition -= new Vector2(0, Amount);        // it tells where to get more
        }
        else
        {
            popup.CoinIcon = CoinIcon.Build("Coin", Amount);
            popup.NormalCurrencyText = amount;
            popup.PremiumCurrencyText = Kit.Title("", 32, Styles.On(Styles.Green), "Gems").Size(0, 38);
            popup.PremiumCurrencyText.FitsText = true;
            var price = confirm.Owner.Require<ButtonLook>().Caption!.Owner.Parent!.Require<Stack>();
            popup.Exchange = [Kit.Icon("gem").Size(44, 44).In(price), popup.PremiumCurrencyText.In(price)];
        }
        Kit.Line(16, popup.CoinIcon ?? (Component)Kit.Icon("gem").Size(Amount, Amount), amount).In(frame.Content).At(Corner.Top, 0, isPremium ? 46 : 62, frame.Room - 40, Amount);
        popup.ConfirmText = confirm.Owner.Require<ButtonLook>().Caption!;
        popup.FirstSelectedUIObject = confirm;
        popup.ConfirmNavigationController = confirm.Owner.Add<UINavigationController>();
    }

    private static void BuildLoading(SceneObject owner)
    {
        const float Road = 48, Length = 480;
        var popup = owner.AddPopup<UILoadingPopup>(740, 480, out var frame);
        owner.Require<Animator>().Controller = ScreenMotion.PatientPopup;
        frame.Title.Text = "POPUP_LOADING";
        Landscape.Build(new(null, Styles.Blue), Styles.Window.Radius - Styles.Window.Border).In(frame.Window).Fill(Styles.Window.Border);
        frame.Title.Owner.Parent!.SetSiblingIndex(1);       // above the sky, and behind the mascot's ears
        var road = Interface.New<Box>("Road").In(frame.Window).Fill(Styles.Window.Border);
        road.Owner.Add<Clip>();
        var wind = Interface.New<Box>("Wind").In(road).Fill();
        wind.Owner.Add<Animator>().Controller = ScreenMotion.Rushing;
        foreach (var (height, length) in (ReadOnlySpan<(float, float)>)[(196, 230), (330, 170), (120, 200), (262, 260), (64, 240)])
            Kit.Panel("Streak", PanelStyle.Flat(0xffffff, 4) with { Alpha = 0.75f }).In(wind).At(Corner.BottomRight, -length, height, length, 8);
        Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(road), Corner.Bottom, 0, Road, Length);
        const float Size = Length / Snapshot.Share;
        Snapshot.Show(Snapshot.TakeOwn(popup, speed: 9, Snapshot.AddTrail), road, new(364, Road + Snapshot.Foot * Size), Size).Owner.Add<Animator>().Controller = ScreenMotion.Driving;
        AddDots(frame.Window);
        popup.m_leaveButton = Kit.Button("Leave", Styles.Blue, "BUTTON_MENU", 28).In(frame.Window).At(Corner.Bottom, 0, -108, 190, 66);
        popup.m_leaveButton.Clicked += () => popup.OnBackButton();
        popup.m_leaveButton.Owner.SetActive(false);
    }

    /// <summary>They grow and light up one after the other.</summary>
    private static void AddDots(Component window)
    {
        const int Dots = 5;
        const float Size = 24, Gap = 22;
        var plate = Kit.Panel("Wait", Styles.Plate).In(window).At(Corner.Bottom, 0, -30, 290, 58);
        var row = Kit.Line(Gap).In(plate).Fill();
        row.Owner.Add<Animator>().Controller = ScreenMotion.Waiting;
        for (int i = 0; i < Dots; i++) Kit.Panel("Dot", PanelStyle.Flat(0xffffff, Size / 2)).In(row).Size(Size, Size);
    }
}
