// A vertex of a model. Each copy of the model brings the three rows of its pose and a tint.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 direction;
layout(location = 2) in vec2 place;         // in the palette
layout(location = 3) in vec4 surface;       // two free ones, baked occlusion, gloss
layout(location = 4) in vec4 rowX;
layout(location = 5) in vec4 rowY;
layout(location = 6) in vec4 rowZ;
layout(location = 7) in vec4 copyTint;
uniform mat4 toPicture;

vec3 posed(vec4 v) { return vec3(dot(rowX, v), dot(rowY, v), dot(rowZ, v)); }
