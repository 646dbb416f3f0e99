// Lays a cell of an atlas over the picture. Cells and places count from the lower left.
uniform sampler2D _DecalTex;
uniform vec4 _DecalCell, _DecalPos;
uniform float _NormalAtlas;

// Where it is given, a grey tint doesn't darken: it leads towards this colour, as far as its alpha says.
uniform vec4 _Dusk;

vec4 colour()
{
    vec4 seen = look(cut);
    if (_NormalAtlas < 0.5)
    {
        vec2 fromCentre = (vec2(cut.x, 1 - cut.y) - 0.5) * vec2(textureSize(picture, 0));
        vec2 inCell = (fromCentre - _DecalPos.xy) / max(_DecalPos.zw, 0.5) * 0.5 + 0.5;
        vec2 place = _DecalCell.xy + inCell * _DecalCell.zw;
        vec4 decal = textureLod(_DecalTex, vec2(place.x, 1 - place.y), 0);
        if (inCell == clamp(inCell, 0, 1)) seen = decal + seen * (1 - decal.a);
    }
    if (_Dusk.a > 0 && tint.a > 0)
    {
        vec3 grey = tint.rgb / tint.a;
        seen.rgb = mix(seen.rgb, _Dusk.rgb * seen.a, clamp(2 - 2 * grey.g, 0, 1) * _Dusk.a) / max(grey, 0.01);
    }
    return seen;
}
