/*
 * Fills two meshes anew for one view. Gather empties both and then runs its steps in a fixed
 * order, which is also the order of drawing, as SoftMesh keeps what it gets in sequence. The steps
 * shown here look up their components in the world, leave out what IsSeen rejects and add spots,
 * bands or shapes. Only particle systems are sorted, and only among themselves. What is added to
 * the ground mesh is shifted towards the viewer, by AddBand here or by AddShades itself.
 */
using System.Numerics;
using static Engine.Gathering;

namespace Engine;

/// <summary>
/// Turns the transparent effects of a world into billboards and ribbons as one view sees them: first what lies on the ground, then what
/// flies, from far to near.
/// </summary>
internal sealed class SoftGathering(World world)
{
    // Towards the viewer: what lies on the ground mustn't vanish in its grass.
    private const float k_lift = 0.35f;

    /// <summary>
    /// Compared with the distance that View.Shows reports; GatherShades picks one by the quality
    /// and the lamps' light.
    /// </summary>
    private const float k_farthestShade = 48, k_farthestFineShade = 260, k_farthestShadeAtDusk = 110;      // the last two at the full quality
    private const float k_dusk = 0.9f;              // the lamps' light from which shades fade into the land

    /// <summary>
    /// As the upward part is at least this, the vector in GatherParticles can't have a length of
    /// zero and may be normalized.
    /// </summary>
    private const float k_leastLight = 0.3f;        // from above, however low the sun stands

    /// <summary>
    /// Compares the second with the first, so the greatest distance comes to the front. List.Sort
    /// isn't stable: systems equally far away may change places.
    /// </summary>
    private static readonly Comparison<(ParticleSystem System, float Distance)> s_farFirst = (a, b) => b.Distance.CompareTo(a.Distance);

    private static readonly Color s_shade = Color.Rgb(0x1e3058);
    private static readonly Color s_shadeOnSnow = Color.Rgb(0x4c7ae0);

    /// <summary>
    /// Filled anew by each GatherParticles; it is a field only so that its memory is used again.
    /// </summary>
    private readonly List<(ParticleSystem System, float Distance)> m_systems = [];
    private readonly LampGathering m_lamps = new(world);

    /// <param name="shadows">What throws a shadow there needs no other.</param>
    public void Gather(SoftMesh ground, SoftMesh air, in View view, LayerMask layers, float blend, ShadowMap? shadows)
    {
        ground.Clear();
        air.Clear();
        GatherShadows(ground, view, layers, blend);
        // Below quality 2 no shadow map is handed on, and then shades keep their full strength.
        GatherShades(ground, view, layers, world.Quality == 2 ? shadows : null);
        m_lamps.Gather(ground, view, layers, blend);
        GatherRipples(ground, view, layers, blend);
        GatherDiscs(air, view, layers);
        GatherBeams(air, view, layers);
        // Writes to both meshes: trails that lie on the ground follow the ripples, those that face
        // the viewer follow the beams.
        GatherTrails(ground, air, view, layers, blend);
        GatherParticles(air, view, layers, blend);
        GatherDownfall(air, view, layers, blend);
    }

