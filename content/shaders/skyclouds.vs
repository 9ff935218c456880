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
    float far = awayFromSun(way).x, near = .01 / (.01 + far);
    cloud = mix(cloud, mix(halo.rgb, vec3(1, .98, .92), .5), near * (.5 + .45 * (1 - place.y)));    // gilded, most of all where light falls on them
    // Streaks of ice end before the sun, or they would cut it in two: there they lie behind the sky.
    bool isIce = surface.a < .52 && abs(place.y - .15) < .03;
    float cover = surface.a * (isIce ? smoothstep(.006, .014, far) : 1.);
    color = vec4(mix(withGlow(sky, way), cloud, cover), 1);
    gl_Position = toPicture * vec4(world, 1);
    if (isIce && far < .006) gl_Position.z = gl_Position.w;
}
