// The houses beside a city's streets, and what runs between them. As with towers, their models say where rooms are, and the windows are drawn here.
// No shadow reaches them, and each row has more air before it than the last: so the road is what one looks at, and a street is its backdrop.
#define SUNLIT
#include surface.glsl
#ifdef SNOWY
#include snow.glsl
#endif
uniform vec3 skyTop, skyLow;     // as on screen

const vec2 room = vec2(1.5, 2.);                        // see ROOM and STOREY in studio/models/streets.py
const vec3 cream = vec3(1, .95, .84), amber = vec3(1, .58, .22);

// How far a place is from the edge of an opening whose upper corners are round; negative inside. size: half its width and height.
float opening(vec2 at, vec2 size, float bend) {
    vec2 q = abs(at) - size;
    if (at.y < 0) return max(q.x, q.y);
    q += bend;
    return length(max(q, 0)) + min(max(q.x, q.y), 0) - bend;
}

// Half of a window's width and height: a tall one, one with an arch, a wide one, a slim one, and one from floor to ceiling.
vec2 windowOf(int style) {
    return style == 0 ? vec2(.4, .62) : style == 1 ? vec2(.42, .66) : style == 2 ? vec2(.56, .46) : style == 3 ? vec2(.34, .62) : vec2(.66, .7);
}

// The share of a pixel that lies inside. far: from the edge. wide: a pixel.
float inside(float far, float wide) { return clamp(.5 - far / wide, 0., 1.); }

// The air before the first row, before the second, and before all behind it.
float airBefore(float depth) {
    return .08 + .34 * smoothstep(20., 34., depth) + .2 * smoothstep(40., 66., depth);
}

void main() {
    vec3 n = normalize(normal), color = colorAt(uv);
    float code = data.a * 255 - 5, dark = max(panes, lamps), shine = 0;        // see FIRST in studio/models/downtown.py
    bool isWall = code > -1;
    vec3 light = color;
    if (isWall) {
        int style = int(code / 50);
        vec2 place = vec2(data.b * 15, code - 50 * style), number = floor(place), at = (fract(place) - .5) * room;
        vec2 size = windowOf(style);
        float wide = max(fwidth(place.x) * room.x, fwidth(place.y) * room.y), edge = opening(at, size, style == 1 ? size.x : .04);
        float pane = inside(edge, wide), frame = inside(edge - .1, wide), bar = inside(min(abs(at.x), abs(at.y - .16)) - .03, wide);
        float sill = inside(opening(at + vec2(0, size.y + .12), vec2(size.x + .17, .06), 0.), wide);
        float under = inside(opening(at + vec2(-.04, size.y + .26), vec2(size.x + .15, .08), 0.), wide);      // the shade of the sill

        vec3 wall = color;
        color = mix(color, color * vec3(.74, .72, .82), under * .6);
        color = mix(color, mix(wall, cream, .55), max(frame, sill));
        // By day a pane mirrors the sky, and is darker at the top, under its frame.
        vec3 glass = mix(skyTop, mix(skyLow, skyTop, .5), clamp(.5 - at.y, 0., 1.)) * (.62 + .1 * step(.12, fract(.55 * at.x + .4 * at.y + .3)));
        glass = mix(glass, wall * vec3(.5, .52, .7), .35);
        color = mix(color, glass, pane * (1 - .8 * bar));
#ifndef SNOWY
        // Some have flowers on their sill.
        float plants = inside(opening(at + vec2(0, size.y + .02), vec2(size.x + .08, .17 + .04 * sin(at.x * 17)), 0.), wide);
        vec3 plant = mix(vec3(.42, .6, .3), vec3(.95, .5, .55), step(.3, sin(at.x * 21 + 1)) * step(-size.y, at.y));
        color = mix(color, plant, plants * step(.68, hash(number * 3 + uv.x * 640)));
#endif

        // At night a family has two windows side by side with a light of its own.
        float side = floor(n.x * 3 + .5) * 7 + floor(uv.x * 64), seed = hash(vec2(floor(number.x / 2) * 3.7 + side, number.y * 6.3 + 2 * side));
        float isHome = step(seed, .5);
        light = mix(textureLod(palette, vec2((lampColumns.z + .5) / 64, .5), 0).rgb, amber, .75 * hash(vec2(seed * 91, 3)));
        light *= .8 + .25 * smoothstep(.6, -.6, at.y);
        shine = pane * (1 - .7 * bar) * isHome * dark * (.7 + .3 * hash(vec2(seed * 57, 9)));
    } else if (code > -4) shine = lamps;

    // One side of a house lies in the light and one in a cool shade.
    color *= mix(vec3(1.05, 1.03, 1), vec3(.76, .78, .88), smoothstep(-.2, .6, n.x));
    vec4 air = airAt(world);
    air.rgb = mix(air.rgb, fogColor, .7 * dark);         // after dark, light in the haze would turn walls brown
    air.a = 1 - (1 - air.a) * (1 - airBefore(world.z));
    vec4 surface = vec4(0, 0, isWall ? 1. : data.b, 0);
#ifdef SNOWY
    float snow = snowed(color, n);
    vec3 c = mix(lit(world, n, color, surface, tint, 1., vec4(0)).rgb, snowInLight(n, 1., vec4(0)), snow);
#else
    vec3 c = lit(world, n, color, surface, tint, 1., vec4(0)).rgb;
#endif
    c = mix(c, air.rgb, air.a);
    pixel = vec4(mix(c, light, shine * (1 - .6 * air.a)), 1);
}
