namespace BobbleRally.Studio;

internal enum Pedal { None, Gas, Brake }

internal static class Pedals
{
    public static void Press(this TruckController truck, Pedal pedal)
    {
        truck.RightInput = pedal == Pedal.Gas;
        truck.LeftInput = pedal == Pedal.Brake;
    }

    public static Pedal FindPressed(this TruckController truck) => truck.RightInput ? Pedal.Gas : truck.LeftInput ? Pedal.Brake : Pedal.None;
}
