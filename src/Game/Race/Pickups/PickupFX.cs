using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A burst where something was picked up, and for a coin what it is worth. That of a stunt stays in the lower middle of the picture.
/// </summary>
[Order(TouchLook.k_order + 50)]      // on the screen, when the camera has taken its place
public sealed class PickupFX : PoolItem
{
    private const float k_duration = 1, k_fade = 0.35f, k_rise = 130, k_distance = 8;

    // Written once for each value that a coin may have.
    private readonly NumberTexts m_amounts = new(static amount => $"+{amount}");

    private double m_startTime;

    /// <summary>Where the text began. It rises from there instead of falling behind, over the mascot.</summary>
    private Vector2? m_textStart;

    internal ParticleSystem Burst { get; set; } = null!;

    /// <summary>Flat on the screen, wherever the burst is; none for what has no amount.</summary>
    internal Label? Text { get; set; }

    /// <summary>Beside the text: a coin of the vehicle whose currency it is.</summary>
    internal CoinIcon? Icon { get; set; }

    public void SetCoinData(string truckType, int amount)
    {
        if (Text != null) Text.Text = m_amounts[amount];
        if (Game.SetLibrary.GetTruck(truckType)?.CoinColours is not { } colours) return;
        if (Icon != null) Icon.Colours = colours;
        Burst.StartColor = Color.Blend(colours.Background, Color.White, 0.5f);
        Burst.EndColor = colours.Ring;
    }

    protected override void OnEnabled()
    {
        m_startTime = Time.Now;
        if (Type == PoolType.StuntFX) StayInPicture();
        Burst.Clear();
        Burst.Play();
        if (Text == null) return;
        Text.Owner.SetActive(true);
        Text.ScaleTo(1, 0.18f, Ease.BackOut, from: 1.5f);
        m_textStart = null;
    }

    protected override void OnDisabled() => Text?.Owner.SetActive(false);

    protected override void OnFrame()
    {
        if (Time.Now - m_startTime > k_duration) Return();
    }

    protected override void OnAfterFrame()
    {
        if (Type == PoolType.StuntFX) StayInPicture();
        else if (Text != null) PlaceText((float)(Time.Now - m_startTime) / k_duration);
    }

    private void StayInPicture()
    {
        if (Game.GameCamera is not { Camera: { } camera }) return;
        float down = MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) * k_distance / 2;
        Owner.Position = camera.Owner.Pose.ToWorld(new Vector3(0, -down, k_distance));
    }

    private void PlaceText(float share)
    {
        if (Text is not { Box: { Canvas: { } canvas } box } text || Camera.Main is not { } camera) return;
        var place = camera.ToScreen(Owner.Position);
        m_textStart ??= canvas.FromWindow(new(place.X, place.Y));
        box.AnchoredPosition = m_textStart.Value + new Vector2(0, k_rise * share);
        text.Owner.Require<Group>().Alpha = (1 - share) / k_fade;
    }
}
