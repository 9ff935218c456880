// The world's surfaces: palette colour, grain, soft shadow of the sun.
#include surface.glsl
uniform float grain;             // -1 felt, 0 toys, up to 1 terrain

void main() {
    vec3 n = normalize(normal), color = colorAt(uv);
    vec4 skin = finished(data, uv);
#if QUALITY == 2
    if (grain != 0) {
        vec2 q = grain < 0 ? data.rg * 11 : .9 * (n.y > .5 ? world.xz : world.xy);
        color *= sqrt(1 + abs(grain) * (.22 * noise(q * .55) + .2 * noise(q * 2.3) + .14 * noise(q * 9.) - .28));
    }
    if (grain < 0) {             // bright down along its edge
        color = mix(color, sqrt(color), .8 - .8 * max(dot(n, normalize(eye - world)), 0.));
        skin.a = 0;
    }
#endif
    pixel = lit(world, n, color, skin, tint, sunlight(max(dot(n, toSun), 0.)), QUALITY == 2 ? airAt(world) : air);
}
