// Sun, ambient light of sky and ground, reflections, fog. Light is added in linear space (gamma 2: as good to the eye as 2.2 and
// far cheaper) and tone-mapped once.
uniform vec3 eye, toSun;
uniform vec3 toSubject;          // what the picture is about
uniform vec3 sunColor, skyColor, horizonColor, groundColor; // linear
uniform float fill;              // white light from the viewer, for what must be seen in the dark
uniform vec3 fogColor, glowColor; // as on screen: the sky's low colour, and what it becomes towards the sun
uniform vec3 toDisc;             // the sun in the sky
uniform vec2 fog;                // distance where it starts, distance to 63 %
uniform vec4 mist;               // height of its top, thickness, share, distance where it starts
uniform float lamps;             // how much lit windows shine by themselves
uniform float hazeShare;         // how much of the air lies before it: clouds stay white where towers turn blue
uniform float lift;              // least sunlight: pick-ups and clouds stay bright in shadow
#ifdef GENTLE
uniform float gentle;            // how light and full of colour all shade is, up to 1
float under = 0;                 // how closely something hangs over a place: less of the sky reaches it
#endif

uniform vec3 street;             // how far its lamps are apart, and where they and the shops are on the z axis; 0 without light
uniform float lampHeights[32];   // in turn

// What the nearest street lamp throws on a place. It reaches further across the road than along it, so that each has a pool of its own.
// The shops' windows light the pavement before them.
vec3 streetLight(vec3 world, vec3 n) {
    if (street.x == 0) return vec3(0);
    float lamp = floor(world.x / street.x);
    vec3 way = vec3((lamp + .5) * street.x, lampHeights[int(lamp) & 31], street.y) - world, far = way * vec3(1, .5, .5);
    float near = max(1 - dot(far, far) / 42, 0.);
    float shops = max(1 - .25 * abs(street.z - world.z), 0.) * clamp(.4 * way.y - 1, 0., 1.) * max(n.y, 0.);
    return vec3(1, .5, .14) * (8 * near * near * clamp(.3 + .12 * dot(n, way), 0., 1.) + 6 * shops);
}

vec3 reflected(vec3 d) {
    return d.y > 0 ? mix(horizonColor, skyColor, sqrt(d.y)) : mix(horizonColor, groundColor, min(-d.y * 5, 1));
}

float bend = 0;                  // how much a surface turns from one pixel to the next
float calm = 0;                  // how much a place is backdrop to what the picture is about

// What the air puts before a place: its colour, and the share that it covers.
vec4 airAt(vec3 world) {
    vec3 way = world - eye;
    float far = length(way), clear = exp(-max(far - fog.x, 0.) / fog.y);
    clear *= 1 - mist.z * clamp((mist.x - world.y) / mist.y, 0., 1.) * smoothstep(mist.w, 2 * mist.w, far);
    float glow = exp(9 * (dot(way, toDisc) / far - 1));
#if QUALITY == 2
    float behind = clamp((world.z - 1) / 11, 0., 1.);
    calm = hazeShare * behind * behind * exp(15 * (dot(way, toSubject) / far - 1));
    glow *= 1 - .4 * calm;
#endif
    return vec4(mix(fogColor, glowColor, glow), hazeShare * (1 - clear));
}

// From linear light to the screen.
vec3 shown(vec3 light, vec4 air) {
    vec3 c = sqrt(light * (1 + light * .12) / (1 + light * .52));   // shoulder: nothing clips to neon
#if QUALITY > 0 && !defined HEROIC
    const float vivid = 1.;                                         // land is calmer than toys
#else
    const float vivid = 1.1;
#endif
    c = mix(vec3(dot(c, vec3(.3, .59, .11))), c, vivid);
    vec3 s = min(c, 1);
#ifdef GENTLE
    float deep = .5 - .3 * gentle;
#else
    const float deep = .5;
#endif
    c = mix(c, s * s * (3 - 2 * s), deep * smoothstep(.05, .35, s) * (1 - smoothstep(.35, .8, s)));     // depth for the shade, but neither white nor black
#if QUALITY > 0 && !defined HEROIC      // the darkest of all is the vehicle: the shade of its land is a deep violet
    c += vec3(.05, .035, .13) * exp(-7 * dot(c, vec3(.3, .59, .11)));
#endif
#if QUALITY == 2 && !defined HEROIC     // A calm backdrop has less light and shade. Its colours stay clean: those of the distance would make them grey.
    const vec3 brightness = vec3(.3, .59, .11);
    float own = max(dot(c, brightness), .1), far = max(dot(fogColor, brightness), .01);
    c = mix(c, mix(c / own, fogColor / far, .2) * mix(own, min(far, .5), .4), .6 * calm);
#endif
    return mix(c, air.rgb, air.a);
}

