name BitmapFont/Outline
queue 3000
blend alpha
cull none
depth none
property _Color 1 1 1 1
property _ShadowColor 0 0 0 1
property _AlphaMin 0.49
property _AlphaMax 0.51
property _ShadowAlphaMin 0.28
property _ShadowAlphaMax 0.49
property _ShadowOffsetU 0
property _ShadowOffsetV 0

// Glyphs of a distance field (alpha 0.5 is the edge) over their shadow. The second coordinate reads the gradient.
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST;
uniform sampler2D _GradientTex;
uniform vec4 _Color;
uniform vec4 _ShadowColor;
uniform float _AlphaMin;
uniform float _AlphaMax;
uniform float _ShadowAlphaMin;
uniform float _ShadowAlphaMax;
uniform float _ShadowOffsetU;
uniform float _ShadowOffsetV;
varying vec4 v_Uvs;

#vertex
void main()
{
    gl_Position = e_ViewProjection * e_World * vec4(a_Position, 1.0);
    v_Uvs = vec4(a_Uv * _MainTex_ST.xy + _MainTex_ST.zw, a_Uv2);
}

#fragment
// An edge is never sharper than a pixel, however small the text.
float Edge(float low, float high, float field)
{
    float middle = (low + high) * 0.5, reach = max(high - middle, fwidth(field) * 0.6);
    return smoothstep(middle - reach, middle + reach, field);
}

void main()
{
    vec4 face = _Color * texture(_GradientTex, v_Uvs.zw);
    face.a *= Edge(_AlphaMin, _AlphaMax, texture(_MainTex, v_Uvs.xy).a);
    float shadow = _ShadowColor.a * Edge(_ShadowAlphaMin, _ShadowAlphaMax, texture(_MainTex, v_Uvs.xy + vec2(_ShadowOffsetU, _ShadowOffsetV)).a);
    float alpha = face.a + shadow * (1.0 - face.a);
    o_Color = vec4(mix(_ShadowColor.rgb, face.rgb, face.a / max(alpha, 0.001)), alpha);
}
