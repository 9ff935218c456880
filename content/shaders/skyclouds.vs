// Clouds in the sky. Where they are thin, it shows through. All of them is soft, so a pixel only takes the mean.
#include pose.glsl
#include palette.glsl
uniform vec3 eye, toDisc;
uniform vec3 sunColor, skyColor; // linear
#include sky.glsl
#include clouds.glsl
out vec4 color;

void main() {
    vec3 world = posed(vec4(position, 1)), way = world - eye, sky = skyWithoutSun(way);
    vec3 cloud = cloudColor(colorAt(vec2(place.x, .5)), 1 - place.y, sky);
    cloud = mix(cloud, withGlow(cloud, way), .5);       // the sun shines through those before it
    color = vec4(mix(withGlow(sky, way), cloud, surface.a), 1);
    gl_Position = toPicture * vec4(world, 1);
}
