// Lays one colour over everything that shares the material.
uniform vec4 _Color;

vec4 colour() { return look(cut) * vec4(_Color.rgb * _Color.a, _Color.a); }
