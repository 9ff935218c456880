using Engine;

namespace BobbleRally;

/// <summary>
/// Golden metal around coloured enamel. Its shape says what it is for: a star for a world, a cog for vehicles, a shield for rivals, a sun for the rest.
/// Until the player has it, it is of plain silver; the picture already shows what there is to win.
/// </summary>
internal static class Medal
{
    private const float k_enamel = 0.58f;       // its size, as a share of the medal's

    private static readonly Color s_silver = Color.Rgb(0xdce4f6);

    private static readonly PanelStyle s_shadow = new(0, 0, 0, Radius: 0, Border: 0, Alpha: 0, Drop: 10, Blur: 18, Shadow: 0.7f);

    public static Box Build(Achievement achievement, float size, bool isReached)
    {
        var look = LookOf(achievement);
        var medal = Interface.New<Box>("Medal").Size(size, size);
        Kit.Panel("Shadow", s_shadow with { Radius = size * 0.4f }).In(medal).At(Corner.Middle, 0, 0, size * 0.8f, size * 0.8f);
        Kit.Icon(isReached ? look.Metal : look.Metal + "-silver", "Metal").In(medal).Fill();
        uint enamel = isReached ? look.Colour : Color.Blend(Color.Rgb(look.Colour), s_silver, 0.85f).ToRgb();
        float inner = size * k_enamel;
        Kit.Panel("Enamel", new PanelStyle(Lighter(enamel), enamel, Darker(enamel), inner / 2, Gloss: isReached ? 0.6f : 0, Drop: 0, Blur: 0, Shadow: 0))
            .In(medal).At(Corner.Middle, 0, 0, inner, inner);
        var picture = Interface.New<Picture>("Picture").In(medal).At(Corner.Middle, 0, size * 0.005f, size * look.Size, size * look.Size);
        picture.Sprite = look.Picture;
        picture.KeepsShape = true;
        picture.IsHitTarget = false;
        if (look.Crown is { } icon) Kit.Icon(icon, "Crown").In(medal).At(Corner.Top, size * 0.01f, size * 0.03f, size * 0.34f, size * 0.34f);
        return medal;
    }

    /// <summary>What it hangs from, in its colour. Until the player has it, that is as pale as the medal.</summary>
    public static Picture Ribbon(Achievement achievement, bool isReached)
    {
        var ribbon = Kit.Icon("medal-ribbon", "Ribbon");
        ribbon.Tint = Color.Blend(Color.Rgb(LookOf(achievement).Colour), isReached ? Color.White : s_silver, isReached ? 0.12f : 0.7f);
        return ribbon;
    }

    private static Look LookOf(Achievement achievement) => achievement switch
    {
        { Set: { } set } when achievement.Name.StartsWith(Achievement.k_unlockAllSet, StringComparison.Ordinal) =>
            new("medal-cog", set.Trucks[^1].Picture, set.Data.Colour.ToRgb(), 0.72f),
        { Set: { } set } => new("medal-star", MapLayout.PictureOf(set.Data), set.Data.Colour.ToRgb()),
        { Name: Achievement.k_unlockFirstCar } => new("medal-cog", Game.GetTruckSprite("MicroProfile"), 0x4ab4ff, 0.72f),
        { Name: "Hillclimber" } => new("medal-sun", Kit.Sprite("flag"), 0x5cc84a),
        { Name: "Fivehill" } => new("medal-sun", Kit.Sprite("map"), 0x2fb0a4),
        { Name: "Winning" } => new("medal-sun", Kit.Sprite("trophy"), 0xe8483e),
        { Name: "Ghosthunter" } => new("medal-shield", Kit.Sprite("ghost"), 0x8a5cf0),
        { Name: "Ghostbuster" } => new("medal-shield", Kit.Sprite("ghost"), 0x3a4fd0, Crown: "crown"),
        { Name: "Gotgas" } => new("medal-sun", Kit.Sprite("fuel"), 0x3f8fd8),
        { Name: "Army" } => new("medal-cog", Game.GetTruckSprite("TankProfile"), 0x7f9a4a, 0.72f),
        _ => new("medal-sun", Kit.Sprite("medal"), 0x5cc4ff),
    };

    private static uint Lighter(uint colour) => Color.Blend(Color.Rgb(colour), Color.White, 0.2f).ToRgb();
    private static uint Darker(uint colour) => Color.Blend(Color.Rgb(colour), Color.Black, 0.4f).ToRgb();

    /// <param name="Size">The size of the picture, as a share of the medal's.</param>
    private sealed record Look(string Metal, Sprite? Picture, uint Colour, float Size = 0.44f, string? Crown = null);
}
