using Engine;

namespace BobbleRally;

// Small things that show what happens to the vehicle.
public sealed partial class TruckController
{
    private const string k_trigger = "Trigger";

    internal Animator? m_onCoinTrigger, m_onFuelTrigger;

    private List<ExhaustFlameController> m_exhaustFlameControllers = [];

    public void EnableFlame() => SwitchFlames(true);

    public void DisableFlame() => SwitchFlames(false);

    public void TriggerCoin() => m_onCoinTrigger?.SetTrigger(k_trigger);

    public void TriggerFuel() => m_onFuelTrigger?.SetTrigger(k_trigger);

    public void SetSuperchargedState(bool supercharged)
    {
        foreach (var flame in m_exhaustFlameControllers) flame.UseBoost = supercharged;
        foreach (var section in m_antennaSections) section.Supercharged = supercharged;
    }

    private void SwitchFlames(bool isOn)
    {
        foreach (var flame in m_exhaustFlameControllers) flame.Owner.SetActive(isOn);
    }
}
