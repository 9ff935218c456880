using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

// The light turns green, and the vehicle drives off with the toy on it.
public sealed partial class UIAgeGateScreen
{
    private const double k_green = 1.6;

    // Metres a second, each second: by itself the first vehicle would still be in the picture when the next screen comes.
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

    /// <summary>Unseen, while the player looks at the faces.</summary>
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
