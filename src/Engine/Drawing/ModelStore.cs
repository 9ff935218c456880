namespace Engine;

internal static class ModelStore
{
    /// <summary>The plainest quality takes a model's plain sister where there is one: "truck_low" for "truck".</summary>
    public static Mesh? Find(World world, string model, bool keepsDetail = false) =>
        world.Quality == 0 && !keepsDetail && world.Resources.Has<Mesh>($"{model}_low")
            ? world.Resources.Find<Mesh>($"{model}_low")
            : world.Resources.Find<Mesh>(model);
}
