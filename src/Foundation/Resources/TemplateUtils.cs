using Engine;

namespace BobbleRally;

public static class TemplateUtils
{
    /// <summary>Puts it at the parent's own place. None for an empty name, and an error in the log for one that no template has.</summary>
    public static SceneObject? InstantiateTemplate(string? templateName, SceneObject? parent)
    {
        if (string.IsNullOrEmpty(templateName)) return null;
        if (World.Current.Templates.Find(templateName) is { } template) return World.Current.Create(template, parent);
        World.Current.Log(LogKind.Error, $"PrefabUtils::InstantiatePrefab - Could not load prefab resource {templateName}");
        return null;
    }
}
