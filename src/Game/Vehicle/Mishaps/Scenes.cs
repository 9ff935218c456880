/*
 * Holds the scenes that Playbill chooses from, each a routine that Clown.Perform runs once the
 * mascot has come to rest. They set Gaze, Lean and Tallness, and Clown.OnAfterFrame turns these
 * into a pose in every frame, smoothing gaze and height but not Lean. The public scenes loop
 * without end: Clown.Leave stops them and destroys their props. What must go on beside a scene,
 * such as circling stars or a rolling wheel, is started with clown.Run; what the scene must wait
 * for is yielded.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What a mascot does after a mishap. The joke comes at once, because players needn't wait for it; the rest goes on until the next race.</summary>
internal static class Scenes
{
    private static readonly Vector3 s_hand = new(0.42f, 0.35f, -0.2f), s_above = new(0, 1.35f, 0);

    /// <summary>The mascot puts up an umbrella, and pieces of the vehicle rain on it.</summary>
    public static IEnumerator Umbrella(Clown clown)
    {
        const float Tall = 1.5f;        // frogs have high eyes
        var umbrella = clown.Take("umbrella", new Vector3(0.54f, 0.5f, -0.28f));
        umbrella.LocalRotation = Pose.Turn(20, 0, 14);      // back over the head, or it would hide the eyes
        clown.Play("flap", 1.1f);
        // BackOut goes a little beyond 1 before it settles, so the cloth snaps open sideways while
        // its height stays the same.
        yield return clown.Move(0.25f, share => umbrella.LocalScale = new Vector3(Ease.BackOut(share), Tall, Ease.BackOut(share)));
        for (int piece = 0; ; piece++)
        {
            // Spring, bolt, duck, and again. One round takes 0.5 + 0.9 + 0.7 = 2.1 seconds, so the
            // same model falls every 6.3, which is less than the 7 that FallAside leaves it lying.
            yield return Rain(clown, umbrella, piece % 3 == 2 ? "bathduck" : piece % 3 == 1 ? "bolt" : "spring");
            clown.Gaze = Clown.k_atPlayer;
            yield return Wait.Seconds(0.9);
            clown.LookAt(clown.Wreck);
            yield return Wait.Seconds(0.7);
        }
    }

    /// <summary>The mascot leans back and snores.</summary>
    public static IEnumerator Nap(Clown clown)
    {
        clown.Gaze = Clown.k_atPlayer;
        yield return clown.Move(0.5f, share => clown.Lean = 24 * Ease.BackOut(share));
        // Size 0 makes the model vanish; it only carries the particles along with the head.
        clown.AddParticles(clown.Take("snore", s_above, size: 0), EffectData.Of(clown.World).Snores);
        while (true)
        {
            clown.Play("snore");
            // One whole wave for each snore: up to 1.13, down to 0.87 and back to 1, so that the
            // next begins without a jump.
            yield return clown.Move(1.8f, share => clown.Tallness = 1 + 0.13f * MathF.Sin(share * MathF.Tau));
        }
    }

    /// <summary>The mascot sees stars, and falls over whenever it has got up.</summary>
    public static IEnumerator Dizzy(Clown clown)
    {
        clown.Gaze = Clown.k_atPlayer;
        var stars = Enumerable.Range(0, 4).Select(_ => clown.Take("dizzystar", s_above, 1.2f)).ToList();
        clown.Run(Circle(stars, clown));
        for (int side = 1; ; side = -side)
        {
            yield return clown.Move(1.1f, share => clown.Lean = side * 16 * MathF.Sin(share * 9) * (0.3f + share));
            // The swaying doesn't end upright: at share 1 it is 16 * sin(9) * 1.3, about 8.6
            // degrees to that side. The fall has to start from there or the mascot would jerk.
            float from = clown.Lean;
            yield return clown.Move(0.3f, share => clown.Lean = float.Lerp(from, side * 88, share * share));
            clown.Bump(0.4f);
            clown.Play("squeak", 0.9f);
            yield return Wait.Seconds(0.8);
            yield return clown.Move(0.35f, share => clown.Lean = side * 88 * (1 - Ease.BackOut(share)));
        }
    }

    /// <summary>The mascot jumps on the wreck, which has good springs.</summary>
    public static IEnumerator Trampoline(Clown clown)
    {
        clown.LookAt(clown.Wreck);
        yield return clown.Hop(clown.Roof, 1.4f, 0.5f);
        for (int jump = 0; ; jump++)
        {
            clown.Play("spring", 1.3f - 0.1f * (jump % 4));
            clown.Gaze = Clown.k_atPlayer;
            // Four jumps make a round: heights 0.8, 1.3, 1.8 and 2.3, the last with a somersault.
            // Roof is read as each hop starts, so a wreck that slides meanwhile is only followed
            // by the next one.
            yield return clown.Hop(clown.Roof, 0.8f + 0.5f * (jump % 4), 0.55f + 0.1f * (jump % 4), turns: jump % 4 == 3 ? 1 : 0);
        }
    }

    public static IEnumerator Surrender(Clown clown)
    {
        var flag = clown.Take("whiteflag", s_hand);
        clown.Play("flap", 1.2f);
        clown.Gaze = Clown.k_atPlayer;
        yield return clown.Move(0.2f, share => flag.LocalScale = new Vector3(Ease.BackOut(share)));
        while (true)
        {
            // Two full swings that end at 0, so the flag is upright while the mascot looks at the
            // wreck.
            yield return clown.Move(1.6f, share => flag.LocalRotation = Pose.Turn(32 * MathF.Sin(share * 2 * MathF.Tau)));
            clown.LookAt(clown.Wreck);
            yield return Wait.Seconds(0.7);
            clown.Gaze = Clown.k_atPlayer;
        }
    }

    /// <summary>The last wheel comes home, right over the mascot.</summary>
    public static IEnumerator Wheel(Clown clown)
    {
        clown.LookAt(clown.Wreck);
        yield return Roll(clown, from: clown.Place.X - 9, to: clown.Place.X);
        clown.Play("squeak", 0.7f);
        // Just above the 0.12 at which OnAfterFrame stops the squashing. Setting 1 again later
        // lets the mascot spring up beyond its height and swing.
        clown.Tallness = 0.14f;
        clown.Bump(1);
        yield return Wait.Seconds(0.9);
        clown.Play("spring", 1.2f);
        clown.Tallness = 1;
        while (true)
        {
            clown.Gaze = Clown.k_atPlayer;
            yield return Wait.Seconds(1.6);
            clown.Gaze = Clown.k_back;      // another one?
            yield return Wait.Seconds(0.8);
        }
    }

    /// <summary>A snail overtakes the mascot, and the wreck.</summary>
    public static IEnumerator Snail(Clown clown)
    {
        const float Behind = 5, Ahead = 9, Depth = Clown.k_near - 0.6f, Speed = 2.4f;
        var snail = clown.Call("snail", clown.Place, 1.15f);
        while (true)
        {
            // The pace varies with the place, from 0.96 to 2.4 a second, which looks like
            // creeping. Both ends are read anew in each frame, as the mascot and the wreck may
            // still move.
            for (float x = clown.Place.X - Behind; x < clown.Wreck.X + Ahead; x += Speed * (0.7f + 0.3f * MathF.Sin(x * 5)) * clown.World.Time.Delta)
            {
                var here = clown.OnGround(x, Depth);
                var ahead = clown.OnGround(x + 0.5f, Depth);
                snail.Pose = snail.Pose with { Position = here, Rotation = Pose.Turn(float.RadiansToDegrees(MathF.Atan2(ahead.Y - here.Y, 0.5f))) };
                clown.LookAt(here);
                yield return null;
            }
            clown.Gaze = Clown.k_atPlayer;
            yield return Wait.Seconds(2);
        }
    }

    /// <summary>A duck swims near to see the mascot.</summary>
    public static IEnumerator Duck(Clown clown)
    {
        const float Far = 5, Near = 1.7f;
        float way = 0;
        int side = clown.WaterAt(clown.Place.X - Far) != null ? 1 : -1;         // it can't come through the bank
        var duck = clown.Call("bathduck", clown.Place, 1);
        var rings = duck.Add<Ripples>();
        while (true)
        {
            // After 3.3 units, about 2.4 seconds, the duck is as near as it gets; way then grows
            // on as the clock for its bobbing and quacking.
            way += 1.4f * clown.World.Time.Delta;
            float away = MathF.Max(Far - way, Near);
            var place = clown.OnGround(clown.Place.X - side * away, depth: Clown.k_near - 0.1f);
            duck.Pose = duck.Pose with { Position = place with { Y = place.Y + 0.42f + 0.06f * MathF.Sin(way * 3) },
                Rotation = Pose.Turn(0, side > 0 ? 0 : 180, 5 * MathF.Sin(way * 2)) };
            if (clown.IsAfloat) rings.Stir(duck.Position.Y);
            clown.LookAt(place);
            // True only in the frame in which way passes a multiple of 3, whatever the frame rate.
            // At 3 the duck is still 2 away, so it first quacks at 6, after some 4.3 seconds.
            if (away <= Near && way % 3 < 1.4f * clown.World.Time.Delta) clown.Play("quack");
            yield return null;
        }
    }

    /// <summary>The mascot has swallowed half of the river, and spits it out.</summary>
    public static IEnumerator Fountain(Clown clown)
    {
        clown.Gaze = Clown.k_atPlayer;
        var water = clown.AddParticles(clown.Take("puff", s_above, size: 0.01f), EffectData.Of(clown.World).Spring);
        while (true)
        {
            // Matters in the first round only; later ones end with the water already off.
            water.IsEmitting = false;
            yield return clown.Move(0.6f, share => clown.Tallness = 1 - 0.25f * share);
            clown.Tallness = 1.15f;
            clown.Play("splash", 1.6f);
            water.IsEmitting = true;
            yield return Wait.Seconds(1);
            clown.Tallness = 1;
            water.IsEmitting = false;
            yield return Wait.Seconds(0.8);
        }
    }

    /// <summary>Lasts until the wheel has arrived. Then the wheel rolls on by itself.</summary>
    private static IEnumerator Roll(Clown clown, float from, float to)
    {
        const float Speed = 11, Beyond = 14, Reach = 1.2f, Lift = 0.4f;
        var (model, size, radius) = clown.Wheel;
        var wheel = clown.Call(model, clown.Place, size);
        // One movement covers the whole way, so the wheel doesn't falter at the mascot. From 9
        // behind it lasts (9 + 14) / 11, about 2.1 seconds, of which Roll waits for the first 0.8.
        clown.Run(clown.Move((to + Beyond - from) / Speed, share =>
        {
            // The wheel rises by 0.4 right over the mascot, and by less towards 1.2 on either
            // side, where it is back on the ground.
            float x = float.Lerp(from, to + Beyond, share), bump = Lift * MathF.Max(1 - MathF.Abs(x - to) / Reach, 0);
            // Way divided by radius is the angle in radians of a wheel that rolls without
            // slipping.
            wheel.Pose = wheel.Pose with { Position = clown.OnGround(x) + new Vector3(0, radius + bump, 0),
                Rotation = Pose.Turn(-float.RadiansToDegrees(x / radius)) };
        }));
        yield return Wait.Seconds((to - from) / Speed);
    }

    private static IEnumerator Circle(List<SceneObject> stars, Clown clown)
    {
        for (float time = 0; ; time += clown.World.Time.Delta)
        {
            for (int i = 0; i < stars.Count; i++)
            {
                // Spaced evenly, four stars are a quarter turn apart, and a round takes about 1.4
                // seconds. Their places are local to the hand, so the ring tips over with the
                // mascot.
                float angle = time * 4.5f + i * MathF.Tau / stars.Count;
                stars[i].LocalPosition = s_above + new Vector3(0.62f * MathF.Cos(angle), 0.08f * MathF.Sin(angle * 2), 0.45f * MathF.Sin(angle));
            }
            yield return null;
        }
    }

    private static IEnumerator Rain(Clown clown, SceneObject umbrella, string model)
    {
        const float Fall = 3.7f, Cloth = 1.3f;
        // Taken once, in the world: the piece falls to where the cloth was at the start.
        var top = umbrella.Pose.ToWorld(new Vector3(0, Cloth, 0));
        var piece = clown.Call(model, top + new Vector3(0, Fall, 0), model == "spring" ? 0.8f : 0.6f);
        // Falls faster and faster: at half the time it has come down only a quarter of the height.
        yield return clown.Move(0.5f, share => piece.Position = top + new Vector3(0, Fall * (1 - share * share), 0));
        clown.Bump(0.7f);
        clown.Play(model == "bathduck" ? "quack" : "debris-1", 1.2f);
        // Not yielded, or the next piece would have to wait until this one is gone.
        clown.Run(FallAside(clown, piece));
    }

    private static IEnumerator FallAside(Clown clown, SceneObject piece)
    {
        var from = piece.Position;
        var to = clown.OnGround(from.X - 1.6f, from.Z - 0.9f) + new Vector3(0, 0.1f, 0);
        // The arc adds 1 to the height at half way and nothing at either end, so the piece bounces
        // off the cloth and lands exactly at its target.
        yield return clown.Move(0.7f, share => piece.Pose = piece.Pose with
        {
            Position = Vector3.Lerp(from, to, share) + new Vector3(0, 4 * share * (1 - share), 0), Rotation = Pose.Turn(500 * share),
        });
        yield return Wait.Seconds(7);       // by then another one like it lies in the same place
        piece.Destroy();
    }
}
