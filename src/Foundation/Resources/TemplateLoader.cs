using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Builds templates as children of its object: what several objects share, or detail that only good machines show.</summary>
public sealed class TemplateLoader : Component
{
    public string[] TemplatesToLoad { get; set; } = [];
    public Quaternion TemplateRotation { get; set; } = Quaternion.Identity;

    /// <summary>The ghost's copy of a thing for the player: it touches what the ghost touches.</summary>
    public bool SwitchToOpponentLayer { get; set; }

    /// <summary>Below it nothing is built.</summary>
    public int MinQualitySetting { get; set; }

    protected override void OnCreated()
    {
        if (World.Quality < MinQualitySetting) return;
        foreach (string name in TemplatesToLoad)
        {
            if (World.Templates.Find(name) is not { } template) continue;
            var built = World.Create(template, Owner, Pose.Identity with { Rotation = TemplateRotation });
            if (SwitchToOpponentLayer) MoveToOpponent(built);
        }
    }

    private static void MoveToOpponent(SceneObject built)
    {
        foreach (var collider in built.FindAllBelow<Collider>(withInactive: true))
            collider.Owner.Layer = collider.Owner.Layer.Replace("Player", "Opponent", StringComparison.Ordinal);
    }
}
