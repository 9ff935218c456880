// The towers of a city before the sky. Their models say where rooms are, in storeys from the ground and in rooms from the outer edge; the windows are
// drawn here, as thousands of them would be too many triangles and would flicker. By day they mirror the sky, at night people are at home.
#define SUNLIT
#include surface.glsl
uniform vec3 skyTop, skyLow;     // as on screen

const vec3 cool = vec3(.74, .9, 1), amber = vec3(1, .6, .26);

// What the evening sun adds to the edge that it comes from, in a line of light and a soft gleam.
float gleam(vec3 n, float room) {
    vec3 way = world - eye;
    float aside = toDisc.x / toDisc.z - way.x / way.z, line = clamp(4.2 - room / fwidth(room), 0., 1.);
    return step(0., aside * n.x) * exp(-.3 * abs(aside)) * min(line + .3 * exp(-.4 * room), 1.);
}

// Half of a window's width and height, as shares of its room: single ones, between pillars, short ones, panes from edge to edge, and bands.
vec2 windowOf(int style) {
    return style == 0 ? vec2(.29, .31) : style == 1 ? vec2(.24, .44) : style == 2 ? vec2(.31, .26) : style == 3 ? vec2(.47, .42) : vec2(.5, .28);
}

void main() {
    vec3 n = normalize(normal), color = colorAt(uv);
    vec4 air = airAt(world);
    float code = data.a * 255 - 5, dark = max(panes, .5 * lamps), shine = 0, rim = 0;         // see FIRST in studio/models/downtown.py
    bool isWall = code > -1;
    vec3 c = lit(world, n, color, vec4(0, 0, isWall ? 1. : data.b, 0), tint, 1., vec4(0)).rgb, light = color;
    c *= mix(vec3(1.06, 1.04, 1), vec3(.72, .75, .85), smoothstep(-.35, .45, n.x));      // one side lies in the light, the other in a cool shade
    if (isWall) {
        int style = int(code / 50);
        vec2 place = vec2(data.b * 15, code - 50 * style), room = floor(place), at = abs(fract(place) - .5);
        vec2 inside = clamp((windowOf(style) - at) / fwidth(place) + .5, 0., 1.);
        float pane = inside.x * inside.y;

        // A pane shows the sky that is before it: the lower one near the ground, and soft clouds.
        float high = clamp((world.y - eye.y) / 45, 0., 1.), cloud = smoothstep(.5, .75, noise(world.xy * vec2(.05, .09) + n.x * 7));
        vec3 mirrored = mix(skyLow, skyTop, .35 + .5 * high) * mix(1.04, .66, smoothstep(-.5, .5, n.x)) + .16 * cloud;
        c = mix(c, style > 2 ? mix(mirrored, color, .3) : mix(mirrored, c, .5) * .78, pane * .84 * (1 - .6 * dark));

        // At night whoever works late has several rooms side by side, over two storeys, with a light of their own; all others are dark.
        float wall = floor(n.x * 61) + 9, firm = hash(floor(room / vec2(3, 2)) * vec2(5, 3) + wall), isThere = step(firm, .42) * step(hash(room + wall), .86);
        light = firm < .05 ? cool : mix(textureLod(palette, vec2((lampColumns.z + .5) / 64, .5), 0).rgb, amber, .8 * hash(vec2(firm * 83, wall)));
        shine = pane * isThere * (.6 + .4 * hash(vec2(firm * 47, 5))) * dark;
        rim = gleam(n, place.x);
    } else if (code > -4) shine = lamps;
    // The streets light the haze above them.
    air.rgb = mix(air.rgb, mix(glowColor, amber, .3), .45 * dark * exp(-.09 * max(world.y - mist.x - 8, 0.)));
    c = mix(mix(c, air.rgb, air.a), mix(skyLow, vec3(1, .97, .86), .65), rim * (1 - .3 * air.a));
    pixel = vec4(mix(c, light, shine * (1 - .5 * air.a)), 1);
}