    private void GatherShadows(SoftMesh mesh, in View view, LayerMask layers, float blend)
    {
        var all = world.FindAll<SoftShadow>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is SoftShadow { IsNeeded: true } shadow && IsSeen(shadow, layers)) Add(mesh, view, shadow, blend);
    }

    private void GatherShades(SoftMesh mesh, in View view, LayerMask layers, ShadowMap? shadows)
    {
        var atmosphere = Atmosphere.Of(world);
        var air = atmosphere.Air;
        // Quality 1 gives 48. Quality 2 gives 260 while the lamps' light is 0.5, and 110 once it
        // is 0.95.
        float farthest = world.Quality < 2 ? k_farthestShade : air.Lamps < k_dusk ? k_farthestFineShade : k_farthestShadeAtDusk;
        var toSun = air.ToLandSun ?? air.ToSun;
        var color = atmosphere.Weather == Weather.Snow ? s_shadeOnSnow : s_shade;
        // Only the level part of the direction counts, so a shade is equally long however high the
        // sun stands.
        var fall = -Vector2.Normalize(new Vector2(toSun.X, toSun.Z));
        // Of first brings moved things up to date and then returns a span over its own list, so
        // nothing may change that list during the loop. The near edge of the ball decides: a field
        // 70 away with a radius of 30 counts as 40 and is still taken when the limit is 48.
        foreach (ref readonly var sight in world.Own<Sights>().Of(world))
            if (view.Shows(sight.Ball.Middle, sight.Ball.Radius, out float distance) && distance - sight.Ball.Radius < farthest
                && sight.Thing is PropField { Shade: > 0 } field && IsSeen(field, layers)) AddShades(mesh, view, field, color, fall, shadows, farthest);
    }

    /// <param name="fall">Away from the sun, seen from above.</param>
    private static void AddShades(SoftMesh mesh, in View view, PropField field, Color color, Vector2 fall, ShadowMap? shadows, float farthest)
    {
        const float Strength = 0.55f, Length = 1.5f, Width = 0.62f, Hardness = 0.45f;
        var copies = field.Copies;
        // Runs parallel to the copies: the same index means the same copy.
        var slopes = field.Slopes;
        for (int i = 0; i < copies.Length; i++)
        {
            var place = copies[i].Position;
            float radius = field.Shade * copies[i].Scale;
            // The field passed as a whole, but its copies can still lie outside the view or too
            // far away.
            if (!view.Shows(place, radius, out float distance) || distance > farthest) continue;
            // Full up to three quarters of the limit, then fading evenly: with a limit of 48 it is
            // 1 at 36, 0.5 at 42 and 0 at 48. What the shadow map covers already is taken off. The
            // minus binds tighter than the ??, so without a map the whole factor is 1.
            float share = Math.Min(4 - 4 * distance / farthest, 1) * (1 - shadows?.CoverAt(place) ?? 1);
            if (share <= 0) continue;
            var along = OnSlope(fall, slopes[i]) * (radius * Length);
            var across = OnSlope(new Vector2(-fall.Y, fall.X), slopes[i]) * (radius * Width);
            // The spot reaches one "along" to each side of its middle, so after this shift it goes
            // from 0.2 behind the foot to 1.8 before it. The way to the eye is still measured from
            // the foot, as the right side is worked out before place changes.
            place += along * 0.8f + Vector3.Normalize(view.Eye - place) * radius;      // or the slope would hide half of it
            mesh.AddSpot(place, along, across, color with { A = Strength * share }, Hardness);
        }
    }

    /// <summary>
    /// Keeps the level part and adds the height that the ground gains on that way: (1, 0) on a
    /// slope of (0.2, 0) becomes (1, 0.2, 0).
    /// </summary>
    private static Vector3 OnSlope(Vector2 way, Vector2 slope) => new(way.X, Vector2.Dot(way, slope), way.Y);

    // As long as a vehicle and rounded at both ends, cut across into pieces that follow the ground.
    private static void Add(SoftMesh mesh, in View view, SoftShadow shadow, float blend)
    {
        for (int joint = 1; joint < SoftShadow.Joints; joint++)
        {
            var from = shadow.JointAt(joint - 1, blend);
            var to = shadow.JointAt(joint, blend);
            // W is the strength at a joint. If only one of the two is 0, the piece is still drawn
            // and fades out towards it.
            if (from.W + to.W == 0) continue;
            float start = Fullness(joint - 1), end = Fullness(joint);
            AddBand(mesh, view, from.AsVector3(), HalfOf(shadow, start), shadow.Color with { A = from.W * start },
                to.AsVector3(), HalfOf(shadow, end), shadow.Color with { A = to.W * end }, shadow.Hardness);
        }
    }

    /// <summary>
    /// Sideways and level, as it is at right angles to the vertical. The root makes the ends round
    /// rather than pointed: at a fullness of 0.25 the shadow is still half as wide.
    /// </summary>
    private static Vector3 HalfOf(SoftShadow shadow, float fullness) =>
        Vector3.Cross(shadow.Ahead, Vector3.UnitY) * (shadow.Width / 2 * MathF.Sqrt(fullness));

    /// <summary>1 in the middle, and 0 at both ends.</summary>
    private static float Fullness(int joint)
    {
        // The fourth power stays near 1 for long and drops late: 0.5 gives 0.94, 0.9 gives 0.34.
        // The limit at 0 matters, since HalfOf takes the root of it.
        float along = SoftShadow.PlaceOf(joint);
        return Math.Max(1 - along * along * along * along, 0);
    }

    private void GatherRipples(SoftMesh mesh, in View view, LayerMask layers, float blend)
    {
        double now = world.Time.At(blend);
        var all = world.FindAll<Ripples>();
        for (int i = 0; i < all.Count; i++)
        {
            var ripples = (Ripples)all[i];
            if (ripples.IsResting || !IsSeen(ripples, layers)) continue;
            // A ring whose start is 0 counts as none. The blended time may lie a little before the
            // start, hence the lower limit for the age. The times are subtracted as doubles and
            // only the small difference becomes a float.
            foreach (var ring in ripples.Rings)
                if (ring.Start > 0 && now - ring.Start < Ripples.Life) Add(mesh, view, ripples, ring.Place, Math.Max((float)(now - ring.Start), 0));
        }
    }

    private static void Add(SoftMesh mesh, in View view, Ripples ripples, Vector3 middle, float age)
    {
        const int Parts = 12;
        const float Speed = 1.1f, Band = 0.34f, Strength = 0.6f, Hardness = 0.5f, Farthest = 70;
        // The ring starts at the outline of the thing and grows equally on both axes: a length of
        // 4 and a width of 2 give half axes of 3.1 and 2.1 at an age of 1.
        var half = new Vector2(ripples.Length, ripples.Width) / 2 + new Vector2(Speed * age);
        if (!view.Shows(middle, MathF.Max(half.X, half.Y), out float distance) || distance > Farthest) return;
        var color = Color.White with { A = Strength * (1 - age / Ripples.Life) };
        // The last part ends at a full turn, where this one begins, so the ring closes.
        var (last, lastAcross) = At(0);
        for (int part = 1; part <= Parts; part++)
        {
            var (next, across) = At(part);
            AddBand(mesh, view, last, lastAcross, color, next, across, color, Hardness);
            last = next;
            lastAcross = across;
        }

        (Vector3 Place, Vector3 Across) At(int part)
        {
            var (sin, cos) = MathF.SinCos(part * MathF.Tau / Parts);
            return (middle + new Vector3(cos * half.X, 0, sin * half.Y), new Vector3(cos, 0, sin) * Band / 2);
        }
    }

    private void GatherDiscs(SoftMesh mesh, in View view, LayerMask layers)
    {
        const float UsualHeight = 720, MostNearer = 0.62f;
        var all = world.FindAll<LightDisc>();
        for (int i = 0; i < all.Count; i++)
        {
            var disc = (LightDisc)all[i];
            if (disc.Size + disc.Width <= 0 || disc.Color.A <= 0 || !IsSeen(disc, layers)) continue;
            var way = disc.Owner.Position - view.Eye;
            // Brought towards the viewer, but by no more than 62 % of the way, so it can't pass
            // the eye: with Nearer at 5 and a way of 4 it moves by 2.48.
            var place = disc.Owner.Position - Vector3.Normalize(way) * MathF.Min(disc.Nearer, way.Length() * MostNearer);
            // A disc with a width has that size in the world. Otherwise Size is its diameter in a
            // picture 720 high: as half the picture spans Slope.Y at one unit ahead, 72 covers a
            // tenth of the height at any distance.
            float radius = disc.Width > 0 ? disc.Width / 2 : disc.Size / UsualHeight * view.Slope.Y * Vector3.Dot(place - view.Eye, view.Forward);
            if (view.Shows(place, radius, out _)) mesh.AddSpot(place, view.Right * radius, view.Up * radius, disc.Color, disc.Hardness, disc.IsAdded ? 0 : 1);
        }
    }

    private void GatherBeams(SoftMesh mesh, in View view, LayerMask layers)
    {
        const float Hardness = 0.4f;
        var all = world.FindAll<LightBeam>();
        for (int i = 0; i < all.Count; i++)
        {
            var beam = (LightBeam)all[i];
            if (!IsSeen(beam, layers)) continue;
            var lamp = beam.Owner.Position;
            // At right angles to both the beam and the view, so that the ribbon turns its broad
            // side to the viewer. It is halved because AddBand wants the way from the middle to
            // the edge.
            var across = Vector3.Normalize(Vector3.Cross(beam.Goal - lamp, view.Forward)) / 2;
            mesh.AddBand(lamp, across * beam.Width.X, beam.Color, beam.Goal, across * beam.Width.Y, beam.Color with { A = 0 }, Hardness);
        }
    }

    private void GatherTrails(SoftMesh ground, SoftMesh air, in View view, LayerMask layers, float blend)
    {
        var all = world.FindAll<Trail>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is Trail trail && IsSeen(trail, layers)) Add(trail.Across == null ? air : ground, view, trail, blend);
    }

    private void Add(SoftMesh mesh, in View view, Trail trail, float blend)
    {
        double now = world.Time.At(blend);
        int number = 0;
        Trail.Point? before = null;
        foreach (var point in trail.Points)
        {
            // A point that isn't joined leaves a gap before it and starts a new stretch. It is
            // counted all the same, because the number stands for the place in the whole trail.
            if (before is { } last && point.IsJoined) AddPiece(mesh, view, trail, last, point, number, now);
            before = point;
            number++;
        }
        // Closes the gap between the last stored point and where the head is in this picture. Its
        // time is now, so it has not faded at all.
        if (before is { } end && trail.IsEmitting) AddPiece(mesh, view, trail, end, new Trail.Point(trail.HeadAt(blend), now, true), number, now);
    }

    /// <param name="number">How many points there are before the second one.</param>
    private static void AddPiece(SoftMesh mesh, in View view, Trail trail, in Trail.Point from, in Trail.Point to, int number, double now)
    {
        var across = trail.Across ?? Vector3.Cross(to.Position - from.Position, view.Forward);
        // Without a fixed direction this happens when both points coincide or the piece runs
        // straight along the view. Normalizing such a vector would yield no usable direction.
        if (across.LengthSquared() < 1e-8f) return;
        across = Vector3.Normalize(across) * trail.Width / 2;
        var fromColor = Fade(trail, from, now);
        var toColor = Fade(trail, to, now);
        if (trail.Across == null)
        {
            // Only trails that face the viewer change their width along the way; those on the
            // ground keep it.
            Vector3 fromAcross = across * trail.FullnessAt(number - 1), toAcross = across * trail.FullnessAt(number);
            mesh.AddBand(from.Position, fromAcross, fromColor, to.Position, toAcross, toColor, trail.Hardness);
        }
        else AddBand(mesh, view, from.Position, across, fromColor, to.Position, across, toColor, trail.Hardness);
    }

    /// <summary>
    /// Fades evenly with age: with a life of 2, a point 0.5 old keeps 75 % of the trail's alpha.
    /// The limits cover points younger than the blended time and those that have outlived the
    /// trail's life.
    /// </summary>
    private static Color Fade(Trail trail, in Trail.Point point, double now) =>
        trail.Color with { A = trail.Color.A * Math.Clamp(1 - (float)(now - point.Time) / trail.Life, 0, 1) };

    /// <summary>A little above the ground, which would cover it.</summary>
    private static void AddBand(
        SoftMesh mesh, in View view, Vector3 from, Vector3 fromHalf, Color fromColor, Vector3 to, Vector3 toHalf, Color toColor, float hardness) =>
        mesh.AddBand(Lift(from, view), fromHalf, fromColor, Lift(to, view), toHalf, toColor, hardness);

    /// <summary>
    /// Moves along the line of sight, so the point stays at the same place in the picture and only
    /// its depth changes.
    /// </summary>
    private static Vector3 Lift(Vector3 point, in View view) => point + Vector3.Normalize(view.Eye - point) * k_lift;

    // A room has an atmosphere of its own: it stays dry there, whatever the weather outside.
    private void GatherDownfall(SoftMesh mesh, in View view, LayerMask layers, float blend)
    {
        if (Atmosphere.Of(world).Weather == Weather.Dry) return;
        double now = world.Time.At(blend);
        var all = world.FindAll<Downfall>();
        for (int i = 0; i < all.Count; i++)
            if (all[i] is Downfall downfall && IsSeen(downfall, layers)) Add(mesh, view, downfall, now);
    }

    // What is thinner than a pixel is drawn as wide as one, and paler: else it would flicker.
    private static void Add(SoftMesh mesh, in View view, Downfall downfall, double now)
    {
        const float Exposure = 0.06f, Thickness = 0.034f, Flake = 0.05f, LeastPixels = 1, Sharp = 14, Nearest = 3;
        var half = view.Right * (Thickness / 2);
        // The way covered during the exposure; the streak trails behind the drop by this much.
        var streak = downfall.Speed * Exposure;
        for (int number = 0; number < downfall.Count; number++)
        {
            var place = downfall.PlaceOf(number, view, now);
            if (!view.Shows(place, 1, out float ahead) || ahead < Nearest) continue;
            // The size of one pixel so far ahead, used as the least half width. With a slope of
            // 0.5, 20 ahead and a picture 1000 high it is 0.02.
            float least = LeastPixels * 2 * view.Slope.Y * ahead / view.Size.Y;
            // 1 from 14 onwards and 0.5 at 7. Smaller values make things wider and paler.
            float near = MathF.Min(ahead / Sharp, 1);           // those before the lens are out of focus
            if (downfall.IsSnow)
            {
                float radius = Flake * (2 - near), drawn = MathF.Max(radius, least * 1.2f);
                // Widening a flake enlarges its area, so the square of the ratio makes up for it:
                // a radius of 0.05 drawn as 0.1 gives 0.25 * 1.5 = 0.375.
                float cover = near * near * MathF.Min(radius * radius / (drawn * drawn) * 1.5f, 1);
                mesh.AddSpot(place, view.Right * drawn, view.Up * drawn, downfall.Color with { A = downfall.Color.A * cover }, 0.5f * near);
                continue;
            }
            float wide = MathF.Max(Thickness / 2 * (2 - near), least);
            // A streak is widened in one direction only, so the plain ratio is enough here. It
            // stays at full strength until it is drawn twice as wide as it is.
            var color = downfall.Color with { A = downfall.Color.A * near * MathF.Min(Thickness / 2 / wide * 2, 1) };
            mesh.AddBand(place - streak, view.Right * wide * 0.6f, color with { A = 0 }, place, view.Right * wide, color, 0);
        }
    }

    private void GatherParticles(SoftMesh mesh, in View view, LayerMask layers, float blend)
    {
        m_systems.Clear();
        // Systems with a model are left out. The distance is that of the owner along the view, one
        // for the whole system, so particles within it keep their own order. A greater bias lets a
        // system be drawn earlier, and so behind others.
        foreach (var system in world.Own<FlyingParticles>().Systems)
            if (system.Data.Model == null && IsSeen(system, layers))
                m_systems.Add((system, Vector3.Dot(system.Owner.Position - view.Eye, view.Forward) + system.Data.SortingBias));
        m_systems.Sort(s_farFirst);
        var toSun = Atmosphere.Of(world).Air.ToSun;
        // The sun's direction as seen in the picture: x to the right, y up.
        var light = Vector2.Normalize(new Vector2(Vector3.Dot(toSun, view.Right), MathF.Max(Vector3.Dot(toSun, view.Up), k_leastLight)));
        foreach (var (system, _) in m_systems)
        {
            if (system.Data.Shape == ParticleShape.Puff) AddPuffs(mesh, view, system, blend);
            else AddShapes(mesh, view, system, light, blend);
        }
    }

    private static void AddShapes(SoftMesh mesh, in View view, ParticleSystem system, Vector2 light, float blend)
    {
        var outline = ParticleOutlines.Of(system.Data.Shape);
        bool isCut = system.Data.Shape == ParticleShape.Star;
        foreach (ref var particle in system.Particles)
        {
            var (position, size, color) = system.PlaceOf(particle, blend);
            if (!view.Shows(position, size, out _)) continue;
            var heading = system.HeadingOf(particle, view);
            var ahead = (view.Right * heading.X + view.Up * heading.Y) * size / 2;
            // The heading turned by a quarter in the plane of the picture.
            var aside = (view.Up * heading.X - view.Right * heading.Y) * size / 2;
            // Turns the light into the particle's own axes, so that the lit side stays towards the
            // sun while the particle spins. It is negative because AddShape subtracts it: with a
            // relief of 0.3 the side facing the light gets 1.3 and the opposite one 0.7.
            var shade = -system.Data.Relief * new Vector2(Vector2.Dot(light, heading), light.Y * heading.X - light.X * heading.Y);
            mesh.AddShape(outline, position, ahead, aside, system.HeartOf(particle, color), color, shade, isCut, system.Data.Hardness);
        }
    }

    private static void AddPuffs(SoftMesh mesh, in View view, ParticleSystem system, float blend)
    {
        var right = view.Right;
        var up = view.Up;
        foreach (ref var particle in system.Particles)
        {
            var place = system.PlaceOf(particle, blend);
            // The test takes the whole size as radius, twice what is drawn, so a puff isn't
            // dropped while its edge may still show.
            if (view.Shows(place.Position, place.Size, out _))
                mesh.AddSpot(place.Position, right * place.Size / 2, up * place.Size / 2, place.Color, system.Data.Hardness);
        }
    }
}
