// Smooths what sixteen neighbours have seen in as many directions. Only those as far away as the place itself count, or shade would bleed over edges.
#include depths.glsl
in vec2 at;
out vec4 pixel;
uniform sampler2D hidden;

void main() {
    vec2 texel = 1 / vec2(textureSize(hidden, 0));
    float here = distanceAt(at), sum = 0, all = .0001;
    for (int x = 0; x < 4; x++)
        for (int y = 0; y < 4; y++) {
            vec2 place = at + texel * (vec2(x, y) - 1.5);
            float same = max(1 - 12 * abs(distanceAt(place) - here) / here, 0.);
            sum += same * textureLod(hidden, place, 0).r;
            all += same;
        }
    pixel = vec4(sum / all);
}
