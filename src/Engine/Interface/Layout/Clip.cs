namespace Engine;

/// <summary>A scissor rectangle: what is below shows only inside this box, and is only hit there. The box stays upright.</summary>
public sealed class Clip : Widget
{
    internal override void RunningChanged() => World.Own<CanvasOrder>().Forget();
}
