// The tag at the head of a ship's bars: a leaning plate in the colour of its side, with the role's icon from the atlas.
name Scene/RoleTag
queue 3500
blend alpha
cull none
depth none
property _Color 1 1 1 1
property _MainTex white

varying vec2 v_Uv;

#vertex
void main()
{
    v_Uv = a_Uv;
    gl_Position = e_ViewProjection * e_World * vec4(a_Position, 1.0);
}

#fragment
uniform vec4 _Color, _MainTex_ST;
uniform sampler2D _MainTex;

const float LEAN = 0.19;
const vec2 ICON_SHARE = vec2(0.56, 0.74);

void main()
{
    float x = v_Uv.x - v_Uv.y * LEAN;
    float plate = clamp(min(x, 1.0 - LEAN - x) / fwidth(v_Uv.x) + 0.5, 0.0, 1.0);
    vec2 uv = (v_Uv - 0.5) / ICON_SHARE + 0.5;
    float icon = texture(_MainTex, clamp(uv, 0.0, 1.0) * _MainTex_ST.xy + _MainTex_ST.zw).a * float(uv == clamp(uv, 0.0, 1.0));
    o_Color = vec4(mix(_Color.rgb * (0.75 + 0.25 * v_Uv.y), vec3(1.0), icon), plate * _Color.a);
}
