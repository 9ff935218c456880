// The last touch: each pixel moves away from the colours around it. Within a surface it also moves away from those beside it, which is crisper;
// where a thing ends, it takes on those along the edge, or one would see steps.
in vec2 at;
out vec4 pixel;
uniform sampler2D image, around;
uniform float relief, edges;

void main() {
    vec2 size = vec2(textureSize(image, 0)), x = vec2(1 / size.x, 0), y = vec2(0, 1 / size.y);
    vec3 c = textureLod(image, at, 0).rgb;
    vec3 right = textureLod(image, at + x, 0).rgb, left = textureLod(image, at - x, 0).rgb;
    vec3 above = textureLod(image, at + y, 0).rgb, below = textureLod(image, at - y, 0).rgb;
    vec3 crisp = c + edges * (c - (right + left + above + below) / 4);

    vec2 slope = vec2(dot(right - left, vec3(.3, .59, .11)), dot(above - below, vec3(.3, .59, .11)));
    float steep = length(slope);
    vec2 along = vec2(-slope.y, slope.x) / (steep + .001) / size;
    vec3 smoothed = (c + textureLod(image, at + along, 0).rgb + textureLod(image, at - along, 0).rgb) / 3;

    vec3 wide = textureLod(around, at, 0).rgb, more = c - wide;
    more = 1.3 * min(more, 0) * min(3.5 * c, 1) + .6 * max(more, 0);        // shade must not drown, and light not burn out
    vec3 shown = mix(crisp, smoothed, smoothstep(.08, .3, steep)) + relief * more;

    // Bright places glow a little, and the light falls where a race shows the vehicle: the corners are cool and calm.
    shown += relief * .55 * wide * wide * (1 - c) * c;
    float away = length((at - vec2(.42, .52)) * vec2(1.15, 1));
    pixel = vec4(shown * mix(vec3(1 + .15 * relief), vec3(.3, .2, .55), relief * smoothstep(.2, .95, away)), 1);
}
