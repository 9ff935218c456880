using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

// Lets the vehicle drive off when the light turns green.
public sealed partial class UIAgeGateScreen
{
    private const double k_green = 1.6;

    // Additional acceleration. Without it, the first vehicle would still be visible when the next screen opens.
    private const float k_haste = 9;

    private void DriveOff()
    {
        if (World.Find<StartlineSection>() is { } start) start.IsWavedOn = true;
        if (World.Find<HomeView>() is { } view) view.StaysBehind = true;
        if (Game.Player.Truck?.TruckController is { } truck) truck.RightInput = true;
    }

    private void Hurry()
    {
        if (Game.Player.Truck?.TruckController is not { } truck) return;
        foreach (var body in truck.AllRigidbodies) body.Velocity += new Vector2(k_haste * Time.Delta, 0);
    }

    /// <summary>Brings the vehicle back while the player is choosing a face and can't see it.</summary>
    private void ComeBack()
    {
        if (World.Find<StartlineSection>() is { } start) start.IsWavedOn = false;
        Game.Level?.Reset();
        if (World.Find<HomeView>() is { } view) view.StaysBehind = false;
    }

    private IEnumerator Leave()
    {
        DriveOff();
        Game.FrontEndAudio.Horn.Play();
        for (double end = Time.RealNow + k_green; Time.RealNow < end;)
        {
            Hurry();
            yield return null;
        }
        bool asksForNetwork = Game.DeviceSupportsFacebook && !Game.Player.IsChild;
        Game.ScreenManager.SwitchTo(asksForNetwork ? Game.k_facebookPromptScreenName : Game.k_chooseAvatarScreen);
    }
}
