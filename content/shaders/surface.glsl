// What a pixel of any surface knows, and how much sun reaches it.
#include palette.glsl
#include light.glsl
in vec3 world, normal;
in vec2 uv;
in vec4 data;
flat in vec4 tint, paint;
in vec2 finish;
in float clouded;
in vec3 inLight;
in vec4 air;
out vec4 pixel;
uniform sampler2D sunMap;

// Smooth edges also ask for the colour of a place beside a triangle. Beyond an edge thinner than a pixel it would face anywhere, and sparkle: there, all
// of the edge faces the mean way.
vec3 facing() {
#if QUALITY == 2
    vec3 x = dFdx(normal), y = dFdy(normal), turn = dot(x, x) > dot(y, y) ? x : y;
    float much = dot(turn, turn);
    vec3 mean = normal - turn * (dot(normal, turn) / max(much, 1e-6));
    bend = sqrt(much);
    return normalize(mix(normal, mean, smoothstep(.03, .15, much / dot(mean, mean))));
#else
    return normalize(normal);
#endif
}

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

// How much of a place lies in the shade: the mean of a box of dots, whose edges are fractions, so a shadow has a soft border without steps or
// grain. What is high above a dot counts as a share: it grows with the gap (by x, from y), and then falls (from x, by y, to z).
float shade(float near, float stride, vec2 grows, vec3 falls) {
    const int n = QUALITY == 2 ? 3 : 2;
    vec2 size = vec2(textureSize(sunMap, 0)) / stride, t = inLight.xy * size - .5 * float(n - 3), first = floor(t), f = t - first;
    float dark = 0;
    for (int y = 0; y < n; y++) {
        float row = 0;
        for (int x = 0; x < n; x++) {
            float gap = 60 * (near - textureLod(sunMap, (first + vec2(x, y) - .5) / size, 0).r);      // 60: as deep as the map is
            row += (x == 0 ? 1 - f.x : x == n - 1 ? f.x : 1) * min(clamp(grows.x * gap + grows.y, 0., 1.), max(falls.x - falls.y * gap, falls.z));
        }
        dark += (y == 0 ? 1 - f.y : y == n - 1 ? f.y : 1) * row;
    }
    return dark / float((n - 1) * (n - 1));
}

#ifdef GENTLE
uniform mat4 toSunMap;
uniform float spread;            // how much wider the edge of a shadow gets from a unit below a thing to the next, as a share of the map

// A shadow as on a stage: sharp at the foot of a thing, and the softer the further it falls. First it looks how high above a place things are, then
// how much of the sun they hide. Each pixel looks in other directions, or one would see rings.
float stageShade(float near) {
    const float widest = 1.5;         // units
    const mat2 golden = mat2(-.73737, .67549, -.67549, -.73737);      // from one direction to the next
    const int looks = 12, rays = 20;
    vec3 way = cross(mat3(toSunMap) * dFdx(world), mat3(toSunMap) * dFdy(world));       // the place's own slope: what lies on it must not shade it
    vec2 slope = -way.xy / way.z;
    slope *= min(1, 2 / max(length(slope), .001));
    near -= length(slope) / float(textureSize(sunMap, 0).x);        // nor what a dot of the map covers of it
    float turn = .35 * fract(52.983 * fract(dot(gl_FragCoord.xy, vec2(.06711, .00584)))), gaps = 0, found = 0, dark = 0;
    vec2 look = vec2(cos(turn), sin(turn));
    for (int i = 0; i < looks; i++) {
        vec2 aside = spread * widest * (float(i) + .3) / float(looks) * look;
        look = golden * look;
        float gap = near + dot(slope, aside) - textureLod(sunMap, inLight.xy + aside, 0).r;
        if (gap > 0) { gaps += gap; found++; }
    }
    float above = 120 * gaps / max(found, 1), wide = spread * clamp(above, .1, widest);     // 120: twice as deep as the map is
    for (int i = 0; i < (found > 0 ? rays : 0); i++) {
        vec2 aside = wide * sqrt((float(i) + .5) / float(rays)) * look;
        look = golden * look;
        dark += step(textureLod(sunMap, inLight.xy + aside, 0).r, near + dot(slope, aside));
    }
    dark /= float(rays);
    under = dark * max(1 - above, 0);
    return dark;
}
#endif

// The higher a thing is, the softer and paler its shadow: so a jump is seen to be one.
float sunlight(float slope) {
#ifdef SUNLIT
    return 1.;
#endif
    if (any(lessThan(inLight, vec3(0))) || any(greaterThan(inLight, vec3(1)))) return 1.;
    float near = inLight.z - .0008 - .0016 * (1 - slope);
    const vec2 atOnce = vec2(1000, 0);
    const vec3 paler = vec3(1.1, .055, .6);
#ifdef CALM
    return 1 - shade(near, 6, atOnce, paler);        // water shows shadows without edges
#elif defined GENTLE
    return 1 - stageShade(near) * smoothstep(0., .25, slope);        // what turns away from the sun has its own soft shade
#elif QUALITY == 2
    return max(1 - shade(near, 1, atOnce, vec3(1.667, .833, 0)) - shade(near, 5, vec2(.833, -.667), paler), 0.);
#else
    return 1 - shade(near, 1, atOnce, paler);        // only paler: to look twice costs a fifth of the whole picture where the processor draws it
#endif
}
