// A matt surface under the sun and the ambient light; what a mesh without a material gets.
name Engine/Lit
property _Color 1 1 1 1

varying vec2 v_Uv;
varying vec3 v_Light;

#vertex
uniform vec4 _MainTex_ST;
uniform vec4 _Color;
uniform vec3 e_Ambient, e_LightDir, e_LightColor;

void main()
{
    vec3 normal = normalize(mat3(e_World) * a_Normal);
    v_Uv = a_Uv * _MainTex_ST.xy + _MainTex_ST.zw;
    v_Light = a_Color.rgb * _Color.rgb * (e_Ambient + e_LightColor * max(dot(normal, e_LightDir), 0.0));
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _MainTex;

void main()
{
    o_Color = vec4(texture(_MainTex, v_Uv).rgb * v_Light, 1.0);
}
