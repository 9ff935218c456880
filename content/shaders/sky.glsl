// What includes it brings toDisc, the place of the sun.
uniform vec3 skyTop, skyMiddle, skyLow;
uniform vec2 band;               // height over distance where the top colour begins to take over, and how much further it has
uniform vec4 halo;               // the colour of the light around the sun, and 1 where it is the moon

vec3 skyWithoutSun(vec3 ray) {
    float up = clamp((ray.y * inversesqrt(dot(ray.xz, ray.xz)) - band.x) / band.y, 0., 1.);
    up *= 1.25 - .25 * up;
    return mix(skyLow, skyTop, up) + (skyMiddle - .5 * (skyLow + skyTop)) * 4 * up * (1 - up);
}

// Distances from the sun are half the square of an angle: that costs no more than a product. Below the sun its light reaches down to the land.
vec2 awayFromSun(vec3 ray) {
    vec3 way = normalize(ray);
    float far = max(1 - dot(way, toDisc), 0.), below = min(way.y - toDisc.y, 0.);
    return vec2(far, max(far - .4 * below * below, 0.));
}

// It brightens the sky more than it colours it: yellow over blue alone would be mud.
vec3 withGlow(vec3 c, vec3 ray) {
    vec2 far = awayFromSun(ray);
    float near = .0007 / (.0007 + far.x), wide = .022 / (.022 + far.y);
    vec3 light = mix(halo.rgb, vec3(1, .98, .9 + .1 * halo.w), near), bright = c + light * (1 - c);
    return mix(c, mix(bright, light, .35 + .4 * near), min((.7 - .45 * halo.w) * wide * wide + (.6 - .3 * halo.w) * near, 1.));
}

// The sun itself has no edge: its heart is white, and melts into its light. The moon has one, grey seas, and a fine ring far around it.
vec3 withDisc(vec3 c, vec3 ray) {
    float far = awayFromSun(ray).x;
    if (far > .002) return c;
    if (halo.w < .5) return mix(c, vec3(1, .995, .95), smoothstep(.00062, .00014, far));
    vec2 at = (normalize(ray) - toDisc).xy * 52;
    float seas = smoothstep(.5, .34, length(at - vec2(-.34, .2))) + smoothstep(.36, .22, length(at - vec2(.2, -.42)))
        + smoothstep(.2, .1, length(at - vec2(.3, .48)));
    c = mix(c, mix(vec3(.96, .98, 1), vec3(.84, .9, .98), seas), smoothstep(.00019, .00016, far));
    return c + .08 * halo.rgb * max(1 - abs(far - .0013) * 7000, 0.);
}

vec3 skyAt(vec3 ray) { return withGlow(skyWithoutSun(ray), ray); }
