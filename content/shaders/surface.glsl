// What a pixel of any surface knows, and how much sun reaches it.
#include palette.glsl
#include light.glsl
in vec3 world, normal;
in vec2 uv;
in vec4 data;
flat in vec4 tint;
in vec3 inLight;
in vec4 air;
out vec4 pixel;
uniform sampler2D sunMap;

float hash(vec2 p) {
    p = fract(p * vec2(.1031, .1030));
    p += dot(p, p.yx + 33.33);
    return fract((p.x + p.y) * p.x);
}

float noise(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3 - 2 * f);
    return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}

// How much of a place lies in the shade of what is close above it (x) and of what is high above it (y). A box filter with fractional
// edges: a soft border without steps or grain.
vec2 shade(float near, float stride) {
    const int n = QUALITY == 2 ? 4 : 2, first = 1 - n / 2;
    vec2 size = vec2(textureSize(sunMap, 0)) / stride, t = inLight.xy * size - .5, f = fract(t), dark = vec2(0);
    for (int x = 0; x < n; x++)
        for (int y = 0; y < n; y++) {
            vec2 w = vec2(x == 0 ? 1 - f.x : x == n - 1 ? f.x : 1, y == 0 ? 1 - f.y : y == n - 1 ? f.y : 1);
            float gap = 60 * (near - textureLod(sunMap, (floor(t) + vec2(x, y) + first + .5) / size, 0).r);      // 60: as deep as the map is
            float high = smoothstep(.8, 2., gap);
            dark += w.x * w.y * step(0., gap) * vec2(1 - high, high * (1 - .4 * smoothstep(2., 9., gap)));
        }
    return dark / float((n - 1) * (n - 1));
}

// The higher a thing is, the softer and paler its shadow: so a jump is seen to be one.
float sunlight(float slope) {
#ifdef SUNLIT
    return 1.;
#endif
    if (any(lessThan(inLight, vec3(0))) || any(greaterThan(inLight, vec3(1)))) return 1.;
    float near = inLight.z - .0008 - .0016 * (1 - slope);
#ifdef CALM
    vec2 dark = shade(near, 2);  // water shows shadows without edges
    return max(1 - dark.x - dark.y, 0.);
#elif QUALITY == 2
    return max(1 - shade(near, 1).x - shade(near, 5).y, 0.);
#else
    vec2 dark = shade(near, 1);  // only paler: to look twice costs a fifth of the whole picture where the processor draws it
    return max(1 - dark.x - dark.y, 0.);
#endif
}
