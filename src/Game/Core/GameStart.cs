using System.Collections;
using Engine;

namespace BobbleRally;

// How the game starts. Each step needs those before it, and no manager has been woken yet: they may be asked, but not all know
// the answer.
public sealed partial class Game
{
    protected override void OnCreated()
    {
        SetLibrary.Init();
        BraskCore.Create();
        BraskPlayerPrefs.Create();
        ChooseQuality();
        BraskAds.Get.SetGDPRConsent(BraskAds.GDPRConsent.NotGiven);
        foreach (var truck in SetLibrary.Trucks) Currency.AddCurrency(truck.CurrencyName);
        GiveStarter();
    }

    protected override void OnStarted()
    {
        Owner.IsKept = true;
        BraskPlayerPrefs.SetInt(Truck.k_numCarsOwned, SetLibrary.NumItemsOwned);
        Player.LoadLastLoadedTruck();
        ScreenManager.PushScreen(k_parentScreenName);
        if (World.Own<DeveloperStart>() is { Stage: { } stage, Vehicle: var vehicle }) Run(StartRace(stage, vehicle));
    }

    /// <summary>Without any menus.</summary>
    private IEnumerator StartRace(string stage, string? vehicle)
    {
        if (vehicle != null) Player.LoadTruck(vehicle, saveAsLastLoadedTruck: false);
        LoadStage(SetLibrary.FindStageByName(stage), saveAsLastLoadedStage: false);
        while (Level is not { IsInitiated: true }) yield return null;
        ScreenManager.PushScreen(k_hudScreenName);
    }

    private static void GiveStarter()
    {
        if (SetLibrary.GetTruck(Truck.k_defaultTruckType) is { IsUnlocked: false } starter) starter.Unlock(sendAnalytics: false);
    }

    private void ChooseQuality()
    {
        if (World.MayChooseQuality) World.Quality = Math.Clamp(BraskCore.GetDevicePowerIndex() - 1, 0, 2);
    }
}
