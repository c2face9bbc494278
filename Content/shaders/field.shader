// A pane of force on a quad or a box: a bright frame round a honeycomb over which a light sweeps.
name Scene/Field
queue 3005
blend premultiplied
cull none
depth test
property _Color 0.2 0.75 1 1
property _Cells 12 6

varying vec2 v_Uv;

#vertex
void main()
{
    v_Uv = a_Uv;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Color;
uniform vec2 _Cells;

// 1 on the walls, 0 in the middle of a cell.
float honeycomb(vec2 p)
{
    const vec2 SIZE = vec2(1.0, 1.7320508);
    vec2 a = mod(p, SIZE) - SIZE * 0.5;
    vec2 b = mod(p - SIZE * 0.5, SIZE) - SIZE * 0.5;
    vec2 q = abs(dot(a, a) < dot(b, b) ? a : b);
    return smoothstep(0.38, 0.5, max(dot(q, vec2(0.5, 0.8660254)), q.x));
}

void main()
{
    float walls = honeycomb(v_Uv * _Cells);
    vec2 inward = min(v_Uv, 1.0 - v_Uv) * _Cells;
    float frame = exp(-min(inward.x, inward.y) * 5.0);
    float sweep = pow(max(0.5 + 0.5 * sin((v_Uv.x + v_Uv.y) * 5.0 - e_Time * 2.5), 0.0), 6.0);
    o_Color = vec4(_Color.rgb * (0.04 + walls * (0.05 + 0.5 * sweep) + frame * 0.8) + frame * frame * 0.3, 0.04) * _Color.a;
}
