// Particles, trails and lines. Vertex colours are premultiplied: alpha 0 adds light, 1 covers.
name Engine/Effect
queue 3000
blend premultiplied
cull none
depth test
property _Color 1 1 1 1

varying vec2 v_Uv;
varying vec2 v_Life; // how far it has burnt away; white heat
varying vec4 v_Color;

#vertex
uniform vec4 _MainTex_ST;
uniform vec4 _Color;

void main()
{
    v_Uv = a_Uv * _MainTex_ST.xy + _MainTex_ST.zw;
    v_Life = vec2(a_Uv2.x, a_Uv2.y * _Color.a);
    v_Color = a_Color * vec4(_Color.rgb, 1.0) * _Color.a;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _MainTex;

void main()
{
    vec4 shape = texture(_MainTex, v_Uv);
    float dense = clamp((shape.a - v_Life.x) / (1.0 - 0.75 * v_Life.x), 0.0, 1.0);
    float core = dense * dense * dense * v_Life.y;
    vec3 tint = v_Color.rgb * shape.rgb;
    o_Color = vec4(tint + core * (tint * 0.55 + 0.45), v_Color.a) * dense;
}
