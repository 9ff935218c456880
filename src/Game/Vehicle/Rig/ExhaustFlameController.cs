// Flames at an exhaust. The vehicle switches its object on while the gas is held; they flicker by themselves.
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>By size, and the burst that begins them.</summary>
internal readonly record struct ExhaustFlames(Template? Small, Template? Medium, Template? Large, Template? BurstEffect);

/// <summary>
/// Every flame and burst is made once, as a child, in OnCreated. After that each frame only picks
/// one look: sparks, a flame of one size, or none in a gap. It then turns the whole object.
/// </summary>
[Order(k_order)]
public sealed class ExhaustFlameController : Component
{
    /// <summary>After the vehicle, which it stands on, and before the camera.</summary>
    internal const int k_order = 100;

    /// <summary>
    /// Places in both arrays of instances, and their length.
    /// </summary>
    private const int k_small = 0, k_medium = 1, k_large = 2, k_sizes = 3;

    internal ExhaustFlames m_flames, m_flamesBoost;

    /// <summary>None: small boosted flames.</summary>
    internal Template? m_oExhaustSparks;

    /// <summary>
    /// Sparks replace the flames altogether. Continuous flames skip the noise, so they have no
    /// gaps.
    /// </summary>
    internal bool m_useSparks, m_continuous, m_randomiseFrequency;

    /// <summary>The share of the time in which it burns, and how quickly it comes and goes.</summary>
    internal float m_fEmitRatio = 0.5f, m_fFrequency = 1;

    /// <summary>0 to 3.</summary>
    internal float m_fSize;

    /// <summary>A share of the length that flames of this size have.</summary>
    internal float m_reach = 1;

    /// <summary>The flame turns a little towards the camera: about its y axis, or about z.</summary>
    internal bool m_bFudgeTowardsCamera, m_bFudgeAroundZ;
    internal float m_fFudgeAngle = 15;

    internal Vector3 m_vExhaustBurstLocalPosition = new(0, 0, 0.5f);

    /// <summary>
    /// A place stays null if its template is missing, and that size then shows no flame.
    /// </summary>
    private readonly SceneObject?[] m_instances = new SceneObject?[k_sizes], m_boostInstances = new SceneObject?[k_sizes];
    private SceneObject? m_oExhaustSparksInstance, m_tViewDirectionTest;
    private ParticleSystem? m_pExhaustBurstEffect, m_pExhaustBurstEffectBoost;
    private float m_fExhaustBurstFlameSpeed, m_fExhaustBurstFlameSize;
    private Quaternion m_initialRotation;
    /// <summary>
    /// True from enabling or a gap until the next emission, which plays the burst.
    /// </summary>
    private bool m_bFirstEmit = true;

    /// <summary>The look of a supercharged engine.</summary>
    public bool UseBoost { get; set; }

    /// <summary>Switches the flames of these sizes off, and all of the other look.</summary>
    public void DisableEffects(bool bDisableSmall, bool bDisableMedium, bool bDisableLarge, bool bUsingBoost, bool bDisableSparks)
    {
        Disable(k_small, bDisableSmall, bUsingBoost);
        Disable(k_medium, bDisableMedium, bUsingBoost);
        Disable(k_large, bDisableLarge, bUsingBoost);
        if (bDisableSparks) m_oExhaustSparksInstance?.SetActive(false);
    }

    /// <summary>In the first frame only the burst is seen.</summary>
    public void EnableEffect(SceneObject? instance, Vector3 localScale)
    {
        if (instance == null) return;
        instance.LocalScale = localScale;
        if (!m_bFirstEmit) instance.SetActive(true);
    }

    /// <summary>
    /// Grows from the stored size and speed, not the current ones, so that bursts don't add up:
    /// size 3 gives 1.6 times both. Stopping first lets a burst that still runs begin anew.
    /// </summary>
    public void PlayBurstEffect(ParticleSystem particles)
    {
        float growth = m_fSize * 0.2f + 1;
        particles.Data.Size = m_fExhaustBurstFlameSize * growth;
        particles.Data.Speed = m_fExhaustBurstFlameSpeed * growth;
        particles.Stop();
        particles.Play();
    }

    protected override void OnCreated()
    {
        // Looked up once. Without a grandparent the flame keeps its first rotation.
        m_tViewDirectionTest = Owner.Parent?.Parent;
        m_initialRotation = Owner.LocalRotation;
        Make(m_flames, m_instances);
        Make(m_flamesBoost, m_boostInstances);
        m_oExhaustSparksInstance = MakeFlame(m_oExhaustSparks ?? m_flamesBoost.Small);
        m_pExhaustBurstEffect = MakeBurst(m_flames.BurstEffect);
        m_pExhaustBurstEffectBoost = MakeBurst(m_flamesBoost.BurstEffect);
        // Bursts count as well: one child of any kind keeps the controller running.
        if (Owner.Children.Count == 0)
        {
            World.Log(LogKind.Plain, $"No exhaust flame objects created for {Owner.Name}. Disabling Exhaust Flame Controller.");
            IsEnabled = false;
        }
        if (m_randomiseFrequency) m_fFrequency += World.Random.Between(-0.1f, 0.1f);
    }

