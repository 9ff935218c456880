// A thing as it is seen, only a little larger and behind itself: what shows of it is a line around the thing.
#include pose.glsl
uniform vec3 eye;
uniform vec2 line;               // how thick it is, to the right and up, as shares of half the picture
uniform float behind;            // as a share of the way to the thing

void main() {
    vec3 world = posed(vec4(position, 1));
    vec4 place = toPicture * vec4(world + (world - eye) * behind, 1), middle = toPicture * vec4(rowX.w, rowY.w, rowZ.w, 1);
    vec2 outwards = (place.xy / place.w - middle.xy / middle.w) / line;
    gl_Position = vec4(place.xy + outwards / max(length(outwards), 1.) * line * place.w, place.zw);
}
