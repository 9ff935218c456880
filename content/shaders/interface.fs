noperspective in vec2 place;
noperspective in vec4 tint;
out vec4 pixel;
uniform sampler2D texture0;

void main() {
    pixel = texture(texture0, place) * tint;
}
