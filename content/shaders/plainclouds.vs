// A sea of clouds for machines without a graphics card.
#include pose.glsl
#include palette.glsl
#include light.glsl
#include clouds.glsl
out vec4 color;

void main() {
    vec3 world = posed(vec4(position, 1));
    vec4 air = airAt(world);
    color = vec4(mix(cloudColor(colorAt(vec2(place.x, .5)), 1 - place.y, fogColor), air.rgb, air.a), 1);
    gl_Position = toPicture * vec4(world, 1);
}
