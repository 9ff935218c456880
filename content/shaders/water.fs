// Rivers, lakes and the sea. Their vertices say how far the bank is: from -1 behind it to 3.
#define CALM
#include surface.glsl
#include sky.glsl
#include mirror.glsl
uniform float seconds;

const vec3 white = vec3(.93);    // of foam, in linear light

vec3 tone(float shade) {
    vec3 c = colorAt(vec2(uv.x, shade));
    return c * c;
}

// The sky, and what stands before it: long and soft, as waves draw everything out towards the viewer.
vec3 mirroredLight(vec3 r, vec2 bent) {
    vec3 sky = skyWithoutSun(r);
    if (mirrors > 0) {
        float reach = (world.z < 30 ? 40 : 150) - min(world.z, 110);       // to the bridge or the other bank, and from there to the skyline
        vec3 there = world + r * reach / max(r.z, .2) + vec3(bent, 0);
        sky = mix(sky, .5 * (mirroredAt(there) + mirroredAt(there + vec3(0, .12 * reach, 0))), .8);
    }
    return sky * sky;
}

// Turquoise over the sand of the bank, then ever deeper; and on it, in long level bands, the world upside down.
vec3 surfaceLight(float sun) {
    vec3 way = world - eye, v = normalize(way), r = vec3(v.x, -v.y, v.z);
    vec2 p = world.xz;
    float shore = data.b * 4 - 1, near = clamp(1.3 - length(way) / 60, 0., 1.);      // far away, waves would only flicker
    float swell = noise(p * vec2(.07, .36) + vec2(.05, .04) * seconds), wave = noise(p * vec2(.3, 1.7) + vec2(-.09, .1) * seconds);
    vec3 light = mix(groundColor, skyColor, .95) + sunColor * mix(.24, .72, sun);
    float deep = smoothstep(.1, 2.7, shore + .7 * (swell - .5)), glance = 1 + v.y, ripples = (wave - .5) * near;
    vec3 c = tone(mix(.16, .46, deep)) * light;
    // Turquoise tints what it mirrors: under a warm sky it would turn grey. Blue water shows it as it is.
    vec3 clear = mix(c / max(max(c.r, c.g), max(c.b, .01)), vec3(1), clamp(1.4 - 3 * c.g, .15, 1.));
    c = mix(c, mirroredLight(r, vec2(1.6, 3) * ripples) * clear, (.2 + .5 * glance * glance) * (.5 + .5 * deep));

    // Waves that lean towards the viewer show the low sky.
    float blur = .03 + .1 * (1 - near), crest = smoothstep(.64 - blur, .64 + blur, swell + .35 * ripples);
    c = mix(c, skyLow * skyLow * clear, .42 * crest * glance);

    // The sun's own path: broken by the waves, and narrow where it begins.
    float aside = r.x / r.z - toDisc.x / toDisc.z, path = .004 / (.004 + aside * aside);
    c += halo.rgb * halo.rgb * path * (.12 + .9 * smoothstep(.62, .72, wave) * near) * sun;

    // A line of foam along the bank, which breathes.
    float edge = shore + .3 * (wave - .5) + .06 * sin(seconds * 1.2 + p.y * .4), soft = fwidth(edge);
    return mix(c, white * light, .9 * (1 - smoothstep(.16 - soft, .16 + soft, edge)));
}

// Where it is cut off at the front of the ground: a line of light, shafts of it, and the deep.
vec3 frontLight(float sun) {
    float deep = (uv.y - .55) * 65, line = .1 + .05 * sin(world.x * 1.9 + seconds * 1.6) + .03 * sin(world.x * 4.3 - seconds * 2.3);
    float shafts = noise(vec2((world.x + deep * .45) * .62, seconds * .2)) * noise(vec2((world.x + deep * .3) * 1.7, 3 + seconds * .3));
    vec3 c = mix(tone(mix(.34, .93, 1 - exp(-deep * .3))), tone(.08), smoothstep(.22, .5, shafts) * .55 * exp(-deep * .34));
    float soft = fwidth(deep);
    c = mix(c, white, .45 * (1 - smoothstep(line - soft, line + soft, deep)));
    return c * (skyColor * .9 + sunColor * .62 * mix(.75, 1., sun));
}

void main() {
    float sun = sunlight(max(dot(normalize(normal), toSun), 0.));
    vec3 light = normal.z < -.5 ? frontLight(sun) : surfaceLight(sun);
    pixel = vec4(shown(light, QUALITY == 2 ? airAt(world) : air), 1);
}
