namespace Engine;

/// <summary>Writes the next samples: stereo, at the mixer's rate.</summary>
internal delegate void Fill(Span<float> samples);

/// <summary>How a system takes sound.</summary>
internal interface ISoundDevice
{
    /// <summary>Milliseconds that it plays on after the end: a device that stops in the middle of the music cracks.</summary>
    const int k_lastFade = 100;

    /// <summary>Finds a device and plays until it is lost or the game ends, however long that takes. False if there is none.</summary>
    bool Play(Fill fill, ManualResetEventSlim end);
}
