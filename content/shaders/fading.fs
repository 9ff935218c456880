// Puffs that fade where they come near something solid, instead of being cut off by it.
#include depths.glsl
#include soft.glsl
in float ahead;
out vec4 pixel;
const float depth = .4;          // of a puff

void main() {
    float room = distanceAt(gl_FragCoord.xy / vec2(textureSize(depths, 0))) - ahead;
    pixel = softly() * smoothstep(0., depth, room);
}
