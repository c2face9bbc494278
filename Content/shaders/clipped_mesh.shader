// A flat mesh among widgets, cut at the edge of their panel. MeshRendererClipping says where that is.
name UI/Clipped Mesh
queue 3000
blend premultiplied
cull none
depth none
property _Color 1 1 1 1
property _MainTex_ST 0 0 0 0
property _ClipSharpness 1000 1000 0 0

varying vec2 v_Uv;
varying vec2 v_Clip;

#vertex
uniform vec4 _MainTex_ST; // not for the texture: takes the mesh into the clip region, which reaches from -1 to 1

void main()
{
    v_Uv = a_Uv;
    v_Clip = a_Position.xy * _MainTex_ST.xy + _MainTex_ST.zw;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec4 _ClipSharpness;

void main()
{
    vec2 inside = (1.0 - abs(v_Clip)) * _ClipSharpness.xy;
    vec4 color = texture(_MainTex, v_Uv) * _Color;
    o_Color = vec4(color.rgb, 1.0) * color.a * clamp(min(inside.x, inside.y), 0.0, 1.0);
}
