// Clouds in the sky. Their models know what lies in the light, and each hour has colours of its own for that: a warm side, and one that has taken on the
// blue of the sky. Where they are thin, the sky shows through. All of it is soft, so a pixel only takes the mean.
#include pose.glsl
#include palette.glsl
#include sky.glsl
uniform vec3 eye;
uniform vec3 sunColor, skyColor; // linear
out vec4 color;

vec3 hueOf(vec3 light) { return sqrt(light / max(light.r, max(light.g, light.b))); }

void main() {
    vec3 world = posed(vec4(position, 1)), behind = skyAt(world - eye), own = colorAt(vec2(place.x, .5));
    vec3 sunny = min(mix(own, vec3(1), .35 * own.r) * mix(vec3(1), hueOf(sunColor), .4), vec3(.99, .97, .94));
    vec3 shaded = mix(own * vec3(.74, .7, .86) * mix(vec3(1), hueOf(skyColor), .3), behind, .25);
    float light = 1 - place.y;
    vec3 c = mix(shaded, sunny, light * light * (3 - 2 * light));
    color = vec4(mix(behind, c, surface.a), 1);
    gl_Position = toPicture * vec4(world, 1);
}
