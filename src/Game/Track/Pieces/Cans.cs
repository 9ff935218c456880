namespace BobbleRally;

/// <summary>Fuel is laid by distance, where a section ends on the level: nobody has to look for it in the air.</summary>
internal static class Cans
{
    private const float k_beforeEnd = 4, k_leastLevel = 6;

    /// <param name="apart">At least so far from each other, and from the start.</param>
    public static IEnumerable<SectionData> LayOn(IEnumerable<SectionData> sections, float apart)
    {
        float end = 0, last = 0;
        foreach (var section in sections)
        {
            end += Track.GetSectionLength(section.ReadShape());
            bool isPlace = EndsLevel(section) && end - k_beforeEnd - last >= apart;
            if (isPlace) last = end - k_beforeEnd;
            yield return isPlace ? section with { Fuel = [.. section.Fuel, new FuelPlace(section.Curve[^1].Time - k_beforeEnd)] } : section;
        }
    }

    private static bool EndsLevel(SectionData section) =>
        section.Curve is [.., var before, var end] && before.Value == end.Value && before.Out == 0 && end.Time - before.Time >= k_leastLevel;
}
