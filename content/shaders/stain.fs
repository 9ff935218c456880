// Old paint on the ground. It is lit like the ground itself, so a shadow that falls on both is one.
#include surface.glsl
uniform sampler2D stain;
uniform float rain;

void main() {
    vec4 own = texture(stain, uv);
    vec3 n = normalize(cross(dFdx(world), dFdy(world)));
    if (n.y < 0) n = -n;
    float sun = sunlight(max(dot(n, toSun), 0.));
    pixel = vec4(lit(world, n, own.rgb, vec4(0, 0, 1, 0), vec4(1), sun, airAt(world)).rgb * (1 - .25 * rain), own.a);
}
