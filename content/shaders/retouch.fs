// The last touch: each pixel moves away from the colours around it, and a little from those beside it.
in vec2 at;
out vec4 pixel;
uniform sampler2D image, around;
uniform float relief, edges;

void main() {
    vec2 x = vec2(1. / textureSize(image, 0).x, 0), y = vec2(0, 1. / textureSize(image, 0).y);
    vec3 c = textureLod(image, at, 0).rgb;
    vec3 beside = (textureLod(image, at + x, 0).rgb + textureLod(image, at - x, 0).rgb + textureLod(image, at + y, 0).rgb + textureLod(image, at - y, 0).rgb) / 4;
    vec3 more = c - textureLod(around, at, 0).rgb;
    more = 1.3 * min(more, 0) * min(3.5 * c, 1) + .6 * max(more, 0);        // shade must not drown, and light not burn out
    pixel = vec4(c + relief * more + edges * (c - beside), 1);
}
