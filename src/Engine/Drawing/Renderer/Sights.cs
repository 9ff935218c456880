using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Where everything is that pictures may show, side by side in memory: most of it is far from them, and no more of that is read.</summary>
internal sealed class Sights
{
    private readonly List<Sight> m_all = [];
    private int? m_quality;     // none: somebody has come, or shows something else

    public void Forget()
    {
        m_quality = null;
        m_all.Clear();      // it holds nobody who has gone
    }

    /// <summary>From the oldest to the youngest. Some may have been switched off since.</summary>
    public ReadOnlySpan<Sight> Of(World world)
    {
        if (m_quality != world.Quality) Find(world);
        return CollectionsMarshal.AsSpan(m_all);
    }

    public void Move(Visible thing)
    {
        var all = CollectionsMarshal.AsSpan(m_all);
        if (thing.Number < all.Length && all[thing.Number].Thing == thing) all[thing.Number].Whereabouts = thing.Whereabouts;
    }

    private void Find(World world)
    {
        m_quality = world.Quality;
        m_all.Clear();
        var all = world.FindAll<Visible>();
        for (int i = 0; i < all.Count; i++)
        {
            var thing = (Visible)all[i];
            if (!thing.IsRunning) continue;
            thing.Number = m_all.Count;
            m_all.Add(new Sight(thing, thing.FindMesh()) { Whereabouts = thing.Whereabouts });
        }
    }
}

internal struct Sight(Visible thing, Mesh? mesh)
{
    private readonly Mesh? m_changing = thing.HasOwnMesh ? mesh : null;
    private readonly float m_reach = mesh?.Reach ?? float.PositiveInfinity;

    public Visible Thing { get; } = thing;

    public Whereabouts Whereabouts { get; set; }

    /// <summary>Of a ball around all of it, as far as that is known.</summary>
    public readonly float Radius => Whereabouts.Reach + Whereabouts.Scale * (m_changing?.Reach ?? m_reach);

    public readonly bool MayShow(in View view) => view.Shows(Whereabouts.Middle, Radius, out _);
}
