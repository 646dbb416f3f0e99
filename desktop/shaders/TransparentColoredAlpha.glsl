// Shows the picture where the mask is brighter than the cut-off: all at 0, nothing at 1.
uniform sampler2D _MaskTex;
uniform float _MaskScaleW, _MaskScaleH, _Invert, _Cutoff;
uniform vec4 _AddColor;

vec4 colour()
{
    vec4 mask = texture(_MaskTex, fract(cut * vec2(_MaskScaleW, _MaskScaleH)));
    float bright = mix(mask.r, 1 - mask.r, _Invert);
    const float edge = 0.05;
    float shown = smoothstep(_Cutoff * (1 + edge) - edge, _Cutoff * (1 + edge), bright);
    vec4 seen = look(cut);
    return vec4(seen.rgb + _AddColor.rgb * seen.a, seen.a) * shown;
}
