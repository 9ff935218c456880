// Clouds in the sky. Where they are thin, it shows through. All of them is soft, so a pixel only takes the mean.
#include pose.glsl
#include palette.glsl
uniform vec3 eye, toDisc;
uniform vec3 sunColor, skyColor; // linear
#include sky.glsl
#include clouds.glsl
out vec4 color;

void main() {
    vec3 world = posed(vec4(position, 1)), behind = skyAt(world - eye);
    vec3 cloud = cloudColor(colorAt(vec2(place.x, .5)), 1 - place.y, behind);
    color = vec4(mix(behind, cloud, surface.a), 1);
    gl_Position = toPicture * vec4(world, 1);
}
