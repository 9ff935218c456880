// What snow makes of a surface: caps on all that stands outside, banks along the road and packed snow in its ruts, blue shade, and a glitter
// that wanders with the viewer.
uniform float road;              // 1 for what is driven on

const vec3 fresh = vec3(.77, .83, .92), trodden = vec3(.60, .69, .86);

// How much of a place is snow already: cold and light.
float snowAt(vec3 color) {
    float blue = color.b - color.r;
    return smoothstep(.6, .7, color.b) * smoothstep(.01, .04, blue) * (1 - smoothstep(.25, .35, blue));
}

// Lays it on what is bare, but not into what is dug into the road's front. n: afterwards it has soft waves.
float snowed(inout vec3 color, inout vec3 n) {
    float own = snowAt(color), snow, level = smoothstep(.5, .75, n.y) * step(-6.4, world.z);
    if (road > 0) {
        float paint = smoothstep(.3, .5, max(color.r, color.g) - color.b);                  // stays clear
        float thin = .55 * (1 - paint) * smoothstep(.5, .8, noise(world.xz * vec2(.13, 1.9)));        // wheels have drawn it out along the road
        float bank = smoothstep(5.2, 6., abs(world.z) + 1.1 * noise(world.xz * vec2(.45, .8)) - .3);
        color = mix(color, mix(trodden, fresh, bank), level * (1 - own) * max(thin, bank));
        snow = max(own, level * max(thin, bank));
    } else {
        float cap = smoothstep(.48, .6, n.y) * step(-6.4, world.z) * (1 - own);
        color = mix(color, fresh, cap);
        snow = max(own, cap);
    }
    color *= 1 - mix(.2 * road, .16 * clamp(dot(sunColor, vec3(.33)) - 1, 0., 1.), snow);      // or noon would burn it out, and the road with it
#ifndef SUNLIT
    vec2 q = world.xz * vec2(.5, .9), wave = vec2(cos(q.x + 1.6 * sin(q.y)), cos(q.y * 1.7 + 1.3 * sin(q.x * 1.3)));
    n = normalize(n + snow * level * .22 * vec3(wave.x, 0, wave.y) * (1 - smoothstep(14., 30., world.z)));
#endif
    return snow;
}

// c: as on screen, in its light. sun: how much reaches it.
vec3 glittering(vec3 c, float snow, vec3 n, float sun) {
    float warm = sun * clamp(dot(n, toSun) * 1.3, 0., 1.);
    c *= mix(vec3(1), mix(vec3(.84, .94, 1.12), vec3(1.02, .99, .94), warm), snow);
#ifndef SUNLIT
    vec2 p = world.xz * vec2(9, 5) + world.y * vec2(0, 5), cell = floor(p);
    float own = hash(cell), far = length(p - cell - .5);
    float flash = smoothstep(.93, 1., sin(40 * own + 1.1 * (eye.x - world.x) + .7 * world.z));
    c += snow * step(.8, own) * flash * max(1 - 2.4 * far, 0.) * (.25 + .75 * warm) * (1 - smoothstep(6., 26., world.z)) * 1.2;
#endif
    return c;
}
