/*
 * Makes a fixed number of sleeping objects from one template. CreatePool checks the name, the size
 * and the template before it makes anything, so a refusal leaves no half-built pool below the
 * parent. Each refusal goes through Refuse, which logs the reason and gives null.
 */
using Engine;

namespace BobbleRally;

public static class PoolUtils
{
    /// <summary>Sleeping copies of a template, numbered from 0. None, and an error in the log, when there is nothing to make.</summary>
    [ForPhones] public static SceneObject[]? CreatePool(string? templateName, int poolSize, SceneObject parent)
    {
        if (string.IsNullOrEmpty(templateName)) return Refuse("Null prefab name supplied.");
        if (poolSize <= 0) return Refuse("Zero pool size supplied.");
        return World.Current.Templates.Find(templateName) is { } template
            ? [.. Enumerable.Range(0, poolSize).Select(number => CreateItem(template, number, parent))]
            : Refuse($"Could not load prefab resource {templateName}");
    }

    private static SceneObject CreateItem(Template template, int number, SceneObject parent)
    {
        var item = World.Current.Create(template, parent);
        // The number goes behind the name that the object already has, so three items end in 0, 1
        // and 2.
        item.Name += number;
        item.SetActive(false);
        return item;
    }

    private static SceneObject[]? Refuse(string why)
    {
        World.Current.Log(LogKind.Error, $"PoolUtils::CreatePool - {why}");
        return null;
    }
}
