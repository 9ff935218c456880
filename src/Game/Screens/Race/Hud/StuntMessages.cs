using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Praises each stunt with its name above the vehicle's nose, one after the other and just long enough to be read, and with a burst when it has been
/// completed. While a lesson or larger news speaks, praise waits: whoever lands well hears it then. Only what is seen as long as it lasts, a jump or a
/// vehicle on two wheels, takes its praise along.
/// </summary>
/// <param name="messages">Has a child for each stunt, with its name.</param>
internal sealed class StuntMessages(Component messages)
{
    private const string k_air = "StuntAir", k_playIntro = "PlayIntro", k_playOutro = "PlayOutro";
    private const float k_stuntDistance = 8, k_airDistance = 10;

    // In seconds of the game. With another message to follow, the present one is shorter.
    private const float k_stay = 1, k_shortStay = 0.7f, k_glimpse = 0.4f, k_gap = 0.15f, k_patience = 2.5f;

    private const float k_room = 72, k_top = 160, k_margin = 24;

    private readonly Box m_box = messages.Owner.Require<Box>();
    private readonly PlaceByVehicle m_place = new(messages.Owner.Require<Box>(), k_room, k_top);
    private string? m_currentStunt, m_shown, m_next;
    private bool m_isFlying;
    private double m_changed, m_latest;

    /// <summary>Also between two of them.</summary>
    public bool AreShown => m_shown != null || m_next != null;

    private float Stay => IsPast(m_shown) ? k_glimpse : m_next != null ? k_shortStay : k_stay;

    public void Begin(string stunt)
    {
        m_currentStunt = stunt;
        Praise(stunt);
        StuntFanfares.Play(IsBalance(stunt) ? AudioEventCode.SuccessWheelie : AudioEventCode.SuccessStunt);
    }

    /// <summary>Does nothing if another stunt has already taken its place.</summary>
    public void End(string stunt)
    {
        if (stunt != m_currentStunt) return;
        m_currentStunt = null;
        Celebrate(k_stuntDistance);
    }

    public void BeginAir()
    {
        m_isFlying = true;
        Praise(k_air);
        StuntFanfares.Play(AudioEventCode.SuccessBigAir);
    }

    public void EndAir()
    {
        m_isFlying = false;
        Celebrate(k_airDistance);
    }

    /// <param name="mayShow">False while something more important is in the picture.</param>
    public void Follow(TruckController truck, bool mayShow, Time time)
    {
        double seconds = time.Now - m_changed;
        if (IsPast(m_next)) m_next = null;
        if (m_shown != null) m_place.Follow(truck, time.Delta);
        if (!mayShow) GiveWay(seconds, time);
        else if (m_shown != null && seconds > Stay) Hide(time);
        else if (m_shown == null && m_next != null && seconds > k_gap) ShowNext(truck, time);
    }

    /// <summary>Forgets what hasn't been said: the news says it, or the run is over.</summary>
    public void Hush()
    {
        m_next = null;
        Hide(World.Current.Time);
    }

    private static bool IsBalance(string? stunt) => stunt is "StuntWheelie" or "StuntEndo";

    private bool IsPast(string? stunt) => stunt == k_air ? !m_isFlying : IsBalance(stunt) && stunt != m_currentStunt;

    private void Praise(string message)
    {
        m_next = message;
        m_latest = World.Current.Time.Now + k_patience;
    }

    private void ShowNext(TruckController truck, Time time)
    {
        if (time.Now < m_latest)
        {
            // As wide as its text, it begins beside the mascot in every language.
            m_box.Size = m_box.Size with { X = messages.Owner.Child(m_next!)!.Child("Text")!.Require<Label>().Width + k_margin };
            m_place.Forget();
            m_place.Follow(truck, time.Delta);
            m_shown = m_next;
            m_changed = time.Now;
            Animate(m_shown!, k_playIntro);
        }
        m_next = null;
    }

    /// <summary>What couldn't be read yet is said again.</summary>
    private void GiveWay(double seconds, Time time)
    {
        if (seconds < k_shortStay && !IsPast(m_shown)) m_next ??= m_shown;
        Hide(time);
    }

    private void Hide(Time time)
    {
        if (m_shown != null) Animate(m_shown, k_playOutro);
        m_shown = null;
        m_changed = time.Now;
    }

    private void Animate(string message, string trigger) => messages.Owner.Child(message)?.Get<Animator>()?.SetTrigger(trigger);

    private static void Celebrate(float distance)
    {
        if (Game.GameCamera is not { } camera) return;
        var place = camera.Owner.Pose.ToWorld(new Vector3(0, 0, distance));
        EventRouter.Global.RouteEvent(UIEventCode.PickupCollected, new UIPickupObject.PickupData(UIPickupObject.PickupType.Stunt) { Position = place });
    }
}
