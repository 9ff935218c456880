// How far away everything is: in shades over the whole way, or in stripes of one unit.
#include depths.glsl
in vec2 at;
out vec4 pixel;
uniform int striped;

void main() {
    float ahead = distanceAt(at);
    float shade = striped == 1 ? fract(ahead) : 1 - log(ahead / lens.x) / log(lens.y / lens.x);
    pixel = vec4(vec3(shade), 1);
}
