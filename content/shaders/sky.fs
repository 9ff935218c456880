uniform vec3 toDisc;
#include sky.glsl
in vec3 ray;
out vec4 pixel;

void main() {
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(.0671, .00584)))) - .5; // against banding
    pixel = vec4(withDisc(skyAt(ray), ray) + dither / 255, 1);
}
