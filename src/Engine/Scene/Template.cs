namespace Engine;

/// <summary>
/// A prefab in code: how to build an object with all its parts. To copy an object is to build it again, so a copy never shares
/// state with what it was copied from.
/// </summary>
public sealed record Template(string Name, Action<SceneObject> Build);

/// <summary>The templates of a world by name.</summary>
public sealed class Templates
{
    private readonly Dictionary<string, Template> m_templates = [];

    public IEnumerable<string> Names => m_templates.Keys;

    public void Add(string name, Action<SceneObject> build) => m_templates[name] = new Template(name, build);

    public Template? Find(string name) => m_templates.GetValueOrDefault(name);
}
