// Puffs that fade where they come near something solid, instead of being cut off by it.
#include depths.glsl
#include soft.glsl
in float ahead;
out vec4 pixel;
const float depth = .4;          // of a puff

void main() {
    float room = distanceAt(gl_FragCoord.xy / vec2(textureSize(depths, 0))) - ahead;
    vec4 c = softly();
    pixel = vec4(c.rgb, c.a * smoothstep(0., depth, room));
}
