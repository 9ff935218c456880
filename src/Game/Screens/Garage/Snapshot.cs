using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A picture of a vehicle with the fittings that its upgrades have brought. The pictures in the content folder show it without them.</summary>
internal sealed class Snapshot
{
    private const int k_size = 512;
    private const float k_seconds = 1, k_fieldOfView = 20, k_far = 60;

    // Each vehicle stands in a place of its own, or it would be in the others' pictures.
    private const int k_places = 8;
    private const float k_apart = 40;

    private static readonly Vector3 s_place = new(0, 2600, 0), s_eye = new(10, 4.6f, -15), s_target = new(0.1f, 1.3f, 0);

    private int m_taken;

    public static Sprite Take(Truck truck, Growth growth)
    {
        var target = new PictureTarget(k_size, k_size) { IsStill = true };
        float aside = World.Current.Own<Snapshot>().m_taken++ % k_places * k_apart;
        World.Current.Create("Snapshot", studio =>
        {
            var vehicle = DisplayVehicle.AddTo(studio, truck.Data, hasMascot: false);
            vehicle.Honours = truck.Honours with { Growth = growth };
            foreach (var part in studio.FindAllBelow<ModelView>()) part.Look = part.Look with { HasOwnLamps = true };      // or one of them may stand below a cloud
            foreach (var jets in studio.FindAllBelow<Jets>()) jets.IsMounted = false;       // the pictures in the content folder show none either
            studio.World.Create("Camera", owner =>
            {
                var camera = owner.Add<Camera>();
                camera.Target = target;
                camera.Backdrop = default(Color);
                camera.FieldOfView = k_fieldOfView;
                camera.Far = k_far;
            }, studio, Pose.Looking(s_eye, s_target));
            studio.Add<Vanishing>().Seconds = k_seconds;
        }, localPose: Pose.At(s_place + new Vector3(aside, 0, 0)));
        return new Sprite(target.Texture);
    }
}
