in vec3 at;
in vec4 color;
out vec4 pixel;

void main() { pixel = vec4(color.rgb, color.a * clamp((1 - dot(at.xy, at.xy)) * at.z, 0., 1.)); }
