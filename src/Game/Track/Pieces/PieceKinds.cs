namespace BobbleRally;

/// <summary>All pieces with their limits. Within these limits, all kinds of drivers have tested them.</summary>
internal static class PieceKinds
{
    public static PieceKind[] All { get; } =
    [
        new("road", GroundPieces.Road, new Figure("length", 10, 80, 24)),
        new("hop", GroundPieces.Hop, new("height", 3, 6, 3.5f), new("number", 1, 5, 1)),
        new("waves", GroundPieces.Waves, new("number", 1, 6, 3), new("height", 3, 6, 4)),
        new("climb", GroundPieces.Climb, new Figure("height", 4, 20, 12)),
        new("dive", GroundPieces.Dive, new Figure("height", 4, 20, 12)),
        new("stairs", GroundPieces.Stairs, new("number", 1, 5, 3), new("height", 4, 8, 5)),
        new("kicker", GroundPieces.Kicker, new("height", 4, 14, 7), new("slope", 0.4f, 1.1f, 0.55f)),
        new("pipe", GroundPieces.Pipe, new("depth", 8, 24, 18), new("more", 0, 4, 2), new("lip", 0.4f, 1, 0.8f)),

        new("jump", GapPieces.Jump, new("width", 6, 18, 10), new("lower", 0, 5, 2.5f), new("fall", 0, 18, figures => GapPieces.FallFor(figures[0]))),
        new("stones", GapPieces.Stones, new("width", 5, 9, 7), new("number", 1, 4, 3)),
        new("mesas", GapPieces.Mesas, new("width", 6, 12, 9), new("number", 1, 4, 3)),
        new("islands", GapPieces.Islands, new("width", 6, 12, 9), new("number", 1, 4, 2)),
        new("shot", GapPieces.Shot, new("width", 12, 70, 20), new("force", 30, 200, figures => GapPieces.ForceFor(figures[0])), new("drop", 4, 12, 8),
            new("slope", 0.2f, 0.4f, figures => GapPieces.SlopeFor(figures[0]))),
        new("moon", GapPieces.Moon, new("force", 40, 130, 60), new("slope", 0.4f, 0.8f, 0.6f), new("height", 5, 9, 7), new("drop", 8, 26, 10)),
        new("bridge taut", figures => GapPieces.Bridge(LevelSection.BridgeType.Taut, figures[0], lower: 0, above: 1.4f), new Figure("width", 8, 16, 12)),
        new("bridge slack", figures => GapPieces.Bridge(LevelSection.BridgeType.Slack, figures[0], lower: 1, above: 0.2f), new Figure("width", 14, 24, 19)),
        new("bridge droopy", figures => GapPieces.Bridge(LevelSection.BridgeType.Droopy, figures[0], lower: 2.5f, above: -1.8f),
            new Figure("width", 14, 24, 19)),
        new("raft", GapPieces.Raft, new Figure("width", 10, 18, 12)),

        new("loop", _ => ObstaclePieces.Loop(LevelSection.LoopType.Standard)),
        new("loop double", _ => ObstaclePieces.Loop(LevelSection.LoopType.Double)),
        new("drop", _ => ObstaclePieces.Drop()),
        new("crumble", ObstaclePieces.Crumble, new("width", 12, 40, 20), new("delay", 0.25f, 1, 0.6f), new("number", 1, 4, 1)),
        new("table", ObstaclePieces.Table, new Figure("width", 14, 30, 20)),
        new("drawbridge short", _ => ObstaclePieces.Drawbridge(DrawBridgeSection.Length.Short)),
        new("drawbridge medium", _ => ObstaclePieces.Drawbridge(DrawBridgeSection.Length.Medium)),
        new("drawbridge long", _ => ObstaclePieces.Drawbridge(DrawBridgeSection.Length.Long)),
        new("drawbridge up", StreetPieces.Gate, new Figure("longer", 0, 2.5f, 0.2f)),
        new("halves short", figures => DeckPieces.Halves(DrawBridgeSection.Length.Short, figures[0]), new Figure("angle", 10, 40, 18)),
        new("halves medium", figures => DeckPieces.Halves(DrawBridgeSection.Length.Medium, figures[0]), new Figure("angle", 10, 40, 20)),
        new("halves long", figures => DeckPieces.Halves(DrawBridgeSection.Length.Long, figures[0]), new Figure("angle", 10, 40, 24)),
        new("dominoes short", figures => DeckPieces.Dominoes(DrawBridgeSection.Length.Short, (int)figures[0]), new Figure("number", 1, 6, 3)),
        new("dominoes medium", figures => DeckPieces.Dominoes(DrawBridgeSection.Length.Medium, (int)figures[0]), new Figure("number", 1, 6, 3)),
        new("dominoes long", figures => DeckPieces.Dominoes(DrawBridgeSection.Length.Long, (int)figures[0]), new Figure("number", 1, 6, 3)),
        new("flaps", StreetPieces.Flaps, new Figure("number", 1, 3, 1)),
        new("zigzag", _ => ObstaclePieces.Zigzag()),
        new("seesaw", ObstaclePieces.SeeSaw, new Figure("number", 1, 4, 1)),
        new("lift", _ => ObstaclePieces.Lift()),
        new("smash", _ => ObstaclePieces.Smash()),
        new("catapult", _ => ObstaclePieces.Catapult()),
        new("throw", StreetPieces.Throw, new Figure("width", 6, 18, 12)),
        new("cars", StreetPieces.Cars, new Figure("number", 2, 12, 4)),
        new("roofs", StreetPieces.Roofs, new Figure("number", 2, 12, 4)),
        new("door", _ => ObstaclePieces.Door()),
        new("breakout", StreetPieces.Breakout, new Figure("width", 12, 22, 18)),
        new("floors", StreetPieces.Floors, new("number", 1, 5, 3), new("step", 0.5f, 1.5f, 0.7f)),
        new("ball", StreetPieces.Balls, new("trigger", -40, -12, -18), new("number", 1, 3, 1)),
        new("pit", ObstaclePieces.Pit, new Figure("width", 9, 15, 10)),

        new("fan", figures => PropPieces.Fan(figures, rotation: 180), new("force", 1, 6, 4), new("reach", 10, 30, 24)),
        new("fan against", figures => PropPieces.Fan(figures, rotation: 0), new("force", 1, 3, 2.5f), new("reach", 10, 30, 24)),
        new("updraft", WildPieces.Updraft, new("number", 1, 5, 3), new("force", 4, 12, 8)),
        new("bomb", WildPieces.Bomb, new("number", 1, 5, 1), new("trigger", -36, -12, -28)),
        new("blast", WildPieces.Blast, new Figure("width", 14, 30, 22)),
        new("mined", WildPieces.Mined, new("number", 1, 6, 2), new("width", 12, 30, 20)),
        new("gale", WildPieces.Gale, new Figure("width", 14, 56, 28)),
        new("powder", WildPieces.Powder, new Figure("number", 3, 7, 5)),
        new("logs", _ => PropPieces.Logs()),
        new("tyres", PropPieces.Tyres, new Figure("number", 1, 5, 4)),
        new("trailer", PropPieces.Trailer, new Figure("number", 1, 3, 1)),
        new("rocks", PropPieces.Rocks, new Figure("number", 1, 3, 2)),
        new("avalanche", WildPieces.Avalanche, new("number", 1, 4, 3), new("height", 8, 20, 14)),
        new("marbles", WildPieces.Marbles, new("number", 1, 4, 3), new("height", 8, 16, 12)),
        new("springs", WildPieces.Springs, new Figure("number", 1, 3, 2)),
        new("bowling", _ => PropPieces.Bowling()),
        new("ramp", PropPieces.Ramp, new Figure("number", 1, 3, 1)),

        new("finish", _ => GroundPieces.Finish()),
    ];

    private static readonly Dictionary<string, PieceKind> s_byName = All.ToDictionary(kind => kind.Name);

    public static PieceKind? Find(string name) => s_byName.GetValueOrDefault(name);
}
