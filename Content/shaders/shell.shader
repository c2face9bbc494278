// A skin of light over a copy of a hull: rage, frost, repair. Brightest at the rim, with bands that run from nose to tail.
name Scene/Shell
queue 2900
blend premultiplied
depth test
property _Color 1 1 1 1
property _Swell 0.03
property _Bands 0.5
property _Speed 1
property _Cover 0
property _Fill 0.18

varying vec3 v_Normal;
varying vec3 v_ToEye;
varying float v_Along;

#vertex
uniform float _Swell;

void main()
{
    vec4 world = e_World * vec4(a_Position + a_Normal * _Swell, 1.0);
    v_Normal = mat3(e_World) * a_Normal;
    v_ToEye = e_Camera - world.xyz;
    v_Along = a_Position.z;
    gl_Position = e_ViewProjection * world;
}

#fragment
uniform vec4 _Color;
uniform float _Bands, _Speed, _Cover, _Fill;

void main()
{
    float edge = 1.0 - min(abs(dot(normalize(v_Normal), normalize(v_ToEye))), 1.0);
    float band = pow(max(0.5 + 0.5 * sin(v_Along * 4.0 + e_Time * _Speed * 6.0), 0.0), 4.0);
    o_Color = vec4(_Color.rgb * (_Fill + edge * edge + band * _Bands), _Cover) * _Color.a;
}
