// Covers everything outside a circle. Places count in shorter screen sides, the radius to its fourth power.
uniform float _Radius, _CenterPosX, _CenterPosY;

vec4 colour()
{
    vec2 perPixel = abs(vec2(dFdx(cut.x), dFdy(cut.y)));
    vec2 place = vec2(cut.x - 0.5, 0.5 - cut.y) * (max(perPixel.x, perPixel.y) / perPixel) - vec2(_CenterPosX - 0.5, _CenterPosY - 0.5);
    float far = dot(place, place);
    return look(cut) * step(_Radius, far * far);
}
