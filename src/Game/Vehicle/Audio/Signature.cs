using Engine;

namespace BobbleRally;

/// <summary>Plays what only this vehicle has: a horn at the start, an air brake, cloth in the wind.</summary>
internal sealed class Signature
{
    private readonly SignatureData m_data;
    private readonly AudioSource[] m_sounds;
    private readonly AudioSource? m_wind;
    private bool m_hadGas, m_hadStarted, m_hadFinished;

    public Signature(SignatureData data, SceneObject owner)
    {
        m_data = data;
        m_sounds = [.. data.Sounds.Select(sound => Add(owner, sound.Sound, sound.Volume))];
        if (data.Wind is not { } wind) return;
        m_wind = Add(owner, wind.Sound, volume: 0);
        m_wind.Loops = true;
    }

    public Curve[]? Gears => m_data.Gears;

    public void Advance(TruckController truck, float speed, float volumeMultiplier)
    {
        bool hasStarted = Game.Course is { HasRaceStarted: true };
        if (hasStarted && !m_hadStarted) Play(SignatureData.Moment.Start);
        if (truck.HasFinished && !m_hadFinished) Play(SignatureData.Moment.Finish);
        if (!truck.RightInput && m_hadGas) Play(SignatureData.Moment.LetGo);
        m_hadStarted = hasStarted;
        m_hadFinished = truck.HasFinished;
        m_hadGas = truck.RightInput;
        if (m_wind != null && m_data.Wind is { } wind) Blow(m_wind, wind, speed, volumeMultiplier);
    }

    /// <summary>One that still sounds isn't cut.</summary>
    public void Play(SignatureData.Moment moment)
    {
        for (int i = 0; i < m_sounds.Length; i++)
            if (m_data.Sounds[i].At == moment && !m_sounds[i].IsPlaying) m_sounds[i].Play(m_data.Sounds[i].Delay);
    }

    public void Stop() => m_wind?.Stop();

    private static void Blow(AudioSource loop, SignatureData.WindSound wind, float speed, float volumeMultiplier)
    {
        loop.Volume = wind.Volume * Math.Clamp((speed - wind.From) / (wind.Full - wind.From), 0, 1) * volumeMultiplier;
        if (!loop.IsPlaying) loop.Play();
    }

    private static AudioSource Add(SceneObject owner, string sound, float volume)
    {
        var source = owner.AddSound(sound, AudioGroup.Engine);
        source.Volume = volume;
        return source;
    }
}
