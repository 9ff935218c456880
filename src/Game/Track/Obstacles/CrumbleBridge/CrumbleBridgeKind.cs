/*
 * Describes ravines that are crossed on falling blocks. AddTemplates makes two templates, a single
 * block and a warning sign, from which Build lets CrumbleBridge create its rows. The blocks carry
 * a time factor for each vehicle; Tune later tells them which truck drives in their lane.
 * MistakesIn rejects ravines that the blocks can't span.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A bridge of blocks. Each falls a moment after it has been touched.</summary>
internal sealed class CrumbleBridgeKind() : SectionKind(LevelSection.LevelSectionType.Ravine, "crumble section")
{
    /// <summary>
    /// CrumbleBridge finds the sign by adding this to the name of the block's template, so both
    /// templates must share the rest of their names.
    /// </summary>
    public const string k_sign = "Sign";

    private const float k_thickness = 0.5f, k_mass = 1.5f;
    private const float k_mostRise = 0.25f;         // the steepest slope, as the blocks form steps
    private const float k_shortAxles = 2.64f;       // longer vehicles stand on more blocks at once, so they get more time

    public override string Suffix => "BridgeCrumble";

    public override Obstacle? AsObstacle => Obstacle.CrumbleBridge;

    public override bool IsOptional => true;

    public override bool HasShowBehind => true;

    /// <summary>
    /// Other ravines have the same section type, so the kind of bridge has to decide.
    /// </summary>
    public override bool Holds(LevelSection section) => base.Holds(section) && section.m_bridgeType == LevelSection.BridgeType.Crumble;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        if (CrumbleBridge.CountPieces(section, track.m_bridgeOffset) == 0)
            yield return $"a crumbling bridge needs a ravine of at least {CrumbleBridge.k_shortest}.";
        // The sign of the offset doesn't matter: a ravine of 8 may rise or fall by up to 2.
        if (MathF.Abs(section.m_ravineOffset) > section.m_ravineWidth * k_mostRise) yield return "a crumbling bridge can't be that steep: it is made of steps.";
        if (section.m_crumbleDelay < 0) yield return "a \"crumbleDelay\" can't be negative.";
    }

    public override void Read(SectionData data, LevelSection section) => section.m_crumbleDelay = data.CrumbleDelay;

    public override void AddTemplates(TrackTheme theme)
    {
        // Worked out once, and all blocks share the array, so a change made through one block
        // would show in the others.
        CrumbleBridgeSection.TruckModifier[] modifiers =
            [.. VehicleData.AllNames(theme.World).Select(name => ModifierFor(VehicleData.Find(theme.World, name)!, name))];
        theme.Add(Suffix, piece => BuildPiece(piece, modifiers, theme));
        theme.Add(Suffix + k_sign, sign => WarningSign.AddTo(sign, theme, "signbreaks"));
    }

    public override ITrackPiece Build(Track track, Template template) => new CrumbleBridge(track, template);

    public override void Tune(Track track, Truck player, Truck? ghost)
    {
        // A block whose lane has no truck, for example without a ghost, is left as it is.
        foreach (var piece in track.FindAssets<CrumbleBridgeSection>())
            if (Lane.TruckOn(piece.Owner, player, ghost) is { } truck) piece.UpdateTruckName(truck.Name);
    }

    private static CrumbleBridgeSection.TruckModifier ModifierFor(VehicleData vehicle, string name)
    {
        // The distance between the outermost axles. At 3.3 the factor is 3.3 / 2.64 = 1.25; at 2
        // it stays 1, so short vehicles don't get less time. A vehicle without axles would make
        // Max throw.
        float length = vehicle.Axles.Max(axle => axle.Mount.X) - vehicle.Axles.Min(axle => axle.Mount.X);
        return new(name, MathF.Max(length / k_shortAxles, 1));
    }

    private static void BuildPiece(SceneObject piece, CrumbleBridgeSection.TruckModifier[] modifiers, TrackTheme theme)
    {
        piece.Add<Body>().Mass = k_mass;
        var block = piece.Add<BoxCollider>();
        // CountPieces and the spacing use the same length, so the blocks lie end to end with just
        // small gaps.
        block.Size = new Vector2(CrumbleBridge.k_pieceLength, k_thickness);
        // Puts the origin in the middle of the upper face, so the height at which CrumbleBridge
        // lays a block is that of its driving surface.
        block.Offset = new Vector2(0, -k_thickness / 2);
        block.Friction = TrackFloor.k_friction;
        var section = piece.Add<CrumbleBridgeSection>();
        section.m_masterMesh = theme.AddModel(piece, "crumble").Owner;
        section.m_brokenMesh = theme.AddModel(piece, "cracked").Owner;
        section.m_truckModifiers = modifiers;
        section.m_crumbleParticles = $"{theme.Environment}Landing";
    }
}
