// The houses beside a city's streets, and what runs between them. As with towers, their models say where rooms are, and the windows are drawn here.
// No shadow reaches them, and each row has more air before it than the last: so the road is what one looks at, and a street is its backdrop.
#define SUNLIT
#include surface.glsl
#ifdef SNOWY
#include snow.glsl
#endif
uniform vec3 skyTop, skyLow;     // as on screen

const vec2 room = vec2(1.5, 2.);                        // see ROOM and STOREY in studio/models/streets.py
const float ROOF = 46, ACCENT = 47;                     // the columns of house3 and house4 in content/models/palette.json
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

vec3 paletteAt(float column) { return textureLod(palette, vec2((column + .5) / 64, .45), 0).rgb; }

// The share of a pixel that lies inside. far: from the edge. wide: a pixel.
float inside(float far, float wide) { return clamp(.5 - far / wide, 0., 1.); }

// The air before the first row, before the second, and before all behind it. In a high jump one looks down on the houses, and they are clear.
float airBefore(vec3 place) {
    float down = (eye.y - place.y) / (place.z - eye.z);
    return (mix(.16, .13, panes) + .16 * smoothstep(20., 34., place.z) + .14 * smoothstep(40., 66., place.z)) * (1 - .6 * smoothstep(.04, .3, down));
}

void main() {
    vec3 n = normalize(normal), color = colorAt(uv);
    float code = data.a * 255 - 5, dark = max(panes, lamps), shine = 0, glow = 0;        // see FIRST in studio/models/downtown.py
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

        // What a house has is the same on all of a storey: shutters, awnings, balconies or tubs with flowers.
        float house = floor(uv.x * 64) + 5 * style, kind = fract(.382 * number.y + .27 * house);
        vec3 wall = color, accent = paletteAt(ACCENT), roof = paletteAt(ROOF);
        float course = inside(.92 - at.y, wide), shadow = inside(.82 - at.y, wide);
        color = mix(mix(color, color * vec3(.8, .78, .86), shadow), mix(wall, cream, .5), course);
        color = mix(color, color * vec3(.74, .72, .82), under * .6);
        if (style == 0 || style == 1) {
            float leaf = inside(max(abs(abs(at.x) - size.x - .2) - .1, abs(at.y + .02) - size.y), wide);
            color = mix(color, roof * (.92 + .1 * step(0, at.y)), leaf);
        }
        color = mix(color, mix(wall, cream, .7), max(frame, sill));

        // By day a pane mirrors the sky, and is darker at the top, under its frame. Curtains hang at its sides.
        float side = floor(n.x * 3 + .5) * 7 + floor(uv.x * 64), seed = hash(vec2(floor(number.x / 2) * 3.7 + side, number.y * 6.3 + 2 * side));
        vec3 glass = mix(skyTop, mix(skyLow, skyTop, .5), clamp(.5 - at.y, 0., 1.)) * (.62 + .1 * step(.12, fract(.55 * at.x + .4 * at.y + .3)));
        glass = mix(glass, wall * vec3(.5, .52, .7), .35);
        float drape = size.x * (.5 + .3 * smoothstep(.2, -size.y, at.y)), curtain = inside(drape - abs(at.x), wide) * step(.35, fract(seed * 17));
        glass = mix(glass, mix(cream, accent, .25) * .92, .8 * curtain);
        color = mix(color, glass, pane * (1 - .8 * bar));

        // At night a family has two windows side by side with a light of its own.
        float isHome = step(seed, .56);
        float hue = fract(seed * 91);
        light = hue < .45 ? amber : hue < .8 ? textureLod(palette, vec2((lampColumns.z + .5) / 64, .5), 0).rgb : hue < .92 ? vec3(1, .5, .42) : vec3(.98, .86, .6);
        light *= (.85 + .25 * smoothstep(.6, -.6, at.y)) * (1 - .25 * curtain);
        shine = pane * (1 - .7 * bar) * isHome * dark * (.75 + .25 * hash(vec2(seed * 57, 9)));
        float halo = clamp(1 - edge / (.75 - size.x), 0., 1.);
        glow = (1 - pane) * halo * halo * isHome * dark;

        // What stands before a window.
        float before = 0;
        vec3 thing = accent;
        if (style == 4 || style == 2 && kind > .7) {
            float rail = at.y + size.y - .42;
            before = inside(max(abs(at.x) - size.x - .06, max(rail, -at.y - size.y - .06)), wide);
            thing = mix(accent, cream, inside(-.09 - rail, wide));
        } else if (kind < .36 && style != 3) {
            float down = size.y + .2 - at.y, hem = .46 + .04 * cos(at.x * 25.1);
            before = inside(max(abs(at.x) - size.x - .02 - .22 * down, max(-down, down - hem)), wide);
            thing = mix(accent, cream, step(.5, fract(at.x * 4 + .25))) * (1.06 - .3 * down);
        }
#ifndef SNOWY
        else if (kind > .72 && style != 3) {
            // A tub with a bush. Its blossoms are seen from near by only.
            vec2 q = vec2(abs(at.x), at.y + size.y);
            float tub = max(q.x - size.x - .1, abs(q.y + .07) - .12);
            float bush = min(length(q - vec2(0, .1)) - .2, length(q - vec2(size.x * .62, .08)) - .2);
            float blossom = min(length(q - vec2(size.x * .3, .16)), length(q - vec2(size.x * .86, .12))) - .085;
            float green = inside(bush, wide);
            before = max(inside(tub, wide), green);
            thing = mix(mix(vec3(.36, .62, .3), vec3(1, .5, .5), inside(blossom, wide) * smoothstep(.06, .035, wide)), roof, inside(tub, wide));
        }
#endif
        color = mix(color, thing, before);
        float far = smoothstep(24., 60., world.z);
        color = mix(color, wall, .45 + .25 * far);        // a house is one calm shape first, and a street behind it even more
        shine *= 1 - .45 * far;
        shine *= 1 - before;
    } else if (code > -4) shine = lamps;

    // One side of a house lies in the light and one in a cool shade; its front is between them.
    color *= mix(vec3(1.22, 1.16, 1.04), vec3(.68, .68, .84), smoothstep(-.9, .8, n.x));
    vec4 air = airAt(world);
    air.rgb = mix(air.rgb, fogColor, .7 * dark);         // after dark, light in the haze would turn walls brown
    air.a = 1 - (1 - air.a) * (1 - airBefore(world) * (1 - .7 * calm));
    vec4 surface = vec4(0, 0, isWall ? 1. : data.b, 0);
#ifdef SNOWY
    // Roofs stand out from a white sky and white hills: what leans is blue, and below it runs the dark line of the eaves.
    float leans = (1 - smoothstep(.8, .98, n.y)) * (n.x > .2 ? 1. : .55);
    if (!isWall && code < -3) color *= 1 - .35 * step(n.y, .3);
    float snow = snowed(color, n);
    vec3 white = snowInLight(n, 1., vec4(0)) * mix(vec3(1), vec3(.56, .72, .96), leans);
    vec3 c = mix(lit(world, n, color, surface, tint, 1., vec4(0)).rgb, white, snow);
#else
    vec3 c = lit(world, n, color, surface, tint, 1., vec4(0)).rgb;
#endif
    c += (color + .15) * amber * (glow * .7 + (isWall ? .13 : .03) * dark);     // lit windows and lamps warm the wall
    c = mix(c, air.rgb, air.a);
    pixel = vec4(mix(c, light, shine * (1 - .6 * air.a)), 1);
}
