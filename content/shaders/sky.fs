uniform vec3 toDisc;
#include sky.glsl
in vec3 ray;
out vec4 pixel;

void main() {
    float dither = fract(sin(dot(gl_FragCoord.xy, vec2(.0129, .0782))) * 43758.5) - .5; // against banding
    vec3 c = mix(skyAt(ray), vec3(1, .97, .86), smoothstep(.0273, .0241, acos(min(dot(normalize(ray), toDisc), 1.))));
    pixel = vec4(c + dither / 255, 1);
}
