using Engine;

namespace BobbleRally;

/// <summary>Shows a model that is different in each world. The track chooses the world.</summary>
internal sealed class WorldLook : Component
{
    private string m_part = "";

    public static SceneObject AddTo(SceneObject whole, string part, Pose? place = null) => whole.World.Create(part, look =>
    {
        look.Add<ModelView>();
        look.Add<WorldLook>().m_part = part;
    }, whole, place);

    /// <summary>Adds particles that use such a model.</summary>
    public static ParticleSystem AddParticles(SceneObject whole, string part, ParticleData[] effect)
    {
        var particles = whole.World.Create(part, whole).AddEffect(effect);
        particles.Owner.Add<WorldLook>().m_part = part;
        return particles;
    }

    /// <param name="world">The ending of this world's models.</param>
    public void Dress(string world)
    {
        string model = $"models/{m_part}_{world}";
        if (Owner.Get<ParticleSystem>() is { } particles) particles.Data.Model = model;
        else Owner.Require<ModelView>().Model = model;
    }
}
