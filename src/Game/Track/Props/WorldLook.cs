using Engine;

namespace BobbleRally;

/// <summary>A model that each world has its own of. The track on which it lies says which.</summary>
internal sealed class WorldLook : Component
{
    private string m_part = "";

    public static SceneObject AddTo(SceneObject whole, string part, Pose? place = null) => whole.World.Create(part, look =>
    {
        look.Add<ModelView>();
        look.Add<WorldLook>().m_part = part;
    }, whole, place);

    /// <summary>Many small ones that fly.</summary>
    public static ParticleSystem AddParticles(SceneObject whole, string part, Pose place)
    {
        var particles = whole.World.Create(part, whole).Add<ParticleSystem>();
        particles.Owner.LocalPose = place;
        particles.Owner.Add<WorldLook>().m_part = part;
        return particles;
    }

    /// <param name="world">As its models end.</param>
    public void Dress(string world)
    {
        string model = $"models/{m_part}_{world}";
        if (Owner.Get<ParticleSystem>() is { } particles) particles.Model = model;
        else Owner.Require<ModelView>().Model = model;
    }
}
