/*
 * Turns a state's time into values on scene objects. Begin binds the tracks of the state's clips
 * to values that the animator holds; Show adds what each track gives, weighted by its clip, and
 * then applies it; Stop lets go of them. In a mixture the weights follow a parameter that is read
 * anew, so length and calls can pass from one clip to another while the state plays.
 */
namespace Engine;

/// <summary>What one layer of an animator moves while it is in a state.</summary>
internal sealed class AnimatorMotion(Animator animator)
{
    private readonly List<Playing> m_playing = [];
    private (float At, AnimationClip Clip)[] m_clips = [];
    private string? m_blendedBy;
    private float m_blendSeconds, m_movesUntil, m_shownMixture;
    private bool m_isAtRest;

    private readonly record struct Playing(AnimationTrack Track, AnimatedValue Value, int Clip, float Delay);

    /// <summary>The clip that gives a mixture its length and its calls.</summary>
    public AnimationClip? MainClip => m_clips.Length > 0 ? m_clips[HeaviestClip()].Clip : null;

    public float Length => MainClip?.Length ?? 0;

    public void Begin(AnimationState state, float blendSeconds)
    {
        m_clips = state.Clips;
        m_blendedBy = state.BlendedBy;
        m_blendSeconds = blendSeconds;
        // Bind raises this to the end of the last track, delays included: three children with a
        // gap of 0.1 and a track ending at 0.3 move until 0.5, beyond that track's own end.
        m_movesUntil = blendSeconds;
        m_isAtRest = false;
        m_playing.Clear();
        for (int clip = 0; clip < m_clips.Length; clip++)
            foreach (var track in m_clips[clip].Clip.Tracks) Bind(track, clip);
        foreach (var playing in m_playing) playing.Value.Mark();
    }

    public void Stop()
    {
        m_playing.Clear();
        m_clips = [];
        m_blendedBy = null;
        m_blendSeconds = 0;
    }

    /// <summary>To be called when the object was placed elsewhere.</summary>
    public void Wake() => m_isAtRest = false;

    public bool IsBlendingIn(float time) => time + AnimationTrack.Grain < m_blendSeconds;

    /// <summary>What has come to rest is left alone: it costs nothing, and others may move it.</summary>
    public void Show(float time)
    {
        if (m_isAtRest && Mixture == m_shownMixture) return;
        m_shownMixture = Mixture;
        // Adding is finished before anything is applied, as tracks of different clips can share
        // one value.
        foreach (var playing in m_playing)
            if (Weight(playing.Clip) is > 0 and var weight) playing.Value.Add(playing.Track, ClipTime(playing, time), weight);
        float share = IsBlendingIn(time) ? Ease.SineInOut(time / m_blendSeconds) : 1;
        for (int i = 0; i < m_playing.Count; i++) m_playing[i].Value.Apply(share);      // by index: it may switch this very object off
        m_isAtRest = time >= m_movesUntil && !IsLooping();
    }

    private float Mixture => m_blendedBy == null ? 0 : animator.GetFloat(m_blendedBy);

    private void Bind(AnimationTrack track, int clip)
    {
        bool isForEach = track.Path.EndsWith('*');
        string path = isForEach ? track.Path[..^1].TrimEnd('/') : track.Path;
        var target = path.Length == 0 ? animator.Owner : animator.Owner.Child(path);
        if (target == null) animator.ReportUnknown(track.Path);
        else if (!isForEach) Bind(track, clip, target, 0);
        else
            for (int child = 0; child < target.Children.Count; child++) Bind(track, clip, target.Children[child], child * track.Gap);
    }

    private void Bind(AnimationTrack track, int clip, SceneObject target, float delay)
    {
        if (animator.ValueOf(target, track.Property) is not { } value) return;
        m_playing.Add(new Playing(track, value, clip, delay));
        m_movesUntil = MathF.Max(m_movesUntil, delay + track.End);
    }

    private float ClipTime(Playing playing, float time)
    {
        var clip = m_clips[playing.Clip].Clip;
        float clipTime = time - playing.Delay;
        // Below 0 the time stays as it is, so a delayed child waits at its start. With Length 2
        // and a delay of 0.5, time 5 gives 4.5 % 2 = 0.5.
        return clip.IsLooping && clipTime > 0 ? clipTime % clip.Length : clipTime;
    }

    private bool IsLooping()
    {
        foreach (var (_, clip) in m_clips)
            if (clip.IsLooping) return true;
        return false;
    }

    private int HeaviestClip()
    {
        int heaviest = 0;
        // Of equal weights the earlier clip wins.
        for (int clip = 1; clip < m_clips.Length; clip++)
            if (Weight(clip) > Weight(heaviest)) heaviest = clip;
        return heaviest;
    }

    private float Weight(int clip)
    {
        if (m_blendedBy == null) return 1;
        float value = Mixture, at = m_clips[clip].At;
        // Weight falls evenly from 1 at the clip's own value to 0 at its neighbour's, which needs
        // clips listed by rising value. With clips at 0, 1 and 3, a value of 2 gives 0, 0.5 and
        // 0.5; beyond either end the outermost clip counts fully.
        int neighbour = value < at ? clip - 1 : clip + 1;
        if (value == at || neighbour < 0 || neighbour == m_clips.Length) return 1;
        return MathF.Max(0, 1 - (value - at) / (m_clips[neighbour].At - at));
    }
}