#if QUALITY > 0
// Metal is what it mirrors, and the open sky is too even for that. So it also sees a long lamp above a dark horizon and a light floor, and even on
// a flat piece they have a place.
vec3 polished(vec3 world, vec3 d, vec3 base) {
    float up = d.y + .1 * d.x + .22 * sin(.4 * world.x + 2.3 * world.y + 1.7 * world.z);
    float lamp = smoothstep(-.02, .08, up) * (1 - smoothstep(.2, .7, up)) + .6 * smoothstep(.8, .9, up);
    return base * (.8 + 4.4 * lamp + 2 * smoothstep(-.1, -.5, up)) + 1.1 * lamp * lamp * (.2 + base);
}
#endif

#if QUALITY == 2
// What a toy's skin adds to its colour: rubber a soft edge and a dull shine, paint, glass and metal what they mirror. edge: 1 where one looks along it.
vec3 sheen(vec3 world, vec3 n, vec3 v, vec3 mirrored, float gloss, float ao, float sun, float edge, float metal) {
    float shine = max(dot(n, normalize(toSun + v)), 0.);
    shine *= shine; shine *= shine; shine *= shine;
    vec3 dull = (skyColor * edge * edge * .26 + sunColor * shine * .05 * sun) * ao;
    shine *= shine; shine *= shine; shine *= shine;

    float glass = clamp((gloss - .86) * 30, 0., 1.) * (1 - metal), paint = (1 - glass) * gloss;
    // A long lamp above, as in a toy shop's window: its lower edge is as hard as pixels allow, and so the eye sees lacquer.
    float up = reflect(-v, n).y, lamp = clamp((up - .255) / (.03 + bend) + .5, 0., 1.) * clamp((.42 - up) / (.08 + bend) + .5, 0., 1.) * (1 - glass);
    vec3 c = (mirrored * (.16 + .75 * edge * edge * edge) + lamp * (.22 + .6 * edge * edge)) * gloss * ao;
    // Two slanted stripes of sky stand still in the world, so they wander over the windows of whoever drives by.
    float place = fract((world.x - .6 * world.y + .5 * world.z) * .7);
    c += glass * ao * (skyColor * .6 + .12) * (clamp((.09 - abs(place - .3)) * 60, 0., 1.) + clamp((.03 - abs(place - .48)) * 60, 0., 1.));
    c += sunColor * (clamp((shine - .3) * 4, 0., 1.) * .55 + shine * .25) * paint * sun;
    return gloss < .16 ? dull : c;
}
#endif

#ifdef HEROIC
// Who must be found at once has lamps of its own: one before it, so that no face is in the shade, and one behind the sun's side, which draws a
// warm edge there. What is black turns blue-grey, and has a form.
vec3 rimLight(vec3 n, vec3 v, vec3 base) {
    float facing = max(dot(n, v), 0.), side = dot(n, normalize(toSun * vec3(1, 1, -.7)));
    float black = max(1 - 9 * dot(base, vec3(.3, .59, .11)), 0.);
    float rim = (1.4 + .6 * fill) * smoothstep(.35, .85, 1 - facing) * clamp(.1 + side, 0., 1.);
    return vec3(1, .84, .6) * rim * (.16 + 2 * base) + .2 * base * facing + vec3(.025, .032, .05) * (1 + 1.2 * fill) * black * (.7 + .5 * n.y);
}
#endif

