/*
 * Draws a vehicle with one part a level higher and moves the picture in a way that suits this
 * part. Show sets up the stage, has a Snapshot taken that is given Dress for the effects, and lets
 * AddVehicle place the result. From then on OnAnimate turns the picture by Angle and, for the
 * suspension, keeps dropping the vehicle. These steps choose by m_part, so Show sets it first.
 */
using System.Numerics;
using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

/// <summary>The vehicle with its better part, doing what that is good for: the player sees it before paying.</summary>
public sealed class UpgradeScene : Component
{
    public const float Width = 560;

    private const float k_size = 390 / Snapshot.Share, k_road = 62, k_slope = 14, k_air = 226, k_landing = 2.2f, k_middle = 336;

    private Part m_part;
    private Box m_stage = null!;
    private Picture m_picture = null!;
    private DisplayVehicle m_vehicle = null!;
    private double m_dropped;

    /// <summary>
    /// In degrees: the engine trembles between 2.1 and 2.9, the tilt swings between 4 and 36. The
    /// time is wrapped at 1000 before the cast, as a large float would be too coarse for a smooth
    /// sine.
    /// </summary>
    private float Angle => m_part switch
    {
        Part.Engine => 2.5f + 0.4f * MathF.Sin((float)(Time.RealNow % 1000) * 31),
        Part.Tyres => k_slope,
        Part.Tilt => 20 + 16 * MathF.Sin((float)(Time.RealNow % 1000) * 2.4f),
        _ => 0,
    };

    public void Show(Poster poster, Truck truck, UpgradeComponent component)
    {
        m_part = component.UpgradePart;
        m_stage = poster.AddStage();
        var next = truck.Honours with { Growth = truck.Growth.With(m_part, component.Level + 1) };
        AddVehicle(new Snapshot(truck, next) { Viewer = this, Speed = m_part switch { Part.Engine => 9, Part.Tyres => 4, _ => 0 }, Dress = Dress }.Take());
    }

    protected override void OnAnimate()
    {
        m_picture.Owner.LocalRotation = Pose.Turn(Angle);
        // Only the suspension gets past this, and its drops are at least 2.2 apart.
        if (m_part != Part.Suspension || Time.RealNow < m_dropped + k_landing) return;
        m_dropped = Time.RealNow;
        m_vehicle.Drop(1.1f);
    }

    private void Dress(DisplayVehicle vehicle, VehicleData data)
    {
        m_vehicle = vehicle;
        var effects = EffectData.Of(World);
        float side = -data.Art.HalfWidth - 0.6f;
        Vector3[] wheels = [.. data.Axles.Select(axle => new Vector3(axle.Mount, side))];
        if (m_part == Part.Engine) Snapshot.Ignite(vehicle, data, effects.ExhaustMedium);
        if (m_part == Part.Tyres) Snapshot.AddTrail(vehicle, data);
        if (m_part == Part.Tyres) Snapshot.AddGround(vehicle.Owner, length: 6.5f, middle: 0.5f);
        // Where the better part is.
        Vector3[] places = m_part switch
        {
            Part.Engine => data.Art.Exhausts,
            Part.Tyres => wheels,
            Part.Suspension => [.. wheels.Select(static wheel => wheel + 0.7f * Vector3.UnitY)],
            _ => [new Vector3(data.Art.Jets, side)],
        };
        foreach (var place in places) Snapshot.Add(vehicle, effects.MascotGlitter, Color.Rgb(0xffd23e), 2.2f, Pose.At(place));
    }

    private void AddVehicle(Sprite picture)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(k_slope));
        const float Foot = Snapshot.Foot * k_size;
        // The middle lies Foot away from the ground. On the slope that is measured square to it,
        // so x shrinks by the sine and y grows by the cosine.
        var middle = m_part switch
        {
            Part.Tyres => new Vector2(278 - Foot * sine, 146 + Foot * cosine),
            Part.Tilt => new(280, k_air),
            _ => new(k_middle, k_road + Foot),
        };
        if (m_part is Part.Engine or Part.Suspension) Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(m_stage), Corner.BottomLeft, k_middle - 175, k_road, 350);
        // The arcs run from -22 to 34 and from 158 to 214, half a turn apart. Their box of 560
        // starts at 0 and -54, so its centre is the vehicle's, 280 and 226.
        if (m_part == Part.Tilt)
            foreach (float from in (ReadOnlySpan<float>)[-22, 158]) TurnArrow.Build(from, from + 56).In(m_stage).At(Corner.BottomLeft, 280 - 280, k_air - 280, 560, 560);
        m_picture = Snapshot.Show(picture, m_stage, middle, k_size);
    }
}
