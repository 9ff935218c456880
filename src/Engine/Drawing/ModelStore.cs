namespace Engine;

internal static class ModelStore
{
    /// <summary>
    /// The plainest quality takes a model's sister where there is one: "truck_low" for "truck", or "truck_mid" for what players look at closely.
    /// </summary>
    public static Mesh? Find(World world, string model, bool keepsDetail = false) =>
        world.Quality == 0 ? keepsDetail ? FindSister(world, model, "mid") : FindPlain(world, model) : world.Resources.Find<Mesh>(model);

    /// <summary>The sister at any quality: in a shadow they look the same.</summary>
    public static Mesh? FindPlain(World world, string model) => FindSister(world, model, "low");

    /// <summary>
    /// What shows of it to a viewer who looks along its z, or not far from that; none where that saves nothing: "truck_mid_side" for "truck_mid".
    /// </summary>
    public static Mesh? FindSide(World world, string model, bool keepsDetail)
    {
        string side = $"{model}_{(keepsDetail ? "mid" : "low")}_side";
        return world.Quality == 0 && world.Resources.Has<Mesh>(side) ? world.Resources.Find<Mesh>(side) : null;
    }

    private static Mesh? FindSister(World world, string model, string kind) =>
        world.Resources.Find<Mesh>(world.Resources.Has<Mesh>($"{model}_{kind}") ? $"{model}_{kind}" : model);
}
