// A thing as it is seen, only a little larger and behind itself: what shows of it is a line around the thing.
#include pose.glsl
uniform vec3 eye;
uniform vec3 middle, reach;      // of the model: it grows away from its middle, like an egg that is as long, high and wide
uniform vec2 line;               // how thick it is, to the right and up, as shares of half the picture
uniform float behind;            // as a share of the way to the thing

void main() {
    vec3 world = posed(vec4(position, 1)), outside = world + posed(vec4((position - middle) / (reach * reach), 0)) * .01;
    vec4 place = toPicture * vec4(world + (world - eye) * behind, 1), inner = toPicture * vec4(world, 1), outer = toPicture * vec4(outside, 1);
    vec2 outwards = (outer.xy / outer.w - inner.xy / inner.w) / line;
    gl_Position = vec4(place.xy + outwards / max(length(outwards), 1e-6) * line * place.w, place.zw);
}
