// A band along the contour of a thing, a little behind it: what shows of it is a line around the thing.
#include pose.glsl
#include palette.glsl
uniform vec3 eye;
uniform float line;              // how thick it is, one unit ahead of the camera
uniform vec3 toSun;
uniform float night;             // 1 when lamps are lit
uniform float behind;            // as a share of the way to the thing
out vec3 ink;

void main() {
    vec3 world = posed(vec4(position, 1)), outwards = posed(vec4(direction, 0)) / length(rowY.xyz);
    float inner = -.5;               // it begins behind the thing, so that nothing shows between them
    world += outwards * mix(inner, 1, surface.b) * line * (toPicture * vec4(world, 1)).w;
    gl_Position = toPicture * vec4(world + (world - eye) * behind, 1);
    vec3 deep = colorAt(vec2(place.x, 1));
    ink = deep * (QUALITY == 0 ? deep : vec3(.6));
    // On the sun's side, dark parts have a line of light instead; white ones would lose theirs before snow. By day only black counts as dark: a red
    // vehicle would seem to have gaps in its line.
    vec2 fromDark = mix(vec2(.16, .3), vec2(.5, .8), night);
    float dark = 1 - smoothstep(fromDark.x, fromDark.y, dot(colorAt(place), vec3(.3, .59, .11)));
    ink = mix(ink, vec3(1, .9, .7), dark * smoothstep(.3, .7, dot(normalize(outwards), normalize(toSun * vec3(1, 1, 0)))));
}
