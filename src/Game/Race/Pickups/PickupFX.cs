using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A burst where something was picked up, and for a coin what it is worth. That of a stunt stays behind the mascot, who is never covered.
/// </summary>
[Order(TouchLook.k_order + 50)]      // on the screen, when the camera has taken its place
public sealed class PickupFX : PoolItem
{
    private const float k_duration = 1, k_behind = 1.5f;
    private const float k_start = 0.9f, k_end = 0.8f;     // sizes of the text
    private const float k_clear = 0.5f;                   // the share of the way on which it would cover the vehicle

    /// <summary>So many seconds after a coin has been taken, its text is with the others.</summary>
    internal const float k_flight = 0.2f;

    // Written once for each value that a coin may have.
    private readonly NumberTexts m_amounts = new(static amount => $"+{amount}");

    private double m_startTime;

    /// <summary>Where the text began, on the canvas. It flies on from there instead of falling behind, over the mascot.</summary>
    private Vector2? m_textStart;

    internal ParticleSystem Burst { get; set; } = null!;

    /// <summary>Flat on the screen, wherever the burst is; none for what has no amount.</summary>
    internal Label? Text { get; set; }

    /// <summary>Beside the text: a coin of the vehicle whose currency it is.</summary>
    internal CoinIcon? Icon { get; set; }

    /// <summary>Where the text flies to; it stays in its place if there is none.</summary>
    internal Box? Goal { get; set; }

    public void SetCoinData(string truckType, int amount)
    {
        if (Text != null) Text.Text = m_amounts[amount];
        if (Game.SetLibrary.GetTruck(truckType)?.CoinColours is not { } colours) return;
        if (Icon != null) Icon.Colours = colours;
        Burst.Data.Heart = Color.Blend(colours.Ring, Color.White, 0.6f);
        Burst.StartColor = Burst.EndColor = colours.Ring;
    }

    protected override void OnEnabled()
    {
        m_startTime = Time.Now;
        if (Type == PoolType.StuntFX) StayBehindMascot();
        Burst.Clear();
        Burst.Play();
        if (Text == null) return;
        Text.Owner.SetActive(true);
        m_textStart = null;
    }

    protected override void OnDisabled() => Text?.Owner.SetActive(false);

    protected override void OnFrame()
    {
        if (Time.Now - m_startTime > k_duration) Return();
    }

    protected override void OnAfterFrame()
    {
        if (Type == PoolType.StuntFX) StayBehindMascot();
        else if (Text is { Owner.IsSwitchedOn: true }) PlaceText((float)(Time.Now - m_startTime));
    }

    private void StayBehindMascot()
    {
        if (Level.PlayerTruck?.TruckController is not { } truck || Camera.Main is not { } camera) return;
        var mascot = truck.PlaceOfMascot ?? truck.SeenBody.Position;
        Owner.Position = mascot + Vector3.Normalize(mascot - camera.Owner.Position) * k_behind;
    }

    private void PlaceText(float seconds)
    {
        if (Text is not { Box: { Canvas: { } canvas } box } text || Camera.Main is not { } camera) return;
        var place = camera.ToScreen(Owner.Position);
        var start = m_textStart ??= canvas.FromWindow(new(place.X, place.Y));
        float share = Ease.QuadIn(MathF.Min(seconds / k_flight, 1));
        box.AnchoredPosition = Vector2.Lerp(start, Goal?.ToCanvas(Vector2.Zero) ?? start, float.Lerp(k_clear, 1, share));
        text.Owner.LocalScale = new Vector3(new Vector2(float.Lerp(k_start, k_end, share)), 1);
        if (share == 1) text.Owner.SetActive(false);
    }
}
