using Engine;

namespace BobbleRally;

/// <summary>Where the music is at the moment. The music sets it.</summary>
internal sealed class MusicNow
{
    /// <summary>In which jingles fit it: G, C or D.</summary>
    public char Key { get; set; } = 'G';

    /// <summary>Since the beginning of the tune.</summary>
    public float Beat { get; set; }
}

/// <summary>Short tunes that always fit the music. Each is recorded in three keys, and its source always holds the one that fits at the moment.</summary>
internal sealed class Jingles : Component
{
    private static readonly string[] s_keys = ["", "-in-c", "-in-d"];       // the first is the original, in G

    private readonly List<(AudioSource Source, AudioClip?[] Clips)> m_all = [];

    public AudioSource Add(string sound, AudioGroup group)
    {
        var source = Owner.AddSound(sound, group);
        m_all.Add((source, Array.ConvertAll(s_keys, key => World.Resources.Find<AudioClip>($"sounds/{sound}{key}"))));
        return source;
    }

    protected override void OnFrame()
    {
        int key = World.Own<MusicNow>().Key switch { 'C' => 1, 'D' => 2, _ => 0 };
        foreach (var (source, clips) in m_all)
            if (source.Clip != clips[key] && !source.IsPlaying) source.Clip = clips[key];
    }
}
