using Engine;

namespace BobbleRally;

public static class SceneObjectSounds
{
    // Twice as far as the camera sees along the track: what comes next is heard before it is reached, and what was passed dies away.
    private const float k_reach = 60;

    /// <summary>A source for one of the sounds in content/sounds.</summary>
    public static AudioSource AddSound(this SceneObject owner, string sound, AudioGroup group = AudioGroup.Effects)
    {
        var source = owner.Add<AudioSource>();
        (source.Clip, source.Group) = (owner.World.Resources.Find<AudioClip>($"sounds/{sound}"), group);
        return source;
    }

    /// <summary>The same for a thing on the track: heard from where it is, and the louder the nearer.</summary>
    public static AudioSource AddNearSound(this SceneObject owner, string sound)
    {
        var source = owner.AddSound(sound);
        source.Reach = k_reach;
        return source;
    }
}
