// What rain makes of a road: darker, with a long soft mirror of all that stands behind it, puddles, and rings where drops fall.
#include mirror.glsl
uniform float seconds;

const float fronts = 12;         // on the z axis: what a road mirrors stands about there

// Each cell has one ring at a time, and the next one elsewhere.
float ringAt(vec2 p, float thin) {
    vec2 cell = floor(p);
    float beat = seconds * 1.5 + 9 * hash(cell), start = floor(beat), age = fract(beat);
    float far = length(p - cell - .32 - .36 * vec2(hash(cell + start), hash(cell - start)));
    return max(1 - abs(far - .32 * age) / thin, 0.) * (1 - age) * step(.25, hash(cell + 3 * start));
}

// Puddles lie in the lanes, at most one in each field: two round hollows that have run together. Tells how far inside of one a place is, from 0 at the
// water's edge, and where it is between its near and its far side, from -1 to 1.
vec2 puddleAt(vec2 p) {
    const vec2 field = vec2(9, 3.9);
    p.x += 4 * floor(p.y / field.y + .5);
    vec2 cell = floor(p / field + vec2(0, .5)), q = p - (cell + vec2(.5, 0)) * field;
    float chance = hash(cell + 5), wide = hash(cell + 11);
    vec2 size = vec2(2. + 1.3 * wide, .74 + .4 * chance), small = size * vec2(.62, .7);
    q -= vec2(2 * (chance - .5), .4 * (wide - .5));
    vec2 aside = vec2(wide > .5 ? size.x : -size.x, (chance - .5) * size.y) * .85;
    float one = 1 - length(q / size), other = .72 * (1 - length((q - aside) / small));
    float near = clamp(.5 + 1.6 * (other - one), 0., 1.);
    return vec2(mix(one, other, near) + .3 * near * (1 - near) - step(chance, .3), q.y / size.y);
}

// What it shows: rough ground draws everything out towards the viewer.
vec3 mirrored(vec3 n, vec3 v, float earth) {
    vec3 way = reflect(-v, n);
    vec3 sky = sqrt(reflected(way));
    if (mirrors == 0) return sky;
    vec3 there = world + way * max(fronts - world.z, 1.) / max(way.z, .2);
    vec3 behind = mirroredAt(there) * .4 + mirroredAt(there + vec3(0, 2.5, 0)) * .35 + mirroredAt(there + vec3(0, 6, 0)) * .25;
    return mix(behind, sky, earth);         // woods and meadows would turn it into mud
}

// c, color: as on screen, with and without its light.
vec3 soaked(vec3 c, vec3 color, vec3 n) {
    float level = smoothstep(.5, .9, n.y), turf = smoothstep(0., .06, color.g - max(color.r, color.b));
    float earth = clamp(6 * (color.r - color.b), 0., 1.);
    vec2 water = puddleAt(world.xz);
    float even = smoothstep(.92, .97, n.y) * (1 - turf), puddle = smoothstep(0., .1, water.x) * even;
    vec3 slick = normalize(mix(n, vec3(0, 1, 0), .7)), v = normalize(eye - world);
    float glance = 1 - max(dot(slick, v), 0.);
    float share = (.18 + .5 * glance * glance) * (1 - .6 * earth) * (1 - turf);
    c *= mix(vec3(1), (.25 + .75 * color) * (1 - .3 * smoothstep(-.35, 0., water.x) * even), level * (1 - turf));
    vec3 around = mirrored(slick, v, earth);
    c = mix(c, around, level * share);
    // The sky stands in a puddle upside down: bright at its far side, deep before the viewer.
    vec3 sky = mix(sqrt(skyColor) * vec3(.46, .74, 1.1), sqrt(horizonColor) * vec3(.94, 1., 1.06), smoothstep(-.9, 1.1, water.y));
    c = mix(c, mix(around, sky, .45 + .55 * earth), level * puddle * .88);
    if (turf > 0) {
        vec3 juicy = mix(vec3(dot(c, vec3(.3, .59, .11))), c, 1.1) * .88 + .16 * smoothstep(.45, .8, noise(world.xz * vec2(.34, .8) + 3)) * glance * sqrt(horizonColor);
        c = mix(c, juicy, turf * level);
    }
#if QUALITY == 2
    float rings = ringAt(world.xz * (1.3 - .6 * earth), .1 - .04 * earth) + (1 - earth) * ringAt(world.xz * 1.7 + 5, .13);
    c += (.04 + (.26 + .1 * earth) * puddle) * rings * level * (1 - turf) * mix(sqrt(skyColor), vec3(1), earth);
#endif
    return c;
}
