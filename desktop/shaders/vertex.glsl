#version 330
layout(location = 0) in vec3 cornerPlace;
layout(location = 1) in vec2 cornerCut;
layout(location = 2) in vec4 cornerTint;
uniform vec4 toClip[4];
out vec2 cut;
out vec4 tint;

void main()
{
    gl_Position = toClip[0] * cornerPlace.x + toClip[1] * cornerPlace.y + toClip[2] * cornerPlace.z + toClip[3];
    cut = cornerCut;
    tint = vec4(cornerTint.rgb * cornerTint.a, cornerTint.a);
}
