using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The models that are on their way. All others rest, and cost nothing until their object moves.</summary>
internal sealed class MovingModels
{
    private readonly List<ModelView> m_all = [];

    /// <summary>The last frame at whose end the models were captured.</summary>
    public long Frame { get; private set; }

    public void Add(ModelView model) => m_all.Add(model);

    public void Capture(World world)
    {
        Frame = world.Time.Frame;
        var sights = world.Own<Sights>();
        int left = 0;
        foreach (var model in CollectionsMarshal.AsSpan(m_all))
            if (model.Capture(sights)) m_all[left++] = model;
        m_all.RemoveRange(left, m_all.Count - left);
    }
}
