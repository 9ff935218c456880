using Engine;

namespace BobbleRally;

/// <summary>Gives a vehicle its sounds: the loops of its motor, and what all vehicles share.</summary>
internal static class TruckAudioTemplate
{
    private const float k_flame = 0.3f, k_flameBurst = 0.5f, k_backfire = 0.95f;
    private const float k_variety = 0.04f;

    public static void AddTo(SceneObject artShell, string engineSound) => artShell.World.Create(nameof(TruckAudio), owner =>
    {
        var audio = owner.Add<TruckAudio>();
        audio.m_data = owner.World.Resources.Find<TruckAudioData>("sounds/vehicle")
            ?? throw new InvalidOperationException("Without sounds/vehicle.json no vehicle knows how to sound.");
        audio.m_engineLoop = AddLoop(owner, $"{engineSound}-engine");
        audio.m_idleLoop = AddLoop(owner, $"{engineSound}-idle");
        var signature = FindSignature(owner.World, engineSound);
        audio.m_signature = new Signature(signature, owner);
        audio.m_wheels = new WheelAudio(audio.m_data, AddLoop(owner, signature.Rolling), AddLoop(owner, "gravel"), AddLoop(owner, "skid"));
        audio.m_exhaust = AddExhaust(owner, signature);
        AddImpacts(owner, audio);
        audio.m_landing = AddSounds(owner, "landing", 3);
        audio.m_alongGround = AddSounds(owner, "landing-along", 2);
        audio.m_crooked = AddSounds(owner, "landing-crooked", 2);
        audio.m_splash = AddVaried(owner, "splash", AudioGroup.Effects);
        audio.m_bubbles = AddVaried(owner, "bubbles", AudioGroup.Effects);
        audio.m_explosion = AddSounds(owner, "explosion", 2);
        audio.m_debris = AddSounds(owner, "debris", 4);
    }, artShell);

    private static SignatureData FindSignature(World world, string engineSound) =>
        (world.Resources.Has<SignatureData>($"sounds/{engineSound}") ? world.Resources.Find<SignatureData>($"sounds/{engineSound}") : null) ?? new();

    private static AudioSource AddLoop(SceneObject owner, string sound, float volume = 1)
    {
        var loop = owner.AddSound(sound, AudioGroup.Engine);
        loop.Loops = true;
        loop.Volume = volume;
        return loop;
    }

    private static ExhaustAudio AddExhaust(SceneObject owner, SignatureData signature)
    {
        var burst = AddVaried(owner, "flame-burst", AudioGroup.Engine);
        var flame = AddLoop(owner, "flame", k_flame);
        var backfires = AddSounds(owner, "backfire", 3, AudioGroup.Engine);
        burst.Volume = k_flameBurst;
        foreach (var backfire in backfires) backfire.Volume = k_backfire;
        foreach (var sound in backfires.Append(burst).Append(flame)) sound.Pitch = signature.ExhaustPitch;
        return new ExhaustAudio(burst, flame, backfires, signature.Backfires);
    }

    private static void AddImpacts(SceneObject owner, TruckAudio audio)
    {
        audio.m_smallImpactClips = FindClips(owner.World, "impact-small", 3);
        audio.m_mediumImpactClips = FindClips(owner.World, "impact-medium", 3);
        audio.m_bigImpactClips = FindClips(owner.World, "impact-big", 2);
        audio.m_shellImpact = owner.Add<AudioSource>();
        audio.m_shellImpact.Clip = audio.m_smallImpactClips.FirstOrDefault();
    }

    private static AudioSource[] AddSounds(SceneObject owner, string sound, int variants, AudioGroup group = AudioGroup.Effects) =>
        [.. Enumerable.Range(1, variants).Select(number => AddVaried(owner, $"{sound}-{number}", group))];

    private static AudioSource AddVaried(SceneObject owner, string sound, AudioGroup group)
    {
        var source = owner.AddSound(sound, group);
        source.Variety = k_variety;
        return source;
    }

    private static AudioClip[] FindClips(World world, string sound, int variants) => [.. Enumerable.Range(1, variants)
        .Select(number => world.Resources.Find<AudioClip>($"sounds/{sound}-{number}")).OfType<AudioClip>()];
}
