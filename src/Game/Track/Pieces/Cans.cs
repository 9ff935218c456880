namespace BobbleRally;

/// <summary>Places cans of fuel at regular distances, always on level ground near the end of a section, where players can't miss them.</summary>
internal static class Cans
{
    private const float k_beforeEnd = 4, k_leastLevel = 6;

    /// <param name="apart">The least distance between two cans, and from the start to the first one.</param>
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
