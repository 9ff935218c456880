// The finished picture: what is in focus, and the blur behind it.
#include focus.glsl
in vec2 at;
out vec4 pixel;
uniform sampler2D sharp, soft;

void main() {
    vec4 blur = textureLod(soft, at, 0);
    vec3 own = textureLod(sharp, at, 0).rgb;
    pixel = vec4(blur.a < .004 ? own : mix(own, blur.rgb / blur.a, smoothstep(0., .5, blurAt(at))), 1);
}
