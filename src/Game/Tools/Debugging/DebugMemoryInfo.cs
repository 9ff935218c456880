/*
 * Draws a debug section with the memory in use, the time between collections and the cost of a
 * full one. Everything happens in Render, so collections are noticed only while the section is
 * drawn. The button merely sets a time, and a later Render calls Measure once it has come.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Shows how much memory the game uses, and how often garbage is collected.</summary>
internal sealed class DebugMemoryInfo : Component
{
    private const int k_kilobyte = 1024, k_measured = 100;
    private const float k_notice = 1;       // seconds for which a message is shown

    private readonly Stopwatch m_gcCountStopwatch = Stopwatch.StartNew();
    private double m_gcMilliseconds, m_millisecondsSinceLastGC;
    private int m_gcCount = GC.CollectionCount(0);
    private double? m_measuresAt;

    protected override void OnStarted() => DebugPanel.RegisterSection("Memory Info", 90, Render);

    private void Render()
    {
        DebugGUI.Label(Tell(GC.GetTotalMemory(forceFullCollection: false)));
        // Several collections between two draws count as one. The time stored is that between the
        // last two changes noticed, and it stays until the next.
        if (GC.CollectionCount(0) != m_gcCount)
        {
            m_gcCount = GC.CollectionCount(0);
            m_millisecondsSinceLastGC = m_gcCountStopwatch.Elapsed.TotalMilliseconds;
            m_gcCountStopwatch.Restart();
        }
        DebugGUI.Label(string.Create(CultureInfo.InvariantCulture, $"Seconds since last Garbage Collection: {m_millisecondsSinceLastGC / 1000:F2}"));
        using var row = DebugGUI.Row();
        // False while m_measuresAt is null. The delay lets the notice below be drawn before the
        // game stands still.
        if (Time.RealNow >= m_measuresAt) Measure();
        if (DebugGUI.Button("Measure")) m_measuresAt = Time.RealNow + k_notice;
        DebugGUI.Label(m_measuresAt != null
            ? $"Collecting {k_measured + 1} times: the game stands still meanwhile"
            : string.Create(CultureInfo.InvariantCulture, $"Base level garbage collect: {m_gcMilliseconds:0.00}ms"));
    }

    private void Measure()
    {
        m_measuresAt = null;
        // Not timed: it clears existing garbage, so that the timed rounds show the base cost. If
        // those take 250 ms together, the result is 2.5 ms.
        GC.Collect();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < k_measured; i++) GC.Collect();
        m_gcMilliseconds = watch.Elapsed.TotalMilliseconds / k_measured;
    }

    /// <summary>
    /// Whole kilobytes are cut off first: 2047 bytes give "0001KB", and 1572864 bytes give 1536 KB,
    /// shown as "1.50MB".
    /// </summary>
    private static string Tell(long bytes) => bytes switch
    {
        < k_kilobyte => $"Used Memory: {bytes:D4}B",
        < k_kilobyte * k_kilobyte => $"Used Memory: {bytes / k_kilobyte:D4}KB",
        _ => string.Create(CultureInfo.InvariantCulture, $"Used Memory: {(float)(bytes / k_kilobyte) / k_kilobyte:F2}MB"),
    };
}
