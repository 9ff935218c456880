using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Something that moves behind the track by itself, such as a train or a boat.</summary>
public abstract class Traveller : Component
{
    private static readonly Look s_look = Look.Terrain with { Grain = 0.5f }, s_highUp = s_look with { Lift = 1 };

    /// <summary>Called in every frame.</summary>
    /// <param name="eye">The camera's x.</param>
    public abstract void Travel(float eye);

    protected void AddCar(string model, float scale, bool isHighUp = false) => World.Create(model, car =>
    {
        var view = car.Add<ModelView>();
        view.Model = $"models/{model}";
        view.Look = isHighUp ? s_highUp : s_look;
        view.CastsShadow = false;
        car.LocalScale = new Vector3(scale);
    }, Owner);

    /// <summary>Places the car between two points, so that it faces the second one.</summary>
    protected static void Put(SceneObject car, Vector3 tail, Vector3 nose)
    {
        var way = nose - tail;
        float side = -MathF.Atan2(way.Z, way.X), up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length());
        car.Position = (tail + nose) / 2;
        car.LocalRotation = Quaternion.CreateFromYawPitchRoll(side, 0, up);
    }
}
