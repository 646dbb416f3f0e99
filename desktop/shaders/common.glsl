// All colours are premultiplied by their alpha, those of the pictures too.
in vec2 cut;
in vec4 tint;
uniform sampler2D picture;
out vec4 result;

vec4 look(vec2 place) { return texture(picture, place); }

vec4 colour();

#ifdef SOFT_EDGES
uniform vec4 edges, soft;

void main()
{
    vec4 inside = clamp(vec4(gl_FragCoord.xy - edges.xy, edges.zw - gl_FragCoord.xy) / max(soft, 0.001), 0, 1);
    result = colour() * tint * (inside.x * inside.y * inside.z * inside.w);
}
#else
void main() { result = colour() * tint; }
#endif
