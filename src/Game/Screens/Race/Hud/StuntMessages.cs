using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows the name of each stunt while it lasts, and a burst in front of the camera when it has been completed.</summary>
/// <param name="messages">Has a child for each stunt, with its name.</param>
internal sealed class StuntMessages(Component messages)
{
    private const string k_air = "StuntAir", k_playIntro = "PlayIntro", k_playOutro = "PlayOutro";
    private const float k_stuntDistance = 8, k_airDistance = 10;

    // Small, and just below the way to the finish: above the red sign.
    private const float k_rise = 98, k_small = 0.7f, k_seconds = 0.25f;

    private readonly Vector2 m_place = messages.Owner.Require<Box>().AnchoredPosition;
    private string? m_currentStunt;
    private bool m_givesWay;

    public void Begin(string stunt)
    {
        if (m_currentStunt != null && m_currentStunt != stunt) Animate(m_currentStunt, k_playOutro);
        m_currentStunt = stunt;
        Animate(stunt, k_playIntro);
        StuntFanfares.Play(stunt is "StuntWheelie" or "StuntEndo" ? AudioEventCode.SuccessWheelie : AudioEventCode.SuccessStunt);
    }

    /// <summary>Does nothing if another stunt has already taken its place.</summary>
    public void End(string stunt)
    {
        if (stunt != m_currentStunt) return;
        Animate(stunt, k_playOutro);
        m_currentStunt = null;
        Celebrate(k_stuntDistance);
    }

    public void BeginAir()
    {
        Animate(k_air, k_playIntro);
        StuntFanfares.Play(AudioEventCode.SuccessBigAir);
    }

    public void EndAir()
    {
        Animate(k_air, k_playOutro);
        Celebrate(k_airDistance);
    }

    /// <summary>Warnings come first: where players have to brake, praise doesn't cover what they have to see.</summary>
    public void GiveWay(bool isAsked)
    {
        if (isAsked == m_givesWay) return;
        m_givesWay = isAsked;
        messages.MoveTo(m_place + new Vector2(0, isAsked ? k_rise : 0), k_seconds, Ease.QuadOut).ScaleTo(isAsked ? k_small : 1, k_seconds, Ease.QuadOut);
    }

    private void Animate(string message, string trigger) => messages.Owner.Child(message)?.Get<Animator>()?.SetTrigger(trigger);

    private static void Celebrate(float distance)
    {
        if (Game.GameCamera is not { } camera) return;
        var place = camera.Owner.Pose.ToWorld(new Vector3(0, 0, distance));
        EventRouter.Global.RouteEvent(UIEventCode.PickupCollected, new UIPickupObject.PickupData(UIPickupObject.PickupType.Stunt) { Position = place });
    }
}
