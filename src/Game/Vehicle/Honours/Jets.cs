/*
 * Builds a pair of jets with two flames on a supercharged body, though not before they are first
 * wanted, and from then on only shows or hides them. AddTo must supply the art before IsMounted
 * turns true, since Mount places and paints the pair by it.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The jets of a supercharged vehicle. They burn all the time.</summary>
internal sealed class Jets : Component
{
    private static readonly Vector3 s_nozzle = new(-0.62f, 0, 0.6f), s_backwards = new(-1, 0.05f, 0);

    private VehicleArt m_art = null!;
    private SceneObject? m_jets;
    private bool m_isMounted, m_isSeen = true;

    public bool IsMounted
    {
        set
        {
            m_isMounted = value;
            Update();
        }
    }

    /// <summary>They are hidden together with the vehicle.</summary>
    public bool IsSeen
    {
        set
        {
            m_isSeen = value;
            Update();
        }
    }

    public static void AddTo(SceneObject body, VehicleArt art) => body.Add<Jets>().m_art = art;

    private void Update()
    {
        // Honours.PutOn sets the jets before it looks for VehiclePaint and VehicleTrim, so a pair
        // that is mounted here gets its colours in the same pass.
        if (m_isMounted) m_jets ??= Mount();
        m_jets?.SetActive(m_isMounted && m_isSeen);
    }

    private SceneObject Mount() => World.Create("Jets", owner =>
    {
        var jets = VehicleModel.AddPart(owner, "Pair", "jets", new Vector3(m_art.Jets, 0), 1);
        VehiclePaint.AddTo(jets, m_art, "blue");
        VehicleTrim.AddTo(jets, ["chrome", "white"]);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            World.Create("Flame", flame => Flame.AddTo(flame, EffectData.Of(World).Jet), jets,
                Pose.At(s_nozzle with { Z = side * s_nozzle.Z }) with { Rotation = Pose.Facing(s_backwards, Vector3.UnitY) });
    }, Owner);
}
