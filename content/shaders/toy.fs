// The world's surfaces: palette colour, grain, soft shadow of the sun.
#include surface.glsl
#ifdef WET
#include wet.glsl
#elif defined SNOWY
#include snow.glsl
#endif
uniform float grain;             // -1 felt, 0 toys, up to 1 terrain

void main() {
    vec3 n = facing(), color = colorAt(uv, paint);
    vec4 skin = vec4(finish.x, 0, clamp(data.b, 0., 1.), finish.y);
#if QUALITY == 2 && !defined SNOWY      // snow is clean
    if (grain != 0) {
        vec2 q = grain < 0 ? data.rg * 11 : .9 * (n.y > .5 ? world.xz : world.xy);
        float coarse = noise(q * .55);
        color *= sqrt(1 + abs(grain) * (.14 * coarse + .12 * noise(q * 2.3) + .12 * noise(q * 9.) - .19));
        if (grain > 0 && world.z < -6 && n.y < .5) {        // in the front of the ground, soil lies in layers
            float layer = fract((world.y + .5 * coarse + .3 * sin(world.x * .35)) / 2.9);
            color *= 1 + vec3(.3, .24, .14) * grain * 1.4 * (smoothstep(0., .03, layer) - smoothstep(.36, .39, layer));
        }
    }
    if (grain < 0) {             // bright down along its edge
        color = mix(color, sqrt(color), .8 - .8 * max(dot(n, normalize(eye - world)), 0.));
        skin.a = 0;
    }
#endif
#ifdef SNOWY
    float snow = snowed(color, n);
#endif
    float sun = sunlight(max(dot(n, toSun), 0.));
#ifndef HEROIC
    sun *= clouded;
#endif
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
