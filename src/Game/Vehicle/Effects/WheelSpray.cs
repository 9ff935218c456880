/*
 * Gives wheels slip effects of their own and drives them by how fast each wheel slides. Load makes
 * the instances from the environment's templates and hands them to the wheels' ground detectors;
 * Show then moves, turns and sizes them and returns the average slip. The list of instances is
 * kept so that Unload, which Load calls first, can destroy them.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Wheels that slide over the ground throw it up: one effect for each wheel, from the templates of the environment.</summary>
/// <param name="threshold">Slower slip isn't seen.</param>
/// <param name="minSize">Of what is thrown up at the threshold; it grows with the slip.</param>
internal sealed class WheelSpray(World world, List<TruckController.Axle> axles, float threshold, float minSize, float maxSize)
{
    private const float k_fullSlip = 10;
    /// <summary>
    /// The sums keep wheels apart in the drawing order: 0 to 3000 for the player's, 5000 to 8000
    /// for a ghost's. A front left wheel of the player gets 3000.
    /// </summary>
    private const float k_frontBias = 1000, k_leftBias = 2000, k_ghostBias = 5000;

    private readonly List<SceneObject> m_wheelSlipInstances = [];

    /// <param name="shell">Tells the front wheels from the rear ones.</param>
    public void Load(string environment, SceneObject shell, bool isPlayer)
    {
        Unload();
        var full = world.Templates.Find(environment + "WheelEffect");
        var plain = world.Templates.Find(environment + "WheelEffectLow");
        foreach (var axle in axles)
        {
            bool isFront = shell.Pose.ToLocal(axle.m_left.m_wheelCollider.Position).X > 0;
            float bias = (isFront ? k_frontBias : 0) + (isPlayer ? 0 : k_ghostBias);
            Load(axle.m_left, full, plain, bias + k_leftBias);
            Load(axle.m_right, full, plain, bias);
        }
        if (isPlayer) return;
        foreach (var instance in m_wheelSlipInstances) instance.Thin();
    }

    public void Unload()
    {
        // The detectors still refer to the destroyed instances, which is why Show asks whether
        // they are alive.
        foreach (var instance in m_wheelSlipInstances) instance.Destroy();
        m_wheelSlipInstances.Clear();
    }

    /// <summary>The answer is how fast the wheels slide on average. Those without an effect count as if they didn't.</summary>
    public float Show(bool isAlive)
    {
        float sum = 0;
        foreach (var axle in axles) sum += Show(axle.m_left, isAlive && !axle.m_broken) + Show(axle.m_right, isAlive && !axle.m_broken);
        return sum / (2 * axles.Count);
    }

    private void Load(TruckController.AxleWheel side, Template? full, Template? plain, float bias)
    {
        // A missing template is treated like quality 0: the wheel gets no effect.
        var template = side.m_wheelParticleQuality switch { <= 0 => null, 1 => plain, _ => full };
        if (template == null || side.m_groundDetector is not { } detector) return;
        var instance = world.Create(template, localPose: detector.Owner.Pose);
        instance.Tag = Tags.k_truckAsset;
        instance.IsKept = true;
        detector.WheelSlipInstance = instance;
        detector.WheelSlipParticles = [.. instance.FindAllBelow<ParticleSystem>()];
        detector.SkidMark = instance.FindBelow<Trail>();
        // Added, not set, so that the systems of one effect keep their order among themselves.
        foreach (var particles in detector.WheelSlipParticles) particles.Data.SortingBias += bias;
        m_wheelSlipInstances.Add(instance);
    }

    private float Show(TruckController.AxleWheel side, bool mayThrow)
    {
        // From here on the slip counts towards the average even if the wheel is broken, in the air
        // or below the threshold; those only stop the throwing.
        if (side.m_groundDetector is not { } detector || !detector.WheelSlipInstance.IsAlive()) return 0;
        float slip = detector.Slip.Length();
        var effect = detector.WheelSlipInstance;
        effect.Position = axles.Behind(detector.Contact);
        bool isThrowing = mayThrow && detector.IsGrounded && slip > threshold;
        // The normal weighs 5, so a slip of 5 along the ground throws at 45 degrees, and a faster
        // one flatter.
        if (isThrowing)
            effect.Pose = effect.Pose with { Rotation = Pose.Facing(detector.Slip + 5 * detector.GroundNormal, Vector3.UnitZ) };
        // Full size comes at 10 above the threshold; at 5 above it, the size is halfway between
        // minSize and maxSize.
        float strength = Math.Clamp((slip - threshold) / k_fullSlip, 0, 1);
        foreach (var particles in detector.WheelSlipParticles)
        {
            particles.Data.Speed = slip / 2;
            particles.Data.Size = isThrowing ? float.Lerp(minSize, maxSize, strength) : maxSize;
            particles.IsEmitting = isThrowing;
        }
        // Comes after the effect is moved: the mark lies below it and must be on the contact
        // itself, not behind the wheel.
        detector.SkidMark?.Owner.Position = detector.Contact;
        detector.SkidMark?.IsEmitting = isThrowing;
        return slip;
    }
}
