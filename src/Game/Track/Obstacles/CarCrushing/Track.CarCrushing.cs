using Engine;

namespace BobbleRally;

// Parked cars: the arrangements that there are in the world of this track, and those that stand on it.
public sealed partial class Track
{
    private string[] m_configurations = ["None"];
    private float[] m_configurationLengths = [30];

    private readonly List<CarCrushController> m_carCrushingControllers = [];

    /// <summary>By the number that sections give.</summary>
    public IReadOnlyList<string> Configurations => m_configurations;

    /// <summary>How much of the track each takes.</summary>
    public IReadOnlyList<float> ConfigurationLengths => m_configurationLengths;

    /// <summary>Asks the template. What isn't there leaves them as they were.</summary>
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
