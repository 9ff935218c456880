using Engine;

namespace BobbleRally;

public static class SceneObjectSounds
{
    // As loud as can be while the vehicle is on it, and silent when the camera has long left it behind.
    private const float k_near = 22, k_reach = 65, k_variety = 0.06f;

    /// <summary>A source for one of the sounds in content/sounds.</summary>
    public static AudioSource AddSound(this SceneObject owner, string sound, AudioGroup group = AudioGroup.Effects)
    {
        var source = owner.Add<AudioSource>();
        source.Clip = owner.World.Resources.Find<AudioClip>($"sounds/{sound}");
        source.Group = group;
        return source;
    }

    /// <summary>The same for a thing on the track: heard from where it is, and the louder the nearer.</summary>
    public static AudioSource AddNearSound(this SceneObject owner, string sound)
    {
        var source = owner.AddSound(sound);
        source.NearReach = k_near;
        source.Reach = k_reach;
        source.Variety = k_variety;
        return source;
    }
}
