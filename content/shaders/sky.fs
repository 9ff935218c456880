uniform vec3 toDisc;
uniform float mist;              // how thick the air is
#include sky.glsl
in vec3 ray;
out vec4 pixel;

// Faint broad beams around the sun.
vec3 withBeams(vec3 c) {
    vec2 way = normalize(ray).xy - toDisc.xy;
    float far = max(dot(way, way), 1e-6), reach = max(1 - far * 8, 0.);
    if (reach == 0 || halo.w > .5) return c;
    way *= inversesqrt(far);
    float beams = max(sin(9 * way.x + 2) * sin(8 * way.y + 1), 0.);
    return mix(c, mix(halo.rgb, vec3(1), .4), .8 * mist * beams * reach * reach * min(far * 120, 1.));
}

void main() {
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(.0671, .00584)))) - .5; // against banding
    pixel = vec4(withDisc(withBeams(skyAt(ray)), ray) + dither / 255, 1);
}
