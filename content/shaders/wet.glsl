// What rain makes of a road: darker, with puddles, short soft streaks of light below the street lamps, and rings where drops fall.
uniform float seconds;

const float side = 5.7;          // from the middle of a road to its kerb

// Each cell has one ring at a time, and the next one elsewhere.
float ringAt(vec2 p, float thin) {
    vec2 cell = floor(p);
    float beat = seconds * 1.5 + 9 * hash(cell), start = floor(beat), age = fract(beat);
    float far = length(p - cell - .32 - .36 * vec2(hash(cell + start), hash(cell - start)));
    return max(1 - abs(far - .32 * age) / thin, 0.) * (1 - age) * step(.25, hash(cell + 3 * start));
}

// Puddles lie in the lanes, at most one in each field, and in three sizes. Tells how far inside of one a place is, from 0 at the water's edge.
float puddleAt(vec2 p) {
    const vec2 field = vec2(9, 3.9);
    p.x += 4 * floor(p.y / field.y + .5);
    vec2 cell = floor(p / field + vec2(0, .5)), q = p - (cell + vec2(.5, 0)) * field;
    if (hash(cell + 5) > .3) return -1.;
    float size = .4 + .25 * floor(3 * hash(cell + 11));
    q.x -= 2 * (hash(cell + 17) - .5);
    q /= size * vec2(2.9, 1.3);
    float turn = atan(q.y, q.x), own = 6 * hash(cell + 23);
    return 1 - length(q) * (1 + .16 * sin(2 * turn + own) + .12 * sin(3 * turn - 2 * own) + .05 * sin(7 * turn + own));
}

// Where a wet street throws the light of the next lamp towards the viewer. A real one would do so below the picture, so lamps count as lower.
float lampStreak(vec3 v) {
    if (street.x == 0) return 0.;
    vec3 way = reflect(-v, vec3(0, 1, 0));
    vec2 there = world.xy + way.xy * (street.y - world.z) / max(way.z, .1);
    float lamp = floor(there.x / street.x), height = mix(world.y, lampHeights[int(lamp) & 31], .4);
    vec2 off = (there - vec2((lamp + .5) * street.x, height)) / vec2(.8, 1.6);
    return exp(-dot(off, off));
}

// c, color: as on screen, with and without its light.
vec3 soaked(vec3 c, vec3 color, vec3 n) {
    float level = smoothstep(.5, .9, n.y), turf = smoothstep(0., .06, color.g - max(color.r, color.b));
    float earth = clamp(6 * (color.r - color.b), 0., 1.), bare = level * (1 - turf);
    float road = bare * step(abs(world.z), side);
    float water = puddleAt(world.xz), even = smoothstep(.92, .97, n.y) * road;
    float puddle = smoothstep(0., .06, water) * even, rim = smoothstep(-.3, -.02, water) * even;
    vec3 v = normalize(eye - world);
    float glance = 1 - max(v.y, 0.);
    c *= mix(vec3(1), (.3 + .7 * color) * (1 - .3 * rim), bare);
    vec3 sky = mix(sqrt(skyColor), fogColor, .5);
    sky = mix(vec3(dot(sky, vec3(.3, .59, .11))), sky, .9);
    c = mix(c, sky, road * (.04 + .2 * glance * glance) * (1 - .5 * earth));
    c = mix(c, sky, (.45 + .35 * smoothstep(.05, .5, water)) * puddle);
    c += vec3(.5, .36, .2) * lampStreak(v) * road;
    if (turf > 0) {
        vec3 juicy = mix(vec3(dot(c, vec3(.3, .59, .11))), c, 1.1) * .88 + .16 * smoothstep(.45, .8, noise(world.xz * vec2(.34, .8) + 3)) * glance * sqrt(horizonColor);
        c = mix(c, juicy, turf * level);
    }
#if QUALITY == 2
    float rings = ringAt(world.xz * (1.3 - .6 * earth), .1 - .04 * earth) + (1 - earth) * ringAt(world.xz * 1.7 + 5, .13);
    c += (.03 + .15 * puddle) * rings * road * sky;
#endif
    return c;
}
