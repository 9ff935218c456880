using Engine;

namespace BobbleRally;

/// <summary>Draws rings on the water around what stands in it. Without them, it seems to end above the surface.</summary>
internal sealed class WaterFoot : Component
{
    /// <param name="length">Along the track, where the water meets it.</param>
    public static void AddTo(SceneObject foot, float length, float width)
    {
        var rings = foot.Add<Ripples>();
        rings.Length = length;
        rings.Width = width;
        foot.Add<WaterFoot>();
    }

    protected override void OnEnabled() => IsResting = false;

    // The land with its water comes after the track.
    protected override void OnFrame()
    {
        if (Game.Course?.WaterAt(Owner.Position.X) is not { } water) return;
        Owner.Require<Ripples>().Stir(water, float.PositiveInfinity);
        IsResting = true;
    }
}
