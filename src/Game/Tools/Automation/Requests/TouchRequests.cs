using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov.Requests;

/// <summary>Base for requests that send a touch to a single element, even if a player couldn't reach it. Positions are in pixels of the window.</summary>
internal abstract class TouchRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse? Process()
    {
        Touch(Element.ObjectOf(Target));
        return new StringResponse();
    }

    protected abstract void Touch(SceneObject element);

    protected void Send<T>(SceneObject element, Action<T, PointerEvent> tell) where T : class
    {
        var position = World.Find<Canvas>()?.FromWindow(new(Number("x"), Number("y"))) ?? default;
        EventSystem.Send(element, new PointerEvent { Position = position, PressedAt = position, Hit = element }, tell);
    }
}

internal sealed class ClickElementRequest(JsonObject data) : TouchRequest(data)
{
    protected override void Touch(SceneObject element) => Send<IClickHandler>(element, static (to, it) => to.OnPointerClick(it));
}

/// <summary>The touch is sent to the object of the server itself.</summary>
internal sealed class ComplexTapRequest(JsonObject data) : TouchRequest(data)
{
    public override JobResponse? Process()
    {
        Touch(World.Find<Server>()?.Owner ?? throw new InvalidOperationException("There is no active server."));
        return new StringResponse();
    }

    protected override void Touch(SceneObject element) => Send<IClickHandler>(element, static (to, it) => to.OnPointerClick(it));
}

internal sealed class TouchDownElementRequest(JsonObject data) : TouchRequest(data)
{
    protected override void Touch(SceneObject element) => Send<IPressHandler>(element, static (to, it) => to.OnPointerDown(it));
}

internal sealed class TouchUpElementRequest(JsonObject data) : TouchRequest(data)
{
    protected override void Touch(SceneObject element) => Send<IPressHandler>(element, static (to, it) => to.OnPointerUp(it));
}

/// <summary>Moves the focus, like an arrow key. It isn't a drag.</summary>
internal sealed class TouchMoveElementRequest(JsonObject data) : TouchRequest(data)
{
    protected override void Touch(SceneObject element) => EventSystem.Send<IMoveHandler, MoveEvent>(
        element, new MoveEvent { Direction = MoveDirection.None }, static (to, it) => to.OnMove(it));
}

/// <summary>Presses the element, and releases it after a while of real time.</summary>
internal sealed class TouchLongClickElementRequest(JsonObject data) : TouchRequest(data)
{
    private double? m_endTime;

    public override JobResponse? Process()
    {
        if (m_endTime != null && World.Time.RealNow >= m_endTime) return base.Process();
        if (m_endTime == null) Send<IPressHandler>(Element.ObjectOf(Target), static (to, it) => to.OnPointerDown(it));
        m_endTime ??= World.Time.RealNow + Number("duration");
        return AfterNextFrame();
    }

    protected override void Touch(SceneObject element) => Send<IPressHandler>(element, static (to, it) => to.OnPointerUp(it));
}
