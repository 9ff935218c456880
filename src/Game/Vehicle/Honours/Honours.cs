using Engine;

namespace BobbleRally;

/// <summary>
/// What a vehicle has earned. It wears all: the supercharge has the body and the jets behind it, prestige has trim, rims, the mascot's crown and a
/// body without supercharge, and its better parts have pieces that grow on it.
/// </summary>
/// <param name="Metal">Of its prestige, if it has any.</param>
public readonly record struct Honours(bool IsSupercharged, Color? Metal)
{
    public Growth Growth { get; init; }

    public void PutOn(SceneObject vehicle)
    {
        foreach (var jets in vehicle.FindAllBelow<Jets>(withInactive: true)) jets.IsMounted = IsSupercharged;
        foreach (var paint in vehicle.FindAllBelow<VehiclePaint>(withInactive: true)) paint.Wear(IsSupercharged, Metal);
        foreach (var trim in vehicle.FindAllBelow<VehicleTrim>(withInactive: true)) trim.Metal = Metal;
        foreach (var mascot in vehicle.FindAllBelow<MascotToy>(withInactive: true)) mascot.Crown = Metal;
        foreach (var fittings in vehicle.FindAllBelow<Fittings>(withInactive: true)) fittings.Growth = Growth;
        foreach (var tyre in vehicle.FindAllBelow<TyreWidth>(withInactive: true)) tyre.Step = Growth.Tyres;
    }
}
