using System.Numerics;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

public sealed class CloseupTests
{
    /// <summary>In the collection and in offers, for each vehicle. The longest names are in these languages.</summary>
    [Theory]
    [InlineData(1280, 720, LanguageCode.DE)]
    [InlineData(1280, 720, LanguageCode.FR)]
    [InlineData(1280, 720, LanguageCode.IT)]
    [InlineData(1720, 720, LanguageCode.DE)]
    [InlineData(800, 620, LanguageCode.DE)]
    [InlineData(720, 1280, LanguageCode.DE)]
    public void No_name_covers_the_mascots_face(int width, int height, LanguageCode language)
    {
        using var game = HeadlessGame.Open(prepare: world => LocalShop.AddTo(world));
        Localisation.Here.Language = language;
        game.World.Screen.Size = new(width, height);
        game.LetPlayerIn();
        game.Run(1);
        foreach (var truck in Game.SetLibrary.Trucks) truck.IsSupercharged = truck.Index % 2 == 0;        // then there is a badge more
        var views = Game.SetLibrary.Trucks.Select(static truck =>
            (UIVehicleCloseupPopup.k_name, truck, (PopupData)new UIVehicleCloseupPopup.VehicleCloseupPopupData("", "", truck))).ToList();
        int offers = views.Count;
        views.AddRange(Game.Products.GetProducts(Products.Type.k_eVehicle).Where(static offer => offer.Truck != null)
            .Select(static offer => (UIUpsellPopup.k_name, offer.Truck!, (PopupData)new UIUpsellPopup.UpsellPopupData(offer, null))));
        Assert.True(views.Count > offers);
        var covered = new List<string>();
        foreach (var (name, truck, data) in views)
        {
            var popup = Game.ScreenManager.OpenPopup(name, data)!;
            game.Run(2);
            var face = FindFace(game.Find<CloseupStage>());
            covered.AddRange(Legibility.FindBad(popup, isLonger: false).Select(label => $"{name}, {truck.Name}: too small, {label}"));
            foreach (var part in popup.Owner.FindAllBelow<BesideMascot>().SelectMany(static line => line.Owner.Children))
            {
                if (!part.IsActive) continue;
                var area = part.Require<Box>().AreaInWindow;
                if (area.Max.X > face.X && area.Max.Y > face.Y) covered.Add($"{name}, {truck.Name}: {part.Name}");
            }
            if (popup.Owner.Child("Offer") is { } card && name == UIUpsellPopup.k_name
                && card.Require<Box>().AreaInWindow.Min.X < FindFace(game.Find<CloseupStage>(), side: 1).X) covered.Add($"{name}, {truck.Name}: the card");
            popup.ClosePopup();
            game.Run(1);
        }
        Assert.True(covered.Count == 0, string.Join("\n", covered));
    }

    /// <summary>Its upper left corner in the window, or its upper right one.</summary>
    private static Vector2 FindFace(CloseupStage stage, int side = -1)
    {
        var mascot = stage.Vehicle.Owner.FindBelow<MascotToy>()!.Owner.Pose;
        var corner = stage.Owner.FindBelow<Camera>()!.ToScreen(mascot.Position + mascot.Scale.Y * new Vector3(0.4f * side, 1.5f, 0));
        return new(corner.X, corner.Y);
    }
}
