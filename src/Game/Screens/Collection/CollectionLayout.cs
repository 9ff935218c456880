using System.Globalization;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The cabinet fills the window. Name plates and signs are pinned to its shelves.</summary>
internal static class CollectionLayout
{
    private const float k_signSize = 0.86f, k_roof = 207;

    private static readonly AnimationController s_motion = ScreenMotion.Screen(null, ("Heading", new(-320, 0)), ("Owned", new(0, 110)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UICollectionScreen>(s_motion);
        screen.DisableGameRendering = true;
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.CustomScreen;
        screen.BackButtonScreen = Game.k_homeScreenName;
        var hand = Interface.New<Picture>("Hand").Fill();
        hand.Tint = Color.Clear;
        hand.Owner.Add<Hand>().Screen = screen;
        screen.m_signs = Interface.New<Box>("Signs").Fill();
        screen.With(hand, screen.m_signs, Heading(screen), Owned(screen));
    }

    public static UICollectionVehicleButton BuildVehicle(UICollectionScreen screen)
    {
        var plate = Kit.NamePlate("Vehicle").In(screen.m_signs);
        plate.Owner.Add<Pinned>();
        var button = plate.Owner.Add<UICollectionVehicleButton>();
        button.m_screen = screen;
        OfferSign.AddTo(plate, Corner.Bottom, 0, k_roof, () => button.Truck, saysWhat: true);
        plate.Owner.Require<Button>().Clicked += button.OnVehicleCloseup;
        return button;
    }

    public static WorldSign BuildSign(UICollectionScreen screen)
    {
        var sign = Kit.WorldSign("World").Size(0, 44).In(screen.m_signs);
        sign.Owner.LocalScale = new Vector3(k_signSize);
        sign.Owner.Add<Pinned>();
        return sign;
    }

    /// <summary>Shows how many of the world's vehicles the player owns, or what unlocks the world.</summary>
    public static void Show(WorldSign sign, SetLibrary.Set set)
    {
        bool isInPlay = set.Index < Game.SetLibrary.NumberActiveSets;
        string note = !isInPlay ? BraskCore.Localise("LOCK_SOON")
            : set.IsLocked ? Share(Game.SetLibrary.PlayerStarCount, set.StarRequirement)
            : Share(set.Trucks.Count(truck => truck.IsUnlocked), set.Trucks.Count);
        string name = set.LocalisedName.ToUpper(Localisation.Here.Culture);
        sign.Show(name, MapLayout.PictureOf(set.Data), set.Data.Colour, note, asksForStars: isInPlay && set.IsLocked);
    }

    public static Button BackButton(Action act)
    {
        var back = Kit.IconButton("Back", Styles.Blue, Sign.Back).At(Corner.TopLeft, 22, 18, 70, 62);
        back.Clicked += act;
        return back;
    }

    private static string Share(int have, int all) => string.Create(CultureInfo.InvariantCulture, $"{have}/{all}");

    private static Box Heading(UICollectionScreen screen)
    {
        var heading = Interface.New<Box>("Heading").At(Corner.TopLeft, 0, 0, 700, 90);
        screen.m_backButton = BackButton(screen.OnBackClicked).In(heading);
        Kit.Title("COLLECTION_TITLE", 46).In(heading).At(Corner.TopLeft, 112, 20, 560, 56).Align = Align.Start;
        return heading;
    }

    private static Counter Owned(UICollectionScreen screen)
    {
        var owned = screen.m_ownedCounter = Kit.Counter("Owned", "car", 46).At(Corner.TopRight, 26, 26, 150, 46);
        owned.Format = static count => Share(count, Game.SetLibrary.Trucks.Count);
        return owned;
    }

    private sealed class Hand : Component, IDragHandler, IScrollHandler
    {
        public UICollectionScreen Screen { get; set; } = null!;

        public void OnDrag(PointerEvent pointer) => Screen.Drag(pointer.Move.Y);

        public void OnEndDrag(PointerEvent pointer) => Screen.EndDrag();

        public void OnScroll(PointerEvent pointer) => Screen.Scroll(pointer.Scroll);
    }
}
