// The aiming line: a lane of arrowheads that run from the ship, which stands at the mesh's origin, to the aim.
name Scene/Aim
queue 2950
blend premultiplied
cull none
depth test
property _Color 1 1 1 1
property _Edges 0

varying vec2 v_Uv;
varying float v_Along;

#vertex
void main()
{
    v_Uv = a_Uv;
    v_Along = length(a_Position);
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Color;
uniform float _Edges; // the borders of what the shot will sweep

void main()
{
    float across = abs(v_Uv.y * 2.0 - 1.0);
    float phase = fract(v_Along * 0.8 + across * 0.3 - e_Time * 6.0);
    float arrow = smoothstep(0.55, 0.62, phase) * (1.0 - smoothstep(0.93, 1.0, phase)) * (1.0 - smoothstep(0.65, 0.8, across));
    float edge = smoothstep(0.78, 0.92, across) * _Edges;
    float light = (0.1 + arrow * 0.75 + edge * 0.6) * smoothstep(0.6, 2.6, v_Along);
    o_Color = vec4(_Color.rgb * light, light * 0.4) * _Color.a;
}
