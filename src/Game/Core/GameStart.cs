namespace BobbleRally;

// How the game starts. Each step needs those before it, and no manager has been woken yet: they may be asked, but not all know
// the answer.
public sealed partial class Game
{
    protected override void OnCreated()
    {
        BraskCore.Create();
        BraskPlayerPrefs.Create();
        ChooseQuality();
    }

    protected override void OnStarted() => Owner.IsKept = true;

    private void ChooseQuality()
    {
        if (World.MayChooseQuality) World.Quality = Math.Clamp(BraskCore.GetDevicePowerIndex() - 1, 0, 2);
    }
}
