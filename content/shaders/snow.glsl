// What snow makes of a surface: plump caps on all that stands outside, and banks along the road. It has a light of its own, golden towards
// the sun, rosy where that fades and clear blue in the shade, so neither grain nor passing clouds make it look dirty.
uniform float road;              // 1 for what is driven on

// How much of a place is snow already: cold and light.
float snowAt(vec3 color) {
    float blue = color.b - color.r;
    return smoothstep(.6, .7, color.b) * smoothstep(.01, .04, blue) * (1 - smoothstep(.25, .35, blue));
}

// Lays it on what is bare, but not into what is dug into the road's front. n: afterwards it has large soft drifts.
float snowed(inout vec3 color, inout vec3 n) {
    float own = snowAt(color), outside = step(-6.4, world.z), snow;
    if (road > 0) {
        float bank = smoothstep(5.2, 6., abs(world.z) + 1.1 * noise(world.xz * vec2(.45, .8)) - .3);
        snow = max(own, smoothstep(.5, .75, n.y) * outside * bank);
    } else {
        float crown = 1 - smoothstep(.14, .36, uv.y);                 // only trees are so light at their tops: there it lies thicker, and in the sun
        float cap = smoothstep(.74, .8, n.y + .5 * crown) * outside;
        color *= 1 - .25 * smoothstep(.2, .42, n.y) * (1 - own);      // each cap throws a little shadow on what carries it
        n = normalize(n + cap * (1 - own) * mix(vec3(0, -.7, -.4) * (1 - smoothstep(.45, .66, n.y)), toSun, crown));        // and is round along its edge
        snow = max(own, cap);
    }
#ifndef SUNLIT
    vec2 q = world.xz * vec2(.17, .4);
    n = normalize(n + own * .26 * vec3(cos(q.x + 1.6 * sin(q.y)), 0, cos(q.y * 1.3 + 1.3 * sin(q.x * 1.3))));
#endif
    return snow;
}

// As on screen. sun: how much reaches it. before: the air that it is seen through.
vec3 snowInLight(vec3 n, float sun, vec4 before) {
    float warm = .8 * clamp(1.7 * dot(n, toSun) - .4, 0., 1.) * min(sun, 1.);
    vec3 hue = sqrt(sunColor / max(sunColor.r, .01));
    vec3 shade = mix(vec3(.54, .72, 1), sqrt(skyColor), .3) * (.8 + .2 * n.y) * (.82 + .18 * data.b);
    vec3 own = mix(shade, .98 * mix(vec3(1), hue, .4), vec3(warm, warm, warm * warm));      // blue goes last, or there would be grey between
    own += vec3(2, -.2, -.8) * max(.93 - hue.b, 0.) * warm * (1 - warm);     // rosy, the lower the sun
#ifndef SUNLIT
    vec2 p = world.xz * vec2(9, 5) + world.y * vec2(0, 5), cell = floor(p);
    float seed = hash(cell), far = length(p - cell - .5);
    float flash = smoothstep(.93, 1., sin(40 * seed + 1.1 * (eye.x - world.x) + .7 * world.z));
    own += step(.8, seed) * flash * max(1 - 2.4 * far, 0.) * (.25 + .75 * warm) * (1 - smoothstep(6., 26., world.z)) * 1.2;
#endif
    own *= mix(vec3(1), vec3(.78, .87, 1), smoothstep(7., 40., world.z));       // white toys stand before it
    return mix(own, before.rgb, before.a);
}
