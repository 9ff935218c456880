namespace Engine;

/// <summary>The kinds of things that pictures consist of.</summary>
public enum Drawn { Shadows, Land, Sights, Vehicles, Outlines, Sky, Effects, Interface }

/// <summary>What the graphics card is told for pictures, by kind of thing: so one sees what makes them slow.</summary>
public sealed class PictureContents
{
    private readonly Sum[] m_sums = new Sum[Enum.GetValues<Drawn>().Length];
    private int m_pictures, m_settings;

    public void Clear()
    {
        Array.Clear(m_sums);
        m_pictures = 0;
    }

    internal void Begin()
    {
        m_pictures++;
        m_settings = GraphicsCard.Settings;
    }

    /// <summary>What has been set since the last call was set for this one.</summary>
    internal void Add(Drawn kind, int calls, int vertices, int triangles)
    {
        ref var sum = ref m_sums[(int)kind];
        sum.Calls += calls;
        sum.Vertices += vertices;
        sum.Triangles += triangles;
        sum.Settings += GraphicsCard.Settings - m_settings;
        m_settings = GraphicsCard.Settings;
    }

    /// <summary>A table of what the average picture consists of.</summary>
    public override string ToString()
    {
        var all = new Sum();
        foreach (var sum in m_sums)
        {
            all.Calls += sum.Calls;
            all.Settings += sum.Settings;
            all.Vertices += sum.Vertices;
            all.Triangles += sum.Triangles;
        }
        var kinds = Enum.GetValues<Drawn>().Where(kind => m_sums[(int)kind].Calls > 0).Select(kind => Row($"{kind}", m_sums[(int)kind]));
        return string.Join('\n', [$"{"",-12}{"calls",8}{"settings",10}{"vertices",10}{"triangles",11}", .. kinds, Row("All", all)]);
    }

    private string Row(string what, Sum sum)
    {
        double Mean(long total) => (double)total / Math.Max(m_pictures, 1);
        return $"{what,-12}{Mean(sum.Calls),8:F1}{Mean(sum.Settings),10:F0}{Mean(sum.Vertices),10:F0}{Mean(sum.Triangles),11:F0}";
    }

    private struct Sum { public long Calls, Settings, Vertices, Triangles; }
}
