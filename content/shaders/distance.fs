// How far away everything is: half as bright after each 30 units, or in stripes of one unit.
#include depths.glsl
in vec2 at;
out vec4 pixel;
uniform int striped;

void main() {
    float ahead = distanceAt(at);
    float shade = striped == 1 ? fract(ahead) : exp2(-ahead / 30);
    pixel = vec4(vec3(shade), 1);
}
