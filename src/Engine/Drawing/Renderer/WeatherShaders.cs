namespace Engine;

/// <summary>Draws what rain and snow change. Few stages need these shaders, so they are only made there: the start of the game doesn't wait for them.</summary>
internal sealed class WeatherShaders(Func<string, SurfaceShader> load) : IDisposable
{
    private SurfaceShader? m_wet, m_snowy, m_snowySunlit, m_snowyHouses;
    private Weather m_weather;

    public void SetView(in View view, Atmosphere atmosphere, uint palette, ShadowMap? shadows, double now)
    {
        m_weather = atmosphere.Weather;
        if (m_weather == Weather.Rain)
        {
            (m_wet ??= load("wet")).SetView(view, atmosphere, palette, shadows, now);
        }
        else if (m_weather == Weather.Snow)
        {
            (m_snowy ??= load("snowy")).SetView(view, atmosphere, palette, shadows, now);
            (m_snowySunlit ??= load("snowysunlit")).SetView(view, atmosphere, palette, shadows, now);
            (m_snowyHouses ??= load("snowyhouses")).SetView(view, atmosphere, palette, shadows, now);
        }
    }

    /// <summary>None: the weather leaves these copies as they are.</summary>
    public SurfaceShader? Find(DrawBatch batch) => m_weather switch
    {
        Weather.Rain when batch.Look.IsRoad => m_wet,
        Weather.Snow when batch.Look.Rooms == Rooms.House => m_snowyHouses,
        Weather.Snow when batch.Look.Grain > 0 => batch.MayBeInShade ? m_snowy : m_snowySunlit,
        _ => null,
    };

    public void Dispose()
    {
        m_wet?.Dispose();
        m_snowy?.Dispose();
        m_snowySunlit?.Dispose();
        m_snowyHouses?.Dispose();
    }
}
