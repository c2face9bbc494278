// A ring of light in the plane of a star map, on a plane: an edge with turning dashes round a pool of light. It can pulse and close in.
name Scene/Beacon
queue 2700
blend premultiplied
cull none
depth test
property _Color 1 0.65 0.15 1
property _Pulse 0
property _Dashes 24
property _Pool 0.25
property _Radius 0.8

varying vec2 v_Place;

#vertex
void main()
{
    v_Place = a_Position.xz * 2.0;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Color;
uniform float _Pulse, _Dashes, _Pool, _Radius;

// 1 within that width of 0; far away it grows faint instead of breaking up.
float stroke(float off, float width, float pixel)
{
    return clamp((width - abs(off)) / pixel + 0.5, 0.0, 1.0) * min(1.0, 2.0 * width / pixel);
}

void main()
{
    float away = length(v_Place), pixel = fwidth(away);
    float turn = atan(v_Place.y, v_Place.x) / 6.2831853;
    float dashes = smoothstep(0.3, 0.34, fract(turn * _Dashes + e_Time * 0.25));
    float marks = smoothstep(0.74, 0.76, fract(turn * 3.0 - e_Time * 0.04));

    float light = stroke(away - _Radius, 0.022, pixel)
        + 0.6 * dashes * stroke(away - _Radius * 0.84, 0.012, pixel)
        + 0.9 * marks * stroke(away - _Radius * 1.1, 0.02, pixel)
        + _Pool * exp(-away * away / (_Radius * _Radius) * 2.2)
        + 0.3 * exp(-abs(away - _Radius) * 14.0);
    float wave = fract(e_Time * 0.55);
    light += _Pulse * (stroke(away - _Radius * (0.3 + 0.95 * wave), 0.03, pixel) * (1.0 - wave)
        + 0.35 * (0.5 + 0.5 * sin(e_Time * 4.0)) * exp(-abs(away - _Radius) * 7.0));
    light *= 1.0 - smoothstep(0.94, 1.0, away);
    o_Color = vec4(_Color.rgb * light * (1.0 + 0.35 * light), 0.0) * _Color.a;
}
