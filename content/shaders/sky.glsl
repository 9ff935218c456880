// What includes it brings toDisc, the place of the sun.
uniform vec3 skyTop, skyMiddle, skyLow;
uniform vec2 band;               // height over distance where the top colour begins to take over, and how much further it has

vec3 skyWithoutSun(vec3 ray) {
    float height = ray.y / length(ray.xz), up = pow(clamp((height - band.x) / band.y, 0., 1.), .85);
    return mix(skyLow, skyTop, up) + (skyMiddle - .5 * (skyLow + skyTop)) * 4 * up * (1 - up);
}

vec3 withGlow(vec3 c, vec3 ray) {
    float far = acos(min(dot(normalize(ray), toDisc), 1.)) * 1.54;
    return mix(c, vec3(1, .97, .86), min(.5 * exp(-far * 5.) + .5 * exp(-far * 14.), 1.));
}

vec3 skyAt(vec3 ray) { return withGlow(skyWithoutSun(ray), ray); }
