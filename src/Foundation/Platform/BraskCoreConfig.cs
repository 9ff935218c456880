namespace BobbleRally;

/// <summary>
/// What designers decide about devices, languages and logging: content/core.json. The place of a list of devices or graphics
/// cards is the power that they have.
/// </summary>
internal sealed record BraskCoreConfig(
    BraskCoreConfig.LogChannel[] LogChannels,
    string[][] DeviceQualityCategories,
    string[][] GpuQualityCategories,
    LanguageCode[] DisabledLanguages,
    string[][] LanguageGroupings)
{
    public static BraskCoreConfig Empty { get; } = new([], [], [], [], []);

    public sealed record LogChannel(string Name, bool Active = true);
}
