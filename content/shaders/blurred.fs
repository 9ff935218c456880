// Makes the picture smaller and keeps only what is out of focus: sharp things mustn't bleed into the blur behind them.
#include depths.glsl
in vec2 at;
out vec4 pixel;
uniform sampler2D sharp;
uniform vec3 focus;              // where the blur begins, where it is full, and how much of it is everywhere

float blurAt(vec2 place) { return max(focus.z, smoothstep(focus.x, focus.y, distanceAt(place))); }

void main() {
    vec2 dot = 1 / vec2(textureSize(sharp, 0));
    pixel = vec4(0);
    for (int x = -1; x < 2; x += 2)
        for (int y = -1; y < 2; y += 2) {
            vec2 place = at + dot * vec2(x, y);
            pixel += vec4(textureLod(sharp, place, 0).rgb, 1) * blurAt(place) / 4;
        }
}
