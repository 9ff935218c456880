namespace Engine;

/// <summary>Draws what rain and snow change. Few stages need these shaders, so they are only made there: the start of the game doesn't wait for them.</summary>
internal sealed class WeatherShaders(Func<string, SurfaceShader> load) : IDisposable
{
    private readonly Dictionary<string, SurfaceShader> m_shaders = [];
    private Weather m_weather;

    public void SetView(in View view, Atmosphere atmosphere, uint palette, ShadowMap? shadows, double now)
    {
        m_weather = atmosphere.Weather;
        ReadOnlySpan<string> names = m_weather switch { Weather.Rain => ["wet"], Weather.Snow => ["snowy", "snowysunlit", "snowyhouses"], _ => [] };
        foreach (string name in names)
        {
            if (!m_shaders.TryGetValue(name, out var shader)) m_shaders[name] = shader = load(name);
            shader.SetView(view, atmosphere, palette, shadows, now);
        }
    }

    /// <summary>None: the weather leaves these copies as they are.</summary>
    public SurfaceShader? Find(DrawBatch batch) => m_weather switch
    {
        Weather.Rain when batch.Look.IsRoad => m_shaders["wet"],
        Weather.Snow when batch.Look.Rooms == Rooms.House => m_shaders["snowyhouses"],
        Weather.Snow when batch.Look.Grain > 0 => m_shaders[batch.MayBeInShade ? "snowy" : "snowysunlit"],
        _ => null,
    };

    public void Dispose()
    {
        foreach (var shader in m_shaders.Values) shader.Dispose();
    }
}
