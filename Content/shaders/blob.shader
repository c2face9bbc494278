// A soft round shadow, on a quad.
name Scene/Blob
queue 2550
blend alpha
cull none
depth test
property _Color 0 0 0 0.75

varying vec2 v_Place;

#vertex
void main()
{
    v_Place = a_Uv * 2.0 - 1.0;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Color;

void main()
{
    float away = length(v_Place);
    o_Color = vec4(_Color.rgb, _Color.a * exp(-away * away * 3.2) * (1.0 - smoothstep(0.7, 1.0, away)));
}
