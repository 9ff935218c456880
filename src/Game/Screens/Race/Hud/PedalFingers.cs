namespace BobbleRally;

/// <summary>The fingers of gas and brake, which all lessons share. Only one is shown at a time.</summary>
internal sealed class PedalFingers(PedalFinger gas, PedalFinger brake)
{
    public PedalFinger Gas => gas;

    public PedalFinger Brake => brake;

    public bool AreShown => gas.IsShown || brake.IsShown;

    /// <summary>The brake comes first: whoever holds both pedals isn't told anything about the gas.</summary>
    public PedalFinger? HeldBy(TruckController truck) => truck.LeftInput ? brake : truck.RightInput ? gas : null;

    public void SayLetGo(PedalFinger pedal)
    {
        (pedal == gas ? brake : gas).Vanish();
        pedal.SayLetGo();
    }

    public void SayHoldGas()
    {
        brake.Vanish();
        gas.Say("RACE_NOW_HOLD");
    }

    /// <summary>Nothing is to be pressed, and least of all the gas.</summary>
    public void SayWait()
    {
        brake.Vanish();
        gas.SayWait();
    }

    public void Vanish()
    {
        gas.Vanish();
        brake.Vanish();
    }
}
