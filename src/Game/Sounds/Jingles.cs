using Engine;

namespace BobbleRally;

/// <summary>
/// Short tunes that never rub against the music. Each is recorded in three keys, and of those it always holds the one that goes with
/// what plays.
/// </summary>
internal sealed class Jingles : Component
{
    private static readonly string[] s_keys = ["", "-in-c", "-in-d"];       // as written, in G

    private readonly List<(AudioSource Source, AudioClip?[] Clips)> m_all = [];
    private GameMusic? m_music;

    public AudioSource Add(string sound, AudioGroup group)
    {
        var source = Owner.AddSound(sound, group);
        m_all.Add((source, Array.ConvertAll(s_keys, key => World.Resources.Find<AudioClip>($"sounds/{sound}{key}"))));
        return source;
    }

    protected override void OnFrame()
    {
        m_music ??= World.Find<GameMusic>();
        int key = (m_music?.Key ?? 'G') switch { 'C' => 1, 'D' => 2, _ => 0 };
        foreach (var (source, clips) in m_all)
            if (source.Clip != clips[key] && !source.IsPlaying) source.Clip = clips[key];
    }
}
