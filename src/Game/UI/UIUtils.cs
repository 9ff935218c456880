using System.Numerics;
using Engine;

namespace BobbleRally;

public static class UIUtils
{
    /// <summary>"/Canvas/Panel/Button"</summary>
    public static string GetComponentPath(Component component) => GetPath(component.Owner);

    public static string GetPath(SceneObject element) => (element.Parent == null ? "" : GetPath(element.Parent)) + "/" + element.Name;

    /// <summary>Of a finger; the mouse has none.</summary>
    public static bool IsPointerDoubleClick(PointerEvent pointer) => pointer is { Id: >= 0, TapCount: 2 };

    /// <summary>Over this object, or without one over anything that takes the pointer.</summary>
    /// <param name="pointerPosition">In pixels of the window.</param>
    public static bool IsPointerOverUIElement(Vector2 pointerPosition, SceneObject? uiObject = null)
    {
        if (EventSystem.Current is not { } events || events.World.Find<Canvas>() is not { } canvas) return false;
        var hits = new List<Graphic>();
        events.FindHits(canvas.FromWindow(pointerPosition), hits);
        return hits.Count > 0 && (uiObject == null || hits[0].Owner == uiObject);
    }

    /// <summary>For the triggers of an <see cref="EventTrigger"/>.</summary>
    public static EventTrigger.Entry CreateEventTriggerDelegate(EventTriggerType triggerType, Action action) =>
        new(triggerType, _ => action());

    public static EventTrigger.Entry CreateEventTriggerDelegate(EventTriggerType triggerType, Action<InterfaceEvent> action) =>
        new(triggerType, action);

    /// <summary>Whether this method of this object is among those that an event calls.</summary>
    public static bool DoesPersistentEventExist(Delegate? callbacks, object target, string methodName) =>
        callbacks != null && Array.Exists(callbacks.GetInvocationList(), callback => callback.Target == target && callback.Method.Name == methodName);

    /// <summary>The anchored position at which one box lies over the other.</summary>
    public static Vector2 SwitchToRectTransform(Box from, Box to) =>
        to.AnchoredPosition + to.ToLocal(new Vector2(from.Owner.Position.X, from.Owner.Position.Y));

    /// <summary>In a window higher than the screens were made for, a camera shows more above and below, not larger things.</summary>
    /// <param name="fieldOfView">In the window that they were made for.</param>
    public static void KeepWidth(this Camera camera, float fieldOfView)
    {
        float height = MathF.Max(1, Canvas.ReferenceSize.X / Canvas.ReferenceSize.Y / camera.World.Screen.Aspect);
        camera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(height * MathF.Tan(float.DegreesToRadians(fieldOfView) / 2)));
    }
}
