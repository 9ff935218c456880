using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Where everything is that pictures may show, side by side in memory: most of it is far from them, and no more of that is read.</summary>
internal sealed class Sights
{
    private const int k_many = 1000;

    private readonly List<Sight> m_all = [];
    private readonly List<int> m_ids = [];
    private readonly List<Visible> m_moved = [];
    private int? m_quality;     // none: no picture is drawn, or nearly all has changed

    /// <summary>It is somewhere else, shows something else, or has come or gone.</summary>
    public void Move(Visible thing)
    {
        if (m_quality == null) return;
        m_moved.Add(thing);
        if (m_moved.Count > k_many) Forget();
    }

    public void Move(Mesh mesh)
    {
        foreach (ref readonly var sight in CollectionsMarshal.AsSpan(m_all))
            if (sight.Mesh == mesh) Move(sight.Thing);
    }

    /// <summary>All that is switched on, from the oldest to the youngest.</summary>
    public ReadOnlySpan<Sight> Of(World world)
    {
        if (m_quality != world.Quality) Find(world);
        foreach (var thing in m_moved) Place(thing);
        m_moved.Clear();
        return CollectionsMarshal.AsSpan(m_all);
    }

    private void Forget()
    {
        m_quality = null;
        m_all.Clear();
        m_ids.Clear();
        m_moved.Clear();
    }

    private void Find(World world)
    {
        Forget();
        m_quality = world.Quality;
        var all = world.FindAll<Visible>();
        for (int i = 0; i < all.Count; i++) Place((Visible)all[i]);
    }

    private void Place(Visible thing)
    {
        int place = m_ids.BinarySearch(thing.Id);
        if (thing.IsRunning)
        {
            if (place < 0)
            {
                place = ~place;
                m_ids.Insert(place, thing.Id);
                m_all.Insert(place, default);
            }
            m_all[place] = new Sight(thing, thing.FindMesh());
            if (thing.HasOwnMesh && m_all[place].Mesh is { } mesh) mesh.Sights = this;
        }
        else if (place >= 0)
        {
            m_ids.RemoveAt(place);
            m_all.RemoveAt(place);
        }
    }
}

internal readonly struct Sight(Visible thing, Mesh? mesh)
{
    public readonly Visible Thing = thing;
    public readonly Mesh? Mesh = mesh;

    /// <summary>Around all of it, as far as that is known.</summary>
    public readonly Ball Ball = mesh == null ? new Ball(Vector3.Zero, float.PositiveInfinity) : thing.BallAround(mesh);

    public bool MayShow(in View view) => view.Shows(Ball.Middle, Ball.Radius, out _);
}
