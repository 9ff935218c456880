namespace Engine;

internal static class ModelStore
{
    /// <summary>
    /// The plainest quality takes a model's sister where there is one: "truck_low" for "truck", or "truck_mid" for what players look at closely.
    /// </summary>
    public static Mesh? Find(World world, string model, bool keepsDetail = false) =>
        world.Quality > 0 ? world.Resources.Find<Mesh>(model) : FindSister(world, model, keepsDetail ? "_mid" : "_low") ?? world.Resources.Find<Mesh>(model);

    /// <summary>The sister at any quality: in a shadow they look the same.</summary>
    public static Mesh? FindPlain(World world, string model) => FindSister(world, model, "_low") ?? world.Resources.Find<Mesh>(model);

    /// <summary>
    /// What shows of it to a viewer who looks along its z, or not far from that; none where that saves nothing: "truck_mid_side" for "truck_mid".
    /// </summary>
    public static Mesh? FindSide(World world, string model, bool keepsDetail) =>
        world.Quality == 0 ? FindSister(world, model, keepsDetail ? "_mid_side" : "_low_side") : null;

    private static Mesh? FindSister(World world, string model, string kind)
    {
        var known = world.Own<Sisters>();
        if (!known.TryGetValue((model, kind), out string? sister))
            known[(model, kind)] = sister = world.Resources.Has<Mesh>(model + kind) ? model + kind : null;
        return sister == null ? null : world.Resources.Find<Mesh>(sister);
    }

    /// <summary>Which models have a sister of which kind, and its name. Things come into sight in the middle of a race, when no disk should be asked.</summary>
    private sealed class Sisters : Dictionary<(string Model, string Kind), string?>;
}
