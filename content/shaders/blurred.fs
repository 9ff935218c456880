// Makes the picture smaller and keeps only what is out of focus: sharp things mustn't bleed into the blur behind them.
#include depths.glsl
in vec2 at;
out vec4 pixel;
uniform sampler2D sharp;
uniform vec2 focus;              // where the blur begins, and where it is full
uniform vec3 way;                // what a unit ahead of the camera counts: its slope to the right, its slope up, and in the middle

float blurAt(vec2 place) { return smoothstep(focus.x, focus.y, distanceAt(place) * dot(way, vec3(place * 2 - 1, 1))); }

void main() {
    vec2 texel = 1 / vec2(textureSize(sharp, 0));
    pixel = vec4(0);
    for (int x = -1; x < 2; x += 2)
        for (int y = -1; y < 2; y += 2) {
            vec2 place = at + texel * vec2(x, y);
            pixel += vec4(textureLod(sharp, place, 0).rgb, 1) * blurAt(place) / 4;
        }
}
