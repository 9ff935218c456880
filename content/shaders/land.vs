// The plain shader for land whose colour changes with its height: layers of rock and the edge of the snow are finer than its
// triangles, so each pixel looks up its own colour. Light and fog still come from the corners.
#include pose.glsl
#include palette.glsl
#include light.glsl
out vec2 uv;
out vec3 gain, haze;             // what light makes of the colour, and what the fog adds

void main() {
    vec3 world = posed(vec4(position, 1)), normal = normalize(posed(vec4(direction, 0))), own = colorAt(place);
    vec4 air = airAt(world);
    haze = air.rgb * air.a;
    gain = (lit(world, normal, own, vec4(0, 0, surface.ba), copyTint, 1, air).rgb - haze) / max(own, vec3(.05));
    uv = place;
    gl_Position = toPicture * vec4(world, 1);
}
