// Where a road climbs, it cuts through other layers of rock: pale and rosy ones cross it, as level as those of the mountains.
uniform float strata;            // how strong they are, 0 without any

vec3 layered(vec3 color, vec3 world, vec3 n) {
    if (strata == 0) return color;
    float steep = strata * step(.5, n.y) * smoothstep(.16, .3, abs(n.x));
    float layer = fract((world.y + .07 * sin(world.z * 1.1 + world.x * .3)) / 4.4);
    float pale = smoothstep(0., .015, layer) - smoothstep(.3, .315, layer) + smoothstep(.8, .815, layer) - smoothstep(.87, .885, layer);
    float rosy = smoothstep(.3, .315, layer) - smoothstep(.52, .535, layer);
    return color * (1 + steep * (pale * vec3(.24, .27, .24) - rosy * vec3(.06, .21, .17)));
}
