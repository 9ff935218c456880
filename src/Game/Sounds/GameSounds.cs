using Engine;

namespace BobbleRally;

/// <summary>All sounds that exist as long as the game runs, apart from the music: those of menus and results, and those that events of a race play.</summary>
internal static class GameSounds
{
    // The squared distance from the camera to the track, which is never smaller.
    private const float k_nearest = 375;

    public static void AddTo(SceneObject root)
    {
        var world = root.World;
        world.Audio.TransitionTo(Game.MenuAudioSnapshot, seconds: 0);
        world.Create(nameof(FrontEndAudio), sounds => sounds.Add<FrontEndAudio>(), root);
        world.Create(nameof(InGameAudio), sounds => sounds.Add<InGameAudio>(), root);
        world.Create(nameof(EmergencyAudioListener), ear => ear.Add<EmergencyAudioListener>(), root);
        AddLoops(root);
    }

    // The planks of a bridge crack only once, so their sound starts at full volume and plays to its end. Wind and crowd swell instead.
    public static void AddLoops(SceneObject root)
    {
        AddLoop(root, "bridge-crumble", AudioEventCode.BridgeCrumble, fadeRate: 12, gain: 20 * k_nearest, overflow: 19, variants: ["", "-2", "-3"]);
        AddLoop(root, "bridge-rope", AudioEventCode.RopeBridge, fadeRate: 12, gain: 10 * k_nearest, overflow: 8);
        AddLoop(root, "air", AudioEventCode.BigAirLoop, fadeRate: 3, gain: 100, overflow: 0);
        AddLoop(root, "crowd", AudioEventCode.CrowdCheering, fadeRate: 1.5f, gain: 3000, overflow: 2.5f, volume: 0.6f);
    }

    private static void AddLoop(
        SceneObject root, string sound, AudioEventCode eventCode, float fadeRate, float gain, float overflow, float volume = 1,
        string[]? variants = null) =>
        root.World.Create($"Loop {sound}", loop =>
        {
            loop.AddSound(sound).Volume = volume;
            var events = loop.Add<AudioLoop>();
            events.m_eventCode = eventCode;
            events.m_fadeRate = fadeRate;
            events.m_gain = gain;
            events.m_volumeOverflow = overflow;
            events.m_variants = Array.ConvertAll(variants ?? [], variant => loop.World.Resources.Find<AudioClip>($"sounds/{sound}{variant}"));
        }, root);
}
