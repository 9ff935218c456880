namespace Engine;

internal static class ModelStore
{
    /// <summary>The plainest quality takes a model's plain sister where there is one: "truck_low" for "truck".</summary>
    public static Mesh? Find(World world, string model, bool keepsDetail = false) =>
        world.Quality == 0 && !keepsDetail ? FindPlain(world, model) : world.Resources.Find<Mesh>(model);

    /// <summary>The sister at any quality: nobody sees the difference in a shadow.</summary>
    public static Mesh? FindPlain(World world, string model) => world.Resources.Find<Mesh>(world.Resources.Has<Mesh>($"{model}_low") ? $"{model}_low" : model);
}
