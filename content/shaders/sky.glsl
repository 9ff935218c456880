// What includes it brings toDisc, the place of the sun.
uniform vec3 skyTop, skyMiddle, skyLow;
uniform vec2 band;               // height over distance where the top colour begins to take over, and how much further it has

vec3 skyAt(vec3 ray) {
    vec3 way = normalize(ray);
    float height = way.y / length(way.xz), far = acos(min(dot(way, toDisc), 1.)) * 1.54;
    float up = pow(clamp((height - band.x) / band.y, 0., 1.), .85);
    vec3 c = mix(skyLow, skyTop, up) + (skyMiddle - .5 * (skyLow + skyTop)) * 4 * up * (1 - up);
    return mix(c, vec3(1, .97, .86), min(.5 * exp(-far * 5.) + .5 * exp(-far * 14.), 1.));
}
