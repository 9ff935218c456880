using Engine;

namespace BobbleRally;

/// <summary>The opponent is the same vehicle in one pale blue, see-through: it can't be mistaken for the player's, nor be touched.</summary>
public static class GhostLook
{
    public static readonly Color Color = Color.Rgb(0x84c8ff, alpha: 0.7f);

    internal const float k_shadow = 0.2f;

    public static void Apply(SceneObject vehicle)
    {
        foreach (var view in vehicle.FindAllBelow<ModelView>(withInactive: true))
        {
            view.KeepsDetail = false;
            // The body comes before all behind it.
            view.DrawOrder = view.Owner.Pose.SeenFrom(vehicle.Pose).Position.Z > VehicleModel.k_farSide ? 1 : 0;
        }
        (vehicle.Get<GhostFade>() ?? vehicle.Add<GhostFade>()).Find();
    }

    public static void Show(SceneObject vehicle, bool isVisible)
    {
        foreach (var view in vehicle.FindAllBelow<ModelView>(withInactive: true)) view.IsEnabled = isVisible;
        foreach (var jets in vehicle.FindAllBelow<Jets>(withInactive: true)) jets.IsSeen = isVisible;
        foreach (var shadow in vehicle.FindAllBelow<SoftShadow>(withInactive: true)) shadow.IsEnabled = isVisible;
    }
}
