// Shows only what lies within a circle, whose edge is a line of light: middle, radius and the line's width, in pixels from the lower left.
uniform vec4 _Circle;

vec4 colour()
{
    float inside = _Circle.z - distance(gl_FragCoord.xy, _Circle.xy);
    float light = clamp(1 - inside / max(_Circle.w, 0.01), 0, 1);
    return mix(look(cut), vec4(1, 0.91, 0.64, 1), smoothstep(0.0, 0.6, light)) * clamp(inside, 0, 1);
}
