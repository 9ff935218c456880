using System.Numerics;
using Engine;

namespace BobbleRally;

public static class UIUtils
{
    /// <summary>Such as "/Canvas/Panel/Button".</summary>
    [ForPhones] public static string GetComponentPath(Component component) => GetPath(component.Owner);

    public static string GetPath(SceneObject element) => (element.Parent == null ? "" : GetPath(element.Parent)) + "/" + element.Name;

    /// <summary>Only for fingers; a mouse has no tap count.</summary>
    [ForPhones] public static bool IsPointerDoubleClick(PointerEvent pointer) => pointer is { Id: >= 0, TapCount: 2 };

    /// <summary>Whether the pointer is over this object. Without an object, whether it is over anything that can be clicked.</summary>
    /// <param name="pointerPosition">In pixels of the window.</param>
    [ForPhones] public static bool IsPointerOverUIElement(Vector2 pointerPosition, SceneObject? uiObject = null)
    {
        if (EventSystem.Current is not { } events || events.World.Find<Canvas>() is not { } canvas) return false;
        var hits = new List<Graphic>();
        events.FindHits(canvas.FromWindow(pointerPosition), hits);
        return hits.Count > 0 && (uiObject == null || hits[0].Owner == uiObject);
    }

    /// <summary>Creates an entry for the triggers of an <see cref="EventTrigger"/>.</summary>
    [ForPhones] public static EventTrigger.Entry CreateEventTriggerDelegate(EventTriggerType triggerType, Action action) =>
        new(triggerType, _ => action());

    [ForPhones] public static EventTrigger.Entry CreateEventTriggerDelegate(EventTriggerType triggerType, Action<InterfaceEvent> action) =>
        new(triggerType, action);

    /// <summary>Whether an event already calls this method of this object.</summary>
    [ForPhones] public static bool DoesPersistentEventExist(Delegate? callbacks, object target, string methodName) =>
        callbacks != null && Array.Exists(callbacks.GetInvocationList(), callback => callback.Target == target && callback.Method.Name == methodName);

    /// <summary>The anchored position that puts the second box over the first.</summary>
    [ForPhones] public static Vector2 SwitchToRectTransform(Box from, Box to) =>
        to.AnchoredPosition + to.ToLocal(new Vector2(from.Owner.Position.X, from.Owner.Position.Y));

    /// <summary>If the window is higher than screens were designed for, the camera shows more at the top and bottom instead of larger things.</summary>
    /// <param name="fieldOfView">The field of view in a window of the original shape.</param>
    public static void KeepWidth(this Camera camera, float fieldOfView)
    {
        float height = MathF.Max(1, Canvas.ReferenceSize.X / Canvas.ReferenceSize.Y / camera.World.Screen.Aspect);
        camera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(height * MathF.Tan(float.DegreesToRadians(fieldOfView) / 2)));
    }
}
