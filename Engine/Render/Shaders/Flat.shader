// Texture times vertex colour times _Color, without light.
name Engine/Flat
queue 3000
blend alpha
cull none
depth test
property _Color 1 1 1 1

varying vec2 v_Uv;
varying vec4 v_Color;

#vertex
uniform vec4 _MainTex_ST;
uniform vec4 _Color;

void main()
{
    v_Uv = a_Uv * _MainTex_ST.xy + _MainTex_ST.zw;
    v_Color = a_Color * _Color;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _MainTex;

void main()
{
    o_Color = texture(_MainTex, v_Uv) * v_Color;
}
