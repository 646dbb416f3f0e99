// Keeps the brightness and gives everything one colour, told as two chroma values.
uniform float _Cb, _Cr;

vec4 colour()
{
    vec4 seen = look(cut);
    float bright = dot(seen.rgb, vec3(0.299, 0.587, 0.114));
    vec3 tone = vec3(1.402 * _Cr, -0.344 * _Cb - 0.714 * _Cr, 1.772 * _Cb) * seen.a;
    return vec4(clamp(bright + tone, 0, seen.a), seen.a);
}
