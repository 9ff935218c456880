/*
 * Passes the vehicle's state on to its flames, pickup animations, antenna and paint. The flame and
 * antenna lists are empty until setup has filled them, and until then the loops over them do
 * nothing. Flames are switched on and off as whole objects, while boost and tuning only set values
 * on them.
 */
using Engine;

namespace BobbleRally;

// Small things that show what happens to the vehicle.
public sealed partial class TruckController
{
    private const string k_trigger = "Trigger";
    private const float k_plainEngine = 1300, k_strongEngine = 3000;

    internal Animator? m_onCoinTrigger, m_onFuelTrigger;

    private List<ExhaustFlameController> m_exhaustFlameControllers = [];

    public bool ExhaustFlamesPlaying
    {
        get
        {
            // One running flame is enough; a vehicle without flames gives false.
            foreach (var flame in m_exhaustFlameControllers)
                if (flame.IsRunning) return true;
            return false;
        }
    }

    public void EnableFlame() => SwitchFlames(true);

    public void DisableFlame() => SwitchFlames(false);

    public void TriggerCoin() => m_onCoinTrigger?.SetTrigger(k_trigger);

    public void TriggerFuel() => m_onFuelTrigger?.SetTrigger(k_trigger);

    public void SetSuperchargedState(bool supercharged)
    {
        foreach (var flame in m_exhaustFlameControllers) flame.UseBoost = supercharged;
        foreach (var section in m_antennaSections) section.Supercharged = supercharged;
        // Looked up anew on each call, hidden parts included, so they have the right paint when
        // they appear.
        foreach (var part in Owner.FindAllBelow<VehiclePaint>(withInactive: true)) part.IsSupercharged = supercharged;
    }

    /// <summary>A plain engine spits a little fire now and then; a strong one burns all the time.</summary>
    private void TuneFlames()
    {
        // A speed of 1300 gives 0 and 3000 gives 1. Halfway, 2150 gives 0.5, so size 1.5 and ratio
        // 0.55.
        float strength = Math.Clamp((m_forwardSpeed - k_plainEngine) / (k_strongEngine - k_plainEngine), 0, 1);
        foreach (var flame in m_exhaustFlameControllers) (flame.m_fSize, flame.m_fEmitRatio) = (strength * 3, float.Lerp(0.3f, 0.8f, strength));
    }

    private void SwitchFlames(bool isOn)
    {
        foreach (var flame in m_exhaustFlameControllers) flame.Owner.SetActive(isOn);
    }
}
