// Lays the blur over what is out of focus. The depth test keeps it off all that lies before the focus, to the edge of each sample.
in vec2 at;
out vec4 pixel;
uniform sampler2D soft;
uniform float share;             // of the blur that is laid on

void main() {
    vec4 blur = textureLod(soft, at, 0);
    pixel = vec4(blur.rgb / max(blur.a, .004), share * smoothstep(0., .5, blur.a));
}
