using Engine;

namespace BobbleRally;

public static class SceneObjectSounds
{
    /// <summary>A source for one of the sounds in content/sounds.</summary>
    public static AudioSource AddSound(this SceneObject owner, string sound, AudioGroup group = AudioGroup.Effects)
    {
        var source = owner.Add<AudioSource>();
        (source.Clip, source.Group) = (owner.World.Resources.Find<AudioClip>($"sounds/{sound}"), group);
        return source;
    }
}
