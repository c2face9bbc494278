name Unlit/Transparent Colored Radial
queue 3000
blend alpha
cull none
depth none
property _scaleX 1
property _scaleY 1
property _centerX 0.5
property _centerY 0.5
property _radius 0

// A picture with a soft round hole, which is measured in texture coordinates times the two scales.
uniform sampler2D _MainTex;
uniform float _scaleX;
uniform float _scaleY;
uniform float _centerX;
uniform float _centerY;
uniform float _radius;
varying vec4 v_Color;
varying vec2 v_Uv;

#vertex
void main()
{
    gl_Position = e_ViewProjection * e_World * vec4(a_Position, 1.0);
    v_Color = a_Color;
    v_Uv = a_Uv;
}

#fragment
void main()
{
    float away = length((v_Uv - vec2(_centerX, _centerY)) * vec2(_scaleX, _scaleY));
    o_Color = texture(_MainTex, v_Uv) * v_Color;
    o_Color.a *= _radius > 0.0 ? smoothstep(_radius * 0.8, _radius, away) : 1.0;
}