// color: as on screen. surface: 1 for lamps, a free one, baked occlusion, gloss. shadow: 1 in full sun. air: what lies before it. tint: alpha below 1 makes a ghost.
vec4 lit(vec3 world, vec3 n, vec3 color, vec4 surface, vec4 tint, float shadow, vec4 air) {
    vec3 toEye = eye - world;
    bool ghost = tint.a < 1;
    float ao = surface.b, gloss = ghost ? 0. : surface.a, metal = smoothstep(.92, 1., gloss);      // what mirrors the sky would be white
    vec3 v = normalize(toEye), base = color * color * tint.rgb * tint.rgb;
    if (ghost) base = vec3(.3 + .5 * dot(base, vec3(.33)));

    float sun = clamp((dot(n, toSun) + .18) / 1.18, 0., 1.) * shadow;
    sun = max(sun, lift * (.55 + .45 * max(-n.z, 0.)));
    vec3 ambient = mix(groundColor, skyColor, n.y * .5 + .5) * ao;
#ifdef GENTLE
    // The open sky lights all shade, and what the sun lights up on the ground shines on whatever hangs above it.
    vec3 sky = min(.28, .17 / dot(skyColor, vec3(.3, .59, .11))) * skyColor, bounced = .5 * sunColor * groundColor * clamp(.3 - .7 * n.y, 0., 1.);
    ambient = (ambient + gentle * (sky + bounced) * (.3 + .7 * ao)) * (1 - .6 * under * max(n.y, 0.));
#endif
    float filled = fill * (.6 + .4 * max(dot(n, v), 0.)) * ao;
    vec3 lamplight = streetLight(world, n) * (1.1 - color);     // on snow it would burn out
    lamplight *= 1 - .7 * min(fill, 1.);                        // toys would flicker as they drive by
    lamplight *= .2 + .8 * min(shadow, 1.);                     // a vehicle's shadow stays one, and cool, wherever it falls
    vec3 c = base * (.88 * ambient + sunColor * sun * mix(1., ao, .4) + filled + lamplight);
    c *= mix(1., .82 + .3 * smoothstep(-.6, .9, n.y), min(3 * gloss, 1));       // lacquer shows its form: bright above, dark below

    float edge = 1 - max(dot(n, v), 0.), rim = edge * edge;
    rim *= rim;
    if (QUALITY != 1 && gloss > .02) {
        vec3 mirrored = reflected(reflect(-v, n));
        float warm = metal * clamp(2 * (base.r - base.b), 0., 1.);     // a blue sky would turn gold into olive
        mirrored = mix(mirrored, vec3(1.25 * dot(mirrored, vec3(.3, .4, .3))), warm);
#if QUALITY == 2
        c = c * (1 - metal * .75) + sheen(world, n, v, mirrored, gloss, ao, sun, edge, metal);
        if (metal > 0) c += mirrored * polished(world, reflect(-v, n), base) * 1.7 * gloss * ao * metal;
#else
        c = c * (1 - metal * .75) + mirrored * mix(.04 + .6 * rim, 1., metal) * gloss * ao * mix(vec3(1), base * 1.6, metal);
#endif
    } else {
        c += skyColor * rim * .18 * ao;
#if QUALITY == 1
        if (metal > 0) c = c * (1 - metal * .75) + polished(world, reflect(-v, n), base) * 1.7 * dot(skyColor, vec3(.3, .4, .3)) * ao * metal;
#endif
    }
    if (ghost) c = tint.rgb * tint.rgb * (1.3 * dot(c, vec3(.33)) + .1 + .9 * rim);        // in every light, it has its own colour

#ifdef GENTLE
    c += gentle * 1.2 * rim * min(3 * gloss, 1) * vec3(1, .84, .6) * (.1 + base) * clamp(.3 + n.y, 0., 1.);
#endif
#ifdef HEROIC
    c += rimLight(n, v, base);
#endif
    c = mix(c, base * 1.7, lamps * surface.r);
    return vec4(shown(c, air), ghost ? mix(1., tint.a, 1 - rim) : 1.);
}