    protected override void OnEnabled() => m_bFirstEmit = true;

    protected override void OnAfterFrame()
    {
        // Time moves along the diagonal of the noise, so double the frequency passes through it
        // twice as fast. It burns where the noise lies below the ratio.
        float place = (float)(Time.Now * m_fFrequency);
        if (m_useSparks)
        {
            DisableEffects(true, true, true, true, false);
            EnableEffect(m_oExhaustSparksInstance, new Vector3(1, 1, (m_fSize - 2) * 0.1f + 1));
            m_oExhaustSparksInstance?.SetActive(true);      // no burst comes before them
        }
        else if (m_continuous || Noise.At(place, place) < m_fEmitRatio) Emit();
        else
        {
            // Marking the gap makes the next emission start with a burst again.
            DisableEffects(true, true, true, UseBoost, true);
            m_bFirstEmit = true;
        }
        FaceCamera();
    }

    private void Emit()
    {
        // Lengths run from 1 to 1.8 for small, 0.95 to 1.55 for medium and 1.02 to 1.1 for large
        // flames. A size outside 0 to 3 switches nothing here.
        if (m_fSize is >= 0 and < 1) Show(k_small, m_fSize * 0.8f + 1);
        else if (m_fSize is >= 1 and < 2.2f) Show(k_medium, (m_fSize - 1.1f) * 0.5f + 1);
        else if (m_fSize is >= 2.2f and <= 3) Show(k_large, (m_fSize - 2) * 0.1f + 1);
        if (m_bFirstEmit && (UseBoost ? m_pExhaustBurstEffectBoost : m_pExhaustBurstEffect) is { } burst) PlayBurstEffect(burst);
        // Cleared only after Show has run, so EnableEffect holds the flame back in this frame and
        // lets it appear in the next.
        m_bFirstEmit = false;
    }

    private void Show(int size, float length)
    {
        // Runs in each emission, so a change of size or look leaves no old flame burning.
        DisableEffects(size != k_small, size != k_medium, size != k_large, UseBoost, true);
        EnableEffect((UseBoost ? m_boostInstances : m_instances)[size], new Vector3(1, 1, length * m_reach));
    }

    private void Disable(int size, bool isOff, bool usesBoost)
    {
        // With boost in use and this size wanted, the plain flame goes off and the boosted one is
        // left as it is.
        if (isOff || usesBoost) m_instances[size]?.SetActive(false);
        if (isOff || !usesBoost) m_boostInstances[size]?.SetActive(false);
    }

    private void FaceCamera()
    {
        if (!m_bFudgeTowardsCamera || m_tViewDirectionTest == null || Camera.Main is not { } camera)
        {
            Owner.LocalRotation = m_initialRotation;
            return;
        }
        // The product is 1 when the camera looks along the grandparent's z axis, 0 when across it
        // and -1 when against it. An angle of 15 thus gives turns from -15 to 15.
        float angle = m_fFudgeAngle * Vector3.Dot(
            Vector3.Transform(Vector3.UnitZ, camera.Owner.Pose.Rotation), Vector3.Transform(Vector3.UnitZ, m_tViewDirectionTest.Pose.Rotation));
        // The order matters: the turn about z comes before the first rotation, so it is about the
        // flame's own axis; the one about y comes after it, about the parent's.
        Owner.LocalRotation = m_bFudgeAroundZ ? m_initialRotation * Pose.Turn(angle) : Pose.Turn(0, angle) * m_initialRotation;
    }

    private void Make(in ExhaustFlames flames, SceneObject?[] instances)
    {
        instances[k_small] = MakeFlame(flames.Small);
        instances[k_medium] = MakeFlame(flames.Medium);
        instances[k_large] = MakeFlame(flames.Large);
    }

    private SceneObject? MakeFlame(Template? template)
    {
        var flame = Make(template);
        // Flames wait switched off until EnableEffect. Bursts skip this step and stay active.
        flame?.SetActive(false);
        return flame;
    }

    private SceneObject? Make(Template? template) => template == null ? null : World.Create(template, Owner);

    private ParticleSystem? MakeBurst(Template? template)
    {
        if (Make(template) is not { } burst) return null;
        burst.LocalPosition = m_vExhaustBurstLocalPosition;
        if (burst.Get<ParticleSystem>() is not { } particles) return null;
        // Kept as the base from which PlayBurstEffect grows, since it overwrites the values in the
        // particle system.
        m_fExhaustBurstFlameSpeed = particles.Data.Speed;
        m_fExhaustBurstFlameSize = particles.Data.Size;
        return particles;
    }
}
