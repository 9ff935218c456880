using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The amount is above the box, the main button below it, and further offers are at the sides.</summary>
internal static class PrizeLayout
{
    private const float k_side = 30, k_foot = 28;

    /// <summary>This only fades the popup in and out. The show with the box has an animator of its own.</summary>
    internal static readonly AnimationController Motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.1f, from: 0), new AnimationClip().Fade("", 0, 0.16f));

    public static void AddTo(World world)
    {
        world.Templates.Add(UIStuntChestPopup.k_name, BuildChest);
        world.Templates.Add(UIStuntLockPopup.k_name, BuildLock);
        world.Templates.Add(UIGiftPopup.k_name, BuildGift);
    }

    private static void BuildChest(SceneObject owner)
    {
        var popup = Build<UIStuntChestPopup, UIStuntChestPopup.StuntPopupData>(owner, PrizeMotion.Chest, "BUTTON_COLLECT", out var offers);
        popup.m_currencyVehicleNameText = popup.TitleText!;
        var use = Kit.Panel("Use", Styles.Glass with { Radius = 26 }).In(offers).At(Corner.BottomLeft, k_side, k_foot + 2, 390, 84);
        Kit.Icon("wrench").In(use).At(Corner.Left, 14, 0, 56, 56);
        popup.m_useText = Kit.Text("", 28, name: "Use text").In(use).At(Corner.Left, 76, 0, 304, 76);
        popup.m_use = use;
        var next = Kit.Panel("Next chest", Styles.Glass with { Radius = 26 }).In(offers).At(Corner.BottomRight, k_side, k_foot, 360, 116);
        Kit.Icon("clock").In(next).At(Corner.Left, 12, 0, 64, 64);
        Kit.Text("STUNT_CHEST_NEXT", 28, name: "What").In(next).At(Corner.TopRight, 12, 8, 264, 38);
        popup.m_timerCountdown = Kit.Title("", 28, Styles.Display, "Timer").In(next).At(Corner.BottomLeft, 82, 16, 130, 42);
        var buy = Kit.Button("Open now", Styles.Green, "0", 26, "gem", 34).In(next).At(Corner.BottomRight, 12, 10, 126, 56);
        popup.m_stuntChestUnlockCost = buy.Owner.Require<ButtonLook>().Caption!;
        buy.Clicked += popup.OnUnlockNextChest;
        Connect(popup.m_continueButton, left: null, right: buy);
    }

    private static void BuildGift(SceneObject owner)
    {
        var popup = Build<UIGiftPopup, UIGiftPopup.GiftPopupData>(owner, PrizeMotion.Gift, "BUTTON_CONTINUE", out var offers);
        popup.m_moreGifts = Pill("More gifts", "gift", 210, out popup.m_numGiftsText).In(offers).At(Corner.BottomLeft, k_side, k_foot + 8, 210, 72);
        popup.m_nextGift = Pill("Next gift", "gift", 300, out popup.m_timerText).In(offers).At(Corner.BottomLeft, k_side, k_foot + 8, 300, 76);
        Kit.Icon("clock").In(popup.m_nextGift).At(Corner.Left, 74, 0, 44, 44);
        popup.m_timerText.At(Corner.Left, 124, 0, 96, 42);
        popup.m_remindButton = Kit.IconButton("Remind me", Styles.Blue, "bell", 40).In(popup.m_nextGift).At(Corner.Right, 8, 0, 66, 56);
        popup.m_remindButton.Clicked += popup.OnRemindClicked;
        popup.m_doubleButton = Kit.Button("Double", Styles.Purple with { Radius = 28 }, "BUTTON_DOUBLE", 28, "tv", 48).In(offers)
            .At(Corner.BottomRight, k_side, k_foot + 2, 236, 84);
        popup.m_doubleButton.Clicked += popup.OnDoubleButtonPressed;
        Connect(popup.m_continueButton, popup.m_remindButton, popup.m_doubleButton);
    }

    private static TPopup Build<TPopup, TData>(SceneObject owner, AnimationController show, string button, out Box offers)
        where TPopup : PrizePopup<TData>, new() where TData : PopupData
    {
        var popup = owner.AddScreen<TPopup>(Motion);
        var stage = popup.AddShow(show);
        popup.m_amounts = PrizeAmounts.Build().In(stage).At(Corner.Top, 0, 58, 1200, 120);
        popup.m_amounts.Owner.Name = PrizeMotion.Amounts;
        popup.TitleText = Kit.Title("", 34, name: PrizeMotion.Source).In(stage).At(Corner.Top, 0, 16, 1000, 44);
        popup.m_purse = PrizePurse.Build().In(stage).At(Corner.TopRight, 30, 26, 460, 46);
        popup.m_purse.Owner.Name = PrizeMotion.Purse;
        GarageHintLayout.Pointer(PrizeMotion.Finger).In(stage).At(Corner.Middle, -200, -80, 104, 104);
        offers = Interface.New<Box>(PrizeMotion.Offers).In(stage).Fill();
        popup.m_offers = offers.Owner.GetOrAdd<Group>();
        var place = Interface.New<Box>(PrizeMotion.Continue).In(stage).At(Corner.Bottom, 0, 20, 384, 84);
        popup.m_continueButton = Kit.MainButton("Main", button, 44).In(place).Fill();
        popup.m_continueButton.Clicked += popup.OnContinueClicked;
        return popup;
    }

    private static Panel Pill(string name, string icon, float width, out Label label)
    {
        var pill = Kit.Panel(name, Styles.Glass with { Radius = 26 });
        Kit.Icon(icon).In(pill).At(Corner.Left, 12, 0, 56, 56);
        label = Kit.Title("", 30, Styles.Display, "Label").In(pill).At(Corner.Left, 78, 0, width - 150, 42);
        label.Align = Align.Start;
        return pill;
    }

    private static void Connect(Button middle, Button? left, Button? right)
    {
        middle.Navigation = new Navigation(NavigationMode.Explicit, Left: left, Right: right);
        if (left != null) left.Navigation = new Navigation(NavigationMode.Explicit, Right: middle);
        if (right != null) right.Navigation = new Navigation(NavigationMode.Explicit, Left: middle);
    }

    private static void BuildLock(SceneObject owner)
    {
        const float Clock = 84;
        var popup = owner.AddPopup<UIStuntLockPopup>(534, 450, out var frame);
        Topic topic = "hourglass";
        frame.Poster(topic with { Size = 0.84f });
        frame.Title.Text = "STUNT_CHEST_TITLE";
        var body = frame.AddBody(above: Clock);
        body.Text = "STUNT_CHEST_LOCKED";
        body.Box.AnchoredPosition -= new Vector2(0, Clock);
        popup.m_timerText = Kit.Title("", 76, Styles.Display, "Timer").In(frame.Content).At(Corner.Top, 0, 46, 440, Clock);
        var buy = Kit.Button("Open now", GarageLayout.UnlockStyle with { Radius = 28 }, "0", 40, "gem", 50);
        popup.m_costText = buy.Owner.Require<ButtonLook>().Caption!;
        popup.FirstSelectedUIObject = frame.AddAnswers(buy, popup.OnUnlockButtonPressed, popup.OnWaitButtonClicked, "BUTTON_WAIT");
    }
}
