// The stage on which opponents meet: blue against red, with a slanted line between them. It is high above the track, and has its own camera and light.
//   DuelVehicle   one of the two vehicles
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class DuelStage : Component
{
    /// <summary>Beside the list of duels, before a round, after it with room for the results below, or beside an invitation.</summary>
    public enum Purpose { List, Round, Results, Invitation }

    /// <summary>How the stage is arranged for a purpose.</summary>
    /// <param name="EyeX">The further left the camera is, the more room there is for a list on that side.</param>
    /// <param name="EyeY">The higher the camera is, the more room there is for the plates in the upper corners.</param>
    /// <param name="Middle">The x between both vehicles.</param>
    /// <param name="Sway">How far mascots sway at most. Beside a list, there isn't much room for it.</param>
    private readonly record struct Arrangement(float EyeX, float EyeY, float Middle, float Apart, float Size, float Sway = 0.75f);

    private const float k_fieldOfView = 36, k_slant = 13.5f, k_line = 0.34f;

    private static readonly Vector3 s_place = new(0, 3000, 0), s_heart = new(-0.3f, 3.1f, 7);
    private static readonly Color s_blue = Color.Rgb(0x2f97ea), s_red = Color.Rgb(0xff5a48);
    private static readonly Arrangement[] s_arrangements =
        [new(-3.25f, 0, 0.9f, 2.75f, 1, Sway: 0.15f), new(0, 0.65f, 0, 4.05f, 1.36f), new(0, -0.35f, 0, 3.7f, 1.12f),
        new(2.9f, 0.2f, -0.7f, 2.9f, 1.06f, Sway: 0.15f)];

    private static readonly Air s_light = new()
    {
        ToSun = new(-0.55f, 1, -0.95f), Sun = Color.Rgb(0xfff4e0), SunPower = 1.9f, Sky = Color.Rgb(0xdce4ff), SkyPower = 0.85f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0xb0a0a0), GroundPower = 0.7f, FogStart = 400,
    };

    private Arrangement m_arrangement;

    public Camera Camera { get; private set; } = null!;

    internal DuelVehicle Player { get; private set; } = null!;
    internal DuelVehicle Rival { get; private set; } = null!;

    /// <summary>In world space: the point on the floor between both vehicles.</summary>
    public Vector3 Middle => Owner.Position + new Vector3(m_arrangement.Middle, 0, 0);

    /// <summary>In world space: a point on the line between blue and red.</summary>
    public Vector3 OnLine(float height) =>
        Owner.Position + s_heart with { X = m_arrangement.Middle + s_heart.X + (height - s_heart.Y) * MathF.Tan(float.DegreesToRadians(k_slant)), Y = height };

    public static DuelStage Open(World world, Purpose purpose) => world.Create("Duel", owner =>
    {
        var stage = owner.Add<DuelStage>();
        stage.m_arrangement = s_arrangements[(int)purpose];
        owner.LocalPosition = s_place;
        owner.IsKept = true;
        var light = owner.Add<Atmosphere>();
        light.Air = s_light;
        light.Shadows = new ShadowArea { Distance = 24 };
        stage.Furnish();
        float x = stage.m_arrangement.EyeX;
        float y = stage.m_arrangement.EyeY;
        stage.Camera = world.Create("Camera", camera =>
        {
            camera.LocalPose = Pose.Looking(new Vector3(x, y + 3.6f, -17.5f), new Vector3(x, y + 2.45f, 0));
            var lens = camera.Add<Camera>();
            lens.Near = 2;
            lens.HasSmoothEdges = true;
        }, owner).Require<Camera>();
        stage.Camera.KeepWidth(k_fieldOfView);
    }).Require<DuelStage>();

    public void Close() => Owner.Destroy();

    protected override void OnFrame() => Camera.KeepWidth(k_fieldOfView);

    private void Furnish()
    {
        var middle = s_heart with { X = m_arrangement.Middle + s_heart.X };
        AddRays("Blue", s_blue, middle, k_slant + 180, k_slant + 360);
        AddRays("Red", s_red, middle, k_slant, k_slant + 180);
        Theatre.Furnish(Owner, new Vector3(m_arrangement.Middle, 0, 0));
        AddLine(middle);
        Player = DuelVehicle.AddTo(Owner, m_arrangement.Middle - m_arrangement.Apart, m_arrangement.Size, m_arrangement.Sway, isRival: false);
        Rival = DuelVehicle.AddTo(Owner, m_arrangement.Middle + m_arrangement.Apart, m_arrangement.Size, m_arrangement.Sway, isRival: true);
    }

    private void AddRays(string name, Color colour, Vector3 middle, float from, float to) =>
        World.Create(name, rays => rays.Add<Burst>().Paint(colour, from, to), Owner, Pose.At(middle));

    /// <summary>Slightly wider at the top, as if it had been thrown there.</summary>
    private void AddLine(Vector3 middle)
    {
        var along = Vector3.Transform(Vector3.UnitY, Pose.Turn(-k_slant));
        var top = middle + 12 * along - new Vector3(0, 0, 0.05f);
        var foot = middle - middle.Y / along.Y * along - new Vector3(0, 0, 0.05f);
        var wide = new Vector3(k_line * 1.3f, 0, 0);
        var narrow = new Vector3(k_line * 0.7f, 0, 0);
        AddPlane("Line", Color.Rgb(0xfffdf0), -Vector3.UnitZ, foot - narrow, top - wide, top + wide, foot + narrow);
    }

    private void AddPlane(string name, Color colour, Vector3 normal, params ReadOnlySpan<Vector3> clockwise)
    {
        var mesh = new Mesh(4, 6);
        for (int i = 0; i < 4; i++)
        {
            mesh.Positions[i] = clockwise[i];
            mesh.Normals[i] = normal;
            mesh.Uv[i] = new Vector2(Palette.Of(World).PlaceOf("cloud"), 0.5f);
            mesh.Colors[i] = new Rgba(0, 0, 255, 0);
        }
        ReadOnlySpan<ushort> corners = [0, 2, 1, 0, 3, 2];
        corners.CopyTo(mesh.Indices);
        mesh.Changed();
        var view = World.Create(name, Owner).Add<ModelView>();
        view.Mesh = mesh;
        view.Tint = colour;
        view.CastsShadow = false;
    }
}
