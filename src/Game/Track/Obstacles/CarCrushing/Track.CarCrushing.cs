using Engine;

namespace BobbleRally;

// Parked cars: the arrangements that this track's world offers, and the cars on the track.
public sealed partial class Track
{
    private string[] m_configurations = ["None"];
    private float[] m_configurationLengths = [30];

    private readonly List<CarCrushController> m_carCrushingControllers = [];

    /// <summary>The index is the number that sections give.</summary>
    [ForPhones] public IReadOnlyList<string> Configurations => m_configurations;

    /// <summary>The length of track that each arrangement needs.</summary>
    public IReadOnlyList<float> ConfigurationLengths => m_configurationLengths;

    /// <summary>Reads the arrangements from the world's template. Without a template they stay as they are.</summary>
    public void UpdateCarCrushingConfigs()
    {
        string name = $"{m_environmentType}CarCrushing";
        if (World.Templates.Find(name) is not { } template)
        {
            World.Log(LogKind.Warning, $"No car crushing tile found with name {name}.");
            return;
        }
        var sample = World.Create(template, World.Create("Samples", samples => samples.SetActive(false), m_owner));
        if (sample.Get<CarCrushingSection>() is not { } section) World.Log(LogKind.Warning, $"No CarCrushSection script found on {name}");
        else if (section.m_configurations is { Length: > 0 } all)
        {
            m_configurations = Array.ConvertAll(all, configuration => configuration.Root?.Name ?? "[Empty]");
            m_configurationLengths = Array.ConvertAll(all, configuration => configuration.Length);
        }
        sample.Parent!.Destroy();
    }

    private void LoadParkedCars()
    {
        m_assets!.FindAllBelow(m_carCrushingControllers, withInactive: true);
        foreach (var car in m_carCrushingControllers) car.UseDistanceOptimisation = true;
    }

    private void TellParkedCars(float playerPosition, float opponentPosition)
    {
        foreach (var car in m_carCrushingControllers)
        {
            car.PlayerPosition = playerPosition;
            car.OpponentPosition = opponentPosition;
        }
    }
}
