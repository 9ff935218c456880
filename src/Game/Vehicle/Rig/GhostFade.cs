using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A ghost that leaves the picture fades out before more than half of it is gone: the rest would be a pale wheel that rolls along the edge. Beside the player
/// it is seen, though it may be cut there. While the player looks for the way, it is only a breath, and it comes with the start.
/// </summary>
[Order(TouchLook.k_order + 1)]
internal sealed class GhostFade : Component
{
    private const float k_rest = 0.5f;          // from its middle to the part that must be in the picture
    private const float k_way = 0.06f;          // of the picture's width, from whole to gone
    private const float k_breath = 0.3f, k_fading = 0.4f;       // the second in seconds

    private readonly List<ModelView> m_parts = [];
    private SoftShadow[] m_shadows = [];
    private float m_share = 1, m_presence = 1;

    /// <summary>To be called when the vehicle has new parts.</summary>
    public void Find()
    {
        m_parts.Clear();
        m_parts.AddRange(Owner.FindAllBelow<ModelView>(withInactive: true));
        m_shadows = [.. Owner.FindAllBelow<SoftShadow>(withInactive: true)];
        Show();
    }

    protected override void OnAfterFrame()
    {
        if (Camera.Main is not { } camera || Owner.Get<TruckController>() is not { } truck) return;
        var middle = truck.SeenBody.Position;
        float left = PlaceOf(camera, middle - new Vector3(k_rest, 0, 0)), right = PlaceOf(camera, middle + new Vector3(k_rest, 0, 0));
        bool stepsBack = Game.Course is { IsPlayerPuzzled: true };
        m_presence = Game.Course is { HasRaceStarted: false } ? 0
            : Math.Clamp(m_presence + (stepsBack ? -Time.Delta : Time.Delta) / k_fading, k_breath, 1);
        float share = Math.Clamp(MathF.Min(left, 1 - right) / k_way, 0, 1) * m_presence;
        if (share == m_share) return;
        m_share = share;
        Show();
    }

    private void Show()
    {
        foreach (var part in m_parts) part.Tint = GhostLook.Color with { A = GhostLook.Color.A * m_share };
        foreach (var shadow in m_shadows) shadow.Strength = GhostLook.k_shadow * m_share;
    }

    /// <summary>From the left side of the picture, in shares of its width.</summary>
    private float PlaceOf(Camera camera, Vector3 place) => camera.ToScreen(place) is { Z: > 0 } seen ? seen.X / World.Screen.Size.X : -1;
}
