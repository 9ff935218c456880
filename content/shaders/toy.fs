// The world's surfaces: palette colour, grain, soft shadow of the sun.
#include surface.glsl
#ifdef WET
#include wet.glsl
#elif defined SNOWY
#include snow.glsl
#endif
uniform float grain;             // -1 felt, 0 toys, up to 1 terrain

// Clouds throw large, soft shadows on the land behind the road, never on the road itself, and between them the sun is brighter.
float underClouds() {
#if QUALITY == 2
    vec2 q = world.xz * vec2(.045, .07);
    float cloud = sin(q.x + 1.9 * sin(q.y * .6)) + sin(q.y + 1.3 * sin(q.x * .7 + 2));
    float land = smoothstep(12., 22., world.z) * (1 - smoothstep(110., 190., world.z));      // far mountains stay clear
    return mix(1, mix(1.2, .35, smoothstep(-.2, .8, cloud)), land);
#else
    return 1.;
#endif
}

void main() {
    vec3 n = normalize(normal), color = colorAt(uv);
    vec4 skin = finished(data, uv);
#if QUALITY == 2 && !defined SNOWY      // snow is clean
    if (grain != 0) {
        vec2 q = grain < 0 ? data.rg * 11 : .9 * (n.y > .5 ? world.xz : world.xy);
        color *= sqrt(1 + abs(grain) * (.22 * noise(q * .55) + .2 * noise(q * 2.3) + .14 * noise(q * 9.) - .28));
    }
    if (grain < 0) {             // bright down along its edge
        color = mix(color, sqrt(color), .8 - .8 * max(dot(n, normalize(eye - world)), 0.));
        skin.a = 0;
    }
#endif
#ifdef SNOWY
    float snow = snowed(color, n);
#endif
    float sun = sunlight(max(dot(n, toSun), 0.)) * underClouds();
    vec4 before = QUALITY == 2 ? airAt(world) : air;
#ifdef SNOWY
    vec4 white = vec4(snowInLight(n, sun, before), 1);
    pixel = white;
    if (snow < 1) pixel = mix(lit(world, n, color, skin, tint, sun, before), white, snow);       // most of the picture is nothing but snow
#else
    pixel = lit(world, n, color, skin, tint, sun, before);
#endif
#ifdef WET
    pixel.rgb = soaked(pixel.rgb, color, n);
#endif
}
