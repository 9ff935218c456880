// Lays the shade of corners over the picture. Only what lies as far away as the place itself counts, or it would bleed over edges.
#include depths.glsl
in vec2 at;
out vec4 pixel;
uniform sampler2D hidden;
uniform vec4 shade;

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
    pixel = vec4(shade.rgb, shade.a * sum / all);
}
