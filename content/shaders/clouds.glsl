// Clouds know what of them lies in the light. Each hour has colours of its own for that: a warm side, and one that has taken on the blue of the sky.
vec3 hueOf(vec3 light) { return sqrt(light / max(light.r, max(light.g, light.b))); }

// What lies in the light is never darker than the sky behind it, or it would look like a boulder, and never white as snow is.
vec3 cloudColor(vec3 own, float light, vec3 behind) {
    vec3 sunny = max(mix(own, vec3(1), .45 * own.r) * mix(vec3(1), hueOf(sunColor), .4), mix(behind, vec3(1), .25));
    sunny = min(sunny, vec3(.99, .97, .94));
    vec3 shaded = mix(own * vec3(.74, .7, .86) * mix(vec3(1), hueOf(skyColor), .3), behind, .25);
    return mix(shaded, sunny, light * light * (3 - 2 * light));
}
