#version 330
// All colours are premultiplied by their alpha, those of the pictures too.
in vec2 cut;
in vec4 tint;
uniform sampler2D picture;
uniform vec4 edges, soft;
out vec4 result;

// Pictures are cut larger than they are shown; the bias keeps them crisp.
vec4 look(vec2 place) { return texture(picture, place, -0.5); }

vec4 colour();

void main()
{
    vec4 inside = clamp(vec4(gl_FragCoord.xy - edges.xy, edges.zw - gl_FragCoord.xy) / max(soft, 0.001), 0, 1);
    result = colour() * tint * (inside.x * inside.y * inside.z * inside.w);
}
