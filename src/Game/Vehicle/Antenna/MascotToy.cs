using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The mascot on the antenna is whoever the player has chosen to be, from that moment on.</summary>
internal sealed class MascotToy : Component
{
    /// <summary>By the number of the face. The size is that beside the rabbit, and the turn makes it look ahead.</summary>
    private static readonly (string Model, float Size, float Turn)[] s_toys =
        [("mascot", 1, 0), ("mascot_bear", 0.92f, -90), ("mascot_chick", 0.92f, -90), ("mascot_frog", 0.92f, -90), ("mascot_pig", 0.92f, -90)];

    private SceneObject m_toy = null!;
    private int m_face;
    private bool m_hasPlayer;       // a vehicle on trial has none

    /// <summary>The number of the player's face.</summary>
    public static int Chosen
    {
        get => BraskPlayerPrefs.GetInt("AvatarId", 0);
        set => BraskPlayerPrefs.SetInt("AvatarId", value);
    }

    public static SceneObject AddTo(SceneObject parent, Vector3 place)
    {
        var mascot = parent.World.Create("Mascot", parent);
        mascot.LocalPosition = place;
        Dress(mascot);
        return mascot;
    }

    /// <summary>The toy is an object of its own below the mascot, which others turn and bend.</summary>
    public static ModelView Dress(SceneObject mascot)
    {
        var toy = mascot.Add<MascotToy>();
        toy.m_hasPlayer = mascot.World.Find<BraskPlayerPrefs>() != null;
        toy.m_toy = Build(mascot, toy.m_face = toy.m_hasPlayer ? Chosen : 0);
        return toy.m_toy.Require<ModelView>();
    }

    /// <summary>One of them, for good.</summary>
    public static SceneObject Build(SceneObject parent, int face)
    {
        var toy = VehicleModel.AddPart(parent, "Toy", s_toys[0].Model, Vector3.Zero, 1);
        Show(toy, face);
        return toy;
    }

    protected override void OnFrame()
    {
        if (m_hasPlayer && m_face != Chosen) Show(m_toy, m_face = Chosen);
    }

    // A saved game of a newer version may know more faces.
    private static void Show(SceneObject toy, int face)
    {
        var (model, size, turn) = s_toys[face >= 0 && face < s_toys.Length ? face : 0];
        toy.Require<ModelView>().Model = $"models/{model}";
        toy.LocalPose = Pose.Identity with { Rotation = Pose.Turn(0, turn), Scale = new Vector3(size) };
    }
}
