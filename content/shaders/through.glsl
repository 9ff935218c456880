// What shows through the ground, such as rooms in it. Needs pose.glsl and light.glsl.
uniform float through;           // how much nearer it counts as, as a share of the way to the viewer

// A room in the ground has no hole before it, so nothing would cover what is seen beyond its frame from the side. It turns with the viewer instead, and
// shows as much of its depth from everywhere. It lies almost flat in the ground, or it would be filled with the shade of its corners.
vec3 throughGround(vec3 world) {
    if (through == 0) return world;
    vec3 frame = vec3(rowX.w, rowY.w, rowZ.w), toFrame = frame - eye;
    float behind = world.z - frame.z;
    vec2 aside = toFrame.xy / toFrame.z;
    world.xy += max(behind, 0) * (aside - clamp(aside, vec2(.1, -.25), vec2(.4, -.05)));
    float front = frame.z - through * toFrame.z, nearer = (front + .1 * behind - world.z) / (eye.z - world.z);
    return mix(world, eye, nearer);
}
