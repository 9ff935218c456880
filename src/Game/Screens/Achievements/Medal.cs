using Engine;

namespace BobbleRally;

/// <summary>A badge with a golden rim. Until the player has it, the rim is made of tin; its picture already shows what there is to win.</summary>
internal static class Medal
{
    private static readonly Color s_waiting = Color.White with { A = 0.94f };

    private static readonly PanelStyle
        s_gold = new(0xffe98a, 0xf09a1a, 0xa85a0c, 0, Gloss: 0.9f, Drop: 5, Blur: 10),
        s_iron = new(0xb4c4ee, 0x7f94cc, 0x4a5e9c, 0, Drop: 3, Blur: 6, Shadow: 0.25f);

    public static Panel Build(Achievement achievement, float size, bool isReached)
    {
        var look = LookOf(achievement);
        float inner = size * 0.78f;
        uint enamel = isReached ? look.Colour : Color.Blend(Color.Rgb(look.Colour), Color.Rgb(0x8fa4d8), 0.22f).ToRgb();
        var rim = Kit.Panel("Medal", (isReached ? s_gold : s_iron) with { Radius = size / 2, Lip = size * 0.05f }).Size(size, size);
        Kit.Panel("Enamel", new PanelStyle(enamel, Darker(enamel), Darker(Darker(enamel)), inner / 2, Gloss: isReached ? 0.5f : 0, Drop: 0, Blur: 0, Shadow: 0))
            .In(rim).At(Corner.Middle, 0, size * 0.025f, inner, inner);
        var picture = Interface.New<Picture>("Picture").In(rim).At(Corner.Middle, 0, size * 0.03f, size * look.Size, size * look.Size);
        picture.Sprite = look.Picture;
        picture.KeepsShape = true;
        picture.Tint = isReached ? Color.White : s_waiting;
        if (look.Crown is { } crown) AddCrown(rim, crown, size, isReached);
        return rim;
    }

    private static void AddCrown(Panel rim, string icon, float size, bool isReached)
    {
        var crown = Kit.Icon(icon, "Crown").In(rim).At(Corner.Top, size * 0.02f, -size * 0.08f, size * 0.4f, size * 0.4f);
        if (!isReached) crown.Tint = s_waiting;
    }

    private static Look LookOf(Achievement achievement) => achievement switch
    {
        { Set: { } set } when achievement.Name.StartsWith(Achievement.k_unlockAllSet, StringComparison.Ordinal) =>
            new(set.Trucks[^1].Picture, set.Data.Colour.ToRgb(), 0.92f),
        { Set: { } set } => new(MapLayout.PictureOf(set.Data), set.Data.Colour.ToRgb()),
        { Name: Achievement.k_unlockFirstCar } => new(Game.GetTruckSprite("MicroProfile"), 0x4ab4ff, 0.92f),
        { Name: "Hillclimber" } => new(Kit.Sprite("flag"), 0x5cc84a),
        { Name: "Fivehill" } => new(Kit.Sprite("map"), 0xff9a3c),
        { Name: "Winning" } => new(Kit.Sprite("trophy"), 0xe8483e),
        { Name: "Ghosthunter" } => new(Kit.Sprite("ghost"), 0x8a5cf0),
        { Name: "Ghostbuster" } => new(Kit.Sprite("ghost"), 0x3a4fd0, Crown: "crown"),
        { Name: "Gotgas" } => new(Kit.Sprite("fuel"), 0xffc93c),
        { Name: "Army" } => new(Game.GetTruckSprite("TankProfile"), 0xa8b86a, 0.92f),
        _ => new(Kit.Sprite("medal"), 0x5cc4ff),
    };

    private static uint Darker(uint colour) => Color.Blend(Color.Rgb(colour), Color.Black, 0.28f).ToRgb();

    /// <param name="Size">The size of the picture, as a share of the medal's.</param>
    private sealed record Look(Sprite? Picture, uint Colour, float Size = 0.54f, string? Crown = null);
}
