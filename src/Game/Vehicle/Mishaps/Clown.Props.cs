/*
 * Brings models, sounds and particles into the mascot's scene. What Take shows hangs on m_hand,
 * which OnAfterFrame poses with the mascot, while Call and Dust hang theirs on m_scene. Enter
 * makes both objects and Leave destroys them, so Take, Call, Play and Dust need a running scene,
 * and props left over go with it.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class Clown
{
    private const string k_folder = "models/";

    /// <summary>A wheel of the vehicle, as it looks.</summary>
    public (string Model, float Size, float Radius) Wheel
    {
        get
        {
            var wheel = m_truck.m_debrisGroup!.Child("Wheel")!;
            // Show puts the folder before the name again, so it is cut off here: "models/x"
            // becomes "x".
            return (wheel.Child("Model")!.Require<ModelView>().Model![k_folder.Length..], wheel.Child("Model")!.LocalScale.X,
                wheel.Require<CircleCollider>().Radius);
        }
    }

    /// <summary>A thing in the mascot's hand: it goes where the mascot goes.</summary>
    public SceneObject Take(string model, Vector3 place, float size = 1) => Show(model, m_hand!, place, size);

    /// <summary>A thing that stands in the world by itself.</summary>
    public SceneObject Call(string model, Vector3 place, float size = 1)
    {
        var thing = Show(model, m_scene!, Vector3.Zero, size);
        // Set after the parent, because this place is in the world and Show would take it as local
        // to m_scene.
        thing.Position = place;
        return thing;
    }

    public void Play(string sound, float pitch = 1, float volume = 1)
    {
        // A sound played again reuses its source with a new pitch and volume. Leave empties the
        // table, as the sources end with m_scene.
        if (!m_sounds.TryGetValue(sound, out var source)) m_sounds[sound] = source = m_scene!.AddSound(sound, AudioGroup.Interface);
        source.Pitch = pitch;
        source.Volume = volume;
        source.Variety = 0.05f;
        source.Play();
    }

    public ParticleSystem AddParticles(SceneObject parent, ParticleData[] particles) =>
        World.Create("Particles", _ => { }, parent, Pose.Identity with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) }).AddEffect(particles);

    /// <summary>A puff of soot, water or dust from the mascot.</summary>
    public void Dust(Color color, float size)
    {
        var puff = AddParticles(m_scene!, EffectData.Of(World).Puff);
        puff.Owner.Position = Place + new Vector3(0, k_middle, 0);
        puff.Data.Size = size;
        puff.StartColor = color;
        puff.EndColor = color with { A = 0 };
        puff.Play();
    }

    private SceneObject Show(string model, SceneObject parent, Vector3 place, float size)
    {
        var thing = World.Create("Prop", parent);
        thing.LocalPose = new Pose(place, Quaternion.Identity, new Vector3(size));
        thing.Add<ModelView>().Model = k_folder + model;
        return thing;
    }
}
