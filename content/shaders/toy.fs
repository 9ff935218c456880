// The world's surfaces: palette colour, grain, soft shadow of the sun.
#include surface.glsl
uniform float grain;             // 0 toys, up to 1 terrain

void main() {
    vec3 n = normalize(normal), color = colorAt(uv);
    if (QUALITY == 2 && grain > 0) {
        vec2 q = .9 * (n.y > .5 ? world.xz : world.xy);
        color *= sqrt(1 + grain * (.34 * noise(q * .55) + .22 * noise(q * 2.3) + .14 * noise(q * 9.) - .35));
    }
    pixel = lit(world, n, color, finished(data, uv), tint, sunlight(max(dot(n, toSun), 0.)), QUALITY == 2 ? airAt(world) : air);
}
