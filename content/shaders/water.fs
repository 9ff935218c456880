// Rivers, lakes and the sea. Their vertices say how far the bank is: from -1 behind it to 3.
#include surface.glsl
uniform float seconds;

const vec3 white = vec3(.93);    // of foam, in linear light

float swell(vec2 p) {
    return .62 * noise(p * vec2(.42, .95) + vec2(.07, .45) * seconds) + .38 * noise(p * vec2(1.15, 2.6) + vec2(-.2, .8) * seconds);
}

vec3 tone(float shade) {
    vec3 c = colorAt(vec2(uv.x, shade));
    return c * c;
}

// A line of foam along the bank, and a second one that comes and goes.
float foamAt(vec2 p, float shore) {
    float far = shore + .5 * (noise(p * vec2(1.1, .8) + vec2(.1, .5) * seconds) - .5) + .1 * sin(seconds * 1.2 + p.y * .4), soft = fwidth(far);
    float second = abs(far - .85 - .12 * sin(seconds * .8 + p.x * .3)) - .07, parts = smoothstep(.42, .5, noise(p * vec2(.5, .35) + 7));
    return max(1 - smoothstep(.22 - soft, .22 + soft, far), (1 - smoothstep(-soft, soft, second)) * parts * .75) * .92;
}

// Flat glances show the sky, and towards the sun its glitter.
vec3 withSky(vec3 c, vec3 n, vec3 v, float sun) {
    vec3 r = reflect(-v, n);
    r.y = abs(r.y);
    float glance = 1 - max(dot(n, v), 0.), share = min(.03 + .85 * glance * glance * glance * glance, .8);
    vec3 sky = reflected(r) + glowColor * glowColor * exp(14 * (dot(r, toDisc) - 1));
    float glitter = smoothstep(.978, .988, dot(normalize(r - vec3(n.x * 1.5, 0, 0)), toDisc));
    return mix(c, sky, share) + sunColor * .5 * glitter * sun;
}

vec3 surfaceLight(float sun) {
    vec3 way = eye - world, v = normalize(way);
    vec2 p = world.xz;
    float near = 1 / (1 + dot(way, way) * .0006), shore = data.b * 4 - 1, h = swell(p);         // far away ripples would only flicker
    vec2 slope = vec2(swell(p + vec2(.3, 0)) - h, swell(p + vec2(0, .2)) - h) * vec2(1.1, 1.5) * near;
    vec3 n = normalize(vec3(-slope.x, 1, -slope.y)), light = mix(groundColor, skyColor, .95) + sunColor * mix(.22, .8, sun);

    float crest = .5 * near * (1 - smoothstep(0., fwidth(h) + .012, abs(h - .5) - .012));
    vec3 c = mix(tone(mix(.26, .7, smoothstep(.1, 2.9, shore))), tone(.1), crest) * light;
    return mix(withSky(c, n, v, sun), white * light, foamAt(p, shore));
}

// Where it is cut off at the front of the ground: a line of light, shafts of it, and the deep.
vec3 frontLight(float sun) {
    float deep = (uv.y - .55) * 65, line = .1 + .05 * sin(world.x * 1.9 + seconds * 1.6) + .03 * sin(world.x * 4.3 - seconds * 2.3);
    float shafts = noise(vec2((world.x + deep * .45) * .62, seconds * .2)) * noise(vec2((world.x + deep * .3) * 1.7, 3 + seconds * .3));
    vec3 c = mix(tone(mix(.34, .93, 1 - exp(-deep * .3))), tone(.08), smoothstep(.22, .5, shafts) * .55 * exp(-deep * .34));
    float soft = fwidth(deep);
    c = mix(c, white, .85 * (1 - smoothstep(line - soft, line + soft, deep)));
    return c * (skyColor * .9 + sunColor * .62 * mix(.75, 1., sun));
}

void main() {
    float sun = sunlight(max(dot(normalize(normal), toSun), 0.));
    vec3 light = normal.z < -.5 ? frontLight(sun) : surfaceLight(sun);
    pixel = vec4(shown(light, QUALITY == 2 ? airAt(world) : air), 1);
}
