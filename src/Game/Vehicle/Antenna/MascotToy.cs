using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The mascot on the antenna: the toy that goes with the player's face. It changes as soon as the player chooses another face.</summary>
internal sealed class MascotToy : Component
{
    public const float k_tallest = 1.65f, k_widest = 1.2f;

    private const string k_metal = "gold", k_frog = "grass2";

    /// <summary>
    /// The number of the face is the place in this list. The size is relative to the rabbit, and the turn makes the toy look ahead. The rabbit's
    /// ears grow out of its crown.
    /// </summary>
    private static readonly (string Model, float Size, float Turn, float Head, float Crown)[] s_toys =
    [
        ("mascot", 1, 0, 0.93f, 1.5f), ("mascot_bear", 1.15f, -90, 1.12f, 1.05f), ("mascot_chick", 1.15f, -90, 1.1f, 1.25f),
        ("mascot_frog", 1.15f, -90, 1.18f, 1.05f), ("mascot_pig", 1.15f, -90, 1.12f, 1.05f),
    ];

    private static readonly Color s_green = Color.Rgb(0x9cc94c);

    private SceneObject m_toy = null!;
    private SceneObject? m_crown;
    private int m_face;
    private bool m_followsPlayer;

    /// <summary>The metal of the crown; none without a crown.</summary>
    public Color? Crown
    {
        set
        {
            if (value != null) m_crown ??= MakeCrown();
            m_crown?.SetActive(value != null);
            if (value != null) m_crown!.Require<ModelView>().SetMetal(k_metal, value);
        }
    }

    /// <summary>In the place of a crown.</summary>
    public void PutOnHeadphones()
    {
        const float Rabbit = 0.74f, Others = 0.86f;     // from the feet to the middle of the head
        Crown = null;
        VehicleModel.AddPart(m_toy, "Headphones", "headphones", new(0, m_face == 0 ? Rabbit : Others, 0), 1).LocalRotation = Pose.Turn(0, -Toy(m_face).Turn);
    }

    public static SceneObject AddTo(SceneObject parent, Vector3 place)
    {
        var mascot = parent.World.Create("Mascot", parent);
        mascot.LocalPosition = place;
        Dress(mascot);
        return mascot;
    }

    /// <summary>The toy is an object of its own below the mascot, which others turn and bend.</summary>
    /// <param name="face">The face of another player. None: the player's own.</param>
    public static ModelView Dress(SceneObject mascot, int? face = null)
    {
        var toy = mascot.Add<MascotToy>();
        toy.m_followsPlayer = face == null && mascot.World.Find<BraskPlayerPrefs>() != null;       // a vehicle on trial has no player
        toy.m_toy = VehicleModel.AddPart(mascot, "Toy", s_toys[0].Model, Vector3.Zero, 1);
        Show(toy.m_toy, toy.m_face = toy.m_followsPlayer ? Game.Avatar : face ?? 0);
        return toy.m_toy.Require<ModelView>();
    }

    /// <summary>The same toy with arms and legs, for stages. It looks at the viewer.</summary>
    public static SceneObject BuildStanding(SceneObject parent, int face, Vector3 place, float size, bool isSad = false)
    {
        var toy = VehicleModel.AddPart(parent, "Toy", isSad ? $"{Toy(face).Model}_worries" : $"{Toy(face).Model}_stands", place, size);
        ToyArms.AddTo(toy, $"{Toy(face).Model}_arm").Reach(face % 2 == 0 ? ToyArms.Down : ToyArms.Up, face == 3 ? ToyArms.Down : ToyArms.Up);
        foreach (var part in toy.FindAllBelow<ModelView>()) Colour(part, face);
        return toy;
    }

    protected override void OnFrame()
    {
        if (!m_followsPlayer || m_face == Game.Avatar) return;
        Show(m_toy, m_face = Game.Avatar);
        if (m_crown != null) PlaceCrown(m_crown);
    }

    private SceneObject MakeCrown()
    {
        var crown = VehicleModel.AddPart(m_toy, "Crown", "crown", default, 1);
        crown.Require<ModelView>().NameColor(k_metal, k_metal);
        PlaceCrown(crown);
        return crown;
    }

    private void PlaceCrown(SceneObject crown)
    {
        var toy = Toy(m_face);
        crown.LocalPose = Pose.At(0, toy.Head) with { Scale = new Vector3(toy.Crown) };
    }

    // A saved game of a newer version may know more faces.
    private static (string Model, float Size, float Turn, float Head, float Crown) Toy(int face) => s_toys[face >= 0 && face < s_toys.Length ? face : 0];

    private static void Show(SceneObject toy, int face)
    {
        var (model, size, turn, _, _) = Toy(face);
        var view = toy.Require<ModelView>();
        view.Model = $"models/{model}";
        Colour(view, face);
        toy.LocalPose = Pose.Identity with { Rotation = Pose.Turn(0, turn), Scale = new Vector3(size) };
    }

    private static void Colour(ModelView view, int face)
    {
        float glow = face == 0 ? 0.25f : 0.5f;      // its colours stay soft and bright on the side away from the sun, too; a white toy needs less of it
        view.Look = Look.Felt with { Outline = view.Look.Outline, Lift = 0.8f * glow, Glow = glow };
        // Snow lies on what has the colour of a meadow, but not on a frog.
        view.NameColor(k_frog, k_frog);
        view.SetColor(k_frog, s_green);
    }
}
