// A sea of clouds, seen from above: shadows sink into it, and light comes through.
#include surface.glsl
uniform float seconds;

void main() {
    float sun = sunlight(max(dot(normalize(normal), toSun), 0.));
    vec2 p = world.xz * vec2(.5, .7) + vec2(.05, 0) * seconds;
    vec2 puffs = vec2(noise(p) + .5 * noise(p * 2.3 + 4), noise(p + 9) + .5 * noise(p * 2.3 + 13)) - .75;
    vec3 n = normalize(normalize(normal) + .75 * vec3(puffs.x, 0, puffs.y)), v = normalize(eye - world), c = colorAt(uv);
    float bright = clamp(dot(n, toSun) * .5 + .5, 0., 1.), rim = 1 - max(dot(n, v), 0.);
    float hollow = clamp(.55 + puffs.x + puffs.y, 0., 1.);      // where the cloud is thin, the sky's light is all there is
    vec3 light = c * c * (mix(groundColor, skyColor, .5 + .5 * n.y) * mix(.75, 1., hollow) + sunColor * mix(.62, 1., sun) * bright * bright * mix(.18, .62, hollow));
    pixel = vec4(shown(light + glowColor * glowColor * .25 * rim * rim, QUALITY == 2 ? airAt(world) : air), 1);
}
