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

// What it shows: rough ground draws everything out towards the viewer.
vec3 mirrored(vec3 n, vec3 v, float earth) {
    vec3 way = reflect(-v, n);
    vec3 sky = sqrt(reflected(way));
    if (mirrors == 0) return sky;
    vec3 there = world + way * max(fronts - world.z, 1.) / max(way.z, .2);
    vec3 behind = mirroredAt(there) * .4 + mirroredAt(there + vec3(0, 1.6, 0)) * .35 + mirroredAt(there + vec3(0, 4, 0)) * .25;
    float light = .1 + .5 * smoothstep(.25, .85, dot(behind, vec3(.3, .6, .1)));
    vec3 water = mix(sqrt(skyColor) * vec3(.58, .86, 1.16), sqrt(horizonColor), light);      // woods and meadows would turn it into mud: they are only darker sky
    return mix(behind, water, earth);
}

// c, color: as on screen, with and without its light.
vec3 soaked(vec3 c, vec3 color, vec3 n) {
    float level = smoothstep(.5, .9, n.y), turf = smoothstep(0., .06, color.g - max(color.r, color.b));
    float earth = clamp(6 * (color.r - color.b), 0., 1.);       // its puddles are rounder, and show more of the sky
    float large = noise(world.xz * vec2(.34, .8) + 3);
    float deep = (large + (.25 - .15 * earth) * noise(world.xz * vec2(1.1, 2.3)) + .07 * earth) * smoothstep(.92, .97, n.y) * (1 - turf);
    float puddle = smoothstep(.76, .79, deep), shore = puddle * (1 - smoothstep(.79, .87 - .05 * earth, deep));
    vec3 slick = normalize(mix(n, vec3(0, 1, 0), .7)), v = normalize(eye - world);
    float glance = 1 - max(dot(slick, v), 0.);
    float share = mix((.18 + .5 * glance * glance) * (1 - .6 * earth), min(.4 + .5 * glance + .4 * earth, 1.), puddle) * (1 - turf);
    c *= mix(vec3(1), (.25 + .75 * color) * (1 - .35 * smoothstep(.6, .74, deep)), level * (1 - turf));
    c = mix(c, mirrored(slick, v, earth), level * share);
    c += (.16 + .1 * earth) * shore;         // light gathers there
    vec3 juicy = mix(vec3(dot(c, vec3(.3, .59, .11))), c, 1.1) * .88 + .16 * smoothstep(.45, .8, large) * glance * sqrt(horizonColor);
    c = mix(c, juicy, turf * level);
#if QUALITY == 2
    float rings = ringAt(world.xz * (1.3 - .6 * earth), .1 - .04 * earth) + (1 - earth) * ringAt(world.xz * 1.7 + 5, .13);
    c += (.04 + (.26 + .1 * earth) * puddle) * rings * level * (1 - turf) * mix(sqrt(skyColor), vec3(1), earth);
#endif
    return c;
}
