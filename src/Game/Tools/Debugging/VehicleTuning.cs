using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally;

/// <summary>Changes how the player's vehicle drives while it is driving. The result can be saved to the vehicle's file.</summary>
internal sealed class VehicleTuning : Component
{
    private const float k_most = 3;     // the most that a slider allows, as a multiple of the file's value

    // Only parts add to the mascot's hold; a vehicle's file has none.
    private static readonly PropertyInfo[] s_values =
        [.. typeof(Handling).GetProperties().Where(value => value.CanWrite && value.Name != nameof(Handling.MascotHold))];

    private Truck? m_truck;
    private Handling m_authored;
    private string m_saved = "";

    protected override void OnStarted() => DebugPanel.RegisterSection("Tuning", 80, Render);

    private void Render()
    {
        if (World.Find<Player>()?.Truck is not { } truck)
        {
            DebugGUI.Label("Nobody drives.");
            return;
        }
        if (truck != m_truck)
        {
            m_truck = truck;
            m_authored = truck.Data.Handling;
            m_saved = "";
        }
        DebugGUI.Label($"{truck.Name} without its parts, which add to it");
        object tuned = truck.Data.Handling;
        foreach (var value in s_values) Render(value, tuned);
        if (!tuned.Equals(truck.Data.Handling)) Apply((Handling)tuned);
        using (DebugGUI.Row())
        {
            if (DebugGUI.Button("Restart the race")) Game.Level?.Reset();
            if (DebugGUI.Button("As before")) Apply(m_authored);
            if (DebugGUI.Button("Write into its file")) Save(truck);
            DebugGUI.Label(m_saved);
        }
    }

    private void Render(PropertyInfo value, object tuned)
    {
        switch (value.GetValue(m_authored), value.GetValue(tuned))
        {
            case (float authored, float now):
                value.SetValue(tuned, Slide(value.Name, now, 0, MathF.Max(authored, 0.1f) * k_most));
                break;
            case (Vector2, Vector2 now):
                value.SetValue(tuned, new Vector2(Slide($"{value.Name} X", now.X, -2, 2), Slide($"{value.Name} Y", now.Y, -2, 2)));
                break;
        }
    }

    // A value that hasn't been changed keeps its full precision.
    private static float Slide(string name, float value, float least, float most) =>
        DebugGUI.Slider(name, value, least, most) is var moved && moved == value ? value : MathF.Round(moved, 3);

    private void Apply(in Handling handling)
    {
        m_truck!.Data = m_truck.Data with { Handling = handling };
        m_truck.ApplyUpgrades();
    }

    // Saves to the project's own content folder, if the game was started there. Comments and the order of values stay as they are.
    private void Save(Truck truck)
    {
        string name = $"vehicles/{truck.Name}.json", file = Path.GetFullPath($"content/{name}");
        if (!File.Exists(file)) file = World.Resources.FileOf(name);
        File.WriteAllText(file, Write(File.ReadAllText(file), truck.Data.Handling));
        m_saved = $"Written into {file}";
    }

    internal static string Write(string json, in Handling handling)
    {
        foreach (var property in s_values)
        {
            string value = property.GetValue(handling) is Vector2 point
                ? string.Create(CultureInfo.InvariantCulture, $"[{point.X}, {point.Y}]")
                : Convert.ToString(property.GetValue(handling), CultureInfo.InvariantCulture)!;
            string name = char.ToLowerInvariant(property.Name[0]) + property.Name[1..];
            json = new Regex($@"(?<=""{name}"":\s*)(\[[^\]]*\]|[-.\d]+)").Replace(json, value, count: 1);
        }
        return json;
    }
}
