// Sun, ambient light of sky and ground, reflections, fog. Light is added in linear space (gamma 2: as good to the eye as 2.2 and
// far cheaper) and tone-mapped once.
uniform vec3 eye, toSun;
uniform vec3 sunColor, skyColor, horizonColor, groundColor; // linear
uniform float fill;              // white light from the viewer, for what must be seen in the dark
uniform vec3 fogColor, glowColor; // as on screen: the sky's low colour, and what it becomes towards the sun
uniform vec3 toDisc;             // the sun in the sky
uniform vec2 fog;                // distance where it starts, distance to 63 %
uniform vec4 mist;               // height of its top, thickness, share, distance where it starts
uniform float lamps;             // how much lit windows shine by themselves
uniform float lift;              // least sunlight: pick-ups and clouds stay bright in shadow

vec3 reflected(vec3 d) {
    return d.y > 0 ? mix(horizonColor, skyColor, sqrt(d.y)) : mix(horizonColor, groundColor, min(-d.y * 5, 1));
}

// What the air puts before a place: its colour, and the share that it covers.
vec4 airAt(vec3 world) {
    vec3 way = world - eye;
    float far = length(way), clear = exp(-max(far - fog.x, 0.) / fog.y);
    clear *= 1 - mist.z * clamp((mist.x - world.y) / mist.y, 0., 1.) * smoothstep(mist.w, 2 * mist.w, far);
    return vec4(mix(fogColor, glowColor, exp(9 * (dot(way, toDisc) / far - 1))), 1 - clear);
}

// From linear light to the screen.
vec3 shown(vec3 light, vec4 air) {
    vec3 c = sqrt(light * (1 + light * .12) / (1 + light * .52));   // shoulder: nothing clips to neon
    c = mix(vec3(dot(c, vec3(.3, .59, .11))), c, 1.08);
    return mix(c, air.rgb, air.a);
}

// color: as on screen. surface: 1 for lamps, a free one, baked occlusion, gloss. shadow: 1 in full sun. air: what lies before it. tint: alpha below 1 makes a ghost.
vec4 lit(vec3 world, vec3 n, vec3 color, vec4 surface, vec4 tint, float shadow, vec4 air) {
    vec3 toEye = eye - world;
    float ao = surface.b, gloss = surface.a, metal = smoothstep(.92, 1., gloss);
    vec3 v = normalize(toEye), base = color * color * tint.rgb * tint.rgb;
    bool ghost = tint.a < 1;
    if (ghost) base = tint.rgb * (.45 + .55 * dot(base, vec3(.33)));

    float sun = clamp((dot(n, toSun) + .18) / 1.18, 0., 1.) * shadow;
    sun = max(sun, lift * (.55 + .45 * max(-n.z, 0.)));
    vec3 ambient = mix(groundColor, skyColor, n.y * .5 + .5) * ao;
    float filled = fill * (.6 + .4 * max(dot(n, v), 0.)) * ao;
    vec3 c = base * (ambient + sunColor * sun * mix(1., ao, .4) + filled);

    float rim = 1 - max(dot(n, v), 0.);
    rim *= rim;
    rim *= rim;
    if (QUALITY != 1 && gloss > .02) {
        vec3 mirrored = reflected(reflect(-v, n));
        float warm = metal * clamp(2 * (base.r - base.b), 0., 1.);     // a blue sky would turn gold into olive
        mirrored = mix(mirrored, vec3(1.25 * dot(mirrored, vec3(.3, .4, .3))), warm);
        c = c * (1 - metal * .75) + mirrored * mix(.04 + .6 * rim, 1., metal) * gloss * ao * mix(vec3(1), base * 1.6, metal);
#if QUALITY == 2
        float shine = pow(max(dot(n, normalize(toSun + v)), 0.), exp2(3 + gloss * 7));
        c += sunColor * shine * gloss * gloss * .9 * sun;
#endif
    } else {
        float shine = max(n.y * .77 - n.z * .64, 0.);     // metal needs something bright to mirror
        shine *= shine;
        c = c * (1 + metal * (1.7 * shine * shine - .45)) + skyColor * rim * .18 * ao;
    }
    if (ghost) c += tint.rgb * (.1 + .9 * rim);

    c = mix(c, base * 1.7, lamps * surface.r);
    return vec4(shown(c, air), ghost ? mix(1., tint.a, 1 - rim) : 1.);
}
