/*
 * Turns tilt, sticks, keys and touches into the same two answers, gas and brake. Each class reads
 * World.Input at the moment it is asked and keeps only its settings, so BraskInput can mix them
 * freely. The touch provider says no until AssignTouchRegions has given it its areas.
 */
using Engine;

namespace BobbleRally;

/// <summary>Tilting the device.</summary>
public sealed class BraskInputProvider_AccelerometerDragRacer : BraskInputProvider_DragRacer
{
    /// <summary>The axis that a device with such a sensor feeds; on others it stays in the middle.</summary>
    public const string TiltAxisName = "Tilt";

    /// <summary>
    /// Applies to both sides and is itself excluded: 0.3 is gas, -0.3 is brake, and from -0.25 to
    /// 0.25 neither pedal is down.
    /// </summary>
    public float AccelerometerThreshold { get; set; } = 0.25f;

    public override bool IsAcceleratePressed() => World.Input.RawAxis(TiltAxisName) > AccelerometerThreshold;
    public override bool IsBrakePressed() => World.Input.RawAxis(TiltAxisName) < -AccelerometerThreshold;
}

/// <summary>Sticks and triggers.</summary>
public sealed class BraskInputProvider_AnalogDragRacer : BraskInputProvider_DragRacer
{
    public float AxisDeadZone_01 { get; set; }
    public string AccelerateAxisName { get; set; } = "";
    public string BrakeAxisName { get; set; } = "";
    /// <summary>
    /// False means that the negative half of the axis counts. One axis can serve both pedals if the
    /// two flags differ.
    /// </summary>
    public bool AccelerateAxisPositive { get; set; }
    public bool BrakeAxisPositive { get; set; }

    public override bool IsAcceleratePressed() => IsPushed(AccelerateAxisName, AccelerateAxisPositive);
    public override bool IsBrakePressed() => IsPushed(BrakeAxisName, BrakeAxisPositive);

    /// <summary>
    /// The sign turns the wanted half upwards, so one comparison does for both. With a dead zone of
    /// 0.2 and positive false, an axis at -0.5 gives 0.5 and counts, while 0.5 gives -0.5 and
    /// doesn't.
    /// </summary>
    private bool IsPushed(string axis, bool positive) => (positive ? 1 : -1) * World.Input.Axis(axis) > AxisDeadZone_01;
}

/// <summary>A key for each pedal.</summary>
public sealed class BraskInputProvider_ButtonDragRacer : BraskInputProvider_DragRacer
{
    public Key AccelerateKeyCode { get; set; }
    public Key BrakeKeyCode { get; set; }

    public override bool IsAcceleratePressed() => World.Input.IsHeld(AccelerateKeyCode);
    public override bool IsBrakePressed() => World.Input.IsHeld(BrakeKeyCode);
}

/// <summary>Two areas of the screen under the pointer. The race's display assigns them.</summary>
public sealed class BraskInputProvider_TouchDragRacer : BraskInputProvider_DragRacer
{
    private Box? m_accelerateTouchArea, m_brakeTouchArea;

    /// <summary>
    /// Replaces both areas at once; null leaves that pedal without one.
    /// </summary>
    public void AssignTouchRegions(Box? accelerateTouchArea, Box? brakeTouchArea)
    {
        m_accelerateTouchArea = accelerateTouchArea;
        m_brakeTouchArea = brakeTouchArea;
    }

    public override bool IsAcceleratePressed() => IsTouched(m_accelerateTouchArea);
    public override bool IsBrakePressed() => IsTouched(m_brakeTouchArea);

    /// <summary>
    /// The order matters: the area may be null or gone, so IsAlive comes before its canvas is
    /// touched. The pointer is in window coordinates and has to be converted to those of the canvas
    /// before Contains can judge it.
    /// </summary>
    private bool IsTouched(Box? area) =>
        World.Input.IsHeld(Key.MouseLeft) && area.IsAlive() && area.Canvas is { } canvas && area.Contains(canvas.FromWindow(World.Input.Pointer));
}
