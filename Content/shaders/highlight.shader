// A soft disc of light under a ship, on a plane.
name Scene/Highlight
queue 2560
blend premultiplied
cull none
depth test
property _Color 1 1 1 1
property _Intensity 1

varying vec2 v_Place;

#vertex
void main()
{
    v_Place = a_Uv * 2.0 - 1.0;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Color;
uniform float _Intensity;

void main()
{
    float away = length(v_Place);
    float edge = (away - 0.72) * 16.0;
    float light = exp(-away * away * 3.0) * (1.0 - smoothstep(0.6, 1.0, away)) + 0.5 * exp(-edge * edge);
    o_Color = vec4(_Color.rgb * _Color.a * light * _Intensity, 0.0);
}
